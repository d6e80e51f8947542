/*
 * Paints parcels, sacks and chests, closed or opened, from back to front. Draw is the entry point:
 * a name ending in "_open" goes to Open with the style of the closed pack, and other names are
 * painted closed. Both look for "parcel" first, then "sack", and treat anything else as a chest.
 * They take the chest's wood from ChestColor, so a chest keeps its colour when opened.
 */
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Icons of packs, closed and open: parcels, sacks and chests.</summary>
internal static class PackIcons
{
    private static readonly Color Parchment = Color.FromHex("E0CDA4");
    private static readonly Color Brass = Color.FromHex("D9B15F");
    private static readonly Color Paper = Color.FromHex("C49A68");
    private static readonly Color Twine = Color.FromHex("C8463A");

    public static void Draw(IconPen pen, IconStyle style, string name)
    {
        const string open = "_open";
        if (name.EndsWith(open, StringComparison.Ordinal))
        {
            // The style is looked up by the name without its suffix, so "iron_chest_open" uses the
            // style of "iron_chest". The full name can still be passed on, because Open only
            // searches within it.
            Open(pen, IconStyle.Of(name[..^open.Length]), name);
            return;
        }

        if (name.Contains("parcel"))
        {
            Parcel(pen);
            return;
        }

        if (name.Contains("sack"))
        {
            pen.Solid(Path("M32 30 C8 44 4 70 12 88 C24 98 76 98 88 88 C96 70 92 44 68 30 Z"), style.Color.Darker(0.9f), contour: 5.5f, depth: 3.4f);
            pen.Solid(Path("M30 10 C38 16 62 16 70 10 L66 30 L34 30 Z"), style.Color, contour: 5, depth: 2.2f);
            // The tie spans y 26 to 35 and hides the seam at 30, where the neck meets the body.
            pen.Solid(Block(28, 26, 44, 9, 4.5f), Color.FromHex("D8B27A"), contour: 4, depth: 1.8f);
            pen.Emblem(style.Emblem, 34, 48, 32, Parchment.WithAlpha(0.9f));
            return;
        }

        var wood = ChestColor(name);
        pen.Solid(Path("M10 42 C10 16 30 10 50 10 C70 10 90 16 90 42 Z"), wood.Lighter(0.1f), contour: 5.5f, depth: 3);
        pen.Solid(Block(10, 42, 80, 50, 4), wood, contour: 5.5f, depth: 3);
        // The upright bands run from 15 to 92 across lid and box. The crosswise band follows, to
        // cover the joint at 42, and then the lock on top of it.
        foreach (var x in (ReadOnlySpan<float>)[20, 70])
            pen.Solid(Block(x, 15, 10, 77, 2), Brass, contour: 3, depth: 1.6f);
        pen.Solid(Block(8, 40, 84, 8, 2), Brass, contour: 3, depth: 1.6f);
        pen.Solid(Block(40, 40, 20, 24, 5), style.Color, contour: 4, depth: 2);
        // The arc ends at 50.1 instead of 50 because SVG drops an arc whose two ends coincide. The
        // tiny gap gives a nearly full circle of radius 4, and the slot below completes the
        // keyhole.
        pen.Flat(Path("M50 47 A4 4 0 1 0 50.1 47 Z M48.4 52 L51.6 52 L52.6 59 L47.4 59 Z"), Palette.Night);
    }

    /// <summary>An opened pack, with light coming out of it.</summary>
    private static void Open(IconPen pen, IconStyle style, string name)
    {
        var light = Color.FromHex("FFE3A0");
        if (name.Contains("parcel"))
        {
            // The lit opening is laid down before the flaps and the front, which frame it. The
            // side flaps reach x -4 and 104, a little outside the usual square.
            pen.Solid(Path("M14 44 L26 24 H74 L86 44 Z"), light, contour: 4.5f, depth: -2f);
            pen.Solid(Path("M26 24 L34 6 H66 L74 24 Z"), Paper.Darker(0.8f), contour: 5, depth: 2.4f);
            pen.Solid(Path("M14 44 L26 24 L8 18 L-4 38 Z M86 44 L74 24 L92 18 L104 38 Z"), Paper.Lighter(0.2f), contour: 5, depth: 2.4f);
            pen.Solid(Block(12, 44, 76, 48, 3), Paper, contour: 5.5f, depth: 3);
            pen.Solid(Stroke("M30 46 C22 62 30 74 18 88 M70 46 C76 60 66 70 80 84", 5), Twine, contour: 3.5f, depth: 1.4f);
            return;
        }

        if (name.Contains("sack"))
        {
            pen.Solid(Path("M16 36 C4 56 4 72 12 88 C24 98 76 98 88 88 C96 72 96 56 84 36 Z"), style.Color.Darker(0.9f), contour: 5.5f, depth: 3.4f);
            pen.Solid(Path("M10 34 C14 16 86 16 90 34 C86 50 14 50 10 34 Z"), style.Color, contour: 5, depth: 2.2f);
            // The lit mouth spans x 20 to 80 inside cloth spanning 10 to 90, so a rim of the
            // sack's colour remains around it.
            pen.Solid(Path("M20 34 C24 24 76 24 80 34 C76 43 24 43 20 34 Z"), light, contour: 3.5f, depth: -2f);
            pen.Emblem(style.Emblem, 36, 54, 28, Parchment.WithAlpha(0.9f));
            return;
        }

        var wood = ChestColor(name);
        pen.Solid(Path("M14 40 L20 8 C34 2 66 2 80 8 L86 40 Z"), wood.Darker(0.7f), contour: 5.5f, depth: 3);
        pen.Solid(Path("M10 44 L18 30 L82 30 L90 44 Z"), light, contour: 4, depth: -2f);
        pen.Solid(Block(10, 44, 80, 48, 4), wood, contour: 5.5f, depth: 3);
        // These bands start at 44, not 15 as on the closed chest, since the lid is now a separate
        // shape behind the light.
        foreach (var x in (ReadOnlySpan<float>)[20, 70])
            pen.Solid(Block(x, 44, 10, 48, 2), Brass, contour: 3, depth: 1.6f);
        pen.Solid(Block(8, 42, 84, 8, 2), Brass, contour: 3, depth: 1.6f);
        pen.Solid(Block(41, 46, 18, 16, 4), style.Color, contour: 4, depth: 2);
    }

    /// <summary>
    /// The arms are tried from top to bottom, so a name holding both "iron" and "black" gets the
    /// iron colour. Plain brown is the fallback.
    /// </summary>
    private static Color ChestColor(string name) => name switch
    {
        _ when name.Contains("alchemist") => Color.FromHex("4E7F74"),
        _ when name.Contains("iron") => Color.FromHex("7E8794"),
        _ when name.Contains("black") => Color.FromHex("3A3144"),
        _ => Color.FromHex("8A6142"),
    };

    /// <summary>A box in paper, tied with a bow.</summary>
    private static void Parcel(IconPen pen)
    {
        pen.Solid(Block(8, 28, 84, 64, 3), Paper, contour: 5.5f, depth: 3);
        pen.Flat(Stroke("M14 34 L30 48 M86 34 L70 48", 3), Paper.Darker(0.6f));
        // One outline forms both strands, so the contour follows the whole cross without cutting
        // through its middle.
        pen.Solid(Path("M46 28 H54 V56 H92 V64 H54 V92 H46 V64 H8 V56 H46 Z"), Twine, contour: 3.5f, depth: 1.4f);
        pen.Solid(Stroke("M50 27 C30 0 10 18 50 27 C70 0 90 18 50 27 M50 27 L36 40 M50 27 L64 40", 6), Twine, contour: 4, depth: 1.6f);
    }
}
