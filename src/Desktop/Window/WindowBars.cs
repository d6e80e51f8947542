/*
 * Fills the strips that the centred screen leaves free at its sides. Paint draws them on each
 * call, but has Prepare rebuild the two gradient shaders only when the window size or the view has
 * changed. The shaders stay on the paints until they are replaced or Dispose releases them.
 */
using SkiaSharp;

namespace MorvaneWorld.Desktop.Window;

/// <summary>Paints a wide window to the left and right of the game's portrait screen: a dark wall with a thin metal edge.</summary>
internal sealed class WindowBars : IDisposable
{
    private const float EdgeWidth = 2;

    private static readonly SKColor Wall = new(0x22, 0x23, 0x2B), Night = new(0x0D, 0x0E, 0x12), Metal = new(0xB7, 0x9A, 0x6E);

    private readonly SKPaint wall = new() { IsDither = true };
    private readonly SKPaint edge = new();
    /// <summary>
    /// Starts as all zeros. Paint returns early when Left is 0, so the first view that gets
    /// compared differs and Prepare runs.
    /// </summary>
    private (int Width, int Height, SKRectI View) prepared;

    public void Paint(SKCanvas canvas, int width, int height, SKRectI view)
    {
        if (view.Left == 0)
            return;
        if (prepared != (width, height, view))
            Prepare(width, height, view);
        canvas.DrawRect(SKRect.Create(0, 0, view.Left, height), wall);
        canvas.DrawRect(SKRect.Create(view.Right, 0, width - view.Right, height), wall);
        // Drawn after the wall, which would cover it. With Left at 400 it spans 398 to 400.
        canvas.DrawRect(SKRect.Create(view.Left - EdgeWidth, 0, EdgeWidth, height), edge);
        canvas.DrawRect(SKRect.Create(view.Right, 0, EdgeWidth, height), edge);
    }

    public void Dispose()
    {
        wall.Shader?.Dispose();
        edge.Shader?.Dispose();
        wall.Dispose();
        edge.Dispose();
    }

    private void Prepare(int width, int height, SKRectI view)
    {
        prepared = (width, height, view);
        wall.Shader?.Dispose();
        edge.Shader?.Dispose();
        // Lit from above, like the panels of the game.
        wall.Shader = SKShader.CreateRadialGradient(
            new(width / 2f, 0), Math.Max(width / 2f, height), [Wall, Night], SKShaderTileMode.Clamp);
        // The colour changes only with the height, so one shader serves both edges.
        edge.Shader = SKShader.CreateLinearGradient(
            new(0, 0), new(0, height), [Metal.WithAlpha(150), Metal.WithAlpha(30)], SKShaderTileMode.Clamp);
    }
}
