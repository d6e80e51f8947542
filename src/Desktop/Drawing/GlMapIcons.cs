using MorvaneWorld.Engine.Drawing;
using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Icons and arrows over the map, where the processor draws that with fewer pixels than the window has. Nothing hides them, so they are drawn over the
/// finished picture, with all pixels of the window.
/// </summary>
internal sealed class GlMapIcons(GL gl, GlPrograms programs, GlTextures textures, GlStreams streams, GlDrawCalls calls)
{
    private static readonly ShaderValues Nothing = new();

    /// <summary>From far to near. They are kept for a blurred copy, which is made before the next picture.</summary>
    private readonly List<DrawCommand> commands = [];
    private FrameValues frame;
    private ShaderValues? grading;

    /// <summary>Whether <see cref="Draw"/> draws them. Otherwise they belong to the map's picture.</summary>
    public bool AreSeparate { get; private set; }

    /// <summary>Call it before drawing the window's cameras.</summary>
    public void Begin(bool areSeparate)
    {
        AreSeparate = areSeparate;
        commands.Clear();
    }

    /// <summary>Finds what <see cref="Draw"/> will draw.</summary>
    public void Find(DrawList list, DrawOrder order, DrawRange range)
    {
        for (var place = range.Start; place < range.End; place++)
        {
            ref readonly var command = ref list.Commands[order[place]];
            if (command.Material.IsMapIcon)
                commands.Add(command);
        }
    }

    /// <summary>Sets the camera that sees them.</summary>
    public void LookThrough(CameraView camera, float time)
    {
        frame = FrameValues.Of(camera, default, time, minLineWidth: 0);
        grading = GlScreenPasses.GradingOf(camera);
    }

    /// <summary>Draws them over a picture that the same camera shows.</summary>
    public void Draw(uint framebuffer, int width, int height)
    {
        if (commands.Count == 0)
            return;
        streams.SetFrame(frame);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        foreach (var command in commands)
        {
            var program = programs.Surface(command.Material, command.Kind, shadow: false, grading is null ? 0 : ShaderFeatures.Graded);
            program.Use();
            calls.SetState(command.Material, isShadow: false, opacity: 1, lowersAlpha: false);
            gl.Disable(EnableCap.DepthTest);
            program.Apply(command.Overrides, command.Material, grading ?? Nothing, textures);
            program.SetObject(command.World, command.ReceivesShadow);
            calls.Draw(command.Mesh, command, index: 0, places: default);
        }
    }
}
