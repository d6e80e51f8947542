using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace MorvaneWorld.Server.Services;

/// <summary>
/// Encrypts the connections of games that have joined a world, with TLS and the world's own key, by which they recognise it. Other connections
/// stay as they are: those of browsers, of games that ask which world this is, and of earlier versions, which are told to update.
/// </summary>
internal sealed class Encryption : IDisposable
{
    /// <summary>The first byte of a TLS connection. Neither a frame nor an HTTP request begins with it.</summary>
    private const byte FirstOfHandshake = 0x16;

    private readonly SerialQueue handshakes = new();
    private readonly SslServerAuthenticationOptions options;

    private Encryption(byte[] privateKey)
    {
        using var key = ECDsa.Create();
        key.ImportPkcs8PrivateKey(privateKey, out _);
        PublicKey = key.ExportSubjectPublicKeyInfo();
        // Games look at nothing but the key.
        using var signed = new CertificateRequest("CN=Morvane World", key, HashAlgorithmName.SHA256)
            .CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.MaxValue);
        // Windows refuses a key that was never stored, and macOS one that cannot be exported.
        var certificate = X509CertificateLoader.LoadPkcs12(signed.Export(X509ContentType.Pkcs12), null, X509KeyStorageFlags.Exportable);
        options = new() { ServerCertificateContext = SslStreamCertificateContext.Create(certificate, null, offline: true) };
    }

    public byte[] PublicKey { get; }

    /// <summary>Uses the key that the database keeps.</summary>
    /// <exception cref="IOException">The key is damaged, or this system does not support such keys.</exception>
    public static Encryption Of(RequestProcessor processor)
    {
        try
        {
            return new(processor.Keep("world", NewPrivateKey).GetAwaiter().GetResult());
        }
        catch (Exception e) when (e is CryptographicException or PlatformNotSupportedException)
        {
            throw new IOException(
                $"The key of this world is damaged, or this system cannot use it ({e.Message}). See \"Restore players\" in docs/server.md.", e);
        }
    }

    /// <summary>Waits for the first byte, which tells whether the client encrypts. The caller disposes the stream.</summary>
    public async Task<Stream> Open(Connection connection, CancellationToken limit)
    {
        var socket = connection.Socket;
        var client = Sender.At(connection.From);
        var plain = new StreamInTurns(socket, handshakes, client);
        await socket.ReceiveAsync(Memory<byte>.Empty, limit);
        var first = new byte[1];
        if (socket.Receive(first, SocketFlags.Peek) == 0 || first[0] != FirstOfHandshake)
            return plain;
        var encrypted = new SslStream(plain);
        // A connection that was closed for a new one must not go on waiting: the server accepts none while many are closing.
        using var end = CancellationTokenSource.CreateLinkedTokenSource(limit, connection.Closing);
        try
        {
            plain.TakesTurns = true;
            // Begins in the queue, so that every step has ended when the next one is taken from it.
            await await handshakes.Run(client, () => encrypted.AuthenticateAsServerAsync(options, end.Token), end.Token);
            plain.TakesTurns = false;
            // Whatever follows must not run in the queue: a client can send its first requests with the end of the handshake.
            await Task.Yield();
            return encrypted;
        }
        catch (Exception e)
        {
            await encrypted.DisposeAsync();
            if (e is AuthenticationException)
                throw new IOException("The client does not accept the encryption.", e);
            throw;
        }
    }

    public void Dispose()
    {
        handshakes.Dispose();
        options.ServerCertificateContext!.TargetCertificate.Dispose();
    }

    private static byte[] NewPrivateKey()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        return key.ExportPkcs8PrivateKey();
    }

    /// <summary>
    /// During a handshake, what is received is handled in a queue. An answer takes milliseconds to calculate, or a hundred if the client chooses
    /// so, and strangers who begin many handshakes must delay no player.
    /// </summary>
    private sealed class StreamInTurns(Socket socket, SerialQueue queue, Sender client) : NetworkStream(socket)
    {
        public bool TakesTurns { get; set; }

        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
        {
            if (!TakesTurns)
                return base.ReadAsync(buffer, cancellationToken);
            // Whoever waits for it goes on inside the call that sets the result.
            var received = new TaskCompletionSource<int>();
            _ = ReadInTurn();
            return new(received.Task);

            async Task ReadInTurn()
            {
                try
                {
                    var count = await base.ReadAsync(buffer, cancellationToken).ConfigureAwait(false);
                    await queue.Run(client, () => received.TrySetResult(count), cancellationToken).ConfigureAwait(false);
                }
                catch (Exception e)
                {
                    received.TrySetException(e);
                }
            }
        }
    }
}
