/*
 * Expands references inside translated texts, working on the string by repeated search and
 * replacement. TranslateNestedTerms is the entry for both kinds: on request it first resolves
 * plural groups, then swaps quoted keys for their texts. A plural group takes its number from the
 * text before the first blank, and ChooseForm picks among the forms separated by "|". Texts
 * supplies translations and culture, so results depend on the game running on the current thread.
 */
using System.Globalization;

namespace MorvaneWorld.Ui;

public static partial class LocalizationHelper
{
    private const string Quote = "**";
    private const string PluralStart = "{[";
    private const string PluralEnd = "]}";
    private const string PluralValue = "VALUE";

    /// <summary>Limits nesting, because a text may refer to itself.</summary>
    private const int MaxQuotes = 100;

    /// <summary>Replaces references to other texts by those texts.</summary>
    public static string TranslateNestedTerms(string text, bool resolvePlurals)
    {
        // Plurals go first, because the loop below would replace the quoted key inside a group by
        // its whole list of forms.
        if (resolvePlurals)
            text = TranslateNestedPlurals(text);
        // Each pass searches from the beginning, so references within an inserted text are
        // resolved too.
        for (var quotes = 0; text.IndexOf(Quote, StringComparison.Ordinal) is >= 0 and var start; quotes++)
        {
            var end = text.IndexOf(Quote, start + Quote.Length, StringComparison.Ordinal);
            // Stops at a missing closing quote, at an empty key as in "****", or when a hundred
            // replacements were not enough.
            if (end <= start + Quote.Length || quotes == MaxQuotes)
            {
                Log.Error($"Could not resolve nested translation in {text}. Translation aborted.");
                return text;
            }

            var key = text[(start + Quote.Length)..end];
            text = text.Remove(start, end + Quote.Length - start).Insert(start, Texts.Translate(key));
        }

        return text;
    }

    /// <summary>Selects the plural form of a noun after a number: "{[3 **KEY**]}". The number may contain markup.</summary>
    public static string TranslateNestedPlurals(string text)
    {
        var given = text;
        for (var quotes = 0; text.IndexOf(PluralStart, StringComparison.Ordinal) is >= 0 and var start; quotes++)
        {
            var end = text.IndexOf(PluralEnd, start, StringComparison.Ordinal);
            if (end < 0 || quotes == MaxQuotes)
                return Abort();
            var inner = text[(start + PluralStart.Length)..end];
            var blank = inner.AsSpan().IndexOfAny(' ', '\t', '\n');
            // What follows the blank must at least have room for both quotes, four characters.
            if (blank < 0 || inner.Length - blank - 1 < 2 * Quote.Length)
                return given;

            var numberText = inner[..blank];
            // For "3 **KEY**" the blank is at 1, so the term is "KEY". With the forms "VALUE
            // nest|VALUE nests", English gives "3 nests".
            var term = inner[(blank + 1 + Quote.Length)..^Quote.Length];
            if (GetPluralDefiningNumber(numberText) is not { } number || Texts.Translate(term) is not { Length: > 0 } forms)
                return Abort();
            // Keeps the markup around the number; only the decimal point changes.
            var shown = FormatTextOfDecimalNumber(numberText);
            text = text.Remove(start, end + PluralEnd.Length - start).Insert(start, ChooseForm(forms, number).Replace(PluralValue, shown));
        }

        return text;

        string Abort()
        {
            Log.Error($"Could not resolve nested plurals translation in {given}. Translation aborted.");
            return text;
        }
    }

    /// <summary>Converts "VALUE nest|VALUE nests" to "1 nest" or "3 nests".</summary>
    public static string ResolvePlural(string pluralTemplate, float value) =>
        ChooseForm(pluralTemplate, value).Replace(PluralValue, value.ToString(Texts.Culture));

    /// <summary>The last number in a text, or null.</summary>
    public static float? GetPluralDefiningNumber(string textWithNumbers)
    {
        // Scans backwards, so "<b>3</b>" gives 3. Without digits the slice is empty, parsing fails
        // and the result is null.
        var end = textWithNumbers.Length;
        while (end > 0 && !IsPartOfNumber(textWithNumbers[end - 1]))
            end--;
        var start = end;
        while (start > 0 && IsPartOfNumber(textWithNumbers[start - 1]))
            start--;
        return float.TryParse(
            textWithNumbers[start..end].Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : null;

        // The decimal separator depends on the language, so a comma is allowed, too.
        static bool IsPartOfNumber(char c) => char.IsAsciiDigit(c) || c is '.' or ',';
    }

    /// <summary>
    /// Both strings must occur. The ending one is searched only behind the starting one, so they
    /// may be equal.
    /// </summary>
    public static string GetTextBetweenStrings(string text, string startingString, string endingString)
    {
        var start = text.IndexOf(startingString, StringComparison.Ordinal) + startingString.Length;
        return text[start..text.IndexOf(endingString, start, StringComparison.Ordinal)];
    }

    public static string FormatTextOfDecimalNumber(string textNumber) =>
        textNumber.Replace(".", Texts.Translate("COMMON/MEASURE/SEPARATOR"));

    private static string ChooseForm(string forms, float value)
    {
        var all = forms.Split('|');
        // A template with fewer forms than the language has uses its last one: Russian asks for
        // index 2 for 5, but two forms give index 1.
        return all[Math.Min(Plurals.FormFor(Texts.Culture.TwoLetterISOLanguageName, value), all.Length - 1)];
    }
}
