/*
 * Works on localization keys and paths and produces names for display. Numbers, ranks and language
 * codes outside the known ones give an empty text instead of an error. TransformTermForGender cuts
 * the last two characters before adding the suffix, so the key must already end in one: "A_M"
 * becomes "A_F" for a female.
 */
namespace MorvaneWorld.Ui;

public static partial class LocalizationHelper
{
    /// <summary>
    /// Codes are matched with exact case, and one without an entry here is shown with an empty
    /// name.
    /// </summary>
    private static readonly Dictionary<string, string> LanguageTerms = new()
    {
        ["en"] = "UI/LANGUAGE/ENGLISH",
        ["pl"] = "UI/LANGUAGE/POLISH",
        ["de"] = "UI/LANGUAGE/GERMAN",
        ["es"] = "UI/LANGUAGE/SPANISH",
        ["it"] = "UI/LANGUAGE/ITALIAN",
        ["fr"] = "UI/LANGUAGE/FRENCH",
        ["ru"] = "UI/LANGUAGE/RUSSIAN",
        ["pt-BR"] = "UI/LANGUAGE/PORTUGUESE_BR",
        ["ja"] = "UI/LANGUAGE/JAPANESE",
    };

    /// <summary>Adds "_M" or "_F" to a localization key whose text depends on the gender.</summary>
    public static string TransformTermForGender(string term, Gender gender) =>
        term[..^"_M".Length] + (gender == Gender.Female ? "_F" : "_M");

    public static bool IsMaleVersion(string term) => term.EndsWith("_M", StringComparison.Ordinal);

    public static bool IsFemaleVersion(string term) => term.EndsWith("_F", StringComparison.Ordinal);

    /// <summary>Replaces the two-letter language code after the prefix.</summary>
    public static string ReplaceLanguageCodeInPath(string path, string codePrefix, string newLanguageCode)
    {
        // Only the first match changes: with prefix "Voice/" and code "pl", "Voice/en/a" loses
        // eight characters and becomes "Voice/pl/a". At least two characters must follow the
        // prefix, or Remove throws.
        var start = path.IndexOf(codePrefix, StringComparison.Ordinal);
        return start < 0 ? path : path.Remove(start, codePrefix.Length + 2).Insert(start, codePrefix + newLanguageCode);
    }

    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(str))]
    public static string? FirstLetterToUpper(string? str) =>
        string.IsNullOrEmpty(str) ? str : char.ToUpper(str[0], Texts.Culture) + str[1..];

    public static string GetRomanNumber(int number) => number switch
    {
        1 => "I",
        2 => "II",
        3 => "III",
        4 => "IV",
        5 => "V",
        _ => "",
    };

    /// <summary>
    /// The number of the rank is part of the key, so renumbering the enum selects other texts.
    /// </summary>
    public static string GetRankName(MorvaneRankType rankType) =>
        rankType is >= MorvaneRankType.Novice and <= MorvaneRankType.Legend
            ? Texts.Translate($"UI/PANELS/PATH/NEW_RANK_NAME_{(int)rankType}")
            : "";

    public static string GetLocalizedLanguageName(string languageCode) =>
        LanguageTerms.TryGetValue(languageCode, out var term) ? Texts.Translate(term) : "";
}
