/*
 * Checks how the time is read from NTP packets and, where no time server answers, from the Date
 * header of a web page. One group of cases passes hand-made packets straight to TimePacket.Read,
 * the others run TimeServers against local UDP and web servers. MakeAnswer builds the packets, and
 * Ask starts a query to the given servers. Where no valid time can be found, the expected result
 * is null and not an exception.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace MorvaneWorld.Tests.Game.Platform;

public class TimeServersTests
{
    private const ulong Mark = 0x0123456789abcdef;

    /// <summary>
    /// The first byte holds two bits of leap indicator, three of version and three of mode. So 0x24
    /// is a version 4 server response, 0x64 adds a leap second warning, 0x23 is a client request
    /// and 0xe4 reports an unsynchronized clock. A stratum from 1 to 15 is valid. Seconds count
    /// from 1900 and wrap after 2^32, so a value of 1 means one second after the wrap.
    /// </summary>
    [Theory]
    [InlineData(0x24, 1, Mark, 3_000_000_000, "1995-01-25T05:20:00Z")]
    [InlineData(0x64, 15, Mark, 3_000_000_000, "1995-01-25T05:20:00Z")]
    // After the overflow of the seconds in 2036.
    [InlineData(0x24, 1, Mark, 1, "2036-02-07T06:28:17Z")]
    // No response, a server without a valid time, one with a large error, and a response to another request.
    [InlineData(0x23, 1, Mark, 3_000_000_000, null)]
    [InlineData(0xe4, 1, Mark, 3_000_000_000, null)]
    [InlineData(0x24, 0, Mark, 3_000_000_000, null)]
    [InlineData(0x24, 16, Mark, 3_000_000_000, null)]
    [InlineData(0x24, 1, 0ul, 3_000_000_000, null)]
    [InlineData(0x24, 1, Mark, 0, null)]
    public void Only_responses_of_synchronized_time_servers_are_used(byte first, byte stratum, ulong mark, uint seconds, string? expected)
    {
        var answer = MakeAnswer(first, stratum, mark, seconds);

        Assert.Equal(expected is null ? null : DateTimeOffset.Parse(expected, null), TimePacket.Read(answer, Mark));
        // One byte less than the 48 of a full packet must be refused.
        Assert.Null(TimePacket.Read(answer.AsSpan(0, 47), Mark));
    }

    [Fact]
    public async Task Forged_response_does_not_block_the_real_one()
    {
        using var server = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        // Not awaited yet, because the question has to be received and answered first.
        var asking = Ask($"127.0.0.1:{((IPEndPoint)server.Client.LocalEndPoint!).Port}");
        var question = await server.ReceiveAsync(TestContext.Current.CancellationToken);
        // The client sends its mark in the transmit timestamp at byte 40, and a server returns it
        // in the originate timestamp at byte 24.
        var mark = BinaryPrimitives.ReadUInt64BigEndian(question.Buffer.AsSpan(40));
        Assert.NotEqual(0ul, mark);

        // This packet would give the year 2036, so the year at the end tells which of the two was
        // used.
        await server.SendAsync(MakeAnswer(0x24, 1, mark + 1, 1), question.RemoteEndPoint, TestContext.Current.CancellationToken);
        await server.SendAsync(MakeAnswer(0x24, 1, mark, 3_000_000_000), question.RemoteEndPoint, TestContext.Current.CancellationToken);

        Assert.Equal(1995, (await asking)?.Year);
    }

    [Fact]
    public async Task Unreachable_time_server_returns_nothing()
    {
        int port;
        // Closing the socket at once leaves a port number on which nothing answers.
        using (var gone = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0)))
            port = ((IPEndPoint)gone.Client.LocalEndPoint!).Port;

        Assert.Null(await Ask($"127.0.0.1:{port}", "not a name"));
        Assert.Null(await Ask());
    }

    [Fact]
    public async Task Time_server_without_an_address_is_logged_once()
    {
        var entries = 0;
        var servers = new TimeServers(new SyncedTimeSettings { TimeServers = ["unknown name"] });
        // The event is static, so the handler is removed again before the assertion that could end
        // the test.
        Log.Written += Count;
        for (var i = 0; i < 3; i++)
            Assert.Null(await servers.AskForTime(TestContext.Current.CancellationToken));

        Log.Written -= Count;
        Assert.Equal(1, entries);

        // Entries may come from other threads and other tests, hence the atomic addition and the
        // search for the name of this server.
        void Count(LogEntry entry) => Interlocked.Add(ref entries, entry.Message.Contains("unknown name", StringComparison.Ordinal) ? 1 : 0);
    }

    /// <summary>
    /// The second row is the last second that a DateTimeOffset can hold in whole seconds, and it
    /// has to be refused like an unreadable date.
    /// </summary>
    [Theory]
    [InlineData("200 OK\r\nDate: Mon, 31 Mar 2031 23:59:50 GMT", "2031-03-31T23:59:50Z")]
    [InlineData("200 OK\r\nDate: Fri, 31 Dec 9999 23:59:59 GMT", null)]
    [InlineData("200 OK\r\nDate: soon", null)]
    [InlineData("200 OK", null)]
    // The login page of a network.
    [InlineData("302 Found\r\nLocation: /login\r\nDate: Mon, 31 Mar 2031 23:59:50 GMT", null)]
    public async Task Web_server_tells_the_time_where_no_time_server_answers(string response, string? expected)
    {
        using var web = new SmallWebServer();
        web.Answer("/page", response);
        // Without the delay, the page is asked right away.
        var settings = new SyncedTimeSettings { WebPage = new Uri(web.Address, "page"), WebPageDelay = TimeSpan.Zero };

        var time = await new TimeServers(settings).AskForTime(TestContext.Current.CancellationToken);

        Assert.Equal(expected is null ? null : DateTimeOffset.Parse(expected, null), time);
    }

    private static Task<DateTimeOffset?> Ask(params string[] servers) =>
        new TimeServers(new SyncedTimeSettings { TimeServers = servers }).AskForTime(TestContext.Current.CancellationToken);

    private static byte[] MakeAnswer(byte first, byte stratum, ulong mark, uint seconds)
    {
        // Bytes that are not set stay zero, including the fraction of a second, so the expected
        // times are whole seconds.
        var answer = new byte[TimePacket.Size];
        answer[0] = first;
        answer[1] = stratum;
        BinaryPrimitives.WriteUInt64BigEndian(answer.AsSpan(24), mark);
        BinaryPrimitives.WriteUInt32BigEndian(answer.AsSpan(40), seconds);
        return answer;
    }
}
