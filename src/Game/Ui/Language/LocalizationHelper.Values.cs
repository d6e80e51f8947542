using System.Globalization;
using System.Text.RegularExpressions;

namespace MorvaneWorld.Ui;

/// <summary>
/// Fills in text templates. A template may contain values ("#0"), formatted parts ("[0{ … }0]"), references to other texts ("**KEY**"),
/// numbers with nouns ("{[#0 **KEY**]}") and global tags ("&lt;&lt;player&gt;&gt;").
/// </summary>
public static partial class LocalizationHelper
{
    public static bool HasReplacementTag(string text) => text.Contains('#');

    /// <summary>Formats a number for the current language, with at most two decimals.</summary>
    public static string ReplaceTag(string text, int index, float replacement) =>
        ReplaceTag(text, index, replacement.ToString("0.##", Texts.Culture));

    public static string ReplaceTag(string text, int index, string replacement) =>
        text.Contains('#')
            ? ValueTag().Replace(text, tag => IndexOf(tag) == index ? replacement : tag.Value)
            : text;

    /// <summary>The index of the first tag in the text, or −1.</summary>
    public static int GetNextTag(string text)
    {
        foreach (Match tag in ValueTag().Matches(text))
        {
            if (IndexOf(tag) is >= 0 and var index)
                return index;
        }

        return -1;
    }

    public static string TryReplaceNextTag(string text, string replacement) =>
        GetNextTag(text) is >= 0 and var index ? ReplaceTag(text, index, replacement) : text;

    public static string TryReplaceAmountTag(string text, string amountText) => ReplaceTag(text, 0, amountText);

    /// <summary>Converts a template with day, month and year to a date format.</summary>
    public static string ConvertToDateTimeFormat(string text) =>
        text.Replace("#0", "dd").Replace("#1", "MM").Replace("#2", "yyyy");

    private static int IndexOf(Match tag) =>
        int.TryParse(tag.Groups[1].ValueSpan, CultureInfo.InvariantCulture, out var index) ? index : -1;

    /// <summary>A value tag with its index. Also matches markup, so that hexadecimal colours in it are skipped.</summary>
    [GeneratedRegex(@"</?[#a-zA-Z][^<>]*>|#(\d+)")]
    private static partial Regex ValueTag();
}
