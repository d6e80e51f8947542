using System.Net;

namespace MorvaneWorld.Server;

internal static class ClientNetwork
{
    /// <summary>A household has many IPv6 addresses, which begin with the same bytes.</summary>
    private const int BytesOfHousehold = 6;

    /// <summary>The network of the household that a client's address belongs to.</summary>
    public static IPAddress Of(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6)
            return address.MapToIPv4();
        var bytes = address.GetAddressBytes();
        if (bytes.Length > BytesOfHousehold)
            bytes.AsSpan(BytesOfHousehold).Clear();
        return new IPAddress(bytes);
    }
}
