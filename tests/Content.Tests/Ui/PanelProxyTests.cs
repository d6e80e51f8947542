/*
 * Tests a proxy that loads a panel on demand and then shows, hides and caches it. The constructor
 * registers the panel's template and subscribes to the input and closing signals, so the tests can
 * read the outcome from the blocker set and the counters. Build creates the panel or throws while
 * isBroken is set, and the created panel counts as loading until a test calls IsReady.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Content.Ui;
using static MorvaneWorld.Engine.Ui.Elements;

namespace MorvaneWorld.Tests.Content.Ui;

public sealed class PanelProxyTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Container container = new();
    /// <summary>
    /// Values of BlockInput signals not yet followed by an UnblockInput with the same value. Being
    /// a set, it counts a value that blocks twice only once.
    /// </summary>
    private readonly HashSet<object> blockers = [];
    private readonly AddressableGuiPanelProxy proxy;
    private bool isBroken;
    /// <summary>
    /// Counts panels that were really created: Build throws before the increment while it is
    /// broken.
    /// </summary>
    private int made;
    private int gaveUp;

    public PanelProxyTests()
    {
        var assets = new AssetTable();
        assets.AddTemplate("panel", Build);
        container.Install(new AddressablesInstaller(assets));
        container.BindInstance(new GuiSettings());
        container.BindInstance(Canvas("Main", 0), GUIObjectIds.MAIN_CANVAS);
        container.Signals.Subscribe<BlockInput>(signal => blockers.Add(signal.Value));
        container.Signals.Subscribe<UnblockInput>(signal => blockers.Remove(signal.Value));
        container.Signals.Subscribe<CloseGuiPanelSignal>(_ => gaveUp++);
        container.Bind<AddressableGuiPanelProxy>().AndInterfaces().With(GUIPanelIdentifier.Shop, "panel");
        container.Complete();
        proxy = container.Resolve<AddressableGuiPanelProxy>();
    }

    private SlowPanel Panel => game.Host.Scenes.Find<SlowPanel>()!;

    public void Dispose()
    {
        container.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Panel_that_fails_to_load_does_not_block_and_is_loaded_again()
    {
        isBroken = true;
        proxy.Show(null);
        Assert.Equal((true, 1, 0), (proxy.HasFailed, gaveUp, blockers.Count));
        isBroken = false;
        proxy.Show(null);
        // The panel exists now but has not finished loading, so its block stays until IsReady.
        Assert.Single(blockers);
        Panel.IsReady();
        Assert.Equal((true, 0), (proxy.IsVisible, blockers.Count));
    }

    [Fact]
    public void Latest_request_applies_when_the_panel_is_loaded()
    {
        proxy.Show(null);
        // Hide arrives before loading ends, so the panel is initialized but stays invisible.
        proxy.Hide();
        Panel.IsReady();
        Assert.Equal((true, false), (proxy.Initialized, proxy.IsVisible));
        proxy.Show(null);
        Assert.True(proxy.IsVisible);
    }

    [Fact]
    public void Closed_panel_is_cached_for_a_while()
    {
        // The numbers are the frames that pass after each close. After 1000 the second Show finds
        // the cached panel; after 1600 it is gone, so the third Show builds another and made ends
        // at 2.
        foreach (var framesAway in (int[])[1000, 1600, 0])
        {
            proxy.Show(null);
            // Only a newly created panel needs to finish loading; a cached one is still
            // initialized.
            if (!proxy.Initialized)
                Panel.IsReady();
            Assert.True(proxy.IsVisible);
            proxy.Hide();
            proxy.QueueClose();
            game.Frames(framesAway);
        }

        Assert.Equal(2, made);
    }

    [Theory]
    [InlineData(0.1, true)]
    [InlineData(0.02, false)]
    public void Waiting_screen_is_drawn_before_the_panel_is_created_if_frames_are_slow(double frameTime, bool isSlow)
    {
        var isShown = false;
        container.Signals.Subscribe<BlockInput>(signal => isShown |= signal.ShowsAtOnce);
        var whenDrawn = new List<int>();
        // Frames of the tested length run before Show, so that the slow or fast pace is already
        // there when the panel is requested.
        game.Frames(2, frameTime);
        using var drawing = game.Host.On(FramePhase.Draw, () => whenDrawn.Add(made));
        proxy.Show(null);
        game.Frames(2, frameTime);
        Assert.Equal(isSlow, isShown);
        // With a frame time of 0.1 nothing is made at the first draw, which gives [0, 1]. With
        // 0.02 the panel exists by then, which gives [1, 1].
        Assert.Equal([isSlow ? 0 : 1, 1], whenDrawn);
    }

    private SceneObject Build()
    {
        if (isBroken)
            throw new InvalidOperationException("This panel is broken.");
        made++;
        var canvas = PanelFrames.Room("Shop", "shop", out var close);
        return canvas.With(new SlowPanel { Canvas = canvas, CloseButton = close }).Object;
    }

    private sealed class SlowPanel : GuiPanel
    {
        public override GUIPanelIdentifier PanelIdentifier => GUIPanelIdentifier.Shop;

        public override MapState MapState => MapState.Shop;

        public void IsReady() => OnLoadingComplete();

        protected override void Initialize()
        {
        }
    }
}
