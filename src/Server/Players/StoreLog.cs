using System.Data.Common;
using System.Diagnostics;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Flushes the write-ahead log of the database continuously on its own thread. A checkpoint, which blocks all players, then finds little
/// left to write.
/// </summary>
/// <param name="fold">Runs the checkpoint. Called between two transactions.</param>
internal sealed class StoreLog(string file, Action fold) : IDisposable
{
    private const int CommitsBetweenSyncs = 100;
    private const int CommitsBetweenFolds = 300;

    /// <summary>The maximum delay under constant load.</summary>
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
            // Committed data is safe in the log; the next attempt may succeed.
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
            // Harmless: the checkpoint flushes the log itself.
        }
    }
}
