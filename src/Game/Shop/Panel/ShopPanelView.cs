using MorvaneWorld.Analytics;
using MorvaneWorld.Audio;
using MorvaneWorld.Character;
using MorvaneWorld.Story;
using MorvaneWorld.Ui;
using MixerGroups = MorvaneWorld.Core.SettingsProperty.Audio.Groups;

namespace MorvaneWorld.Shop;

/// <summary>
/// Three tabs of offers below the shopkeeper. He scrolls with the list, while the tab buttons remain visible. Where there is room for all
/// tabs, they scroll separately, and he stands above the middle one.
/// </summary>
public sealed class ShopPanelView : GuiPanel
{
    private const int Middle = (int)ShopTab.Alchemy;

    private static readonly string[] Ambience = [MixerGroups.AMBIENT_ENVIRONMENT, MixerGroups.AMBIENT_AFFAIR, MixerGroups.S01MQ04_CURSE_VOLUME];

    private readonly List<(ShopTab Tab, GroupType Type, ShopPanelGroupView View)> groups = [];
    [Inject] private Container container = null!;
    [Inject] private IShopItemsSource shop = null!;
    [Inject] private ShopItemsAvailabilityChecker availability = null!;
    [Inject] private IFactDatabaseModule facts = null!;
    [Inject] private PlayerSettings settings = null!;
    private bool shopKeeperHidden;
    private bool showsAll;
    private IReadOnlyList<int> dailyDeals = [];

    public override GUIPanelIdentifier PanelIdentifier => GUIPanelIdentifier.Shop;

    public override MapState MapState => MapState.Shop;

    /// <summary>By <see cref="ShopTab"/>.</summary>
    public required IReadOnlyList<ShopSlidingPanel> Tabs { get; init; }

    /// <summary>The shopkeeper or the decoration, with the tab buttons below.</summary>
    public required RectTransform ContentToMove { get; init; }

    public required SceneObject EmptyShopStaticDecor { get; init; }

    /// <summary>The tab buttons, hidden while all tabs are visible.</summary>
    public required SceneObject Menu { get; init; }

    /// <summary>Hangs above all tabs where they are all visible.</summary>
    public required SceneObject WideAwning { get; init; }

    /// <summary>The street behind all tabs, which continues the one behind the shopkeeper.</summary>
    public required SceneObject WideStreet { get; init; }

    public required ShopKeeperView ShopKeeperView { get; init; }

    public required WalletDisplayer WalletDisplayer { get; init; }

    public required Func<GroupType, SceneObject> GroupTemplate { get; init; }

    /// <summary>Heights of shopkeeper and decoration, which scroll, and of the tab buttons or the awning, which remain visible.</summary>
    public required (float Keeper, float Decor, float Menu, float Awning) Heights { get; init; }

    /// <summary>Where the heading of a group stays below the tab buttons while the group passes.</summary>
    public required float StickyTop { get; init; }

    /// <summary>Without the buttons, only some air above the first headings.</summary>
    private float MenuHeight => showsAll ? 24 : Heights.Menu;

    private float TriggerHeight => shopKeeperHidden ? Heights.Decor : Heights.Keeper;

    public override void Show(GUIPanelData? data)
    {
        var request = data as ShopPanelData;
        shopKeeperHidden = facts.GetFact(FactDatabaseKeys.ORVIK_HAS_JOINED) == 0 || request is { HideShopKeeper: true };
        EmptyShopStaticDecor.ActiveSelf = shopKeeperHidden;
        ShopKeeperView.Object.ActiveSelf = !shopKeeperHidden;
        WalletDisplayer.ShowImmediate();
        Arrange();
        base.Show(data);

        var wanted = groups.Find(group => group.Type == request?.GroupType && !group.View.IsDestroyed);
        Slides!.TransitionToByIndex((int)wanted.Tab);
        if (wanted.View is not null)
            Tabs[(int)wanted.Tab].MoveTo(wanted.View, MenuHeight);

        if (shopKeeperHidden)
        {
            ShopKeeperView.OnHide();
            return;
        }

        ShopKeeperView.Show();
        foreach (var group in Ambience)
            SignalBus.SafeFire(
                new GroupVolumeChangedSignal([group], settings.MutedAmbientMusicVolume, Smooth: true, settings.AmbienceMuteDuration));
    }

    protected override void Initialize()
    {
        SignalBus.Subscribe<WindowOpeningSignal>(signal => ToggleWallet(signal.Content, isShown: false));
        SignalBus.Subscribe<WindowClosed>(signal => ToggleWallet(signal.Content, isShown: true));
        Slides!.OnTransitionEnd += _ =>
        {
            if (showsAll != Slides.ShowsAll)
                Arrange();
        };
        shop.ShopUpdated += RebuildShop;
        RebuildShop();
        OnLoadingComplete();
    }

    protected override void OnLateUpdate()
    {
        if (!IsVisible)
            return;
        ReplaceOldDeals();
        var current = Tabs[showsAll ? Middle : Slides!.CurrentPanel];
        var scrolled = Math.Clamp(current.Scrolled, 0, TriggerHeight);
        ContentToMove.AnchoredPosition = new(0, scrolled);

        // The other tabs are scrolled to the same position, so that the top area does not jump during a transition.
        for (var i = 0; i < Tabs.Count && !showsAll; i++)
        {
            if (Tabs[i] != current)
                Tabs[i].Scrolled = scrolled;
        }
    }

    protected override void OnDestroyed()
    {
        shop.ShopUpdated -= RebuildShop;
        base.OnDestroyed();
    }

    /// <summary>Places the shopkeeper above all tabs, or above the middle one. All are scrolled to the top.</summary>
    private void Arrange()
    {
        showsAll = Slides!.ShowsAll;
        Menu.ActiveSelf = !showsAll;
        WideAwning.ActiveSelf = showsAll;
        WideStreet.ActiveSelf = showsAll && !shopKeeperHidden;
        for (var i = 0; i < Tabs.Count; i++)
            Tabs[i].Reset(showsAll && i != Middle ? Heights.Awning : TriggerHeight, MenuHeight, isLong: !showsAll);
        SetStickyTop();
    }

    private void SetStickyTop()
    {
        foreach (var tab in Tabs)
        {
            foreach (var heading in tab.Object.GetComponentsInChildren<HeaderCard>(includeInactive: true))
                heading.TopInset = showsAll ? Heights.Awning : StickyTop;
        }
    }

    /// <summary>Hides the wallet during a purchase, because the purchase window has its own.</summary>
    private void ToggleWallet(IWindowContent content, bool isShown)
    {
        if (!IsVisible || content is not ShopPurchaseWindowData)
            return;
        if (isShown)
            WalletDisplayer.Show();
        else
            WalletDisplayer.Hide();
    }

    /// <summary>They change at midnight. The shop's update waits for the map, and until then the server would refuse the old ones.</summary>
    private void ReplaceOldDeals()
    {
        if (shop.DailyDeals == dailyDeals)
            return;
        if (shop.DailyDeals.SequenceEqual(dailyDeals))
            dailyDeals = shop.DailyDeals;
        else
            RebuildShop();
    }

    private void RebuildShop()
    {
        dailyDeals = shop.DailyDeals;
        foreach (var (_, _, view) in groups.Where(group => !group.View.IsDestroyed))
            view.Remove();
        groups.Clear();

        var model = new ShopPanelViewModel(shop.ShopItems.Where(item => availability.IsShopItemAvailable(item.Availability)));
        foreach (var (tab, groupsOfTab) in model.Groups.Where(entry => Enum.IsDefined(entry.Key)))
        {
            foreach (var (type, items) in groupsOfTab.Where(entry => entry.Value.Count > 0))
            {
                var view = new Template(() => GroupTemplate(type)).Copy(Tabs[(int)tab].GroupsRoot, container).Require<ShopPanelGroupView>();
                view.Fill(type, items);
                groups.Add((tab, type, view));
            }
        }

        SetStickyTop();
    }
}
