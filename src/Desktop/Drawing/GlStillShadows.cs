using MorvaneWorld.Engine.Drawing;
using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// A second shadow map with houses, trees and other things that stand still. While it fits, only what moves is added to a copy of it.
/// </summary>
internal sealed class GlStillShadows(GL gl, GlPrograms programs, GlTextures textures, int size) : IDisposable
{
    /// <summary>The map lasts for so many frames. The sun hardly moves in that time.</summary>
    private const int Frames = 8;

    /// <summary>Part of the movement that a shadow map allows to the camera. The rest is for the frames that use the copy.</summary>
    private const float MaxMovement = 0.5f;

    /// <summary>Pixels around the bounds of what moves.</summary>
    private const int Margin = 4;

    private static readonly ShaderValues Nothing = new();

    private readonly uint noVertices = gl.GenVertexArray();

    /// <summary>Where the last copy differs from this map.</summary>
    private readonly PictureParts changedParts = new();

    /// <summary>Stands for everything that cast a shadow into the map when it was drawn.</summary>
    private int drawnHash;

    public GlShadows Map { get; } = new(gl, size, isCompared: false);

    public bool Fits(DrawList list, CameraView camera, int frame) =>
        frame <= Map.PreparedUntil && Map.Sun.Fits(camera, MaxMovement) && drawnHash == HashOf(list);

    /// <summary>Begins a new map. Draw what stands still into it.</summary>
    public void Begin(DrawList list, in SunView sun, int frame)
    {
        Map.Sun = sun;
        Map.PreparedUntil = frame + Frames;
        drawnHash = HashOf(list);
        ForgetCopy();
        Map.Begin();
    }

    /// <summary>Call it when the copy has been overwritten.</summary>
    public void ForgetCopy()
    {
        changedParts.Clear(new(size, size));
        changedParts.Add(new(0, 0, size, size));
    }

    /// <summary>
    /// Begins the renderer's shadow map with a copy of this one, to which the commands of this order will be added. A shader copies, because
    /// a software driver would do it only after everything before has been painted, and only what has changed since the last time.
    /// </summary>
    public void CopyInto(GlShadows shadows, DrawOrder order, DrawList list)
    {
        shadows.Sun = Map.Sun;
        shadows.Begin(clears: false);
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Always);
        gl.DepthRange(0, 1);
        gl.Disable(EnableCap.CullFace);
        gl.BindVertexArray(noVertices);
        var program = programs.Screen("CopyDepth");
        program.Use();
        textures.Provide("_MainTex", Map.Texture);
        program.Apply(null, Nothing, Nothing, textures);
        textures.Withdraw("_MainTex");
        gl.Enable(EnableCap.ScissorTest);
        for (var i = 0; i < changedParts.Count; i++)
        {
            var part = changedParts[i];
            gl.Scissor(part.Left, part.Top, (uint)part.Width, (uint)part.Height);
            gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        }

        gl.Disable(EnableCap.ScissorTest);
        changedParts.Clear(new(size, size));
        for (var place = 0; place < order.Count; place++)
            changedParts.Add(SeenArea.Of(list.Commands[order[place]].Bounds, Map.Sun.ViewProjection).PixelsOf(changedParts.Size, Margin));
    }

    public void Dispose()
    {
        gl.DeleteVertexArray(noVertices);
        Map.Dispose();
    }

    /// <summary>Changes when something appears or vanishes. A tree that is seen from farther away keeps its shadow.</summary>
    private static int HashOf(DrawList list)
    {
        var hash = new HashCode();
        foreach (ref readonly var command in list.Commands)
        {
            if (!command.StandsStill || !command.CastsShadow)
                continue;
            hash.Add(command.ShadowMesh ?? command.Mesh);
            hash.Add(command.Bounds);
        }

        return hash.ToHashCode();
    }
}
