using System.Net;
using System.Net.Sockets;
using System.Text;

namespace MorvaneWorld.Server.Services;

/// <summary>
/// As much of HTTP/1.1 as a game asks for: one request a connection, answered whole. Small enough to run inside the
/// game's own process, and it can take whatever port is free.
/// </summary>
internal sealed class HttpService : IDisposable
{
    private const int MaxHeader = 16 * 1024;
    private const int MaxBody = 64 * 1024;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private readonly Listener listener;
    private readonly Func<HttpRequest, HttpAnswer> answer;

    public HttpService(IPEndPoint at, Func<HttpRequest, HttpAnswer> answer, Action<string> log)
    {
        this.answer = answer;
        listener = new Listener(at, Serve, log);
    }

    public IPEndPoint EndPoint => listener.EndPoint;

    public void Dispose() => listener.Dispose();

    private async Task Serve(Socket socket, CancellationToken stopping)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(stopping);
        limit.CancelAfter(Patience);
        var (request, problem) = await Read(socket, limit.Token);
        var reply = problem ?? answer(request!);
        await Write(socket, reply, request?.Method == "HEAD", limit.Token);
    }

    private static async Task<(HttpRequest? Request, HttpAnswer? Problem)> Read(Socket socket, CancellationToken limit)
    {
        var buffer = new byte[MaxHeader];
        var count = 0;
        int end;
        while ((end = buffer.AsSpan(0, count).IndexOf("\r\n\r\n"u8)) < 0)
        {
            if (count == buffer.Length)
                return (null, HttpAnswer.Text(431, "Header too long"));
            var received = await socket.ReceiveAsync(buffer.AsMemory(count), limit);
            if (received == 0)
                return (null, HttpAnswer.Text(400, "Incomplete request"));
            count += received;
        }

        var lines = Encoding.Latin1.GetString(buffer, 0, end).Split("\r\n");
        var words = lines[0].Split(' ');
        if (words.Length != 3 || !words[2].StartsWith("HTTP/1.", StringComparison.Ordinal) || !words[1].StartsWith('/'))
            return (null, HttpAnswer.Text(400, "Not an HTTP request"));

        if (!TryGetBodyLength(lines, out var length))
            return (null, HttpAnswer.Text(413, "Body too long or of unknown length"));
        var body = new byte[length];
        var start = end + 4;
        var filled = Math.Min(count - start, length);
        buffer.AsSpan(start, filled).CopyTo(body);
        while (filled < length)
        {
            var received = await socket.ReceiveAsync(body.AsMemory(filled), limit);
            if (received == 0)
                return (null, HttpAnswer.Text(400, "Incomplete request"));
            filled += received;
        }

        var path = words[1].Split('?', '#')[0];
        return (new(words[0], Uri.UnescapeDataString(path), body), null);
    }

    private static bool TryGetBodyLength(string[] lines, out int length)
    {
        length = 0;
        foreach (var line in lines.Skip(1))
        {
            if (line.StartsWith("Transfer-Encoding:", StringComparison.OrdinalIgnoreCase))
                return false;
            if (line.StartsWith("Content-Length:", StringComparison.OrdinalIgnoreCase))
                return int.TryParse(line.AsSpan(15).Trim(), out length) && length is >= 0 and <= MaxBody;
        }
        return true;
    }

    private static async Task Write(Socket socket, HttpAnswer answer, bool headerOnly, CancellationToken limit)
    {
        var header = Encoding.ASCII.GetBytes(
            $"HTTP/1.1 {answer.Status} {(HttpStatusCode)answer.Status}\r\n" +
            $"Content-Type: {answer.ContentType}\r\n" +
            $"Content-Length: {answer.Body.Length}\r\n" +
            "X-Content-Type-Options: nosniff\r\n" +
            "Connection: close\r\n\r\n");
        await Send(socket, header, limit);
        if (!headerOnly)
            await Send(socket, answer.Body, limit);
        socket.Shutdown(SocketShutdown.Send);
    }

    private static async Task Send(Socket socket, ReadOnlyMemory<byte> bytes, CancellationToken limit)
    {
        while (bytes.Length > 0)
            bytes = bytes[await socket.SendAsync(bytes, limit)..];
    }
}
