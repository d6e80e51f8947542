/*
 * Checks the waiting screen that blocks input during requests and the small indicator for overdue
 * responses. The tests fire signals into the container's bus, advance frames and read the state
 * and alpha of the canvas groups. Requests are tied to the object passed as owner, here the test
 * itself or the container. A popup, maintenance or a fight hides the blocker, and after a popup or
 * a fight a request that is still open blocks again.
 */
using MorvaneWorld.Enviro;
using MorvaneWorld.Hud;

namespace MorvaneWorld.Tests.Game.Hud;

public sealed class PendingIndicatorTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Container container = new();
    private readonly PendingIndicatorPanel panel;

    public PendingIndicatorTests()
    {
        // The text is a child of the blocker but has its own group, so it can fade in later than
        // the background.
        Template template = () => Elements.Canvas(
            "Waiting",
            1,
            Elements.Element<CanvasGroup>("Blocker", Elements.Element<CanvasGroup>("Text").Out(out var text)).Out(out var blocker),
            Elements.Element<CanvasGroup>("Indicator").Out(out var indicator))
            .With(new PendingIndicatorPanel { Blocker = blocker, BlockerText = text, Indicator = indicator }).Object;
        panel = template.Copy(null, container).Require<PendingIndicatorPanel>();
    }

    /// <summary>
    /// Leaves the alpha out on purpose of the check: input can be blocked while the screen is still
    /// invisible.
    /// </summary>
    private bool IsBlocked => panel.Blocker.Object.ActiveInHierarchy && panel.Blocker.BlocksPointer;

    public void Dispose()
    {
        container.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Input_is_blocked_immediately_until_the_last_request_ends()
    {
        var back = new List<string>();
        container.Signals.Subscribe<PreventGUIBack>(_ => back.Add("off"));
        container.Signals.Subscribe<AllowGUIBack>(_ => back.Add("on"));
        container.Signals.Fire(new BlockInput(this));
        // The same owner asks twice, yet a single UnblockInput for it is enough below. Requests
        // are kept per owner and not counted.
        container.Signals.Fire(new BlockInput(this));
        container.Signals.Fire(new BlockInput(container));
        Assert.True(IsBlocked);
        // The blocker is still invisible after 42 frames and opaque after 60. Its text is then
        // still at 0 and reaches 1 by frame 200.
        game.Frames(42);
        Assert.Equal(0f, panel.Blocker.Alpha);
        game.Frames(18);
        Assert.Equal((1f, 0f), (panel.Blocker.Alpha, panel.BlockerText.Alpha));
        game.Frames(140);
        Assert.Equal(1f, panel.BlockerText.Alpha);

        container.Signals.Fire(new UnblockInput(this));
        Assert.True(IsBlocked);
        container.Signals.Fire(new UnblockInput(container));
        // Input is free at once, while the object may take up to 15 more frames to fade out and
        // become inactive.
        Assert.False(IsBlocked);
        game.Frames(15);
        Assert.False(panel.Blocker.Object.ActiveInHierarchy);
        // Three requests switch the back action off once, and the end of the last one switches it
        // on once.
        Assert.Equal(["off", "on"], back);
    }

    [Fact]
    public void Waiting_screen_can_be_shown_without_a_delay()
    {
        container.Signals.Fire(new BlockInput(this) { ShowsAtOnce = true });
        // One frame is enough for full alpha, without the wait seen for ordinary requests.
        game.Frame();
        Assert.Equal((true, 1f), (IsBlocked, panel.Blocker.Alpha));
    }

    [Fact]
    public void Nothing_shows_behind_a_popup_or_the_maintenance_screen()
    {
        container.Signals.Fire(new BlockInput(this));
        container.Signals.Fire(new PopupCoversGame(true));
        game.Frames(60);
        Assert.False(panel.Blocker.Object.ActiveInHierarchy);
        container.Signals.Fire(new PopupCoversGame(false));
        // The request outlives the popup, so the block returns immediately and without a new
        // BlockInput.
        Assert.True(IsBlocked);

        container.Signals.Fire(new ShowMaintenanceBlockerSignal(1, "", ""));
        game.Frames(60);
        Assert.False(panel.Blocker.Object.ActiveInHierarchy);
    }

    [Fact]
    public void Overdue_responses_are_shown_only_while_input_is_not_blocked()
    {
        container.Signals.Fire(new ShowPendingIndicator(this));
        // The response arrives after 25 frames, and the indicator must not turn up later on
        // account of it.
        game.Frames(25);
        container.Signals.Fire(new HidePendingIndicator(this));
        game.Frames(60);
        Assert.False(panel.Indicator.Object.ActiveInHierarchy);

        container.Signals.Fire(new ShowPendingIndicator(this));
        container.Signals.Fire(new ShowPendingIndicator(this));
        game.Frames(60);
        Assert.Equal(1f, panel.Indicator.Alpha);
        container.Signals.Fire(new BlockInput(this));
        game.Frames(20);
        Assert.False(panel.Indicator.Object.ActiveInHierarchy);
        container.Signals.Fire(new UnblockInput(this));
        // Withdrawn after the unblocking, because an open response could otherwise bring the
        // indicator back once input is free.
        container.Signals.Fire(new HidePendingIndicator(this));
        game.Frames(20);
        Assert.False(panel.Indicator.Object.ActiveInHierarchy);
    }

    [Fact]
    public void Encounters_are_never_covered_but_show_overdue_responses()
    {
        container.Signals.Fire(new EnviroMechanicStarted(EnviroMechanicType.Fight, false, false));
        container.Signals.Fire(new BlockInput(this));
        container.Signals.Fire(new ShowPendingIndicator(this));
        game.Frames(60);
        // During a fight the block request is held but has no effect, so the indicator takes over
        // the display.
        Assert.Equal((false, 1f), (IsBlocked, panel.Indicator.Alpha));
        container.Signals.Fire(new EnviroMechanicEnded(EnviroMechanicType.Fight));
        // The end of the fight puts the held request into force at once, and the indicator then
        // gives way to the blocker.
        Assert.True(IsBlocked);
        game.Frames(20);
        Assert.False(panel.Indicator.Object.ActiveInHierarchy);
    }
}
