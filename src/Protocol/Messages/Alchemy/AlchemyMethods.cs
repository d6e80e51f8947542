namespace MorvaneWorld.Protocol;

internal static class AlchemyMethods
{
    public static readonly MethodEntry[] All =
    [
    ];
}
