/*
 * Draws one tutorial page with vector shapes and icons, in a fixed coordinate area that is scaled
 * to the height of the canvas. Draw sets up the transform, paints the floor and then adds the
 * content of the page on top. Later shapes cover earlier ones, so the order of calls is the depth
 * order: floor, beam, marks, phone. The helpers expect the transform of Draw to be active and use
 * its units, not pixels.
 */
using SkiaSharp;

namespace MorvaneWorld.Content.Ar;

/// <summary>
/// The pictures of the AR tutorial's three pages: a phone above a floor, its movement, and footprints that lead to a monster.
/// </summary>
internal static class ArTutorialPictures
{
    /// <summary>Coordinates are in an area of 160 × 100.</summary>
    public static void Draw(SKCanvas canvas, Vector2 size, int page)
    {
        canvas.Save();
        // Centres the area horizontally. Its half width is 80 units, which is 0.8 of the height
        // after scaling. On a canvas of 400 × 200 the area is 320 wide and starts at x = 40.
        canvas.Translate(size.X / 2 - size.Y * 0.8f, 0);
        canvas.Scale(size.Y / IconPen.Field);
        var pen = new IconPen(canvas);
        Floor(canvas);
        switch (page)
        {
            case 1:
                Beam(canvas, "M80 26 L44 78 Q80 100 116 78 Z");
                Phone(pen);
                break;
            case 2:
                Beam(canvas, "M80 26 L28 74 Q48 92 78 84 Z");
                // Stars left of the middle are larger, 7 against 4. The phone is drawn after them
                // and so stays in front.
                foreach (var (x, y) in ((float, float)[])[(42, 72), (58, 80), (66, 66), (98, 76), (114, 68)])
                    pen.Emblem("star", x - 3, y - 3, x < 80 ? 7 : 4, Palette.Gold);
                pen.Solid(IconPen.Stroke("M58 24 L38 27 M45 20 L37 27 L46 33", 3.5f), Palette.EmberLit, contour: 1.5f, depth: 1);
                pen.Solid(IconPen.Stroke("M102 24 L122 27 M115 20 L123 27 L114 33", 3.5f), Palette.EmberLit, contour: 1.5f, depth: 1);
                Phone(pen);
                break;
            // Takes every page number other than 1 and 2, so an unexpected number shows the
            // footprints instead of an empty floor.
            default:
                pen.Glow(92, 32, 34, Palette.Ember.WithAlpha(0.3f));
                Icon(canvas, "monster_ditch_hound", 68, 6, 48);
                // The prints grow from 9 to 18 units on their way down the picture, so that they
                // seem to come closer to the viewer.
                foreach (var (x, y, width) in ((float, float, float)[])[(82, 53, 9), (86, 62, 11), (68, 66, 13), (70, 79, 15), (47, 80, 18)])
                    Icon(canvas, "footprint_highlighted_ditch_hound", x, y, width);
                break;
        }

        canvas.Restore();
    }

    private static void Floor(SKCanvas canvas)
    {
        // A gradient of radius 1 around the origin, stretched by the matrix to an ellipse of 76 ×
        // 28 around (80, 73). Outside it the clamped colour is transparent, which hides the ends
        // of the floor lines.
        using var fade = SKShader.CreateRadialGradient(
            SKPoint.Empty, 1, [Palette.EdgeLit.ToSkia(), Palette.EdgeLit.WithAlpha(0).ToSkia()], null, SKShaderTileMode.Clamp,
            SKMatrix.CreateScaleTranslation(76, 28, 80, 73));
        using var line = new SKPaint { IsAntialias = true, Shader = fade, StrokeWidth = 0.5f };
        // Lines that spread towards the viewer: neighbours are 9 units apart at the top and 24 at
        // the bottom.
        for (var i = -7; i <= 7; i++)
            canvas.DrawLine(80 + i * 9, 46, 80 + i * 24, 100, line);
        // The gaps widen from 5 to 13 units downwards, which gives the cross lines the same
        // perspective.
        foreach (var y in (float[])[50, 55, 61, 69, 79, 92])
            canvas.DrawLine(0, y, 160, y, line);
    }

    private static void Beam(SKCanvas canvas, string outline)
    {
        // Both points have the same x, so the light fades only from top to bottom, between y = 26
        // and 90.
        using var shader = SKShader.CreateLinearGradient(
            new(0, 26), new(0, 90), [Palette.Gold.WithAlpha(0.5f).ToSkia(), Palette.Ember.WithAlpha(0.12f).ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        using var path = IconPen.Path(outline);
        canvas.DrawPath(path, paint);
    }

    private static void Phone(IconPen pen)
    {
        pen.Solid(IconPen.Block(68, 4, 24, 42, 4), Palette.Bone, contour: 2, depth: 1);
        pen.Solid(IconPen.Block(70.5f, 8, 19, 33, 1.5f), Palette.Frost.Darker(0.55f), contour: 0.5f, depth: 0.5f);
    }

    private static void Icon(SKCanvas canvas, string name, float x, float y, float width) => canvas.DrawImage(
        IconBook.Get(name).ImageFor(256, 256),
        SKRect.Create(x, y, width, width),
        new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
}
