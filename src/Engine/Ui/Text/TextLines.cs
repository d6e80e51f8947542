namespace MorvaneWorld.Engine.Ui;

/// <summary>One line: its glyphs, visible width, ascent and descent.</summary>
internal readonly record struct TextLine(int Start, int End, float Width, float Ascent, float Descent)
{
    public float Height => Ascent + Descent;
}

/// <summary>Breaks shaped text into lines.</summary>
internal static class TextLines
{
    /// <summary>Longer texts are read as a block, where the length of the last line does not matter.</summary>
    private const int MaxEvenLines = 8;

    /// <summary>
    /// Like <see cref="Break"/>, with lines of similar length: as narrow as possible without a further line. Else a single word may stand
    /// alone under a centred text.
    /// </summary>
    public static bool BreakEvenly(ShapedText text, float width, TextStyle style, List<TextLine> lines)
    {
        const int steps = 7;
        if (!Break(text, width, style, lines))
            return false;
        var count = lines.Count;
        if (count is < 2 or > MaxEvenLines)
            return true;
        var low = 0f;
        var high = 0f;
        foreach (var line in lines)
        {
            low += line.Width / count;
            high = Math.Max(high, line.Width + 0.5f);
        }

        for (var i = 0; i < steps && high > low; i++)
        {
            var middle = (low + high) / 2;
            if (Break(text, middle, style, lines) && lines.Count == count)
                high = middle;
            else
                low = middle;
        }

        return Break(text, high, style, lines);
    }

    /// <summary>
    /// Like <see cref="Break"/>, but the last line is at least a third as long as the others, if that needs no further line and breaks no
    /// word. The text is narrowed no more than necessary, so that it fills its box.
    /// </summary>
    public static bool BreakWithLongEnd(ShapedText text, float width, TextStyle style, List<TextLine> lines)
    {
        const float narrowing = 0.96f, shortestEnd = 0.35f;
        if (!Break(text, width, style, lines))
            return false;
        var count = lines.Count;
        // A text is measured without a limit.
        if (count is < 2 or > MaxEvenLines || float.IsInfinity(width))
            return true;
        var narrower = width;
        var fits = true;
        while (fits && lines[^1].Width < shortestEnd * narrower)
        {
            width = narrower;
            narrower *= narrowing;
            fits = Break(text, narrower, style, lines) && lines.Count == count;
        }

        return fits || Break(text, width, style, lines);
    }

    /// <summary>Breaks at spaces, after hyphens and between ideographs. Words are broken only if they are wider than a line.</summary>
    /// <returns>Whether no word had to be broken.</returns>
    public static bool Break(ShapedText text, float width, TextStyle style, List<TextLine> lines)
    {
        var areWordsWhole = true;
        lines.Clear();
        var glyphs = text.Glyphs;
        var start = 0;
        while (start < glyphs.Count)
        {
            var used = 0f;
            var breakAt = -1;
            var breakWidth = 0f;
            var end = start;
            var isForced = false;
            for (; end < glyphs.Count; end++)
            {
                var glyph = glyphs[end];
                if (text.Text[glyph.Index] == '\n')
                {
                    isForced = true;
                    break;
                }

                var isSpace = text.Text[glyph.Index] is ' ' or '\t';
                // Letter spacing after the last character does not count.
                if (!isSpace && used + glyph.Advance - style.LetterSpacing > width + 0.01f && end > start)
                    break;
                used += glyph.Advance;
                if (glyph.CanBreakAfter)
                {
                    breakAt = end + 1;
                    breakWidth = used;
                }
            }

            if (end < glyphs.Count && !isForced)
            {
                if (breakAt > start)
                {
                    end = breakAt;
                    used = breakWidth;
                }
                else
                    areWordsWhole = false;
            }

            lines.Add(Measure(text, start, end, used, style));
            start = isForced ? end + 1 : end;
            if (isForced && start == glyphs.Count)
                lines.Add(Measure(text, end, end, 0f, style));
        }

        return areWordsWhole;
    }

    private static TextLine Measure(ShapedText text, int start, int end, float width, TextStyle style)
    {
        var glyphs = text.Glyphs;
        for (var i = end - 1; i >= start && text.Text[glyphs[i].Index] is ' ' or '\t'; i--)
            width -= glyphs[i].Advance;
        float ascent = 0f, descent = 0f;
        for (var i = start; i < Math.Max(end, Math.Min(start + 1, glyphs.Count)); i++)
        {
            var span = glyphs[i].Span;
            var face = glyphs[i].Span.Face;
            ascent = Math.Max(ascent, span.Size * face.Ascent);
            descent = Math.Max(descent, span.Size * face.Descent);
        }

        var extra = (ascent + descent) * (style.LineHeight - 1f) / 2;
        if (end > start)
            width -= style.LetterSpacing;
        return new TextLine(start, end, Math.Max(0f, width), ascent + extra, descent + extra);
    }
}
