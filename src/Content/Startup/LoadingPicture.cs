/*
 * Paints the dusk landscape behind the start-up screens from back to front: sky, moon, three
 * mountain ranges, the town, three woods with mist, eyes, the hunter and at last a dark frame.
 * Canvas wraps Draw in an element for the window, and Draw places things by the horizon and by a
 * middle part of fixed width. The generators have fixed seeds, so a redraw at the same size does
 * not reshuffle stars, clouds or ridges. Ridge supplies the outlines for the mountains and for the
 * ground of the woods.
 */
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
    /// <summary>
    /// The hunter's hill and grass use this colour too. The last wood gets only 2 / 2.4 = 83
    /// percent of the way to it, so the hill still stands out in front.
    /// </summary>
    public static readonly Color Nearest = Color.FromHex("0B0D12");

    /// <summary>The width of the composition, which stays in the middle. Sky, mountains and woods fill the rest.</summary>
    private const float Middle = Screen.DefaultWidth;

    public static UiCanvas Canvas(int order)
    {
        var canvas = Elements.Canvas("Picture", order, Elements.Sketch("Painting", Draw).Stretch());
        canvas.Area = CanvasArea.Window;
        return canvas;
    }

    /// <summary>Fills a shape with a vertical gradient.</summary>
    public static void Fill(SKCanvas canvas, SKPath path, Color top, Color bottom, float from, float to)
    {
        // The heights from and to limit only the change of colour. Above and below them, Clamp
        // goes on with the end colours.
        using var shader =
            SKShader.CreateLinearGradient(new SKPoint(0, from), new SKPoint(0, to), [top.ToSkia(), bottom.ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true, IsDither = true };
        canvas.DrawPath(path, paint);
    }

    private static void Draw(SKCanvas canvas, Vector2 size)
    {
        var horizon = size.Y * 0.62f;
        // Negative in a window narrower than the middle part. Things placed from here keep their
        // distances to each other at any width.
        var left = (size.X - Middle) / 2;
        // Ridge spreads its waves over the whole width, so a window twice as wide needs twice the
        // waves for mountains of the same breadth.
        var wideness = size.X / Middle;
        DrawSky(canvas, size, horizon);
        // In a wide window, beside the logo.
        DrawMoon(canvas, new SKPoint(left + Middle * 0.74f + (size.X - Middle) * 0.3f, size.Y * 0.405f), Middle * 0.1f);
        // Shared by the town and the woods, so one more draw in either moves the trees painted
        // after it. Ridge and DrawSky have generators of their own and are not affected.
        var random = new Random(7);
        for (var range = 0; range < 3; range++)
        {
            var color = Color.Lerp(Haze, Sky, 0.25f + range * 0.22f);
            // From far to near, the ranges sit 70 lower, lose 35 in height and go from fully
            // jagged to half. The phases 2, 7 and 12 give each its own outline.
            using var mountains =
                Ridge(size, horizon - 150 + range * 70, 190 - range * 35, (3.1f + range) * wideness, range * 5 + 2, jagged: 1f - range * 0.25f);
            Fill(canvas, mountains, color, Color.Lerp(color, Haze, 0.7f), horizon - 320 + range * 60, horizon + 140);
        }

        TownSilhouette.Draw(canvas, size, left + Middle * 0.36f, horizon + 96, random);
        // The mist has to follow its wood directly: it veils the feet of these trees, and the
        // next, darker wood then stands in front of it.
        for (var wood = 0; wood < 3; wood++)
        {
            var color = Color.Lerp(Color.FromHex("2A2A33"), Nearest, wood / 2.4f);
            DrawWood(canvas, size, horizon + 190 + wood * 130, 100 + wood * 75, color, random);
            DrawMist(canvas, size, horizon + 250 + wood * 130, 0.17f - wood * 0.04f);
        }

        DrawEyes(canvas, new SKPoint(left + Middle * 0.14f, horizon + 470), 15);
        DrawEyes(canvas, new SKPoint(left + Middle * 0.3f, horizon + 560), 9);
        HunterOnHill.Draw(canvas, size, new SKPoint(left + Middle * 0.64f, size.Y - 392), 1.35f);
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
            // Kept in a variable because it sets both place and strength. At 0 the star is at the
            // top and brightest, at 1 it has faded out at 42 percent of the picture's height,
            // still above the horizon at 62.
            var height = (float)random.NextDouble();
            star.Color = Palette.Bone.WithAlpha((0.15f + (float)random.NextDouble() * 0.6f) * (1 - height)).ToSkia();
            canvas.DrawCircle(x, height * size.Y * 0.42f, 0.9f + (float)random.NextDouble() * 1.7f, star);
        }

        // Long thin clouds, lit from below.
        using var cloud = new SKPaint { IsAntialias = true };
        var clouds = (int)(16 * size.X / Middle);
        for (var cloudNumber = 0; cloudNumber < clouds; cloudNumber++)
        {
            // Spreads i from 0 to just under 16, whatever the number of clouds: with 32 of them,
            // number 8 gets 16 * 8 / 32 = 4. Lower clouds are therefore brighter, and all start
            // above the horizon, as 0.36 + 0.016 * 16 = 0.616 is less than 0.62.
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
        // The disc covers the inner 1 / 4.5 = 22 percent of the halo. The even part up to 0.15 is
        // hidden behind it, and only the fading light shows.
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
        // Places and sizes are shares of the moon's radius. Each crater ends within 0.84 of it, so
        // they need no clipping; one that reaches beyond 1 would stick out of the disc.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-0.3f, 0.1f, 0.26f), (0.25f, -0.35f, 0.18f),
            (0.35f, 0.4f, 0.3f), (-0.1f, -0.55f, 0.1f), (-0.45f, 0.55f, 0.12f)])
            canvas.DrawCircle(at.X + x * radius, at.Y + y * radius, size * radius, crater);
    }

    private static void DrawWood(SKCanvas canvas, Vector2 size, float ground, float height, Color color, Random random)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color.ToSkia() };
        // The ground height serves as the phase, so each wood has its own hills, and they change
        // with the height of the window.
        using var hill = Ridge(size, ground, 40, 2.2f, ground, jagged: 0.1f);
        canvas.DrawPath(hill, paint);
        for (var x = -40f; x < size.X + 40; x += height * (0.2f + (float)random.NextDouble() * 0.26f))
        {
            // Trees are lower in the middle, so that the town is visible.
            var side = MathF.Min(1, MathF.Abs((x - (size.X - Middle) / 2) / Middle - 0.52f) * 2.3f);
            // The factor side is 0 at 52 percent of the middle part and reaches 1 about 43 percent
            // away from there. With a height of 100, trees are 26 to 44 tall in the gap and 120 to
            // 200 at the sides.
            var tall = height * (0.35f + side * 1.25f) * (0.75f + (float)random.NextDouble() * 0.5f);
            Fir(canvas, x, ground + 26 + 20 * MathF.Sin(x / 160), tall, paint);
        }
    }

    private static void Fir(SKCanvas canvas, float x, float foot, float height, SKPaint paint)
    {
        using var builder = new SKPathBuilder();
        const int steps = 7;
        builder.MoveTo(x, foot - height);
        // One closed outline goes down the right side from the top and up the left side. On the
        // way up, step therefore runs from 7 back to 1, and tip and notch swap places.
        for (var side = 1; side >= -1; side -= 2)
        {
            for (var i = 1; i <= steps; i++)
            {
                var step = side > 0 ? i : steps + 1 - i;
                // The extra 0.6 puts the lowest branches at 7 / 7.6 = 92 percent of the height,
                // which leaves room for the trunk.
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
        // The trunk starts just inside the lowest branches, so that no gap shows, and goes on
        // below the foot into the ground.
        canvas.DrawRect(x - height * 0.014f, foot - height * 0.1f, height * 0.028f, height * 0.16f, paint);
    }

    private static void DrawMist(SKCanvas canvas, Vector2 size, float y, float alpha)
    {
        var color = Color.FromHex("C9A48E");
        // The mist is strongest halfway, 30 above y, and transparent at both ends. The rectangle
        // has to span the same 200, or a hard edge would appear.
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
            // The eyes turn in opposite directions, so that their inner ends are lower.
            canvas.RotateDegrees(side * -16);
            canvas.DrawCircle(0, 0, size * 0.9f, glow);
            canvas.DrawOval(0, 0, size * 0.5f, size * 0.22f, eye);
            canvas.Restore();
        }
    }

    /// <summary>Darkens the edges, and the area behind the texts at the bottom.</summary>
    private static void DrawFrame(SKCanvas canvas, Vector2 size)
    {
        using var below = SKShader.CreateLinearGradient(
            new SKPoint(0, size.Y - 620), new SKPoint(0, size.Y - 180),
            [Palette.Night.WithAlpha(0).ToSkia(), Color.FromHex("08090D").WithAlpha(0.94f).ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = below, IsDither = true };
        canvas.DrawRect(0, size.Y - 620, size.X, 620, paint);
        // A circle that is stretched sideways in wide windows. At 1920 by 1080 the factor is 1.78
        // * 0.9 = 1.6, so the radius of 670 becomes 1071 in width. The centre has x = 0 because
        // the matrix scales first and then moves it to the middle; any other x would be scaled
        // too.
        using var around = SKShader.CreateRadialGradient(
            new SKPoint(0, size.Y * 0.46f), size.Y * 0.62f,
            [Color.Black.WithAlpha(0).ToSkia(), Color.Black.WithAlpha(0.6f).ToSkia()], [0.5f, 1], SKShaderTileMode.Clamp,
            SKMatrix.CreateScaleTranslation(MathF.Max(1, size.X / size.Y * 0.9f), 1, size.X / 2, 0));
        paint.Shader = around;
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
    }

    /// <summary>The outline of hills (smooth) or mountains (jagged), closed along the lower edge.</summary>
    private static SKPath Ridge(Vector2 size, float y, float height, float waves, float phase, float jagged)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(-10, size.Y);
        // The whole part of the phase is the seed for the small bumps, so equal arguments give an
        // equal outline.
        var random = new Random((int)phase);
        for (var x = -10f; x <= size.X + 20; x += 14)
        {
            var t = x / size.X * waves;
            var smooth = MathF.Sin(t * 2.1f + phase) * 0.5f + MathF.Sin(t * 4.7f + phase * 1.7f) * 0.25f;
            // Two triangle waves, made from the distance to the middle of each period. In C# the
            // remainder of a negative number is negative, which would break the pattern, so the
            // phase has to outweigh the slightly negative t at the left edge. The smallest one in
            // use is 2.
            var sharp = MathF.Abs((t * 1.6f + phase) % 1 - 0.5f) * 1.4f + MathF.Abs((t * 4.3f + phase) % 1 - 0.5f) * 0.5f;
            builder.LineTo(x, y - height * (smooth + (sharp + (float)random.NextDouble() * 0.07f) * jagged));
        }

        builder.LineTo(size.X + 20, size.Y);
        builder.Close();
        return builder.Detach();
    }
}
