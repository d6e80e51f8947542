using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>The canvases in use. Cameras that need the same kind of canvas draw into the same one, one after the other.</summary>
internal sealed class GlCanvases(GL gl, GlDeletionQueue deletions, GlTextures textures)
{
    /// <summary>
    /// Frames after which an unused canvas is deleted. The one of the ground masks takes 64 MB with a graphics card, and is only used while
    /// the map loads and when the player has walked a distance.
    /// </summary>
    public const int FramesUntilDropped = 10;

    private readonly List<GlCanvas> canvases = [];
    private int frame;

    /// <summary>The number of canvases ever made. A frame that makes one is slow where the processor draws.</summary>
    public int Made { get; private set; }

    /// <param name="slot">Another one than that of canvases whose pictures are still needed.</param>
    public GlCanvas Get(int width, int height, bool isMultisampled, bool withDepth, int slot = 0)
    {
        var canvas = canvases.Find(known => known.Width == width && known.Height == height && known.IsMultisampled == isMultisampled
            && known.HasDepth == withDepth && known.Slot == slot);
        if (canvas is null)
        {
            canvases.Add(canvas = new(gl, deletions, width, height, isMultisampled, withDepth) { Slot = slot });
            textures.ResetBindings();
            Made++;
        }

        canvas.LastUse = frame;
        return canvas;
    }

    /// <summary>Call it at the end of each frame.</summary>
    public void DropUnused()
    {
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            if (frame - canvases[i].LastUse < FramesUntilDropped)
                continue;
            canvases[i].Dispose();
            canvases.RemoveAt(i);
        }

        frame++;
    }
}
