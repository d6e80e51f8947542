using System.Diagnostics;
using MorvaneWorld.Desktop;

namespace MorvaneWorld.Bench;

/// <summary>Starts the game twice with a new data folder, and prints the durations and the memory from the game's log.</summary>
internal static class StartTime
{
    /// <param name="extract">A map file, which only the first start has to read.</param>
    public static void Run(string? extract = null)
    {
        var folder = Directory.CreateTempSubdirectory("morvane-start");
        try
        {
            Console.WriteLine($"First start:  {Start(folder.FullName, extract)}");
            Console.WriteLine($"Second start: {Start(folder.FullName, extract)}");
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static string Start(string folder, string? extract)
    {
        string[] arguments =
        [
            typeof(WindowedHost).Assembly.Location, "--dev", "--skip-prologue", "--seed", "1", "--size", "450x974", "--data", folder,
            "--at", "playing", "--at-frame", "1", "--shot", Path.Combine(folder, "map.png"),
            .. extract is null ? (string[])[] : ["--map", extract],
        ];
        var command = new ProcessStartInfo("dotnet", arguments) { RedirectStandardError = true };
        // Otherwise the game could find tiles of an earlier run in the user's folder.
        command.Environment["XDG_DATA_HOME"] = folder;
        using var game = Process.Start(command)!;
        var log = game.StandardError.ReadToEnd().Split('\n');
        game.WaitForExit();
        return log.FirstOrDefault(line => line.Contains(StartLog.Playable, StringComparison.Ordinal)) ?? "The map never appeared.";
    }
}
