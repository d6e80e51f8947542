/*
 * Shows one recommended consumable and turns a click into the window that fits its state.
 * Initialize is the entry point: it looks up the active modifier and the owned amount, derives the
 * state from them and lets SetState refresh the visuals. While the item is in use, OnUpdate
 * redraws the countdown. OnClick opens item details or the shop, and a successful purchase is used
 * at once in OnPurchased. The state is not re-evaluated between calls, so Initialize must run
 * again after the inventory or modifiers change.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Analytics;
using MorvaneWorld.Items;
using MorvaneWorld.Player;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Encounter;

/// <summary>A recommended potion or oil. It is active with its remaining time, ready to use, or available in the shop.</summary>
public sealed class RecommendedConsumableSlot : BaseSlot
{
    private const float IconAlphaWhenBuying = 0.7f;

    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private IPlayerModifiers modifiers = null!;
    [Inject] private IShopItemsSource shop = null!;
    [Inject] private ISyncedTimeSource time = null!;
    [Inject] private SignalBus signalBus = null!;
    /// <summary>
    /// Set by Initialize before the state, and non-null whenever State is BeingUsed, which
    /// ShowRemainingTime relies on.
    /// </summary>
    private ExpiringPlayerModifier? modifier;
    private bool isOverridden;
    private string guid = "";
    /// <summary>
    /// The countdown value last drawn, so that the text and frame are rebuilt once per second
    /// instead of on each update. -1 forces a redraw.
    /// </summary>
    private long shownSeconds;

    public enum ItemState
    {
        None = 0,
        BeingUsed = 1,
        UseFromInventory = 2,
        Buy = 3,
    }

    public required CountBadge Count { get; init; }
    public required Label Description { get; init; }

    /// <summary>What the item costs while the player has none.</summary>
    public required Label PriceText { get; init; }

    /// <summary>Says that the player owns the item and can use it now.</summary>
    public required SceneObject ReadyText { get; init; }

    /// <summary>Radial display of the remaining time.</summary>
    public required Image DurationFrame { get; init; }

    /// <summary>Objects that are visible in only one state.</summary>
    public required IReadOnlyDictionary<ItemState, SceneObject> StateMarks { get; init; }
    public required SceneObject TutorialArrow { get; init; }

    /// <summary>Pulses while the fight requires the item and it is not in use.</summary>
    public required Animator RequiredOutline { get; init; }
    public required Color InUseColor { get; init; }
    public required Color UseOrBuyColor { get; init; }

    /// <summary>
    /// An empty slot counts as a potion slot, because the test is for Oil alone.
    /// </summary>
    public CombatSlotType SlotType => Item is Oil ? CombatSlotType.Oil : CombatSlotType.Potion;
    public TimedItem? Item { get; private set; }
    public ItemState State { get; private set; }

    /// <param name="isOverridden">Whether the fight provides the item, so that using it is free.</param>
    public void Initialize(TimedItem? item, bool isInTutorial, bool isOverridden, string guid)
    {
        // The same item keeps its sprite when the slot is refreshed. A different one releases the
        // old sprite first, while Item still refers to it.
        if (!ReferenceEquals(item, Item))
            Item?.UnloadSprite(this);
        Item = item;
        this.isOverridden = isOverridden;
        this.guid = guid;
        // Cleared so that the previous item's picture does not remain while the new one loads.
        Icon.Sprite = null;
        item?.LoadSprite(this, OnSpritesLoaded);
        modifier = modifiers.Modifiers.LastOrDefault(active => active.Id == item?.PlayerModifier.Id);
        // A provided item counts as one whatever the bag holds, so it becomes UseFromInventory
        // instead of Buy, unless it is already active.
        var count = item is null ? 0 : isOverridden ? 1 : inventory.GetItemAmount(item.GetItemType(), item.Id);
        // The order matters: an active modifier wins over owned units. With 3 potions in the bag
        // and one in effect, the slot shows the countdown and hides the count.
        SetState(item is null ? ItemState.None
            : modifier is not null ? ItemState.BeingUsed
            : count > 0 ? ItemState.UseFromInventory
            : ItemState.Buy);
        if (State == ItemState.UseFromInventory)
            Count.Set(count, showQuantityOne: true);
        else
            Count.Hide();
        TutorialArrow.ActiveSelf = isInTutorial && State is ItemState.UseFromInventory or ItemState.Buy;
    }

    protected override void OnCreated() => SlotButton?.OnClick(OnClick);

    protected override void OnSpritesLoaded() => Icon.Sprite = Item?.Image;

    protected override void OnUpdate()
    {
        if (State == ItemState.BeingUsed)
            ShowRemainingTime();
    }

    protected override void OnDestroyed() => Item?.UnloadSprite(this);

    private void SetState(ItemState state)
    {
        State = state;
        shownSeconds = -1;
        // An empty slot or an item in use no longer needs the player's attention. Other states
        // leave the pulse as it is, since it is not started here.
        if (state is ItemState.None or ItemState.BeingUsed)
            CombatPreparationView.EndPulse(RequiredOutline);
        Object.ActiveSelf = state != ItemState.None;
        Icon.Alpha = state == ItemState.Buy ? IconAlphaWhenBuying : 1f;
        foreach (var (markState, mark) in StateMarks)
            mark.ActiveSelf = markState == state;
        ReadyText.ActiveSelf = state == ItemState.UseFromInventory;
        // Item is non-null here because Buy is chosen only for an existing item. Without an offer
        // the text is empty, which hides the label below.
        PriceText.Text = state == ItemState.Buy && shop.FindSingleOffer(Item!) is { } offer ? offer.Price.GetPriceDescription(offer.Discount) : "";
        PriceText.Object.ActiveSelf = PriceText.Text.Length > 0;
        Description.Color = state == ItemState.BeingUsed ? InUseColor : UseOrBuyColor;
        if (state == ItemState.BeingUsed)
            ShowRemainingTime();
        else
            Description.Text = Texts.Translate(state == ItemState.Buy ? "UI/PANELS/COMBAT_PREPARATION/ADD" : "UI/PANELS/COMBAT_PREPARATION/USE");
    }

    private void ShowRemainingTime()
    {
        // Clamped at zero, so an expired modifier shows 00:00 and never matches the -1 that marks
        // a pending redraw.
        var seconds = Math.Max(0, modifier!.ExpireTimestamp - time.LinuxSeconds);
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        Description.Text = $"{seconds / 60 % 60:00}:{seconds % 60:00}";
        // Remaining share of the whole duration. With start 1000, expiry 1600 and time 1450, 150
        // seconds remain: the text is 02:30 and the frame is filled to 0.25. The minimum of 1
        // prevents a division by zero when both timestamps are equal.
        DurationFrame.FillAmount = (float)seconds / Math.Max(1, modifier.ExpireTimestamp - modifier.StartTimestamp);
    }

    private void OnClick()
    {
        if (Item is not { } item)
            return;
        // Copied because Initialize may give the slot another guid while the shop is open. The
        // callback also keeps the clicked item and offer.
        var sourceGuid = guid;
        // An empty slot has already returned, so the last two cases are for Buy. If the shop has
        // no offer, the click opens nothing.
        IScrollableWindowContent? content = State switch
        {
            ItemState.BeingUsed => new InventoryItemData(item, LocalItemEffect: false, ComesFromType.RecommendedConsumableSlot_BeingUsed),
            ItemState.UseFromInventory => new InventoryItemData(item, isOverridden, ComesFromType.RecommendedConsumableSlot_UseFromInventory),
            _ when shop.FindSingleOffer(item) is { } offer =>
                new ShopPurchaseWindowData(offer, success => OnPurchased(success, item, offer, sourceGuid))
                {
                    FastForwardPurchaseIfNeedToBuyCurrency = true,
                    FromFightPreparationWindow = true,
                },
            _ => null,
        };
        if (content is not null)
            signalBus.SafeFire(new ShowWindow(content, ignoreShowDelay: false, hideCurrentWindow: true));
    }

    private void OnPurchased(bool success, TimedItem item, Purchasable offer, string sourceGuid)
    {
        if (!success)
            return;
        // The purchase is made for this fight, so the item takes effect without a second click.
        modifiers.UseConsumable(item, localItemEffect: false);
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, item is Oil ? AudioEventTag.GlobalUseOil : AudioEventTag.GlobalDrinkPotion));
        // Spending is reported for in-game currency alone. Other kinds of price end here, after
        // the item was used.
        if (offer.Price is not InGameCurrencyPrice price)
            return;
        signalBus.SafeFire(new SpendVirtualCurrencyAnalyticsEvent(new SpendVirtualCurrencyAnalyticsEventModel(
            sourceGuid, price.Currency.Type.ToString(), item.Slug, price.Value, SpendVirtualCurrencyAnalyticsEventModel.ActionType.FightPrep)));
    }
}
