using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>Opens the drawer with the swords, the armours or the trophies.</summary>
public sealed record ShowCharacterItemsPanelSignal<T>;

/// <summary>One of the drawer's three lists.</summary>
/// <param name="WideSlotTemplate">For the drawer beside the figure, which has room for descriptions.</param>
/// <param name="Tab">Switches to this list while the drawer is open.</param>
/// <param name="UnreadIcon">On the panel's button for this list.</param>
/// <param name="Filters">Conditions of which the player can choose one.</param>
public sealed record ItemsView(
    string Term, Template SlotTemplate, Template WideSlotTemplate, Toggle Tab, SceneObject UnreadIcon, IReadOnlyList<WardrobeFilter> Filters);

/// <summary>The drawer of the character panel. It lists every sword, every armour, or the trophies that the player has won.</summary>
public sealed class CharacterItemsPanel : BottomList, IContainer<UnreadNotification>
{
    private readonly List<CharacterSlot> spawnedSlots = [];
    [Inject] private Catalogues catalogues = null!;
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private SignalBus signalBus = null!;
    private Dictionary<Template, ObjectPool<CharacterSlot, Item>> pools = null!;
    private IReadOnlyList<WardrobeFilter> chosenFilters = [];
    private Branch<UnreadNotification>? unread;

    public required ItemsView Swords { get; init; }

    public required ItemsView Armors { get; init; }

    public required ItemsView Trinkets { get; init; }

    public required WardrobeFilters Filters { get; init; }

    public required ScrollView Scroll { get; init; }

    public required Transform SlotsRoot { get; init; }

    /// <summary>What it covers while the panel shows one page at a time.</summary>
    public required CanvasGroup Over { get; init; }

    /// <summary>The page that it covers, beside the figure, while the panel shows all its pages.</summary>
    public required CanvasGroup Beside { get; init; }

    /// <summary>Called with whether the drawer opens beside the figure.</summary>
    public Action<bool>? OnPlaced { get; set; }

    /// <summary>Closes the drawer by a click above it. Not needed beside the figure.</summary>
    public required Button Above { get; init; }

    public required SceneObject NoTrinketsText { get; init; }

    public required Label CategoryName { get; init; }

    /// <summary>Unlike <see cref="BottomList.IsVisible"/>, it changes when the slide starts.</summary>
    public bool IsOpen => Shown is not null;

    /// <summary>The open list.</summary>
    public ItemsView? Shown { get; private set; }

    public IReadOnlyList<CharacterSlot> Slots => spawnedSlots;

    public IReadOnlyList<string> IDs => Keys.Preset.CharacterNotifiContainerIds;

    /// <summary>It then has the edges of the page that it covers.</summary>
    protected override (float Top, float Bottom) OpenMargins
    {
        get
        {
            if (!IsBeside)
                return base.OpenMargins;
            var room = Panel.ParentRect!.ScreenRect;
            var page = Beside.Rect.ScreenRect;
            var unit = Host.Current.Ui.UnitSize;
            return ((room.Top - page.Top) / unit, (page.Y - room.Y) / unit);
        }
    }

    private bool IsBeside => !Above.Object.ActiveSelf;

    private ItemsView[] Views => [Swords, Armors, Trinkets];

    public override void OnInitialize()
    {
        OnToggleHide = CleanUp;
        Listen<Sword>(Swords);
        Listen<Armor>(Armors);
        Listen<TrophyObtained>(Trinkets);
        signalBus.Subscribe<PlayerEquippedItemSignal>(RefreshSlots);
        inventory.OwnedSwords.Updated += RefreshSlots;
        inventory.OwnedArmors.Updated += RefreshSlots;

        void Listen<T>(ItemsView view)
        {
            signalBus.Subscribe<ShowCharacterItemsPanelSignal<T>>(() => ShowPanel(view));
            view.Tab.OnChange(isOn =>
            {
                if (isOn)
                    ShowPanel(view);
            });
        }
    }

    public override void OnShow(object? data) => signalBus.SafeFire(new RegisterUnreadNotificationContainer(this));

    public override void OnHide()
    {
        MarkAllRead();
        Shown = null;
        CloseAtOnce();
        CleanUp();
        signalBus.SafeFire(new UnregisterUnreadNotificationContainer(this));
    }

    public override void OnClose() => OnHide();

    /// <summary>Moves the drawer, also an open one, beside the figure or over it.</summary>
    public void Place(bool isBeside)
    {
        Covered = isBeside ? Beside : Over;
        if (isBeside == IsBeside)
            return;
        Above.Object.ActiveSelf = !isBeside;
        OnPlaced?.Invoke(isBeside);
        if (Shown is { } view)
            List(view, chosenFilters);
    }

    public void Dismiss()
    {
        if (!IsOpen)
            return;
        MarkAllRead();
        Shown = null;
        Toggle(false);
    }

    public void OnUpdate(Branch<UnreadNotification> branch)
    {
        unread = branch;
        foreach (var slot in spawnedSlots)
            slot.UnreadIcon.ActiveSelf = IsUnread(slot.HeldItem!);
        foreach (var view in Views)
            view.UnreadIcon.ActiveSelf = ItemsOf(view).Any(IsUnread);

        bool IsUnread(Item item) => branch.Shows(item.Slug);
    }

    protected override void OnDestroyed()
    {
        inventory.OwnedSwords.Updated -= RefreshSlots;
        inventory.OwnedArmors.Updated -= RefreshSlots;
    }

    private void Construct(Container container)
    {
        pools = Views.SelectMany(view => (Template[])[view.SlotTemplate, view.WideSlotTemplate])
            .ToDictionary(slot => slot, slot => new ObjectPool<CharacterSlot, Item>(container, new PoolPlan(slot, Root: Transform)));
    }

    private void ShowPanel(ItemsView view)
    {
        var wasOpen = IsOpen;
        Shown = view;
        view.Tab.SetQuietly(true);
        CategoryName.Text = Texts.Translate(view.Term);
        Filters.Object.ActiveSelf = view.Filters.Count > 0;
        Filters.Initialize(view.Filters, onToggled: null, onDefault: null);
        Filters.ForceDefault();
        Filters.OnToggleListeners += chosen => List(view, chosen);
        Filters.OnDefaultListeners += () => List(view, []);
        List(view, []);
        if (wasOpen)
            return;
        // It may still be closing.
        CloseAtOnce();
        Toggle(true);
    }

    private void List(ItemsView view, IReadOnlyList<WardrobeFilter> filters)
    {
        MarkAllRead();
        CleanUp();
        chosenFilters = filters;
        var pool = pools[IsBeside ? view.WideSlotTemplate : view.SlotTemplate];
        spawnedSlots.AddRange(ItemsOf(view).Where(item => filters.All(filter => filter.Matches(item, IsOwned(item))))
            .Select(item => pool.Spawn(item, SlotsRoot)));
        NoTrinketsText.ActiveSelf = view == Trinkets && spawnedSlots.Count == 0;
        RefreshSlots();
        if (unread is not null)
            OnUpdate(unread);
        Scroll.ResetToTop();
    }

    private IEnumerable<Item> ItemsOf(ItemsView view) => view == Trinkets
        ? inventory.OwnedTrophies.GetAllItems().OrderByDescending(trophy => trophy.ObtainedDate)
        : (view == Swords ? catalogues.Swords.Records.Cast<Item>() : catalogues.Armors.Records)
            .OrderByDescending(IsOwned).ThenBy(item => item.Priority).ThenBy(item => item.Name, StringComparer.Ordinal);

    private bool IsOwned(Item item) => item is TrophyObtained || inventory.HasItem(item.GetItemType(), item.Id);

    private void RefreshSlots()
    {
        foreach (var slot in spawnedSlots)
        {
            slot.SetUnlocked(IsOwned(slot.HeldItem!));
            slot.SetSelection(slot.HeldItem is Sword ? slot.HeldItem.Equals(inventory.EquippedSword)
                : slot.HeldItem is Armor && slot.HeldItem.Equals(inventory.EquippedArmor));
        }
    }

    private void MarkAllRead() => spawnedSlots.ForEach(slot => slot.MarkRead());

    private void CleanUp()
    {
        spawnedSlots.ForEach(slot => slot.Despawn());
        spawnedSlots.Clear();
    }
}
