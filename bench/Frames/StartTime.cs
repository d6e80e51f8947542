using System.Diagnostics;
using MorvaneWorld.Desktop;

namespace MorvaneWorld.Bench;

/// <summary>Starts the game twice with a new data folder, and prints the durations from the game's log.</summary>
internal static class StartTime
{
    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("morvane-start");
        try
        {
            Console.WriteLine($"First start:  {Start(folder.FullName)}");
            Console.WriteLine($"Second start: {Start(folder.FullName)}");
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static string Start(string folder)
    {
        string[] arguments =
        [
            typeof(WindowedHost).Assembly.Location, "--dev", "--skip-prologue", "--seed", "1", "--size", "450x974", "--data", folder,
            "--at", "playing", "--at-frame", "1", "--shot", Path.Combine(folder, "map.png"),
        ];
        using var game = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardError = true })!;
        var log = game.StandardError.ReadToEnd().Split('\n');
        game.WaitForExit();
        return log.FirstOrDefault(line => line.Contains(StartLog.Playable, StringComparison.Ordinal)) ?? "The map never appeared.";
    }
}
