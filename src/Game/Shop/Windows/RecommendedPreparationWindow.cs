/*
 * Sells a set of items for one discounted price in soft currency. LoadData sums the catalogue
 * prices, applies the discount and stores the result in finalPrice, which the later steps read.
 * TryPurchase checks the wallet and sends the ids to the server; a refusal shows a notification
 * and enables the button again. After a success the items are reported to analytics, the wallet
 * and inventory are requested anew, and Finish announces the purchase once the inventory response
 * is there.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Analytics;
using MorvaneWorld.Player;

namespace MorvaneWorld.Shop;

/// <param name="Items">What is shown and priced; the ids beside it are what the server is asked for.</param>
public sealed record RecommendedPreparationWindowData(
    IReadOnlyList<Item> Items, IReadOnlyList<int> Bombs, IReadOnlyList<int> Potions, int Oil, Action? OnBought = null, Action? OnClosed = null)
    : QuickBuyWindowData(Items, OnBought, OnClosed);

public sealed record RecommendedPurchaseCompletedSignal(IReadOnlyList<Item> BoughtItems);

/// <summary>Buys a whole fight preparation in one request, at a discount.</summary>
public sealed class RecommendedPreparationWindow : QuickBuyWindow<RecommendedPreparationWindowData>
{
    [Inject] private Catalogues catalogues = null!;
    [Inject] private IGameConfigData config = null!;
    [Inject] private IClientWorker client = null!;
    [Inject] private IPlayerWallet wallet = null!;
    /// <summary>
    /// Set by each LoadData before the button can be used; it is the discounted total, and its
    /// currency also serves the analytics events.
    /// </summary>
    private InGameCurrencyPrice finalPrice = null!;

    public required Button PurchaseButton { get; init; }

    public required Label PurchaseButtonLabel { get; init; }

    public required SceneObject DiscountRow { get; init; }

    public required Label OriginalPriceLabel { get; init; }

    public required Label DiscountLabel { get; init; }

    protected override void OnInitialized()
    {
        base.OnInitialized();
        PurchaseButton.OnClick(TryPurchase);
    }

    protected override void LoadData(RecommendedPreparationWindowData data)
    {
        // Relies on the catalogue having a soft currency entry, since the result of the lookup
        // isn't checked.
        catalogues.Currencies.TryGetValue((int)CurrencyType.SoftCurrency, out var gold);
        // An item without a price row adds nothing: prices of 100, 250 and none make 350.
        var original = new InGameCurrencyPrice(gold!, data.Items.Sum(item => PriceOf(item) ?? 0));
        finalPrice = new(original.Currency, original.WithDiscount(config.AutoEquipDiscountPercentage));
        OriginalPriceLabel.Text = $"<s>{original.GetPriceDescription()}</s>";
        PurchaseButtonLabel.Text = finalPrice.GetPriceDescription();
        DiscountLabel.Text = Texts.Percent(-config.AutoEquipDiscountPercentage);
        // Hidden when the discount doesn't lower the total, as with a discount of zero.
        DiscountRow.ActiveSelf = finalPrice.Value < original.Value;
        PurchaseButton.Interactable = true;
        // The slots have no price text because the set is sold as a whole; a tap on one opens the
        // item's details instead of buying it.
        foreach (var item in data.Items)
            AddSlot(item, "", () => OpenItem(item));
        base.LoadData(data);
    }

    /// <summary>
    /// Type and id must both match. Null means that no row exists, which LoadData counts as 0 and
    /// Report takes as a reason to skip the item.
    /// </summary>
    private int? PriceOf(Item item) =>
        catalogues.AutoEquipItemPrices.Records.FirstOrDefault(row => row.ItemTypeId == item.GetItemType() && row.ItemId == item.Id)?.Price;

    private void OpenItem(Item item) => SignalBus.SafeFire(new ShowWindow(
        new InventoryItemData(item, LocalItemEffect: false, ComesFromType.RecommendedPreparationWindow), ignoreShowDelay: false,
        hideCurrentWindow: true));

    private void TryPurchase()
    {
        if (Data is not { } data || IsClosingNow)
            return;
        // The check uses the discounted total, and the offer window gets that same total, so it
        // computes the shortfall from what is really charged here.
        if (wallet.GetCurrencyAmount(finalPrice.Currency) < finalPrice.Value)
        {
            SignalBus.SafeFire(new ShowWindow(new CurrencyOfferWindowData(finalPrice), ignoreShowDelay: false, hideCurrentWindow: true));
            return;
        }

        // Disabled before sending, so that another tap can't order the set twice. A refusal or the
        // next LoadData enables it again.
        PurchaseButton.Interactable = false;
        // The request carries ids and no price. The data is captured, so the response is handled
        // for the set that was ordered.
        client.Send<BuyAutoEquipItemsResponse>(
            new BuyAutoEquipItemsRequest(data.Bombs, data.Potions, data.Oil), SignalBus,
            response => OnBuyAutoEquipItemsResponse(data, response), blockInput: true);
    }

    private void OnBuyAutoEquipItemsResponse(RecommendedPreparationWindowData data, BuyAutoEquipItemsResponse response)
    {
        if (!response.Result)
        {
            PurchaseButton.Interactable = true;
            SignalBus.SafeFire(new ShowNotification(new(Texts.Translate("NOTIFICATIONS/RECOMMENDED_PURCHASE/ERROR"))
            {
                IsAnswer = true,
                Type = NotificationType.Inventory,
            }));
            return;
        }

        // Reported only after the server has accepted, so a refused purchase leaves no analytics
        // events.
        foreach (var item in data.Items)
            Report(item);
        wallet.RequestWalletRefresh();
        // The content of the response isn't used here; it only marks the moment to finish, so that
        // the signal and OnBought come after the inventory has been answered.
        client.Send<GetInventoryResponse>(new GetInventoryRequest(), SignalBus, _ => Finish(data), blockInput: true);
    }

    /// <summary>
    /// Listeners and OnBought run before the window is asked to close.
    /// </summary>
    private void Finish(RecommendedPreparationWindowData data)
    {
        PlaySFX([AudioEventTag.CoinsPay, AudioEventTag.PreBattleAutoEquip]);
        SignalBus.SafeFire(new RecommendedPurchaseCompletedSignal(data.Items));
        data.OnBought?.Invoke();
        SignalBus.SafeFire(new CloseWindow(data));
    }

    private void Report(Item item)
    {
        if (PriceOf(item) is not { } price)
            return;
        // One id is shared by the events of an item, which ties what was spent to what was earned.
        var guid = Guid.NewGuid().ToString();
        // The discount is applied to the single item's price here, whereas finalPrice discounts
        // the sum.
        var paid = new InGameCurrencyPrice(finalPrice.Currency, price).WithDiscount(config.AutoEquipDiscountPercentage);
        SignalBus.SafeFire(new SpendVirtualCurrencyAnalyticsEvent(
            new(guid, finalPrice.Currency.Type.ToString(), item.Slug, paid, SpendVirtualCurrencyAnalyticsEventModel.ActionType.ShopOffer)));
        SignalBus.SafeFire(new ItemEarnedAnalyticsEvent(new(guid, item.Slug, ItemEarnedAnalyticsEventModel.SourceType.Shop, 1)));
        // A currency also counts as earned currency. The check for a defined value matters because
        // ToString would otherwise yield a bare number as the currency's name.
        if (item.GetItemType() == ItemTypeIds.Currencies && Enum.IsDefined((CurrencyType)item.Id))
        {
            var source = EarnVirtualCurrencyAnalyticsEventModel.EventSourceType.ShopBundleRecommendedPreparationWindow;
            SignalBus.SafeFire(new EarnVirtualCurrencyAnalyticsEvent(new(guid, ((CurrencyType)item.Id).ToString(), 1, source)));
        }
    }
}
