/*
 * Turns a label's text into a flat list of glyphs that TextLines can break at any width without
 * shaping again. Set lets RichText split the markup into plain text and spans; ShapeSpan divides
 * each span into runs of one font, and ShapeRun passes each run to HarfBuzz. CanBreakAfter decides
 * where a line may end. Span starts and glyph indices count characters of Text, so capitals are
 * used only if they keep its length. Set replaces the glyphs, so lines broken earlier must be
 * broken again.
 */
using System.Globalization;
using System.Text;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace MorvaneWorld.Engine.Ui;

/// <summary>Text converted to glyphs with their advances. Line breaking is a separate, cheap step.</summary>
internal sealed class ShapedText
{
    /// <summary>Icons are slightly taller than capital letters.</summary>
    public const float IconHeight = 1.16f;

    public const float IconDrop = 0.22f;

    /// <summary>
    /// IsBeforeUnit rejects words of more than two characters, so a longer unit here needs a higher
    /// limit there.
    /// </summary>
    private static readonly string[] Units = ["%", "m", "km", "cm", "kg", "g", "KB", "MB", "GB", "XP"];

    /// <summary>
    /// One buffer per thread, reused for all runs. An initializer would run on one thread only, so
    /// ShapeRun creates it on first use.
    /// </summary>
    [ThreadStatic]
    private static Buffer? buffer;

    private readonly StringBuilder plain = new();
    /// <summary>
    /// Kept between calls and replaced only when the face or size changes.
    /// </summary>
    private TextSpan? first;
    private readonly List<(int Start, TextSpan Span)> spans = [];

    public string Text { get; private set; } = "";

    public List<Glyph> Glyphs { get; } = [];

    public void Set(string text, TextStyle style, bool hasMarks, Fonts fonts, Func<string, Sprite?> findIcon)
    {
        var face = fonts.Get(style.Font);
        if (first is null || first.Face != face || first.Size != style.Size)
            first = new TextSpan { Face = face, Size = style.Size };
        RichText.Read(text, first, hasMarks, fonts, findIcon, plain, spans);
        Text = plain.Length == text.Length && plain.Equals(text) ? text : plain.ToString();
        // Not by the system's language: in Turkish, the capital of "i" has a dot.
        if (style.Capitals)
            Text = Text.ToUpperInvariant().Replace('ß', 'ẞ') is var upper && upper.Length == Text.Length ? upper : Text;
        Glyphs.Clear();
        for (var i = 0; i < spans.Count; i++)
        {
            var (start, span) = spans[i];
            var end = i + 1 < spans.Count ? spans[i + 1].Start : Text.Length;
            // Skips the empty span that a tag at the end leaves. Letter spacing grows with the
            // span: 2 at a style size of 20 becomes 3 in a span of size 30.
            if (start < end)
                ShapeSpan(start, end, span, style.LetterSpacing * span.Size / style.Size);
        }
    }

    /// <summary>Splits a span where a substitute font is needed or a line ends.</summary>
    private void ShapeSpan(int start, int end, TextSpan span, float letterSpacing)
    {
        if (span.Icon is { } icon)
        {
            // The width follows from the fixed height: at size 20, an icon twice as wide as high
            // gets 1.16 * 20 * 2 = 46.4, plus 1.6 of space. An icon without height counts as one
            // em wide.
            var width = icon.Size.Y > 0 ? IconHeight * span.Size * icon.Size.X / icon.Size.Y : span.Size;
            Glyphs.Add(new Glyph(0, width + span.Size * 0.08f, 0, 0, start, span, span.Face, CanBreakAfter: false));
            return;
        }

        var runStart = start;
        FontFace? runFace = null;
        for (var i = start; i < end;)
        {
            var length = char.IsHighSurrogate(Text[i]) && i + 1 < end ? 2 : 1;
            var character = length == 2 ? char.ConvertToUtf32(Text[i], Text[i + 1]) : Text[i];
            // Spaces and combining marks use the same font as their neighbours.
            var face = runFace is not null && (character <= ' ' || IsJoined(Text, i)) ? runFace : Fonts.For(span.Face, character) ?? span.Face;
            // A line end takes the font of the run before it, so it needs its own test to end that
            // run. The first character starts a run because runFace is still null.
            if (face != runFace || character == '\n')
            {
                if (runFace is not null && runStart < i)
                    ShapeRun(runStart, i, span, runFace, letterSpacing);
                runStart = i;
                runFace = face;
            }

            if (character == '\n')
            {
                // A glyph without width, by whose index TextLines.Break recognises the forced line
                // end. The character after it chooses its font afresh.
                Glyphs.Add(new Glyph(0, 0, 0, 0, i, span, face, CanBreakAfter: true));
                runStart = i + 1;
                runFace = null;
            }

            i += length;
        }

        if (runFace is not null && runStart < end)
            ShapeRun(runStart, end, span, runFace, letterSpacing);
    }

    /// <summary>
    /// Keeping these in the run lets HarfBuzz shape them together with their base character.
    /// </summary>
    private static bool IsJoined(string text, int index) =>
        CharUnicodeInfo.GetUnicodeCategory(text, index)
            is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format;

    private void ShapeRun(int start, int end, TextSpan span, FontFace face, float letterSpacing)
    {
        buffer ??= new Buffer();
        buffer.ClearContents();
        // Passing the whole text with a range makes the clusters indices into Text, not into the
        // run.
        buffer.AddUtf16(Text.AsSpan(), start, end - start);
        buffer.GuessSegmentProperties();
        // Only left-to-right text is supported.
        buffer.Direction = Direction.LeftToRight;
        face.Shaping.Shape(buffer);
        // Converts font units to the span's size: with 1000 units per em and size 20, an advance
        // of 500 becomes 10.
        var factor = span.Size / face.UnitsPerEm;
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
        {
            var index = (int)infos[i].Cluster;
            // Glyphs with the same cluster belong together, such as a letter and its accent. Only
            // the last one gets letter spacing and may end a line, so nothing separates them.
            var isLast = i + 1 == infos.Length || infos[i + 1].Cluster != infos[i].Cluster;
            // After shaping, Codepoint holds a glyph id, no longer a character.
            Glyphs.Add(new Glyph(
                (ushort)infos[i].Codepoint,
                places[i].XAdvance * factor + (isLast ? letterSpacing : 0f),
                places[i].XOffset * factor,
                places[i].YOffset * factor,
                index,
                span,
                face,
                isLast && CanBreakAfter(index)));
        }
    }

    private bool CanBreakAfter(int index)
    {
        var character = Text[index];
        if (character == ' ' && IsBeforeUnit(index))
            return false;
        // A hyphen or slash needs a letter or digit before it and a letter after it: "well-known"
        // may break, "-5" and "3/4" may not.
        if (character is ' ' or '\t' or '-' or '–' or '—' or '\u200B' or '/')
            return character is not ('-' or '/')
                || index > 0 && char.IsLetterOrDigit(Text[index - 1]) && index + 1 < Text.Length && char.IsLetter(Text[index + 1]);
        // In "「日本」", a line may end only after 日: 「 must not end a line and 」 must not begin one.
        // The length checes keep the look at the next character inside the text.
        return IsIdeographic(character) && index + 1 < Text.Length && !IsClosing(Text[index + 1])
            || index + 1 < Text.Length && IsIdeographic(Text[index + 1]) && !IsClosing(Text[index + 1]) && !IsOpening(character);
    }

    /// <summary>Whether the space is between a number and its unit or icon, which stay on one line: "50 %" or "1.4 m".</summary>
    private bool IsBeforeUnit(int space)
    {
        if (space > 0 && space + 1 < Text.Length && char.IsDigit(Text[space - 1]) && Text[space + 1] == RichText.Picture)
            return true;
        // Collects the word after the space: "5 km/h" gives "km" and stays together, "3 men" gives
        // "men" and may break. Case is ignored, as the text may already be in capitals.
        var end = space + 1;
        while (end < Text.Length && (char.IsLetter(Text[end]) || Text[end] == '%'))
            end++;
        var word = Text.AsSpan(space + 1, end - space - 1);
        if (word.Length is 0 or > 2 || space == 0 || !char.IsDigit(Text[space - 1]))
            return false;
        foreach (var unit in Units)
        {
            if (word.Equals(unit, StringComparison.OrdinalIgnoreCase))
                return true;
        }

        return false;
    }

    /// <summary>
    /// Includes kana. '、' and '。' lie outside the ranges and are added so that a line may end after
    /// them.
    /// </summary>
    private static bool IsIdeographic(char c) =>
        c is >= '\u3040' and <= '\u30FF' or >= '\u3400' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or '、' or '。';

    /// <summary>Punctuation and small kana that must not begin a line.</summary>
    private static bool IsClosing(char c) => "、。，．」』）】〕！？ー・ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.!?:;)".Contains(c);

    /// <summary>
    /// Brackets that must not be left at the end of a line when an ideograph follows.
    /// </summary>
    private static bool IsOpening(char c) => "「『（【〔(".Contains(c);
}

/// <param name="Index">Index of its character in the text.</param>
internal readonly record struct Glyph(
    ushort Id, float Advance, float OffsetX, float OffsetY, int Index, TextSpan Span, FontFace Face, bool CanBreakAfter);
