/*
 * Checks the texts of each language against the English ones and against their own markup, then
 * the item descriptions against the effects in data. CheckTemplates needs texts and data to be
 * filled before, and throws if there is no "en" folder. The patterns at the end take the texts
 * apart for it. Fault finds the file and key of a text by its string instance, so the very strings
 * from texts must be passed on, not changed copies.
 */
using System.Text.RegularExpressions;

namespace MorvaneWorld.Tests.Content.Data;

internal sealed partial class DataCheck
{
    /// <summary>All languages must have the same keys and placeholders.</summary>
    private void CheckTemplates()
    {
        var english = texts["en"];
        // English is compared with itself too: the comparisons pass trivially, but the checks of
        // markup, quoted keys and identifiers still apply to it.
        foreach (var (language, ofLanguage) in texts)
        {
            foreach (var (key, text) in english)
                if (!ofLanguage.ContainsKey(key))
                    Fault(text, $"has no counterpart in \"{language}\"");
            foreach (var (key, text) in ofLanguage)
            {
                if (!english.TryGetValue(key, out var original))
                {
                    Fault(text, "has no English counterpart");
                    // Without an English text there is nothing to compare with, so the other
                    // checks are skipped for this key.
                    continue;
                }

                // Sets are compared, so a translation may reorder or repeat values: "#1 #0 #1"
                // matches "#0 #1".
                if (!Values(text).SetEquals(Values(original)))
                    Fault(text, "shows other values than the English text");
                if (Brackets().Count(text) != Brackets().Count(original))
                    Fault(text, "highlights other places than the English text");
                // Splitting at n markers gives n + 1 pieces, so an even number means an unpaired
                // marker: "a **b** c" gives 3 and passes, "a **b" gives 2.
                if (text.Count(c => c == '{') != text.Count(c => c == '}') || text.Split("**").Length % 2 == 0)
                    Fault(text, "does not close what it opens");
                // Text between two ** markers is the key of another text, which must exist in the
                // same language.
                foreach (Match nested in Nested().Matches(text))
                    if (!ofLanguage.ContainsKey(nested.Groups[1].Value))
                        Fault(text, $"quotes {nested.Groups[1].Value}, which is missing");
                // Two forms mean exactly one "|" in the text.
                if (text.Contains("VALUE") && text.Split('|').Length != 2)
                    Fault(text, "needs a form for one and a form for many");
                if (ContainsIdentifier(text))
                    Fault(text, "contains an identifier");
            }
        }

        // Descriptions may contain only placeholders that the item's effects replace.
        foreach (var skill in data.Skills)
            Filled(skill, "SKILLS/DESCRIPTION/", data.SkillEffects.Count(row => row.ItemId == skill.Id));
        foreach (var potion in data.Potions)
            Filled(potion, "ITEMS/DESCRIPTIONS/POTIONS/", data.PotionEffects.Count(row => row.ItemId == potion.Id));
        foreach (var oil in data.Oils)
            Filled(oil, "ITEMS/DESCRIPTIONS/OILS/", data.OilEffects.Count(row => row.ItemId == oil.Id));
        foreach (var sword in data.Swords)
            Filled(sword, "ITEMS/DESCRIPTIONS/SWORDS/", data.SwordEffects.Count(row => row.ItemId == sword.Id));
        foreach (var armor in data.Armors)
            Filled(armor, "ITEMS/DESCRIPTIONS/ARMORS/", data.ArmorEffects.Count(row => row.ItemId == armor.Id));
        // Bombs are counted by their damage types, through BombId instead of ItemId.
        foreach (var bomb in data.Bombs)
            Filled(bomb, "ITEMS/DESCRIPTIONS/BOMBS/", data.BombDamageTypes.Count(row => row.BombId == bomb.Id));
    }

    /// <summary>
    /// Placeholders count from 0, so with two effects #0 and #1 pass and #2 is reported. Only
    /// English is read, since CheckTemplates holds the other languages to the same values. A
    /// missing text counts as empty and passes here.
    /// </summary>
    private void Filled(MorvaneWorld.Protocol.StaticData.Container.StandardItem row, string prefix, int count)
    {
        var text = texts["en"].GetValueOrDefault(prefix + row.Slug.ToUpperInvariant(), "");
        if (Values(text).Any(tag => int.Parse(tag[1..]) >= count))
            Fault(row, "has a description that shows more values than there are");
    }

    /// <summary>Finds text that was changed by mistake when something was renamed in the code.</summary>
    public static bool ContainsIdentifier(string text) => Identifier().IsMatch(NotDisplayed().Replace(text, " ").Replace("OpenStreetMap", ""));

    private static HashSet<string> Values(string text) => [.. Value().Matches(text).Select(match => match.Value)];

    [GeneratedRegex(@"#\d+")]
    private static partial Regex Value();

    [GeneratedRegex(@"\[\d+\{")]
    private static partial Regex Brackets();

    /// <summary>
    /// The lazy match ends at the nearest marker, so "**A** and **B**" yields A and B, not one long
    /// key.
    /// </summary>
    [GeneratedRegex(@"\*\*(.+?)\*\*")]
    private static partial Regex Nested();

    /// <summary>
    /// Matches a small letter before a capital, as in "itemId", an underscore or "()".
    /// ContainsIdentifier first replaces tags and quoted keys by a space, so that the letters
    /// around them don't join into a false match.
    /// </summary>
    [GeneratedRegex(@"\p{Ll}\p{Lu}|_|\(\)")]
    private static partial Regex Identifier();

    /// <summary>Tags like icons, and other texts that are inserted.</summary>
    [GeneratedRegex(@"<[^>]*>|\*\*.+?\*\*")]
    private static partial Regex NotDisplayed();
}
