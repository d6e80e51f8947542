using MorvaneWorld.Core;

namespace MorvaneWorld.Desktop;

/// <summary>
/// A start of the program while the game is running already: it only brings that game's window to the front and passes it the link.
/// </summary>
internal static class SecondStart
{
    /// <summary>Returns whether a running game has taken over, so that this program can end.</summary>
    /// <param name="inUse">The folder that this start needs, if another game is known to use it.</param>
    public static bool TryHandOver(CommandLine options, DataFolder? inUse = null)
    {
        if (options.Shot is not null)
            return false;
        var running = (inUse is null ? FoldersToFind(options) : [inUse])
            .FirstOrDefault(folder => FolderInUse.TryHandOver(folder, options.Link ?? ""));
        if (running is null)
            return false;
        Log.Print($"The game is already running with {running.Path}; its window comes to the front.");
        return true;
    }

    /// <summary>The folders of games that this start may mean. A link means any game, preferably the one that was started last.</summary>
    private static IEnumerable<DataFolder> FoldersToFind(CommandLine options)
    {
        var folder = RunningGame.FolderOf(options);
        var worlds = new JoinedWorlds(folder);
        if ((options.Join ?? (options.Link is null ? null : worlds.Last)) is { } server && worlds.FindByAddress(server) is { } joined)
            yield return joined;
        if (options.Join is null)
            yield return folder;
    }
}
