namespace MorvaneWorld.Alchemy;

/// <summary>Sells ingredients for gold, up to a daily limit.</summary>
public interface ISalesController
{
    /// <summary>Whether a sale is waiting for the server's response.</summary>
    bool IsBusy { get; }

    event Action? SalesLimitStatusUpdated;

    int GetProfitForItem(Ingredient item, int quantity);

    /// <summary>The gold earned by sales today.</summary>
    int GetDailyLimitStatus();

    int GetDailyLimit();

    bool CanSellItems();

    /// <param name="onResponse">Always called, with whether the sale succeeded.</param>
    void TrySellItem(Ingredient item, int quantity, Action<bool>? onResponse);

    void UpdateDailyLimitStatus(int earnedGold);

    Currency? GetUsedCurrency();
}

/// <summary>The daily sales limit is reached.</summary>
public sealed record SalesLimitReachedSignal;
