using MorvaneWorld.Data;

namespace MorvaneWorld.Player;

/// <summary>The player's money. Like all possessions it is the server's to give and take.</summary>
public interface IPlayerWallet
{
    int GetCurrencyAmount(Currency currency);

    /// <summary>Never below nothing.</summary>
    void SubtractCurrency(Currency currency, int value);

    bool TryAddCurrency(Currency currency, int value);

    void SetCurrency(Currency currency, int amount);

    /// <summary>Asks the server how much there is.</summary>
    void RequestWalletRefresh();

    void Initialize();
}

public sealed record PlayerWalletChangedSignal;
