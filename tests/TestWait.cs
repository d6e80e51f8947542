namespace MorvaneWorld.Tests;

internal static class TestWait
{
    /// <summary>
    /// Timeout for other threads. It only prevents a test from hanging, and does not measure the speed of a busy machine.
    /// </summary>
    public static readonly TimeSpan Limit = TimeSpan.FromMinutes(4);

    /// <summary>Waits until a condition holds. Fails the test after the timeout.</summary>
    /// <param name="step">Called before each check, for example to run a frame of the game.</param>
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
