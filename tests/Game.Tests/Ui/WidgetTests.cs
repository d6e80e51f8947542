/*
 * Checks the behaviour of single widgets: buttons, a flipbook, a progress bar, a drawer, a
 * foldable section, reward lists and pooled scrolling. Most tests put a component on the shared
 * page, act on it through input or its own methods, run a known number of frames and compare the
 * state. Timing is therefore expressed in frames, and changing a widget's durations shifts the
 * expected counts. Small private types at the end stand in for list elements.
 */
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Game.Ui;

public sealed class WidgetTests : IDisposable
{
    private readonly UiPage page = new();

    public void Dispose() => page.Dispose();

    /// <summary>
    /// Puts the component on an image of the given size and returns it, so that a test can create,
    /// show and keep it in one expression.
    /// </summary>
    private T Shown<T>(T component, float width = 200, float height = 100)
        where T : Component
    {
        page.Show(() => Element<Image>("Widget").With(component).Size(width, height));
        return component;
    }

    [Fact]
    public void Held_button_accelerates()
    {
        var count = 0;
        var button = Shown(new HoldButton());
        button.OnHold += () => count++;
        page.Press(button.Rect.ScreenRect.Center);
        // Pressing already counts once, before any repeat.
        Assert.Equal(1, count);

        // Maps a frame's number to the calls made during it; frames without calls have no entry,
        // so the keys show the rhythm and the values the strength.
        var heard = new Dictionary<int, int>();
        // The first frame was that of the press.
        for (var frame = 2; frame <= 105; frame++)
        {
            var before = count;
            page.Game.Frame();
            if (count > before)
                heard[frame] = count - before;
        }

        Assert.Equal([30, 35, 40, 45], heard.Keys.Order().Take(4));
        // Repeats come five frames apart at first, and from frame 45 the strength grows by one
        // every 20 frames: 2 at 45, 3 at 65, 4 at 85, 5 at 105.
        Assert.Equal((1, 2, 3, 4, 5), (heard[40], heard[45], heard[65], heard[85], heard[105]));

        // The pointer is still down here, so disabling the button alone must stop the repeats.
        button.Interactable = false;
        var last = count;
        page.Game.Frames(10);
        Assert.Equal(last, count);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(10)]
    public void Flipbook_takes_the_same_time_at_any_frame_rate(int frameRate)
    {
        // Forty sprites are about twice what one second shows, which keeps the index from wrapping
        // round during the measurement.
        Sprite[] sprites = [.. Enumerable.Range(0, 40).Select(i => new VectorSprite($"{i}", Vector2.One, _ => { }))];
        var book = Shown(new ImageFlipbookAnimation { Sprites = sprites });
        var before = book.Index;
        // One second passes in both cases. At 10 frames a second the book has to advance about two
        // sprites a frame to reach 20.
        page.Game.Frames(frameRate, 1.0 / frameRate);
        Assert.InRange(book.Index - before, 19, 21);
    }

    [Fact]
    public void Disabled_button_reports_the_click()
    {
        var heard = new List<string>();
        var button = Shown(
            new ButtonBase { OnDown = () => heard.Add("down"), OnUp = () => heard.Add("up"), OnDisabledClick = () => heard.Add("refused") });
        page.Click(button);
        button.Interactable = false;
        // A disabled button reports the refusal alone, without a further "down" or "up".
        page.Click(button);
        Assert.Equal(["down", "up", "refused"], heard);
    }

    /// <summary>
    /// Covers rounding (1 of 3), a whole number without a decimal (2 of 2) and a target of zero,
    /// which must give 0% rather than a failed division.
    /// </summary>
    [Theory]
    [InlineData(1, 3, "33.3%")]
    [InlineData(2, 2, "100%")]
    [InlineData(1, 8, "12.5%")]
    [InlineData(5, 0, "0%")]
    public void Percentages_have_at_most_one_decimal(int current, int target, string expected)
    {
        var text = Label("", new TextStyle());
        var bar = Shown(new PercentageProgressBar { ProgressFill = Image(null), ProgressText = text });
        bar.Initialize();
        bar.Show(current, target);
        Assert.Equal(expected, text.Text);
    }

    [Fact]
    public void Drawer_accepts_input_only_while_open()
    {
        var group = new CanvasGroup();
        BottomList drawer = null!;
        page.Show(() =>
        {
            var panel = Element<Image>("Drawer").With(group).Stretch();
            drawer = new BottomList { Group = group, Panel = panel.Rect, TopListOffset = 100, OnOpenAudioTags = [] };
            return panel.With(drawer);
        });
        drawer.Toggle(false);
        Assert.False(group.BlocksPointer);

        drawer.Toggle(true);
        page.Game.Frames(5);
        // While it is still opening, the drawer already keeps the pointer from what lies behind it
        // but does not yet react itself.
        Assert.True(group is { TakesInput: false, BlocksPointer: true });
        page.Game.Frames(30);
        Assert.True(drawer.IsVisible && group is { TakesInput: true, Alpha: 1f });
        // The panel's top edge ends up 100 below the top of its parent, as TopListOffset asks.
        Assert.Equal(new Vector2(0, -100), drawer.Panel.OffsetMax);

        // Passing true to an open drawer closes it, so the argument is not simply the wanted
        // state.
        drawer.Toggle(true);
        page.Game.Frames(30);
        Assert.False(drawer.IsVisible || group.BlocksPointer);

        drawer.Toggle(true);
        page.Game.Frames(5);
        // Closing in the middle of opening must win: the unfinished opening may not make the
        // drawer visible again later.
        drawer.Toggle(false);
        page.Game.Frames(30);
        Assert.False(drawer.IsVisible || group.BlocksPointer);
    }

    [Fact]
    public void Section_restores_its_folded_state()
    {
        var container = new Container();
        using var folder = new TestFolder();
        // Declared after the folder and therefore disposed before it, while the preferences file
        // still has its place.
        using var memory = new DevicePrefsDataController(new Preferences(folder.File("preferences.json")));
        container.BindInstance<IPersistentDataController>(memory);
        // The key is "TAB_" followed by the section's identifier, and 1 means folded. It has to be
        // stored before the template is copied, since the section is expected to start folded.
        memory.SaveKey("TAB_Herbs", 1);
        FoldableGroup group = null!;
        Toggle header = null!;
        Template template = () =>
        {
            var arrow = Image(null, 20);
            group = new FoldableGroup { FoldedHeight = 50, ToggleArrow = arrow.Rect, TabIdentifier = "Herbs" };
            return Column(0, Element<Image>("Header", arrow).With(header = new Toggle()).Height(50), Space(300)).Fit(width: false)
                .Width(200).With(group).Object;
        };
        template.Copy(page.Canvas.Transform, container);
        page.Game.Frames(30);
        Assert.Equal(50f, group.Rect.Size.Y);

        header.Flip();
        page.Game.Frames(30);
        // Unfolded, the section is as high as its content: 50 for the header and 300 for the
        // space.
        Assert.Equal(350f, group.Rect.Size.Y);
        Assert.Equal(0, memory.GetInt("TAB_Herbs"));
    }

    [Fact]
    public void Rewards_appear_in_order_before_the_list_can_be_scrolled()
    {
        var rows = Enumerable.Range(0, 5).Select(_ => new Row()).ToArray();
        var view = new ScrollView();
        var list = Shown(new RewardsAnimatedList { Scroll = view });
        page.Show(() =>
        {
            var content = Column(0);
            view.Content = content.Rect;
            return Element<Image>("View", content).With(view);
        });
        list.SetRewardsList(rows);
        list.StartShowRewardsCoroutine();
        // The first row appears at once, in the same call; the others follow over the next frames.
        Assert.Equal(1, rows.Count(row => row.IsShown));
        page.Game.Frames(14);
        // Scrolling is still locked after 14 frames and free after 22.
        Assert.False(view.Vertical);
        page.Game.Frames(8);
        Assert.True(view.Vertical);
        page.Game.Frames(20);
        Assert.All(rows, row => Assert.True(row.IsShown));
    }

    [Fact]
    public void Two_rewards_can_be_scrolled_if_they_do_not_fit()
    {
        var view = new ScrollView();
        var list = Shown(new RewardsAnimatedList { Scroll = view });
        page.Show(() =>
        {
            var content = Column(0, Space(200));
            view.Content = content.Rect;
            return Element<Image>("View", content).With(view).Size(100, 50);
        });
        // Lets the layout measure the content, 200 high in a view of 50, before the list decides
        // whether scrolling is needed.
        page.Game.Frames(1);
        list.SetRewardsList([new Row(), new Row()]);
        list.StartShowRewardsCoroutine();
        Assert.True(view.Vertical);
    }

    [Fact]
    public void Views_of_a_long_list_exist_only_near_the_viewport()
    {
        var container = new Container();
        var pool = new ObjectPool<ElementView, ElementData>(container,
            new PoolPlan(() => Element<Image>("Row").With(new ElementView()).Size(100, 50).Object));
        ScrollView view = null!;
        page.Show(() =>
        {
            var content = Element<Image>("Content");
            content.Rect.Pin(Anchor.Top);
            return Element<Image>("View", content).With(view = new ScrollView { Content = content.Rect }).Size(200, 400);
        });
        var scroll = new PooledScroll<ElementData, ElementView> { ScrollRect = view, TopPadding = 20, Spacing = 10, VisibilityThreshold = 100 };
        view.Object.Add(scroll);
        // Alternating sizes make sure that positions are summed up from the elements and not
        // multiplied from one size.
        var data = Enumerable.Range(0, 1000).Select(i => new ElementData { Size = i % 2 == 0 ? 100 : 300 }).ToArray();
        scroll.Initialize(element => pool.Spawn(element), data, 0);
        // An element starts after the previous one and the spacing: 20, then 20 + 100 + 10 = 130,
        // then 130 + 300 + 10 = 440.
        Assert.Equal([20f, 130f, 440f], data.Take(3).Select(element => element.Position));
        // The viewport of 400 and the threshold of 100 reach down to 500. Element 2 starts at 440
        // and has a view; element 3 would start at 550 and has none.
        Assert.Equal([0, 1, 2], scroll.ActiveElementViews.Keys.Order());

        // Setting the bar jumps to any position.
        view.VerticalPosition = 0.5f;
        page.Game.Frame();
        // A pair of elements takes 420, so all 1000 take about 210,000. Half of that is 250 pairs,
        // which is near element 500.
        Assert.InRange(scroll.ActiveElementViews.Keys.Min(), 490, 500);
        Assert.InRange(pool.SpawnedCount, 2, 6);
        // An index beyond the end leads to the last element, 999.
        scroll.ChangePosition(5000);
        Assert.Contains(999, scroll.ActiveElementViews.Keys);
        scroll.CleanUp();
        Assert.Equal(0, pool.SpawnedCount);
    }

    /// <summary>
    /// Runs once down and once sideways. Element 20 of 40 has about 2000 units on either side, so
    /// even a view of 900 can centre it without meeting an end of the list.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Pooled_list_keeps_its_middle_when_it_is_resized(bool isSideways)
    {
        var pool = new ObjectPool<ElementView, ElementData>(
            new Container(), new PoolPlan(() => Element<Image>("Row").With(new ElementView()).Object));
        ScrollView view = null!;
        page.Show(() =>
        {
            var content = Element<Image>("Content");
            content.Rect.Pin(Anchor.Top);
            return Element<Image>("View", content).With(view = new ScrollView { Content = content.Rect }).Size(400, 400);
        });
        var scroll = new PooledScroll<ElementData, ElementView> { ScrollRect = view };
        view.Object.Add(scroll);
        // Set before Initialize, which lays the elements out.
        scroll.IsSideways = isSideways;
        scroll.Initialize(element => pool.Spawn(element), [.. Enumerable.Range(0, 40).Select(_ => new ElementData { Size = 100 })], 0);
        scroll.ChangePosition(20);
        AssertCentred(20);
        foreach (var size in (ReadOnlySpan<float>)[900, 300])
        {
            view.Rect.Size = new(size, size);
            page.Game.Frames(2);
            AssertCentred(20);
        }

        // Compares centres along the scrolling axis alone and tolerates one unit of difference.
        void AssertCentred(int index)
        {
            var distance = scroll.ActiveElementViews[index].RectTransform.ScreenRect.Center - view.Rect.ScreenRect.Center;
            Assert.Equal(0, isSideways ? distance.X : distance.Y, 1f);
        }
    }

    /// <summary>
    /// The cache name keeps host and path but drops scheme and query, so two files called a.png on
    /// different hosts do not collide. Anything but a web address yields null.
    /// </summary>
    [Theory]
    [InlineData("https://morvane.example/img/a.png?x=1", "morvane.example/img/a.png")]
    [InlineData("http://other.example/other/a.png", "other.example/other/a.png")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("no address", null)]
    public void Picture_addresses_must_be_web_addresses_and_have_unique_file_names(string url, string? expected) =>
        Assert.Equal(expected, WebPictures.AddressOf(url) is { } address ? WebPictures.CacheNameOf(address) : null);

    /// <summary>
    /// Records whether the list has shown it, in place of a real animation.
    /// </summary>
    private sealed class Row : IRewardElement
    {
        public bool IsShown { get; private set; }

        public void PlayRewardAnimation() => IsShown = true;

        public void Hide() => IsShown = false;
    }

    private sealed class ElementData : IPooledScrollElementData
    {
        public int Index { get; set; }

        public float Position { get; set; }

        public float Size { get; set; }
    }

    private sealed class ElementView : PooledScrollElementView<ElementData>;
}
