using MorvaneWorld.Player;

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

    /// <summary>The purse shares its row with the player's name, so large amounts are shortened: 250k, 1.2M. The shop shows all digits.</summary>
    public static string Shorten(int amount) => amount switch
    {
        < 100_000 => Texts.Number(amount),
        < 1_000_000 => $"{amount / 1000}k",
        _ => $"{(amount / 100_000 / 10f).ToString("0.#", Texts.Culture)}M",
    };

    private void Refresh()
    {
        Soft.Text = Write(CurrencyType.SoftCurrency);
        Hard.Text = Write(CurrencyType.HardCurrency);
    }

    private string Write(CurrencyType currency) => Shorten(currencies.Get((int)currency)?.Countable.Quantity ?? 0);
}
