/*
 * Draws armour icons by stacking flat-coloured shapes. The constants are SVG path strings for
 * parts that several armours share, and Layers lists for each armour its shapes and colours. Draw
 * finds the armour by the start of the name and paints its layers in order, so a new armour needs
 * a table entry and no new code.
 */
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>The icons of armours, with the cut and colours of their models.</summary>
internal static class ArmorIcons
{
    /// <summary>
    /// Holds the left and right sleeve in one path, mirrored about x = 50, so both are painted as
    /// one layer. Cuffs and Pauldrons are built the same way.
    /// </summary>
    private const string Sleeves = "M24 18 L8 34 L3 66 L17 68 L30 42 Z M76 18 L92 34 L97 66 L83 68 L70 42 Z";
    /// <summary>
    /// Overlaps the lower ends of the sleeves, so it has to follow them in a list of layers.
    /// </summary>
    private const string Cuffs = "M4 56 L20 59 L16 74 L1 72 Z M96 56 L80 59 L84 74 L99 72 Z";
    private const string Body = "M36 10 H64 L78 20 L73 58 L80 94 C66 98 34 98 20 94 L27 58 L22 20 Z";
    private const string Mantle = "M38 8 Q50 18 62 8 Q84 14 91 34 L50 46 L9 34 Q16 14 38 8 Z";
    private const string Collar = "M35 3 Q50 10 65 3 L67 14 Q50 25 33 14 Z";
    private const string Pauldrons = "M32 12 Q8 12 5 36 Q22 38 32 26 Z M68 12 Q92 12 95 36 Q78 38 68 26 Z";
    private const string Belt = "M25 62 H75 L76 71 H24 Z";
    /// <summary>
    /// Reaches from 60 to 73, slightly beyond the belt's 62 to 71, and must come after the belt to
    /// be seen.
    /// </summary>
    private const string Buckle = "M44 60 H56 V73 H44 Z";
    /// <summary>
    /// Colours are hex digits without a leading sign, as in the table, and are parsed in Draw.
    /// </summary>
    private const string Leather = "5E3C26";
    private const string Brass = "D9B15F";

    /// <summary>From back to front.</summary>
    private static readonly Dictionary<string, (string Shape, string Color)[]> Layers = new()
    {
        ["travellers_wool"] =
        [
            (Sleeves, "E4D8BC"), (Cuffs, Leather), (Body, "9C6840"), ("M68 36 L75 40 L34 64 L26 62 Z", Leather), (Mantle, "C84830"),
            (Collar, "B5402C"), (Belt, Leather), (Buckle, Brass),
        ],
        ["gravediggers_coat"] =
        [
            (Sleeves, "406070"), (Cuffs, "C0783A"), (Body, "406070"), ("M48 70 H52 L56 96 H44 Z", "2E2C34"), (Mantle, "4C7484"),
            (Collar, "C0783A"), ("M40 50 h4 v4 h-4 Z M56 50 h4 v4 h-4 Z", Brass), (Belt, Leather), (Buckle, Brass),
        ],
        ["bell_founders_apron"] =
        [
            (Sleeves, "4F8A7C"), (Cuffs, "6A4428"), (Body, "4F8A7C"), ("M35 10 H40 V26 H60 V10 H65 V38 L72 54 L77 98 H23 L28 54 L35 38 Z", "B86A32"),
            ("M41 54 Q44 36 50 36 Q56 36 59 54 Z", Brass), (Pauldrons, "D09A48"), (Belt, Leather), (Buckle, Brass),
        ],
        ["toll_collectors_mail"] =
        [
            (Sleeves, "848C98"), (Cuffs, Leather), (Body, "848C98"), ("M33 24 H67 V92 L50 99 L33 92 Z", "B83440"),
            ("M38 8 H62 Q84 14 90 32 Q50 42 10 32 Q16 14 38 8 Z", "9CA4B0"), (Collar, "A52E38"),
            ("M44 50 A6 6 0 1 0 56 50 A6 6 0 1 0 44 50 Z", Brass), (Belt, Leather),
        ],
        ["mourners_velvet"] =
        [
            (Sleeves, "484058"), (Cuffs, "8040A0"), (Body, "484058"), ("M38 10 H62 L50 50 Z", "ECE8E0"),
            ("M38 8 L42 28 L9 38 Q14 14 38 8 Z M62 8 L58 28 L91 38 Q86 14 62 8 Z", "8040A0"), (Collar, "ECE8E0"), (Belt, "8040A0"), (Buckle, "D5DEE8"),
        ],
        ["absent_knights_plate"] =
        [
            ("M22 16 H78 L92 90 H8 Z", "2F5CB0"), (Sleeves, "6E7480"), (Cuffs, "98A6BC"), (Body, "98A6BC"), ("M22 80 H78 V82 H22 Z", "6E7480"),
            ("M48 18 H52 V60 H48 Z", Brass), (Pauldrons, "B4C0D4"), (Collar, "B4C0D4"), (Belt, "6A2E2A"), (Buckle, Brass),
        ],
    };

    /// <param name="name">The catalogue appends the gender; both get the same icon.</param>
    public static void Draw(IconPen pen, string name)
    {
        // Matching by prefix ignores whatever follows the key. A name that fits no key gets the
        // traveller's wool, so that entry must remain. No key may be the start of another, or the
        // wrong one could match.
        var armor = Layers.Keys.FirstOrDefault(key => name.StartsWith(key, StringComparison.Ordinal)) ?? "travellers_wool";
        // Every layer gets the same contour and depth, which makes the separate shapes look like
        // one set.
        foreach (var (shape, color) in Layers[armor])
            pen.Solid(Path(shape), Color.FromHex(color), contour: 3.5f, depth: 1.6f);
    }
}
