/*
 * Tests how an open sheet window adapts to the screen: a sheet at widening 1, a card with up to
 * two columns on a wide screen. The tests open it through WindowGame, change the screen with
 * Resize and compare screen rectangles, for which Place gives the background's edges and Columns
 * the side on which each part stands. Y grows upwards in these rectangles, so Top is greater than
 * Y.
 */
using static MorvaneWorld.Content.Look.Widgets;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Content.Ui;

public sealed class SheetCardTests : IDisposable
{
    private readonly WindowGame game = new();
    private readonly SheetContent content = new("A");

    private Screen Screen => game.Game.Host.Screen;

    private SheetWindow Window => game.Game.Host.Scenes.Find<SheetWindow>()!;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The empty data row passes no heights, so the sheet holds only the 700 high space from its
    /// own template.
    /// </summary>
    [Theory]
    [InlineData]
    [InlineData(600f, 500f, 900f)]
    public void Open_sheet_becomes_a_card_in_a_wide_window_and_a_sheet_again_in_a_narrow_one(params float[] parts)
    {
        game.Show(new SheetContent("A", parts));
        game.Game.Frames(40);
        var before = Place();
        // A sheet reaches below the lower edge of the screen, so its bottom is negative.
        Assert.True(before.Bottom < 0);

        foreach (var height in new[] { Screen.DefaultHeight, 2000 })
        {
            Resize(height, widening: 3.8f);
            var (bottom, top) = Place();
            Assert.InRange(bottom, 100, height / 2f);
            // The gaps above and below the card are equal within 2 units, so it stands in the
            // middle: on a height of 2000, a bottom at 300 needs a top near 1700.
            Assert.Equal(height - top, bottom, 2f);
        }

        Resize(Screen.DefaultHeight, widening: 1);
        Assert.Equal(before, Place());
    }

    [Fact]
    public void High_content_stands_in_two_columns_where_the_window_is_wide()
    {
        Resize(2000, widening: 3.2f);
        game.Show(new SheetContent("A", 600, 500, 900));
        game.Game.Frames(40);
        // The template's part of 700 comes before the three added ones. The left column gets 700 +
        // 600 = 1300 and the right one 500 + 900 = 1400.
        Assert.Equal([0, 0, 1, 1], Columns());
        Resize(Screen.DefaultHeight, widening: 1);
        Assert.Equal([0, 0, 0, 0], Columns());
        Resize(2000, widening: 3.2f);
        Assert.Equal([0, 0, 1, 1], Columns());
    }

    [Fact]
    public void Picture_among_texts_stands_beside_them_in_a_wide_window_and_leaves_no_gap_when_hidden()
    {
        game.Show(new SheetContent("A", 300, 400));
        var content = Window.ScrollableWindowScaler.ContentLayout;
        var (text, picture) = ((RectTransform)content.Transform.Children[0], (RectTransform)content.Transform.Children[^1]);
        // The last part is chosen for the first half. It stands to the left of the text on a wide
        // screen, but keeps its place below the text in a single column.
        content.FirstHalf = picture;
        foreach (var widening in new[] { 3.2f, 1, 3.2f })
        {
            Resize(2000, widening);
            Assert.Equal(widening > 1, picture.ScreenRect.Right < text.ScreenRect.X);
            Assert.Equal(widening == 1, picture.ScreenRect.Top < text.ScreenRect.Y);
        }

        picture.Object.ActiveSelf = false;
        // Lays the content out again after the picture is hidden. The screen is still wide here,
        // yet the card has to return to the default width instead of keeping an empty half.
        Window.ScrollableWindowScaler.ScaleAndRefreshWindowContents(resetScroll: true);
        game.Game.Frames(3);
        Assert.Equal(Screen.DefaultWidth, Window.ScrollableWindowScaler.Card!.Width);
    }

    [Fact]
    public void Long_text_stands_in_two_columns_below_elements_as_wide_as_the_card()
    {
        game.Show(new SheetContent("A", 300));
        var text = SplitColumn(Space(600), Space(500));
        var scaler = Window.ScrollableWindowScaler;
        scaler.ContentLayout.Holds(text);
        scaler.Card!.Spread = text;
        foreach (var widening in new[] { 3.2f, 1, 3.2f })
        {
            Resize(2000, widening);
            // The parts stay in one column at every width; only the two halves of the last part
            // move side by side.
            Assert.Equal([0, 0, 0], Columns());
            var (first, second) = (ScreenRect(0), ScreenRect(1));
            Assert.Equal(widening > 1, second.X > first.X);
            Assert.Equal(widening > 1, second.Top == first.Top);
        }

        Rect ScreenRect(int part) => ((RectTransform)text.Transform.Children[part]).ScreenRect;
    }

    [Fact]
    public void Short_text_stands_in_one_column_on_a_card_that_stays_wide()
    {
        game.Show(new SheetContent("A", 300));
        var text = SplitColumn(Space(250), Space(250));
        var scaler = Window.ScrollableWindowScaler;
        scaler.ContentLayout.Holds(text);
        scaler.Card!.Spread = text;
        // The width that the card's text takes on a wide screen when it is too short to be split.
        // On a narrow one it fills the default width less the padding.
        scaler.Card.UnsplitWidth = 1600;
        foreach (var widening in new[] { 3.2f, 1, 3.2f })
        {
            Resize(2000, widening);
            Assert.False(text.IsSplit);
            Assert.Equal(widening > 1 ? 1600 : Screen.DefaultWidth - scaler.ContentLayout.Padding.Horizontal, text.Rect.Size.X);
        }
    }

    [Fact]
    public void Only_the_longer_column_scrolls_and_the_close_button_stays()
    {
        Resize(2000, widening: 3.2f);
        game.Show(new SheetContent("A", 3000));
        game.Game.Frames(40);
        var parts = Window.ScrollableWindowScaler.ContentLayout.Transform.Children;
        var close = Window.ScrollableWindowScaler.Card!.Corners.Object.GetComponentInChildren<Button>()!;
        // The template's part of 700 and the close button must not move; the added part of 3000 is
        // the one that scrolls.
        RectTransform[] fixedParts = [(RectTransform)parts[0], close.Rect];
        float[] before = [.. fixedParts.Select(part => part.ScreenRect.Y)];
        var longer = (RectTransform)parts[1];
        var top = longer.ScreenRect.Top;

        Window.ScrollableWindowScaler.ScrollRect.VerticalPosition = 0;
        game.Game.Frames(3);

        // Position 0 is the lower end, so the longer part moves up by more than 1000 units.
        Assert.True(longer.ScreenRect.Top > top + 1000);
        Assert.Equal(before, fixedParts.Select(part => part.ScreenRect.Y));
    }

    /// <summary>
    /// The first three points lie to the left of, above and below the card and close it. The fourth
    /// lies on the card, and the fifth repeats the first with the back button disabled, so both
    /// leave the sheet open.
    /// </summary>
    [Theory]
    [InlineData(-800, 1200, true, true)]
    [InlineData(500, 2300, true, true)]
    [InlineData(500, 100, true, true)]
    [InlineData(500, 1200, true, false)]
    [InlineData(-800, 1200, false, false)]
    public void Click_beside_the_card_closes_it_unless_its_back_button_is_disabled(float x, float y, bool mayClose, bool closes)
    {
        Resize(Screen.DefaultHeight, widening: 3.8f);
        game.Show(content);
        game.Game.Frames(40);
        Window.BackButton!.Interactable = mayClose;
        game.Game.Host.Input.PressPointer(new Vector2(x, y));
        game.Game.Frames(2);
        game.Game.Host.Input.ReleasePointer(new Vector2(x, y));
        game.Game.Frames(40);
        Assert.Equal(closes ? "" : "A", game.Visible);
    }

    private void Resize(int height, float widening)
    {
        // The width passed in stays the same; only the height and the widening vary between calls.
        // The frames that follow let the layout settle before it is measured.
        Screen.Resize(Screen.DefaultWidth, height, widening);
        game.Game.Frames(5);
    }

    /// <summary>For each part of the content, whether it stands in the left (0) or the right column.</summary>
    private int[] Columns()
    {
        // A part counts as right if it starts more than 500 units to the right of the first part,
        // so small indents do not matter. The first part is the reference and yields 0.
        var parts = Window.ScrollableWindowScaler.ContentLayout.Transform.Children.Cast<RectTransform>().Select(part => part.ScreenRect.X).ToList();
        return [.. parts.Select(x => x > parts[0] + 500 ? 1 : 0)];
    }

    private (float Bottom, float Top) Place()
    {
        var place = Window.ScrollableWindowScaler.BackgroundLayout.Rect.ScreenRect;
        return (place.Y, place.Top);
    }
}
