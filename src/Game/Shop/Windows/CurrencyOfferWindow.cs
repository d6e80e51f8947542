/*
 * Offers a currency pack when the player can't pay a price. LoadData works out the shortfall, lets
 * CurrencyOffers pick the pack and switches between the offer view and the sold-out view. A tap on
 * the button runs InitializePurchase, which either opens another window of this kind for the
 * currency that the pack itself costs, or hands the pack to the transaction handler. The result
 * closes this window on success and is then passed to the callback in the data.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Shop;

/// <param name="PriceToPay">The whole price; the window subtracts what the player has.</param>
/// <param name="CallbackResult">Called with the outcome of each purchase made in the window.</param>
public sealed record CurrencyOfferWindowData(InGameCurrencyPrice PriceToPay, Action<bool>? CallbackResult = null) : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; }

    public int Priority => WindowsPriorities.CurrencyOffer;
}

/// <summary>Sells the currency that the player lacks in one tap. If no offer is left, it only says what is missing.</summary>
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

    /// <summary>Replaces name and price if there is no offer.</summary>
    public required SceneObject SoldOut { get; init; }

    public required Label SoldOutLabel { get; init; }

    public required Button PurchaseButton { get; init; }

    public required Label PurchaseButtonLabel { get; init; }

    public required SceneObject LegalInfo { get; init; }

    /// <summary>
    /// Set by LoadData and cleared by CleanUp. Null means that there is nothing to sell, and
    /// InitializePurchase then does nothing.
    /// </summary>
    public ShopItem? RecommendedCurrencyItem { get; private set; }

    protected override void OnInitialized()
    {
        base.OnInitialized();
        PurchaseButton.OnClick(InitializePurchase);
    }

    protected override void LoadData(CurrencyOfferWindowData data)
    {
        var currency = data.PriceToPay.Currency;
        // With a price of 500 and 320 in the wallet, 180 is missing. If the wallet has since grown
        // past the price, this is zero or negative, and the smallest pack already counts as
        // enough.
        var missing = data.PriceToPay.Value - wallet.GetCurrencyAmount(currency);
        RecommendedCurrencyItem = CurrencyOffers.Recommend(shop.ShopItems, currency, missing, PriceOf);
        HeadlineLabel.Text = currency.GetCurrencyOfferHeadline();
        // Name and button appear together and SoldOut is their exact opposite, so one of the two
        // views is visible after each load.
        NameLabel.Object.ActiveSelf = PurchaseButton.Object.ActiveSelf = RecommendedCurrencyItem is not null;
        SoldOut.ActiveSelf = RecommendedCurrencyItem is null;
        LegalInfo.ActiveSelf = RecommendedCurrencyItem?.Price is IRealMoneyPricing;
        if (RecommendedCurrencyItem is { } offer)
        {
            NameLabel.Text = dataSource.GetPurchasableName(offer);
            PurchaseButtonLabel.Text = offer.GetPriceDescription(store, PurchaseButtonLabel.Style.Font);
            Icon.Load(offer);
        }
        else if (dataSource.GetItemInfo(currency.ItemTypeID, currency.ItemID) is { } money)
        {
            SoldOutLabel.Text = money.Description;
            Icon.Load(money);
        }

        // A former purchase may have left the buttons disabled, so each load enables them again.
        ToggleButtons(true);
        base.LoadData(data);
    }

    protected override void CleanUp()
    {
        RecommendedCurrencyItem = null;
        Icon.Unload();
    }

    /// <summary>
    /// Gives Recommend a comparable price. In-game prices count after the discount; a store price
    /// counts only above zero, because a price of 0 would make a larger pack look free and win the
    /// comparison. Null makes that comparison false, so the pack isn't traded up to.
    /// </summary>
    private decimal? PriceOf(ShopItem offer) => offer.Price switch
    {
        InGameCurrencyPrice price => price.WithDiscount(offer.Discount),
        IRealMoneyPricing price when store.GetProductMetadata(price).LocalizedPrice is > 0 and var known => known,
        _ => null,
    };

    private void InitializePurchase()
    {
        if (RecommendedCurrencyItem is not { } offer || Data is not { } data || IsClosingNow)
            return;
        // The pack may itself cost in-game currency that the player lacks, for instance gold sold
        // for diamonds. A further offer window then opens for that currency. Hard currency is
        // recommended only for real money, so the chain doesn't go on from there.
        if (offer.Price is InGameCurrencyPrice price && !wallet.CanAfford(offer))
        {
            SignalBus.SafeFire(new ShowWindow(new CurrencyOfferWindowData(price), ignoreShowDelay: false, hideCurrentWindow: true));
            return;
        }

        // Both buttons stay off until the result arrives, so that a second tap can't start a
        // second purchase.
        ToggleButtons(false);
        transactions.Buy(offer, success =>
        {
            // The result can arrive after the window object is destroyed, when its buttons must
            // not be touched. The callback below is still called, with the data captured at the
            // tap.
            if (!IsDestroyed)
                ToggleButtons(true);
            // ForceClose is false only for an in-game price while the window is shown; a
            // real-money purchase or a window not shown now forces the close.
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
