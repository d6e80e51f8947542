using System.Net;
using System.Net.Sockets;

namespace MorvaneWorld.Platform;

/// <summary>
/// Connections to the game's servers. They never use a proxy of the system: it cannot reach the player's own server, and would read the
/// secrets sent to others.
/// </summary>
public static class DirectConnection
{
    /// <summary>In bytes. Enough for all responses but documents and files.</summary>
    private const int MaxResponse = 64 * 1024;

    /// <summary>Limits how long connections are reused, so that a server with a new address is found.</summary>
    private static readonly TimeSpan Lifetime = TimeSpan.FromMinutes(2);

    /// <param name="maxResponse">In bytes. A longer response is an error.</param>
    public static HttpClient NewHttpClient(
        TimeSpan timeout, int maxResponse = MaxResponse, bool followsRedirects = false, TimeSpan? connectTimeout = null)
    {
        var handler = new SocketsHttpHandler
        {
            UseProxy = false,
            AllowAutoRedirect = followsRedirects,
            ConnectTimeout = connectTimeout ?? timeout,
            PooledConnectionLifetime = Lifetime,
            ConnectCallback = async (request, cancellation) =>
                new NetworkStream(await Open(request.DnsEndPoint.Host, request.DnsEndPoint.Port, cancellation), ownsSocket: true),
        };
        return new HttpClient(handler) { Timeout = timeout, MaxResponseContentBufferSize = maxResponse };
    }

    /// <summary>Tries all addresses of the host, because one of them can lead nowhere, often that for IPv6.</summary>
    public static async Task<Socket> Open(string host, int port, CancellationToken cancellation)
    {
        var addresses = await Dns.GetHostAddressesAsync(host, cancellation);
        if (addresses is [])
            throw new SocketException((int)SocketError.HostNotFound);
        return await OpenFirst(Array.ConvertAll(addresses, address => new IPEndPoint(address, port)), cancellation);
    }

    /// <summary>Tries all at once, and returns the first connection.</summary>
    public static async Task<Socket> OpenFirst(IPEndPoint[] places, CancellationToken cancellation)
    {
        using var decided = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        var attempts = Array.ConvertAll(places, place => Open(place, decided.Token));
        Socket? first = null;
        await foreach (var attempt in Task.WhenEach(attempts))
        {
            // Reading the exception also marks it as observed.
            if (attempt.IsCanceled || attempt.Exception is not null)
                continue;
            if (first is null)
                first = attempt.Result;
            else
                attempt.Result.Dispose();
            decided.Cancel();
        }

        return first ?? await attempts[0];
    }

    private static async Task<Socket> Open(IPEndPoint place, CancellationToken cancellation)
    {
        var socket = new Socket(place.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(place, cancellation);
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
