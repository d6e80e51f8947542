using MorvaneWorld.Core;
using MorvaneWorld.Player;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Shop;

/// <param name="PriceToPay">The whole price; the window subtracts what the player has.</param>
/// <param name="CallbackResult">Called with the outcome of each purchase made in the window.</param>
public sealed record CurrencyOfferWindowData(InGameCurrencyPrice PriceToPay, Action<bool>? CallbackResult = null) : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; }

    public int Priority => WindowsPriorities.CurrencyOffer;
}

/// <summary>Sells the currency that the player lacks in one tap.</summary>
public sealed class CurrencyOfferWindow : ScrollableWindow<CurrencyOfferWindowData>
{
    [Inject] private IShopItemsSource shop = null!;
    [Inject] private IShopItemDataSource dataSource = null!;
    [Inject] private IStoreControllerAdapter store = null!;
    [Inject] private ITransactionHandler transactions = null!;
    [Inject] private IPlayerWallet wallet = null!;

    public required OfferIcon Icon { get; init; }

    public required Label HeadlineLabel { get; init; }

    public required Label NameLabel { get; init; }

    public required Button PurchaseButton { get; init; }

    public required Label PurchaseButtonLabel { get; init; }

    public required SceneObject LegalInfo { get; init; }

    public ShopItem? Recommended { get; private set; }

    protected override void OnInitialized()
    {
        base.OnInitialized();
        PurchaseButton.OnClick(InitializePurchase);
    }

    protected override void LoadData(CurrencyOfferWindowData data)
    {
        var currency = data.PriceToPay.Currency;
        Recommended = CurrencyOffers.Recommend(shop.ShopItems, currency, data.PriceToPay.Value - wallet.GetCurrencyAmount(currency), PriceOf);
        HeadlineLabel.Text = currency.GetCurrencyOfferHeadline();
        NameLabel.Text = Recommended is null ? "" : dataSource.GetPurchasableName(Recommended);
        PurchaseButtonLabel.Text = Recommended?.GetPriceDescription(store) ?? "";
        PurchaseButton.Object.ActiveSelf = Recommended is not null;
        LegalInfo.ActiveSelf = Recommended?.Price is IRealMoneyPricing;
        if (Recommended is null)
            Log.Error($"Couldn't find any offer for currency item type: {currency.ItemTypeID}");
        else
            Icon.Load(Recommended);
        ToggleButtons(true);
        base.LoadData(data);
    }

    protected override void CleanUp()
    {
        Recommended = null;
        Icon.Unload();
    }

    private decimal? PriceOf(ShopItem offer) => offer.Price switch
    {
        InGameCurrencyPrice price => price.WithDiscount(offer.Discount),
        IRealMoneyPricing price when store.GetProductMetadata(price).LocalizedPrice is > 0 and var known => known,
        _ => null,
    };

    private void InitializePurchase()
    {
        if (Recommended is not { } offer || Data is not { } data || IsClosingNow)
            return;
        if (offer.Price is InGameCurrencyPrice price && !wallet.CanAfford(offer))
        {
            SignalBus.SafeFire(new ShowWindow(new CurrencyOfferWindowData(price), ignoreShowDelay: false, hideCurrentWindow: true));
            return;
        }

        ToggleButtons(false);
        transactions.Buy(offer, success =>
        {
            if (!IsDestroyed)
                ToggleButtons(true);
            if (success)
                SignalBus.SafeFire(new CloseWindow(data, ForceClose: offer.Price is not InGameCurrencyPrice || !IsShownNow));
            data.CallbackResult?.Invoke(success);
        });
    }

    private void ToggleButtons(bool active)
    {
        PurchaseButton.Interactable = active;
        BackButton!.Interactable = active;
    }
}
