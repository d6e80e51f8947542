using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography.X509Certificates;

namespace MorvaneWorld.Platform;

/// <summary>
/// Connections to the game's servers. They never use a proxy of the system, which cannot reach the player's own server. Those to a joined world
/// are encrypted, and open only if the server has the key of that world.
/// </summary>
public static class DirectConnection
{
    /// <summary>In bytes. Enough for all responses but documents and files.</summary>
    private const int MaxResponse = 64 * 1024;

    /// <summary>An address with a user name, as in https://ID@HOST, is that of a joined world with this id.</summary>
    /// <param name="maxResponse">In bytes. A longer response is an error.</param>
    public static HttpClient NewHttpClient(TimeSpan timeout, int maxResponse = MaxResponse, TimeSpan? connectTimeout = null)
    {
        var handler = new SocketsHttpHandler
        {
            UseProxy = false,
            // A server could redirect the game to a device in the player's own network.
            AllowAutoRedirect = false,
            ConnectTimeout = connectTimeout ?? timeout,
            // Connections would be reused for another world at the same address.
            PooledConnectionLifetime = TimeSpan.Zero,
            ConnectCallback = async (request, cancellation) => await OpenStream(
                request.DnsEndPoint.Host,
                request.DnsEndPoint.Port,
                request.InitialRequestMessage.RequestUri is { UserInfo: { Length: > 0 } world } ? world : null,
                cancellation),
        };
        return new HttpClient(handler) { Timeout = timeout, MaxResponseContentBufferSize = maxResponse };
    }

    /// <param name="world">The id of the joined world that the server must have. Null for a connection that is not encrypted.</param>
    public static async Task<Stream> OpenStream(string host, int port, string? world, CancellationToken cancellation)
    {
        var plain = new NetworkStream(await Open(host, port, cancellation), ownsSocket: true);
        if (world is null)
            return plain;
        var encrypted = new SslStream(plain);
        try
        {
            await encrypted.AuthenticateAsClientAsync(OptionsFor(world), cancellation);
            return encrypted;
        }
        catch (Exception exception)
        {
            await encrypted.DisposeAsync();
            if (exception is AuthenticationException)
                throw new IOException("The server cannot prove which world it is", exception);
            throw;
        }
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

    /// <summary>Nothing but the key counts: the certificate has no other true content, and the computer's date can be wrong.</summary>
    private static SslClientAuthenticationOptions OptionsFor(string world) => new()
    {
        TargetHost = world,
        RemoteCertificateValidationCallback = (_, certificate, _, _) =>
            certificate is X509Certificate2 { PublicKey: var key } && WorldInfo.IdOf(key.ExportSubjectPublicKeyInfo()) == world,
        // Otherwise the system would send requests to addresses in the certificate.
        CertificateChainPolicy = new() { DisableCertificateDownloads = true, RevocationMode = X509RevocationMode.NoCheck },
    };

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
