using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Icons of ingredients: herbs, monster parts and minerals.</summary>
internal static class IngredientIcons
{
    private static readonly Color Green = Color.FromHex("6F9350");

    public static void Herb(IconPen pen, IconStyle style)
    {
        var leaves = Color.Lerp(Green, style.Color, 0.25f);
        switch (style.Seed % 4)
        {
            case 0:
                Flower(pen, style.Color, leaves, petals: 5 + style.Seed / 9 % 3);
                break;
            case 1:
                Fern(pen, leaves, style.Color);
                break;
            case 2:
                Berries(pen, style.Color, leaves);
                break;
            default:
                Bells(pen, style.Color, leaves);
                break;
        }
    }

    /// <summary>Ingredients. The shape depends on words in the name.</summary>
    public static void Ingredient(IconPen pen, IconStyle style, string name)
    {
        if (Has(name, "wort", "fern", "mint", "root", "poppy", "moss", "bell", "aunt"))
            Herb(pen, style);
        else if (Has(name, "molar", "fang", "claw"))
            pen.Within(4, 4, 92, () => pen.Solid(Emblems.Get("fang"), Color.FromHex("E2D6BC"), contour: 6, depth: 4));
        else if (Has(name, "shell", "scale"))
            Shell(pen, style.Color);
        else if (Has(name, "marrow", "bone"))
            pen.Within(4, 4, 92, () => pen.Solid(Emblems.Get("bone"), Color.FromHex("DDD0B4"), contour: 6, depth: 4));
        else if (Has(name, "amber", "silver", "filings", "salt", "ore"))
            Ore(pen, style.Color);
        else if (Has(name, "tallow"))
            pen.Within(4, 4, 92, () => pen.Solid(Emblems.Get("candle"), Color.FromHex("D9CBA6"), contour: 6, depth: 3));
        else if (Has(name, "lint"))
            pen.Within(4, 4, 92, () => pen.Solid(Emblems.Get("feather"), style.Color, contour: 6, depth: 4));
        else
            Pot(pen, style);
    }

    private static bool Has(string name, params ReadOnlySpan<string> words)
    {
        foreach (var word in words)
        {
            if (name.Contains(word, StringComparison.Ordinal))
                return true;
        }

        return false;
    }

    private static void Stem(IconPen pen, string data, Color color) => pen.Solid(Stroke(data, 5.5f), color.Darker(0.85f), contour: 4.5f, depth: 1.2f);

    private static void Leaf(IconPen pen, float x, float y, float size, float turn, Color color) => pen.Turned(turn, () =>
        pen.Within(x - size / 2, y - size, size, () =>
            pen.Solid(Path("M50 100 C10 72 14 28 50 0 C86 28 90 72 50 100 Z"), color, contour: 450 / size, depth: 220 / size)), x, y);

    private static void Flower(IconPen pen, Color color, Color leaves, int petals)
    {
        Stem(pen, "M50 40 C54 60 46 76 50 97", leaves);
        Leaf(pen, 50, 82, 34, -62, leaves);
        Leaf(pen, 50, 74, 30, 60, leaves.Lighter(0.1f));
        for (var i = 0; i < petals; i++)
            pen.Turned(360f / petals * i, () => pen.Solid(Oval(50, 18, 11, 16), color, contour: 4.5f, depth: 2.2f), 50, 36);
        pen.Solid(Circle(50, 36, 9.5f), Color.FromHex("E6C05A"), contour: 3.5f, depth: 1.8f);
    }

    private static void Fern(IconPen pen, Color leaves, Color berry)
    {
        Stem(pen, "M34 97 C40 64 52 34 74 8", leaves);
        for (var i = 0; i < 5; i++)
        {
            var part = i / 4.4f;
            var x = 37 + 32 * part;
            var y = 84 - 70 * part;
            var size = 36 - 18 * part;
            Leaf(pen, x, y, size, -72 + 18 * part, leaves);
            Leaf(pen, x, y, size, 100 - 10 * part, leaves.Lighter(0.12f));
        }

        Leaf(pen, 73, 12, 16, 32, leaves.Lighter(0.2f));
        pen.Solid(Circle(30, 90, 7), berry, contour: 4, depth: 1.6f);
    }

    private static void Berries(IconPen pen, Color color, Color leaves)
    {
        Stem(pen, "M52 50 C50 68 54 80 48 97", leaves);
        Leaf(pen, 50, 88, 38, -60, leaves);
        Leaf(pen, 51, 80, 36, 62, leaves.Lighter(0.1f));
        foreach (var (x, y, radius) in (ReadOnlySpan<(float, float, float)>)[(34, 42, 14), (66, 42, 14), (50, 24, 15), (50, 52, 15)])
        {
            pen.Solid(Circle(x, y, radius), color, contour: 4.5f, depth: 2.6f);
            pen.Flat(Circle(x - radius * 0.35f, y - radius * 0.4f, radius * 0.2f), color.Lighter(0.85f));
        }
    }

    private static void Bells(IconPen pen, Color color, Color leaves)
    {
        Stem(pen, "M40 97 C38 60 40 30 60 12", leaves);
        Leaf(pen, 40, 94, 40, -40, leaves);
        Leaf(pen, 39, 90, 36, 50, leaves.Lighter(0.1f));
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(58, 10, 32), (46, 32, 36), (14, 24, 34)])
            pen.Within(x, y, size,
                () => pen.Solid(Path("M50 0 C78 4 84 40 84 62 L98 88 L74 82 L50 98 L26 82 L2 88 L16 62 C16 40 22 4 50 0 Z"), color,
                    contour: 13, depth: 7));
    }

    private static void Shell(IconPen pen, Color color)
    {
        pen.Solid(Path("M50 6 C78 6 94 34 92 64 C90 82 74 94 50 94 C26 94 10 82 8 64 C6 34 22 6 50 6 Z"), color, contour: 5.5f, depth: 3.4f);
        pen.Flat(Stroke(
            "M50 10 L50 90 M34 14 C26 36 26 64 34 88 M66 14 C74 36 74 64 66 88 M12 46 C30 54 70 54 88 46 M12 70 C30 78 70 78 88 70", 3.4f),
            color.Darker(0.4f).WithAlpha(0.8f));
    }

    private static void Ore(IconPen pen, Color color)
    {
        var stone = Color.FromHex("6A665F");
        pen.Solid(Polygon(new(8, 78), new(22, 52), new(50, 60), new(80, 50), new(94, 80), new(74, 95), new(26, 95)), stone, contour: 5.5f, depth: 3);
        Crystal(pen, 32, 62, 24, 46, -16, color);
        Crystal(pen, 68, 62, 22, 40, 20, color.Darker(0.9f));
        Crystal(pen, 50, 72, 30, 68, 2, color.Lighter(0.1f));
    }

    private static void Crystal(IconPen pen, float x, float y, float width, float height, float turn, Color color) => pen.Turned(turn, () =>
    {
        float left = x - width / 2, right = x + width / 2, top = y - height;
        pen.Solid(
            Polygon(new(x, top), new(right, top + width * 0.8f), new(right, y), new(x, y + 6), new(left, y), new(left, top + width * 0.8f)),
            color, contour: 5, depth: 0);
        pen.Flat(Polygon(new(x, top), new(left, top + width * 0.8f), new(left, y), new(x - 2, y + 5)), color.Lighter(0.5f).WithAlpha(0.75f));
        pen.Flat(
            Polygon(new(x + width * 0.18f, top + width * 0.5f), new(right, top + width * 0.8f), new(right, y),
                new(x + width * 0.18f, y + 4)),
            color.Darker(0.45f).WithAlpha(0.55f));
    }, x, y);

    /// <summary>A small jar, for ingredients without their own shape.</summary>
    private static void Pot(IconPen pen, IconStyle style)
    {
        pen.Solid(Path("M24 30 C10 42 8 62 14 78 C18 90 30 95 50 95 C70 95 82 90 86 78 C92 62 90 42 76 30 Z"), Color.FromHex("9C7454"),
            contour: 5.5f, depth: 3.2f);
        pen.Solid(Oval(50, 27, 32, 10), Color.FromHex("7C573C"), contour: 5, depth: 0);
        pen.Solid(Oval(50, 26, 26, 6.5f), style.Color, contour: 0, depth: 1.4f);
        pen.Solid(Circle(50, 63, 21), Color.FromHex("E2D3B2"), contour: 3, depth: 1.6f);
        pen.Emblem(style.Emblem, 36, 49, 28, style.Color.Darker(0.6f));
    }
}
