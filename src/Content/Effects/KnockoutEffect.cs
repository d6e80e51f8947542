using MorvaneWorld.Enviro;
using SkiaSharp;

namespace MorvaneWorld.Content.Effects;

/// <summary>The screen effect of a lost fight: eyelids close, and open once more before the picture fades.</summary>
public static class KnockoutEffect
{
    private const float Seconds = 0.95f;

    /// <summary>Curvature of a lid's edge, as a fraction of its height.</summary>
    private const float Arch = 0.16f;

    public static SceneObject Build()
    {
        var upper = Lid(isUpper: true);
        var lower = Lid(isUpper: false);
        // Closed eyes also hide the last damage number.
        var canvas = Canvas("Knockout", CanvasOrder.EnviroHud, upper, lower);
        canvas.TakesPointer = false;
        canvas.Area = CanvasArea.Window;

        var closed = 0f;
        Close(0);
        var plan = new AnimatorPlan();
        plan.Layer("Base").State("Close", new Clip("Close", Seconds).Along(
            () => closed, Close, Curve.Smooth((0, 0), (0.35f, 0.85f), (0.55f, 0.9f), (Seconds, 0))));
        var animator = new Animator(plan) { IsUnscaled = true };
        return canvas.With(animator).With(new ScreenSpaceFXInstance { Canvas = canvas, Animator = animator, Lifetime = Seconds }).Object;

        void Close(float share)
        {
            closed = share;
            var away = (1 - share) * canvas.Rect.Height * 0.78f;
            upper.Rect.AnchoredPosition = new(0, away);
            lower.Rect.AnchoredPosition = new(0, -away);
        }
    }

    /// <summary>A separate canvas, so that moving it causes no repainting.</summary>
    private static UiCanvas Lid(bool isUpper) =>
        Canvas("Lid", null, Sketch("Skin", (canvas, size) => DrawLid(canvas, size, isUpper)).Stretch()).Stretch();

    private static void DrawLid(SKCanvas canvas, Vector2 size, bool isUpper)
    {
        if (!isUpper)
            canvas.Scale(1, -1, 0, size.Y / 2);
        var dark = new SKColor(0x08, 0x03, 0x05);
        var red = new SKColor(0x3A, 0x08, 0x08);
        var radius = new Vector2(size.X * 0.95f, size.Y * (Arch + 0.3f));
        using var shade = SKShader.CreateRadialGradient(
            SKPoint.Empty, 1, [red.WithAlpha(0), red.WithAlpha(190), dark], [0.74f, 0.89f, 1], SKShaderTileMode.Clamp,
            SKMatrix.CreateScaleTranslation(radius.X, radius.Y, size.X / 2, size.Y * 0.5f + radius.Y));
        using var paint = new SKPaint { Shader = shade };
        canvas.DrawRect(0, 0, size.X, size.Y * 0.5f + radius.Y, paint);
    }
}
