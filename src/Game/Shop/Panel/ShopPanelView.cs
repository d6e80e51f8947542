using MorvaneWorld.Analytics;
using MorvaneWorld.Character;
using MorvaneWorld.Story;
using MixerGroups = MorvaneWorld.Core.SettingsProperty.Audio.Groups;

namespace MorvaneWorld.Shop;

/// <summary>
/// Three tabs of offers below the shopkeeper. He scrolls with the list, while the tab buttons remain visible. Where there is room for all
/// tabs, they scroll as one, below a stall as wide as all of them.
/// </summary>
public sealed class ShopPanelView : GuiPanel
{
    private static readonly string[] Ambience = [MixerGroups.AMBIENT_ENVIRONMENT, MixerGroups.AMBIENT_AFFAIR, MixerGroups.S01MQ04_CURSE_VOLUME];

    private readonly List<(ShopTab Tab, GroupType Type, ShopPanelGroupView View)> groups = [];
    [Inject] private Container container = null!;
    [Inject] private IShopItemsSource shop = null!;
    [Inject] private ShopItemsAvailabilityChecker availability = null!;
    [Inject] private IFactDatabaseModule facts = null!;
    [Inject] private PlayerSettings settings = null!;
    private bool shopKeeperHidden;
    private bool showsAll;

    /// <summary>Of all tabs, while they scroll as one, and the tab that the player has moved.</summary>
    private (float Position, ShopSlidingPanel? Leader) common;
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

    /// <summary>In the middle of a wide shop without offers.</summary>
    public required SceneObject SoldOut { get; init; }

    /// <summary>Awning, ground and sides of the stall, where all tabs are visible.</summary>
    public required IReadOnlyList<SceneObject> WideParts { get; init; }

    public required ShopKeeperView ShopKeeperView { get; init; }

    public required WalletDisplayer WalletDisplayer { get; init; }

    public required Func<GroupType, SceneObject> GroupTemplate { get; init; }

    /// <summary>Called with whether all tabs are visible. The shopkeeper takes less of the height then.</summary>
    public required Action<bool> ArrangeStall { get; init; }

    /// <summary>
    /// Heights of shopkeeper and decoration, which scroll, and of the tab buttons or the awning, which remain visible.
    /// </summary>
    public required (float Keeper, float WideKeeper, float Decor, float Menu, float Awning) Heights { get; init; }

    /// <summary>Where the heading of a group stays below the tab buttons while the group passes.</summary>
    public required float StickyTop { get; init; }

    /// <summary>Without the buttons, only some air above the first headings.</summary>
    private float MenuHeight => showsAll ? 24 : Heights.Menu;

    private float StickyHeight => showsAll ? Heights.Awning : StickyTop;

    private float TriggerHeight => shopKeeperHidden ? Heights.Decor : showsAll ? Heights.WideKeeper : Heights.Keeper;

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
        {
            var tab = Tabs.First(tab => tab.GroupsRoot == wanted.View.Transform.Parent);
            tab.MoveTo(wanted.View, showsAll ? Heights.Awning : MenuHeight);
            // Its list reports no movement if it was at the same position when the shop closed.
            MoveAll(tab);
        }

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
        Slides!.OnArranged += () =>
        {
            if (showsAll != Slides.ShowsAll)
                Arrange();
        };
        foreach (var tab in Tabs)
            tab.ScrollRect!.Scrolled.Add(_ => MoveAll(tab));
        shop.ShopUpdated += RebuildShop;
        showsAll = Slides.ShowsAll;
        RebuildShop();
        OnLoadingComplete();
    }

    protected override void OnLateUpdate()
    {
        if (!IsVisible)
            return;
        ReplaceOldDeals();
        var current = Tabs[Slides!.CurrentPanel];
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

    /// <summary>Places the stall above all tabs, or above the current one. All are scrolled to the top.</summary>
    private void Arrange()
    {
        var isOther = showsAll != Slides!.ShowsAll;
        showsAll = Slides.ShowsAll;
        common = default;
        ArrangeStall(showsAll);
        Menu.ActiveSelf = !showsAll;
        foreach (var part in WideParts)
            part.ActiveSelf = showsAll;
        foreach (var tab in Tabs)
        {
            tab.Reset(TriggerHeight, MenuHeight, isLong: !showsAll);
            tab.ScrollBar.Object.ActiveSelf = !showsAll || tab == Tabs[^1];
        }

        // The offers of a wide shop look different.
        if (isOther)
            RebuildShop();
        else
            PlaceGroups();
    }

    /// <summary>Tabs that scroll as one are about equally long: the last groups of a long one continue below a short one.</summary>
    private void PlaceGroups()
    {
        var isSoldOut = showsAll && groups.All(group => group.View.IsDestroyed);
        SoldOut.ActiveSelf = isSoldOut;
        foreach (var tab in Tabs)
            tab.TermsOfServiceButton.Object.ActiveSelf = !showsAll || tab == Tabs[isSoldOut ? 1 : 0];
        var columns = Tabs.Select(_ => new List<ShopPanelGroupView>()).ToArray();
        foreach (var (tab, _, view) in groups.Where(group => !group.View.IsDestroyed))
        {
            columns[(int)tab].Add(view);
            view.Stick(StickyHeight, showsAll);
        }

        if (showsAll)
            Balance(columns);
        foreach (var (tab, column) in Tabs.Zip(columns))
        {
            foreach (var view in column)
                view.Place(tab.GroupsRoot);
        }

        if (!showsAll)
            return;
        foreach (var tab in Tabs)
            tab.ListContent.AtLeast(0, 0);
        Host.Current.Ui.RebuildNow();
        var longest = Tabs.Max(tab => tab.ListContent.Rect.Size.Y);
        foreach (var tab in Tabs)
            tab.ListContent.AtLeast(0, longest);
    }

    private static void Balance(List<ShopPanelGroupView>[] columns)
    {
        Host.Current.Ui.RebuildNow();
        while (true)
        {
            var longest = columns.MaxBy(Height)!;
            var shortest = columns.MinBy(Height)!;
            if (longest.Count == 0 || Height(shortest) + longest[^1].Rect.Size.Y >= Height(longest))
                return;
            shortest.Add(longest[^1]);
            longest.RemoveAt(longest.Count - 1);
        }

        static float Height(List<ShopPanelGroupView> column) => column.Sum(view => view.Rect.Size.Y);
    }

    /// <summary>Moves the other tabs and the stall with the one that the player scrolls.</summary>
    private void MoveAll(ShopSlidingPanel moved)
    {
        if (!showsAll || moved.Scrolled == common.Position)
            return;
        // Pulled beyond an end, the others would spring back at once.
        if (common.Leader != moved && common.Leader is { ScrollRect.IsDragging: true })
            return;
        var isNew = common.Leader != moved;
        common = (moved.Scrolled, moved);
        foreach (var tab in Tabs)
        {
            if (tab == moved)
                continue;
            if (isNew)
                tab.ScrollRect!.StopMovement();
            tab.ScrollRect!.Show(new(0, common.Position));
        }

        ContentToMove.AnchoredPosition = new(0, Math.Clamp(common.Position, 0, TriggerHeight));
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
                view.Fill(type, items, showsAll);
                groups.Add((tab, type, view));
            }
        }

        PlaceGroups();
    }
}
