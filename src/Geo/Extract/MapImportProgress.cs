using System.Diagnostics;

namespace MorvaneWorld.Geo;

/// <summary>Shows how far the reading of a map file is, and can cancel it. Thread-safe.</summary>
public sealed class MapImportProgress
{
    // Before this time, an estimate would be a guess.
    private static readonly TimeSpan FirstEstimate = TimeSpan.FromSeconds(2);

    private readonly CancellationTokenSource cancellation = new();
    private readonly Lock stepLock = new();
    private readonly long start = Stopwatch.GetTimestamp();
    private double before;
    private double weight;
    private double total = 1;
    private double done;

    /// <summary>From 0 to 1.</summary>
    public double Share
    {
        get
        {
            lock (stepLock)
                return before + weight * Math.Min(1, done / total);
        }
    }

    /// <summary>Null until it can be estimated.</summary>
    public TimeSpan? TimeLeft
    {
        get
        {
            var elapsed = Stopwatch.GetElapsedTime(start);
            var share = Share;
            return elapsed < FirstEstimate || share < 0.02 ? null : elapsed * ((1 - share) / share);
        }
    }

    /// <summary>For logs.</summary>
    public override string ToString() => IsWaiting
        ? "waiting for another program that reads a map"
        : FormattableString.Invariant($"{Share * 100:0} %{(TimeLeft is { } left ? $", {left.TotalSeconds:0} s left" : "")}");

    internal CancellationToken Cancelled => cancellation.Token;

    /// <summary>Whether another process reads a map file, so that this one has to wait.</summary>
    public bool IsWaiting { get; private set; }

    public void Cancel() => cancellation.Cancel();

    internal void Wait(TimeSpan time)
    {
        IsWaiting = true;
        Cancelled.WaitHandle.WaitOne(time);
        Cancelled.ThrowIfCancellationRequested();
        IsWaiting = false;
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
}
