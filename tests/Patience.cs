namespace MorvaneWorld.Tests;

internal static class Patience
{
    /// <summary>How long a test waits for another thread. It is there to end a hang, not to judge the speed of a busy machine.</summary>
    public static readonly TimeSpan Limit = TimeSpan.FromMinutes(2);

    /// <summary>Fails the test when it never comes to that.</summary>
    /// <param name="step">Done before each look, as a frame of the game.</param>
    public static void Until(Func<bool> isDone, Action? step = null) => Assert.True(SpinWait.SpinUntil(() =>
    {
        step?.Invoke();
        return isDone();
    }, Limit), "It never comes to that.");
}
