/*
 * Checks how a label parses markup, breaks its text into lines, cuts, shrinks and colours it, and
 * finds links in it. Shown hangs a label at the top left of the page's canvas but runs no frame,
 * so cases that need painted pixels or settled positions call page.Frame() first. Line counts and
 * cuts can be read without a frame. Expected widths are ranges, since they depend on the glyphs of
 * the font.
 */
using System.Globalization;
using MorvaneWorld.Engine.Ui;
using SkiaSharp;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Engine.Ui;

public sealed class LabelTests : IDisposable
{
    private static readonly TextStyle Style = new() { Size = 40 };
    private readonly UiPage page = new();

    public void Dispose() => page.Dispose();

    /// <summary>
    /// Null for any other name makes the parser keep the sprite tag as text.
    /// </summary>
    private static VectorSprite? FindCoin(string name) =>
        name == "coin" ? new VectorSprite("coin", new Vector2(10), canvas => canvas.DrawCircle(5, 5, 5, new SKPaint())) : null;

    private Label Shown(string text, float width = 600, float height = 200)
    {
        var label = Label(text, Style).Size(width, height).Pin(Anchor.TopLeft);
        page.Canvas.Holds(label);
        return label;
    }

    /// <summary>
    /// Valid tags vanish, a line break becomes a newline and a known sprite becomes the placeholder
    /// U+FFFC. Unknown tags, a closing tag without an opening one and unknown colour names stay
    /// letter for letter. An opening b needs no closing tag to count, while i is treated like an
    /// unknown tag.
    /// </summary>
    [Theory]
    [InlineData("<b>a</b> <s>b</s> <u>c</u>", "a b c")]
    [InlineData("<size=20>a</size><#ff0000>b</color><color=#00FF00>c</color><color=white>d</color>", "abcd")]
    [InlineData("x<voffset=0.5em>2</voffset><br><font=\"OpenSans-Bold\">y</font>", "x2\ny")]
    [InlineData("a <sprite name=\"coin\" tint=1> b <sprite name=\"unknown\">", "a \uFFFC b <sprite name=\"unknown\">")]
    [InlineData("1 < 2 <what> </b> <color=nothing>", "1 < 2 <what> </b> <color=nothing>")]
    [InlineData("<b>open <i>x", "open <i>x")]
    public void Markup_is_parsed_and_invalid_markup_stays_as_text(string text, string expected)
    {
        page.Ui.FindIcon = FindCoin;
        Assert.Equal(expected, Shown(text).PlainText);
    }

    /// <summary>
    /// Turkish rules would turn the i of Settings into a dotted capital İ. The ß must become the
    /// single letter ẞ, not SS.
    /// </summary>
    [Fact]
    public void Capitals_do_not_follow_the_language_of_the_system()
    {
        var culture = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new("tr-TR");
        try
        {
            Assert.Equal("SETTINGS, STRAẞEN", Label("Settings, Straßen", Style with { Capitals = true }).PlainText);
        }
        finally
        {
            // Runs also when the assertion fails, so that nothing later on this thread works with
            // Turkish rules.
            CultureInfo.CurrentCulture = culture;
        }
    }

    [Fact]
    public void Link_is_found_at_the_position_of_its_text()
    {
        var label = Shown("go <link=\"far\">WWWW</link> back");
        page.Frame();
        // The top left of a screen 600 high with y upwards. The points 30 below it lie in the
        // first line: x 10 is on "go", 130 on the link and 400 beyond it. The point 90 below it is
        // under that line.
        var corner = new Vector2(0, 600);
        Assert.Null(label.LinkAt(corner + new Vector2(10, -30)));
        Assert.Equal("far", label.LinkAt(corner + new Vector2(130, -30)));
        Assert.Null(label.LinkAt(corner + new Vector2(130, -90)));
        Assert.Null(label.LinkAt(corner + new Vector2(400, -30)));
    }

    [Fact]
    public void Long_texts_wrap_end_with_an_ellipsis_or_shrink()
    {
        var label = Shown("one two three", width: 180);
        Assert.Equal(2, label.LineCount);
        Assert.False(label.IsCut);

        // On a single line the text is wider than 180, so it is cut. The lower limit of 80 proves
        // that more than the ellipsis is left, and 181 allows for rounding.
        label.Wraps = false;
        Assert.True(label.IsCut);
        page.Frame();
        Assert.InRange(label.TextBounds.Width, 80, 181);

        // Shrinking goes from 40 down to 10 at the least. A width of at least 150 shows that the
        // text gets no smaller than the 180 require. No frame runs in between, so reading the
        // values must already take the new setting into account.
        label.ShrinksTo = 10;
        Assert.False(label.IsCut);
        Assert.InRange(label.TextBounds.Width, 150, 181);
    }

    /// <summary>
    /// The long word is too wide at size 40. Were its height measured as if it broke into two
    /// lines, it would exceed that of the unshrunk single line below it.
    /// </summary>
    [Fact]
    public void Word_that_must_shrink_makes_the_text_no_higher()
    {
        var name = Label("wwwwwwww", Style).ShrinkTo(20);
        var below = Label("www", Style);
        page.Canvas.Holds(Column(0, name, below).Size(180, 200).Pin(Anchor.TopLeft));
        page.Frame();
        Assert.InRange(name.Rect.Size.Y, 20, below.Rect.Size.Y);
        Assert.False(name.IsCut);
    }

    /// <summary>
    /// Only "wwww" and a number fit together into 180. As "of" is no unit, "5" may stay on the
    /// first line, which gives two lines. A unit, percent sign or icon pulls the number down with
    /// it and leads to three. A break after the two hyphens would likewise give two lines instead
    /// of three.
    /// </summary>
    [Theory]
    [InlineData("wwww 5 of wwww", 2)]
    [InlineData("wwww 5 kg wwww", 3)]
    [InlineData("wwww 5 % wwww", 3)]
    [InlineData("wwww 5 <sprite name=\"coin\"> wwww", 3)]
    [InlineData("wwww --www ww", 3)]
    public void Numbers_stay_on_the_line_of_their_unit_and_hyphens_of_an_option_on_that_of_its_name(string text, int lines)
    {
        page.Ui.FindIcon = FindCoin;
        Assert.Equal(lines, Shown(text, width: 180).LineCount);
    }

    [Fact]
    public void Centred_texts_have_lines_of_similar_length()
    {
        const string text = "one two three four five six seven eight nine";
        var label = Shown(text, width: 700);
        Assert.Equal(2, label.LineCount);
        page.Frame();
        var wide = label.TextBounds.Width;

        // Left-aligned text fills the first line as far as it can. Centring evens out both lines,
        // so the widest one shrinks to at most 0.9 of its former width without a third line.
        label.Align = TextAlign.Center;
        page.Frame();
        Assert.Equal(2, label.LineCount);
        Assert.InRange(label.TextBounds.Width, wide / 2, wide * 0.9f);
        Assert.False(label.IsCut);
    }

    /// <summary>
    /// The limits are shares of the label's width taken by its widest line. In the first case words
    /// move down, so that line gets clearly shorter. In the second a single long word stands before
    /// the last one, and since it must not be split, the line stays almost full.
    /// </summary>
    [Theory]
    [InlineData("one two three four five six", 0.5f, 0.95f)]
    [InlineData("wwwwwwwwwwwwwwwwwww w", 0.9f, 1)]
    public void Short_last_line_gets_words_from_the_others_but_no_parts_of_words(string text, float min, float max)
    {
        var label = Shown(text, width: 2000);
        page.Frame();
        // Only the last word does not fit.
        var width = label.TextBounds.Width - 10;
        label.Width(width);
        label.AvoidsShortEnd = true;
        page.Frame();
        Assert.Equal(2, label.LineCount);
        Assert.InRange(label.TextBounds.Width / width, min, max);
    }

    /// <summary>
    /// The explicit line break leaves a second line that no width can lengthen, and the search for
    /// a width must still end with a usable one.
    /// </summary>
    [Fact]
    public void Width_of_a_text_with_a_short_second_line_is_found()
    {
        var label = Shown("The first line is long\nA");
        label.AvoidsShortEnd = true;
        Assert.InRange(label.Rect.PreferredWidth, 100, 2000);
    }

    [Fact]
    public void Text_spans_have_their_own_colours_and_fade_with_the_group()
    {
        var label = Shown("<#ff0000>•</color>•");
        label.Color = new Color(0, 1, 0);
        var group = label.Fade(1f).GetComponent<CanvasGroup>()!;
        page.Frame();
        var bounds = label.TextBounds;
        // The two bullets are equally wide, so a quarter and three quarters of the width hit their
        // middles. For bounds of 40 by 50 these are the points (10, 572.5) and (30, 572.5).
        var left = new Vector2(bounds.Width / 4, 600 - bounds.Height * 0.55f);
        var right = new Vector2(bounds.Width * 3 / 4, 600 - bounds.Height * 0.55f);
        Assert.Equal(SKColors.Red, page.At(left.X, left.Y));
        Assert.Equal(new SKColor(0, 255, 0), page.At(right.X, right.Y));
        group.Alpha = 0.5f;
        page.Frame();
        // Half of 255 over the black ground is 127.5.
        Assert.InRange(page.At(left.X, left.Y).Red, 126, 130);
    }

    [Fact]
    public void Missing_characters_use_a_fallback_font()
    {
        var fonts = page.Ui.Fonts;
        Assert.True(fonts.CanShow(Fonts.Regular, 'Ж'));
        Assert.False(fonts.CanShow(Fonts.Regular, 0x10FFFD));
        Assert.Null(fonts.Find("quarn"));
        fonts.Register("quarn", fonts.Get("OpenSans-Bold"));
        // Names are found regardless of case, and registering keeps the same font object instead
        // of making another.
        Assert.Same(fonts.Get("OpenSans-Bold"), fonts.Find("Quarn"));
        fonts.Clear();
        Assert.Null(fonts.Find("quarn"));
    }
}
