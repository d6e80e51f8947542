/*
 * Runs a countdown as a routine on a host component and reports its ticks, end and interruption
 * through callbacks. The base class owns the routine and the loop, while the subclasses define for
 * their type when time is left and how a second is taken off. Starting again replaces the running
 * countdown.
 */
using System.Collections;

namespace MorvaneWorld.Ui;

/// <summary>A countdown in real time that is updated every second, while its host exists.</summary>
/// <param name="onTick">Called every second with the remaining time.</param>
public abstract class Counter<T>(Component host, Action? onCountingInterrupted, Action? onCountingDone, Action<T>? onTick) : IDisposable
{
    private Routine? counting;

    protected abstract bool IsEligibleToCount(T timeToCount);

    protected abstract T DoSubtract(T timeToCount);

    public void StartCounting(T timeToCount)
    {
        // Two routines would otherwise tick side by side. A restart does not call
        // onCountingInterrupted.
        counting?.Stop();
        counting = host.StartRoutine(Count(timeToCount));
    }

    public void StopCounting()
    {
        onCountingInterrupted?.Invoke();
        counting?.Stop();
        counting = null;
    }

    public void Dispose() => StopCounting();

    private IEnumerator Count(T left)
    {
        // The value is reported before each wait, so 3 ticks as 3, 2, 1 and is done after the
        // third wait. A start value that is not eligible goes straight to onCountingDone without a
        // tick.
        for (; IsEligibleToCount(left); left = DoSubtract(left))
        {
            onTick?.Invoke(left);
            yield return Wait.RealSeconds(1);
        }

        onCountingDone?.Invoke();
    }
}

public sealed class TimeSpanCounter(Component host, Action? onCountingInterrupted, Action? onCountingDone, Action<TimeSpan>? onTick)
    : Counter<TimeSpan>(host, onCountingInterrupted, onCountingDone, onTick)
{
    /// <summary>
    /// A remaining fraction still counts: 1.5 s ticks at 1.5 and 0.5, then ends after two full
    /// waits.
    /// </summary>
    protected override bool IsEligibleToCount(TimeSpan timeToCount) => timeToCount > TimeSpan.Zero;

    protected override TimeSpan DoSubtract(TimeSpan timeToCount) => timeToCount - TimeSpan.FromSeconds(1);
}

public sealed class IntCounter(Component host, Action? onCountingInterrupted, Action? onCountingDone, Action<int>? onTick)
    : Counter<int>(host, onCountingInterrupted, onCountingDone, onTick)
{
    protected override bool IsEligibleToCount(int timeToCount) => timeToCount > 0;

    protected override int DoSubtract(int timeToCount) => timeToCount - 1;
}
