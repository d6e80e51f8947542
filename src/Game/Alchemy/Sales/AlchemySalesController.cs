using MorvaneWorld.Analytics;
using MorvaneWorld.Backend;
using MorvaneWorld.Data;
using MorvaneWorld.Platform;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Alchemy;

public sealed class AlchemySalesController : ISalesController
{
    private readonly IClientWorker clientWorker;
    private readonly PlayerStorage<Ingredient> playerIngredients;
    private readonly IGameConfigData gameConfig;
    private readonly IIntStorage<Currency> currencies;
    private readonly SignalBus signalBus;
    private readonly string earnedVirtualCurrencyGuid = Guid.NewGuid().ToString();
    private IPlayerWallet playerWallet = null!;
    private int dailyLimitStatus;
    private Action? onResponse;

    public AlchemySalesController(
        IClientWorker clientWorker, PlayerStorage<Ingredient> playerIngredients, IGameConfigData gameConfig, IIntStorage<Currency> currencies, SignalBus signalBus)
    {
        (this.clientWorker, this.playerIngredients, this.gameConfig, this.currencies, this.signalBus) =
            (clientWorker, playerIngredients, gameConfig, currencies, signalBus);
        signalBus.Subscribe<MethodMessage<SellResourcesInventoryItemsResponse>>(answer => OnSold(answer.Data));
        signalBus.Subscribe<NewDaySignal>(() => UpdateDailyLimitStatus(0));
    }

    public event Action? SalesLimitStatusUpdated;

    public bool IsBusy { get; private set; }

    private void Construct(IPlayerWallet playerWallet) => this.playerWallet = playerWallet;

    public int GetProfitForItem(Ingredient item, int quantity) => quantity * item.Price;

    public int GetDailyLimitStatus() => dailyLimitStatus;

    public int GetDailyLimit() => gameConfig.ResourcesInventorySellingDailyGoldLimit;

    public bool CanSellItems() => dailyLimitStatus < GetDailyLimit();

    public Currency? GetUsedCurrency() => currencies.TryGetValue((int)CurrencyType.SoftCurrency, out var gold) ? gold : null;

    public void UpdateDailyLimitStatus(int earnedGold)
    {
        dailyLimitStatus = Math.Clamp(earnedGold, 0, Math.Max(0, GetDailyLimit()));
        SalesLimitStatusUpdated?.Invoke();
        if (!CanSellItems())
            signalBus.SafeFire(new SalesLimitReachedSignal());
    }

    public void TrySellItem(Ingredient item, int quantity, Action? onResponse)
    {
        if (!playerIngredients.ContainsItem(item))
            return;
        (IsBusy, this.onResponse) = (true, onResponse);
        clientWorker.Send(new SellResourcesInventoryItemsRequest((int)ItemTypeIds.Ingredients, item.Id, quantity));
    }

    private void OnSold(SellResourcesInventoryItemsResponse answer)
    {
        IsBusy = false;
        var tell = onResponse;
        onResponse = null;
        tell?.Invoke();
        if (!answer.Success)
            return;
        // The server has counted what came in the meantime too.
        if (playerIngredients.Get(answer.ItemId) is { } stack && stack.Countable.Quantity > answer.ItemsLeft)
            playerIngredients.Remove(answer.ItemId, stack.Countable.Quantity - answer.ItemsLeft);
        if (GetUsedCurrency() is { } currency)
        {
            playerWallet.TryAddCurrency(currency, answer.EarnedGoldAmount);
            signalBus.SafeFire(new EarnVirtualCurrencyAnalyticsEvent(new EarnVirtualCurrencyAnalyticsEventModel(
                earnedVirtualCurrencyGuid, currency.Type.ToString(), answer.EarnedGoldAmount, EarnVirtualCurrencyAnalyticsEventModel.EventSourceType.AlchemySales)));
        }

        UpdateDailyLimitStatus(dailyLimitStatus + answer.EarnedGoldAmount);
    }
}
