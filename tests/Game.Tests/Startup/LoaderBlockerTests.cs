/*
 * Checks when the notice about a slow module appears and disappears. Signals on the scope's bus
 * tell the blocker that a module blocks the loader or that a popup covers the game, and frames of
 * 0.1 seconds let its waiting time pass. What the tests read is whether the group of the blocker
 * is active.
 */
using MorvaneWorld.Startup;

namespace MorvaneWorld.Tests.Game.Startup;

public sealed class LoaderBlockerTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Container scope = new();
    private readonly LoaderBlocker blocker;

    /// <summary>
    /// The copy is made with the scope as its container, so the blocker hears the signals that the
    /// tests fire there.
    /// </summary>
    public LoaderBlockerTests() => blocker = ((Template)Make).Copy(container: scope).Require<LoaderBlocker>();

    [Fact]
    public void Slow_module_is_named_after_three_seconds()
    {
        scope.Signals.Fire(new BlockLoaderSignal(true, new Module("slow")));
        // 29 frames make 2.9 seconds, just below the limit; five more make 3.4 and pass it.
        game.Frames(29, 0.1);
        Assert.False(blocker.Group.Object.ActiveSelf);
        game.Frames(5, 0.1);
        Assert.True(blocker.Group.Object.ActiveSelf);

        // This is a new instance with the same name, so the end of a block must not depend on
        // getting the same object again.
        scope.Signals.Fire(new BlockLoaderSignal(false, new Module("slow")));
        game.Frames(5, 0.1);
        Assert.False(blocker.Group.Object.ActiveSelf);
    }

    [Fact]
    public void Time_of_a_download_does_not_count()
    {
        var module = new Module("download") { IsShowingProgress = true };
        scope.Signals.Fire(new BlockLoaderSignal(true, module));
        // Ten seconds pass while progress is shown, far beyond the limit, and none of them may
        // count.
        game.Frames(100, 0.1);
        Assert.False(blocker.Group.Object.ActiveSelf);
        module.IsShowingProgress = false;
        game.Frames(35, 0.1);
        Assert.True(blocker.Group.Object.ActiveSelf);
    }

    [Fact]
    public void Nothing_shows_behind_a_popup()
    {
        scope.Signals.Fire(new BlockLoaderSignal(true, new Module("slow")));
        game.Frames(35, 0.1);
        scope.Signals.Fire(new PopupCoversGame(true));
        game.Frames(100, 0.1);
        Assert.False(blocker.Group.Object.ActiveSelf);

        // The wait goes on once the popup is gone, and 3.5 seconds are enough for the notice to
        // return.
        scope.Signals.Fire(new PopupCoversGame(false));
        game.Frames(35, 0.1);
        Assert.True(blocker.Group.Object.ActiveSelf);

        // Hide ends the block itself, so a later signal that no popup covers the game must not
        // bring the notice back.
        blocker.Hide();
        scope.Signals.Fire(new PopupCoversGame(false));
        game.Frames(35, 0.1);
        Assert.False(blocker.Group.Object.ActiveSelf);
    }

    public void Dispose()
    {
        scope.Dispose();
        game.Dispose();
    }

    private static SceneObject Make()
    {
        var group = Elements.Element<CanvasGroup>(
            "Group", Elements.Label("", new TextStyle()).Out(out var message), Elements.Element<Button>("Retry").Out(out var retry),
            Elements.Element<Button>("Quit").Out(out var quit));
        var holder = Elements.Canvas("Blocker", 0, group);
        return holder.With(new LoaderBlocker { Group = group, Message = message, Retry = retry, Quit = quit }).Object;
    }

    private sealed class Module(string name) : IShowsProgress
    {
        public bool IsShowingProgress { get; set; }

        /// <summary>
        /// Never becomes true, so a block ends only by what the test does.
        /// </summary>
        public bool Initialized => false;

        public int Priority => 0;

        public bool Interruptable => true;

        public string InitializationText => name;

        public void InitializeModule()
        {
        }

        public void Hide()
        {
        }

        public void Resume()
        {
        }
    }
}
