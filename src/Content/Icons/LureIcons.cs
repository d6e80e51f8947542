/*
 * Draws one of four pictures for a lure, chosen by words in its name, with calls on the pen that
 * is passed in. Draw is the entry point and hands over to one private method, which paints its
 * layers from back to front, so the order of calls decides what covers what. No state is kept
 * between calls. Only the hook with bait takes its colour and emblem from the style, while the
 * ham, the doll and the honey pot use fixed colours.
 */
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Icons of lures. The lower right corner stays empty for the number.</summary>
internal static class LureIcons
{
    private static readonly Color Iron = Color.FromHex("B9C0CC");
    private static readonly Color Bone = Color.FromHex("F0E6CE");

    public static void Draw(IconPen pen, IconStyle style, string name)
    {
        // The match is case sensitive and the first word found wins, so "honey_ham" gives the ham
        // and "Ham" falls through to the bait.
        if (name.Contains("ham"))
            Ham(pen);
        else if (name.Contains("doll"))
            Doll(pen);
        else if (name.Contains("honey"))
            HoneyPot(pen);
        else
            Bait(pen, style);
    }

    private static void Ham(IconPen pen)
    {
        // The bone goes first, so that the meat drawn next hides its lower end and the bone seems
        // to stick out of it.
        pen.Solid(Path("M62 36 L77 20 C72 11 82 3 88 11 C97 10 99 22 90 25 L74 45 Z"), Bone, contour: 5, depth: 2);
        pen.Solid(Path("M77 27 C86 44 78 66 60 80 C44 93 20 94 10 80 C0 64 8 42 26 30 C42 19 66 12 77 27 Z"), Color.FromHex("A8552E"), contour: 5.5f,
            depth: 3.2f);
        pen.Flat(Stroke("M40 28 L64 66 M56 22 L74 50", 2.2f), Color.FromHex("6E3018"));
        // The cut face is two nested shapes. The inner one has no contour of its own, so the pale
        // outer one shows as a rim around it.
        pen.Solid(Path("M17 47 C32 38 52 54 50 72 C48 88 28 92 17 82 C7 73 7 54 17 47 Z"), Color.FromHex("F2DCB8"), contour: 2.5f, depth: 1.2f);
        pen.Solid(Path("M20 53 C31 46 45 58 44 71 C42 83 28 85 20 77 C12 70 13 58 20 53 Z"), Color.FromHex("D8685C"), contour: 0, depth: 1.6f);
        pen.Solid(Oval(28, 67, 6.5f, 7.5f), Bone, contour: 2, depth: 1);
        pen.Flat(Oval(28.5f, 67.5f, 2.6f, 3.2f), Color.FromHex("8A4A3C"));
        // It is past its best.
        foreach (var (x, y, size) in ((float, float, float)[])[(58, 40, 6), (66, 52, 3.4f), (50, 46, 2.6f), (37, 58, 3), (34, 78, 2.4f)])
            pen.Flat(Oval(x, y, size * 1.15f, size), Color.FromHex("8FB04A"));
        pen.Solid(Stroke("M20 26 Q13 20 19 14 Q25 8 19 2 M37 18 Q31 13 36 8 Q41 3 36 -2", 3.4f), Color.FromHex("A8C85A"), contour: 2.6f, depth: 0);
    }

    private static void Doll(IconPen pen)
    {
        var cloth = Color.FromHex("EBCFA6");
        var hair = Color.FromHex("C4502E");
        var dress = Color.FromHex("6F86B8");
        // Legs and arms come before the dress, and the side hair before the head, so that the
        // larger shape hides each joint.
        pen.Solid(Path("M38 84 L36 98 L46 98 L47 84 Z M54 84 L55 98 L65 98 L63 84 Z"), cloth.Darker(0.9f), contour: 4.5f, depth: 1.4f);
        pen.Solid(Path("M38 62 L18 74 C13 79 19 86 25 82 L43 73 Z M62 62 L80 70 C86 74 81 82 75 80 L58 73 Z"), cloth, contour: 4.5f, depth: 1.6f);
        pen.Solid(Path("M38 58 L62 58 L74 90 Q50 96 26 90 Z"), dress, contour: 5, depth: 2.6f);
        pen.Flat(Stroke("M29 84 Q50 90 71 84", 2.6f), dress.Lighter(0.5f));
        pen.Solid(Path("M21 30 L6 46 L12 48 L8 60 L16 58 L20 65 L27 48 Z M79 30 L94 46 L88 48 L92 60 L84 58 L80 65 L73 48 Z"), hair, contour: 4.5f,
            depth: 2);
        pen.Solid(Oval(50, 36, 30, 28), cloth, contour: 5.5f, depth: 3);
        pen.Solid(Path("M50 3 C74 3 84 20 81 38 L73 26 L67 32 L60 22 L51 30 L43 21 L35 31 L28 25 L19 38 C16 20 26 3 50 3 Z"), hair, contour: 4.5f, depth: 2.4f);
        pen.Flat(Stroke("M50 5 L51 24 M34 9 L35 25 M66 9 L66 26", 1.8f), hair.Darker(0.6f));
        // The eyes sit 12 units either side of x = 50. Their paths are built from x, so tear,
        // button and stitches move together.
        foreach (var x in (float[])[38, 62])
        {
            // The tear starts at y = 45, above the lower edge of the button at 41 + 6.4 = 47.4.
            // The button has to be drawn after it to cover the tip.
            pen.Solid(Path($"M{x} 45 C{x + 8} 55 {x + 6} 64 {x} 64 C{x - 6} 64 {x - 8} 55 {x} 45 Z"), Color.FromHex("6CC4EE"), contour: 2.4f, depth: 1.4f);
            pen.Solid(Circle(x, 41, 6.4f), Color.FromHex("2E2A34"), contour: 1.6f, depth: 1.6f);
            // For x = 38 the crossed stitches run from 35.8 to 40.2, well inside the button's
            // radius.
            pen.Flat(Stroke($"M{x - 2.2f} 38.8 L{x + 2.2f} 43.2 M{x + 2.2f} 38.8 L{x - 2.2f} 43.2", 1.4f), Bone);
        }

        pen.Flat(Stroke("M44 58 Q50 51 56 58", 3), Color.FromHex("7A3A30"));
    }

    private static void HoneyPot(IconPen pen)
    {
        var clay = Color.FromHex("A85E34");
        var honey = Color.FromHex("F4AE28");
        // The dipper leans because it is turned 28 degrees about (50, 30). It is drawn before the
        // pot, so that the rim hides the place where it goes in.
        pen.Turned(28, () =>
        {
            pen.Solid(Block(54, -14, 7, 46, 3.5f), Color.FromHex("9A6C42"), contour: 4.5f, depth: 1.6f);
            pen.Solid(Circle(57.5f, -14, 5.5f), Color.FromHex("9A6C42"), contour: 4, depth: 1.6f);
        }, 50, 30);
        pen.Solid(Path("M22 34 C2 46 2 78 24 94 L72 94 C94 78 94 46 74 34 Z"), clay, contour: 5.5f, depth: 3.4f);
        pen.Solid(Path("M12 56 Q48 66 84 56 L86 68 Q48 79 10 68 Z"), Color.FromHex("E8D2A4"), contour: 2.4f, depth: 1.2f);
        pen.Solid(Block(15, 22, 66, 15, 7.5f), clay.Lighter(0.12f), contour: 5, depth: 2.4f);
        // The honey and its drips are one outline, drawn after the rim so that it spills over it.
        pen.Solid(Path("M18 24 C24 16 72 16 78 24 C82 30 76 36 73 34 L72 48 C71 55 63 55 62 48 L61 38 C58 36 55 37 54 40 L53 66 C52 74 42 74 41 66 L40 40 "
            + "C38 36 34 37 33 41 L32 54 C30 60 23 60 22 53 L22 36 C16 36 15 28 18 24 Z"), honey, contour: 3.6f, depth: 2.4f);
        pen.Flat(Stroke("M27 25 Q40 21 54 22 M45 42 L45 62", 3), honey.Lighter(0.65f));
    }

    /// <summary>Bait on a hook, for lures in general.</summary>
    private static void Bait(IconPen pen, IconStyle style)
    {
        // The hook lies behind the bait: the body drawn later covers part of the shank and the
        // bend, while the point near x = 28 stays in view.
        pen.Solid(Stroke("M60 4 L60 52 C60 74 30 76 28 54 L28 46", 6), Iron, contour: 4.5f, depth: 1.8f);
        pen.Solid(Polygon(new(20, 50), new(30, 34), new(37, 52)), Iron, contour: 4, depth: 1.4f);
        pen.Solid(Path("M46 38 C66 30 88 42 90 62 C92 82 76 96 58 94 C42 92 34 78 38 62 C40 52 40 44 46 38 Z"), style.Color, contour: 5.5f, depth: 3.2f);
        pen.Emblem(style.Emblem, 48, 50, 30, style.Color.Lighter(0.75f));
    }
}
