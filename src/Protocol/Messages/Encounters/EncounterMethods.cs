namespace MorvaneWorld.Protocol;

internal static class EncounterMethods
{
    public static readonly MethodEntry[] All =
    [
    ];
}
