using SkiaSharp;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>Renders draw lists. The window uses an OpenGL renderer, tests use <see cref="NullRenderer"/>.</summary>
public interface IRenderer
{
    /// <summary>Renders the 3D part of a frame: first the cameras with a render target, then those of the window.</summary>
    void Draw(DrawList list);

    /// <summary>
    /// The content of a render texture for the user interface, valid during this frame. Null if nothing was rendered into it yet.
    /// </summary>
    SKImage? ImageOf(RenderTexture texture);
}

/// <summary>A renderer without output that counts frames and commands, for tests and benchmarks.</summary>
public sealed class NullRenderer : IRenderer
{
    public int Frames { get; private set; }
    public int LastCommandCount { get; private set; }

    public void Draw(DrawList list)
    {
        Frames++;
        LastCommandCount = list.Commands.Length;
    }

    public SKImage? ImageOf(RenderTexture texture) => null;
}
