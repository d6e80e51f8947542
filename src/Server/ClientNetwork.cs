using System.Net;

namespace MorvaneWorld.Server;

internal static class ClientNetwork
{
    /// <summary>
    /// A household has a whole network of IPv6 addresses, which begin with the same 8 bytes. One customer of a provider can have many of them,
    /// beginning with the same 7 or 6 bytes. But these can also be neighbours, so they may use a few times as much together.
    /// </summary>
    private static readonly (int Bytes, int Households)[] Sizes = [(8, 1), (7, 2), (6, 3)];

    /// <summary>The network of the household that a client's address belongs to.</summary>
    public static IPAddress Of(IPAddress address) => Of(address, Sizes[0].Bytes);

    /// <summary>All networks that a client's address belongs to, and how many times the limit of a household each may use.</summary>
    public static ((IPAddress, int Bytes) Network, int Households)[] Around(IPAddress address) =>
        [.. Sizes.Select(size => ((Of(address, size.Bytes), size.Bytes), size.Households))];

    private static IPAddress Of(IPAddress address, int length)
    {
        if (address.IsIPv4MappedToIPv6)
            return address.MapToIPv4();
        var bytes = address.GetAddressBytes();
        if (bytes.Length > length)
            bytes.AsSpan(length).Clear();
        return new IPAddress(bytes);
    }
}
