using System.Globalization;
using System.Text.RegularExpressions;

namespace MorvaneWorld.Story;

/// <summary>Replaces tags in story texts by values from the facts and the inventory.</summary>
public static partial class StoryTextTags
{
    /// <summary>Replaces the first curse tag by the curse that is selected by a fact.</summary>
    public static string ReplaceCurse(string text, IFactDatabaseModule factDatabase)
    {
        var tag = CurseTag().Match(text);
        if (!tag.Success)
            return text;
        var key = $"COMMON/{tag.Groups[1].Value}_{factDatabase.GetFact(FactDatabaseKeys.CURSE_WORD)}".ToUpperInvariant();
        return text.Remove(tag.Index, tag.Length).Insert(tag.Index, Texts.Translate(key));
    }

    /// <summary>Replaces the tag by the name and amount of an item, or by an empty text if the player does not own it.</summary>
    public static string ReplaceInventory(string text, IReadOnlyCollection<CountableItem<Item>> ownedItems) =>
        ItemCountTag().Replace(text, tag =>
            int.TryParse(tag.Groups[1].ValueSpan, CultureInfo.InvariantCulture, out var id)
            && ownedItems.FirstOrDefault(stack => stack.Item.Id == id) is { } owned
                ? $"{owned.Item.Name} {owned.Countable.Quantity}"
                : "");

    [GeneratedRegex("<<(curse.*?)>>")]
    private static partial Regex CurseTag();

    [GeneratedRegex("<<invCnt:([0-9]+)>>")]
    private static partial Regex ItemCountTag();
}
