/*
 * Shows items of several types in the item details window and checks the texts, the action button,
 * the hints and the closing of the page. Every test makes an item, wraps it in an
 * InventoryItemData together with the place it was opened from, and shows it through the shared
 * AuthoredWindows. The window reaches the game only through the services registered in Bind, where
 * hand-written doubles replace the player's modifiers and the sales. Tests steer the window
 * through the fields of those doubles and the settable clock, mostly before showing it, and read
 * back what it displays or which uses were recorded.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Content.Alchemy;
using MorvaneWorld.Items;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Tests.Content.Ui;
using MorvaneWorld.Tests.Game;
using Container = MorvaneWorld.Engine.Container;

namespace MorvaneWorld.Tests.Content.Alchemy;

public sealed class ItemWindowTests : IDisposable
{
    private readonly Effects effects = new();
    private readonly SettableTime time = new();
    private readonly AuthoredWindows windows;

    /// <summary>
    /// Field initialisers run before this body, so effects and time already exist whenever
    /// AuthoredWindows calls Bind.
    /// </summary>
    public ItemWindowTests() => windows = new AuthoredWindows([WindowKind.Of<InventoryItemData>(ItemWindows.Details)], Bind);

    public void Dispose() => windows.Dispose();

    /// <summary>
    /// The two fields are bound as instances, so a test that changes them afterwards changes what
    /// the window sees. The ingredient storage is left empty.
    /// </summary>
    private void Bind(Container scope)
    {
        scope.BindInstance<IPlayerModifiers>(effects);
        scope.BindInstance<ISyncedTimeSource>(time);
        scope.BindInstance<ISalesController>(new Grocer());
        scope.Install(new DataManagerStubInstaller());
        scope.BindInstance(new PlayerStorage<Ingredient>());
        scope.Bind<IPoiModule, EmptyPoiModule>();
    }

    private InventoryItemWindow Show(InventoryItemData data) => windows.Show<InventoryItemWindow>(data);

    /// <summary>
    /// The ids matter to the tests: 1 is expected in the list of used items, and modifier 102 links
    /// the scroll to its cooldown. Any name without an arm of its own gives a sword, the item
    /// without an action.
    /// </summary>
    private Item Make(string kind) => kind switch
    {
        "potion" => new Potion(windows.Icons) { Id = 1, Slug = "potion_a", PlayerModifier = new PlayerModifier { Id = 101 } },
        "scroll" => new SummoningScroll(windows.Icons) { Id = 2, Slug = "scroll_a", PlayerModifier = new PlayerModifier { Id = 102 } },
        "pack" => new Pack(windows.Icons) { Id = 3, Slug = "pack_a" },
        "ingredient" => new Ingredient(windows.Icons) { Id = 4, Slug = "herb_a" },
        _ => new Sword(windows.Icons) { Id = 5, Slug = "sword_a" },
    };

    /// <summary>
    /// The action depends on the origin as well as on the type: the same potion offers "Use" from a
    /// modifier slot, but nothing when it comes from None or from a recommended slot that is in
    /// use.
    /// </summary>
    [Theory]
    [InlineData("potion", ComesFromType.PlayerModifierGUISlot, "Use")]
    [InlineData("scroll", ComesFromType.AlchemyItemSlot, "Use")]
    [InlineData("pack", ComesFromType.AlchemyItemSlot, "Give to a friend")]
    [InlineData("ingredient", ComesFromType.AlchemySellableSlot, "Sell")]
    [InlineData("sword", ComesFromType.AlchemyItemSlot, null)]
    [InlineData("potion", ComesFromType.None, null)]
    [InlineData("potion", ComesFromType.RecommendedConsumableSlot_BeingUsed, null)]
    public void Each_item_type_has_one_action(string kind, ComesFromType comesFrom, string? expected)
    {
        var window = Show(new InventoryItemData(Make(kind), LocalItemEffect: false, comesFrom));
        // A hidden button counts as null whatever text it still holds, so the expected null means
        // that no action is offered.
        Assert.Equal(expected, window.ActionButton.Object.ActiveSelf ? window.ActionText.Text : null);
        Assert.False(window.IngredientsPanel.ActiveSelf);
    }

    [Theory]
    [InlineData("potion", "Potion. Drink it before a fight, or in your workshop.")]
    [InlineData("ingredient", "Ingredient. Goes into the kettles of your workshop.")]
    [InlineData("sword", null)]
    public void Kind_of_the_item_is_explained(string kind, string? expected)
    {
        var window = Show(new InventoryItemData(Make(kind), LocalItemEffect: false, ComesFromType.None));
        Assert.Equal(expected, window.KindText.Object.ActiveSelf ? window.KindText.Text : null);
    }

    [Theory]
    [InlineData(ComesFromType.AlchemyItemSlot, "Replaces Salted Regret.")]
    [InlineData(ComesFromType.None, null)]
    public void Active_oil_that_the_action_would_end_is_named(ComesFromType comesFrom, string? expected)
    {
        // The oil is set for both origins. From None the potion has no action, nothing would be
        // replaced, and so the line has to stay hidden.
        effects.Replaced = new Oil(windows.Icons) { Name = "Salted Regret", PlayerModifier = new PlayerModifier() };
        var window = Show(new InventoryItemData(Make("potion"), LocalItemEffect: false, comesFrom));
        Assert.Equal(expected, window.EffectText.Object.ActiveSelf ? window.EffectText.Text : null);
    }

    [Theory]
    [InlineData("potion", "Still at work. It can be used again afterwards.")]
    [InlineData("scroll", null)]
    public void Item_that_is_still_active_says_why_it_cannot_be_used(string kind, string? expected)
    {
        // The double reports any item as active, yet only the potion explains itself here. The
        // scroll shows a countdown on its button instead, as the cooldown test checks.
        effects.IsActive = true;
        var window = Show(new InventoryItemData(Make(kind), LocalItemEffect: false, ComesFromType.AlchemyItemSlot));
        Assert.Equal(expected, window.EffectText.Object.ActiveSelf ? window.EffectText.Text : null);
    }

    [Fact]
    public void Scroll_shows_its_cooldown()
    {
        // The id must equal that of the scroll's modifier, or the window finds no cooldown. 65
        // seconds from now reads as 01:05, and after 5 seconds as 01:00.
        effects.Modifiers = [new ExpiringPlayerModifier { Id = 102, ExpireTimestamp = (int)time.LinuxSeconds + 65 }];
        var window = Show(new InventoryItemData(Make("scroll"), LocalItemEffect: false, ComesFromType.AlchemyItemSlot));
        Assert.Equal(("01:05", false), (window.ActionText.Text, window.ActionButton.Interactable));
        time.Advance(5);
        Assert.Equal("01:00", window.ActionText.Text);
        // 5 + 61 = 66 seconds have passed, one more than the cooldown, so the open window must
        // release the button by itself.
        time.Advance(61);
        Assert.Equal(("Use", true), (window.ActionText.Text, window.ActionButton.Interactable));
    }

    [Fact]
    public void Potion_is_used_once_despite_a_double_click()
    {
        var window = Show(new InventoryItemData(Make("potion"), LocalItemEffect: true, ComesFromType.AlchemyItemSlot));
        window.ActionButton.Press();
        // No frame runs between the presses, and the double does not turn active by being used, so
        // the window itself has to ignore the second one.
        window.ActionButton.Press();
        windows.Frames(40);
        Assert.Equal([(1, true)], effects.Used);
        Assert.Equal(0, windows.OpenCount);
    }

    [Theory]
    [InlineData("potion", false, ComesFromType.AlchemyItemSlot, true)]
    [InlineData("potion", true, ComesFromType.AlchemyItemSlot, false)]
    [InlineData("potion", false, ComesFromType.None, false)]
    [InlineData("sword", false, ComesFromType.AlchemyItemSlot, false)]
    public void Main_key_presses_the_action_or_closes_a_page_without_one(string kind, bool isActive, ComesFromType comesFrom, bool isUsed)
    {
        effects.IsActive = isActive;
        Show(new InventoryItemData(Make(kind), LocalItemEffect: false, comesFrom));
        // Frames run before the key as well as after it, so the key meets a page that has had time
        // to open and the count is read after it has had time to close.
        windows.Frames(40);
        Host.Current.Input.PressKey(Key.Space);
        windows.Frames(40);
        Assert.Equal(isUsed ? 1 : 0, effects.Used.Count);
        // The page closes in all four cases, also where the item is still active and the key
        // therefore uses nothing.
        Assert.Equal(0, windows.OpenCount);
    }

    [Fact]
    public void Hints_are_shown_in_reverse_order_and_cleared_with_the_item()
    {
        var herb = new Ingredient(windows.Icons) { Id = 9, Slug = "herb_b", Hints = ["HERBS", "MONSTERS"] };
        var window = Show(new InventoryItemData(herb, LocalItemEffect: false, ComesFromType.None));
        var rows = window.Hints.HintsRoot.Object.GetComponentsInChildren<Hint>();
        // The item lists HERBS before MONSTERS, and the rows must come out the other way round.
        Assert.Equal([Texts.Translate("HINTS/MONSTERS"), Texts.Translate("HINTS/HERBS")], rows.Select(row => row.HintText.Text));
        window.Close();
        windows.Frames(40);
        window = Show(new InventoryItemData(Make("pack"), LocalItemEffect: false, ComesFromType.None));
        Assert.False(window.Hints.Object.ActiveSelf);
        // A hidden panel alone is not enough: rows left behind by the herb would reappear with the
        // next item that has hints.
        Assert.Empty(window.Hints.HintsRoot.Children);
    }

    /// <summary>
    /// Answers from values that a test sets and ignores which item is asked about, except that uses
    /// are recorded with their id.
    /// </summary>
    private sealed class Effects : IPlayerModifiers
    {
        public IReadOnlyList<ExpiringPlayerModifier> Modifiers { get; set; } = [];

        public IReadOnlyList<ExpiringPlayerModifier> KnownToServer => Modifiers;

        public Oil? Replaced { get; set; }

        public bool IsActive { get; set; }

        public List<(int, bool)> Used { get; } = [];

        public PlayerModifiersSettings? ModifiersSettings => null;

        public List<CombatEffect> GetActiveEffects() => [];

        public bool IsConsumableActive(TimedItem item) => IsActive;

        public Oil? FindReplacedOil(TimedItem item) => Replaced;

        /// <summary>
        /// Only records the call. Modifiers and IsActive stay as they were, so a test has to set
        /// the state after a use itself.
        /// </summary>
        public void UseConsumable(TimedItem item, bool localItemEffect) => Used.Add((item.Id, localItemEffect));
    }

    private sealed class Grocer : ISalesController
    {
        /// <summary>
        /// The empty accessors let the window subscribe and unsubscribe, but the event is never
        /// raised.
        /// </summary>
        public event Action? SalesLimitStatusUpdated
        {
            add { }
            remove { }
        }

        public bool IsBusy => false;

        public int GetProfitForItem(Ingredient item, int quantity) => quantity;

        public int GetDailyLimitStatus() => 0;

        public int GetDailyLimit() => 75;

        public bool CanSellItems() => true;

        /// <summary>
        /// Answers within the call and with success, whatever the item and quantity.
        /// </summary>
        public void TrySellItem(Ingredient item, int quantity, Action<bool>? onResponse) => onResponse?.Invoke(true);

        public void UpdateDailyLimitStatus(int earnedGold)
        {
        }

        public Currency? GetUsedCurrency() => null;
    }
}
