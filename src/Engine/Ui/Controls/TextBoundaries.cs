namespace MorvaneWorld.Engine.Ui;

/// <summary>Finds the positions in a text between which the caret moves.</summary>
internal static class TextBoundaries
{
    /// <summary>The position before the previous character. Surrogate pairs are not split.</summary>
    public static int Previous(string text, int at) => at > 1 && char.IsLowSurrogate(text[at - 1]) ? at - 2 : Math.Max(0, at - 1);

    /// <summary>The position after the next character. Surrogate pairs are not split.</summary>
    public static int Next(string text, int at) =>
        at + 1 < text.Length && char.IsHighSurrogate(text[at]) ? at + 2 : Math.Min(text.Length, at + 1);

    public static int WordStart(string text, int at)
    {
        at = Math.Clamp(at, 0, text.Length);
        while (at > 0 && at < text.Length && !char.IsLetterOrDigit(text[at]))
            at--;
        while (at > 0 && char.IsLetterOrDigit(text[at - 1]))
            at--;
        return at;
    }

    public static int WordEnd(string text, int at)
    {
        at = Math.Clamp(at, 0, text.Length);
        while (at < text.Length && char.IsLetterOrDigit(text[at]))
            at++;
        return at;
    }
}
