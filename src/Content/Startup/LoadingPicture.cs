using SkiaSharp;

namespace MorvaneWorld.Content.Startup;

/// <summary>
/// The background of the loading screen: a hunter with a lantern on a hill above a town at dusk, with glowing eyes in the forest.
/// </summary>
internal static class LoadingPicture
{
    private static readonly Color Sky = Color.FromHex("141A2A");
    private static readonly Color Haze = Color.FromHex("6E5560");
    private static readonly Color Glow = Color.FromHex("E89A5C");
    private static readonly Color Nearest = Color.FromHex("0B0D12");

    /// <summary>The width of the composition, which stays in the middle. Sky, mountains and woods fill the rest.</summary>
    private const float Middle = Screen.DefaultWidth;

    public static UiCanvas Canvas(int order)
    {
        var canvas = Elements.Canvas("Picture", order, Elements.Sketch("Painting", Draw).Stretch());
        canvas.Area = CanvasArea.Window;
        return canvas;
    }

    private static void Draw(SKCanvas canvas, Vector2 size)
    {
        var horizon = size.Y * 0.62f;
        var left = (size.X - Middle) / 2;
        var wideness = size.X / Middle;
        DrawSky(canvas, size, horizon);
        DrawMoon(canvas, new SKPoint(left + Middle * 0.74f, size.Y * 0.405f), Middle * 0.1f);
        var random = new Random(7);
        for (var range = 0; range < 3; range++)
        {
            var color = Color.Lerp(Haze, Sky, 0.25f + range * 0.22f);
            using var mountains =
                Ridge(size, horizon - 150 + range * 70, 190 - range * 35, (3.1f + range) * wideness, range * 5 + 2, jagged: 1f - range * 0.25f);
            Fill(canvas, mountains, color, Color.Lerp(color, Haze, 0.7f), horizon - 320 + range * 60, horizon + 140);
        }

        DrawTown(canvas, size, left + Middle * 0.36f, horizon + 96, random);
        for (var wood = 0; wood < 3; wood++)
        {
            var color = Color.Lerp(Color.FromHex("2A2A33"), Nearest, wood / 2.4f);
            DrawWood(canvas, size, horizon + 190 + wood * 130, 100 + wood * 75, color, random);
            DrawMist(canvas, size, horizon + 250 + wood * 130, 0.17f - wood * 0.04f);
        }

        DrawEyes(canvas, new SKPoint(left + Middle * 0.14f, horizon + 470), 15);
        DrawEyes(canvas, new SKPoint(left + Middle * 0.3f, horizon + 560), 9);
        DrawHunter(canvas, size, new SKPoint(left + Middle * 0.64f, size.Y - 392), 1.35f);
        DrawFrame(canvas, size);
    }

    private static void DrawSky(SKCanvas canvas, Vector2 size, float horizon)
    {
        using var sky = SKShader.CreateLinearGradient(
            new SKPoint(0, 0), new SKPoint(0, horizon + 60),
            [Color.FromHex("090C15").ToSkia(), Sky.ToSkia(), Color.FromHex("39364C").ToSkia(), Color.FromHex("8A5A52").ToSkia(), Glow.ToSkia()],
            [0, 0.3f, 0.62f, 0.87f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = sky, IsDither = true };
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
        var random = new Random(3);
        using var star = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 150 * size.X / Middle; i++)
        {
            var x = (float)random.NextDouble() * size.X;
            var height = (float)random.NextDouble();
            star.Color = Palette.Bone.WithAlpha((0.15f + (float)random.NextDouble() * 0.6f) * (1 - height)).ToSkia();
            canvas.DrawCircle(x, height * size.Y * 0.42f, 0.9f + (float)random.NextDouble() * 1.7f, star);
        }

        // Long thin clouds, lit from below.
        using var cloud = new SKPaint { IsAntialias = true };
        var clouds = (int)(16 * size.X / Middle);
        for (var cloudNumber = 0; cloudNumber < clouds; cloudNumber++)
        {
            var i = 16f * cloudNumber / clouds;
            var y = size.Y * (0.36f + 0.016f * i);
            var width = 240 + (float)random.NextDouble() * 620;
            cloud.Color = Color.Lerp(Color.FromHex("4A4257"), Glow, i / 18f).WithAlpha(0.13f + 0.012f * i).ToSkia();
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10);
            cloud.MaskFilter = blur;
            var x = (float)random.NextDouble() * (size.X + 300) - 300;
            canvas.DrawOval(SKRect.Create(x, y, width, 10 + (float)random.NextDouble() * 20), cloud);
        }
    }

    private static void DrawMoon(SKCanvas canvas, SKPoint at, float radius)
    {
        using var halo = SKShader.CreateRadialGradient(
            at, radius * 4.5f,
            [Palette.Bone.WithAlpha(0.34f).ToSkia(), Palette.Bone.WithAlpha(0.07f).ToSkia(), Palette.Bone.WithAlpha(0).ToSkia()],
            [0.15f, 0.45f, 1], SKShaderTileMode.Clamp);
        using var light = new SKPaint { Shader = halo, IsDither = true };
        canvas.DrawCircle(at, radius * 4.5f, light);
        using var face = SKShader.CreateRadialGradient(
            new SKPoint(at.X - radius * 0.35f, at.Y - radius * 0.35f), radius * 1.7f,
            [Color.FromHex("FBF1DC").ToSkia(), Color.FromHex("D9C7A8").ToSkia(), Color.FromHex("A88F7E").ToSkia()], SKShaderTileMode.Clamp);
        using var disc = new SKPaint { Shader = face, IsAntialias = true };
        canvas.DrawCircle(at, radius, disc);
        using var crater = new SKPaint { IsAntialias = true, Color = Color.FromHex("8E7A6E").WithAlpha(0.28f).ToSkia() };
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-0.3f, 0.1f, 0.26f), (0.25f, -0.35f, 0.18f),
            (0.35f, 0.4f, 0.3f), (-0.1f, -0.55f, 0.1f), (-0.45f, 0.55f, 0.12f)])
            canvas.DrawCircle(at.X + x * radius, at.Y + y * radius, size * radius, crater);
    }

    /// <summary>A town on a hill, with a castle and a few lit windows.</summary>
    private static void DrawTown(SKCanvas canvas, Vector2 size, float middle, float ground, Random random)
    {
        var wall = Color.FromHex("2B2730");
        using var paint = new SKPaint { IsAntialias = true, Color = wall.ToSkia() };
        using var window = new SKPaint { IsAntialias = true, Color = Color.FromHex("FFC876").ToSkia() };
        using var glow = new SKPaint { IsAntialias = true, Color = Color.FromHex("FF9A3C").WithAlpha(0.5f).ToSkia() };
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7);
        glow.MaskFilter = blur;
        using (var builder = new SKPathBuilder())
        {
            builder.MoveTo(-20, size.Y);
            builder.LineTo(-20, ground + 70);
            builder.LineTo(middle - 425, ground + 70);
            builder.CubicTo(middle - 330, ground + 40, middle - 200, ground - 70, middle, ground - 74);
            builder.CubicTo(middle + 200, ground - 70, middle + 340, ground + 30, middle + 740, ground + 74);
            builder.LineTo(size.X + 20, ground + 74);
            builder.LineTo(size.X + 20, size.Y);
            builder.Close();
            using var hill = builder.Detach();
            Fill(canvas, hill, wall, Color.FromHex("4A3B40"), ground - 74, ground + 260);
        }

        for (var i = 0; i < 34; i++)
        {
            var x = middle + (i - 17) * 21 + (float)random.NextDouble() * 12;
            var rise = MathF.Max(0, 1 - MathF.Abs(x - middle) / 390);
            var width = 24 + (float)random.NextDouble() * 24;
            var height = 24 + rise * 80 + (float)random.NextDouble() * 34;
            var top = ground - rise * 66 - height;
            canvas.DrawRect(x, top, width, ground - rise * 66 - top + 12, paint);
            Roof(canvas, x - 4, top + 1, width + 8, 16 + (float)random.NextDouble() * 26, paint);
            if (random.Next(5) < 3)
                Light(x + width * 0.35f, top + 10 + (float)random.NextDouble() * 20);
        }

        // The castle with its towers is higher than the houses.
        foreach (var (x, width, height) in (ReadOnlySpan<(float, float, float)>)[(-54, 108, 250), (-76, 34, 300), (34, 38, 330), (-12, 28, 380)])
        {
            var top = ground - 66 - height;
            canvas.DrawRect(middle + x, top, width, height + 40, paint);
            if (width < 50)
                Roof(canvas, middle + x - 6, top + 1, width + 12, 74, paint);
            else
                for (var tooth = 0; tooth < 6; tooth++)
                    canvas.DrawRect(middle + x + tooth * 19, top - 12, 11, 13, paint);
            Light(middle + x + width / 2 - 3, top + 26);
        }

        void Light(float x, float y)
        {
            canvas.DrawCircle(x + 3, y + 4, 11, glow);
            canvas.DrawRect(x, y, 5, 8, window);
        }
    }

    private static void Roof(SKCanvas canvas, float x, float y, float width, float height, SKPaint paint)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly([new SKPoint(x, y), new SKPoint(x + width / 2, y - height), new SKPoint(x + width, y)], true);
        using var roof = builder.Detach();
        canvas.DrawPath(roof, paint);
    }

    private static void DrawWood(SKCanvas canvas, Vector2 size, float ground, float height, Color color, Random random)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color.ToSkia() };
        using var hill = Ridge(size, ground, 40, 2.2f, ground, jagged: 0.1f);
        canvas.DrawPath(hill, paint);
        for (var x = -40f; x < size.X + 40; x += height * (0.2f + (float)random.NextDouble() * 0.26f))
        {
            // Trees are lower in the middle, so that the town is visible.
            var side = MathF.Min(1, MathF.Abs((x - (size.X - Middle) / 2) / Middle - 0.52f) * 2.3f);
            var tall = height * (0.35f + side * 1.25f) * (0.75f + (float)random.NextDouble() * 0.5f);
            Fir(canvas, x, ground + 26 + 20 * MathF.Sin(x / 160), tall, paint);
        }
    }

    private static void Fir(SKCanvas canvas, float x, float foot, float height, SKPaint paint)
    {
        using var builder = new SKPathBuilder();
        const int steps = 7;
        builder.MoveTo(x, foot - height);
        for (var side = 1; side >= -1; side -= 2)
        {
            for (var i = 1; i <= steps; i++)
            {
                var step = side > 0 ? i : steps + 1 - i;
                var y = foot - height + height * step / (steps + 0.6f);
                var reach = height * 0.23f * step / steps;
                if (side > 0)
                {
                    builder.LineTo(x + reach, y + height * 0.03f);
                    builder.LineTo(x + reach * 0.5f, y - height * 0.012f);
                }
                else
                {
                    builder.LineTo(x - reach * 0.5f, y - height * 0.012f);
                    builder.LineTo(x - reach, y + height * 0.03f);
                }
            }
        }

        builder.Close();
        using var tree = builder.Detach();
        canvas.DrawPath(tree, paint);
        canvas.DrawRect(x - height * 0.014f, foot - height * 0.1f, height * 0.028f, height * 0.16f, paint);
    }

    private static void DrawMist(SKCanvas canvas, Vector2 size, float y, float alpha)
    {
        var color = Color.FromHex("C9A48E");
        using var fade = SKShader.CreateLinearGradient(
            new SKPoint(0, y - 130), new SKPoint(0, y + 70),
            [color.WithAlpha(0).ToSkia(), color.WithAlpha(alpha).ToSkia(), color.WithAlpha(0).ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fade, IsDither = true };
        canvas.DrawRect(0, y - 130, size.X, 200, paint);
    }

    private static void DrawEyes(SKCanvas canvas, SKPoint at, float size)
    {
        using var glow = new SKPaint { IsAntialias = true, Color = Palette.Ember.WithAlpha(0.55f).ToSkia() };
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, size * 0.8f);
        glow.MaskFilter = blur;
        using var eye = new SKPaint { IsAntialias = true, Color = Color.FromHex("FFD08A").ToSkia() };
        for (var side = -1; side <= 1; side += 2)
        {
            canvas.Save();
            canvas.Translate(at.X + side * size * 1.2f, at.Y);
            canvas.RotateDegrees(side * -16);
            canvas.DrawCircle(0, 0, size * 0.9f, glow);
            canvas.DrawOval(0, 0, size * 0.5f, size * 0.22f, eye);
            canvas.Restore();
        }
    }

    /// <summary>The hunter from behind, with cloak, hood, a sword over the shoulder and a lantern.</summary>
    private static void DrawHunter(SKCanvas canvas, Vector2 size, SKPoint feet, float scale)
    {
        canvas.Save();
        using (var ground = new SKPaint { IsAntialias = true, Color = Nearest.ToSkia() })
        {
            using var builder = new SKPathBuilder();
            builder.MoveTo(-20, feet.Y + 700);
            builder.LineTo(-20, feet.Y + 250);
            builder.LineTo(feet.X - 920, feet.Y + 250);
            builder.CubicTo(feet.X - 520, feet.Y + 190, feet.X - 260, feet.Y - 4, feet.X, feet.Y - 6);
            builder.CubicTo(feet.X + 200, feet.Y - 4, feet.X + 330, feet.Y + 60, feet.X + 700, feet.Y + 70);
            builder.CubicTo(feet.X + 1000, feet.Y + 75, feet.X + 1100, feet.Y + 250, size.X + 900, feet.Y + 260);
            builder.LineTo(size.X + 900, feet.Y + 700);
            builder.Close();
            using var hill = builder.Detach();
            canvas.DrawPath(hill, ground);
            var random = new Random(11);
            using var grass = new SKPaint { IsAntialias = true, Color = Nearest.ToSkia(), Style = SKPaintStyle.Stroke, StrokeWidth = 2.6f };
            for (var i = 0; i < 130; i++)
            {
                var x = feet.X - 260 + i * 4.6f;
                var y = feet.Y + MathF.Pow(MathF.Abs(x - feet.X) / 260, 2) * 50;
                canvas.DrawLine(x, y + 8, x + (float)random.NextDouble() * 14 - 5, y - 10 - (float)random.NextDouble() * 20, grass);
            }
        }

        canvas.Translate(feet.X, feet.Y);
        canvas.Scale(scale);
        var lantern = new SKPoint(-76, -92);
        using (var halo = SKShader.CreateRadialGradient(
            lantern, 260, [Color.FromHex("FFB35C").WithAlpha(0.62f).ToSkia(), Palette.Ember.WithAlpha(0.16f)
                .ToSkia(), Palette.Ember.WithAlpha(0).ToSkia()], [0, 0.32f, 1], SKShaderTileMode.Clamp))
        using (var light = new SKPaint { Shader = halo, IsDither = true })
            canvas.DrawCircle(lantern, 260, light);

        using var dark = new SKPaint { IsAntialias = true, Color = Color.FromHex("12131A").ToSkia() };
        using var cloak = SKPath.ParseSvgPathData(
            "M-6,-262 C16,-262 26,-244 26,-226 C26,-214 22,-206 18,-200 C44,-190 54,-168 58,-130 C62,-86 74,-44 84,-6 C58,4 40,-4 22,2 C4,-6 -16,6 -34,0 C-46,4 -58,0 -66,-4 C-54,-44 -52,-88 -50,-128 C-48,-166 -46,-190 -30,-200 C-36,-206 -38,-216 -38,-226 C-38,-244 -28,-262 -6,-262 Z");
        canvas.DrawPath(cloak, dark);
        using var arm = SKPath.ParseSvgPathData("M-44,-176 C-66,-160 -76,-138 -80,-118 L-70,-114 C-62,-130 -54,-140 -38,-148 Z");
        canvas.DrawPath(arm, dark);
        using var blade =
            SKPath.ParseSvgPathData("M44,-250 L52,-256 L56,-246 L-20,-96 L-30,-92 L-28,-102 Z M30,-236 L62,-220 L59,-214 L27,-230 Z");
        using var steel = new SKPaint { IsAntialias = true, Color = Color.FromHex("3B3D49").ToSkia() };
        canvas.DrawPath(blade, steel);
        steel.Color = Palette.Bone.WithAlpha(0.7f).ToSkia();
        steel.Style = SKPaintStyle.Stroke;
        steel.StrokeWidth = 1.6f;
        canvas.DrawLine(52, -255, -24, -104, steel);

        // Lantern light on the left edge of the cloak, moonlight on the right one.
        using var rim = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 4,
            StrokeCap = SKStrokeCap.Round,
            Color = Color.FromHex("F2A35E").WithAlpha(0.85f).ToSkia(),
        };
        using var lit = SKPath.ParseSvgPathData("M-36,-222 C-36,-212 -33,-206 -29,-200 C-44,-190 -47,-166 -49,-128 C-51,-88 -53,-46 -64,-8");
        canvas.DrawPath(lit, rim);
        rim.Color = Palette.Bone.WithAlpha(0.35f).ToSkia();
        rim.StrokeWidth = 2.4f;
        using var moonlit =
            SKPath.ParseSvgPathData(
                "M0,-261 C18,-259 26,-244 26,-226 C26,-214 22,-206 18,-200 C44,-190 54,-168 58,-130 C62,-88 72,-50 81,-14");
        canvas.DrawPath(moonlit, rim);

        using var iron = new SKPaint { IsAntialias = true, Color = Color.FromHex("1A1512").ToSkia() };
        using var flame = new SKPaint { IsAntialias = true, Color = Color.FromHex("FFE2A6").ToSkia() };
        canvas.DrawRoundRect(SKRect.Create(lantern.X - 11, lantern.Y - 14, 22, 28), 5, 5, iron);
        canvas.DrawRoundRect(SKRect.Create(lantern.X - 7, lantern.Y - 10, 14, 20), 4, 4, flame);
        canvas.DrawRect(lantern.X - 1, lantern.Y - 24, 2, 12, iron);
        canvas.Restore();
    }

    /// <summary>Darkens the edges, and the area behind the texts at the bottom.</summary>
    private static void DrawFrame(SKCanvas canvas, Vector2 size)
    {
        using var below = SKShader.CreateLinearGradient(
            new SKPoint(0, size.Y - 620), new SKPoint(0, size.Y - 180),
            [Palette.Night.WithAlpha(0).ToSkia(), Color.FromHex("08090D").WithAlpha(0.94f).ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = below, IsDither = true };
        canvas.DrawRect(0, size.Y - 620, size.X, 620, paint);
        using var around = SKShader.CreateRadialGradient(
            new SKPoint(0, size.Y * 0.46f), size.Y * 0.62f,
            [Color.Black.WithAlpha(0).ToSkia(), Color.Black.WithAlpha(0.6f).ToSkia()], [0.5f, 1], SKShaderTileMode.Clamp,
            SKMatrix.CreateScaleTranslation(MathF.Max(1, size.X / size.Y * 0.9f), 1, size.X / 2, 0));
        paint.Shader = around;
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
    }

    private static void Fill(SKCanvas canvas, SKPath path, Color top, Color bottom, float from, float to)
    {
        using var shader =
            SKShader.CreateLinearGradient(new SKPoint(0, from), new SKPoint(0, to), [top.ToSkia(), bottom.ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true, IsDither = true };
        canvas.DrawPath(path, paint);
    }

    /// <summary>The outline of hills (smooth) or mountains (jagged), closed along the lower edge.</summary>
    private static SKPath Ridge(Vector2 size, float y, float height, float waves, float phase, float jagged)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(-10, size.Y);
        var random = new Random((int)phase);
        for (var x = -10f; x <= size.X + 20; x += 14)
        {
            var t = x / size.X * waves;
            var smooth = MathF.Sin(t * 2.1f + phase) * 0.5f + MathF.Sin(t * 4.7f + phase * 1.7f) * 0.25f;
            var sharp = MathF.Abs((t * 1.6f + phase) % 1 - 0.5f) * 1.4f + MathF.Abs((t * 4.3f + phase) % 1 - 0.5f) * 0.5f;
            builder.LineTo(x, y - height * (smooth + (sharp + (float)random.NextDouble() * 0.07f) * jagged));
        }

        builder.LineTo(size.X + 20, size.Y);
        builder.Close();
        return builder.Detach();
    }
}
