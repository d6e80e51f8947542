using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Icons over the map, where the processor draws that with fewer pixels than the window has. No part of the map but clouds hides them, so without
/// these they are drawn over the finished picture, with all pixels of the window.
/// </summary>
internal sealed class GlMapIcons(GL gl, GlPrograms programs, GlTextures textures, GlStreams streams, GlDrawCalls calls)
{
    private static readonly DrawFilter IsIcon = static (in command) => command.Material.MapPart == MapPart.Icon;

    private readonly DrawOrder order = new();

    /// <summary>From far to near.</summary>
    private readonly List<DrawCommand> found = [];
    private FrameValues frame;
    private ShaderValues? grading;

    /// <summary>Whether clouds below the camera may hide icons, so that these must be drawn with everything else.</summary>
    public static bool MayBeHidden(DrawList list, CameraView camera)
    {
        foreach (ref readonly var command in list.Commands)
        {
            if (command.Material.MapPart == MapPart.Cloud && command.Bounds.Min.Y < camera.Position.Y)
                return true;
        }

        return false;
    }

    /// <summary>Finds what <see cref="DrawOver"/> will draw, as the camera sees it now.</summary>
    public void Find(DrawList list, CameraView camera, bool mayBeHidden)
    {
        found.Clear();
        if (mayBeHidden)
            return;
        order.Fill(list, camera, IsIcon);
        for (var place = 0; place < order.Count; place++)
            found.Add(list.Commands[order[place]]);
        frame = FrameValues.Of(camera, default, list.Time, minLineWidth: 0);
        grading = GlScreenPasses.GradingOf(camera);
    }

    public void DrawOver(uint framebuffer, int width, int height)
    {
        if (found.Count == 0)
            return;
        streams.SetFrame(frame);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        var features = ShaderFeatures.Software | (grading is null ? 0 : ShaderFeatures.Graded);
        foreach (var command in found)
        {
            var program = programs.Surface(command.Material, command.Kind, shadow: false, features);
            program.Use();
            calls.SetState(command.Material, isShadow: false, opacity: 1, lowersAlpha: false);
            program.Apply(command.Overrides, command.Material, grading ?? GlScreenPasses.Nothing, textures);
            program.SetObject(command.World, command.ReceivesShadow);
            calls.Draw(command.Mesh, command, index: 0, places: default);
        }
    }
}
