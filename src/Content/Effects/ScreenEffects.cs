/*
 * Registers the curse, knockout and onslaught overlays under their addresses, and builds the curse
 * here. Curse paints its picture through DrawCurse and then lets an animator change the alpha of a
 * CanvasGroup, so the costly drawing is separate from the movement. DrawCurse uses constant seeds,
 * so painting again at the same size gives the same veins.
 */
using MorvaneWorld.Enviro;
using SkiaSharp;

namespace MorvaneWorld.Content.Effects;

/// <summary>Full-screen overlays. Each is painted once; only the opacity of its canvas is animated.</summary>
public static class ScreenEffects
{
    private static readonly SKColor Rot = new(0x08, 0x12, 0x0E);
    private static readonly SKColor Gleam = new(0x5C, 0xC8, 0x8C);

    public static void AddTo(AssetTable table)
    {
        // The builders are passed as methods, not called, so registering creates no overlay yet.
        table.AddTemplate(SSFXPaths.CURSED_EFFECT_ADDRESS, Curse);
        table.AddTemplate(SSFXPaths.KNOCKOUT_EFFECT_ADDRESS, KnockoutEffect.Build);
        table.AddTemplate(SSFXPaths.ONSLAUGHT_EFFECT_ADDRESS, OnslaughtEffect.Build);
    }

    /// <summary>Dark veins that grow from the edges of the screen and pulse slowly.</summary>
    private static SceneObject Curse()
    {
        // Starts invisible, so nothing flashes up before the animator sets the first alpha.
        var veil = new CanvasGroup { Alpha = 0 };
        var canvas = Canvas("Curse", CanvasOrder.ScreenEffects, Sketch("Veins", DrawCurse).Stretch()).With(veil);
        canvas.TakesPointer = false;
        canvas.Area = CanvasArea.Window;

        var plan = new AnimatorPlan();
        var layer = plan.Layer("Base");
        // Come ends at 0.78, the value at which Throb begins, so the change of state causes no
        // jump. Keep the two equal.
        layer.State("Come", Fading(new("Come", 1.5f), Curve.Smooth((0, 0), (1.5f, 0.78f)))).Then("Throb", 0.1f);
        // The curve also ends where it starts, at 0.78, which hides the seam of the loop. Its
        // peaks at 0.3 s and 0.85 s make a double beat, followed by a slow decline.
        layer.State("Throb",
            Fading(new("Throb", 2.6f, true), Curve.Smooth((0, 0.78f), (0.3f, 1), (0.6f, 0.86f), (0.85f, 0.96f), (2.6f, 0.78f))));
        var animator = new Animator(plan);
        return canvas.With(animator).With(new ScreenSpaceFXInstance { Canvas = canvas, Animator = animator }).Object;

        Clip Fading(Clip clip, Curve alpha) => clip.Along(() => veil.Alpha, value => veil.Alpha = value, alpha);
    }

    private static void DrawCurse(SKCanvas canvas, Vector2 size)
    {
        var middle = size / 2;
        // The matrix stretches a circle to the window's proportions. In units of half the window,
        // the centre stays clear up to 0.38 * 1.4 = 0.53, and the darkest stop at 1.4 nearly
        // coincides with the corners at 1.41.
        using var shade = SKShader.CreateRadialGradient(
            SKPoint.Empty, 1.4f, [Rot.WithAlpha(0), Rot.WithAlpha(90), Rot.WithAlpha(235)], [0.38f, 0.66f, 1], SKShaderTileMode.Clamp,
            SKMatrix.CreateScaleTranslation(middle.X, middle.Y, middle.X, middle.Y));
        using var wash = new SKPaint { Shader = shade };
        canvas.DrawRect(0, 0, size.X, size.Y, wash);

        using var pen = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        const int veins = 30;
        // Wide faint strokes come first and the dark core last, so that the core lies on top. A
        // vein of width 7 is drawn 19, 10 and then 7 wide.
        foreach (var (color, beyond) in ((SKColor, float)[])[(Gleam.WithAlpha(22), 12), (Gleam.WithAlpha(60), 3), (Rot, 0)])
        {
            // A constant seed, so that highlights match their veins.
            var chance = new Random(4);
            pen.Color = color;
            for (var i = 0; i < veins; i++)
            {
                var (sin, cos) = MathF.SinCos((i + chance.NextSingle() * 0.7f) * MathF.Tau / veins);
                // Dividing by the larger component moves the point from an ellipse to the window's
                // border: 0° gives the middle of the right edge, 45° a corner. The larger one is
                // at least 0.7, so this never divides by zero.
                var root = middle + middle * new Vector2(cos, sin) / MathF.Max(MathF.Abs(cos), MathF.Abs(sin));
                Grow(root, MathF.Atan2(middle.Y - root.Y, middle.X - root.X), 7 + chance.NextSingle() * 9);
            }

            // Draws a vein in steps of 17 and branches recursively. It ends because the width
            // shrinks: from 7 it takes 12 steps to fall to 1.2 or less, and a branch starts at
            // 0.62 of the current width. The random calls must not depend on colour or beyond, or
            // the three passes would drift apart.
            void Grow(Vector2 at, float heading, float width)
            {
                for (; width > 1.2f; width *= 0.86f)
                {
                    heading += (chance.NextSingle() - 0.5f) * 0.9f;
                    var next = at + new Vector2(MathF.Cos(heading), MathF.Sin(heading)) * 17;
                    pen.StrokeWidth = width + beyond;
                    canvas.DrawLine(at.X, at.Y, next.X, next.Y, pen);
                    at = next;
                    if (chance.NextSingle() < 0.2f)
                        Grow(at, heading + (chance.Next(2) - 0.5f) * 1.7f, width * 0.62f);
                }
            }
        }
    }
}
