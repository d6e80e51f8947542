using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Icons of packs, consumables and other items of the player.</summary>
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
        pen.Within(22, 13, 58, drawProduct);
    }

    public static void Book(IconPen pen, IconStyle style)
    {
        pen.Solid(Block(14, 8, 72, 84, 6), style.Color.Darker(0.8f), contour: 5.5f, depth: 3);
        pen.Flat(Block(78, 14, 6, 74), Parchment);
        pen.Flat(Block(14, 8, 12, 84, 4), Palette.Night.WithAlpha(0.3f));
        pen.Emblem(style.Emblem, 34, 32, 36, Brass);
    }

    public static void Tool(IconPen pen, IconStyle style, string name)
    {
        if (name.Contains("book"))
            Book(pen, style);
        else if (name.Contains("spoon"))
            pen.Turned(42, () =>
            {
                pen.Solid(Block(45.5f, 26, 9, 74, 4.5f), Wood, contour: 5, depth: 2);
                pen.Solid(Oval(50, 16, 15, 20), Wood.Lighter(0.12f), contour: 5, depth: 2.6f);
                pen.Flat(Oval(51, 17, 9, 13), Wood.Darker(0.6f));
            });
        else
            pen.Within(4, 2, 92, () => pen.Solid(Emblems.Get(style.Emblem), style.Color, contour: 6, depth: 4));
    }

    public static void Pack(IconPen pen, IconStyle style, string name)
    {
        const string open = "_open";
        if (name.EndsWith(open, StringComparison.Ordinal))
        {
            OpenPack(pen, IconStyle.Of(name[..^open.Length]), name);
            return;
        }

        if (name.Contains("sack") || name.Contains("parcel"))
        {
            pen.Solid(Path("M32 30 C8 44 4 70 12 88 C24 98 76 98 88 88 C96 70 92 44 68 30 Z"), style.Color.Darker(0.9f), contour: 5.5f, depth: 3.4f);
            pen.Solid(Path("M30 10 C38 16 62 16 70 10 L66 30 L34 30 Z"), style.Color, contour: 5, depth: 2.2f);
            pen.Solid(Block(28, 26, 44, 9, 4.5f), Color.FromHex("D8B27A"), contour: 4, depth: 1.8f);
            pen.Emblem(style.Emblem, 34, 48, 32, Parchment.WithAlpha(0.9f));
            return;
        }

        var wood = name.Contains("iron") || name.Contains("black") ? Color.FromHex("5E626D") : Wood;
        pen.Solid(Path("M10 42 C10 16 30 10 50 10 C70 10 90 16 90 42 Z"), wood.Lighter(0.1f), contour: 5.5f, depth: 3);
        pen.Solid(Block(10, 42, 80, 50, 4), wood, contour: 5.5f, depth: 3);
        foreach (var x in (ReadOnlySpan<float>)[20, 70])
            pen.Solid(Block(x, 15, 10, 77, 2), Brass, contour: 3, depth: 1.6f);
        pen.Solid(Block(8, 40, 84, 8, 2), Brass, contour: 3, depth: 1.6f);
        pen.Solid(Block(40, 40, 20, 24, 5), style.Color, contour: 4, depth: 2);
        pen.Flat(Path("M50 47 A4 4 0 1 0 50.1 47 Z M48.4 52 L51.6 52 L52.6 59 L47.4 59 Z"), Palette.Night);
    }

    public static void Coin(IconPen pen, Color color, string emblem)
    {
        pen.Solid(Circle(50, 50, 43), color, contour: 5.5f, depth: 3.2f);
        pen.Solid(Circle(50, 50, 33), color.Darker(0.86f), contour: 0, depth: -2.2f);
        pen.Emblem(emblem, 28, 28, 44, color.Darker(0.46f));
        pen.Emblem(emblem, 27, 26.5f, 44, color.Lighter(0.45f));
    }

    /// <summary>A pile of coins, larger for larger sums.</summary>
    public static void Coins(IconPen pen, Color color, string emblem, int count)
    {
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
        Color[] metals = [Color.FromHex("6F6A66"), Color.FromHex("A8774C"), Color.FromHex("A9B2BD"), Palette.Gold, Palette.Ember, Palette.Violet];
        var metal = metals[Math.Clamp(rank, 0, metals.Length - 1)];
        pen.Solid(Path("M50 3 L90 15 C92 52 82 80 50 97 C18 80 8 52 10 15 Z"), metal, contour: 5.5f, depth: 3);
        pen.Solid(Path("M50 14 L80 23 C81 50 73 71 50 85 C27 71 19 50 20 23 Z"), Color.Lerp(Palette.Coal, metal, 0.25f), contour: 2.5f, depth: -2);
        for (var i = 0; i < rank; i++)
            pen.Solid(Path($"M30 {62 - i * 9} L50 {74 - i * 9} L70 {62 - i * 9} L70 {56 - i * 9} L50 {68 - i * 9} L30 {56 - i * 9} Z"),
                metal.Lighter(0.25f), contour: 2.5f, depth: 1.2f);
    }

    public static void Trophy(IconPen pen, IconStyle style)
    {
        pen.Solid(Path("M26 2 L48 2 L58 40 L40 46 Z"), Palette.Blood, contour: 4.5f, depth: 2);
        pen.Solid(Path("M74 2 L52 2 L42 40 L60 46 Z"), Palette.Blood.Lighter(0.12f), contour: 4.5f, depth: 2);
        using var rays = Emblems.Get("sun");
        pen.Within(14, 26, 72, () => pen.Solid(Shape(builder => builder.AddPath(rays)), Brass.Darker(0.8f), contour: 7, depth: 3));
        pen.Solid(Circle(50, 62, 24), Brass, contour: 3.5f, depth: 2.4f);
        pen.Emblem(style.Emblem, 35, 47, 30, Brass.Darker(0.38f));
    }

    /// <summary>An opened pack, with light coming out of it.</summary>
    private static void OpenPack(IconPen pen, IconStyle style, string name)
    {
        var light = Color.FromHex("FFE3A0");
        if (name.Contains("sack") || name.Contains("parcel"))
        {
            pen.Solid(Path("M16 36 C4 56 4 72 12 88 C24 98 76 98 88 88 C96 72 96 56 84 36 Z"), style.Color.Darker(0.9f), contour: 5.5f, depth: 3.4f);
            pen.Solid(Path("M10 34 C14 16 86 16 90 34 C86 50 14 50 10 34 Z"), style.Color, contour: 5, depth: 2.2f);
            pen.Solid(Path("M20 34 C24 24 76 24 80 34 C76 43 24 43 20 34 Z"), light, contour: 3.5f, depth: -2f);
            pen.Emblem(style.Emblem, 36, 54, 28, Parchment.WithAlpha(0.9f));
            return;
        }

        var wood = name.Contains("iron") || name.Contains("black") ? Color.FromHex("5E626D") : Wood;
        pen.Solid(Path("M14 40 L20 8 C34 2 66 2 80 8 L86 40 Z"), wood.Darker(0.7f), contour: 5.5f, depth: 3);
        pen.Solid(Path("M10 44 L18 30 L82 30 L90 44 Z"), light, contour: 4, depth: -2f);
        pen.Solid(Block(10, 44, 80, 48, 4), wood, contour: 5.5f, depth: 3);
        foreach (var x in (ReadOnlySpan<float>)[20, 70])
            pen.Solid(Block(x, 44, 10, 48, 2), Brass, contour: 3, depth: 1.6f);
        pen.Solid(Block(8, 42, 84, 8, 2), Brass, contour: 3, depth: 1.6f);
        pen.Solid(Block(41, 46, 18, 16, 4), style.Color, contour: 4, depth: 2);
    }
}
