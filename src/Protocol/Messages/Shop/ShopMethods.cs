namespace MorvaneWorld.Protocol;

internal static class ShopMethods
{
    public static readonly MethodEntry[] All =
    [
    ];
}
