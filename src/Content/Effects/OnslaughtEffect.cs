using MorvaneWorld.Enviro;
using SkiaSharp;

namespace MorvaneWorld.Content.Effects;

/// <summary>
/// Dark strokes that rush in from the edges of the screen while a legendary monster raises its last blow. It ends by itself, and leaves the
/// middle of the screen free.
/// </summary>
internal static class OnslaughtEffect
{
    /// <summary>In game time, which is slowed down meanwhile.</summary>
    private const float Seconds = 0.42f;

    private const int Strokes = 46;

    public static SceneObject Build()
    {
        var veil = new CanvasGroup { Alpha = 0 };
        // A separate canvas, so that its movement causes no repainting.
        var strokes = Canvas("Strokes", null, Sketch("Ink", Draw).Stretch()).Stretch();
        var canvas = Canvas("Onslaught", CanvasOrder.ScreenEffects, strokes).With(veil);
        canvas.TakesPointer = false;
        canvas.Area = CanvasArea.Window;

        var plan = new AnimatorPlan();
        plan.Layer("Base").State("Rush", new Clip("Rush", Seconds)
            .Along(() => veil.Alpha, value => veil.Alpha = value, Curve.Smooth((0, 0), (0.08f, 0.9f), (0.28f, 0.8f), (Seconds, 0)))
            .Along(() => strokes.Transform.LocalScale.X, value => strokes.Transform.LocalScale = new(value),
                Curve.Smooth((0, 1.35f), (0.12f, 1.06f), (Seconds, 1))));
        var animator = new Animator(plan);
        return canvas.With(animator).With(new ScreenSpaceFXInstance { Canvas = canvas, Animator = animator, Lifetime = Seconds }).Object;
    }

    private static void Draw(SKCanvas canvas, Vector2 size)
    {
        var middle = size / 2;
        var chance = new Random(12);
        using var ink = new SKPaint { IsAntialias = true };
        for (var i = 0; i < Strokes; i++)
        {
            var angle = (i + chance.NextSingle() * 0.8f) * MathF.Tau / Strokes;
            var (sin, cos) = MathF.SinCos(angle);
            var way = new Vector2(cos, sin);
            var tip = middle + way * middle * (0.66f + 0.34f * chance.NextSingle());
            var root = middle + way * size.Length();
            var side = new Vector2(-sin, cos) * size.Length() * (0.02f + 0.03f * chance.NextSingle());
            ink.Color = (i % 5 == 0 ? Palette.Ember : Color.FromHex("1A0C16")).WithAlpha(0.85f).ToSkia();
            using var stroke = Icons.IconPen.Polygon(Point(tip), Point(root + side), Point(root - side));
            canvas.DrawPath(stroke, ink);
        }

        static SKPoint Point(Vector2 at) => new(at.X, at.Y);
    }
}
