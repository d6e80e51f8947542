namespace MorvaneWorld.Protocol;

internal static class ProfileMethods
{
    public static readonly MethodEntry[] All =
    [
    ];
}
