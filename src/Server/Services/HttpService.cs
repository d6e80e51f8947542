using System.Net;
using System.Net.Sockets;
using System.Text;

namespace MorvaneWorld.Server.Services;

/// <summary>
/// A minimal HTTP/1.1 server: one request per connection, with a complete response. Runs inside the game's process on any free port.
/// </summary>
internal sealed class HttpService : IDisposable
{
    private static readonly TimeSpan RequestTimeout = TimeSpan.FromSeconds(10);

    private const int SlicesPerSecond = 20;

    private readonly Listener listener;
    private readonly ServerClock clock;
    private readonly Encryption? encryption;
    private readonly Func<HttpRequest, Task<HttpAnswer>> answer;

    /// <param name="clock">Told in each response, because UDP does not reach all players.</param>
    /// <param name="encryption">Null if only games on this machine connect.</param>
    public HttpService(ServerOptions options, ServerClock clock, Encryption? encryption, Func<HttpRequest, Task<HttpAnswer>> answer)
    {
        this.clock = clock;
        this.encryption = encryption;
        this.answer = answer;
        listener = new Listener(options, options.HttpPort, Serve);
    }

    public IPEndPoint EndPoint => listener.EndPoint;

    public void Dispose() => listener.Dispose();

    private async Task Serve(Connection connection, CancellationToken stopping)
    {
        var socket = connection.Socket;
        // Large downloads would be slow over long distances.
        socket.SendBufferSize = Limits.DownloadBuffer;
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(stopping);
        limit.CancelAfter(RequestTimeout);
        await using var stream = encryption is null ? new NetworkStream(socket) : await encryption.Open(connection, limit.Token);
        HttpRequest? request = null;
        HttpAnswer reply;
        try
        {
            request = await Read(connection, stream, limit.Token);
            reply = await answer(request);
        }
        catch (HttpFault fault)
        {
            reply = fault.Answer;
        }

        await Write(stream, reply, request?.Method == "HEAD", limit);
        socket.Shutdown(SocketShutdown.Send);
    }

    private static async Task<HttpRequest> Read(Connection connection, Stream stream, CancellationToken limit)
    {
        var reader = new HttpReader(stream, limit);
        var header = await reader.ReadHeader();
        if (header[0].Split(' ') is not [var method, ['/', ..] target, var version] || !version.StartsWith("HTTP/1.", StringComparison.Ordinal))
            throw new HttpFault(400, "Not an HTTP request");
        // Any web page that somebody opens on this network can send requests.
        if (header.Any(line => line.StartsWith("Origin:", StringComparison.OrdinalIgnoreCase)))
            throw new HttpFault(403, "Not for web pages");
        var body = await reader.ReadBody(header.Skip(1));
        return new(method, Uri.UnescapeDataString(target.Split('?', '#')[0]), body, connection.Reached, connection.From);
    }

    private async Task Write(Stream stream, HttpAnswer answer, bool headerOnly, CancellationTokenSource limit)
    {
        var header = Encoding.ASCII.GetBytes(
            $"HTTP/1.1 {answer.Status} {(HttpStatusCode)answer.Status}\r\n" +
            $"Date: {clock.Now:R}\r\n" +
            $"Content-Type: {answer.ContentType}\r\n" +
            $"Content-Length: {answer.Body.Length}\r\n" +
            "X-Content-Type-Options: nosniff\r\n" +
            "Connection: close\r\n\r\n");
        await stream.WriteAsync(header, limit.Token);
        if (!headerOnly)
            await SendBody(stream, answer, limit);
    }

    /// <summary>
    /// Sends in chunks with a timeout for each, so that a large response may take long while a dead connection is detected.
    /// </summary>
    private static async Task SendBody(Stream stream, HttpAnswer answer, CancellationTokenSource limit)
    {
        var slice = answer.BytesPerSecond > 0 ? Math.Max(1, answer.BytesPerSecond / SlicesPerSecond) : 1024 * 1024;
        for (var sent = 0; sent < answer.Body.Length; sent += slice)
        {
            limit.CancelAfter(RequestTimeout);
            await stream.WriteAsync(answer.Body.AsMemory(sent, Math.Min(slice, answer.Body.Length - sent)), limit.Token);
            if (answer.BytesPerSecond > 0)
                await Task.Delay(1000 / SlicesPerSecond, limit.Token);
        }
    }
}
