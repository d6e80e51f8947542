namespace MorvaneWorld.Server.Players;

/// <summary>
/// Writes <see cref="StoreFiles.Players"/> and its backup anew, each minute in which somebody played and at the end, on another thread while players
/// go on. Until then, the open file has everything.
/// </summary>
/// <param name="players">The open file. Only this class uses the connection.</param>
internal sealed class StoreSaving(StoreFiles files, StoreConnection players, TimeProvider clock, Action<string> log) : IDisposable
{
    /// <summary>A large file is saved less often, because writing it each minute would wear out the disk.</summary>
    private const long BytesPerMinute = 8 << 20;

    private Task saving = Task.CompletedTask;
    private TimeSpan interval = TimeSpan.FromMinutes(1);
    private long? lastSave;
    private volatile bool hasPlayed;
    private bool isFailing;

    /// <summary>To be called after each transaction.</summary>
    /// <param name="isPlay">
    /// False if only responses were saved, as by a game at rest that asks for news each minute. They can wait until the end.
    /// </param>
    public void Committed(bool isPlay)
    {
        if (isPlay)
            hasPlayed = true;
        if (saving.IsCompleted && (lastSave is not { } last || clock.GetElapsedTime(last) > interval))
            Begin();
    }

    /// <summary>Saves what was played.</summary>
    public void Begin()
    {
        if (!hasPlayed)
            return;
        lastSave = clock.GetTimestamp();
        saving = saving.ContinueWith(_ => TrySave(), TaskScheduler.Default);
    }

    public void Dispose()
    {
        saving.Wait();
        players.Dispose();
    }

    /// <summary>Saves everything, also responses and new keys. Returns false if the open file is still needed.</summary>
    public bool TryFinish() => saving.ContinueWith(_ => TrySave(), TaskScheduler.Default).Result;

    private bool TrySave()
    {
        var isPlay = hasPlayed;
        hasPlayed = false;
        try
        {
            Save(isPlay);
            isFailing = false;
            return true;
        }
        catch (Exception e)
        {
            if (isPlay)
                hasPlayed = true;
            StoreFiles.TryDelete(files.Unfinished);
            if (!isFailing)
                log($"{files.Players} cannot be saved now, but nothing is lost: {e.Message}");
            isFailing = true;
            return false;
        }
    }

    private void Save(bool isPlay)
    {
        var earlier = players.SavedHashes!;
        byte[] hash;
        do
        {
            if (IsReplaced())
            {
                // While the game rested here, somebody has played on another computer.
                if (!isPlay)
                    return;
                // The next start tells about it, because this one may be about to end. So the saved file has to contain that.
                players.SetAside = files.NewAside("replaced");
                StoreFiles.Move(files.Players, players.SetAside);
                log($"Somebody has put another file in the place of {files.Players}. It is now {players.SetAside}.");
            }

            files.CreateUnfinished();
            players.CopyTo(files.Unfinished);
            StoreFiles.Flush(files.Unfinished);
            hash = StoreFiles.Hash(files.Unfinished)!;
        }
        while (IsReplaced());

        // First, so that a killed server has left an open file that knows either of them.
        players.SavedHashes = [.. earlier, .. hash];
        StoreFiles.Move(files.Unfinished, files.Players);
        File.Copy(files.Players, files.Unfinished);
        StoreFiles.Flush(files.Unfinished);
        files.FinishBackup();
        // Else a power cut could bring the earlier backup back, whose hash is forgotten now.
        StoreFiles.Flush(files.Backup);
        players.SavedHashes = hash;
        interval = TimeSpan.FromMinutes(1 + new FileInfo(files.Players).Length / BytesPerMinute);

        bool IsReplaced() => StoreFiles.Hash(files.Players) is { } found && !StoreFiles.Contains(earlier, found);
    }
}
