using SkiaSharp;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>Paints the interface over the finished 3D picture.</summary>
public interface IUiPainter
{
    void Paint(in UiFrame frame);
}

/// <summary>
/// What the interface is painted on. <paramref name="Canvas"/> covers the whole window in real pixels, nothing is clipped
/// or scaled yet; <paramref name="View"/> is where the game's screen lies in it.
/// </summary>
/// <param name="Graphics">Makes surfaces on the graphics card for pictures that are kept; none in tests, where plain memory does.</param>
/// <param name="Scale">Real pixels for one pixel of the game's screen.</param>
public readonly record struct UiFrame(SKCanvas Canvas, GRContext? Graphics, SKRectI View, float Scale, IRenderer Renderer);
