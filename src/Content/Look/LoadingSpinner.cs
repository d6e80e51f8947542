/*
 * Splits one turn of the spinner into 36 sprites that all spinners share: Make shows the first and
 * lets a flipbook animation step through them, while Draw paints the picture for a given fraction
 * of the turn.
 */
using SkiaSharp;

namespace MorvaneWorld.Content.Look;

/// <summary>The loading spinner: a glowing point that moves in a circle with a fading trail.</summary>
public static class LoadingSpinner
{
    private const int Pages = 36;
    private const int Sparks = 30;
    private const float Side = 160f;

    /// <summary>
    /// The fraction runs from 0 to 35/36 and never reaches 1, which would repeat the first picture
    /// and make the loop stutter.
    /// </summary>
    private static readonly Sprite[] Round = [.. Enumerable.Range(0, Pages).Select(page =>
        new VectorSprite($"ember-ring-{page}", new Vector2(Side, Side), canvas => Draw(canvas, (float)page / Pages)))];

    public static Image Make(float size)
    {
        var image = Elements.Image(Round[0], size);
        return image.With(new ImageFlipbookAnimation { Sprites = Round, FramesPerSprite = 2 });
    }

    private static void Draw(SKCanvas canvas, float turn)
    {
        using var paint =
            new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3f, Color = Palette.Edge.WithAlpha(0.5f).ToSkia() };
        canvas.DrawCircle(Side / 2, Side / 2, Side * 0.38f, paint);
        paint.Style = SKPaintStyle.Fill;
        // From the oldest spark to the newest, so that the larger, brighter ones cover the tail.
        for (var spark = Sparks - 1; spark >= 0; spark--)
        {
            var age = (float)spark / Sparks;
            // Zero is at the top and the turn is clockwise: 0.25 gives sin 1 and cos 0, the
            // rightmost point.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (turn - age * 0.62f));
            paint.Color = Color.Lerp(Palette.EmberLit, Palette.EmberDeep, age).WithAlpha((1f - age) * (1f - age)).ToSkia();
            canvas.DrawCircle(Side / 2 + sin * Side * 0.38f, Side / 2 - cos * Side * 0.38f, 8.5f * (1f - age * 0.75f), paint);
        }

        var (headSin, headCos) = MathF.SinCos(MathF.Tau * turn);
        var head = new SKPoint(Side / 2 + headSin * Side * 0.38f, Side / 2 - headCos * Side * 0.38f);
        using var glow = SKShader.CreateRadialGradient(head, 24f,
            [Palette.EmberLit.WithAlpha(0.55f).ToSkia(), Palette.Ember.WithAlpha(0f).ToSkia()], SKShaderTileMode.Clamp);
        // With a shader, only the alpha of this colour counts; white leaves the glow at full
        // strength.
        paint.Color = SKColors.White;
        paint.Shader = glow;
        canvas.DrawCircle(head, 24f, paint);
    }
}
