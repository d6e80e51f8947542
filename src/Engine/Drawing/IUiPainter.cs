using SkiaSharp;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>Paints the user interface on top of the 3D picture.</summary>
public interface IUiPainter
{
    void Paint(in UiFrame frame);
}

/// <summary>
/// The target for painting the user interface. <paramref name="Canvas"/> covers the whole window in real pixels, without clipping or
/// scaling. <paramref name="View"/> is the area of the game's screen in it.
/// </summary>
/// <param name="Graphics">Creates surfaces on the graphics card for cached bitmaps. Null in tests, which use main memory.</param>
/// <param name="Scale">Real pixels per pixel of the game's screen.</param>
public readonly record struct UiFrame(SKCanvas Canvas, GRContext? Graphics, SKRectI View, float Scale, IRenderer Renderer);
