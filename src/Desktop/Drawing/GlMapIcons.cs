using MorvaneWorld.Engine.Drawing;
using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Icons and arrows over the map, where the processor draws that with fewer pixels than the window has. Only clouds hide them, so without these they
/// are drawn over the finished picture, with all pixels of the window.
/// </summary>
internal sealed class GlMapIcons(GL gl, GlPrograms programs, GlTextures textures, GlStreams streams, GlDrawCalls calls)
{
    private static readonly ShaderValues Nothing = new();

    /// <summary>Those of the picture that is being drawn, from far to near.</summary>
    private readonly List<DrawCommand> found = [];

    /// <summary>Those that <see cref="Draw"/> draws. The picture that is shown with them can be older.</summary>
    private readonly List<DrawCommand> shown = [];
    private FrameValues frame;
    private ShaderValues? grading;

    /// <summary>Whether <see cref="Draw"/> draws them. Otherwise they belong to the map's picture.</summary>
    public bool AreSeparate { get; private set; }

    /// <summary>Call it before drawing the window's cameras.</summary>
    public void Begin(DrawList list, CameraView camera, bool isMap)
    {
        AreSeparate = isMap && !HasCloudsBelow(camera.Position.Y, list);
        found.Clear();
    }

    /// <summary>Finds the icons of a picture.</summary>
    public void Find(DrawList list, DrawOrder order, DrawRange range)
    {
        for (var place = range.Start; place < range.End; place++)
        {
            ref readonly var command = ref list.Commands[order[place]];
            if (command.Material.IsMapIcon)
                found.Add(command);
        }
    }

    /// <summary>Lets <see cref="Draw"/> draw what has been found, as this camera sees it.</summary>
    public void LookThrough(CameraView camera, float time)
    {
        shown.Clear();
        shown.AddRange(found);
        if (shown.Count == 0)
            return;
        frame = FrameValues.Of(camera, default, time, minLineWidth: 0);
        grading = GlScreenPasses.GradingOf(camera);
    }

    /// <summary>Draws them over a picture that the same camera shows.</summary>
    public void Draw(uint framebuffer, int width, int height)
    {
        if (shown.Count == 0)
            return;
        streams.SetFrame(frame);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        var features = ShaderFeatures.Software | (grading is null ? 0 : ShaderFeatures.Graded);
        foreach (var command in shown)
        {
            var program = programs.Surface(command.Material, command.Kind, shadow: false, features);
            program.Use();
            calls.SetState(command.Material, isShadow: false, opacity: 1, lowersAlpha: false);
            program.Apply(command.Overrides, command.Material, grading ?? Nothing, textures);
            program.SetObject(command.World, command.ReceivesShadow);
            calls.Draw(command.Mesh, command, index: 0, places: default);
        }
    }

    private static bool HasCloudsBelow(float height, DrawList list)
    {
        foreach (ref readonly var command in list.Commands)
        {
            if (command.Material.HidesMapIcons && command.Bounds.Min.Y < height)
                return true;
        }

        return false;
    }
}
