namespace MorvaneWorld.Protocol;

internal static class FriendsMethods
{
    public static readonly MethodEntry[] All =
    [
    ];
}
