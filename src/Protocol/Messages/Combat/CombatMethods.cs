namespace MorvaneWorld.Protocol;

internal static class CombatMethods
{
    public static readonly MethodEntry[] All =
    [
    ];
}
