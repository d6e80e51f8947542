/*
 * Loads a game server in the same process through raw TCP sockets and prints the share of answered
 * requests and the spread of waiting times. Run starts the players together and sorts their merged
 * times. Play authenticates first, outside the measurement, and then repeats a cycle of four
 * requests. Its local Ask does the sending and reading, with one request open at a time per
 * socket.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using MorvaneWorld.Protocol;
using MorvaneWorld.Server;

namespace MorvaneWorld.Bench;

/// <summary>
/// Measures response times of the local server for many simultaneous players with real connections, and checks that all requests are
/// answered. Half of the requests change saved data.
/// </summary>
internal static class ServerLoad
{
    private const int Players = 200;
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
            // The sorted list turns a share into an index: of 10,000 times, 0.99 takes index 9899,
            // and 1 takes the last and longest wait.
            foreach (var share in (double[])[0.5, 0.9, 0.99, 0.999, 1])
                Console.WriteLine($"{share:P1} within {all[(int)(share * (all.Count - 1))]:0.00} ms");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static async Task<List<double>> Play(IPEndPoint server, int player, TimeSpan duration)
    {
        // NoDelay sends small frames at once; otherwise TCP could hold them back and add to the
        // measured times.
        using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        await socket.ConnectAsync(server);
        var frames = new FrameReader(fromClient: false);
        await Ask(Frame.ToServer(Channel.AUTHENTICATION, new AuthenticationRequest { ApiVersion = 37, DeviceId = $"load-{player}" }));

        var waits = new List<double>();
        var begin = Stopwatch.GetTimestamp();
        var count = (int)(duration.TotalSeconds * RequestsASecond);
        List<long> received = [];
        for (var i = 0; i < count; i++)
        {
            // The schedule counts from begin and not from the previous answer, so one slow answer
            // does not shift later requests. For player 50, request 2 is due after 45 ms.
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
            // Ids count from 1, and Received names the request answered just before: the first
            // envelope has Id 1 and an empty list, the second has Id 2 and [1].
            var envelope = new ApiMessage { Type = ApiMessageType.REQUEST, Received = received, Id = i + 1, MethodId = (int)request.GetMethodId() };
            var asked = Stopwatch.GetTimestamp();
            await Ask(Frame.ToServer(Channel.API, envelope, Wire.Serialize(request).Unread));
            waits.Add(Stopwatch.GetElapsedTime(asked).TotalMilliseconds);
            received = [i + 1];
        }

        return waits;

        // Returns when one complete frame has been read. Its content is dropped, so the first
        // frame to arrive counts as the answer.
        async Task Ask(byte[] request)
        {
            await socket.SendAsync(request);
            // TCP may deliver a frame in pieces, so this receives until the reader has a whole
            // one.
            while (!frames.TryRead(out _))
            {
                var bytes = await socket.ReceiveAsync(frames.FreeSpace);
                // Zero bytes mean that the other side closed the connection; without this check
                // the loop would never end.
                if (bytes == 0)
                    throw new EndOfStreamException("The server hung up.");
                frames.Received(bytes);
            }
        }
    }
}
