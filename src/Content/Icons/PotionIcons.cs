/*
 * Paints potion, oil and senses bottles. The three public methods supply an outline and the height
 * of the liquid's surface, and Fill does the painting: dark glass, liquid clipped to the outline,
 * emblem, rim, then collar and cork. Collar and cork have fixed places, so an outline needs its
 * neck near x 40 to 60 and its top between about y 12 and 22.
 */
using SkiaSharp;
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Icons of potions, oils and senses potions.</summary>
internal static class PotionIcons
{
    private static readonly Color Glass = Color.FromHex("C9D3DA");
    private static readonly Color Cork = Color.FromHex("B07F4E");

    /// <summary>Outline of the glass, and the y coordinate of the liquid's surface.</summary>
    private static readonly (string Outline, float Surface)[] Bottles =
    [
        ("M41 14 L59 14 L59 34 C76 40 86 53 86 66 C86 83 71 94 50 94 C29 94 14 83 14 66 C14 53 24 40 41 34 Z", 56),
        ("M41 14 L59 14 L59 38 L86 84 C89 91 85 94 78 94 L22 94 C15 94 11 91 14 84 L41 38 Z", 60),
        ("M42 14 L58 14 L58 30 C74 32 80 38 80 48 L80 84 C80 91 76 94 70 94 L30 94 C24 94 20 91 20 84 L20 48 C20 38 26 32 42 30 Z", 52),
        ("M42 14 L58 14 L58 28 C68 34 70 42 66 50 C80 56 86 66 84 76 C82 88 68 94 50 94 C32 94 18 88 16 76 C14 66 20 56 34 50 C30 42 32 34 42 28 Z", 58),
        ("M41 14 L59 14 L59 30 L84 46 L78 84 L62 94 L38 94 L22 84 L16 46 L41 30 Z", 54),
    ];

    /// <summary>
    /// Division comes first, so seven neighbouring seeds share a bottle: 0 to 6 give the first, 7
    /// to 13 the second, and 35 the first again.
    /// </summary>
    public static void Potion(IconPen pen, IconStyle style) => Fill(pen, Bottles[style.Seed / 7 % Bottles.Length], style, style.Emblem);

    /// <summary>A flat bottle with a drop at its neck.</summary>
    public static void Oil(IconPen pen, IconStyle style)
    {
        Fill(pen,
            ("M40 22 L60 22 L60 36 C66 40 74 44 76 54 L80 84 C80 91 76 94 70 94 L30 94 C24 94 20 91 20 84 L24 54 C26 44 34 40 40 36 Z", 50),
            style, style.Emblem);
        pen.Within(62, 2, 34, () => pen.Solid(Emblems.Get("drop"), style.Color, contour: 9, depth: 6));
    }

    /// <summary>A slim vial.</summary>
    public static void Senses(IconPen pen, IconStyle style) =>
        Fill(pen, ("M40 12 L60 12 L60 30 C72 36 76 44 76 54 L76 76 C76 88 64 94 50 94 C36 94 24 88 24 76 L24 54 C24 44 28 36 40 30 Z", 46),
            style, style.Emblem);

    private static void Fill(IconPen pen, (string Outline, float Surface) bottle, IconStyle style, string emblem)
    {
        pen.Solid(Path(bottle.Outline), Color.FromHex("4A5A66"), contour: 6, depth: 0);
        using var inside = Path(bottle.Outline);
        using var below = Shape(builder =>
        {
            // The surface is a shallow wave: with Surface 56 it starts at 58 on the left, passes
            // 56 in the middle and ends at 54. The shape extends beyond the glass at the sides and
            // bottom, so the intersection alone gives the liquid its walls. A larger Surface means
            // less liquid.
            builder.MoveTo(0, bottle.Surface + 2);
            builder.QuadTo(30, bottle.Surface - 5, 50, bottle.Surface);
            builder.QuadTo(72, bottle.Surface + 5, 100, bottle.Surface - 2);
            builder.LineTo(100, 100);
            builder.LineTo(0, 100);
            builder.Close();
        });
        pen.Solid(inside.Op(below, SKPathOp.Intersect), style.Color, contour: 0, depth: 2.2f);
        pen.Flat(Oval(50, bottle.Surface + 1, 26, 3), style.Color.Lighter(0.5f).WithAlpha(0.65f));
        pen.Emblem(emblem, 35, bottle.Surface + 7, 30, style.Color.Lighter(0.82f).WithAlpha(0.92f));

        using var rim = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 3.4f,
            StrokeJoin = SKStrokeJoin.Round,
            Color = new SKColor(0xD5, 0xDF, 0xE6),
        };
        // Stroked after the liquid, so the glass edge covers the liquid's border, 1.7 units to
        // either side of the outline.
        pen.Canvas.DrawPath(inside, rim);
        pen.Flat(Stroke("M25 70 C23 62 26 54 32 49", 5), Glass.Lighter(0.6f).WithAlpha(0.75f));
        pen.Solid(Block(37, 14, 26, 8, 3), Glass, contour: 3.5f, depth: 1.5f);
        pen.Solid(Block(40, 3, 20, 13, 3), Cork, contour: 4, depth: 2);
    }
}
