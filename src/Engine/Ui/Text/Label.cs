using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>
/// A text. Markup makes parts bold, coloured, larger, struck through or underlined, and inserts icons and links: <c>&lt;b&gt; &lt;s&gt;
/// &lt;u&gt; &lt;size=…&gt; &lt;color=…&gt; &lt;#rrggbb&gt; &lt;voffset=…em&gt; &lt;font="…"&gt; &lt;sprite name="…" tint=1&gt;
/// &lt;link="…"&gt; &lt;br&gt;</c>.
/// </summary>
public sealed class Label : Graphic
{
    private readonly ShapedText shaped = new();
    private readonly List<TextLine> lines = [];
    private readonly TextPicture picture = new();
    private bool isShaped;
    private bool areWordsWhole = true;
    private float brokenAt = float.NaN;
    private float naturalWidth = float.NaN;

    public Label() => TakesPointer = false;

    public string Text
    {
        get;
        set => SetText(ref field, value ?? "");
    } = "";

    /// <summary>Setting the style also sets the colour.</summary>
    public TextStyle Style
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Color = value.Color;
            Reset();
        }
    } = new();

    /// <summary>Centred texts are broken into lines of similar length.</summary>
    public TextAlign Align
    {
        get;
        set => SetText(ref field, value);
    }

    /// <summary>
    /// Leaves no single word on the last line. Centred texts always do that: their lines have similar lengths. The lines of others fill the box.
    /// </summary>
    public bool AvoidsShortEnd
    {
        get;
        set => SetText(ref field, value);
    }

    public TextPlace Place
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Space inside its rectangle.</summary>
    public Edges Margins
    {
        get;
        set => SetText(ref field, value);
    }

    /// <summary>Whether long lines are wrapped.</summary>
    public bool Wraps
    {
        get;
        set => SetText(ref field, value);
    } = true;

    public TextOverflow Overflowing
    {
        get;
        set => SetText(ref field, value);
    }

    /// <summary>0 for as many as fit the height.</summary>
    public int MaxLines
    {
        get;
        set => SetText(ref field, value);
    }

    /// <summary>The minimum font size to which the text may shrink to fit; 0 disables shrinking.</summary>
    public float ShrinksTo
    {
        get;
        set => SetText(ref field, value);
    }

    /// <summary>Set to false for untrusted texts: markup is then shown as text.</summary>
    public bool HasMarkup
    {
        get;
        set => SetText(ref field, value);
    } = true;

    /// <summary>Number of visible characters, for typewriter effects. The layout is not affected.</summary>
    public int VisibleCharacters
    {
        get;
        set => Set(ref field, value);
    } = int.MaxValue;

    /// <summary>The text without markup.</summary>
    public string PlainText
    {
        get
        {
            Typeset();
            return shaped.Text;
        }
    }

    public int LineCount
    {
        get
        {
            Break(Rect.Size.X - Margins.Horizontal);
            return lines.Count;
        }
    }

    /// <summary>Whether the text is truncated or a word is broken, even at its minimum size.</summary>
    public bool IsCut
    {
        get
        {
            var room = Rect.Size - new Vector2(Margins.Horizontal, Margins.Vertical);
            var (factor, _) = FindFactor(room);
            return Fitting(room / factor, out _) < lines.Count || !areWordsWhole || WidestLine() * factor > room.X + 1f;
        }
    }

    /// <summary>Width of the text without line breaks. Unlike the preferred width, it is also known while the label is inactive.</summary>
    public float TextWidth => NaturalWidth;

    protected internal override bool HasNaturalSize => true;

    protected internal override float NaturalWidth
    {
        get
        {
            if (float.IsNaN(naturalWidth))
            {
                Break(float.PositiveInfinity);
                // Rounded up, so that the text does not wrap at its own natural width.
                naturalWidth = MathF.Ceiling(WidestLine()) + Margins.Horizontal;
            }

            return naturalWidth;
        }
    }

    protected internal override Edges Overflow
    {
        get
        {
            // Glyphs may extend beyond their line and, if overflow is visible, beyond the rectangle.
            var beyond = Style.Size * 0.3f + (Style.Shadow.A > 0f ? Style.ShadowBlur * 2 + Style.ShadowOffset.Length() : 0f);
            return new Edges(
                beyond + picture.Beyond.Left, beyond + picture.Beyond.Top, beyond + picture.Beyond.Right, beyond + picture.Beyond.Bottom);
        }
    }

    protected internal override float NaturalHeight(float width)
    {
        var room = Math.Max(1f, width - Margins.Horizontal);
        Break(room);
        // A word that is too long for a line makes the text smaller instead of higher.
        var factor = areWordsWhole ? 1f : FindFactor(new Vector2(room, float.PositiveInfinity)).Factor;
        var height = 0f;
        for (var i = 0; i < lines.Count && (MaxLines == 0 || i < MaxLines); i++)
            height += lines[i].Height;
        return MathF.Ceiling(height * factor) + Margins.Vertical;
    }

    /// <summary>The id of the link at a screen position, or null.</summary>
    public string? LinkAt(Vector2 screenPoint) =>
        Rect.FromScreen(screenPoint) is { } local ? picture.LinkAt(local.X - Rect.Rect.X, Rect.Rect.Top - local.Y) : null;

    /// <summary>The rectangle of the visible lines, relative to the pivot.</summary>
    public Rect TextBounds
    {
        get
        {
            Prepare();
            var area = picture.Area;
            return new Rect(Rect.Rect.X + area.Left, Rect.Rect.Top - area.Bottom, area.Width, area.Height);
        }
    }

    /// <summary>The caret position before a character: x from the left, and top and height of its line, y downwards.</summary>
    internal (float X, float Top, float Height) CaretAt(int index)
    {
        Prepare();
        return picture.CaretAt(index, shaped);
    }

    /// <summary>The index of the character whose left edge is nearest.</summary>
    internal int IndexAt(Vector2 local)
    {
        Prepare();
        return picture.IndexAt(local.X - Rect.Rect.X, Rect.Rect.Top - local.Y, shaped);
    }

    internal void OnFontsChanged() => Reset();

    protected override void Shape(Vector2 size, float scale)
    {
        var room = size - new Vector2(Margins.Horizontal, Margins.Vertical);
        var (factor, count) = FindFactor(room);
        picture.Build(this, shaped, lines, count, room, factor, scale);
    }

    protected override void Paint(SKCanvas canvas, float alpha) => picture.Paint(canvas, Color, alpha);

    protected internal override void OnDestroyed() => picture.Clear();

    private void Prepare() => Shape(Rect.Size, Host.Current.Ui.UnitSize);

    private void SetText<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Reset();
    }

    private void Reset()
    {
        isShaped = false;
        brokenAt = float.NaN;
        naturalWidth = float.NaN;
        Remeasure();
    }

    private void Typeset()
    {
        if (isShaped)
            return;
        isShaped = true;
        var ui = Host.Current.Ui;
        shaped.Set(Text, Style, HasMarkup, ui.Fonts, ui.FindIcon);
    }

    private void Break(float width)
    {
        Typeset();
        if (!Wraps)
            width = float.PositiveInfinity;
        if (brokenAt == width)
            return;
        brokenAt = width;
        areWordsWhole = Align == TextAlign.Center ? TextLines.BreakEvenly(shaped, width, Style, lines)
            : AvoidsShortEnd ? TextLines.BreakWithLongEnd(shaped, width, Style, lines)
            : TextLines.Break(shaped, width, Style, lines);
    }

    private float WidestLine()
    {
        var width = 0f;
        foreach (var line in lines)
            width = Math.Max(width, line.Width);
        return width;
    }

    /// <summary>The largest font size that fits, relative to that of the style, and the number of visible lines.</summary>
    private (float Factor, int Lines) FindFactor(Vector2 room)
    {
        if (Fits(1f, room, out var count) || ShrinksTo <= 0f || ShrinksTo >= Style.Size)
            return (1f, count);
        var low = ShrinksTo / Style.Size;
        var high = 1f;
        for (var i = 0; i < 6; i++)
        {
            var middle = (low + high) / 2;
            if (Fits(middle, room, out _))
                low = middle;
            else
                high = middle;
        }

        Fits(low, room, out count);
        return (low, count);
    }

    private bool Fits(float factor, Vector2 room, out int count)
    {
        Break(room.X / factor);
        count = Fitting(room / factor, out var isWhole);
        return isWhole && areWordsWhole && WidestLine() * factor <= room.X + 0.5f;
    }

    /// <summary>The number of lines that fit, at least one.</summary>
    private int Fitting(Vector2 room, out bool isWhole)
    {
        var most = MaxLines == 0 ? lines.Count : Math.Min(lines.Count, MaxLines);
        var count = most;
        if (Overflowing == TextOverflow.Ellipsis)
        {
            var height = 0f;
            for (count = 0; count < most; count++)
            {
                height += lines[count].Height;
                if (height > room.Y + lines[count].Height * 0.3f && count > 0)
                    break;
            }
        }

        isWhole = count == lines.Count;
        if (isWhole)
        {
            var whole = 0f;
            foreach (var line in lines)
                whole += line.Height;
            isWhole = whole <= room.Y + 1f;
        }

        return count;
    }
}
