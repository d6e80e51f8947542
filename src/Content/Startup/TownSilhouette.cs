/*
 * Paints the town from back to front: first the hill, then 34 houses of random size, and last the
 * castle, so that later shapes cover earlier ones. Heights are subtracted from the ground line,
 * because y grows downwards. Draw owns the paints and lends the wall paint to Roof, while its
 * local function Light uses the other two directly.
 */
using SkiaSharp;

namespace MorvaneWorld.Content.Startup;

/// <summary>A town on a hill, with a castle and a few lit windows.</summary>
internal static class TownSilhouette
{
    private static readonly Color Wall = Color.FromHex("2B2730");

    public static void Draw(SKCanvas canvas, Vector2 size, float middle, float ground, Random random)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Wall.ToSkia() };
        using var window = new SKPaint { IsAntialias = true, Color = Color.FromHex("FFC876").ToSkia() };
        using var glow = new SKPaint { IsAntialias = true, Color = Color.FromHex("FF9A3C").WithAlpha(0.5f).ToSkia() };
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7);
        glow.MaskFilter = blur;
        DrawHill(canvas, size, middle, ground);
        for (var i = 0; i < 34; i++)
        {
            var x = middle + (i - 17) * 21 + (float)random.NextDouble() * 12;
            // Falls from 1 at the middle to 0 at a distance of 390, and raises both the foot and
            // the height of a house. At a distance of 195 it is 0.5, so the house stands 33 higher
            // and is 40 taller.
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
            // Towers are narrower than 50 and get a pointed roof. Only the hall, 108 wide, gets
            // battlements: its six teeth end at 5 * 19 + 11 = 106, just inside the wall.
            if (width < 50)
                Roof(canvas, middle + x - 6, top + 1, width + 12, 74, paint);
            else
                for (var tooth = 0; tooth < 6; tooth++)
                    canvas.DrawRect(middle + x + tooth * 19, top - 12, 11, 13, paint);
            Light(middle + x + width / 2 - 3, top + 26);
        }

        // The blurred glow comes first, so that the window stays sharp on top of it.
        void Light(float x, float y)
        {
            canvas.DrawCircle(x + 3, y + 4, 11, glow);
            canvas.DrawRect(x, y, 5, 8, window);
        }
    }

    private static void DrawHill(SKCanvas canvas, Vector2 size, float middle, float ground)
    {
        using var hill = IconPen.Shape(path =>
        {
            path.MoveTo(-20, size.Y);
            path.LineTo(-20, ground + 70);
            path.LineTo(middle - 425, ground + 70);
            path.CubicTo(middle - 330, ground + 40, middle - 200, ground - 70, middle, ground - 74);
            path.CubicTo(middle + 200, ground - 70, middle + 340, ground + 30, middle + 740, ground + 74);
            path.LineTo(size.X + 20, ground + 74);
            path.LineTo(size.X + 20, size.Y);
            path.Close();
        });
        LoadingPicture.Fill(canvas, hill, Wall, Color.FromHex("4A3B40"), ground - 74, ground + 260);
    }

    private static void Roof(SKCanvas canvas, float x, float y, float width, float height, SKPaint paint)
    {
        using var roof =
            IconPen.Shape(path => path.AddPoly([new(x, y), new(x + width / 2, y - height), new(x + width, y)], true));
        canvas.DrawPath(roof, paint);
    }
}
