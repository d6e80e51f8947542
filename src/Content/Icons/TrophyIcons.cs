/*
 * Paints a trophy in layers, so the order of the calls decides what covers what. Mount draws both
 * blades first by running Blade under two rotations, then lays the shield over their crossing, the
 * monster's face over the shield, and a ribbon with stars over the lower end.
 */
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Icons of trophies: a monster's head on a wooden shield, in front of two crossed blades.</summary>
internal static class TrophyIcons
{
    private const string Shield = "M50 5 Q60 13 78 10 Q77 20 84 25 Q82 40 83 52 Q82 80 50 97 Q18 80 17 52 Q18 40 16 25 Q23 20 22 10 Q40 13 50 5 Z";

    public static void Mount(IconPen pen, IconStyle style, string monster)
    {
        var wood = Color.FromHex("5E3F28");
        var brass = Palette.Gold.Darker(0.9f);
        // Blade draws one upright sword around x = 50; turning it both ways gives the mirrored
        // pair.
        foreach (var degrees in (float[])[-45, 45])
            pen.Turned(degrees, () => Blade(pen, brass));
        pen.Solid(Path(Shield), brass, contour: 1.6f, depth: 0.8f);
        // The outline is repeated at 92 of 100 units. Its middle stays at 4 + 0.92 × 50 = 50, so
        // the brass behind it remains visible as an even rim.
        pen.Within(4, 4.2f, 92, () =>
        {
            pen.Solid(Path(Shield), wood, contour: 1, depth: 1);
            pen.Flat(Stroke("M34 13 Q32 50 35 86 M50 8 Q52 50 50 94 M66 13 Q68 50 65 86", 0.5f), wood.Darker(0.5f));
            pen.Flat(Stroke("M26 24 Q24 44 27 66 M42 16 Q40 30 42 42 M58 60 Q60 74 57 86 M74 28 Q76 46 73 70", 0.3f), wood.Lighter(0.12f));
        });
        foreach (var (x, y) in ((float, float)[])[(28.5f, 18), (71.5f, 18), (24, 54), (76, 54)])
            pen.Solid(Circle(x, y, 1.4f), brass, contour: 0.8f, depth: 0.4f);
        // Painted before the face, to set it off from the wood.
        pen.Glow(51, 51, 31, Palette.Night.WithAlpha(0.85f));
        pen.Within(21, 16, 58, () => MonsterIcons.Face(pen, style, monster));
        // The tails come before the band, which hides their inner ends: they reach x = 36, while
        // the band starts at 34.
        pen.Solid(Path("M27 75 L36 73 L36 83 L26 85 L30 80 Z M73 75 L64 73 L64 83 L74 85 L70 80 Z"),
            Palette.Blood.Darker(0.7f), contour: 1, depth: 0.5f);
        pen.Solid(Path("M34 75 Q50 80 66 75 L66 83 Q50 88 34 83 Z"), Palette.Blood, contour: 1, depth: 0.6f);
        // The positions are top left corners. With size 5 the stars are centred on 42.5, 50 and
        // 57.5, and the middle one hangs lower because the band sags.
        foreach (var (x, y) in ((float, float)[])[(40, 78.4f), (47.5f, 79.1f), (55, 78.4f)])
            pen.Emblem("star", x, y, 5, brass.Lighter(0.3f));
    }

    private static void Blade(IconPen pen, Color brass)
    {
        pen.Solid(Path("M50 -16 L53.5 -8 L53.5 92 L46.5 92 L46.5 -8 Z"), Color.FromHex("B9C2CE"), contour: 1.2f, depth: 1);
        pen.Solid(Block(48, 96, 4, 14, 1), Color.FromHex("4A3020"), contour: 1, depth: 0.6f);
        pen.Solid(Block(39, 93, 22, 3.6f, 1.8f), brass, contour: 1, depth: 0.6f);
        pen.Solid(Circle(50, 112, 3), brass, contour: 1, depth: 0.6f);
    }
}
