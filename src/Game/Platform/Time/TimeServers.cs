using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;

namespace MorvaneWorld.Platform;

/// <summary>Provides the current time.</summary>
public interface ITimeServers
{
    /// <summary>Returns the time, or null if no server responded. Never throws, and does not block the caller.</summary>
    Task<DateTimeOffset?> AskForTime(CancellationToken cancellation);
}

/// <summary>
/// Asks NTP servers in random order until one responds. Some networks and tunnels carry no UDP, so a web server is asked if that takes long.
/// Its time has no fractions of a second.
/// </summary>
public sealed class TimeServers(SyncedTimeSettings settings) : ITimeServers
{
    private const int DefaultPort = 123;

    /// <summary>Without a network, they are asked again for hours, but only reported once.</summary>
    private readonly ConcurrentDictionary<string, bool> unresolved = new();

    public Task<DateTimeOffset?> AskForTime(CancellationToken cancellation) => Task.Run(async () =>
    {
        using var answered = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        var time = await FirstOf([AskTimeServers(answered.Token), AskWebServer(answered.Token)]);
        answered.Cancel();
        return time;
    });

    private static async Task<DateTimeOffset?> FirstOf(IEnumerable<Task<DateTimeOffset?>> requests)
    {
        await foreach (var request in Task.WhenEach(requests))
        {
            if (await request is { } time)
                return time;
        }

        return null;
    }

    private async Task<DateTimeOffset?> AskTimeServers(CancellationToken cancellation)
    {
        var servers = settings.TimeServers.ToArray();
        Random.Shared.Shuffle(servers);
        foreach (var server in servers)
        {
            var endPoints = await Find(server, cancellation);
            if (await FirstOf(endPoints.Select(endPoint => RequestTime(endPoint, cancellation))) is { } time)
                return time;
        }

        return null;
    }

    private async Task<DateTimeOffset?> AskWebServer(CancellationToken cancellation)
    {
        if (settings.WebPage is not { } page)
            return null;
        try
        {
            await Task.Delay(settings.WebPageDelay, cancellation);
            using var http = DirectConnection.NewHttpClient(settings.SocketTimeout);
            using var request = new HttpRequestMessage(HttpMethod.Head, page);
            using var response = await http.SendAsync(request, cancellation);
            // The years that a time server can tell, so that no calculation overflows.
            return response.IsSuccessStatusCode && response.Headers.Date?.ToUniversalTime() is { Year: >= 1970 and < 2100 } time ? time : null;
        }
        catch (Exception exception) when (exception is HttpRequestException or OperationCanceledException)
        {
            return null;
        }
    }

    private async Task<IEnumerable<IPEndPoint>> Find(string server, CancellationToken cancellation)
    {
        try
        {
            var place = new Uri($"udp://{server}");
            var addresses = await Dns.GetHostAddressesAsync(place.DnsSafeHost, cancellation);
            unresolved.TryRemove(server, out _);
            return addresses.Select(address => new IPEndPoint(address, place.Port < 0 ? DefaultPort : place.Port));
        }
        catch (Exception exception) when (exception is SocketException or UriFormatException or ArgumentException or OperationCanceledException)
        {
            if (!cancellation.IsCancellationRequested && unresolved.TryAdd(server, true))
                Log.Warning($"Couldn't resolve time server address of {server}!");
            return [];
        }
    }

    private async Task<DateTimeOffset?> RequestTime(IPEndPoint server, CancellationToken cancellation)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        limit.CancelAfter(settings.SocketTimeout);
        try
        {
            using var socket = new Socket(server.AddressFamily, SocketType.Dgram, ProtocolType.Udp);
            await socket.ConnectAsync(server, limit.Token);
            var mark = BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(8)) | 1;
            await socket.SendAsync(TimePacket.Ask(mark), limit.Token);
            var answer = new byte[TimePacket.Size * 4];
            while (true)
            {
                // Continue after an invalid response, because the real one may still arrive.
                var length = await socket.ReceiveAsync(answer, limit.Token);
                if (TimePacket.Read(answer.AsSpan(0, length), mark) is { } time)
                    return time;
            }
        }
        catch (Exception exception) when (exception is SocketException or OperationCanceledException)
        {
            if (!cancellation.IsCancellationRequested)
                Log.Info($"Failed to receive response from {server}");
            return null;
        }
    }
}
