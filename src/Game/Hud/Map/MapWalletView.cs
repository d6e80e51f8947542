using MorvaneWorld.Data;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <summary>The player's currencies.</summary>
public sealed class MapWalletView : Component
{
    [Inject] private PlayerStorage<CurrencyItem> currencies = null!;

    public required Label Soft { get; init; }

    public required Label Hard { get; init; }

    private void Construct()
    {
        Refresh();
        currencies.Updated += Refresh;
        Own(new ActionDisposable(() => currencies.Updated -= Refresh));
    }

    private void Refresh()
    {
        Soft.Text = Write(CurrencyType.SoftCurrency);
        Hard.Text = Write(CurrencyType.HardCurrency);
    }

    private string Write(CurrencyType currency) =>
        (currencies.Get((int)currency)?.Countable.Quantity ?? 0).ToString("N0", Texts.Culture);
}
