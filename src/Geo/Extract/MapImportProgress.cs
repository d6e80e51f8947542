using System.Diagnostics;
using System.Runtime.ExceptionServices;

namespace MorvaneWorld.Geo;

/// <summary>How far the reading of a map file is.</summary>
/// <param name="Share">From 0 to 1.</param>
/// <param name="TimeLeft">Null until it can be estimated.</param>
/// <param name="IsWaiting">Whether another program reads a map file, so that this one has to wait.</param>
public readonly record struct MapImportState(double Share, TimeSpan? TimeLeft = null, bool IsWaiting = false)
{
    /// <summary>For logs.</summary>
    public override string ToString() => IsWaiting
        ? "waiting for another program that reads a map"
        : FormattableString.Invariant($"{Share * 100:0} %{(TimeLeft is { } left ? $", {left.TotalSeconds:0} s left" : "")}");
}

/// <summary>Follows the reading of a map file, and can cancel it. Thread-safe.</summary>
public sealed class MapImportProgress
{
    // Before this time, an estimate would be a guess.
    private static readonly TimeSpan FirstEstimate = TimeSpan.FromSeconds(2);

    private readonly CancellationTokenSource cancellation = new();
    private readonly Lock stepLock = new();
    private long start = Stopwatch.GetTimestamp();
    private bool isWaiting;
    private double before;
    private double weight;
    private double total = 1;
    private double done;

    public MapImportState State
    {
        get
        {
            lock (stepLock)
            {
                var elapsed = Stopwatch.GetElapsedTime(start);
                var share = before + weight * Math.Min(1, done / total);
                return new(share, elapsed < FirstEstimate || share < 0.02 ? null : elapsed * ((1 - share) / share), isWaiting);
            }
        }
    }

    internal CancellationToken Cancelled => cancellation.Token;

    public void Cancel() => cancellation.Cancel();

    /// <summary>Waits for another process.</summary>
    internal void Wait(TimeSpan time)
    {
        lock (stepLock)
            isWaiting = true;
        Cancelled.WaitHandle.WaitOne(time);
        Cancelled.ThrowIfCancellationRequested();
        lock (stepLock)
        {
            isWaiting = false;
            start = Stopwatch.GetTimestamp();
        }
    }

    /// <param name="share">The usual share of the whole duration.</param>
    internal void Begin(double share, long amount)
    {
        lock (stepLock)
        {
            before += weight;
            weight = share;
            total = Math.Max(1, amount);
            done = 0;
        }
    }

    internal void Advance(long amount)
    {
        Cancelled.ThrowIfCancellationRequested();
        lock (stepLock)
            done += amount;
    }

    /// <summary>Runs a step in parallel, advancing by the same amount for each part.</summary>
    internal void InParallel(int count, long amount, Action<int> action)
    {
        try
        {
            Parallel.For(0, count, i =>
            {
                Advance(amount);
                action(i);
            });
        }
        catch (AggregateException errors)
        {
            // All parts fail for the same reason: the disk is full, or the player has cancelled.
            ExceptionDispatchInfo.Throw(errors.InnerExceptions[0]);
        }
    }
}
