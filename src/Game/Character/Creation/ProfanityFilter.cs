using System.Text.RegularExpressions;

namespace MorvaneWorld.Character;

/// <summary>Finds offensive words in names of letters and digits, including digits used as letters.</summary>
/// <param name="anywhere">Lower-case words that are refused anywhere in a name.</param>
/// <param name="wholeWords">Lower-case words that are refused only as whole words, because harmless names contain them.</param>
public sealed partial class ProfanityFilter(IReadOnlyList<string> anywhere, IReadOnlyList<string> wholeWords)
{
    private const string LettersOfDigits = "oizeasgtbg";

    public IReadOnlyList<string> FindOffendingWords(string name)
    {
        var spelled = new string([.. name.Select(c => char.IsAsciiDigit(c) ? LettersOfDigits[c - '0'] : char.ToLowerInvariant(c))]);
        var words = Words().Matches(name).Select(match => match.Value.ToLowerInvariant()).Append(spelled).ToHashSet();
        return [.. anywhere.Where(word => spelled.Contains(word, StringComparison.Ordinal)), .. wholeWords.Where(words.Contains)];
    }

    // Names have no spaces, so a word begins at a capital letter or after a digit.
    [GeneratedRegex("[A-Z]+(?![a-z])|[A-Z]?[a-z]+")]
    private static partial Regex Words();
}
