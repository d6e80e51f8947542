/*
 * Lets Skia draw the interface straight into the window's framebuffer, sharing the OpenGL context
 * with the 3D renderer. Each frame calls Begin, draws on the returned canvas and calls End to send
 * the commands. The surface is kept between frames and made again only when the window's size
 * changes.
 */
using MorvaneWorld.Desktop.Window;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>The Skia surface on the window's framebuffer, for the user interface.</summary>
internal sealed class InterfaceSurface : IDisposable
{
    private const long UnusedMilliseconds = 1_000;

    private readonly GRGlInterface functions;
    private SKSurface? surface;
    private (int, int) size;

    public InterfaceSurface()
    {
        // Reports functions whose names begin with "egl" as absent. Create returns null if Skia
        // cannot work with what remains.
        functions = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : GameWindow.ProcAddress(name))
            ?? throw new WindowException("The interface cannot be drawn on this machine's OpenGL.");
        Graphics = GRContext.CreateGl(functions) ?? throw new WindowException("The interface cannot be drawn on this machine's OpenGL.");
    }

    public GRContext Graphics { get; }

    /// <summary>Returns a canvas for the whole window, on top of the 3D picture.</summary>
    public SKCanvas Begin(int width, int height)
    {
        // Skia remembers OpenGL state, which the 3D drawing has changed since; without this it
        // would skip calls it needs.
        Graphics.ResetContext();
        if (surface is null || size != (width, height))
        {
            surface?.Dispose();
            size = (width, height);
            const uint rgba8 = 0x8058;
            // Framebuffer 0 is the window, here without multisampling and with 8 stencil bits. Its
            // origin is at the bottom left, as OpenGL counts rows upwards.
            using var target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, rgba8));
            surface = SKSurface.Create(Graphics, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
                ?? throw new WindowException($"The interface cannot be drawn at {width} × {height}.");
        }

        // Drops saved states that earlier drawing left open, then any transform set outside of
        // them.
        surface.Canvas.RestoreToCount(1);
        surface.Canvas.ResetMatrix();
        return surface.Canvas;
    }

    public void End()
    {
        Graphics.Flush();
        // By default Skia would cache up to 256 MB of unused textures.
        Graphics.PurgeUnusedResources(UnusedMilliseconds);
    }

    public void Dispose()
    {
        // The surface depends on the context, and the context on the functions, so they go in this
        // order.
        surface?.Dispose();
        Graphics.Dispose();
        functions.Dispose();
    }
}
