/*
 * Composes a sword or a bomb from a character's seed, colour and emblem, without any random
 * choice, so the same character gets the same picture each time. Sword picks its blade, metal and
 * guard by remainders of the seed. Bomb has one fixed shape and varies only in colour and emblem.
 * Both paint from back to front.
 */
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Blades and what is thrown.</summary>
internal static class Weapons
{
    private static readonly Color Silver = Color.FromHex("D5DEE8");
    private static readonly Color Steel = Color.FromHex("97A1AF");
    private static readonly Color Brass = Color.FromHex("D9B15F");
    private static readonly Color Leather = Color.FromHex("7A4E32");

    /// <summary>Blades stand upright here and are turned to lie across the field.</summary>
    private static readonly string[] Blades =
    [
        "M50 -14 L58 0 L57 66 L43 66 L42 0 Z",
        "M50 -14 C60 0 62 14 58 30 L57 66 L43 66 L42 30 C38 14 42 -4 50 -14 Z",
        "M44 66 L42 10 C42 -2 50 -10 60 -14 C57 4 60 30 57 66 Z",
        "M50 -14 L57 -2 L55 12 L59 22 L55 34 L58 46 L57 66 L43 66 L42 46 L45 34 L41 22 L45 12 L43 -2 Z",
    ];

    private static readonly string[] Guards =
    [
        "M24 64 C36 70 64 70 76 64 L78 72 C64 78 36 78 22 72 Z",
        "M22 60 C28 70 40 68 50 66 C60 68 72 70 78 60 L82 66 C76 80 60 76 50 75 C40 76 24 80 18 66 Z",
        "M28 65 L72 65 L76 74 L24 74 Z",
    ];

    public static void Sword(IconPen pen, Character character) => pen.Turned(45, () =>
    {
        // The seed must not be negative, since the remainder is used as an index. Seed 13 gives 13
        // % 4 = 1, the second blade; adding or removing an outline changes the swords of existing
        // characters.
        var blade = Blades[character.Seed % Blades.Length];
        // One seed in three gives silver: 12 does, 13 gives the lightened steel.
        pen.Solid(Path(blade), character.Seed % 3 == 0 ? Silver : Steel.Lighter(0.12f), contour: 5, depth: 2.4f);
        pen.Flat(Path("M49 -4 L51 -4 L52 62 L48 62 Z"), Palette.Night.WithAlpha(0.28f));
        pen.Solid(Block(45.5f, 72, 9, 26, 3), Leather, contour: 4.5f, depth: 1.6f);
        for (var y = 77; y < 96; y += 6)
            pen.Flat(Block(45.5f, y, 9, 2), Brass.WithAlpha(0.7f));
        // Dividing by 5 first lets the guard change only every five seeds, so it is not tied to
        // the blade. Seed 13 gives 13 / 5 = 2 and 2 % 3 = 2, the third guard.
        pen.Solid(Path(Guards[character.Seed / 5 % Guards.Length]), Brass, contour: 4.5f, depth: 2);
        pen.Solid(Circle(50, 102, 7), character.Color, contour: 4.5f, depth: 2.2f);
        pen.Solid(Circle(50, 70.5f, 4.4f), character.Color, contour: 2.5f, depth: 1.4f);
    }, 50, 46);

    public static void Bomb(IconPen pen, Character character)
    {
        // Lies behind the spark, which is drawn last in a box from 68, 0 with size 24 and so has
        // the same centre, 80, 12.
        pen.Glow(80, 12, 22, Color.FromHex("FFC46A"));
        pen.Solid(Stroke("M60 26 C64 14 72 20 78 12", 4.5f), Color.FromHex("C7A878"), contour: 4, depth: 1);
        pen.Solid(Circle(46, 60, 34), Color.Lerp(Color.FromHex("4B4E5A"), character.Color, 0.28f), contour: 6, depth: 3.4f);
        pen.Solid(Path("M50 24 L68 32 L63 42 L45 34 Z"), Brass, contour: 4, depth: 1.8f);
        pen.Solid(Stroke("M13.5 62 C28 72 64 72 78.5 58", 6.5f), character.Color.Darker(0.85f), contour: 2.5f, depth: 1.2f);
        pen.Solid(Circle(46, 63, 17), character.Color, contour: 4, depth: 2);
        // The corner 35, 52 plus half of 22 gives 46, 63, the centre of the disc below. Move both
        // together.
        pen.Emblem(character.Emblem, 35, 52, 22, Palette.Night.WithAlpha(0.85f));
        pen.Within(68, 0, 24, () => pen.Flat(Emblems.Get("sun"), Color.FromHex("FFE3A0")));
    }
}
