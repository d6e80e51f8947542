/*
 * Draws a slanted band of light on the Sketch of the same object, which must exist before
 * OnCreated runs. OnUpdate counts through a cycle of 2.4 + 0.9 = 3.3 seconds in unscaled time and
 * asks for redraws. Draw turns the time after the pause into the band's position.
 */
using SkiaSharp;

namespace MorvaneWorld.Content.Look;

/// <summary>A highlight that moves across a button every few seconds, to draw attention to a reward. As wide as the button.</summary>
internal sealed class ButtonHighlight : Component
{
    private const float Pause = 2.4f;
    private const float Length = 0.9f;
    private const float Width = 130f;
    private const float Slant = 50f;

    private readonly SKPaint paint = new() { IsAntialias = true };
    /// <summary>
    /// Starts at 1.44 seconds, so the first highlight comes after about one second instead of the
    /// full pause.
    /// </summary>
    private float time = Pause * 0.6f;
    private bool isShining;

    protected override void OnCreated()
    {
        using var light = SKShader.CreateLinearGradient(
            new SKPoint(0, 0), new SKPoint(Width, 0), [new(255, 255, 255, 0), new(255, 244, 220, 120), new(255, 255, 255, 0)],
            SKShaderTileMode.Clamp);
        paint.Shader = light;
        Object.Require<Sketch>().Draw = Draw;
    }

    protected override void OnUpdate()
    {
        time = (time + Host.Current.Clock.UnscaledFrameTime) % (Pause + Length);
        var shines = time > Pause;
        // No redraw during the pause.
        if (shines || isShining)
            Object.Require<Sketch>().Redraw();
        // Remembered for the next frame: when the pause begins, one more redraw is needed to
        // remove the band.
        isShining = shines;
    }

    protected override void OnDestroyed() => paint.Dispose();

    private void Draw(SKCanvas canvas, Vector2 size)
    {
        if (time <= Pause)
            return;
        var part = Ease.InOutSine((time - Pause) / Length);
        // Moves the band from fully outside on the left to fully outside on the right. With a
        // width of 400 the offset runs from -180 to 450; the skew then pulls the lower edge 50 to
        // the left.
        canvas.Translate(-Width - Slant + (size.X + Width + 2 * Slant) * part, 0);
        canvas.Skew(-Slant / size.Y, 0);
        canvas.DrawRect(0, 0, Width + Slant, size.Y, paint);
    }
}
