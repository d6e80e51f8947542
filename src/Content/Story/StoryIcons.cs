/*
 * Draws the journal's pictures as vector sprites. Each property gives Icon a name and a callback,
 * and Icon fits the drawing into the field before the callback runs. Callbacks paint from back to
 * front, so the order of their calls decides what covers what. Bust supplies the shoulders, head
 * and eyes on which the portraits build.
 */
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Story;

/// <summary>The pictures of people and quest items in the journal.</summary>
public static class StoryIcons
{
    private static readonly Color Ink = Color.FromHex("3A3028");

    public static Sprite Orvik { get; } = Icon("orvik", DrawOrvik);

    /// <summary>Orvik, who has something to say.</summary>
    public static Sprite OrvikCalls { get; } = Icon("orvik_calls", pen =>
    {
        // The portrait comes first, so that the speech bubble covers its corner.
        DrawOrvik(pen);
        pen.Solid(Path("M62 2 L96 2 L96 36 L82 36 L72 48 L72 36 L62 36 Z"), Color.FromHex("F0EADA"), 4.5f, 2);
        // The second stroke is only 1 long but 6 wide, which makes the dot of the exclamation
        // mark.
        pen.Flat(Stroke("M79 9 L79 21 M79 28.5 L79 29.5", 6), Color.FromHex("C04A1C"));
    });

    public static Sprite Flautist { get; } = Icon("flautist", pen =>
    {
        // Hair must precede the bust: it is 29 wide to each side and the head 23, so 6 remains
        // visible.
        pen.Solid(Oval(50, 48, 29, 22), Color.FromHex("D2A04E"), 4.5f, 2);
        Bust(pen, "3A4C86", "F0C0A4");
        pen.Flat(Stroke("M50 50 L46 61 L51 62 M42 69 C48 73 56 71 60 65", 2.4f), Ink);
        pen.Solid(Path("M62 26 C68 8 82 2 96 2 C92 16 80 26 62 26 Z"), Color.FromHex("F0EADA"), 4, 1.6f);
        // Drawn after the feather, so that the hat hides its lower end.
        pen.Solid(Path("M12 40 C22 34 26 30 30 16 C42 8 58 8 68 16 C72 28 78 28 88 30 C66 38 36 36 12 40 Z"), Color.FromHex("3A4C86"), 4.5f, 2.4f);
        pen.Flat(Stroke("M29 28 C42 27 58 25 70 24", 4), Color.FromHex("E0AC34"));
    });

    /// <summary>The baker's loaf, with the grain of bark.</summary>
    public static Sprite Loaf { get; } = Icon("loaf", pen => pen.Turned(-18, () =>
    {
        pen.Solid(Path("M6 58 C4 34 26 24 50 24 C74 24 96 34 94 58 C93 74 76 78 50 78 C24 78 7 74 6 58 Z"), Color.FromHex("B87A3C"), 5, 3);
        pen.Flat(Path("M16 50 C20 36 34 31 50 31 C66 31 80 36 84 50 C72 42 28 42 16 50 Z"), Color.FromHex("D9A560"));
        pen.Flat(Stroke("M28 34 C34 44 34 54 30 66 M46 31 C52 42 52 56 47 70 M64 32 C71 42 71 54 66 66", 5), Color.FromHex("6E4622"));
    }));

    public static Sprite Letter { get; } = Icon("letter", pen => pen.Turned(-8, () =>
    {
        pen.Solid(Block(8, 22, 84, 58, 3), Color.FromHex("F0E6CC"), 5, 2.4f);
        pen.Flat(Stroke("M11 25 L50 56 L89 25 M11 77 L39 48 M89 77 L61 48", 2.2f), Color.FromHex("B8A680"));
        pen.Solid(Circle(50, 55, 11), Color.FromHex("B02C28"), 3.5f, 2);
        // Starting at 43.5 and 48.5 with a size of 13 centres the crown on the seal at (50, 55).
        pen.Emblem("crown", 43.5f, 48.5f, 13, Color.FromHex("7A1C1A"));
    }));

    private static void DrawOrvik(IconPen pen)
    {
        Bust(pen, "2F7078", "D29C74");
        // The beard covers the chin and the shoulders, so the nose and mouth must follow it.
        pen.Solid(Path("M27 54 C34 66 42 60 50 62 C58 60 66 66 73 54 C76 76 62 92 50 98 C38 92 24 76 27 54 Z"), Color.FromHex("DED8CE"), 4, 2);
        pen.Solid(Oval(50, 56, 6.5f, 5.5f), Color.FromHex("D08868"), 3, 1.5f);
        pen.Flat(Stroke("M44 70 C48 73 52 73 56 70", 2.6f), Ink);
        pen.Flat(Stroke("M33 41 L45 39 M55 39 L67 41", 4.5f), Color.FromHex("FFFAF0"));
        pen.Solid(Path("M26 30 C26 4 74 4 74 30 Z"), Color.FromHex("A8722E"), 4.5f, 2.4f);
        pen.Solid(Block(23, 25, 54, 9, 4), Color.FromHex("2F7078"), 4, 1.6f);
    }

    private static void Bust(IconPen pen, string clothes, string skin)
    {
        pen.Solid(Path("M12 97 C14 82 34 77 50 77 C66 77 86 82 88 97 Z"), Color.FromHex(clothes), 5, 2);
        pen.Solid(Oval(50, 50, 23, 30), Color.FromHex(skin), 4.5f, 2.6f);
        pen.Flat(Circle(40, 49, 2.8f), Ink);
        pen.Flat(Circle(60, 49, 2.8f), Ink);
    }

    private static VectorSprite Icon(string name, Action<IconPen> draw) => new("story_" + name, new(IconPen.Field), canvas =>
    {
        // Shrinks the drawing to leave a margin: 0 to 100 becomes 5 to 95 across and 4 to 94 down.
        canvas.Translate(5, 4);
        canvas.Scale(0.9f);
        draw(new IconPen(canvas));
    });
}
