using System.Globalization;

namespace MorvaneWorld.Core;

public static class TextExtensions
{
    /// <summary>Splits a text at a separator. Text after the last separator is omitted.</summary>
    public static List<string> Substrings(this string? source, char split) =>
        source is null ? [] : [.. source.Split(split)[..^1]];

    public static string ReplaceFirst(this string text, string search, string replace) =>
        text.IndexOf(search, StringComparison.Ordinal) is >= 0 and var at
            ? string.Concat(text.AsSpan(0, at), replace, text.AsSpan(at + search.Length))
            : text;

    /// <summary>Splits a text into lines, for line endings of any system.</summary>
    public static IEnumerable<string> SplitToLines(this string? input)
    {
        using var reader = new StringReader(input ?? "");
        while (reader.ReadLine() is { } line)
            yield return line;
    }

    /// <summary>Splits a text after each delimiter. The delimiters are kept.</summary>
    public static List<string> SplitAndKeep(this string s, params string[] delimiters)
    {
        List<string> pieces = [s];
        foreach (var delimiter in delimiters)
        {
            for (var i = 0; i < pieces.Count; i++)
            {
                var end = pieces[i].IndexOf(delimiter, StringComparison.Ordinal) + delimiter.Length;
                if (end < delimiter.Length || end >= pieces[i].Length)
                    continue;
                pieces.Insert(i + 1, pieces[i][end..]);
                pieces[i] = pieces[i][..end];
            }
        }

        return pieces;
    }

    /// <summary>
    /// Splits a text into plain parts and marked ones, such as "{{img=…}}", in order. A mark without an end includes the rest of the text.
    /// </summary>
    public static void SplitBetween(this string s, string firstDelimiter, string lastDelimiter, List<string> texts)
    {
        ArgumentException.ThrowIfNullOrEmpty(s);
        ArgumentException.ThrowIfNullOrEmpty(firstDelimiter);
        ArgumentException.ThrowIfNullOrEmpty(lastDelimiter);
        texts.Clear();
        for (var at = 0; at < s.Length;)
        {
            var start = s.IndexOf(firstDelimiter, at, StringComparison.Ordinal);
            if (start < 0)
                start = s.Length;
            if (start > at)
                texts.Add(s[at..start]);
            if (start == s.Length)
                return;
            var end = s.IndexOf(lastDelimiter, start + firstDelimiter.Length, StringComparison.Ordinal);
            at = end < 0 ? s.Length : end + lastDelimiter.Length;
            texts.Add(s[start..at]);
        }
    }

    /// <summary>Converts a title to a part of a URL: "The Old Mill!" becomes "the-old-mill".</summary>
    public static string Slugify(this string input)
    {
        ArgumentException.ThrowIfNullOrEmpty(input);
        return string.Concat(input.Where(c => char.IsLetterOrDigit(c) || c == ' ').Select(c => c == ' ' ? '-' : char.ToLowerInvariant(c)));
    }

    /// <summary>Parses "(1, 2.5, -3)", with or without parentheses.</summary>
    public static Vector3? StringToVector3(this string text)
    {
        if (text.StartsWith('(') && text.EndsWith(')'))
            text = text[1..^1];
        var parts = text.Split(',');
        return parts.Length == 3 && Read(parts[0], out var x) && Read(parts[1], out var y) && Read(parts[2], out var z)
            ? new Vector3(x, y, z)
            : null;

        static bool Read(string part, out float value) =>
            float.TryParse(part, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
    }
}
