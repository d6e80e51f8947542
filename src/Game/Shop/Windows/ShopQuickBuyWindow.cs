namespace MorvaneWorld.Shop;

/// <summary>Buys one of the listed items through its purchase window. Items without an offer of their own are left out.</summary>
public sealed class ShopQuickBuyWindow : QuickBuyWindow<QuickBuyWindowData>
{
    [Inject] private IShopItemsSource shop = null!;
    [Inject] private IStoreControllerAdapter store = null!;

    protected override void LoadData(QuickBuyWindowData data)
    {
        foreach (var item in data.Items)
        {
            if (shop.FindSingleOffer(item) is { } offer)
                AddSlot(item, offer.GetPriceDescription(store), () => TryPurchase(data, offer));
        }

        base.LoadData(data);
    }

    private void TryPurchase(QuickBuyWindowData data, ShopItem offer)
    {
        var purchase = new ShopPurchaseWindowData(offer, success =>
        {
            if (!success)
                return;
            data.OnBought?.Invoke();
            SignalBus.SafeFire(new CloseWindow(data, ForceClose: true));
        });
        SignalBus.SafeFire(new ShowWindow(purchase, ignoreShowDelay: false, hideCurrentWindow: true));
    }
}
