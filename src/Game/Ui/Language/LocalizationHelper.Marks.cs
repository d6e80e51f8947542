using System.Globalization;
using System.Text.RegularExpressions;
using MorvaneWorld.Data;
using MorvaneWorld.Story;

namespace MorvaneWorld.Ui;

public static partial class LocalizationHelper
{
    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(text))]
    public static string? ReplaceBrackets(string? text, int index, string? startingBracketReplacement, string? endingBracketReplacement) =>
        text?.Replace($"[{index}{{", startingBracketReplacement ?? "").Replace($"}}{index}]", endingBracketReplacement ?? "");

    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(text))]
    public static string? ReplaceBrackets(string? text, BracketFormatter formatter) => formatter.Color is { } color
        ? ReplaceBrackets(text, formatter.ID, $"<color=#{Hex(color)}>{formatter.Open}", $"{formatter.Close}</color>")
        : ReplaceBrackets(text, formatter.ID, formatter.Open, formatter.Close);

    public static string ReplaceFormatters(string text, IEnumerable<BracketFormatter> formatters) =>
        formatters.Aggregate(text, (marked, formatter) => ReplaceBrackets(marked, formatter));

    public static bool ContainsGlobalTag(string? text) =>
        !string.IsNullOrEmpty(text) && (text.Contains("<<") || text.Contains(">>"));

    public static string ReplacePlayerTag(string text, string playerName) => text.Replace("<<player>>", WithoutMarks(playerName));

    /// <summary>Names and texts from outside must not bring marks along.</summary>
    public static string WithoutMarks(string outside) => outside.Replace('<', '‹');

    /// <summary>The first curse in the text becomes the one that the story has chosen.</summary>
    public static string ReplaceCurse(string text, IFactDatabaseModule factDatabase)
    {
        var tag = CurseTag().Match(text);
        if (!tag.Success)
            return text;
        var key = $"COMMON/{tag.Groups[1].Value}_{factDatabase.GetFact(FactDatabaseKeys.CURSE_WORD)}".ToUpperInvariant();
        return text.Remove(tag.Index, tag.Length).Insert(tag.Index, Texts.Translate(key));
    }

    /// <summary>Name and number of an item that the player owns, or nothing.</summary>
    public static string ReplaceInventory(string text, IReadOnlyCollection<CountableItem<Item>> ownedItems) =>
        ItemCountTag().Replace(text, tag =>
            int.TryParse(tag.Groups[1].ValueSpan, CultureInfo.InvariantCulture, out var id)
            && ownedItems.FirstOrDefault(stack => stack.Item.Id == id) is { } owned
                ? $"{owned.Item.Name} {owned.Countable.Quantity}"
                : "");

    private static string Hex(Engine.Drawing.Color color) => $"{Byte(color.R):X2}{Byte(color.G):X2}{Byte(color.B):X2}";

    private static byte Byte(float channel) => (byte)Math.Round(Math.Clamp(channel, 0, 1) * 255);

    [GeneratedRegex("<<(curse.*?)>>")]
    private static partial Regex CurseTag();

    [GeneratedRegex("<<invCnt:([0-9]+)>>")]
    private static partial Regex ItemCountTag();
}
