using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace MorvaneWorld.Server;

/// <summary>Tells the operator of a standalone server how friends join.</summary>
internal static class Invitation
{
    /// <param name="open">Where the server listens.</param>
    public static string For(IPEndPoint open)
    {
        if (IPAddress.IsLoopback(open.Address))
            return $"Morvane World is open to this computer alone: --join {open}. With --interface 0.0.0.0, others can join too.";
        var places = open.Address.Equals(IPAddress.Any) || open.Address.Equals(IPAddress.IPv6Any)
            ? OwnAddresses().Select(address => $"{address}:{open.Port}").DefaultIfEmpty($"ADDRESS:{open.Port}")
            : [$"{open}"];
        return $"Morvane World is open. Friends in the same network join with --join {string.Join(" or ", places)}. "
            + "For others, see \"Let friends join\" in docs/server.md.";
    }

    /// <summary>Without those for IPv6, of which a computer has several that change.</summary>
    private static IEnumerable<IPAddress> OwnAddresses() =>
        from network in NetworkInterface.GetAllNetworkInterfaces()
        where network.OperationalStatus != OperationalStatus.Down
        from own in network.GetIPProperties().UnicastAddresses
        where own.Address.AddressFamily == AddressFamily.InterNetwork && !IPAddress.IsLoopback(own.Address)
        select own.Address;
}
