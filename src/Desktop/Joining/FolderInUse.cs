using MorvaneWorld.Core;
using MorvaneWorld.Engine.Files;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Desktop;

internal sealed class FolderInUseException(DataFolder folder, IOException cause) : IOException($"Another game uses {folder.Path}.", cause)
{
    public DataFolder Folder => folder;
}

/// <summary>
/// Keeps a second game from playing the same player. A later start with the same folder leaves its link there as a file, waits until this
/// game has taken it, and ends.
/// </summary>
internal sealed class FolderInUse : IDisposable
{
    private const string FileName = "playing";

    /// <summary>With a part of the name that no other program uses, because people also choose folders that have other files.</summary>
    private const string LinkPrefix = "playing-", LinkExtension = ".link";

    private const int MaxLinkLength = 2048;

    private static readonly TimeSpan Interval = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan MaxWait = TimeSpan.FromSeconds(10);

    private readonly FileStream occupied;
    private readonly Timer timer;

    /// <param name="received">Called on the main thread, with an empty text if the other start had no link.</param>
    /// <exception cref="FolderInUseException">Another game uses the folder.</exception>
    public FolderInUse(DataFolder folder, MainThread mainThread, Action<string> received)
    {
        Folder = folder;
        try
        {
            // Whoever can read this file can lock it.
            occupied = PrivateFolder.CreateFile(folder.File(FileName), FileMode.OpenOrCreate);
        }
        catch (IOException exception)
        {
            throw new FolderInUseException(folder, exception);
        }

        // While the game closes, its main thread takes no more links.
        timer = new(_ => mainThread.Enqueue(() => TakeLinks(received)), null, Interval, Interval);
    }

    public DataFolder Folder { get; }

    /// <summary>Returns whether a running game has received the link.</summary>
    public static bool TryHandOver(DataFolder folder, string link)
    {
        var file = folder.File($"{LinkPrefix}{Guid.NewGuid():n}{LinkExtension}");
        if (!IsUsed(folder) || !SafeFile.Try(() => SafeFile.Write(file, link), "the link for the running game"))
            return false;
        var end = DateTime.UtcNow + MaxWait;
        while (File.Exists(file) && IsUsed(folder) && DateTime.UtcNow < end)
            Thread.Sleep(Interval);
        if (!File.Exists(file))
            return true;
        File.Delete(file);
        return false;
    }

    public void Dispose()
    {
        timer.Dispose();
        occupied.Dispose();
    }

    private static bool IsUsed(DataFolder folder)
    {
        var file = folder.File(FileName);
        try
        {
            if (File.Exists(file))
                File.OpenWrite(file).Dispose();
            return false;
        }
        catch (IOException)
        {
            return true;
        }
        catch (UnauthorizedAccessException)
        {
            return false;
        }
    }

    private void TakeLinks(Action<string> received) => SafeFile.Try(
        () =>
        {
            foreach (var file in new DirectoryInfo(Folder.Path).EnumerateFiles($"{LinkPrefix}*{LinkExtension}"))
            {
                // Older ones were left by starts that were killed.
                var isWanted = DateTime.UtcNow - file.LastWriteTimeUtc < MaxWait;
                var link = file.Length <= MaxLinkLength ? SafeFile.ReadText(file.FullName) : null;
                file.Delete();
                if (isWanted)
                    received(link ?? "");
            }
        },
        "the links of other starts",
        isLogged: false);
}
