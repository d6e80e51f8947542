/*
 * Maps icon names to functions that draw the sky or the weather when they are called with a pen.
 * The entries share three helpers: Rise for the sun, Above for a cloud, and Fall for a cloud with
 * something coming out of it. What is drawn later covers what was drawn before, and the helpers
 * depend on that.
 */
using SkiaSharp;

using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Icons of the weather by day and night.</summary>
internal static class WeatherIcons
{
    private static readonly Color Sun = Color.FromHex("F2B94E");
    private static readonly Color Moon = Color.FromHex("DCE6F4");
    private static readonly Color Cloud = Color.FromHex("C4CCD8");
    private static readonly Color DarkCloud = Color.FromHex("7D8798");

    public static readonly Dictionary<string, Action<IconPen>> All = new()
    {
        ["sky_day"] = pen => Rise(pen, Sun, 50, withHorizon: false),
        ["sky_sunrise"] = pen => Rise(pen, Color.FromHex("F6C777"), 60),
        ["sky_sunset"] = pen => Rise(pen, Palette.Ember, 66),
        ["sky_night"] = pen => pen.Solid(Emblems.Get("moon"), Moon, contour: 5),
        ["sky_full_moon"] = pen =>
        {
            pen.Glow(50, 50, 50, Moon.WithAlpha(0.5f));
            pen.Solid(Circle(50, 50, 34), Moon, contour: 5);
            // The craters have to stay inside the moon's radius of 34. The outermost one is 20
            // from the centre and reaches 24.
            foreach (var (x, y, radius) in ((float, float, float)[])[(40, 40, 7), (60, 52, 9), (44, 64, 5), (62, 34, 4)])
                pen.Flat(Circle(x, y, radius), Moon.Darker(0.82f));
        },
        ["weather_clouds"] = pen => Above(pen, Cloud),
        ["weather_fog"] = pen => pen.Solid(Stroke("M14 30 L70 30 M30 48 L88 48 M12 66 L64 66 M36 84 L84 84", 9), Cloud, contour: 4.5f),
        ["weather_drizzle"] = pen => Fall(pen, Cloud, Stroke("M36 70 L32 82 M62 70 L58 82", 7), Palette.Frost),
        ["weather_rain"] = pen => Fall(pen, DarkCloud, Stroke("M28 68 L20 92 M48 68 L40 92 M68 68 L60 92", 7), Palette.Frost),
        ["weather_thunderstorm"] = pen => Fall(pen, DarkCloud.Darker(0.85f), Path("M54 56 L34 80 L48 80 L42 98 L68 72 L53 72 L60 56 Z"), Palette.Gold),
        ["weather_snow"] = pen =>
        {
            Above(pen, Cloud);
            // The list holds centres, but Emblem takes the top left corner, hence the shift by
            // half of the size 20. The upper flakes start at y = 64, where the cloud ends.
            foreach (var (x, y) in ((float, float)[])[(26, 74), (50, 84), (74, 74)])
                pen.Emblem("snow", x - 10, y - 10, 20, Color.White);
        },
    };

    /// <summary>
    /// The sun stays in place; height moves the glow and the top of the horizon. Since y grows
    /// downwards, sunset with 66 shows more of the sun than sunrise with 60.
    /// </summary>
    private static void Rise(IconPen pen, Color color, float height, bool withHorizon = true)
    {
        pen.Glow(50, height, 50, color.WithAlpha(0.5f));
        pen.Solid(Emblems.Get("sun"), color, contour: 5);
        // Drawn last, to cover the lower part of the sun.
        if (withHorizon)
            pen.Solid(Block(4, height, 92, 34, 8), Color.FromHex("3E4658"), contour: 5);
    }

    /// <summary>
    /// Draws the drops first, so that the cloud hides their upper ends. The lightning starts at y =
    /// 56 and appears to come out of the cloud, which reaches down to 64.
    /// </summary>
    private static void Fall(IconPen pen, Color cloud, SKPath drops, Color color)
    {
        pen.Solid(drops, color, contour: 3.5f, depth: 1.2f);
        Above(pen, cloud);
    }

    private static void Above(IconPen pen, Color color) =>
        pen.Solid(Path("M24 64 C6 64 4 40 22 38 C22 18 50 12 58 28 C74 20 88 34 82 46 C98 50 94 64 80 64 Z"), color, contour: 5);
}
