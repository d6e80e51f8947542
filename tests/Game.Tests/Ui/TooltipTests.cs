/*
 * Checks when a tooltip appears, when it goes away and where its bubble stands. The constructor
 * builds a hidden bubble on a window-wide canvas and hands it to the view under test. Tests put
 * buttons on the page with Place, steer the mouse with MoveTo and let the view's delay run out
 * with Rest. These helpers run frames themselves, because the view is expected to react to input
 * as game time passes.
 */
namespace MorvaneWorld.Tests.Game.Ui;

public sealed class TooltipTests : IDisposable
{
    private const int Side = 80;
    private readonly UiPage page = new(beside: 400);
    private readonly TooltipView view;

    public TooltipTests()
    {
        var bubble = Elements.Stack().Size(500, 120).Pin(Anchor.BottomLeft).Fade(0);
        var canvas = Elements.Canvas("Tooltips", 10, bubble.Holds(Elements.Label("", new TextStyle()).Out(out var label)));
        canvas.Area = CanvasArea.Window;
        canvas.TakesPointer = false;
        canvas.Enabled = false;
        view = new TooltipView { Canvas = canvas, Bubble = bubble.Object.GetComponent<CanvasGroup>()!, Label = label };
        canvas.With(view);
        page.Canvas.Area = CanvasArea.Window;
    }

    [Fact]
    public void Explains_what_the_mouse_rests_on_until_it_leaves()
    {
        Place(600, 300);
        MoveTo(600, 300);
        Assert.False(view.IsShown);
        Rest();
        Assert.True(view.IsShown);
        Assert.Equal("A button", view.Label.Text);

        MoveTo(200, 300);
        Assert.False(view.IsShown);
    }

    [Fact]
    public void Press_silences_it_until_the_mouse_comes_back()
    {
        Place(600, 300);
        MoveTo(600, 300);
        Rest();
        // The button stays pressed through the following rest, so neither holding nor releasing
        // may bring the bubble back.
        page.Press(new(600, 300));
        Rest();
        Assert.False(view.IsShown);
        page.Host.Input.ReleasePointer(new(600, 300));
        // 610 is still over the button, which spans 560 to 640, so this movement does not count as
        // coming back.
        MoveTo(610, 300);
        Rest();
        Assert.False(view.IsShown);

        MoveTo(200, 300);
        MoveTo(600, 300);
        Rest();
        Assert.True(view.IsShown);
    }

    [Fact]
    public void Disappears_under_a_new_layer_and_outside_the_window()
    {
        Place(600, 300);
        MoveTo(600, 300);
        Rest();
        page.Host.Input.LeaveWindow();
        page.Frame();
        Assert.False(view.IsShown);

        MoveTo(601, 300);
        Rest();
        Assert.True(view.IsShown);
        Elements.Canvas("Window", 5, Elements.Box(BoxStyle.Empty).Stretch());
        page.Game.Frames(2);
        Assert.False(view.IsShown);
    }

    /// <summary>
    /// The first four centres push the button into the window's corners: -360 less half of 80 is
    /// the left edge at -400, and 1485 plus 40 is the right edge at 1525.
    /// </summary>
    [Theory]
    [InlineData(-360, 40)]
    [InlineData(-360, 560)]
    [InlineData(1485, 40)]
    [InlineData(1485, 560)]
    [InlineData(600, 300)]
    public void Stands_inside_the_window_and_beside_its_element(float x, float y)
    {
        var button = Place(x, y);
        MoveTo(x, y);
        Rest();
        var bubble = view.Bubble.Rect.ScreenRect;
        var element = button.Rect.ScreenRect;
        Assert.True(bubble is { X: >= -400, Y: >= 0, Right: <= 1525, Top: <= 600 }, $"{bubble} is not inside the window.");
        Assert.True(bubble.Y >= element.Top || bubble.Top <= element.Y, $"{bubble} covers {element}.");
    }

    /// <summary>
    /// The numbers are pairs of x and y offsets. At 100 units, two buttons of 80 leave a gap of 20,
    /// so the bubble, 120 high, cannot fit between them.
    /// </summary>
    [Theory]
    [InlineData(0, 100)]
    [InlineData(0, 100, 0, -100)]
    [InlineData(0, 100, 0, -100, 100, 0)]
    public void Stands_where_it_covers_no_other_control(params int[] neighbours)
    {
        const float x = 600, y = 300;
        var others = neighbours.Chunk(2).Select(offset => Place(x + offset[0], y + offset[1])).ToList();
        Place(x, y);
        MoveTo(x, y);
        Rest();
        var bubble = view.Bubble.Rect.ScreenRect;
        Assert.True(view.IsShown);
        Assert.All(others, other => Assert.True(
            bubble.X >= other.Rect.ScreenRect.Right || bubble.Right <= other.Rect.ScreenRect.X
                || bubble.Y >= other.Rect.ScreenRect.Top || bubble.Top <= other.Rect.ScreenRect.Y));
    }

    public void Dispose() => page.Dispose();

    private Box Place(float x, float y)
    {
        // Takes the button's centre in pointer coordinates, which begin at -400, whereas the pin
        // counts from the window's left edge; hence the added 400.
        var button = Elements.Box(BoxStyle.Empty).Size(Side, Side).Pin(Anchor.BottomLeft, x + 400 - Side / 2, y - Side / 2);
        page.Canvas.Holds(button.With(new Tooltip(() => "A button")));
        page.Frame();
        return button;
    }

    private void MoveTo(float x, float y)
    {
        page.Host.Input.MovePointer(new Vector2(x, y));
        page.Frame();
    }

    /// <summary>
    /// Converts the delay from seconds to frames at 60 a second, with five to spare.
    /// </summary>
    private void Rest() => page.Game.Frames((int)(TooltipView.Delay * 60) + 5);
}
