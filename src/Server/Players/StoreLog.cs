using System.Data.Common;
using System.Diagnostics;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Looks after the write-ahead log of a store. From time to time the log is folded into the file, which has to wait for
/// the disk, and with it every player. So the log goes to the disk all along, on a thread of its own: little is left to
/// wait for then.
/// </summary>
/// <param name="fold">Done between two transactions.</param>
internal sealed class StoreLog(string file, Action fold) : IDisposable
{
    private const int CommitsBetweenSyncs = 100;
    private const int CommitsBetweenFolds = 300;

    /// <summary>However much is going on.</summary>
    private static readonly TimeSpan TimeBetweenFolds = TimeSpan.FromSeconds(2);

    private Task syncing = Task.CompletedTask;
    private long lastFold = Stopwatch.GetTimestamp();
    private int commits;

    public void Committed()
    {
        commits++;
        if (commits >= CommitsBetweenFolds && Stopwatch.GetElapsedTime(lastFold) > TimeBetweenFolds)
        {
            TryFold();
            lastFold = Stopwatch.GetTimestamp();
            commits = 0;
        }
        else if (commits % CommitsBetweenSyncs == 0 && syncing.IsCompleted)
        {
            syncing = Task.Run(Sync);
        }
    }

    public void Dispose() => syncing.Wait();

    private void TryFold()
    {
        try
        {
            fold();
        }
        catch (DbException)
        {
            // What was committed is safe in the log; the next time may find more room on the disk.
        }
    }

    private void Sync()
    {
        try
        {
            using var log = File.OpenHandle(file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
            RandomAccess.FlushToDisk(log);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Then folding waits a little longer: it sees to the disk itself.
        }
    }
}
