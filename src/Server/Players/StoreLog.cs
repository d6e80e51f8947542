using System.Data.Common;
using System.Diagnostics;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Flushes the write-ahead log of the database to the disk soon after each commit, on another thread, so that a power cut takes back a
/// second of play at most. A checkpoint, which blocks all players, then finds little left to write.
/// </summary>
/// <param name="size">In bytes.</param>
/// <param name="flush">Called on another thread.</param>
/// <param name="checkpoint">Called between two transactions. Returns false if it has to be repeated.</param>
internal sealed class StoreLog(Func<long> size, Action flush, Func<bool> checkpoint) : IDisposable
{
    private const int CommitsBetweenCheckpoints = 300;

    /// <summary>The maximum delay under constant load.</summary>
    private static readonly TimeSpan TimeBetweenCheckpoints = TimeSpan.FromSeconds(2);

    private static readonly TimeSpan FlushDelay = TimeSpan.FromSeconds(0.5);

    private readonly CancellationTokenSource stopping = new();
    private Task flushing = Task.CompletedTask;
    private long lastCheckpoint = Stopwatch.GetTimestamp();
    private int commits;
    private bool isFlushDue;

    public void Committed()
    {
        commits++;
        if (commits >= CommitsBetweenCheckpoints
            && (Stopwatch.GetElapsedTime(lastCheckpoint) > TimeBetweenCheckpoints
                || commits % CommitsBetweenCheckpoints == 0 && size() > Limits.DatabaseLog)
            && TryCheckpoint())
        {
            lastCheckpoint = Stopwatch.GetTimestamp();
            commits = 0;
        }

        // One flush serves all commits until it begins.
        if (!Interlocked.Exchange(ref isFlushDue, true))
            flushing = FlushAfter(flushing);
    }

    public void Dispose()
    {
        stopping.Cancel();
        flushing.Wait();
        stopping.Dispose();
    }

    private async Task FlushAfter(Task previous)
    {
        await previous.ConfigureAwait(false);
        await Task.Delay(FlushDelay, stopping.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        // Reset before the flush, because it may miss a commit that is written meanwhile.
        Interlocked.Exchange(ref isFlushDue, false);
        flush();
    }

    private bool TryCheckpoint()
    {
        try
        {
            return checkpoint();
        }
        catch (DbException)
        {
            // Committed data is safe in the log; the next attempt may succeed.
            return true;
        }
    }
}
