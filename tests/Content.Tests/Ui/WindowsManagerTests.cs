/*
 * Tests the order in which the windows manager opens, covers, queues and closes windows, also when
 * loading fails, an encounter starts or a closing animation is interrupted. Each test has its own
 * WindowGame, drives it with signals, Back and a set number of frames, and compares the visible
 * names, the recorded closings and the manager's counts. The frame counts matter, because loading
 * and animations take several frames.
 */
namespace MorvaneWorld.Tests.Content.Ui;

public sealed class WindowsManagerTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    public static TheoryData<IWindowContent> EveryBase => [new PlainContent("A"), new MovingContent("A"), new SheetContent("A")];

    [Theory]
    [MemberData(nameof(EveryBase))]
    public void Window_is_shown_again_after_the_next_one_closes(IWindowContent first)
    {
        game.Show(first);
        // With hideCurrent the new window covers A at once instead of waiting in the queue.
        game.Show(new PlainContent("B"), hideCurrent: true);
        game.Game.Frames(40);
        Assert.Equal("B", game.Visible);
        Assert.True(game.Manager.Back());
        game.Game.Frames(40);
        Assert.Equal("A", game.Visible);
        // A is open again, so closing B must not have been reported as the end of all windows.
        Assert.Equal(0, game.AllClosed);

        game.Close(first);
        Assert.Equal(("", 1, false), (game.Visible, game.AllClosed, game.Manager.Background.IsOn));
        Assert.Equal(["B", "A"], game.Closed);
        Assert.False(game.Manager.Back());
    }

    [Fact]
    public void Queued_windows_open_in_order_of_priority()
    {
        var open = new PlainContent("open");
        game.Show(open);
        foreach (var (name, priority) in new[] { ("low", 0), ("middle", 60), ("high", 110), ("middle too", 60) })
            game.Show(new PlainContent(name) { Priority = priority });
        Assert.Equal("open", game.Visible);
        // Priority 110 goes first, the two with 60 keep the order in which they were queued, and 0
        // comes last. The empty string stands for no window left.
        foreach (var next in new[] { "high", "middle", "middle too", "low", "" })
        {
            game.Manager.Back();
            game.Game.Frames(3);
            Assert.Equal(next, game.Visible);
        }
    }

    /// <summary>After any error in one window the next one opens, and the background is not left dimmed.</summary>
    [Fact]
    public void Window_that_fails_does_not_block_the_queue()
    {
        var known = new PlainContent("A");
        // One signal queues five contents. The first four throw, lack an asset, have no window
        // kind or close themselves, so only the last one stays open.
        game.Signals.Fire(
            new ShowWindow(
                [new BrokenContent("1"), new LostContent("2"), new UnknownContent("3"), new PlainContent("4") { IsEmpty = true }, known]));
        game.Game.Frames(5);
        Assert.Equal("A", game.Visible);
        foreach (var content in new IWindowContent[] { new BrokenContent("1"), new LostContent("2"), new UnknownContent("3"), new PlainContent("4") { IsEmpty = true } })
        {
            // The same failures now happen on top of an open window, which has to become visible
            // again each time.
            game.Show(content, hideCurrent: true);
            game.Game.Frames(5);
            Assert.Equal("A", game.Visible);
        }

        game.Close(known);
        // AllClosed is 1, so none of the failures before counted as the closing of all windows.
        Assert.Equal((1, false, 0), (game.AllClosed, game.Manager.Background.IsOn, game.Manager.GetWindowsQueueCount()));
    }

    [Fact]
    public void Loading_window_can_be_covered_and_closed()
    {
        var late = new PlainContent("late") { IsReady = false };
        game.Show(late);
        game.Show(new PlainContent("B"), hideCurrent: true);
        // The covered window becomes ready while B is in front; it must not push forward, but
        // appear once B is closed.
        late.IsReady = true;
        game.Game.Frames(5);
        Assert.Equal("B", game.Visible);
        game.Manager.Back();
        game.Game.Frames(5);
        Assert.Equal("late", game.Visible);
        game.Close(late);

        // Here the window is closed while it is still loading, and becoming ready afterwards must
        // not open it. Each of the two closings adds one to AllClosed.
        late.IsReady = false;
        game.Show(late);
        game.Close(late);
        late.IsReady = true;
        game.Game.Frames(5);
        Assert.Equal(("", 2, 0), (game.Visible, game.AllClosed, game.Manager.GetOpenedWindowsCount()));
    }

    [Fact]
    public void Encounter_closes_all_windows_and_delays_new_ones()
    {
        game.Show(new MovingContent("A"));
        // When the encounter starts, one window is open, one is loading and C is waiting in the
        // queue, so all three states are covered.
        game.Show(new PlainContent("B") { IsReady = false }, hideCurrent: true);
        game.Show(new PlainContent("C"));
        game.Signals.Fire(new EnviroReady());
        // No frame runs after the signal, so the closing and the emptying of the queue must happen
        // while it is handled.
        Assert.Equal((1, 0, ""), (game.AllClosed, game.Manager.GetWindowsQueueCount(), game.Visible));
        Assert.All(game.Closed, name => Assert.EndsWith("!", name));

        game.Show(new PlainContent("level") { Priority = 60 });
        game.Show(new PlainContent("trophy") { Priority = 80 });
        // ShowableDuringEnviro lets this window open during the encounter, ahead of the two that
        // wait.
        game.Show(new PlainContent("surrender") { ShowableDuringEnviro = true });
        Assert.Equal("surrender", game.Visible);
        game.Manager.Back();
        game.Game.Frames(3);
        Assert.Equal("", game.Visible);
        game.Signals.Fire(new EnviroUnloaded());
        game.Game.Frames(3);
        // Of the waiting windows, priority 80 opens before 60 once the encounter is over.
        Assert.Equal("trophy", game.Visible);
    }

    [Fact]
    public void Window_created_at_the_start_of_an_encounter_waits_for_its_end()
    {
        game.Show(new SlowContent("slow"));
        game.Show(new PlainContent("B"), hideCurrent: true);
        // The first window is still loading, and B does not overtake it even though it was
        // requested with hideCurrent.
        Assert.Equal("", game.Visible);
        game.Signals.Fire(new EnviroReady());
        game.Slow.SetResult(SlowWindow.Build);
        // The template arrives through a task, so the test runs frames until loading has ended
        // instead of counting them.
        TestWait.Until(() => !game.Manager.IsLoadingWindow, () => game.Game.Frame());
        // The one waiting entry is the slow window, whose template came after the encounter began;
        // B was dropped with the others.
        Assert.Equal((1, 1), (game.AllClosed, game.Manager.GetWindowsQueueCount()));
        Assert.False(game.Manager.Background.IsOn);
        game.Signals.Fire(new EnviroUnloaded());
        game.Game.Frames(3);
        Assert.Equal("slow", game.Visible);
    }

    [Fact]
    public void Window_instance_is_reused_for_a_while()
    {
        var windows = new List<IWindow>();
        game.Signals.Subscribe<WindowShownSignal>(signal => windows.Add(signal.Window));
        // The gaps follow each close, on top of the 40 frames that Close runs. After 100 the same
        // instance is shown again; after 710 it has been discarded, so the third window is a new
        // one.
        foreach (var framesBetween in new[] { 100, 710, 0 })
        {
            var content = new PlainContent("A");
            game.Show(content);
            game.Close(content);
            game.Game.Frames(framesBetween);
        }

        Assert.Equal(3, windows.Count);
        Assert.Same(windows[0], windows[1]);
        Assert.NotSame(windows[1], windows[2]);
    }

    [Fact]
    public void Start_up_ends_after_its_windows_are_closed()
    {
        Assert.True(game.Manager.StartUpPopupsLock);
        var news = new PlainContent("news");
        game.Show(news);
        game.Signals.Fire(new OnGameStarted());
        // The start signal alone does not release the lock while a window is still open; closing
        // that window does.
        Assert.True(game.Manager.StartUpPopupsLock);
        game.Close(news);
        Assert.False(game.Manager.StartUpPopupsLock);
    }

    [Fact]
    public void Forced_closing_during_an_animation_is_reported_once()
    {
        var moving = new MovingContent("A");
        var sheet = new SheetContent("B");
        game.Show(moving);
        // The signal is fired directly, as Close would run 40 frames and let the animation end
        // before the forced closing arrives.
        game.Signals.Fire(new CloseWindow(moving));
        game.Game.Frame();
        game.Close(moving, force: true);
        game.Show(sheet);
        game.Game.Frames(20);
        game.Signals.Fire(new CloseWindow(sheet));
        // Eleven frames into the closing of the sheet, the forced closing interrupts it.
        game.Game.Frames(11);
        game.Signals.Fire(new CloseWindow(sheet, ForceClose: true));
        game.Show(new SheetContent("C"));
        game.Game.Frames(40);
        // Each content appears once and as forced, so the interrupted closing added no entry of
        // its own, and C could still open after it.
        Assert.Equal(["A!", "B!"], game.Closed);
        Assert.Equal("C", game.Visible);
    }
}
