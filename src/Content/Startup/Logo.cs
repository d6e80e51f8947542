/*
 * Draws the logo as a vector sprite, once plain and once for each language with a motto, and
 * places it on the start-up screens. All variants share Draw, which works in fixed coordinates of
 * a 1000 by 720 area with its middle at 500: medallion, two words, motto and two fading lines.
 * Picture chooses the sprite by language code and changes size and place when the window becomes
 * wide or narrow.
 */
using SkiaSharp;

namespace MorvaneWorld.Content.Startup;

/// <summary>The logo: the game's name below a medallion with a wolf's eye.</summary>
public static class Logo
{
    /// <summary>
    /// Has to stay above the sprites. Static initializers run in the order of the text, so further
    /// down it would still be zero when they read it.
    /// </summary>
    private static readonly Vector2 Size = new(1000, 720);

    public static Sprite Sprite { get; } = new VectorSprite("logo", Size, canvas => Draw(canvas, ""));

    /// <summary>With a motto below the name.</summary>
    public static IReadOnlyDictionary<string, Sprite> ByLanguage { get; } = new Dictionary<string, Sprite>
    {
        ["en"] = WithMotto("GO OUTSIDE. SOMETHING IS WAITING."),
        ["de"] = WithMotto("GEH VOR DIE TÜR. DA WARTET ETWAS."),
    };

    /// <summary>
    /// The logo in its place on the start-up screens. It is higher up on a low screen, where the moon would cover the motto, and larger in a
    /// wide window.
    /// </summary>
    public static Image Picture(string languageCode)
    {
        // A language without a motto of its own gets the plain logo.
        var logo = Image(ByLanguage.GetValueOrDefault(languageCode, Sprite));
        return logo.With(new WidthListener(isWide =>
        {
            var width = isWide ? 1200 : 880;
            // The height follows from the proportions of the sprite: 1200 gives 864, and 880 gives
            // 633.6.
            logo.Size(width, width * Size.Y / Size.X);
            if (isWide)
                logo.Pin(Anchor.Top, 0, 25);
            else
                logo.Pin(new(0.5f, 0.805f), 0, 221.5f);
        }));
    }

    private static VectorSprite WithMotto(string motto) => new(motto, Size, canvas => Draw(canvas, motto));

    private static void Draw(SKCanvas canvas, string motto)
    {
        // The glow reaches 1.6 * 132 = 211 from the centre, which just fits below the upper edge
        // at a distance of 215. A radius above 134 would be cut off.
        DrawMedallion(canvas, new SKPoint(500, 215), 132);
        // If the font file cannot be loaded, the default typeface takes over, so the logo still
        // has its words, though with other widths.
        using var face = SKTypeface.FromFile(Path.Combine(Fonts.Folder, Lettering.Narrow + ".ttf")) ?? SKTypeface.Default;
        Write(canvas, face, "MORVANE", 210, 22, 500, 522);
        Write(canvas, face, "WORLD", 78, 46, 500, 624);
        Write(canvas, face, motto, 34, 9, 500, 690);
        using var line = new SKPaint { IsAntialias = true };
        for (var side = -1; side <= 1; side += 2)
        {
            // The lines stand left and right of the second word, from 285 to 70 and from 715 to
            // 930. Both are strongest at the inner end, so the gradient runs outwards on either
            // side.
            using var fade = SKShader.CreateLinearGradient(
                new SKPoint(500 + side * 215, 0), new SKPoint(500 + side * 430, 0),
                [Palette.EdgeLit.ToSkia(), Palette.EdgeLit.WithAlpha(0).ToSkia()], SKShaderTileMode.Clamp);
            line.Shader = fade;
            canvas.DrawRect(SKRect.Create(side < 0 ? 70 : 715, 594, 215, 3), line);
        }
    }

    /// <summary>Draws metallic letters with a gradient and a thin dark outline.</summary>
    private static void Write(SKCanvas canvas, SKTypeface face, string text, float size, float spacing, float middle, float baseline)
    {
        using var font = new SKFont(face, size) { Edging = SKFontEdging.Antialias };
        // Each letter adds its width and one spacing, and the last spacing is taken off again, or
        // the text would sit too far left. Three letters of 50 with a spacing of 10 make 3 * 60 -
        // 10 = 170 and start 85 before the middle.
        var width = text.Sum(letter => font.MeasureText(letter.ToString()) + spacing) - spacing;
        // The letters are collected in one path, so that the shadow lies behind all of them and no
        // letter darkens its neighbour.
        using var builder = new SKPathBuilder();
        var x = middle - width / 2;
        foreach (var letter in text)
        {
            using var outline = font.GetTextPath(letter.ToString(), new SKPoint(x, baseline));
            builder.AddPath(outline);
            x += font.MeasureText(letter.ToString()) + spacing;
        }

        using var letters = builder.Detach();
        using var shadow = new SKPaint { IsAntialias = true, Color = Color.Black.WithAlpha(0.75f).ToSkia() };
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, size * 0.06f);
        shadow.MaskFilter = blur;
        canvas.Save();
        canvas.Translate(0, size * 0.05f);
        canvas.DrawPath(letters, shadow);
        canvas.Restore();
        // The two middle stops are close together, which gives a sharp change from light to dark
        // like a reflection on metal. For a size of 210 and a baseline of 522 it lies between 438
        // and 451.
        using var metal = SKShader.CreateLinearGradient(
            new SKPoint(0, baseline - size * 0.74f), new SKPoint(0, baseline),
            [Color.FromHex("FFF4DC").ToSkia(), Color.FromHex("E6CFA6").ToSkia(), Color.FromHex("A87B4E").ToSkia(),
                Color.FromHex("E2B27A").ToSkia()],
            [0, 0.46f, 0.54f, 1], SKShaderTileMode.Clamp);
        using var fill = new SKPaint { IsAntialias = true, Shader = metal };
        canvas.DrawPath(letters, fill);
        using var rim =
            new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = size * 0.012f, Color = Color.FromHex("3A2413").ToSkia() };
        canvas.DrawPath(letters, rim);
    }

    private static void DrawMedallion(SKCanvas canvas, SKPoint at, float radius)
    {
        using var glow = SKShader.CreateRadialGradient(
            at, radius * 1.6f, [Palette.Ember.WithAlpha(0.5f).ToSkia(), Palette.Ember.WithAlpha(0).ToSkia()], [0.3f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = glow };
        canvas.DrawCircle(at, radius * 1.6f, paint);
        using var iron = SKShader.CreateLinearGradient(
            new SKPoint(at.X - radius, at.Y - radius), new SKPoint(at.X + radius, at.Y + radius),
            [Color.FromHex("B9A27E").ToSkia(), Color.FromHex("4A4038").ToSkia(), Color.FromHex("8D7757").ToSkia()], SKShaderTileMode.Clamp);
        paint.Shader = iron;
        canvas.DrawCircle(at, radius, paint);
        // The dark well has 86 percent of the radius, so an iron ring of 14 percent stays visible,
        // about 18 wide at a radius of 132.
        using var well = SKShader.CreateRadialGradient(
            at, radius * 0.86f, [Color.FromHex("3A1D10").ToSkia(), Color.FromHex("14110F").ToSkia()], SKShaderTileMode.Clamp);
        paint.Shader = well;
        canvas.DrawCircle(at, radius * 0.86f, paint);
        paint.Shader = null;

        using var notch = new SKPaint { IsAntialias = true, Color = Color.FromHex("2B231C").ToSkia() };
        // Twelve notches at steps of 30 degrees fill the circle. They reach from 0.985 down to
        // 0.885 of the radius and so stay on the iron ring.
        for (var i = 0; i < 12; i++)
        {
            canvas.Save();
            canvas.RotateDegrees(i * 30, at.X, at.Y);
            canvas.DrawRoundRect(SKRect.Create(at.X - 3, at.Y - radius * 0.985f, 6, radius * 0.1f), 3, 3, notch);
            canvas.Restore();
        }

        canvas.Save();
        canvas.Translate(at.X, at.Y);
        // From here on the radius counts as 100 units, so the eye, at most 76 from the centre to
        // the side, fits into the well of 86.
        canvas.Scale(radius / 100);
        // The eye: a slanted almond, an iris of embers and a slit.
        using var almond = SKPath.ParseSvgPathData("M-74,14 C-44,-40 30,-50 76,-22 C44,34 -30,44 -74,14 Z");
        using var white = SKShader.CreateLinearGradient(new SKPoint(0, -44), new SKPoint(0, 38),
            [Color.FromHex("FFE3AE").ToSkia(), Color.FromHex("D8792E").ToSkia()], SKShaderTileMode.Clamp);
        paint.Shader = white;
        canvas.DrawPath(almond, paint);
        canvas.Save();
        // Iris and pupil are taller than the almond at this place, and the clip cuts them off at
        // the lids.
        canvas.ClipPath(almond, SKClipOperation.Intersect, antialias: true);
        using var iris = SKShader.CreateRadialGradient(
            new SKPoint(4, -6), 40, [Color.FromHex("FFD27A").ToSkia(), Palette.Ember.ToSkia(), Color.FromHex("5A1E08").ToSkia()],
            [0.1f, 0.6f, 1], SKShaderTileMode.Clamp);
        paint.Shader = iris;
        canvas.DrawCircle(4, -6, 38, paint);
        // A shader takes the place of the paint's colour, so it has to go before the black of the
        // pupil and later the white of the glint can show.
        paint.Shader = null;
        paint.Color = Color.FromHex("0E0705").ToSkia();
        canvas.DrawOval(4, -6, 8, 34, paint);
        canvas.Restore();
        // Drawn after the clip is lifted. Inside it, the outer half of the stroke, 2.5 units,
        // would be missing.
        using var lid =
            new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 5, Color = Color.FromHex("0E0A08").ToSkia() };
        canvas.DrawPath(almond, lid);
        paint.Color = Color.White.WithAlpha(0.9f).ToSkia();
        canvas.DrawCircle(-8, -20, 5, paint);
        canvas.Restore();
    }
}
