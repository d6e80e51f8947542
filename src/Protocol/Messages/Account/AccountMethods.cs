namespace MorvaneWorld.Protocol;

internal static class AccountMethods
{
    public static readonly MethodEntry[] All =
    [
    ];
}
