namespace MorvaneWorld.Protocol;

internal static class InventoryMethods
{
    public static readonly MethodEntry[] All =
    [
    ];
}
