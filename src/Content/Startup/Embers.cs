/*
 * Paints glowing sparks that rise, flicker and fade. Canvas creates the sketch together with this
 * component, OnCreated hands it the Draw method, and OnUpdate advances the time and asks for a
 * redraw each frame.
 */
using SkiaSharp;

namespace MorvaneWorld.Content.Startup;

/// <summary>Rising sparks.</summary>
internal sealed class Embers : Component
{
    private const int Count = 46;

    private readonly SKPaint paint = new() { IsAntialias = true };
    private float time;

    public required Sketch Sketch { get; init; }

    public static UiCanvas Canvas(int order)
    {
        var sparks = Elements.Sketch("Sparks").Stretch();
        var canvas = Elements.Canvas("Embers", order, sparks.With(new Embers { Sketch = sparks }));
        canvas.IsCached = false;
        canvas.Area = CanvasArea.Window;
        return canvas;
    }

    protected override void OnCreated() => Sketch.Draw = Draw;

    protected override void OnUpdate()
    {
        time += Host.Current.Clock.UnscaledFrameTime;
        Sketch.Redraw();
    }

    protected override void OnDestroyed() => paint.Dispose();

    private void Draw(SKCanvas canvas, Vector2 size)
    {
        for (var i = 0; i < Count; i++)
        {
            // Position and brightness are functions of time and index, so there is no state per spark.
            var own = i * 0.6180339f % 1f;
            // Runs from 0 to 1 and starts again. Speed depends on the spark: the first needs about
            // 22 s for a rise, the second about 13 s.
            var life = (time * (0.045f + 0.05f * own) + own * 7f) % 1f;
            var x = (own * 13f % 1f) * size.X + MathF.Sin(time * (0.4f + own) + i) * 46f;
            var y = size.Y * (0.98f - life * 0.75f);
            // The first sine is 0 at both ends of a life, which hides the jump from the top back
            // to the bottom.
            var bright = MathF.Sin(life * MathF.PI) * (0.55f + 0.45f * MathF.Sin(time * 6f * (0.5f + own) + i));
            var radius = 1.6f + own * 3.2f;
            paint.Color = Palette.Ember.WithAlpha(Math.Max(0f, bright) * 0.25f).ToSkia();
            canvas.DrawCircle(x, y, radius * 3.2f, paint);
            paint.Color = Palette.EmberLit.Lighter(0.35f).WithAlpha(Math.Max(0f, bright)).ToSkia();
            canvas.DrawCircle(x, y, radius, paint);
        }
    }
}
