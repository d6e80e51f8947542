/*
 * Draws map markers: Difficulty paints a shield whose colour and sign depend on a difficulty name,
 * and Draw paints a marker for names such as "herb" or "giver". Both lay down a pin through Pin,
 * which leaves a dark face, and then put a lighter sign on it. The names handled at the start of
 * Draw get the bare sign instead, enlarged and without a pin. A name that is not known gets a
 * default look rather than an error.
 */
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Markers above points of interest on the map.</summary>
internal static class MarkerIcons
{
    /// <summary>
    /// This outline and the next both end in a tip at (50, 102), so shield and drop point at the
    /// same spot.
    /// </summary>
    private const string Shield = "M50 2 L88 14 L88 52 C88 72 66 84 50 102 C34 84 12 72 12 52 L12 14 Z";
    /// <summary>
    /// The arc is a half circle of radius 40 from (10, 42) over to (90, 42), which puts the top of
    /// the drop at y = 2.
    /// </summary>
    private const string Drop = "M50 102 C38 84 10 70 10 42 A40 40 0 1 1 90 42 C90 70 62 84 50 102 Z";

    /// <summary>In ascending order of difficulty. Without an emblem the marker shows claw marks.</summary>
    private static readonly Dictionary<string, (string Color, string? Emblem)> Difficulties = new()
    {
        ["easy"] = ("E9DFCB", "paw"),
        ["normal"] = ("F0B848", null),
        ["hard"] = ("F07A30", "horns"),
        ["expert"] = ("E0443A", "skull"),
        ["master"] = ("B884F0", "crown"),
    };

    public static void Difficulty(IconPen pen, string name)
    {
        // An unknown name is drawn as "normal". The fallback is looked up on each call, whatever
        // the name, so that entry has to exist.
        var (hex, emblem) = Difficulties.GetValueOrDefault(name, Difficulties["normal"]);
        var light = Color.FromHex(hex).Lighter(0.25f);
        Pin(pen, Shield, Color.FromHex(hex));
        if (emblem is not null)
        {
            pen.Emblem(emblem, 27, 21, 46, light);
            return;
        }

        // The marks land at x = 9, 24 and 39, each in a square of 52, so the middle square is
        // centred on 24 + 26 = 50.
        for (var claw = -1; claw <= 1; claw++)
            pen.Within(24 + claw * 15, 19, 52, () => pen.Flat(Path("M66 0 C72 40 60 76 30 104 C38 70 44 34 66 0 Z"), light));
    }

    public static void Draw(IconPen pen, string name)
    {
        if (name is "nest_full" or "nest_empty")
        {
            var isFull = name == "nest_full";
            // Offset and size belong together: -32 + 164 / 2 = 50 keeps the enlarged nest centred.
            pen.Within(-32, -24, 164, () => Nest(pen, isFull ? Color.FromHex("E8655A") : Palette.Ash, isFull));
            return;
        }

        if (name == "loaf_plain")
        {
            pen.Within(-32, -24, 164, () => Loaf(pen, Color.FromHex("FFCB50")));
            return;
        }

        // "loaf" and "giver" have no colour of their own and share the default with unknown names;
        // only the sign below tells them apart.
        var color = name switch
        {
            "herb" => Color.FromHex("9CCB5C"),
            "nest" => Color.FromHex("E0443A"),
            "nest_cleared" => Palette.Ash,
            _ => Color.FromHex("FFCB50"),
        };
        Pin(pen, Drop, color);
        var light = color.Lighter(0.3f);
        switch (name)
        {
            case "herb":
                pen.Emblem("leaf", 28, 21, 43, light);
                break;
            case "nest" or "nest_cleared":
                Nest(pen, light, hasEggs: name == "nest");
                break;
            case "loaf":
                Loaf(pen, light);
                break;
            case "giver":
                pen.Flat(Stroke("M50 22 L50 46", 12), light);
                pen.Flat(Circle(50, 63, 7), light);
                break;
            default:
                pen.Emblem("star", 25, 17, 50, light);
                break;
        }
    }

    private static void Nest(IconPen pen, Color color, bool hasEggs)
    {
        // Eggs come first, so that the hollow and the twigs cover their lower ends and they seem
        // to lie inside.
        if (hasEggs)
        {
            foreach (var (x, y, turn) in (ReadOnlySpan<(float, float, float)>)[(50, 32, 0), (37, 39, -22), (63, 39, 22)])
                pen.Turned(turn, () => pen.Solid(Oval(x, y, 8, 11.5f), color, contour: 3, depth: 1.2f), x, y);
        }

        // With eggs the colour marks the eggs and the twigs stay tan. Without them the twigs carry
        // it, so the caller's colour shows either way.
        var twigs = hasEggs ? Color.FromHex("D8B47C") : color;
        pen.Flat(Oval(50, 54, 23, 10), Palette.Night);
        pen.Flat(Stroke("M23 44 L64 55 M77 44 L36 55 M25 53 L60 63 M75 53 L40 63 M33 64 L67 64", 3.6f), twigs);
    }

    private static void Loaf(IconPen pen, Color color) => pen.Turned(-20, () =>
    {
        pen.Flat(Oval(50, 42, 28, 17), color);
        pen.Flat(Stroke("M37 34 L41 48 M48 32 L52 49 M59 34 L63 47", 4), Palette.Night);
    }, 50, 42);

    private static void Pin(IconPen pen, string outline, Color color)
    {
        pen.Solid(Path(outline), color, contour: 7);
        // The same outline again, shrunk to 78 and inset by 11 on both sides, leaves a coloured
        // rim around a face that is mostly night.
        pen.Within(11, 9.5f, 78, () => pen.Flat(Path(outline), Color.Lerp(Palette.Night, color, 0.12f)));
    }
}
