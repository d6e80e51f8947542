/*
 * Checks when the panel switcher swaps panels and when it holds a request back. Three fake panels
 * record what the switcher tells them, and Visible lists those on screen. Opening takes two steps,
 * Open to make the request and Update to carry it out, which the Open helper combines. Loading, a
 * running story and the senses mode can delay a request; the tests clear the obstacle and then
 * call Update or TryRunPending.
 */
using MorvaneWorld.Hud;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.Hud;

public sealed class PanelSwitcherTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly SignalBus signalBus = new();
    private readonly FakePanel map = new(GUIPanelIdentifier.Map);
    private readonly FakePanel shop = new(GUIPanelIdentifier.Shop);
    private readonly FakePanel character = new(GUIPanelIdentifier.Character);
    private readonly PanelSwitcher panels;
    private bool isStoryRunning;

    /// <summary>
    /// Map and character count as loaded while shop does not, so tests can use shop for a panel
    /// that is slow to appear. The tests start with the map open.
    /// </summary>
    public PanelSwitcherTests()
    {
        panels = new PanelSwitcher([map, shop, character], () => isStoryRunning, signalBus);
        map.Initialized = character.Initialized = true;
        Open(GUIPanelIdentifier.Map);
    }

    /// <summary>
    /// The order is fixed by the array, not by the order of opening. Two panels on screen at once
    /// would give a text such as "Map Character" and fail the comparison.
    /// </summary>
    private string Visible => string.Join(' ', new[] { map, shop, character }.Where(panel => panel.IsVisible).Select(panel => panel.PanelIdentifier));

    public void Dispose() => game.Dispose();

    private void Open(GUIPanelIdentifier panel)
    {
        panels.Open(new OpenPanelSignal(panel));
        panels.Update();
    }

    [Fact]
    public void Previous_panel_stays_until_the_next_one_is_visible()
    {
        Open(GUIPanelIdentifier.Character);
        Assert.Equal("Character", Visible);
        Open(GUIPanelIdentifier.Shop);
        Assert.Equal("Character", Visible);
        // Finishing the load makes nothing visible by itself, because shop has not been shown yet;
        // the next Update does the swap.
        shop.Initialized = true;
        panels.Update();
        Assert.Equal("Shop", Visible);
        // The character panel was asked to close once when shop replaced it. The map was hidden
        // without such a request.
        Assert.Equal((1, 0), (character.Closes, map.Closes));
    }

    [Fact]
    public void Only_the_last_panel_requested_while_loading_is_shown()
    {
        Open(GUIPanelIdentifier.Shop);
        Open(GUIPanelIdentifier.Character);
        // Shop finishes loading after its request was replaced, and must not come up any more.
        shop.Initialized = true;
        panels.Update();
        Assert.Equal("Character", Visible);
        Open(GUIPanelIdentifier.Map);
        Assert.Equal("Map", Visible);
    }

    [Fact]
    public void Unknown_panel_is_ignored_and_skills_open_the_character_panel()
    {
        // Nest is not among the panels given to the switcher. Skills is not either, but it leads
        // to the character panel.
        Open(GUIPanelIdentifier.Nest);
        Assert.Equal(("Map", true), (Visible, panels.IsOnMap));
        Open(GUIPanelIdentifier.Skills);
        Assert.Equal("Character", Visible);
    }

    [Fact]
    public void Senses_mode_closes_before_a_panel_opens()
    {
        var left = 0;
        signalBus.Subscribe<MedallionPressedSignal>(signal => left += signal.IsEnabled ? 0 : 1);
        signalBus.Fire(new MorvaneSensesToggledSignal(true, false));
        Open(GUIPanelIdentifier.Character);
        // The request first asks the senses mode to end, which left counts, and the map stays
        // until the mode reports that it is off.
        Assert.Equal(("Map", 1), (Visible, left));
        signalBus.Fire(new MorvaneSensesToggledSignal(false, false));
        // Returns true while a request is waiting and false once it has been used up.
        Assert.True(panels.TryRunPending());
        panels.Update();
        Assert.Equal("Character", Visible);
        Assert.False(panels.TryRunPending());
    }

    [Fact]
    public void Panel_requested_during_a_graph_opens_when_the_map_returns()
    {
        isStoryRunning = true;
        Open(GUIPanelIdentifier.Character);
        Assert.Equal("", Visible);
        isStoryRunning = false;
        // No Update follows here: TryRunPending alone has to bring up the panel.
        panels.TryRunPending();
        Assert.Equal("Character", Visible);
    }

    /// <summary>
    /// Visible needs both Show and a finished load, so a test can simulate loading by setting
    /// Initialized late. QueueClose just counts, which means that a panel disappears from Visible
    /// through Hide and not through closing.
    /// </summary>
    private sealed class FakePanel(GUIPanelIdentifier identifier) : IGuiPanel
    {
        private bool isWanted;

        public GUIPanelIdentifier PanelIdentifier => identifier;

        public bool IsVisible => isWanted && Initialized;

        public bool Initialized { get; set; }

        public bool HasFailed => false;

        public UiCanvas? Canvas => null;

        public ScreenEntrance? Entrance => null;

        public int Closes { get; private set; }

        public void Show(GUIPanelData? data) => isWanted = true;

        public void TryShow(GUIPanelData? data) => Show(data);

        public void Hide() => isWanted = false;

        public void QueueClose() => Closes++;

        public void Back()
        {
        }
    }
}
