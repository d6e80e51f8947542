/*
 * Draws the print a creature leaves, as one solid shape over a soft glow of the same colour. Draw
 * splits the name into an optional highlight mark, which only sets the colour, and a slug, which
 * selects the outline from Kinds. "highlighted_gravegnaw", for example, gives the bare foot in
 * orange.
 */
using static MorvaneWorld.Content.Icons.IconPen;

namespace MorvaneWorld.Content.Icons;

/// <summary>Footprints of monsters and people, pointing up. Pale, or orange if the name starts with "highlighted_".</summary>
internal static class FootprintIcons
{
    private const string Highlighted = "highlighted_";

    private const string Boot = "M50 6 C70 6 72 34 64 60 L38 60 C28 34 30 6 50 6 Z M38 68 L64 68 C66 100 36 100 38 68 Z";
    private const string Hoof = "M46 8 C22 28 14 70 26 82 C38 88 46 78 46 66 Z M54 8 C78 28 86 70 74 82 C62 88 54 78 54 66 Z";
    private const string Talons = "M50 2 L58 54 L90 22 L66 72 L54 82 L50 98 L46 82 L34 72 L10 22 L42 54 Z";
    private const string Pricks = "M22 8 L34 34 L20 38 Z M78 14 L80 44 L66 40 Z M12 54 L36 70 L24 80 Z M88 60 L76 88 L64 76 Z";

    private const string BareFoot =
        "M34 34 C50 24 74 32 72 50 C70 66 64 72 62 86 C58 100 38 98 38 84 C44 66 26 56 34 34 Z " +
        "M34 4 L44 24 L30 28 Z M54 4 L59 23 L48 22 Z M74 10 L73 30 L63 25 Z";

    /// <summary>
    /// Searched from the top, so a slug listed twice would take the first outline.
    /// </summary>
    private static readonly (string Outline, string[] Monsters)[] Kinds =
    [
        (Boot, ["boot", "pale_tenant", "rain_widow", "toll_keeper"]),
        (Hoof, ["thornback_sow"]),
        (Talons, ["gutterdrake", "kilnback"]),
        (Pricks, ["cellar_clicker", "loomspinner"]),
        (BareFoot, ["gravegnaw", "bellwretch", "sexton_maw", "bridge_lout", "mossjaw", "grandfather_hill"]),
    ];

    /// <summary>Unlisted monsters have paws.</summary>
    public static void Draw(IconPen pen, string name)
    {
        var isHighlighted = name.StartsWith(Highlighted, StringComparison.Ordinal);
        var slug = isHighlighted ? name[Highlighted.Length..] : name;
        // Without a match Array.Find returns the default tuple, whose Outline is null despite its
        // type. That null is what selects the paw below, so the check there has to stay.
        var outline = Array.Find(Kinds, kind => kind.Monsters.Contains(slug)).Outline;
        var color = isHighlighted ? Palette.EmberLit : Palette.Frost.Lighter(0.35f);
        pen.Glow(50, 50, 50, color.WithAlpha(0.35f));
        pen.Within(8, 6, 84, () => pen.Solid(outline is null ? Emblems.Get("paw") : Path(outline), color, contour: 6, depth: 3));
    }
}
