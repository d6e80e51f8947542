/*
 * Checks how SlidesPanel moves between four pages laid side by side, by swipes and by calls, and
 * how it arranges them in a wide window. The constructor builds the pager on a UiPage for each
 * test, with a scroll view on the first page. CurrentPanel is the index of the page, and Delta is
 * the offset of the row, so page 2 lies at minus two widths. The list ends collects the indices
 * reported when a transition ends. Tests that change the window resize the screen and then run a
 * frame before they look at the result.
 */
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Game.Ui;

public sealed class SlidesPanelTests : IDisposable
{
    private const float Width = Screen.DefaultWidth;
    private readonly UiPage page = new();
    private readonly List<int> ends = [];
    private readonly ScrollView list = new();
    private readonly Container container = new();
    private SlidesPanel pager = null!;

    public SlidesPanelTests()
    {
        // The pager is copied with this container, which supplies its input controller, so the
        // binding has to come before Build.
        container.Bind<IInputController, TouchController>();
        Build(new SlidesPanel());
    }

    public void Dispose() => page.Dispose();

    private void Build(SlidesPanel slides)
    {
        pager = slides;
        Template template = () =>
        {
            var pages = Element<Image>("Pager").With(pager).Stretch();
            for (var i = 0; i < 4; i++)
            {
                var sheet = Element<Image>($"Page {i}").With(new SlidingPanel()).Size(Width, 600).Pin(Anchor.Left, i * Width);
                pages.Holds(i == 0 ? sheet.With(list) : sheet);
            }

            return pages.Object;
        };
        template.Copy(page.Canvas.Transform, container);
        pager.Toggle(true);
        // Set only after Toggle, so that ends does not hear of anything reported while the pager
        // is switched on.
        pager.OnTransitionEnd = ends.Add;
        page.Game.Frame();
    }

    /// <summary>Drags the pages by a fraction of a page and releases them.</summary>
    private void Swipe(float part)
    {
        // Starts near the edge that the swipe leads away from, to have room for the whole
        // movement.
        var start = new Vector2(part < 0 ? 1100 : 20, 300);
        page.Press(start);
        page.Move(start + new Vector2(51 * Math.Sign(part), 0));
        // The first move of 51 units starts the drag and this one adds the distance. Dividing by
        // the multiplier cancels the pager's own scaling, so that part is measured in page widths.
        page.Move(start + new Vector2(51 * Math.Sign(part) + part * Width / pager.SwipeDeltaMultiplier, 0));
        page.Release();
    }

    [Theory]
    [InlineData(-0.74f, 0)]
    [InlineData(-0.76f, 1)]
    [InlineData(-1.4f, 1)]
    [InlineData(0.9f, 0)]
    public void Swipe_moves_at_most_one_page(float part, int expected)
    {
        Swipe(part);
        // The page is chosen on release: 0.74 of a width falls back, 0.76 moves on, and 1.4 still
        // moves by one. At the first page a swipe to the right leads nowhere.
        Assert.Equal(expected, pager.CurrentPanel);
        page.Game.Frames(40);
        Assert.Equal(-Width * expected, pager.Delta);
        // A swipe that falls back also ends with a report, of the page it stayed on.
        Assert.Equal([expected], ends);
        Assert.True(list.Enabled);
    }

    [Fact]
    public void Inner_lists_are_locked_only_while_the_pager_moves()
    {
        var start = new Vector2(900, 300);
        page.Press(start);
        page.Move(start - new Vector2(60, 0));
        // 60 units are not yet enough for the pager to take the drag; 100 are.
        Assert.True(list.Enabled);
        page.Move(start - new Vector2(100, 0));
        Assert.False(list.Enabled);
        page.Release();
        Assert.True(list.Enabled);

        page.Press(start);
        // This drag begins vertically, so it belongs to the list. The pager must ignore it even
        // when it later goes 600 units sideways.
        page.Move(start + new Vector2(0, 75));
        page.Move(start + new Vector2(-300, 75));
        page.Move(start + new Vector2(-600, 75));
        Assert.Equal(0f, pager.Delta);
        Assert.True(list.Enabled);
        page.Release();
    }

    [Fact]
    public void Animated_movement_passes_every_page()
    {
        pager.InstantTransition = false;
        pager.TransitionToByIndex(3);
        // Called while the movement to page 3 is under way, and without effect: the pager still
        // arrives at 3.
        pager.TransitionToByIndex(1);
        page.Game.Frames(80);
        Assert.Equal((3, -3 * Width), (pager.CurrentPanel, pager.Delta));
        Assert.Equal(3, ends[^1]);

        pager.InstantTransition = true;
        // An index beyond the last page is ignored.
        pager.TransitionToByIndex(9);
        Assert.Equal(3, pager.CurrentPanel);
        // Takes an offset on the scale of Delta, not an index, and settles on one page.
        pager.TransitionTo(-1687.5f);
        Assert.Equal(2, pager.CurrentPanel);

        pager.InstantTransition = false;
        pager.TransitionToByIndex(3);
        ends.Clear();
        // Stops the movement that has just begun. The 60 frames would let it finish, but the pager
        // stays at the first page and no end is reported.
        pager.Reset();
        page.Game.Frames(60);
        Assert.Equal((0, 0f), (pager.CurrentPanel, pager.Delta));
        Assert.Empty(ends);
    }

    [Fact]
    public void All_pages_are_in_view_while_the_window_has_room_for_them()
    {
        var screen = page.Host.Screen;
        pager.Canvas = page.Canvas;
        page.Canvas.Columns = 4;
        pager.TransitionToByIndex(2);
        ends.Clear();
        var visits = new List<int>();
        pager.OnVisit = visits.Add;
        var arrangements = 0;
        pager.OnArranged = () => arrangements++;

        screen.Resize(screen.Width, screen.Height, 4);
        page.Game.Frame();
        // Once all four columns fit, each page reports an end, with the current page last so that
        // it remains the last one heard. Only the other three count as visits.
        Assert.Equal([0, 1, 3, 2], ends);
        Assert.Equal([0, 1, 3], visits);
        Assert.Equal(1, arrangements);
        Assert.Equal(0, pager.Delta);
        Assert.All(pager.Object.GetComponentsInChildren<SlidingPanel>(), sheet => Assert.True(sheet.IsInView));
        // With all pages in view there is nothing to swipe to, so neither page nor offset changes.
        Swipe(-0.9f);
        Assert.Equal((2, 0f), (pager.CurrentPanel, pager.Delta));

        // 3.9 columns do not hold four pages, so the pager goes back to showing one, the page that
        // was current before.
        screen.Resize(screen.Width, screen.Height, 3.9f);
        page.Game.Frame();
        Assert.Equal((2, -2 * Width), (pager.CurrentPanel, pager.Delta));
        Assert.Equal([0, 1, 3], visits);
        Assert.Equal([false, false, true, false], pager.Object.GetComponentsInChildren<SlidingPanel>().Select(sheet => sheet.IsInView));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void A_page_that_is_hidden_in_a_narrower_window_loses_the_keyboard(int selected, bool keepsFocus)
    {
        var screen = page.Host.Screen;
        pager.Canvas = page.Canvas;
        page.Canvas.Columns = 4;
        screen.Resize(screen.Width, screen.Height, 4);
        page.Game.Frame();
        var field = new TextField();
        pager.Transform.Children[selected].Object.Require<Image>().Holds(Element<Image>("Field").With(field));
        // The pager is still at page 0, so a field there stays visible in the narrow window, while
        // one on page 1 goes out of view and must give up the focus.
        field.Activate();
        page.Game.Frame();
        Assert.True(page.Host.Input.TextHasFocus);

        screen.Resize(screen.Width, screen.Height, 1);
        page.Game.Frames(2);
        Assert.Equal(keepsFocus, page.Host.Input.TextHasFocus);
    }

    [Fact]
    public void One_page_can_fill_the_spare_columns_of_a_wide_window()
    {
        var screen = page.Host.Screen;
        pager.Canvas = page.Canvas;
        pager.WidePage = 1;
        page.Canvas.Columns = 4;
        page.Canvas.MaxColumns = 6;
        Assert.Equal([(0, 1), (1, 1), (2, 1), (3, 1)], Places(1));
        // The other three pages keep one column each, so page 1 gets 6 - 3 = 3, and those after it
        // move right by two.
        Assert.Equal([(0, 1), (1, 3), (4, 1), (5, 1)], Places(6));
        // The spare columns are used only when all six fit; at 5.9 no page is widened. At 7 the
        // maximum of 6 still holds.
        Assert.Equal([(0, 1), (1, 1), (2, 1), (3, 1)], Places(5.9f));
        Assert.Equal([(0, 1), (1, 3), (4, 1), (5, 1)], Places(7));
        pager.WidePage = 2;
        Assert.Equal([(0, 1), (1, 1), (2, 3), (5, 1)], Places(7));
        Assert.Equal([(0, 1), (1, 1), (2, 1), (3, 1)], Places(1));

        // Left side and width of each page, in columns.
        IEnumerable<(float Left, float Width)> Places(float widening)
        {
            screen.Resize(screen.Width, screen.Height, widening);
            page.Game.Frame();
            // The resize and the frame have run by now, but the positions are read only when
            // Assert.Equal goes through the result, which happens before the next resize.
            return pager.Transform.Children.Cast<RectTransform>().Select(sheet => (sheet.AnchoredPosition.X / Width, sheet.Size.X / Width));
        }
    }

    [Fact]
    public void Page_changes_within_half_a_second_at_a_low_frame_rate()
    {
        pager.InstantTransition = false;
        pager.TransitionToByIndex(1);
        // Five frames of 0.1 seconds are the half second; the movement has to follow time and not
        // the number of frames.
        page.Game.Frames(5, 0.1);
        Assert.Equal((1, -Width), (pager.CurrentPanel, pager.Delta));
    }
}
