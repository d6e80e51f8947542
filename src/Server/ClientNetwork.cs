using System.Net;

namespace MorvaneWorld.Server;

internal static class ClientNetwork
{
    /// <summary>
    /// The part of a client's address that limits count by. A household has a whole network of IPv6 addresses, which begin with the same 64
    /// bits.
    /// </summary>
    public static IPAddress Of(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6)
            return address.MapToIPv4();
        var bytes = address.GetAddressBytes();
        if (bytes.Length > 8)
            bytes.AsSpan(8).Clear();
        return new IPAddress(bytes);
    }
}
