/*
 * Paints brewing stations as one of two forms, an alembic or an open pot. Draw picks the form, the
 * body colour and the brew colour from the name, and both forms finish with Bubbles. The given
 * style matters only for the fallback, an iron pot whose brew takes the style's colour.
 */
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Icons of the brewing stations.</summary>
internal static class StationIcons
{
    private static readonly Color Copper = Color.FromHex("C07A4C");
    private static readonly Color Iron = Color.FromHex("565B66");
    private static readonly Color Glass = Color.FromHex("A9C8D2");
    private static readonly Color BlackMetal = Color.FromHex("3A3944");

    public static void Draw(IconPen pen, IconStyle style, string name)
    {
        // Order matters: a name with both "glass" and "still" becomes the glass alembic.
        if (name.Contains("glass", StringComparison.Ordinal))
            Alembic(pen, Glass, Color.FromHex("7FB2C8"));
        else if (name.Contains("still", StringComparison.Ordinal))
            Alembic(pen, BlackMetal, Color.FromHex("9A7FB8"));
        else if (name.Contains("kettle", StringComparison.Ordinal))
            Pot(pen, Copper, Color.FromHex("8FA86B"), handle: true);
        else
            Pot(pen, Iron, style.Color, handle: false);
    }

    private static void Pot(IconPen pen, Color metal, Color brew, bool handle)
    {
        if (handle)
            pen.Solid(Stroke("M16 42 C18 4 82 4 84 42", 6), metal.Darker(0.7f), contour: 4);
        pen.Solid(Path("M24 84 L32 84 L30 96 L21 96 Z M68 84 L76 84 L79 96 L70 96 Z"), metal.Darker(0.7f), contour: 4, depth: 1.5f);
        pen.Solid(Path("M12 42 L88 42 C94 66 82 90 50 90 C18 90 6 66 12 42 Z"), metal, contour: 5.5f, depth: 3);
        // The rim reaches x 8 to 92 and the brew 16 to 84, which leaves 8 units of metal showing
        // on either side.
        pen.Solid(Oval(50, 42, 42, 10), metal.Darker(0.75f), contour: 4, depth: 2);
        pen.Flat(Oval(50, 43, 34, 6.5f), brew);
        pen.Glow(50, 36, 34, brew.Lighter(0.3f).WithAlpha(0.45f));
        Bubbles(pen, brew, 34);
    }

    private static void Alembic(IconPen pen, Color body, Color brew)
    {
        // The tube goes first so that the body hides its start in the neck and the spout its end
        // at (88, 60). The drop hangs below, at the same x.
        pen.Solid(Stroke("M46 18 C66 8 84 22 88 60", 9), body.Darker(0.85f), contour: 4.5f, depth: 1.5f);
        pen.Solid(Path("M34 12 L56 12 L56 36 C72 44 80 56 78 70 C76 86 62 92 45 92 C28 92 14 86 12 70 C10 56 18 44 34 36 Z"), body, contour: 5.5f, depth: 3);
        pen.Flat(Path("M18 66 C30 60 58 72 72 65 C73 80 62 87 45 87 C28 87 18 80 18 66 Z"), brew);
        pen.Flat(Stroke("M23 58 C25 52 30 47 36 45", 4.5f), body.Lighter(0.7f).WithAlpha(0.8f));
        pen.Solid(Block(80, 58, 16, 9, 3), body.Darker(0.7f), contour: 3.5f, depth: 1.5f);
        pen.Solid(Path("M88 74 C93 81 95 85 95 88 A7 7 0 0 1 81 88 C81 85 83 81 88 74 Z"), brew.Lighter(0.2f), contour: 3.5f, depth: 1.5f);
        Bubbles(pen, brew, 78);
    }

    private static void Bubbles(IconPen pen, Color brew, float height)
    {
        // The height is the y of the first bubble, and the others sit 8 above and 3 below it. Pot
        // passes 34, around the brew's upper edge, and Alembic 78, inside the liquid.
        foreach (var (x, y, radius) in ((float, float, float)[])[(38, height, 6), (54, height - 8, 4.5f), (60, height + 3, 3.5f)])
            pen.Solid(Circle(x, y, radius), brew.Lighter(0.35f), contour: 2.5f, depth: 1.2f);
    }
}
