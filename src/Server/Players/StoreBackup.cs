using Microsoft.Data.Sqlite;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Copies the player database each minute, and keeps the last copy of each of the last days. After a complete checkpoint, SQLite writes to its
/// log alone, so another thread can copy the file while players go on. No checkpoint may run until <see cref="IsRunning"/> is false.
/// </summary>
/// <remarks>
/// Each copy has a number. The players know that of the latest one, unless somebody has put another state in their place, such as an earlier one.
/// What was played last is then in that copy alone, so it gets another name instead of being replaced.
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

    /// <summary>What <see cref="StoreContent.Identify(string)"/> finds in the open file. Null until the first backup.</summary>
    public (string World, long Number)? Checkpointed { get; private set; }

    /// <summary>Whether the next start might refuse the open file, because it refused the last copy.</summary>
    public bool HasFoundDamage { get; set; }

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

    /// <summary>Starts a backup at once, because the latest one contains what must not be kept.</summary>
    public void Renew()
    {
        isOutdated = true;
        if (!IsRunning)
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
            var next = RaiseNumber();
            if (!checkpoint())
                return;
            Checkpointed = next;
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
            using (var copy = StoreContent.Open(copies.Unfinished))
            {
                if (StoreContent.Identify(copy) != Checkpointed)
                    throw new InvalidDataException("Another program has written over them.");
                StoreContent.Check(copy);
            }

            copies.Finish();
            isFailing = false;
        }
        catch (Exception e)
        {
            // The players themselves are saved and the old backup is kept. The next interval retries.
            StoreCopies.TryDelete(copies.Unfinished);
            isOutdated = true;
            HasFoundDamage = e is InvalidDataException or SqliteException;
            ReportFailure(e);
        }
    }

    /// <summary>Gives the players the number of the next copy.</summary>
    private (string World, long Number) RaiseNumber()
    {
        var (world, number) = StoreContent.Identify(file.Connection) ?? throw new IOException("They are damaged.");
        // A link could lead to anything.
        var latest = new FileInfo(copies.Latest).LinkTarget is null ? StoreContent.Identify(copies.Latest)?.Number ?? 0 : 0;
        // The last attempt to copy may have failed. Earlier versions gave no numbers.
        if (latest != 0 && latest != number && latest != file.Scalar("SELECT value FROM secrets WHERE name = 'previous backup'") as long?)
            report(new(StorageEventKind.SetAside, copies.SetLatestAside()));
        // By chance, two states that began as the same one would have the same number.
        number = Math.Max(number, latest) + 1_000_000_000 + Random.Shared.Next(1_000_000);
        file.Run("INSERT OR REPLACE INTO secrets VALUES ('backup', $number), ('previous backup', $latest)", ("$number", number), ("$latest", latest));
        return (world, number);
    }

    private void ReportFailure(Exception failure)
    {
        if (!isFailing)
            log($"The players in {file.Path} cannot be backed up: {failure.Message}");
        isFailing = true;
    }
}
