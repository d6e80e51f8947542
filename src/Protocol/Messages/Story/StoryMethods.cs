namespace MorvaneWorld.Protocol;

internal static class StoryMethods
{
    public static readonly MethodEntry[] All =
    [
    ];
}
