/*
 * Runs a minimal HTTP server on the local machine for tests that need real network behaviour. A
 * test registers raw answers with Answer, sends requests to Address and can read the requested
 * paths from Asked. Serve handles one connection at a time in the background until Dispose stops
 * the listener. A path needs its answer before it is requested.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace MorvaneWorld.Tests.Game.Platform;

/// <summary>Responds to all requests for a path with the same bytes, including the header.</summary>
internal sealed class SmallWebServer : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly Dictionary<string, byte[]> answers = [];

    public SmallWebServer()
    {
        listener.Start();
        // Port 0 lets the system choose a free port, which is known only after the start.
        Address = new Uri($"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/");
        _ = Serve();
    }

    public Uri Address { get; }

    /// <summary>The paths of all requests.</summary>
    public ConcurrentQueue<string> Asked { get; } = new();

    public SmallWebServer Answer(string path, string header, byte[]? body = null)
    {
        // Without a Content-Length in the header, the closed connection marks the end of the body.
        answers[path] = [.. Encoding.ASCII.GetBytes($"HTTP/1.1 {header}\r\nConnection: close\r\n\r\n"), .. body ?? []];
        return this;
    }

    public void Dispose() => listener.Dispose();

    private async Task Serve()
    {
        try
        {
            while (true)
            {
                using var client = await listener.AcceptTcpClientAsync().ConfigureAwait(false);
                var stream = client.GetStream();
                using var reader = new StreamReader(stream, leaveOpen: true);
                // The second word of a request line such as "GET /news HTTP/1.1". It stays
                // percent-encoded, so answers have to be registered in that form.
                var path = (await reader.ReadLineAsync().ConfigureAwait(false))!.Split(' ')[1];
                while (await reader.ReadLineAsync().ConfigureAwait(false) is { Length: > 0 })
                {
                }

                // Recorded before the answer is sent, so a client that has its response also finds
                // its request here.
                Asked.Enqueue(path);
                await stream.WriteAsync(answers[path]).ConfigureAwait(false);
            }
        }
        catch (Exception exception) when (exception is ObjectDisposedException or SocketException or IOException)
        {
            // The test has ended.
        }
    }
}
