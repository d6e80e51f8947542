/*
 * Starts a game server on a temporary folder, lets 200 simulated players ask it at the same time,
 * and prints how many requests were answered and how the waiting times are spread. Run starts one
 * Play task per player and merges their lists of milliseconds. Play enters through its own client,
 * then sends one request at a time on a fixed schedule. If a player fails, the exception leaves
 * Run once all players have ended.
 */
using System.Diagnostics;
using System.Net;
using MorvaneWorld.Server;

namespace MorvaneWorld.Bench;

/// <summary>
/// Measures response times of the local server for many simultaneous players with real connections, and checks that all requests are
/// answered. Half of the requests change saved data.
/// </summary>
internal static class ServerLoad
{
    private const int Players = 200;
    /// <summary>
    /// Counted per player, so all 200 together ask 10,000 times a second.
    /// </summary>
    private const int RequestsASecond = 50;

    public static async Task Run(TimeSpan duration)
    {
        var folder = Directory.CreateTempSubdirectory("morvane-load-").FullName;
        try
        {
            using var server = GameServer.Start(new ServerOptions { PlayersFolder = folder, Developer = true, Log = Console.WriteLine });
            var waits = await Task.WhenAll(Enumerable.Range(0, Players)
                .Select(player => Task.Run(() => Play(server.GameEndPoint, player, duration))));
            var all = waits.SelectMany(player => player).Order().ToList();
            Console.WriteLine($"{all.Count} of {Players * RequestsASecond * (int)duration.TotalSeconds} requests answered");
            foreach (var share in (double[])[0.5, 0.9, 0.99, 0.999, 1])
                Console.WriteLine($"{share:P1} within {all[(int)(share * (all.Count - 1))]:0.00} ms");
        }
        finally
        {
            // The server is declared inside the try block, so it is disposed before its folder is
            // deleted.
            Directory.Delete(folder, recursive: true);
        }
    }

    private static async Task<List<double>> Play(IPEndPoint server, int player, TimeSpan duration)
    {
        using var client = new LoadClient(server);
        await client.Enter($"load-{player}");
        var waits = new List<double>();
        var begin = Stopwatch.GetTimestamp();
        var count = (int)(duration.TotalSeconds * RequestsASecond);
        for (var i = 0; i < count; i++)
        {
            // Spreads the players over one interval of 20 ms: for player 100, request 0 is due
            // after 10 ms. A player who is late gets a negative time and asks at once.
            var due = TimeSpan.FromSeconds((i + (double)player / Players) / RequestsASecond) - Stopwatch.GetElapsedTime(begin);
            if (due > TimeSpan.Zero)
                await Task.Delay(due);
            MethodMessageRequestBase request = (i % 4) switch
            {
                0 => new PingRequest(),
                1 => new GetInventoryRequest(),
                2 => new AddGoldRequest(1),
                _ => new DistanceTraveledRequest(3),
            };
            var asked = Stopwatch.GetTimestamp();
            await client.Ask(request);
            waits.Add(Stopwatch.GetElapsedTime(asked).TotalMilliseconds);
        }

        return waits;
    }
}
