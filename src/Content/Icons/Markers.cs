/*
 * Draws map pins in two families: Difficulty for a level of difficulty, Draw for points on the
 * map. Both choose a colour by name, have Pin paint the outline with its dark face, and add a
 * lighter sign on top. "nest_full" and "nest_empty" skip the pin and show only an enlarged nest.
 * The position of an entry in Difficulties is its level, which decides the sign, so the array must
 * stay in order.
 */
using MorvaneWorld.Data;
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>The pins that float above things on the map.</summary>
internal static class Markers
{
    private const string Shield = "M50 2 L88 14 L88 52 C88 72 66 84 50 102 C34 84 12 72 12 52 L12 14 Z";
    private const string Drop = "M50 102 C38 84 10 70 10 42 A40 40 0 1 1 90 42 C90 70 62 84 50 102 Z";

    /// <summary>Easiest first.</summary>
    private static readonly (string Name, Color Color)[] Difficulties =
    [
        ("easy", Color.FromHex("E9DFCB")), ("normal", Color.FromHex("F0B848")), ("hard", Color.FromHex("F07A30")),
        ("expert", Color.FromHex("E0443A")), ("master", Color.FromHex("B884F0")),
    ];

    /// <summary>One to three claw marks, then horns, then a skull.</summary>
    public static void Difficulty(IconPen pen, string name)
    {
        // FindIndex gives -1 for an unknown name, which Max turns into 0, so such a name is drawn
        // as "easy".
        var level = Math.Max(Array.FindIndex(Difficulties, difficulty => difficulty.Name == name), 0);
        var color = Difficulties[level].Color;
        Pin(pen, Shield, color);
        // Level 3 is "expert" and gets horns, level 4 is "master" and gets the skull. Lower levels
        // go on to the claw marks.
        if (level > 2)
        {
            pen.Emblem(level == 3 ? "horns" : "skull", 27, 21, 46, color.Lighter(0.25f));
            return;
        }

        // There are level + 1 marks, 16 apart and centred as a group: x = 22 for level 0, 14 and
        // 30 for level 1, and 6, 22 and 38 for level 2. The division must stay in floating point,
        // or two marks would sit off centre.
        for (var claw = 0; claw <= level; claw++)
            pen.Within(22 + (claw - level / 2f) * 16, 17, 56, () => pen.Flat(Path("M66 0 C72 40 60 76 30 104 C38 70 44 34 66 0 Z"), color.Lighter(0.25f)));
    }

    public static void Draw(IconPen pen, string name)
    {
        if (name is "nest_full" or "nest_empty")
        {
            var isFull = name == "nest_full";
            pen.Within(-32, -24, 164, () => Nest(pen, isFull ? Color.FromHex("E8655A") : Palette.Ash, isFull));
            return;
        }

        // "giver" relies on the default colour, as do unknown names, which end up with the star.
        var color = name switch { "herb" => Color.FromHex("9CCB5C"), "nest" => Color.FromHex("E0443A"), _ => Color.FromHex("FFCB50") };
        Pin(pen, Drop, color);
        var light = color.Lighter(0.3f);
        switch (name)
        {
            case "herb":
                pen.Emblem("leaf", 28, 21, 43, light);
                break;
            case "nest":
                Nest(pen, light, hasEggs: true);
                break;
            case "giver":
                pen.Flat(Stroke("M50 22 L50 46", 12), light);
                pen.Flat(Circle(50, 63, 7), light);
                break;
            default:
                pen.Emblem("star", 25, 17, 50, light);
                break;
        }
    }

    private static void Nest(IconPen pen, Color color, bool hasEggs)
    {
        if (hasEggs)
        {
            // Both eggs reach down to y = 49, below the rim of the bowl, so the bowl has to be
            // drawn after them.
            pen.Flat(Oval(41, 36, 9, 13), Palette.Bone);
            pen.Flat(Oval(59, 35, 9, 14), Palette.Bone);
        }

        pen.Flat(Path("M22 38 L34 45 L40 41 L50 47 L60 41 L66 45 L78 38 C76 60 64 67 50 67 C36 67 24 60 22 38 Z"), color);
    }

    private static void Pin(IconPen pen, string outline, Color color)
    {
        pen.Solid(Path(outline), color, contour: 7);
        // Painted over the full outline, the smaller copy turns the solid colour into a rim of
        // about 11 units at the sides.
        pen.Within(11, 9.5f, 78, () => pen.Flat(Path(outline), Color.Lerp(Palette.Night, color, 0.12f)));
    }
}
