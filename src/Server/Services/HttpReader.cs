/*
 * Reads one HTTP request from a stream through a single buffer of fixed size. ReadHeader must come
 * first: ReadBody takes the length from the header lines and goes on at the byte where ReadUntil
 * stopped. Both use up the unread bytes and call Receive for more. Malformed or oversized input
 * ends in an HttpFault, whose Answer HttpService sends to the client.
 */
using System.Globalization;
using System.Text;

namespace MorvaneWorld.Server.Services;

/// <summary>Parses an HTTP request: header lines, then a body of the declared length.</summary>
internal sealed class HttpReader(Stream stream, CancellationToken limit)
{
    private static readonly byte[] LineEnd = "\r\n"u8.ToArray();
    private static readonly byte[] HeaderEnd = "\r\n\r\n"u8.ToArray();

    private readonly byte[] buffer = new byte[Limits.HttpHeader];
    /// <summary>
    /// The unread bytes lie from start up to, but not including, end. If both are equal, none are
    /// left.
    /// </summary>
    private int start, end;

    /// <summary>The first line and the header lines.</summary>
    public async Task<string[]> ReadHeader() => (await ReadUntil(HeaderEnd)).Split("\r\n");

    public async Task<byte[]> ReadBody(IEnumerable<string> header)
    {
        var length = 0;
        foreach (var line in header)
        {
            if (line.StartsWith("Transfer-Encoding:", StringComparison.OrdinalIgnoreCase))
                return await ReadChunks();
            // 15 is the length of "Content-Length:". A negative number parses here, but ReadBytes
            // refuses it.
            if (line.StartsWith("Content-Length:", StringComparison.OrdinalIgnoreCase) && !int.TryParse(line.AsSpan(15).Trim(), out length))
                throw new HttpFault(400, "Body of unknown length");
        }

        return await ReadBytes(length, Limits.HttpBody);
    }

    private async Task<byte[]> ReadChunks()
    {
        var body = new MemoryStream();
        while (true)
        {
            // Sizes are hexadecimal, and an extension may follow: "1A;x=1" gives 26. FFFFFFFF
            // becomes -1, which ReadBytes refuses.
            if (!int.TryParse((await ReadUntil(LineEnd)).Split(';')[0], NumberStyles.HexNumber, null, out var length))
                throw new HttpFault(400, "Chunk of unknown length");
            // Only the rest of the limit is allowed, so many small chunks cannot add up to more.
            body.Write(await ReadBytes(length, Limits.HttpBody - (int)body.Length));
            // The size does not count the line end after the data. The last, empty chunk has one
            // too.
            await ReadUntil(LineEnd);
            if (length == 0)
                return body.ToArray();
        }
    }

    private async Task<string> ReadUntil(byte[] mark)
    {
        while (true)
        {
            // Searches all unread bytes again after each Receive, so a mark split between two
            // reads is found.
            var found = buffer.AsSpan(start, end - start).IndexOf(mark);
            if (found >= 0)
            {
                var text = Encoding.Latin1.GetString(buffer, start, found);
                start += found + mark.Length;
                return text;
            }

            await Receive();
        }
    }

    private async Task<byte[]> ReadBytes(int count, int most)
    {
        if (count < 0 || count > most)
            throw new HttpFault(413, "Body too long");
        var bytes = new byte[count];
        for (var filled = 0; filled < count;)
        {
            // Receives only when nothing is unread, so a long body never fills the buffer and
            // causes status 431.
            if (start == end)
                await Receive();
            var some = Math.Min(count - filled, end - start);
            buffer.AsSpan(start, some).CopyTo(bytes.AsSpan(filled));
            start += some;
            filled += some;
        }

        return bytes;
    }

    private async Task Receive()
    {
        buffer.AsSpan(start, end - start).CopyTo(buffer);
        end -= start;
        start = 0;
        if (end == buffer.Length)
            throw new HttpFault(431, "Header too long");
        var received = await stream.ReadAsync(buffer.AsMemory(end), limit);
        if (received == 0)
            throw new HttpFault(400, "Incomplete request");
        end += received;
    }
}

/// <summary>An invalid HTTP request, and the status to answer with.</summary>
internal sealed class HttpFault(int status, string text) : Exception(text)
{
    public HttpAnswer Answer { get; } = HttpAnswer.Text(status, text);
}
