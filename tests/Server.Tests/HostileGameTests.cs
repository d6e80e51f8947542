/*
 * Feeds 5,000 random requests to the request processor of a test server and then reads the
 * server's log. The connected player, the catalogue entry and the body go straight into Execute,
 * without a network client. A ProtocolException is an accepted outcome, any other exception fails
 * the test.
 */
using System.Net;

namespace MorvaneWorld.Tests.Server;

public class HostileGameTests
{
    /// <summary>Edge cases, which are mixed with random numbers.</summary>
    private static readonly int[] Awkward = [0, 1, -1, 2, int.MaxValue, int.MinValue, 1001, 2001, 100_000];

    [Fact]
    public async Task Random_requests_cause_no_exceptions()
    {
        using var server = new TestServer(options => options with { Developer = true });
        var player = (await server.Running.RequestProcessor.Connect("hostile", "", IPAddress.Loopback))!.Value;
        // The fixed seed repeats the same requests on every run, so a failure can be reproduced.
        var random = new Random(11);
        var entries = MethodCatalogue.All.Where(entry =>
            entry is { HasRequest: true, HasResponse: true } && entry.Method != Method.DeleteAccount).ToArray();
        for (var id = 1; id <= 5_000; id++)
        {
            var entry = entries[random.Next(entries.Length)];
            // Between 0 and 60 bytes in steps of four, so the loop fills the buffer exactly with
            // whole integers.
            var body = new ByteBuffer(random.Next(16) * 4);
            while (body.Free.Length > 0)
                body.WriteInt(random.Next(3) == 0 ? random.Next() : Awkward[random.Next(Awkward.Length)]);
            try
            {
                await server.Running.RequestProcessor.Execute(player,
                    new ApiMessage { Type = ApiMessageType.REQUEST, Received = [id - 1], Id = id, MethodId = (int)entry.Method }, body);
            }
            catch (ProtocolException)
            {
                // Invalid requests close the connection.
            }

            if (id % 250 == 0)
                server.Clock.Advance(TimeSpan.FromHours(7));
        }

        // The game never sends some of the catalogue's requests, which have no handler.
        Assert.All(server.Log, line => Assert.Matches("^Refused an unreadable request|^[A-Za-z]+ has no handler$", line));
    }
}
