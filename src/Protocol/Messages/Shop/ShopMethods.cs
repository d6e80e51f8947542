namespace MorvaneWorld.Protocol;

internal static class ShopMethods
{
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Of(() => new BuyShopBundleRequest(), () => new BuyShopBundleResponse()),
        MethodEntry.Of(() => new GetTransactionStatusRequest(), () => new GetTransactionStatusResponse()),
        MethodEntry.Of(() => new BuyShopInAppBundleRequest(), () => new BuyShopInAppBundleResponse()),
        MethodEntry.Of(() => new GetDailyShopBundlesRequest(), () => new GetDailyShopBundlesResponse()),
        MethodEntry.Of(() => new GetOneTimeShopBundlesRequest(), () => new GetOneTimeShopBundlesResponse()),
        MethodEntry.Of(() => new CheckInAppStatusRequest(), () => new CheckInAppStatusResponse()),
        MethodEntry.Of(() => new BuyAutoEquipItemsRequest(), () => new BuyAutoEquipItemsResponse()),
    ];
}
