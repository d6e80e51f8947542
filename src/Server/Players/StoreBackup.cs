using Microsoft.Data.Sqlite;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Copies the player database each minute, and keeps the last copy of each of the last days. After a complete checkpoint, SQLite writes to its
/// log alone, so another thread can copy the file while players go on. No checkpoint may run until <see cref="IsRunning"/> is false.
/// </summary>
/// <remarks>
/// Copies have rising numbers. If the latest one has a higher number than the players themselves, somebody has put back an earlier state. What was
/// played last is then in that copy alone, so it gets another name instead of being replaced.
/// </remarks>
/// <param name="checkpoint">Writes the whole log into the file. Returns false if a part is left.</param>
internal sealed class StoreBackup(
    StoreFile file, StoreCopies copies, Func<bool> checkpoint, TimeProvider clock, Action<StorageEvent> report, Action<string> log)
{
    private static readonly TimeSpan Interval = TimeSpan.FromMinutes(1);

    private Task copying = Task.CompletedTask;
    private long? lastStart;
    private bool isOutdated;
    private bool isFailing;

    public bool IsRunning => !copying.IsCompleted;

    /// <summary>To be called after each transaction. Starts a backup when it is due.</summary>
    /// <param name="isPlay">
    /// False if only responses were saved, as by a game at rest that asks for news each minute. That alone needs no backup.
    /// </param>
    public void Committed(bool isPlay = true)
    {
        // The first one in any case, because each day with a game has a copy.
        isOutdated |= isPlay || lastStart is null;
        if (isOutdated && !IsRunning && (lastStart is not { } last || clock.GetElapsedTime(last) > Interval))
            Start();
    }

    public void Wait() => copying.Wait();

    /// <summary>Saves what has changed since the last backup.</summary>
    public void Finish()
    {
        copying.Wait();
        if (isOutdated)
            Start();
        copying.Wait();
    }

    private void Start()
    {
        lastStart = clock.GetTimestamp();
        try
        {
            // First, so that the copy contains it.
            RaiseNumber();
            if (!checkpoint())
                return;
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            ReportFailure(e);
            return;
        }

        isOutdated = false;
        copying = Task.Run(Replace);
    }

    /// <summary>Replaces the old backup only by a complete new one.</summary>
    private void Replace()
    {
        try
        {
            File.Delete(copies.Unfinished);
            if (!copies.TryMakeRoomFor(RandomAccess.GetLength(file.Content)))
                throw new IOException("The disk is almost full.");
            file.CopyTo(copies.Unfinished);
            using (var copy = StoreFile.OpenCopy(copies.Unfinished))
                StoreFile.CheckIntegrity(copy);
            copies.Finish();
            isFailing = false;
        }
        catch (Exception e)
        {
            // The players themselves are saved and the old backup is kept. The next interval retries.
            StoreCopies.TryDelete(copies.Unfinished);
            isOutdated = true;
            ReportFailure(e);
        }
    }

    private void RaiseNumber()
    {
        var latest = StoreFile.NumberOf(copies.Latest);
        var number = (long?)file.Scalar("SELECT value FROM secrets WHERE name = 'backup'") ?? 0;
        if (latest > number)
            report(new(StorageEventKind.SetAside, copies.SetLatestAside()));
        // Also above the one that was set aside, so that it can be put back in turn.
        file.Run("INSERT OR REPLACE INTO secrets VALUES ('backup', $number)", ("$number", Math.Max(number, latest) + 1));
    }

    private void ReportFailure(Exception failure)
    {
        if (!isFailing)
            log($"The players in {file.Path} cannot be backed up: {failure.Message}");
        isFailing = true;
    }
}
