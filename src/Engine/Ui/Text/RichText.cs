/*
 * Turns a label's markup into a plain text and a list of spans that say from which position a
 * style applies. ShapedText.Set calls Read, which hands what stands between a '<' and the next '>'
 * to the local Follow. Close, Icon and Apply interpret the tag, and Begin records the resulting
 * span. These steps share plain, spans, open and current, so a refused tag must leave all four
 * unchanged; its characters are then copied as text. The caller owns plain and spans, and Read
 * clears them first.
 */
using System.Globalization;
using System.Text;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Ui;

/// <summary>Parses the markup of labels. Unknown tags are shown as text.</summary>
internal static class RichText
{
    /// <summary>Placeholder for an icon in the plain text.</summary>
    public const char Picture = '\uFFFC';

    /// <summary>
    /// Values have no '#', while a hex colour in markup needs one: "color=red" is looked up here,
    /// "color=#FF0000" is not.
    /// </summary>
    private static readonly Dictionary<string, string> ColorNames = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = "FFFFFF",
        ["black"] = "000000",
        ["red"] = "FF0000",
        ["green"] = "008000",
        ["blue"] = "0000FF",
        ["yellow"] = "FFEB04",
        ["orange"] = "FF8000",
        ["purple"] = "A020F0",
        ["grey"] = "808080",
        ["gray"] = "808080",
    };

    /// <summary>Splits a text into its plain text and the spans with their start positions.</summary>
    public static void Read(
        string text, TextSpan first, bool hasMarks, Fonts fonts, Func<string, Sprite?> findIcon, StringBuilder plain,
        List<(int Start, TextSpan Span)> spans)
    {
        plain.Clear();
        spans.Clear();
        spans.Add((0, first));
        if (!hasMarks || !text.Contains('<'))
        {
            plain.Append(text);
            return;
        }

        // Each entry keeps the span from before its tag, so closing restores that style whatever
        // the tag changed.
        var open = new List<(string Name, TextSpan Before)>();
        var current = first;
        for (var i = 0; i < text.Length;)
        {
            // Without a '>' the '<' is text. After a refused tag only the '<' is copied and
            // reading goes on right behind it, so in "a < b <u>c" the first '<' stays text and
            // "<u>" still works.
            var end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            if (end >= 0 && Follow(text.AsSpan(i + 1, end - i - 1)))
                i = end + 1;
            else
                plain.Append(text[i++]);
        }

        bool Follow(ReadOnlySpan<char> mark)
        {
            if (mark is "br" or "br/")
            {
                plain.Append('\n');
                return true;
            }

            if (mark.StartsWith("/"))
                return Close(mark[1..].ToString());
            // An icon gets a span of its own over one placeholder character, then the surrounding
            // style resumes. An unknown icon goes on to Apply, which refuses it, so the tag
            // appears as text.
            if (mark.StartsWith("sprite") && Icon(mark, current, findIcon) is { } icon)
            {
                Begin(icon);
                plain.Append(Picture);
                Begin(current);
                return true;
            }

            if (!Apply(mark, current, first, fonts, out var next, out var name))
                return false;
            open.Add((name, current));
            Begin(current = next);
            return true;
        }

        // Also closes the tags inside it that are still open.
        bool Close(string name)
        {
            // In "<b><u>x</b>y</u>", "</b>" ends both styles; "</u>" then finds no entry and is
            // shown as text.
            var at = open.FindLastIndex(entry => entry.Name == name);
            if (at < 0)
                return false;
            Begin(current = open[at].Before);
            open.RemoveRange(at, open.Count - at);
            return true;
        }

        void Begin(TextSpan span)
        {
            // Replaces a span that has no characters yet, so the starts strictly increase:
            // "<b><u>x" leaves one span at 0, both bold and underlined. Only the last span can
            // stay empty, when a tag ends the text.
            if (spans[^1].Start == plain.Length)
                spans[^1] = (plain.Length, span);
            else
                spans.Add((plain.Length, span));
        }
    }

    /// <summary>
    /// Changes a copy of the current span, so nested tags add up. A known name with an unusable
    /// value, such as "size=0" or an unknown font, reaches the default case and is refused.
    /// </summary>
    private static bool Apply(ReadOnlySpan<char> mark, TextSpan current, TextSpan first, Fonts fonts, out TextSpan next, out string name)
    {
        var equals = mark.IndexOf('=');
        name = (equals < 0 ? mark : mark[..equals]).ToString();
        var value = equals < 0 ? default : mark[(equals + 1)..].Trim('"');
        next = current;
        switch (name)
        {
            case "b" when equals < 0:
                next = current with { Face = current.Face.Bold };
                return true;
            case "s" when equals < 0:
                next = current with { IsStruck = true };
                return true;
            case "u" when equals < 0:
                next = current with { IsUnderlined = true };
                return true;
            case "size" when Size(value, current.Size, first.Size) is { } size:
                next = current with { Size = size };
                return true;
            case "color" when ColorOf(value) is { } color:
                next = current with { Color = color };
                return true;
            case "voffset" when value.EndsWith("em") && Number(value[..^2]) is { } rise:
                next = current with { Rise = rise };
                return true;
            case "font" when fonts.Find(value.ToString()) is { } face:
                next = current with { Face = face };
                return true;
            case "link" when !value.IsEmpty:
                next = current with { Link = value.ToString() };
                return true;
            default:
                if (!mark.StartsWith("#") || ColorOf(mark) is not { } short_)
                    return false;
                // Stored under this name so that "</color>" closes the short form too.
                name = "color";
                next = current with { Color = short_ };
                return true;
        }
    }

    /// <summary>
    /// Percentages refer to the label's own size, signed numbers to the surrounding text. With a
    /// first size of 20 and a current size of 30, "50%" gives 10 and "+4" gives 34. Results of zero
    /// or less give null.
    /// </summary>
    private static float? Size(ReadOnlySpan<char> value, float current, float first)
    {
        if (value.EndsWith("%"))
            return Number(value[..^1]) is { } percent and > 0 ? first * percent / 100 : null;
        if (Number(value) is not { } number)
            return null;
        var size = value[0] is '+' or '-' ? current + number : number;
        return size > 0 ? size : null;
    }

    private static Color? ColorOf(ReadOnlySpan<char> value)
    {
        if (value.StartsWith("#"))
            return Color.TryFromHex(value, out var color) ? color : null;
        return ColorNames.TryGetValue(value.ToString(), out var hex) ? Color.FromHex(hex) : null;
    }

    private static TextSpan? Icon(ReadOnlySpan<char> mark, TextSpan current, Func<string, Sprite?> find)
    {
        var start = mark.IndexOf("name=");
        if (start < 0)
            return null;
        // The name ends at the next quote or space, so name="coin" and name=coin both give coin.
        var name = mark[(start + 5)..].TrimStart('"');
        var end = name.IndexOfAny('"', ' ');
        if (end >= 0)
            name = name[..end];
        return find(name.ToString()) is { } icon
            ? current with { Icon = icon, IsTinted = mark.Contains("tint=1", StringComparison.Ordinal) }
            : null;
    }

    /// <summary>
    /// The invariant culture reads "1.5" alike where the decimal sign is a comma. TryParse also
    /// accepts "NaN" and "Infinity", which must not reach the layout.
    /// </summary>
    private static float? Number(ReadOnlySpan<char> value) =>
        float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number : null;
}
