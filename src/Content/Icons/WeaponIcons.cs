/*
 * Draws swords and bombs that are looked up by name in two tables of outlines and hex colours. A
 * sword is assembled from the parts of its SwordLook in a fixed order, while a bomb is a plain
 * list of coloured layers. Both lookups fall back to a default entry for an unknown name, so a
 * misspelt name gives a wrong picture and no error. The coordinates grow downwards, so a blade's
 * tip has the smallest y.
 */
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>The icons of swords and bombs, with the outlines and colours of their models.</summary>
internal static class WeaponIcons
{
    /// <summary>
    /// A guard has to span the gap between the blade's end at y = 66 and the grip's start at 72.
    /// This one covers 65 to 73; a new outline needs a similar overlap.
    /// </summary>
    private const string Bar = "M28 65 L72 65 L72 73 L28 73 Z";
    private const string Crescent = "M22 52 C28 68 40 66 50 66 C60 66 72 68 78 52 C82 72 66 76 50 76 C34 76 18 72 22 52 Z";
    private const string Straight = "M50 -14 L57 0 L57 66 L43 66 L43 0 Z";

    /// <summary>Outlines of upright swords. They are drawn diagonally.</summary>
    private static readonly Dictionary<string, SwordLook> Swords = new()
    {
        ["plain_answer"] = new(Straight, Bar, "AEB8C4", "8C8C94", "6A3C28", "8C8C94"),
        ["second_opinion"] = new("M50 -16 L57 6 L57 54 L54 59 L57 66 L43 66 L46 59 L43 54 L43 6 Z", Crescent, "C0D4EC", "C0CCDC", "38507C", "58C0F0"),
        ["butchers_bill"] = new("M52 -12 C64 -2 63 12 61 24 L67 26 L60 33 L66 36 L59 42 L64 46 L58 51 L57 66 L43 66 L40 8 Z",
            "M24 80 C26 66 36 65 50 65 C62 65 70 64 74 56 C78 72 62 74 50 74 C38 74 30 72 24 80 Z", "A4A4AC", "7C7478", "983828", "C83C30"),
        ["moth_and_candle"] = new("M50 -16 Q60 -2 54 8 Q62 20 55 30 Q62 42 55 50 L57 66 L43 66 L45 50 Q38 42 45 30 Q38 20 46 8 Q40 -2 50 -16 Z",
            "M50 67 L28 56 L23 67 L36 71 L30 80 L50 74 L70 80 L64 71 L77 67 L72 56 Z", "F0E0C0", "E8D4A8", "4C3444", "FFA830"),
        ["tax_season"] = new("M50 -14 L58 -2 L60 66 L40 66 L42 -2 Z", "M24 63 H32 V65 H68 V63 H76 V76 H68 V74 H32 V76 H24 Z",
            "BCC0C4", "E0B048", "2C5C44", "B03028"),
        ["widows_thread"] = new("M50 -20 L53 0 L54 66 L46 66 L47 0 Z",
            "M28 67 H34 Q50 48 66 67 H72 V72 H36 Q26 88 46 99 L44 103 Q20 90 30 72 H28 Z", "C4C4DC", "A8A8C0", "342C44", "E8E0F8"),
        ["long_goodbye"] = new("M50 -22 L57 -6 L58 46 L63 51 L55 56 L55 66 L45 66 L45 56 L37 51 L42 46 L43 -6 Z",
            "M20 78 Q28 64 50 65 Q72 64 80 78 L75 80 Q66 72 50 73 Q34 72 25 80 Z", "98A0BC", "B8A070", "54345C", "C060C0"),
        ["quiet_hour"] = new("M50 -20 L55 -2 L61 6 L55 14 L56 66 L44 66 L45 14 L39 6 L45 -2 Z", Crescent, "6C84B8", "E0E8F0", "303C60", "80E0FF"),
        ["steel_ostrak_varnel"] = new("M50 -12 L55 4 L57 34 L60 58 L58 66 L42 66 L40 58 L43 34 L45 4 Z", Bar,
            "B4B8BC", "A8823E", "2F7078", "A8823E")
        { Tag = "M68 72 H71 L72 79 H79 V94 H66 V79 H69 Z" },
    };

    /// <summary>From back to front.</summary>
    private static readonly Dictionary<string, (string Shape, string Color)[]> Bombs = new()
    {
        ["tar_pot"] =
        [
            ("M42 30 L45 18 L40 8 L60 8 L55 18 L58 30 Z", "E8DCC0"),
            ("M34 34 C6 46 8 84 32 95 L68 95 C92 84 94 46 66 34 Z", "C87444"),
            ("M30 25 H70 L66 34 Q82 41 85 56 Q78 66 73 55 Q66 76 59 56 Q50 66 44 56 Q34 78 28 55 Q20 64 15 56 Q18 41 34 34 Z", "40343C"),
        ],
        ["saints_sneeze"] =
        [
            ("M50 10 C56 28 82 36 82 58 C82 74 66 82 57 85 L68 96 H32 L43 85 C34 82 18 74 18 58 C18 36 44 28 50 10 Z", "DCE4EE"),
            ("M14 56 Q50 64 86 56 V64 Q50 73 14 64 Z", "C89A48"),
            ("M32 46 l4 -6 l4 6 l-4 5 Z M46 47 l4 -6 l4 6 l-4 5 Z M60 46 l4 -6 l4 6 l-4 5 Z", "38486C"),
        ],
        ["tinkers_goodbye"] =
        [
            ("M47 26 V10 H53 V26 Z", "C7A878"),
            ("M8 44 L92 48 V52 L8 48 Z M6 62 H94 V66 H6 Z M10 78 L90 74 V78 L10 82 Z", "D5DAE2"),
            ("M24 26 H76 V95 H24 Z", "8792A2"),
            ("M20 29 H80 V38 H20 Z M20 83 H80 V92 H20 Z", "B8663A"),
        ],
        ["doorstopper"] =
        [
            ("M41 42 L44 31 C28 24 38 10 50 10 C62 10 72 24 56 31 L59 42 Z", "C89A48"),
            ("M22 40 H78 L90 93 H10 Z", "666C80"),
            ("M13 70 H87 L89 79 H11 Z", "C89A48"),
        ],
        ["nothing_in_particular"] =
        [
            ("M16 55 A34 34 0 1 0 84 55 A34 34 0 1 0 16 55 Z", "9C68E8"),
            ("M50 8 L84 32 H79 V78 H84 L50 99 L16 78 H21 V32 H16 Z M27 33 V77 H47 V33 Z M53 33 V77 H73 V33 Z", "48445C"),
        ],
    };

    /// <summary>
    /// Adds a prefix that the table's keys do not have. Sword expects the bare key:
    /// "sword_tax_season" would not be found there and would be drawn as "plain_answer".
    /// </summary>
    public static IEnumerable<string> SwordNames => Swords.Keys.Select(name => "sword_" + name);

    /// <summary>
    /// Draws the sword upright and turns the whole of it by 45 degrees, so the outlines need no
    /// diagonal coordinates. The point 50, 46 is close to the middle of the sword's length, which
    /// runs from about -14 at the tip to 109 at the pommel.
    /// </summary>
    public static void Sword(IconPen pen, string name) => pen.Turned(45, () =>
    {
        // The entry "plain_answer" must stay in the table, because unknown names depend on it.
        var look = Swords.GetValueOrDefault(name) ?? Swords["plain_answer"];
        pen.Solid(Path(look.Blade), Color.FromHex(look.Steel), contour: 5, depth: 2.4f);
        // A dark groove along the blade. It ends at y = 62, short of the blade's end at 66.
        pen.Flat(Path("M49 0 L51 0 L51.5 62 L48.5 62 Z"), Palette.Night.WithAlpha(0.28f));
        pen.Solid(Block(45.5f, 72, 9, 26, 3), Color.FromHex(look.Grip), contour: 4.5f, depth: 1.6f);
        // Gives four bands of wrapping at y = 77, 83, 89 and 95. The last one ends at 97, just
        // inside the grip, which ends at 98.
        for (var y = 77; y < 96; y += 6)
            pen.Flat(Block(45.5f, y, 9, 2), Color.FromHex(look.Metal).WithAlpha(0.6f));
        // The tag is drawn before the guard, so that the guard covers the top of its string and
        // the tag seems to hang from it. The string starts at y = 72, and the guard Bar reaches
        // down to 73.
        if (look.Tag is { } tag)
            pen.Solid(Path(tag), Color.FromHex("F0E6CC"), contour: 3.5f, depth: 1.2f);
        // Comes after the blade and the grip because it hides both of their ends.
        pen.Solid(Path(look.Guard), Color.FromHex(look.Metal), contour: 4.5f, depth: 2);
        // The pommel spans y = 95 to 109 and so covers the lower end of the grip.
        pen.Solid(Circle(50, 102, 7), Color.FromHex(look.Metal), contour: 4.5f, depth: 2.2f);
        // The gem sits on the guard and must therefore be drawn after it.
        pen.Solid(Circle(50, 70, 4.4f), Color.FromHex(look.Gem), contour: 2.5f, depth: 1.4f);
    }, 50, 46);

    /// <summary>
    /// Draws the glow, then the layers, then the spark, so the spark stays in front of every layer.
    /// </summary>
    public static void Bomb(IconPen pen, string name)
    {
        pen.Glow(50, 12, 18, Color.FromHex("FFC46A"));
        // The order in the array matters. In "tinkers_goodbye" the long bars precede the body,
        // which spans x = 24 to 76, so only their ends stick out. The entry "tar_pot" must exist
        // for unknown names.
        foreach (var (shape, color) in Bombs.GetValueOrDefault(name) ?? Bombs["tar_pot"])
            pen.Solid(Path(shape), Color.FromHex(color), contour: 4, depth: 2);
        pen.Emblem("sun", 40, -3, 20, Color.FromHex("FFE3A0"));
    }

    /// <summary>
    /// Blade and Guard are path outlines, the other four are hex colours. All six are strings, so
    /// the compiler does not notice swapped arguments. Metal colours the guard, the pommel and the
    /// wrapping of the grip.
    /// </summary>
    private sealed record SwordLook(string Blade, string Guard, string Steel, string Metal, string Grip, string Gem)
    {
        /// <summary>The outline of a paper tag on the guard.</summary>
        public string? Tag { get; init; }
    }
}
