/*
 * Draws an ingredient by looking up its name in a table of drawing methods, with a jar in the
 * style's colour and emblem for names that are not in it. The drawings work in the pen's field of
 * 100 × 100 and paint from back to front, so the order of calls decides what covers what; many
 * rely on a later shape to hide the loose ends of an earlier one. Solid and Flat dispose the path
 * they receive, which is why paths are built anew in each call. Stem, Leaf and Thistle are shared
 * parts that are placed by coordinates.
 */
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Icons of ingredients and herbs. Each has an outline of its own, so that they differ at 48 pixels even without colour.</summary>
internal static class IngredientIcons
{
    private static readonly Color Green = Color.FromHex("6F9350");
    private static readonly Color Bark = Color.FromHex("7A5A40");

    /// <summary>By the last part of the slug, which a herb on the map shares with its ingredient.</summary>
    private static readonly Dictionary<string, Action<IconPen>> Drawings = new()
    {
        ["widowwort"] = Widowwort,
        ["coffin_fern"] = CoffinFern,
        ["liars_mint"] = LiarsMint,
        ["emberroot"] = Emberroot,
        ["sleepless_poppy"] = SleeplessPoppy,
        ["hangmans_moss"] = HangmansMoss,
        ["frostbell"] = Frostbell,
        ["bitter_aunt"] = BitterAunt,
        ["grave_tallow"] = pen => pen.Within(4, 4, 92, () => pen.Solid(Emblems.Get("candle"), Color.FromHex("D9CBA6"), contour: 6, depth: 3)),
        ["hound_molar"] = HoundMolar,
        ["clicker_shell"] = ClickerShell,
        ["spectral_lint"] = SpectralLint,
        ["gutter_scale"] = GutterScale,
        ["lout_marrow"] = pen => pen.Within(4, 4, 92, () => pen.Solid(Emblems.Get("bone"), Color.FromHex("DDD0B4"), contour: 6, depth: 4)),
        ["black_ichor"] = BlackIchor,
        ["heart_amber"] = HeartAmber,
        ["church_silver"] = ChurchSilver,
        ["powder_salt"] = PowderSalt,
        ["null_filings"] = NullFilings,
        ["honest_spirit"] = HonestSpirit,
    };

    /// <summary>
    /// Names with a drawing of their own, without prefix. The jar is not among them, and a
    /// Dictionary does not promise an order.
    /// </summary>
    public static IEnumerable<string> Names => Drawings.Keys;

    /// <param name="name">Without the prefix. An unknown one gets a small jar.</param>
    public static void Draw(IconPen pen, IconStyle style, string name)
    {
        // The lookup is exact and case-sensitive. The style matters only for the jar; the drawings
        // in the table bring their own colours.
        if (Drawings.TryGetValue(name, out var draw))
            draw(pen);
        else
            Jar(pen, style);
    }

    /// <summary>
    /// Turns the line into an outline and shades it a tone darker than the given colour, so a stem
    /// can be passed the colour of its leaves. Half of the contour lies outside: the default width
    /// of 5.5 appears as 5.5 + 4.5 = 10.
    /// </summary>
    private static void Stem(IconPen pen, string data, Color color, float width = 5.5f) =>
        pen.Solid(Stroke(data, width), color.Darker(0.85f), contour: 4.5f, depth: 1.2f);

    /// <summary>
    /// The point (x, y) is the foot of the leaf and also the centre of rotation: the path starts at
    /// (50, 100), which Within moves exactly there. A turn of 0 points up, a positive one leans
    /// right. Contour and depth are divided by the size because Within scales them too: at size 40
    /// the contour is 11.25 × 0.4 = 4.5, as at any other size. The size must be above zero.
    /// </summary>
    private static void Leaf(IconPen pen, float x, float y, float size, float turn, Color color) => pen.Turned(turn, () =>
        pen.Within(x - size / 2, y - size, size, () =>
            pen.Solid(Path("M50 100 C10 72 14 28 50 0 C86 28 90 72 50 100 Z"), color, contour: 450 / size, depth: 220 / size)), x, y);

    /// <summary>A single hanging flower.</summary>
    private static void Widowwort(IconPen pen)
    {
        // The stem ends at (70, 32), inside the flower that starts at y = 26 and is drawn later,
        // so its round end stays hidden.
        Stem(pen, "M30 97 C24 58 26 14 50 12 C64 12 70 20 70 32", Green);
        Leaf(pen, 29, 92, 40, 58, Green);
        pen.Solid(Path("M70 26 C92 34 98 58 92 82 L80 70 L70 88 L60 70 L48 82 C42 58 48 34 70 26 Z"), Color.FromHex("8A6FA8"), depth: 3);
        // Comes after the flower to cover its pointed top.
        pen.Solid(Path("M70 24 C80 26 86 34 86 42 C76 36 64 36 54 42 C54 34 60 26 70 24 Z"), Green.Darker(0.8f), contour: 3.5f, depth: 1.6f);
    }

    /// <summary>A frond with a curled tip.</summary>
    private static void CoffinFern(IconPen pen)
    {
        // Four pairs from bottom to top: the feet on the left rise from y = 92 to 47 in steps of
        // 15, while the size shrinks from 34 to 22. More than nine rounds would bring the size
        // below zero.
        for (var i = 0; i < 4; i++)
        {
            Leaf(pen, 40 - i * 1.5f, 92 - i * 15, 34 - i * 4, -78, Green);
            // The right leaf starts 4 further right and 4 higher than the left one, so the pairs
            // are slightly staggered.
            Leaf(pen, 44 - i * 1.5f, 88 - i * 15, 34 - i * 4, 70, Green.Lighter(0.12f));
        }

        // Drawn after the leaves, unlike most stems here, so that it covers their feet.
        Stem(pen, "M44 97 C36 70 32 44 42 26 C52 8 80 10 82 30 C84 46 62 50 60 36 C60 30 66 28 70 32", Green.Lighter(0.1f), width: 8);
    }

    /// <summary>Broad leaves in pairs that point away from each other.</summary>
    private static void LiarsMint(IconPen pen)
    {
        var leaves = Color.FromHex("6FB08A");
        // The stem comes first, and the leaves have their feet on its axis at x = 50.
        Stem(pen, "M50 20 L50 98", leaves);
        // Two leaves with one foot and opposite turns form a pair. At size 52 and 74 degrees the
        // tip lies 52 × sin 74° ≈ 50 to the side, which is the edge of the field, so this pair
        // cannot grow.
        Leaf(pen, 50, 88, 52, -74, leaves);
        Leaf(pen, 50, 88, 52, 74, leaves.Darker(0.85f));
        Leaf(pen, 50, 58, 42, -66, leaves.Lighter(0.1f));
        Leaf(pen, 50, 58, 42, 66, leaves);
        Leaf(pen, 50, 36, 34, 0, leaves.Lighter(0.25f));
    }

    /// <summary>A large forked root below small leaves.</summary>
    private static void Emberroot(IconPen pen)
    {
        // The three feet at y = 30 disappear under the root, whose upper edge is at about y = 25
        // there and which is drawn next.
        Leaf(pen, 48, 30, 30, -42, Green);
        Leaf(pen, 54, 30, 30, 40, Green.Lighter(0.1f));
        Leaf(pen, 51, 30, 32, 0, Green.Lighter(0.15f));
        pen.Solid(Path("M28 34 C36 22 66 22 74 34 C80 46 72 58 70 66 C70 80 78 88 84 96 C70 94 60 86 54 72 C50 84 40 94 22 97 C32 88 36 76 32 62 "
            + "C28 52 22 44 28 34 Z"), Color.FromHex("D0662E"), depth: 3.4f);
        pen.Flat(Stroke("M34 42 C44 46 54 46 62 42 M38 56 C46 60 56 60 64 56", 3.4f), Color.FromHex("FFC46A").WithAlpha(0.85f));
    }

    /// <summary>An open flower with an eye in the middle.</summary>
    private static void SleeplessPoppy(IconPen pen)
    {
        Stem(pen, "M50 60 L50 98", Green);
        // Neighbouring petals overlap, as their centres are 40 or 30 apart and the radius is 22.
        // The middle (50, 41) is 25 away from each centre and stays open until the eye covers it.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(30, 26), (70, 26), (70, 56), (30, 56)])
            pen.Solid(Circle(x, y, 22), Color.FromHex("C2453C"), contour: 5, depth: 2.6f);
        pen.Solid(Path("M20 41 C36 20 64 20 80 41 C64 62 36 62 20 41 Z"), Color.FromHex("F0E4C8"), contour: 4, depth: 0);
        // A contour of 0 makes the pen skip the dark outline, and a depth of 0 the light and dark
        // edges. Only the gradient remains.
        pen.Solid(Circle(50, 41, 10), Palette.Night, contour: 0, depth: 0);
        pen.Flat(Circle(46.5f, 37, 3), Color.White);
    }

    /// <summary>Strands that hang from a branch.</summary>
    private static void HangmansMoss(IconPen pen)
    {
        var moss = Color.FromHex("8FA26A");
        pen.Solid(Path("M12 24 L88 24 C90 42 86 52 84 66 L76 50 L70 88 L60 56 L50 97 L41 58 L32 82 L25 52 L17 68 C12 50 10 40 12 24 Z"), moss, depth: 3);
        pen.Flat(Stroke("M30 34 L33 58 M50 34 L50 70 M70 34 L68 62", 3), moss.Darker(0.5f).WithAlpha(0.7f));
        // The branch is last so that it lies over the strands: in the middle it reaches down to
        // about y = 26, past their straight upper edge at 24.
        Stem(pen, "M6 22 C30 12 66 26 95 12", Bark, width: 11);
    }

    /// <summary>Three bells on one stem.</summary>
    private static void Frostbell(IconPen pen)
    {
        var color = Color.FromHex("8CC4DE");
        Stem(pen, "M40 97 C38 60 40 30 60 12", Green);
        Leaf(pen, 40, 94, 40, -40, Green);
        // Each entry is the upper left corner and size of a bell's square. The contour is not
        // corrected for size as in Leaf, since the sizes are close: 13 × 0.36 to 13 × 0.40 gives
        // 4.7 to 5.2.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(58, 6, 36), (46, 40, 40), (8, 22, 38)])
            pen.Within(x, y, size,
                () => pen.Solid(Path("M50 0 C78 4 84 40 84 62 L98 88 L74 82 L50 98 L26 82 L2 88 L16 62 C16 40 22 4 50 0 Z"), color,
                    contour: 13, depth: 7));
    }

    /// <summary>A thistle with two heads.</summary>
    private static void BitterAunt(IconPen pen)
    {
        var leaves = Color.FromHex("8C9C74");
        // Two lines from the foot to the heads. Their upper ends lie inside the bases of the
        // thistles, which are drawn later and hide them, so head positions and line ends must
        // change together.
        Stem(pen, "M46 97 C46 76 44 56 40 40 M47 80 C58 74 70 68 76 60", leaves, width: 6.5f);
        pen.Solid(Path("M47 94 L30 92 L24 97 L19 86 L8 85 L12 75 L3 67 L16 66 L20 57 L29 67 L38 66 L41 78 Z"), leaves, depth: 2.4f);
        pen.Solid(Path("M47 97 L60 98 L67 92 L77 96 L82 87 L95 87 L87 79 L89 71 L76 75 L66 73 L61 82 L50 84 Z"), leaves.Lighter(0.12f), depth: 2.4f);
        Thistle(pen, 12, 2, 56);
        Thistle(pen, 60, 26, 38);
    }

    /// <summary>
    /// Draws in a square of its own with (x, y) as upper left corner. Dividing by the size cancels
    /// the scaling, so both heads have a contour of 2.5 in the field, whether the size is 56 or 38.
    /// </summary>
    private static void Thistle(IconPen pen, float x, float y, float size) => pen.Within(x, y, size, () =>
    {
        pen.Solid(Path("M26 52 L4 30 L20 30 L14 8 L32 20 L36 0 L50 14 L64 0 L68 20 L86 8 L80 30 L96 30 L74 52 Z"), Color.FromHex("B45CA8"),
            contour: 250 / size, depth: 130 / size);
        // The base rises to about y = 42 in the middle and so covers the flat lower edge of the
        // petals at y = 52.
        pen.Solid(Path("M20 50 C34 40 66 40 80 50 C90 68 74 92 50 94 C26 92 10 68 20 50 Z"), Color.FromHex("6E8450"), contour: 250 / size, depth: 150 / size);
        // The crossing lines are one path and are filled once, so the transparent colour does not
        // become denser where they meet.
        pen.Flat(Stroke("M30 54 L62 86 M48 50 L74 74 M70 54 L38 86 M52 50 L26 74", 4), Color.FromHex("39482C").WithAlpha(0.75f));
    });

    private static void HoundMolar(IconPen pen)
    {
        // One outline for crown and roots: the curve between the two roots climbs to y = 58, which
        // leaves the gap.
        pen.Solid(Path("M14 30 C12 12 28 8 36 16 C42 22 46 20 50 16 C56 10 64 8 70 14 C84 10 92 22 86 40 C82 54 80 74 74 94 C68 98 64 92 62 80 "
            + "C60 66 56 58 50 58 C44 58 40 66 38 80 C36 92 32 98 26 94 C20 74 18 50 14 30 Z"), Color.FromHex("E6DAC0"), contour: 5.5f, depth: 3.4f);
        pen.Flat(Stroke("M28 30 C38 38 62 38 74 28", 3.4f), Color.FromHex("8A7448").WithAlpha(0.7f));
    }

    /// <summary>The empty shell of a large insect, with a hole where its head was.</summary>
    private static void ClickerShell(IconPen pen)
    {
        var color = Color.FromHex("D2D8D8");
        var lines = color.Darker(0.3f);
        // Six legs in a single path. They come first, so that the body hides their inner ends.
        pen.Solid(Stroke("M26 40 L10 30 L6 14 M74 40 L90 30 L94 14 M22 58 L4 60 M78 58 L96 60 M28 74 L12 82 L8 94 M72 74 L88 82 L92 94", 5),
            color.Darker(0.5f), contour: 4, depth: 1.2f);
        pen.Solid(Path("M50 36 C76 30 84 44 82 60 C80 80 64 98 50 98 C36 98 20 80 18 60 C16 44 24 30 50 36 Z"), color, contour: 5, depth: 3.4f);
        // Starts at y = 40 under the front part, which is drawn later and reaches down to y = 46
        // in the middle. No end of the line is visible.
        pen.Flat(Stroke("M50 40 L50 95", 4.4f), lines);
        pen.Flat(Stroke("M23 58 Q36 66 44 64 M77 58 Q64 66 56 64 M28 74 Q38 80 44 79 M72 74 Q62 80 56 79", 3.4f), lines.WithAlpha(0.7f));
        pen.Solid(Path("M20 40 C14 16 32 6 50 6 C68 6 86 16 80 40 Q50 52 20 40 Z"), color.Lighter(0.1f), contour: 5, depth: 3);
        // The depth of 0 leaves out the light edge, which would make the hole look raised.
        pen.Solid(Path("M30 14 L36 24 L43 19 L50 28 L57 19 L64 24 L70 14 C62 4 38 4 30 14 Z"), Color.FromHex("4A141C"), contour: 4, depth: 0);
    }

    /// <summary>A ball of lint with a loose thread.</summary>
    private static void SpectralLint(IconPen pen)
    {
        var color = Color.FromHex("B4D4DC");
        // The thread begins at (58, 60), within the ball that is drawn over it, and so seems to
        // come out of it.
        pen.Solid(Stroke("M58 60 C84 66 92 84 72 90 C56 94 44 86 26 94", 6), color.Darker(0.85f), contour: 4.5f, depth: 1.4f);
        pen.Solid(Path("M30 64 C12 66 6 48 20 42 C12 26 28 14 40 22 C46 6 68 8 70 24 C88 22 94 42 80 50 C84 66 66 74 56 64 C50 74 34 74 30 64 Z"),
            color, contour: 4.5f, depth: 3);
        pen.Flat(Stroke("M34 48 C34 32 58 28 62 40 C64 52 46 54 46 44", 3.6f), color.Darker(0.5f).WithAlpha(0.8f));
    }

    /// <summary>Scales that overlap like tiles.</summary>
    private static void GutterScale(IconPen pen)
    {
        var color = Color.FromHex("48A08C");
        // From the bottom row to the top, because each row must cover the upper edge of the one
        // below. With a size of 46, the row at y = 30 ends at 76 and overlaps the scale at 54 by
        // 22.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(27, 54), (4, 30), (50, 30), (27, 4)])
        {
            pen.Within(x, y, 46, () =>
            {
                pen.Solid(Path("M6 0 L94 0 C104 46 84 82 50 100 C16 82 -4 46 6 0 Z"), color, contour: 10, depth: 7);
                pen.Flat(Stroke("M24 54 C30 68 38 76 50 82 C62 76 70 68 76 54", 6), color.Lighter(0.6f).WithAlpha(0.7f));
            });
        }
    }

    /// <summary>One heavy drop.</summary>
    private static void BlackIchor(IconPen pen)
    {
        var color = Color.FromHex("4A4258");
        pen.Solid(Path("M50 4 C58 28 84 44 84 66 C84 86 68 97 50 97 C32 97 16 86 16 66 C16 44 42 28 50 4 Z"), color, contour: 5, depth: 3.6f);
        // A pale reflection on top; without it the dark drop would show little form.
        pen.Flat(Path("M30 62 C30 50 38 44 42 36 C44 48 38 58 38 72 C34 72 30 68 30 62 Z"), Color.White.WithAlpha(0.75f));
    }

    /// <summary>A heart of clear stone with something in the middle.</summary>
    private static void HeartAmber(IconPen pen)
    {
        var color = Color.FromHex("E08A34");
        pen.Solid(Path("M50 96 C22 74 4 56 6 34 C8 12 36 6 50 26 C64 6 92 12 94 34 C96 56 78 74 50 96 Z"), color, contour: 5.5f, depth: 3.6f);
        pen.Flat(Path("M18 32 C20 20 34 18 42 28 C32 30 24 38 20 48 C17 42 16 38 18 32 Z"), Color.White.WithAlpha(0.6f));
        pen.Flat(Stroke("M50 44 L50 66 M50 50 L38 44 M50 50 L62 44 M50 58 L38 64 M50 58 L62 64", 4.2f), color.Darker(0.25f));
    }

    /// <summary>A chalice.</summary>
    private static void ChurchSilver(IconPen pen)
    {
        var color = Color.FromHex("C8CDD6");
        // Cup, shaft and foot are one outline, so no contour runs between them.
        pen.Solid(Path("M18 6 L82 6 C84 36 72 54 57 58 L57 78 C68 80 78 86 80 96 L20 96 C22 86 32 80 43 78 L43 58 C28 54 16 36 18 6 Z"), color, depth: 3.4f);
        // The knob is 18 wide and the shaft 14, from x = 43 to 57, so it stands out by 2 on either
        // side.
        pen.Solid(Circle(50, 66, 9), color.Darker(0.8f), contour: 4, depth: 2);
        pen.Flat(Stroke("M50 16 L50 42 M40 25 L60 25", 5), color.Darker(0.4f));
    }

    /// <summary>An open sack.</summary>
    private static void PowderSalt(IconPen pen)
    {
        var cloth = Color.FromHex("A88C62");
        pen.Solid(Path("M26 34 C30 10 42 4 50 4 C58 4 70 10 74 34 Z"), Color.FromHex("F2EFE6"), contour: 4.5f, depth: 2.6f);
        pen.Solid(Path("M20 38 C4 56 4 88 16 95 C36 98 64 98 84 95 C96 88 96 56 80 38 Z"), cloth, depth: 3.4f);
        // The rim spans y = 28 to 43 and hides both the lower edge of the heap at 34 and the upper
        // edge of the sack at 38. It must stay last of the three.
        pen.Solid(Block(12, 28, 76, 15, 7.5f), cloth.Lighter(0.15f), contour: 4.5f, depth: 2);
        pen.Flat(Stroke("M34 58 L34 80 M50 60 L50 84 M66 58 L66 80", 4), cloth.Darker(0.5f).WithAlpha(0.6f));
    }

    /// <summary>Needles that point away from a core.</summary>
    private static void NullFilings(IconPen pen)
    {
        var color = Color.FromHex("7C7F9C");
        // Nine needles at steps of 40 degrees fill the circle. Even ones have their tip at y = 2,
        // odd ones at 12; as nine is odd, the last and the first are both long. The lambdas share
        // the variable i, which works because Turned calls them at once.
        for (var i = 0; i < 9; i++)
            pen.Turned(i * 40, () => pen.Solid(Polygon(new(50, i % 2 == 0 ? 2 : 12), new(60, 46), new(40, 46)), color, contour: 4, depth: 1.6f));
        // Covers the feet of the needles, whose corners are about 11 from the centre, less than
        // the radius of 15.
        pen.Solid(Circle(50, 50, 15), color.Darker(0.6f), contour: 3, depth: 2.4f);
    }

    /// <summary>A jug with a handle.</summary>
    private static void HonestSpirit(IconPen pen)
    {
        var clay = Color.FromHex("B98A5C");
        // The handle is drawn before the body, which hides its lower end at (74, 56).
        pen.Solid(Stroke("M58 24 C92 18 94 50 74 56", 8), clay.Darker(0.8f), contour: 4.5f, depth: 1.6f);
        pen.Solid(Path("M36 22 L58 22 L60 38 C82 48 84 84 74 95 L20 95 C10 84 12 48 34 38 Z"), clay, depth: 3.4f);
        pen.Solid(Block(38, 3, 18, 19, 4), Color.FromHex("D8BE92"), contour: 4.5f, depth: 2);
        pen.Flat(Stroke("M32 60 L62 82 M62 60 L32 82", 6), clay.Darker(0.35f));
    }

    /// <summary>For ingredients without a drawing.</summary>
    private static void Jar(IconPen pen, IconStyle style)
    {
        pen.Solid(Path("M24 30 C10 42 8 62 14 78 C18 90 30 95 50 95 C70 95 82 90 86 78 C92 62 90 42 76 30 Z"), Color.FromHex("9C7454"),
            contour: 5.5f, depth: 3.2f);
        pen.Solid(Oval(50, 27, 32, 10), Color.FromHex("7C573C"), contour: 5, depth: 0);
        // The visible contents take the style's colour. They are 6 narrower than the rim on either
        // side, so the rim stays visible around them.
        pen.Solid(Oval(50, 26, 26, 6.5f), style.Color, contour: 0, depth: 1.4f);
        pen.Solid(Circle(50, 63, 21), Color.FromHex("E2D3B2"), contour: 3, depth: 1.6f);
        // The square of 28 has its centre at (50, 63), like the label. Half its diagonal is 19.8,
        // so every emblem within the square fits the label's radius of 21.
        pen.Emblem(style.Emblem, 36, 49, 28, style.Color.Darker(0.6f));
    }
}
