namespace MorvaneWorld.Tests;

internal static class Patience
{
    /// <summary>How long a test waits for another thread. It is there to end a hang, not to judge the speed of a busy machine.</summary>
    public static readonly TimeSpan Limit = TimeSpan.FromMinutes(2);

    /// <summary>Fails the test when it never comes to that.</summary>
    /// <param name="step">Done before each look, as a frame of the game.</param>
    public static void Until(Func<bool> isDone, Action? step = null)
    {
        if (!SpinWait.SpinUntil(StepAndCheck, Limit))
            throw new TimeoutException("The condition never became true.");

        bool StepAndCheck()
        {
            step?.Invoke();
            return isDone();
        }
    }
}
