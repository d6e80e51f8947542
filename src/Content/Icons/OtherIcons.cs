/*
 * Paints scrolls, recipes, books, tools, money, medallions, rank shields and trophies onto an
 * IconPen, in a square of about 100 by 100 units with y growing downward. Shapes are laid from
 * back to front, so the order of calls within a method decides what covers what. Tool chooses a
 * drawing by item name and hands books, gloves and spoons to helpers, while Coins repeats Coin at
 * half size. The methods share nothing but fixed colours.
 */
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Icons of consumables and other items of the player.</summary>
internal static class OtherIcons
{
    private static readonly Color Parchment = Color.FromHex("E0CDA4");
    private static readonly Color Brass = Color.FromHex("D9B15F");
    private static readonly Color Wood = Color.FromHex("8A6142");

    public static void Scroll(IconPen pen, IconStyle style, string? emblem = null)
    {
        pen.Solid(Path("M20 16 L80 16 L80 84 L20 84 Z"), Parchment, contour: 5.5f, depth: 2.4f);
        pen.Solid(Block(11, 7, 78, 14, 7), Parchment.Darker(0.85f), contour: 5, depth: 2.4f);
        pen.Solid(Block(11, 79, 78, 14, 7), Parchment.Darker(0.85f), contour: 5, depth: 2.4f);
        pen.Emblem(emblem ?? style.Emblem, 31, 28, 38, style.Color.Darker(0.72f));
        pen.Solid(Circle(72, 74, 11), Palette.Blood, contour: 3.5f, depth: 2);
    }

    /// <summary>A recipe: a page with a small icon of the product.</summary>
    public static void Recipe(IconPen pen, Action drawProduct)
    {
        pen.Solid(Path("M14 12 C34 6 66 18 88 10 L86 88 C66 96 34 84 12 92 Z"), Parchment, contour: 5.5f, depth: 2.6f);
        pen.Flat(Stroke("M24 78 L76 76 M24 84 L60 82", 2.8f), Parchment.Darker(0.55f));
        // The callback draws in its own 0 to 100 square, scaled to 58 units at (22, 13). Its lower
        // edge lands at 13 + 58 = 71, above the written lines.
        pen.Within(22, 13, 58, drawProduct);
    }

    public static void Book(IconPen pen, IconStyle style)
    {
        pen.Solid(Block(14, 8, 72, 84, 6), style.Color.Darker(0.8f), contour: 5.5f, depth: 3);
        pen.Flat(Block(78, 14, 6, 74), Parchment);
        pen.Flat(Block(14, 8, 12, 84, 4), Palette.Night.WithAlpha(0.3f));
        // The emblem's centre, 34 + 36 / 2 = 52, is midway between the spine, ending at x 26, and
        // the pages, starting at 78.
        pen.Emblem(style.Emblem, 34, 32, 36, Brass);
    }

    public static void Tool(IconPen pen, IconStyle style, string name)
    {
        // The first match wins, so "long_spoon" must be tested before the general "spoon", or it
        // would become the tinted spoon with an emblem. A name without a match shows the style's
        // emblem alone.
        if (name.Contains("book"))
            Book(pen, style);
        else if (name.Contains("glove"))
            Gloves(pen);
        else if (name == "long_spoon")
            pen.Turned(42, () => Spoon(pen, Wood, top: -10, length: 120, width: 15));
        else if (name.Contains("spoon"))
        {
            pen.Turned(-36, () => Spoon(pen, style.Color, top: 0, length: 100, width: 19));
            pen.Within(50, 2, 48, () => pen.Solid(Emblems.Get(style.Emblem), Brass, contour: 10, depth: 5));
        }
        else
            pen.Within(4, 2, 92, () => pen.Solid(Emblems.Get(style.Emblem), style.Color, contour: 6, depth: 4));
    }

    private static void Spoon(IconPen pen, Color color, float top, float length, float width)
    {
        // The handle starts two widths down and the bowl reaches 2.6 widths, so the bowl, painted
        // second, hides the joint. With top 0, length 100 and width 19, the handle runs from 38 to
        // 100 and the bowl from 0 to 49.4.
        pen.Solid(Block(46, top + width * 2, 8, length - width * 2, 4), color, contour: 5, depth: 2);
        pen.Solid(Oval(50, top + width * 1.3f, width, width * 1.3f), color.Lighter(0.12f), contour: 5, depth: 2.6f);
        pen.Flat(Oval(51, top + width * 1.35f, width * 0.6f, width * 0.85f), color.Darker(0.6f));
    }

    /// <summary>A pair of garden gloves, one behind the other.</summary>
    private static void Gloves(IconPen pen)
    {
        // The rear glove comes first, with the darker tone, so that the front one overlaps it.
        foreach (var (x, y, turn, tone) in (ReadOnlySpan<(float, float, float, float)>)[(30, 2, 16, 0.75f), (-4, 4, -10, 1)])
        {
            pen.Turned(turn, () => pen.Within(x, y, 74, () =>
            {
                pen.Solid(Emblems.Get("hand"), Color.FromHex("C89A5C").Darker(tone), contour: 7, depth: 4);
                pen.Solid(Block(22, 86, 60, 30, 6), Color.FromHex("5E8A4A").Darker(tone), contour: 7, depth: 4);
            }));
        }
    }

    public static void Coin(IconPen pen, Color color, string emblem)
    {
        pen.Solid(Circle(50, 50, 43), color, contour: 5.5f, depth: 3.2f);
        pen.Solid(Circle(50, 50, 33), color.Darker(0.86f), contour: 0, depth: -2.2f);
        // The dark copy lies slightly right of and below the light one, which leaves a thin shadow
        // along the emblem's edge.
        pen.Emblem(emblem, 28, 28, 44, color.Darker(0.46f));
        pen.Emblem(emblem, 27, 26.5f, 44, color.Lighter(0.45f));
    }

    /// <summary>A pile of coins, larger for larger sums.</summary>
    public static void Coins(IconPen pen, Color color, string emblem, int count)
    {
        // Places are filled in this order, two at the bottom, one in the middle, two on top, so
        // higher coins overlap lower ones. A count of 3 stops after (26, 28), zero or less paints
        // nothing, and more than 5 still gives five coins.
        foreach (var (x, y) in ((float X, float Y)[])[(4, 46), (48, 48), (26, 28), (14, 6), (46, 8)])
        {
            if (count-- > 0)
                pen.Within(x, y, 50, () => Coin(pen, color, emblem));
        }
    }

    /// <summary>The icon of the hard currency.</summary>
    public static void Gem(IconPen pen, Color color)
    {
        pen.Solid(Polygon(new(28, 12), new(72, 12), new(95, 40), new(50, 94), new(5, 40)), color, contour: 6, depth: 0);
        // The facets reuse the outline's corners and meet at (38, 40) and (62, 40), so a moved
        // point must change wherever it occurs. The middle triangle down to (50, 94) gets no facet
        // and keeps the base colour.
        pen.Flat(Polygon(new(28, 12), new(38, 40), new(5, 40)), color.Lighter(0.45f));
        pen.Flat(Polygon(new(28, 12), new(72, 12), new(62, 40), new(38, 40)), color.Lighter(0.65f));
        pen.Flat(Polygon(new(72, 12), new(95, 40), new(62, 40)), color.Lighter(0.1f));
        pen.Flat(Polygon(new(5, 40), new(38, 40), new(50, 94)), color.Lighter(0.16f));
        pen.Flat(Polygon(new(95, 40), new(62, 40), new(50, 94)), color.Darker(0.55f));
    }

    /// <summary>Skills and damage: an emblem on a round plate.</summary>
    public static void Medallion(IconPen pen, IconStyle style)
    {
        pen.Solid(Circle(50, 50, 45), Brass.Darker(0.8f), contour: 4.5f, depth: 2.4f);
        pen.Solid(Circle(50, 50, 37), Color.Lerp(Palette.Coal, style.Color, 0.28f), contour: 2.5f, depth: -2);
        pen.Glow(50, 46, 34, style.Color.WithAlpha(0.45f));
        pen.Within(24, 24, 52, () => pen.Solid(Emblems.Get(style.Emblem), style.Color.Lighter(0.25f), contour: 6, depth: 3));
    }

    /// <summary>A shield for the player's rank, from 0 to 5.</summary>
    public static void Rank(IconPen pen, int rank)
    {
        // The position in the array is the rank, so inserting a metal shifts the ranks after it.
        Color[] metals = [Color.FromHex("6F6A66"), Color.FromHex("A8774C"), Color.FromHex("A9B2BD"), Palette.Gold, Palette.Ember, Palette.Violet];
        var metal = metals[Math.Clamp(rank, 0, metals.Length - 1)];
        pen.Solid(Path("M50 3 L90 15 C92 52 82 80 50 97 C18 80 8 52 10 15 Z"), metal, contour: 5.5f, depth: 3);
        pen.Solid(Path("M50 14 L80 23 C81 50 73 71 50 85 C27 71 19 50 20 23 Z"), Color.Lerp(Palette.Coal, metal, 0.25f), contour: 2.5f, depth: -2);
        // Chevrons stack upward in steps of 9 and are 6 thick, which leaves gaps of 3. The first
        // spans y 56 to 74 and the fifth 20 to 38; rank 0 has none.
        for (var i = 0; i < rank; i++)
            pen.Solid(Path($"M30 {62 - i * 9} L50 {74 - i * 9} L70 {62 - i * 9} L70 {56 - i * 9} L50 {68 - i * 9} L30 {56 - i * 9} Z"),
                metal.Lighter(0.25f), contour: 2.5f, depth: 1.2f);
    }

    public static void Trophy(IconPen pen, IconStyle style)
    {
        pen.Solid(Path("M26 2 L48 2 L58 40 L40 46 Z"), Palette.Blood, contour: 4.5f, depth: 2);
        pen.Solid(Path("M74 2 L52 2 L42 40 L60 46 Z"), Palette.Blood.Lighter(0.12f), contour: 4.5f, depth: 2);
        // The path is disposed when the method returns, so the callback reading it must run before
        // then.
        using var rays = Emblems.Get("sun");
        pen.Within(14, 26, 72, () => pen.Solid(Shape(builder => builder.AddPath(rays)), Brass.Darker(0.8f), contour: 7, depth: 3));
        pen.Solid(Circle(50, 62, 24), Brass, contour: 3.5f, depth: 2.4f);
        pen.Emblem(style.Emblem, 35, 47, 30, Brass.Darker(0.38f));
    }
}
