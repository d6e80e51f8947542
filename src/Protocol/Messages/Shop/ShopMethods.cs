/*
 * Lists the shop messages, pairing a factory for an empty request with one for an empty response
 * of the same method. Fetch is used for the four queries and Of for the three purchases. Each
 * constructor must therefore work without arguments.
 */
namespace MorvaneWorld.Protocol;

internal static class ShopMethods
{
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Of(() => new BuyShopBundleRequest(), () => new BuyShopBundleResponse()),
        MethodEntry.Fetch(() => new GetTransactionStatusRequest(), () => new GetTransactionStatusResponse()),
        MethodEntry.Of(() => new BuyShopInAppBundleRequest(), () => new BuyShopInAppBundleResponse()),
        MethodEntry.Fetch(() => new GetDailyShopBundlesRequest(), () => new GetDailyShopBundlesResponse()),
        MethodEntry.Fetch(() => new GetOneTimeShopBundlesRequest(), () => new GetOneTimeShopBundlesResponse()),
        MethodEntry.Fetch(() => new CheckInAppStatusRequest(), () => new CheckInAppStatusResponse()),
        MethodEntry.Of(() => new BuyAutoEquipItemsRequest(), () => new BuyAutoEquipItemsResponse()),
    ];
}
