using System.Data.Common;
using System.Diagnostics;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Flushes the write-ahead log of the database continuously on its own thread. A checkpoint, which blocks all players, then finds little
/// left to write.
/// </summary>
/// <param name="checkpoint">Runs the checkpoint. Called between two transactions.</param>
internal sealed class StoreLog(string file, Action checkpoint) : IDisposable
{
    private const int CommitsBetweenSyncs = 100;
    private const int CommitsBetweenCheckpoints = 300;

    /// <summary>The maximum delay under constant load.</summary>
    private static readonly TimeSpan TimeBetweenCheckpoints = TimeSpan.FromSeconds(2);

    private Task syncing = Task.CompletedTask;
    private long lastCheckpoint = Stopwatch.GetTimestamp();
    private int commits;

    public void Committed()
    {
        commits++;
        if (commits >= CommitsBetweenCheckpoints && Stopwatch.GetElapsedTime(lastCheckpoint) > TimeBetweenCheckpoints)
        {
            TryCheckpoint();
            lastCheckpoint = Stopwatch.GetTimestamp();
            commits = 0;
        }
        else if (commits % CommitsBetweenSyncs == 0 && syncing.IsCompleted)
        {
            syncing = Task.Run(Sync);
        }
    }

    public void Dispose() => syncing.Wait();

    private void TryCheckpoint()
    {
        try
        {
            checkpoint();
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
