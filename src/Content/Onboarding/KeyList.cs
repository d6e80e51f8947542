/*
 * Builds the two lists of keys for the onboarding, one for the map and one for a fight. Each line
 * pairs key symbols with a text about their use, both taken from numbered translations, while the
 * menu's lines take their keys from the bottom menu's own table.
 */
using MorvaneWorld.Content.Hud;
using MorvaneWorld.Hud;

namespace MorvaneWorld.Content.Onboarding;

/// <summary>The onboarding pages that list the keys.</summary>
internal static class KeyList
{
    private const float LineGap = 10f;

    public static Column Map() => Column(
        18,
        Group("MAP", keysWidth: 280, lines: 6),
        Divider(),
        Menu()).Named("Keys on the map");

    public static Column Fight() => Column(
        LineGap,
        Group("FIGHT", keysWidth: 345, lines: 4),
        Section(Translate("ANYWHERE_TITLE")),
        Group("ANYWHERE", keysWidth: 345, lines: 4)).Named("Keys in a fight");

    /// <summary>
    /// Lines count from 1. For "MAP", the first reads MAP_KEYS_1 and MAP_USE_1, and a key text such
    /// as "A, B" becomes two symbols. The number of lines must match the translations.
    /// </summary>
    private static Column Group(string term, float keysWidth, int lines) => Column(LineGap).Holds(Enumerable.Range(1, lines).Select(line =>
        Line(Translate($"{term}_KEYS_{line}").Split(", "), keysWidth, Translate($"{term}_USE_{line}"))));

    private static Row Line(string[] keys, float keysWidth, string use) =>
        Row(Gap, Row(8).Holds(keys.Select(InlineKey)).Width(keysWidth), Text(use).Grow());

    private static Grid Menu()
    {
        var lines = new List<Row>();
        // The key of the menu itself comes first, before those of its pages.
        foreach (var (key, term) in BottomMenuTemplate.PageKeys.Prepend((BottomMenu.MenuKey, "UI/PANELS/FTUX/MENU")))
            lines.Add(Row(LineGap, InlineKey(key.ToString()), Text(Texts.Translate(term)).OneLine().ShrinkTo(32).Grow()));
        // Only where all three pages are visible do they have room for the last one, which begins a fourth row.
        return Grid(3, LineGap).Holds(lines).With(new WidthListener(_ => lines[^1].Object.ActiveSelf = Host.Current.Screen.Widening >= 3));
    }

    private static string Translate(string term) => Texts.Translate($"UI/PANELS/FTUX/{term}");
}
