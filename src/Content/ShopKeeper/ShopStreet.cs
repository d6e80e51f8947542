/*
 * Paints the backdrop for one time of day and one degree of bad weather as a vector sprite. At
 * works from back to front: sky, clouds, distant roofs, then each house with its four windows, and
 * last a dark veil over everything. Colours are first tinted by the hour's light and then mixed
 * towards a common haze, which ties the layers together. The drawing methods share one SKPaint, so
 * each has to leave it in fill style and without shader or mask filter for the next.
 */
using MorvaneWorld.World;
using SkiaSharp;

namespace MorvaneWorld.Content.ShopKeeper;

/// <summary>Draws the street behind the shopkeeper: half-timbered houses, in front of distant roofs and the sky.</summary>
internal static class ShopStreet
{
    /// <summary>
    /// Drawing units, with y growing downwards. The houses run from -14 to 306, so the row is cut
    /// off at both edges instead of ending inside the picture.
    /// </summary>
    private const float Width = 300, Height = 200;

    /// <summary>Colours of the sky above and at the horizon and of the light on the houses, and the fraction of lit windows.</summary>
    private static readonly Dictionary<TimeOfDay, (Color Zenith, Color Horizon, Color Light, float Lit)> Hours = new()
    {
        [TimeOfDay.Day] = (Color.FromHex("5E93BC"), Color.FromHex("DCE3D2"), Color.FromHex("FFF8E6"), 0),
        [TimeOfDay.Night] = (Color.FromHex("0E1530"), Color.FromHex("35466E"), Color.FromHex("54628F"), 0.7f),
        [TimeOfDay.Sunrise] = (Color.FromHex("56709C"), Color.FromHex("F4BE90"), Color.FromHex("E2B8A4"), 0.25f),
        [TimeOfDay.Sunset] = (Color.FromHex("3D3864"), Color.FromHex("EC9458"), Color.FromHex("C28C86"), 0.5f),
    };

    /// <summary>Left edge, width and eaves of each house, colours of its walls and roof, and whether its gable faces the street.</summary>
    private static readonly (float X, float Width, float Eaves, string Wall, string Roof, bool HasGable)[] Houses =
    [
        (-14, 62, 118, "D9C49C", "4B6484", true), (48, 70, 128, "C79A80", "8C4A38", false), (118, 50, 112, "E0D4B8", "8C4A38", true),
        (168, 74, 126, "CFAE84", "4B6484", false), (242, 64, 116, "D9C8B0", "9A5C3E", true),
    ];

    /// <param name="grey">How strongly bad weather desaturates the colours, from 0 to 1.</param>
    public static VectorSprite At(TimeOfDay time, float grey) => new($"shop street {time} {grey}", new(Width, Height), canvas =>
    {
        // Throws for a time that Hours does not list, so a new TimeOfDay needs a row there first.
        var (zenith, horizon, light, lit) = Hours[time];
        // With grey 0 this is the plain horizon colour; towards 1 it becomes a grey tinted by the
        // hour's light.
        var haze = Color.Lerp(horizon, Multiply(Color.FromHex("8D949C"), light), grey);
        using var paint = new SKPaint { IsAntialias = true, IsDither = true };
        // The top of the sky nears the haze as grey rises, so at 0.85 little of the gradient is
        // left. Clamp continues the end colours above 25 and below 140.
        using (var sky = SKShader.CreateLinearGradient(
            new(0, 25), new(0, 140), [Color.Lerp(zenith, haze, grey).ToSkia(), haze.ToSkia()], SKShaderTileMode.Clamp))
        {
            paint.Shader = sky;
            canvas.DrawRect(0, 0, Width, Height, paint);
            // A shader takes precedence over the paint's colour, so leaving it set would fill the
            // clouds and houses with sky.
            paint.Shader = null;
        }

        DrawClouds(canvas, paint, Color.Lerp(haze, Multiply(Color.White, light), 0.45f));
        DrawDistantRoofs(canvas, paint, Color.Lerp(haze, Multiply(Color.FromHex("5A6478"), light), 0.5f));
        // Counts on across the houses, so that they do not all show the same pattern of lit
        // windows.
        var window = 0;
        foreach (var (x, width, eaves, wall, roof, hasGable) in Houses)
        {
            DrawHouse(canvas, paint, new(x, eaves, x + width, Height), Shade(wall), Shade(roof), Shade("4A3426"), hasGable);
            for (var floor = 0; floor < 2; floor++)
            {
                for (var side = 0; side < 2; side++)
                {
                    // The fractional part of multiples of 0.618 spreads evenly between 0 and 1 and
                    // needs no random numbers, so a redrawn picture looks the same. The first
                    // values are 0, 0.618, 0.236 and 0.854: at night (0.7) the first three windows
                    // are lit, at sunrise (0.25) the first and third, by day (0) none.
                    var isLit = window++ * 0.618f % 1 < lit;
                    var glass = isLit ? Color.FromHex("FFD27A") : Shade("3C4A5C");
                    // The windows are centred at 29% and 71% of the width, clear of the middle
                    // post. Their tops lie 12 and 44 below the eaves, between the beams at 4, 36
                    // and 68. Lit glass skips Shade and so stays bright at night.
                    DrawWindow(canvas, paint, x + width * (0.29f + side * 0.42f), eaves + 12 + floor * 32, glass, Shade("4A3426"), isLit);
                }
            }
        }

        // Darker, so that the shopkeeper stands out.
        paint.Color = Palette.Night.WithAlpha(0.24f).ToSkia();
        canvas.DrawRect(0, 0, Width, Height, paint);

        // Even clear weather mixes in 14% haze; grey 1 would raise that to 49%.
        Color Shade(string color) => Color.Lerp(Multiply(Color.FromHex(color), light), haze, 0.14f + grey * 0.35f);
    });

    /// <summary>
    /// Works by channel, so white light changes nothing and darker light can only darken. The alpha
    /// of both inputs is ignored.
    /// </summary>
    private static Color Multiply(Color color, Color light) => new(color.R * light.R, color.G * light.G, color.B * light.B);

    private static void DrawClouds(SKCanvas canvas, SKPaint paint, Color color)
    {
        paint.Color = color.WithAlpha(0.5f).ToSkia();
        // Each cloud is a flat oval with two puffs. They are half transparent, so they look denser
        // where they overlap.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(96, 66, 1), (196, 58, 0.8f), (262, 78, 1.1f)])
        {
            canvas.DrawOval(x, y, 30 * size, 4 * size, paint);
            canvas.DrawOval(x - 6 * size, y - 3 * size, 13 * size, 5 * size, paint);
            canvas.DrawOval(x + 9 * size, y - 2 * size, 10 * size, 4 * size, paint);
        }
    }

    private static void DrawDistantRoofs(SKCanvas canvas, SKPaint paint, Color color)
    {
        paint.Color = color.ToSkia();
        // Roofs and church form one path in one colour. Both outlines run clockwise, so the
        // winding fill leaves no hole where they overlap.
        using var roofs = new SKPathBuilder();
        roofs.MoveTo(0, Height);
        // The sine varies the eaves between 100 and 112. The last roof starts at 286 and ends at
        // 308, past the right edge.
        for (float x = 0, width = 22; x < Width; x += width)
        {
            var eaves = 106 + 6 * MathF.Sin(x * 1.7f);
            roofs.LineTo(x, eaves);
            roofs.LineTo(x + width * 0.3f, eaves - 13);
            roofs.LineTo(x + width * 0.7f, eaves - 13);
            roofs.LineTo(x + width, eaves);
        }

        roofs.LineTo(Width, Height);
        // A church.
        roofs.AddPoly([new(146, Height), new(146, 84), new(152, 58), new(158, 84), new(158, Height)], true);
        using var path = roofs.Detach();
        canvas.DrawPath(path, paint);
    }

    private static void DrawHouse(SKCanvas canvas, SKPaint paint, SKRect walls, Color wall, Color roof, Color timber, bool hasGable)
    {
        var middle = walls.MidX;
        // The top of walls is the eaves line. A gable 62 wide with eaves at 118 peaks at about
        // 79.6.
        var ridge = walls.Top - walls.Width * (hasGable ? 0.62f : 0.36f);
        // The chimney comes first, so that the roof painted afterwards hides its slanted foot.
        Fill(roof.Darker(0.7f), new(middle + walls.Width * 0.2f, ridge + 14), new(middle + walls.Width * 0.2f, ridge - 6),
            new(middle + walls.Width * 0.2f + 7, ridge - 6), new(middle + walls.Width * 0.2f + 7, ridge + 20));
        paint.Color = wall.ToSkia();
        canvas.DrawRect(walls, paint);
        if (hasGable)
        {
            Fill(wall, new(walls.Left, walls.Top), new(middle, ridge), new(walls.Right, walls.Top));
            Line(timber, 2, new(middle, ridge), new(middle, walls.Top));
            // Halfway up, the gable is half as wide as the house, so a beam reaching 25% to each
            // side just meets both slopes.
            var attic = (ridge + walls.Top) / 2;
            Line(timber, 2, new(middle - walls.Width * 0.25f, attic), new(middle + walls.Width * 0.25f, attic));
            Line(roof, 6, new(walls.Left - 4, walls.Top + 4), new(middle, ridge), new(walls.Right + 4, walls.Top + 4));
        }
        else
        {
            Fill(roof, new(walls.Left - 3, walls.Top + 3), new(walls.Left + 7, ridge), new(walls.Right - 7, ridge),
                new(walls.Right + 3, walls.Top + 3));
            Line(roof.Lighter(0.15f), 1.5f, new(walls.Left + 7, ridge), new(walls.Right - 7, ridge));
            Line(roof.Darker(0.8f), 1, new(walls.Left + 3, (ridge + walls.Top) / 2), new(walls.Right - 3, (ridge + walls.Top) / 2));
        }

        // The light comes from the left.
        paint.Color = Color.Black.WithAlpha(0.14f).ToSkia();
        // Drawn before the timber, so the shadow darkens the wall but not the beams.
        canvas.DrawRect(walls.Right - walls.Width * 0.16f, walls.Top, walls.Width * 0.16f, walls.Height, paint);
        for (var beam = 0; beam < 3; beam++)
            Line(timber, 2.2f, new(walls.Left, walls.Top + 4 + beam * 32), new(walls.Right, walls.Top + 4 + beam * 32));
        // The outer posts are moved in by about half their stroke, which keeps them within the
        // wall.
        foreach (var x in (ReadOnlySpan<float>)[walls.Left + 1.2f, middle, walls.Right - 1.2f])
            Line(timber, 2.2f, new(x, walls.Top + 4), new(x, walls.Bottom));
        Line(timber, 1.8f, new(walls.Left, walls.Top + 36), new(walls.Left + 9, walls.Top + 4));
        Line(timber, 1.8f, new(walls.Right, walls.Top + 36), new(walls.Right - 9, walls.Top + 4));

        void Fill(Color color, params ReadOnlySpan<SKPoint> corners)
        {
            using var builder = new SKPathBuilder();
            builder.AddPoly(corners, true);
            using var path = builder.Detach();
            paint.Color = color.ToSkia();
            canvas.DrawPath(path, paint);
        }

        // Goes back to fill style at the end; otherwise the next wall or window would be drawn as
        // an outline only.
        void Line(Color color, float width, params ReadOnlySpan<SKPoint> points)
        {
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = width;
            paint.Color = color.ToSkia();
            using var builder = new SKPathBuilder();
            builder.AddPoly(points, false);
            using var path = builder.Detach();
            canvas.DrawPath(path, paint);
            paint.Style = SKPaintStyle.Fill;
        }
    }

    /// <summary>
    /// The x is the middle of the window, the y its upper edge.
    /// </summary>
    private static void DrawWindow(SKCanvas canvas, SKPaint paint, float x, float y, Color glass, Color frame, bool isLit)
    {
        const float width = 10, height = 14;
        if (isLit)
        {
            using var glow = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5);
            paint.MaskFilter = glow;
            paint.Color = glass.WithAlpha(0.45f).ToSkia();
            canvas.DrawRect(x - width / 2 - 2, y - 2, width + 4, height + 4, paint);
            // Cleared before the filter is disposed, and so that frame and glass stay sharp.
            paint.MaskFilter = null;
        }

        paint.Color = frame.ToSkia();
        // A full rectangle, of which the glass drawn on top leaves a border of 1.2.
        canvas.DrawRect(x - width / 2 - 1.2f, y - 1.2f, width + 2.4f, height + 2.4f, paint);
        paint.Color = glass.ToSkia();
        canvas.DrawRect(x - width / 2, y, width, height, paint);
        paint.Color = frame.ToSkia();
        canvas.DrawRect(x - 0.5f, y, 1, height, paint);
        canvas.DrawRect(x - width / 2, y + height * 0.4f, width, 1, paint);
    }
}
