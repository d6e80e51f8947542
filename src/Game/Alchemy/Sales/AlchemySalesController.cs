/*
 * Sells ingredients through the server and tracks how much gold was earned today against the
 * configured limit. TrySellItem lets one request run at a time; a successful answer goes to
 * OnSold, which aligns the stored amount, credits the wallet and raises the daily status. The
 * status changes only in UpdateDailyLimitStatus, which keeps it in range and informs listeners. A
 * new day sets it back to zero.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

public sealed class AlchemySalesController : ISalesController
{
    private readonly IClientWorker clientWorker;
    private readonly PlayerStorage<Ingredient> playerIngredients;
    private readonly IGameConfigData gameConfig;
    private readonly IIntStorage<Currency> currencies;
    private readonly Lazy<IPlayerWallet> playerWallet;
    private readonly SignalBus signalBus;
    private readonly string earnedVirtualCurrencyGuid = Guid.NewGuid().ToString();
    private int dailyLimitStatus;

    public AlchemySalesController(
        IClientWorker clientWorker, PlayerStorage<Ingredient> playerIngredients, IGameConfigData gameConfig,
        IIntStorage<Currency> currencies, Lazy<IPlayerWallet> playerWallet, SignalBus signalBus)
    {
        this.clientWorker = clientWorker;
        this.playerIngredients = playerIngredients;
        this.gameConfig = gameConfig;
        this.currencies = currencies;
        this.playerWallet = playerWallet;
        this.signalBus = signalBus;
        signalBus.Subscribe<NewDaySignal>(() => UpdateDailyLimitStatus(0));
    }

    public event Action? SalesLimitStatusUpdated;

    public bool IsBusy { get; private set; }

    public int GetProfitForItem(Ingredient item, int quantity) => quantity * item.Price;

    public int GetDailyLimitStatus() => dailyLimitStatus;

    public int GetDailyLimit() => gameConfig.ResourcesInventorySellingDailyGoldLimit;

    public bool CanSellItems() => dailyLimitStatus < GetDailyLimit();

    public Currency? GetUsedCurrency() => currencies.Find((int)CurrencyType.SoftCurrency);

    /// <summary>
    /// Takes the day's total, not an increase. Max keeps the upper bound at 0 or more, since
    /// Math.Clamp throws when the bounds are reversed. With a limit of 100, a total of 105 is
    /// stored as 100, and the limit signal fires. It fires on each update that ends at the limit,
    /// not only on the first.
    /// </summary>
    public void UpdateDailyLimitStatus(int earnedGold)
    {
        dailyLimitStatus = Math.Clamp(earnedGold, 0, Math.Max(0, GetDailyLimit()));
        SalesLimitStatusUpdated?.Invoke();
        if (!CanSellItems())
            signalBus.SafeFire(new SalesLimitReachedSignal());
    }

    /// <summary>
    /// The callback also runs on a refusal, with false and before this method returns, so a caller
    /// that blocked its input can release it.
    /// </summary>
    public void TrySellItem(Ingredient item, int quantity, Action<bool>? onResponse)
    {
        if (IsBusy || !playerIngredients.ContainsItem(item))
        {
            onResponse?.Invoke(false);
            return;
        }

        IsBusy = true;
        var request = new SellResourcesInventoryItemsRequest((int)ItemTypeIds.Ingredients, item.Id, quantity);
        clientWorker.Send<SellResourcesInventoryItemsResponse>(request, signalBus, response =>
        {
            // Cleared before the callbacks, so that they can already start the next sale.
            IsBusy = false;
            if (response.Success)
                OnSold(item, response);
            // Runs after OnSold, so the caller finds amounts, wallet and daily status up to date.
            onResponse?.Invoke(response.Success);
        });
    }

    private void OnSold(Ingredient item, SellResourcesInventoryItemsResponse answer)
    {
        // The server's count also contains ingredients that were gathered since the request.
        playerIngredients.TryGetQuantity(item, out var owned);
        // Moves the local amount to the server's count instead of subtracting the sold quantity.
        // With 9 left on the server, 12 owned here lose 3, while 8 owned here gain 1.
        if (owned > answer.ItemsLeft)
            playerIngredients.Remove(item, owned - answer.ItemsLeft);
        else if (owned < answer.ItemsLeft)
            playerIngredients.Add(item, answer.ItemsLeft - owned);
        // Without a known currency the wallet, sound and analytics are skipped, but the daily
        // status below still rises.
        if (GetUsedCurrency() is { } currency)
        {
            playerWallet.Value.TryAddCurrency(currency, answer.EarnedGoldAmount);
            signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.CoinsAdd));
            signalBus.SafeFire(new EarnVirtualCurrencyAnalyticsEvent(new EarnVirtualCurrencyAnalyticsEventModel(
                earnedVirtualCurrencyGuid, currency.Type.ToString(), answer.EarnedGoldAmount,
                EarnVirtualCurrencyAnalyticsEventModel.EventSourceType.AlchemySales)));
        }

        // The answer holds the gold of this sale alone, so it is added to the status to form the
        // day's total.
        UpdateDailyLimitStatus(dailyLimitStatus + answer.EarnedGoldAmount);
    }
}
