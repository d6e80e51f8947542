/*
 * Checks that the invitation names a complete join address if the server listens on one address,
 * but only the port, and no unusable wildcard address, if it listens on all of them.
 */
using System.Net;
using MorvaneWorld.Server;

namespace MorvaneWorld.Tests.Server;

public class InvitationTests
{
    [Theory]
    [InlineData("127.0.0.1", "--join 127.0.0.1:4253")]
    [InlineData("192.168.1.10", "--join 192.168.1.10:4253")]
    [InlineData("0.0.0.0", ":4253")]
    [InlineData("::", ":4253")]
    public void Operator_learns_an_address_that_others_can_use(string open, string expected)
    {
        var text = Invitation.For(new IPEndPoint(IPAddress.Parse(open), 4253));

        Assert.Contains(expected, text);
        Assert.DoesNotContain("--join 0.0.0.0", text);
        Assert.DoesNotContain("--join [::]", text);
    }
}
