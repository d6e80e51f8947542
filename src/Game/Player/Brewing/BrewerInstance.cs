/*
 * Tracks one slot's brew from the request to the claim. The Try methods check local conditions and
 * call Send, which raises IsWaitingForResponse. The response lowers it and runs the matching On
 * method on whichever instance the stations storage holds for the slot by then. These handlers
 * change BrewerData and Recipe after a success, and fire BrewerInstanceUpdatedSignal for
 * listeners. Meanwhile OnTimeUpdated watches the synced clock to announce a finished brew. An
 * instance listens to that clock from its construction until Clean.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Analytics;
using MorvaneWorld.Friends;
using MorvaneWorld.Rewards;
using MorvaneWorld.Shop;
using static MorvaneWorld.Analytics.SpendVirtualCurrencyAnalyticsEventModel;

namespace MorvaneWorld.Player;

/// <summary>
/// A brewing station slot: purchase, brewing, claiming and repair. The server confirms each action. Responses are matched by slot, and no
/// other action is possible while one is pending.
/// </summary>
public sealed class BrewerInstance
{
    private readonly Catalogues catalogues;
    private readonly IItemManager itemManager;
    private readonly IClientWorker clientWorker;
    private readonly ISyncedTimeSource time;
    private readonly StationPayments payments;
    private readonly IPlayerInventory inventory;
    private readonly IPlayerData playerData;
    private readonly IStorage<int, BrewerInstance> stations;
    private readonly BrewNotifications notifications;
    private readonly SignalBus signalBus;
    /// <summary>
    /// Price computed by the last TryToFinishBrewing. It is kept because the price depends on the
    /// remaining time, and could have dropped to a lower step by the time the response arrives.
    /// </summary>
    private InGameCurrencyPrice? boostPrice;
    /// <summary>
    /// True while a running brew still has to be announced. Without it, each clock update after the
    /// finish would announce the brew again.
    /// </summary>
    private bool sendFinishNotification;

    public BrewerInstance(
        Brewer brewerModel,
        AlchemyBrewer brewerData,
        Catalogues catalogues,
        IItemManager itemManager,
        IClientWorker clientWorker,
        ISyncedTimeSource time,
        IPlayerWallet wallet,
        IPlayerInventory inventory,
        IPlayerData playerData,
        IStorage<int, BrewerInstance> stations,
        BrewNotifications notifications,
        SignalBus signalBus)
    {
        BrewerModel = brewerModel;
        BrewerData = brewerData;
        this.catalogues = catalogues;
        this.itemManager = itemManager;
        this.clientWorker = clientWorker;
        this.time = time;
        this.inventory = inventory;
        this.playerData = playerData;
        this.stations = stations;
        this.notifications = notifications;
        this.signalBus = signalBus;
        payments = new StationPayments(brewerModel, catalogues, wallet, signalBus);
        // The time source keeps this instance alive through the handler until Clean removes it.
        time.TimeUpdatedEvent += OnTimeUpdated;
        if (!IsCrafting)
            return;
        Recipe = catalogues.Recipes.Find(brewerData.RecipeId);
        // A brew that is already finished gets its marker without an announcement, so a rebuild of
        // the workshop does not announce it again. A running one is left to OnTimeUpdated.
        if (ReadyToClaim)
            notifications.MarkClaimable(SlotId);
        else
            sendFinishNotification = true;
    }

    public Brewer BrewerModel { get; }

    public AlchemyBrewer BrewerData { get; private set; }

    /// <summary>The current recipe, in progress or finished.</summary>
    public Recipe? Recipe { get; private set; }

    public bool IsOwned { get; internal set; }

    /// <summary>True while an action waits for the server's response.</summary>
    public bool IsWaitingForResponse { get; private set; }

    public InGameCurrencyPrice? UnlockPrice => payments.Unlock;

    public InGameCurrencyPrice? RepairmentPrice => payments.Repair;

    /// <summary>
    /// Read from BrewerData, so whoever replaces that object must carry the slot over, as
    /// OnCrafting does.
    /// </summary>
    public int SlotId => BrewerData.SlotId;

    /// <summary>In seconds.</summary>
    public long TimeLeft => BrewerData.FinishTimeEpochSec - time.LinuxSeconds;

    /// <summary>
    /// Stays true for a finished brew until it is claimed. A negative recipe id marks an empty
    /// slot, while 0 counts as a recipe.
    /// </summary>
    public bool IsCrafting => BrewerData.RecipeId >= 0;

    /// <summary>
    /// With a finish time of 1000, this is false at 999, when one second is left, and true from
    /// 1000 on.
    /// </summary>
    public bool ReadyToClaim => IsCrafting && TimeLeft < 1;

    public bool IsBroken() => BrewerData.CurrentDurability == 0;

    public bool HasRightRequiredLevel() => playerData.GetLevel() >= BrewerModel.RequiredLevel;

    /// <summary>Stations can only be bought in order.</summary>
    public bool IsReadyToUnlock() =>
        stations.TryGetValue(SlotId - 1, out var before) && before.IsOwned && HasRightRequiredLevel();

    public bool CanCraftAnything() => inventory.CanCraftAnything;

    public float GetBrewingRecipeTimeLeft() => TimeLeft;

    public float GetBrewingRecipeCraftTime() => Recipe?.CraftTime ?? 0;

    public bool CanBuyBrewer() => payments.CanPay(UnlockPrice);

    public bool CanRepairBrewer() => payments.CanPay(RepairmentPrice);

    public bool CanBoostCrafting() => payments.CanPay(payments.PriceOf(GetBoostCraftingPrice()));

    /// <summary>Returns null if brews cannot be finished early.</summary>
    public DecreaseCraftingTimePriceModel? GetBoostCraftingPrice() => payments.Boost(TimeLeft);

    public void TryCraftRecipe(Recipe? recipe)
    {
        // A finished but unclaimed brew also counts as crafting, so it has to be claimed before
        // the next one starts. A broken station is not stopped here: OnCrafting opens the repair
        // window when the server refuses.
        if (IsWaitingForResponse || recipe is null || IsCrafting)
            return;
        Send<CraftItemResponse>(new CraftItemRequest(SlotId, recipe.Id, recipe.GetItemType()), station => station.OnCrafting, blockInput: true);
        // Follows Send, so that listeners see the slot after IsWaitingForResponse was raised, not
        // before.
        signalBus.SafeFire(new BrewerInstanceUpdatedSignal(SlotId));
    }

    public void TryClaim(Recipe recipe)
    {
        // Checked first, so that a full inventory costs no request. The recipe is needed for this
        // window alone; the server is told just the slot.
        if (!inventory.HasInventorySpace())
        {
            signalBus.SafeFire(new ShowWindow(new OverloadedWindowData(recipe), hideCurrentWindow: true));
            return;
        }

        if (IsWaitingForResponse || !IsCrafting)
            return;
        Send<ClaimRecipeResponse>(new ClaimRecipeRequest(SlotId), station => station.OnClaimed, blockInput: true);
    }

    public void TryToFinishBrewing()
    {
        if (IsWaitingForResponse)
            return;
        // Null if brews cannot be finished early or the currency is unknown, and then neither
        // branch below runs. With a price of 50, a balance of 50 sends the request and a balance
        // of 49 opens the shop.
        boostPrice = payments.PriceOf(GetBoostCraftingPrice());
        if (payments.CanPay(boostPrice))
            Send<DecreaseCraftingTimeResponse>(new DecreaseCraftingTimeRequest(SlotId), station => station.OnFinishedEarly);
        else if (boostPrice is not null)
            payments.OpenShopFor(boostPrice);
    }

    public void TryToRepairBrewer()
    {
        if (!IsWaitingForResponse)
            Send<RepairBrewerResponse>(new RepairBrewerRequest(SlotId), station => station.OnRepaired);
    }

    public void TryToBuyBrewer()
    {
        if (!IsWaitingForResponse)
            Send<UnlockBrewerResponse>(new UnlockBrewerRequest(SlotId), station => station.OnBought);
    }

    public void ShowRepairWindow() => ShowStationWindow(AlchemyStationWindowType.RepairBrewer, "REPAIR_THIS_ITEM");

    public void ShowBuyBrewerWindow() => ShowStationWindow(AlchemyStationWindowType.BuyBrewer, "BUY_THIS_ITEM");

    /// <summary>Called when another instance replaces this one.</summary>
    public void Clean()
    {
        // The replacement registers its own marker in its constructor if its brew is finished.
        // Clean must therefore run before the replacement is made, or it would remove the new
        // marker.
        notifications.UnmarkClaimable(SlotId);
        time.TimeUpdatedEvent -= OnTimeUpdated;
    }

    /// <summary>Takes over a pending request: the response will be handled by this instance.</summary>
    internal void TakeOverPendingRequest(BrewerInstance predecessor)
    {
        // Without the flag, the player could start a second action on this slot while the first is
        // still unanswered.
        IsWaitingForResponse = predecessor.IsWaitingForResponse;
        // OnFinishedEarly pays with this field. If it were left null here, Pay would return
        // without deducting anything from the displayed balance.
        boostPrice = predecessor.boostPrice;
    }

    private void OnCrafting(CraftItemResponse answer)
    {
        if (!answer.Success)
        {
            if (IsBroken() || BrewerData.CurrentDurability < answer.CurrentDurability)
                ShowRepairWindow();
            return;
        }

        sendFinishNotification = true;
        // The whole object is replaced, so the durability has to be copied. Starting a brew does
        // not wear the station; OnClaimed deducts that later.
        BrewerData = new AlchemyBrewer(SlotId, BrewerData.MaxDurability)
        {
            CurrentDurability = BrewerData.CurrentDurability,
            RecipeId = answer.RecipeId,
            FinishTimeEpochSec = answer.FinishTimeEpochSec,
        };
        // If the id is not found, the slot still counts as crafting, but nothing is reported,
        // scheduled or announced.
        Recipe = catalogues.Recipes.Find(answer.RecipeId);
        if (Recipe is not null)
        {
            ReportCrafting(Recipe);
            // TimeLeft is derived from BrewerData, so this has to come after the new finish time
            // is set.
            notifications.Schedule(SlotId, Recipe, TimeLeft);
        }

        signalBus.SafeFire(new BrewerInstanceUpdatedSignal(SlotId, BrewerStatus.CraftRecipe));
    }

    private void OnTimeUpdated(object? sender, TimeUpdatedEventArgs arguments)
    {
        // The finish is tested at each clock update instead of by a timer, so a changed finish
        // time or a corrected clock takes effect at the next update.
        if (!sendFinishNotification || !ReadyToClaim)
            return;
        sendFinishNotification = false;
        if (Recipe is not null)
            notifications.NotifyReady(SlotId, Recipe);
    }

    private void OnClaimed(ClaimRecipeResponse answer)
    {
        if (!answer.Success)
        {
            // FullBagWarning listens to this signal and tells the player if a lack of space
            // explains the refusal.
            signalBus.SafeFire(new CheckEquipmentSignal());
            return;
        }

        // Must precede ResetRecipeId, because the lookup needs the id of the finished brew. Wear
        // is charged at the claim: a durability of 10 and a recipe that requires 3 leave 7.
        if (catalogues.Recipes.Find(BrewerData.RecipeId) is { } brewed)
            BrewerData.UpdateCurrentDurability(BrewerData.CurrentDurability - brewed.RequiredDurability);
        var claimed = new List<(Item, int)>();
        foreach (var thing in answer.Items)
        {
            // Unknown items are skipped, and the rest of the claim goes on.
            if (itemManager.GetItem(thing.ItemId, thing.Type) is not { } item)
                continue;
            claimed.Add((item, 1));
            // InventoryActionHandlers adds the item to the inventory on this signal, so it has to
            // be fired once per item.
            signalBus.SafeFire(new ItemCraftedSignal(item, SlotId));
        }

        BrewerData.ResetFinishTimeEpochSec();
        BrewerData.ResetRecipeId();
        Recipe = null;
        // The claim can be confirmed before a clock update has announced the brew. By now there is
        // nothing left to announce.
        sendFinishNotification = false;
        if (catalogues.Packs.TryGetValue(Pack.DefaultPackId, out var pack))
            signalBus.SafeFire(new ShowWindow(new ItemClaimWindowData(pack, claimed, BigOpenSfx: false), hideCurrentWindow: true));
        // Also turns IsStillTrue false for a notification that was fired for this brew.
        notifications.UnmarkClaimable(SlotId);
        signalBus.SafeFire(new BrewerInstanceUpdatedSignal(SlotId, BrewerStatus.ClaimRecipe));
    }

    private void OnFinishedEarly(DecreaseCraftingTimeResponse answer)
    {
        if (!answer.Success)
            return;
        payments.Pay(boostPrice, SlotId, ActionType.SpeedupCrafting);
        boostPrice = null;
        BrewerData.ResetFinishTimeEpochSec();
        signalBus.SafeFire(new BrewerInstanceUpdatedSignal(SlotId));
        // The notification from OnCrafting still carries the former finish time and would arrive
        // too late.
        notifications.CancelScheduled(SlotId);
    }

    private void OnRepaired(RepairBrewerResponse answer)
    {
        if (!answer.Success)
            return;
        // This price comes from the station's model and does not change with time, so unlike
        // boostPrice it need not be stored with the request.
        payments.Pay(RepairmentPrice, SlotId, ActionType.RepairCraftingStation);
        BrewerData.UpdateCurrentDurability(BrewerModel.MaxDurability);
        signalBus.SafeFire(new BrewerInstanceUpdatedSignal(SlotId));
    }

    /// <summary>The station becomes available with the server's next update of the workshop.</summary>
    private void OnBought(UnlockBrewerResponse answer)
    {
        if (!answer.Success)
            return;
        payments.Pay(UnlockPrice, SlotId, ActionType.NewCraftingStation);
        clientWorker.Send(new GetBrewersRequest());
    }

    /// <summary>
    /// The response is passed to the instance that manages the slot by then, because a refresh of the workshop replaces all instances.
    /// </summary>
    private void Send<TResponse>(IMethodMessageRequest request, Func<BrewerInstance, Action<TResponse>> handlerOf, bool blockInput = false)
        where TResponse : IMethodMessageResponse
    {
        // Raised before sending, so that even an immediate response finds it set and can lower it
        // for good.
        IsWaitingForResponse = true;
        clientWorker.Send<TResponse>(request, signalBus, OnResponse, blockInput);

        void OnResponse(TResponse response)
        {
            // A response for a slot that is no longer in the workshop is dropped.
            if (!stations.TryGetValue(SlotId, out var current))
                return;
            // Lowered before the handler runs. If a listener to the handler's signals starts
            // another request, lowering it afterwards would wipe the flag of that new request.
            current.IsWaitingForResponse = false;
            // The handler is chosen from the current instance. One bound to the sender could
            // change data that the workshop no longer uses.
            handlerOf(current)(response);
        }
    }

    private void ShowStationWindow(AlchemyStationWindowType type, string question)
    {
        const string terms = "UI/PANELS/ALCHEMY/ALCHEMY_STATION_WINDOW/";
        signalBus.SafeFire(new ShowWindow(
            new AlchemyStationWindowData
            {
                WindowType = type,
                ItemTitleText = BrewerModel.Name,
                ItemDescriptionText = LocalizationHelper.ReplaceTag(
                    Texts.Translate(terms + "ADD_STATION_DESCRIPTION"), 0, $"{BrewerModel.MaxDurability}"),
                QuestionText = Texts.Translate(terms + question),
                BrewerInstance = this,
            },
            ignoreShowDelay: false,
            hideCurrentWindow: true));
    }

    /// <summary>
    /// Reports the use of ingredients without removing them; InventoryActionHandlers does that on
    /// the same response.
    /// </summary>
    private void ReportCrafting(Recipe recipe)
    {
        signalBus.SafeFire(new CraftingStartAnalyticsEvent(
            new CraftingStartAnalyticsEventModel(Guid.NewGuid().ToString(), recipe.Slug, SlotId)));
        foreach (var (id, amount) in recipe.RequiredIngredients)
        {
            if (catalogues.Ingredients.TryGetValue(id, out var ingredient))
            {
                signalBus.SafeFire(new ItemUsedAnalyticsEvent(new ItemUsedAnalyticsEventModel(
                    ingredient.Slug, ItemTypeIds.Ingredients, ItemUsedAnalyticsEventModel.SourceType.Crafting, amount)));
            }
        }
    }
}
