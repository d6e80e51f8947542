/*
 * Draws two icons of the same burrow from vector shapes. Both go through Draw, which paints the
 * shared scenery and then either thin strands for the empty nest or glowing eyes for the occupied
 * one. Coordinates grow to the right and downwards, with the ground near y = 82.
 */
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Encounter;

/// <summary>Picture of a burrow between boulders, with or without eyes.</summary>
internal static class NestArt
{
    public static readonly Sprite Empty = HudArt.Icon("nest-empty", pen => Draw(pen, isOccupied: false));
    public static readonly Sprite Occupied = HudArt.Icon("nest-occupied", pen => Draw(pen, isOccupied: true));

    /// <summary>
    /// Later shapes cover earlier ones, so the order of the calls is the depth of the picture: the
    /// mound hides the feet of the branches, and the moss lies on the mound.
    /// </summary>
    private static void Draw(IconPen pen, bool isOccupied)
    {
        var earth = Color.FromHex("54432F");
        var stone = Color.FromHex("6A6C72");
        var wood = Color.FromHex("4A3626");
        pen.Flat(Oval(50, 82, 49, 7), Palette.Night.WithAlpha(0.6f));
        pen.Solid(Stroke("M66 36 L72 22 L69 12 M72 22 L82 16 M30 40 L23 26 L14 22 M23 26 L25 16", 2.2f), wood, contour: 1, depth: 0.5f);
        pen.Solid(Path("M4 81 Q10 56 24 42 Q36 26 52 27 Q70 28 80 46 Q92 60 96 81 Q50 88 4 81 Z"), earth, contour: 1.4f, depth: 1);
        pen.Solid(Path("M24 42 Q36 25 52 26 Q66 27 75 39 L69 37 L66 41 L60 35 L54 39 L48 34 L42 40 L36 37 L31 43 Z"),
            Palette.Moss.Darker(0.62f), contour: 1, depth: 0.7f);
        // The dark opening comes before the boulders, so that they overlap its edge and frame it.
        pen.Flat(Path("M28 83 Q27 50 50 48 Q73 50 72 83 Q50 87 28 83 Z"), Color.FromHex("08090C"));
        foreach (var boulder in (string[])[
            "M17 82 L15 72 L22 64 L31 67 L33 83 Z", "M22 65 L24 55 L33 50 L38 55 L31 67 Z", "M34 50 L40 43 L58 42 L66 49 L61 54 L40 54 Z",
            "M66 49 L75 53 L79 64 L69 66 L62 55 Z", "M69 66 L80 64 L86 74 L83 83 L67 83 Z"])
            pen.Solid(Path(boulder), stone, contour: 1.4f, depth: 1);
        pen.Turned(62, () => pen.Within(30, 78, 13, () => pen.Solid(Emblems.Get("bone"), Palette.Bone, contour: 7)), 36, 85);
        pen.Within(76, 75, 14, () => pen.Solid(Emblems.Get("skull"), Palette.Bone, contour: 7));
        if (!isOccupied)
        {
            pen.Flat(
                Stroke("M40 55 L52 55 M40 55 L48 63 M38 57 L36 68 M47 55 Q44 57 44 59 Q40 59 37 62 M52 55 Q48 59 47 62 Q41 63 36 67", 0.35f),
                Palette.Ash);
            return;
        }

        // Three pairs of eyes, given by centre and size. The second polygon mirrors the first at
        // x. For (50, 64, 1.3), the outer corners are at 50 - 6.5 = 43.5 and 50 + 6.5 = 56.5, both
        // at y = 64 - 1.82 = 62.18.
        foreach (var (x, y, size) in ((float, float, float)[])[(50, 64, 1.3f), (41, 74, 0.8f), (60, 75, 0.7f)])
        {
            pen.Glow(x, y, 9 * size, Palette.Ember.WithAlpha(0.35f));
            pen.Flat(Polygon(new(x - 5 * size, y - 1.4f * size), new(x - 1.4f * size, y + 0.4f), new(x - 3.8f * size, y + size)),
                Palette.EmberLit);
            pen.Flat(Polygon(new(x + 5 * size, y - 1.4f * size), new(x + 1.4f * size, y + 0.4f), new(x + 3.8f * size, y + size)),
                Palette.EmberLit);
        }
    }
}
