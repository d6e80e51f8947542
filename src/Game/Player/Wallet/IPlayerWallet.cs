namespace MorvaneWorld.Player;

/// <summary>The player's currencies. The server is authoritative.</summary>
public interface IPlayerWallet
{
    int GetCurrencyAmount(Currency currency);

    /// <summary>The balance cannot become negative.</summary>
    void SubtractCurrency(Currency currency, int value);

    bool TryAddCurrency(Currency currency, int value);

    void SetCurrency(Currency currency, int amount);

    /// <summary>Requests the current balance from the server.</summary>
    void RequestWalletRefresh();

    void Initialize();
}

public sealed record PlayerWalletChangedSignal;
