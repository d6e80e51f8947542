/*
 * Writes the soft and hard currency amounts into two labels, when the component starts and as the
 * handler of PlayerWalletChangedSignal. Both paths run through RefreshWallet, which reads the
 * wallet anew, so no amount is cached here.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Shop;

/// <summary>Shows the player's current gold and diamonds.</summary>
public sealed class WalletDisplayer : AnimatedGuiDecor
{
    [Inject] private IPlayerWallet wallet = null!;
    [Inject] private IIntStorage<Currency> currencies = null!;

    public required Label SoftCurrencyLabel { get; init; }

    public required Label HardCurrencyLabel { get; init; }

    public void RefreshWallet()
    {
        Refresh(SoftCurrencyLabel, CurrencyType.SoftCurrency);
        Refresh(HardCurrencyLabel, CurrencyType.HardCurrency);
    }

    protected override void OnStarted() => RefreshWallet();

    private void Construct(SignalBus signalBus) => signalBus.Subscribe<PlayerWalletChangedSignal>(RefreshWallet);

    private void Refresh(Label label, CurrencyType type)
    {
        // The storage is keyed by the numeric value of the currency type. If it has no entry, the
        // label keeps the text it had.
        if (currencies.TryGetValue((int)type, out var currency))
            label.Text = $"{Texts.Number(wallet.GetCurrencyAmount(currency))} {currency.InLineIconTag}";
    }
}
