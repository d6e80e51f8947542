using System.Diagnostics;
using Microsoft.Data.Sqlite;
using MorvaneWorld.Server;
using MorvaneWorld.Tests;

namespace MorvaneWorld.Bench;

/// <summary>
/// Measures how long requests wait while the player database is copied, for a small and a large one. Seconds with and without a backup take
/// turns, so that the noise of a busy machine can be told from the pause.
/// </summary>
internal static class BackupPause
{
    private const int Backups = 15;
    private const int PlayersPerMegabyte = 100;

    public static async Task Run()
    {
        // The first run only compiles the code.
        await Measure(megabytes: 0, backups: 2);
        foreach (var megabytes in (int[])[2, 60])
        {
            var (with, without) = await Measure(megabytes, Backups);
            Console.WriteLine($"{megabytes} MB: the longest request of a second takes {Describe(with)} with a backup, {Describe(without)} without");
        }
    }

    private static string Describe(List<double> waits) => $"{waits.Order().ElementAt(waits.Count / 2):0.0} ms (at most {waits.Max():0.0})";

    private static async Task<(List<double> With, List<double> Without)> Measure(int megabytes, int backups)
    {
        using var folder = new TestFolder();
        var clock = new ManualTimeProvider();
        var options = new ServerOptions { PlayersFolder = folder.Path, Clock = clock, Log = Console.WriteLine };
        GameServer.Start(options).Dispose();
        Fill(folder.File("players.db"), megabytes * PlayersPerMegabyte);
        using var server = GameServer.Start(options);
        using var client = new LoadClient(server.GameEndPoint);
        await client.Enter("backup-pause");
        var with = new List<double>();
        var without = new List<double>();
        for (var i = 0; i < backups; i++)
        {
            without.Add(await LongestOfASecond(client));
            clock.Advance(TimeSpan.FromHours(1));
            with.Add(await LongestOfASecond(client));
        }

        return (with, without);
    }

    private static async Task<double> LongestOfASecond(LoadClient client)
    {
        var longest = TimeSpan.Zero;
        for (var begin = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(begin) < TimeSpan.FromSeconds(1);)
        {
            var asked = Stopwatch.GetTimestamp();
            await client.Ask(new DistanceTraveledRequest(3));
            var wait = Stopwatch.GetElapsedTime(asked);
            longest = wait > longest ? wait : longest;
            await Task.Delay(2);
        }

        return longest.TotalMilliseconds;
    }

    /// <summary>Adds players with a bag of 10 KB each.</summary>
    private static void Fill(string file, int players)
    {
        using var database = new SqliteConnection($"Data Source={file};Pooling=false");
        database.Open();
        using var command = new SqliteCommand(
            $"""
            WITH RECURSIVE ids (id) AS (SELECT 1 UNION ALL SELECT id + 1 FROM ids WHERE id < {players})
            INSERT INTO players SELECT id, 0 FROM ids WHERE {players} > 0;
            INSERT INTO parts SELECT id, 'Bag', CAST(json_object('Padding', hex(randomblob(5000))) AS BLOB) FROM players;
            """, database);
        command.ExecuteNonQuery();
    }
}
