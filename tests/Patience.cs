namespace MorvaneWorld.Tests;

internal static class Patience
{
    /// <summary>How long a test waits for another thread. It is there to end a hang, not to judge the speed of a busy machine.</summary>
    public static readonly TimeSpan Limit = TimeSpan.FromMinutes(2);
}
