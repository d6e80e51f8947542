using MorvaneWorld.Alchemy;
using MorvaneWorld.Analytics;
using MorvaneWorld.Backend;
using MorvaneWorld.Core;
using MorvaneWorld.Data;
using MorvaneWorld.Engine;
using MorvaneWorld.Friends;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Platform;
using MorvaneWorld.Protocol;
using MorvaneWorld.Shop;
using MorvaneWorld.Ui;
using static MorvaneWorld.Analytics.SpendVirtualCurrencyAnalyticsEventModel;

namespace MorvaneWorld.Player;

/// <summary>
/// A place in the workshop: bought, brewed in, claimed from, repaired. The server decides about all of it, so a station asks,
/// waits, and does what the answer to its own slot says. While it waits it asks for nothing else.
/// </summary>
public sealed class BrewerInstance
{
    private readonly string guid = Guid.NewGuid().ToString();
    private readonly Catalogues catalogues;
    private readonly IItemManager itemManager;
    private readonly IClientWorker clientWorker;
    private readonly ISyncedTimeSource time;
    private readonly IPlayerWallet wallet;
    private readonly IPlayerInventory inventory;
    private readonly IPlayerData playerData;
    private readonly IStorage<int, BrewerInstance> stations;
    private readonly BrewNotices notices;
    private readonly SignalBus signalBus;
    private readonly IDisposable[] subscriptions;
    private DecreaseCraftingTimePriceModel? boostPrice;
    private bool sendFinishNotification;
    private bool blocksInput;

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
        BrewNotices notices,
        SignalBus signalBus)
    {
        (BrewerModel, BrewerData) = (brewerModel, brewerData);
        (this.catalogues, this.itemManager, this.clientWorker, this.time) = (catalogues, itemManager, clientWorker, time);
        (this.wallet, this.inventory, this.playerData, this.stations) = (wallet, inventory, playerData, stations);
        (this.notices, this.signalBus) = (notices, signalBus);
        UnlockCurrency = FindCurrency(brewerModel.UnlockCurrencyTypeId);
        RepairCurrency = FindCurrency(brewerModel.RepairCurrencyTypeId);
        BoostCurrency = FindCurrency(brewerModel.BoostCurrencyTypeId);
        subscriptions =
        [
            signalBus.Subscribe<MethodMessage<CraftItemResponse>>(OnCrafting),
            signalBus.Subscribe<MethodMessage<ClaimRecipeResponse>>(OnClaimed),
            signalBus.Subscribe<MethodMessage<DecreaseCraftingTimeResponse>>(OnFinishedEarly),
            signalBus.Subscribe<MethodMessage<RepairBrewerResponse>>(OnRepaired),
            signalBus.Subscribe<MethodMessage<UnlockBrewerResponse>>(OnBought),
        ];
        time.TimeUpdatedEvent += OnTimeUpdated;
        if (!IsCrafting)
            return;
        Recipe = FindRecipe(brewerData.RecipeId);
        if (ReadyToClaim)
            notices.MarkClaimable(SlotId);
        else
            sendFinishNotification = true;
    }

    public Brewer BrewerModel { get; }

    public AlchemyBrewer BrewerData { get; private set; }

    /// <summary>What is in the station, finished or not.</summary>
    public Recipe? Recipe { get; private set; }

    public bool IsOwned { get; internal set; }

    /// <summary>The server has not yet said yes or no to the last wish.</summary>
    public bool IsWaitingForResponse { get; private set; }

    public Currency? UnlockCurrency { get; }

    public Currency? RepairCurrency { get; }

    public Currency? BoostCurrency { get; }

    public InGameCurrencyPrice? UnlockPrice => PriceIn(UnlockCurrency, BrewerModel.UnlockPrice);

    public InGameCurrencyPrice? RepairmentPrice => PriceIn(RepairCurrency, BrewerModel.RepairPrice);

    public int SlotId => BrewerData.SlotId;

    /// <summary>In seconds.</summary>
    public long TimeLeft => BrewerData.FinishTimeEpochSec - time.LinuxSeconds;

    public bool IsCrafting => BrewerData.RecipeId >= 0;

    public bool ReadyToClaim => IsCrafting && TimeLeft < 1;

    public bool IsBroken() => BrewerData.CurrentDurability == 0;

    public bool HasRightRequiredLevel() => playerData.GetLevel() >= BrewerModel.RequiredLevel;

    /// <summary>Stations are bought in their order.</summary>
    public bool IsReadyToUnlock() =>
        stations.TryGetValue(SlotId - 1, out var before) && before.IsOwned && HasRightRequiredLevel();

    public bool CanCraftAnything() => inventory.CanCraftAnything;

    public float GetBrewingRecipeTimeLeft() => TimeLeft;

    public float GetBrewingRecipeCraftTime() => Recipe?.CraftTime ?? 0;

    public bool CanBuyBrewer() => CanPay(UnlockCurrency, BrewerModel.UnlockPrice);

    public bool CanRepairBrewer() => CanPay(RepairCurrency, BrewerModel.RepairPrice);

    public bool CanBoostCrafting() => GetBoostCraftingPrice() is { } price && CanPay(BoostCurrency, price.Price);

    /// <summary>Falls in steps as the brew nears its end. Nothing when brews cannot be finished early.</summary>
    public DecreaseCraftingTimePriceModel? GetBoostCraftingPrice()
    {
        var prices = catalogues.DecreaseCraftingTimePrices.Values;
        return prices.FirstOrDefault(price => price.TimeLeftInSeconds >= TimeLeft) ?? prices.LastOrDefault();
    }

    public void TryCraftRecipe(Recipe? recipe)
    {
        if (IsWaitingForResponse || recipe is null || IsCrafting)
            return;
        BlockInput();
        Ask(new CraftItemRequest(SlotId, recipe.Id, recipe.GetItemType()));
        signalBus.SafeFire(new BrewerInstanceUpdatedSignal(SlotId));
    }

    public void TryClaim(Recipe recipe)
    {
        if (!inventory.HasInventorySpace())
        {
            signalBus.SafeFire(new ShowWindow(new OverloadedWindowData(recipe), hideCurrentWindow: true));
            return;
        }

        if (IsWaitingForResponse || !IsCrafting)
            return;
        BlockInput();
        Ask(new ClaimRecipeRequest(SlotId));
    }

    public void TryToFinishBrewing()
    {
        if (IsWaitingForResponse)
            return;
        boostPrice = GetBoostCraftingPrice();
        if (CanBoostCrafting())
            Ask(new DecreaseCraftingTimeRequest(SlotId));
        else if (boostPrice is { } price && FindCurrency(price.CurrencyTypeId) is { } currency && BoostCurrency is { } boostCurrency)
            OfferCurrency(currency, price.Price - wallet.GetCurrencyAmount(boostCurrency));
    }

    public void TryToRepairBrewer()
    {
        if (!IsWaitingForResponse)
            Ask(new RepairBrewerRequest(SlotId));
    }

    public void TryToBuyBrewer()
    {
        if (!IsWaitingForResponse)
            Ask(new UnlockBrewerRequest(SlotId));
    }

    public void ShowRepairWindow() => ShowStationWindow(AlchemyStationWindowType.RepairBrewer, "REPAIR_THIS_ITEM");

    public void ShowBuyBrewerWindow() => ShowStationWindow(AlchemyStationWindowType.BuyBrewer, "BUY_THIS_ITEM");

    /// <summary>Another object takes its place.</summary>
    public void Clean()
    {
        notices.UnmarkClaimable(SlotId);
        foreach (var subscription in subscriptions)
            subscription.Dispose();
        time.TimeUpdatedEvent -= OnTimeUpdated;
        if (blocksInput)
            signalBus.SafeFire(new UnblockInput(this));
    }

    /// <summary>The answer that the station before this one waits for will come here.</summary>
    internal void WaitInPlaceOf(BrewerInstance predecessor)
    {
        (IsWaitingForResponse, boostPrice) = (predecessor.IsWaitingForResponse, predecessor.boostPrice);
        if (predecessor.blocksInput)
            BlockInput();
    }

    private void OnCrafting(MethodMessage<CraftItemResponse> message)
    {
        var answer = message.Data;
        if (answer.SlotId != SlotId)
            return;
        EndWaiting();
        if (!answer.Success)
        {
            if (IsBroken() || BrewerData.CurrentDurability < answer.CurrentDurability)
                ShowRepairWindow();
            return;
        }

        sendFinishNotification = true;
        BrewerData = new AlchemyBrewer(SlotId, BrewerData.MaxDurability)
        {
            CurrentDurability = BrewerData.CurrentDurability,
            RecipeId = answer.RecipeId,
            FinishTimeEpochSec = answer.FinishTimeEpochSec,
        };
        Recipe = FindRecipe(answer.RecipeId);
        if (Recipe is not null)
        {
            ReportCrafting(Recipe);
            notices.Schedule(SlotId, Recipe, TimeLeft);
        }

        signalBus.SafeFire(new BrewerInstanceUpdatedSignal(SlotId, BrewerStatus.CraftRecipe));
    }

    private void OnTimeUpdated(object? sender, TimeUpdatedEventArgs arguments)
    {
        if (!sendFinishNotification || !ReadyToClaim)
            return;
        sendFinishNotification = false;
        if (Recipe is not null)
            notices.TellReady(SlotId, Recipe);
    }

    private void OnClaimed(MethodMessage<ClaimRecipeResponse> message)
    {
        var answer = message.Data;
        if (answer.SlotId != SlotId)
            return;
        EndWaiting();
        if (!answer.Success)
        {
            signalBus.SafeFire(new CheckEquipmentSignal());
            return;
        }

        if (FindRecipe(BrewerData.RecipeId) is { } brewed)
            BrewerData.UpdateCurrentDurability(BrewerData.CurrentDurability - brewed.RequiredDurability);
        var claimed = new List<(Item, int)>();
        foreach (var thing in answer.Items)
        {
            if (itemManager.GetItem(thing.ItemId, thing.Type) is not { } item)
                continue;
            claimed.Add((item, 1));
            signalBus.SafeFire(new ItemCraftedSignal(item, SlotId));
        }

        BrewerData.ResetFinishTimeEpochSec();
        BrewerData.ResetRecipeId();
        Recipe = null;
        sendFinishNotification = false;
        if (catalogues.Packs.TryGetValue(Pack.DefaultPackId, out var pack))
            signalBus.SafeFire(new ShowWindow(new ItemClaimWindowData(pack, claimed, BigOpenSfx: false), hideCurrentWindow: true));
        notices.UnmarkClaimable(SlotId);
        signalBus.SafeFire(new BrewerInstanceUpdatedSignal(SlotId));
    }

    private void OnFinishedEarly(MethodMessage<DecreaseCraftingTimeResponse> message)
    {
        if (message.Data.SlotId != SlotId)
            return;
        EndWaiting();
        if (!message.Data.Success)
            return;
        if (boostPrice is { } price && FindCurrency(price.CurrencyTypeId) is { } currency)
            Pay(currency, price.Price, ActionType.SpeedupCrafting);
        boostPrice = null;
        BrewerData.ResetFinishTimeEpochSec();
        signalBus.SafeFire(new BrewerInstanceUpdatedSignal(SlotId));
        notices.CancelScheduled(SlotId);
    }

    private void OnRepaired(MethodMessage<RepairBrewerResponse> message)
    {
        if (message.Data.SlotId != SlotId)
            return;
        EndWaiting();
        if (!message.Data.Success)
            return;
        Pay(RepairCurrency, BrewerModel.RepairPrice, ActionType.RepairCraftingStation);
        BrewerData.UpdateCurrentDurability(BrewerModel.MaxDurability);
        signalBus.SafeFire(new BrewerInstanceUpdatedSignal(SlotId));
    }

    /// <summary>The server's next word about the workshop makes the station the player's.</summary>
    private void OnBought(MethodMessage<UnlockBrewerResponse> message)
    {
        if (message.Data.SlotId != SlotId)
            return;
        EndWaiting();
        if (!message.Data.Success)
            return;
        Pay(UnlockCurrency, BrewerModel.UnlockPrice, ActionType.NewCraftingStation);
        clientWorker.SendApiRequest(RandomLong.Get(), new GetBrewersRequest());
    }

    private void Ask(IMethodMessageRequest request)
    {
        IsWaitingForResponse = true;
        clientWorker.SendApiRequest(RandomLong.Get(), request);
    }

    private void BlockInput()
    {
        blocksInput = true;
        signalBus.SafeFire(new BlockInput(this));
    }

    private void EndWaiting()
    {
        IsWaitingForResponse = false;
        if (!blocksInput)
            return;
        blocksInput = false;
        signalBus.SafeFire(new UnblockInput(this));
    }

    /// <summary>The server has taken the money already; this shows it.</summary>
    private void Pay(Currency? currency, int price, ActionType action)
    {
        if (currency is null)
            return;
        wallet.SubtractCurrency(currency, price);
        signalBus.SafeFire(new SpendVirtualCurrencyAnalyticsEvent(
            new SpendVirtualCurrencyAnalyticsEventModel(guid, currency.Type.ToString(), $"brewer_{SlotId}", price, action)));
    }

    private bool CanPay(Currency? currency, int price)
    {
        if (price == 0)
            return true;
        if (currency is not null)
            return wallet.GetCurrencyAmount(currency) >= price;
        Log.Error($"Station {SlotId} wants to be paid in a currency that does not exist.");
        return false;
    }

    private void OfferCurrency(Currency currency, int missing) => signalBus.SafeFire(
        new ShowWindow(new CurrencyOfferWindowData(new InGameCurrencyPrice(currency, missing)), ignoreShowDelay: false, hideCurrentWindow: true));

    private void ShowStationWindow(AlchemyStationWindowType type, string question)
    {
        const string terms = "UI/PANELS/ALCHEMY/ALCHEMY_STATION_WINDOW/";
        signalBus.SafeFire(new ShowWindow(
            new AlchemyStationWindowData
            {
                WindowType = type,
                ItemDescriptionText = LocalizationHelper.ReplaceTag(
                    Texts.Translate(terms + "ADD_STATION_DESCRIPTION"), 0, $"{BrewerModel.MaxDurability}"),
                QuestionText = Texts.Translate(terms + question),
                BrewerInstance = this,
            },
            ignoreShowDelay: false,
            hideCurrentWindow: true));
    }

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

    private static InGameCurrencyPrice? PriceIn(Currency? currency, int value) => currency is null ? null : new InGameCurrencyPrice(currency, value);

    private Currency? FindCurrency(int type) => catalogues.Currencies.TryGetValue(type, out var currency) ? currency : null;

    private Recipe? FindRecipe(int id) => catalogues.Recipes.TryGetValue(id, out var recipe) ? recipe : null;
}
