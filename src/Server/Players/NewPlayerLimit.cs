using System.Net;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Limits how many players each address can create, because a client that invents device ids could fill the disk. Programs on the server's
/// own machine are not limited.
/// </summary>
internal sealed class NewPlayerLimit(ServerClock clock)
{
    /// <summary>Players that can be created at once, enough for many people behind one router.</summary>
    public const int AtOnce = 100;

    /// <summary>After that, one player in this time.</summary>
    public const int SecondsForEach = 300;

    private const int MaxAddresses = 10_000;

    /// <summary>For each address, the Unix time at which all of its players are paid off, at one per <see cref="SecondsForEach"/>.</summary>
    private readonly OrderedDictionary<IPAddress, long> busyUntil = [];

    /// <summary>Throws if the address cannot create another player now.</summary>
    public void Check(IPAddress from)
    {
        if (!IPAddress.IsLoopback(from) && BusyWithOneMore(ClientNetwork.Of(from)) > clock.Seconds + AtOnce * SecondsForEach)
            throw new ProtocolException($"Too many new players from {from}");
    }

    /// <summary>Counts a player that has been saved. While the disk refuses, the client retries, and these attempts must not count.</summary>
    public void Count(IPAddress from)
    {
        if (IPAddress.IsLoopback(from))
            return;
        var network = ClientNetwork.Of(from);
        var until = BusyWithOneMore(network);
        // The address that was counted longest ago is dropped first.
        busyUntil.Remove(network);
        if (busyUntil.Count == MaxAddresses)
            busyUntil.RemoveAt(0);
        busyUntil.Add(network, until);
    }

    private long BusyWithOneMore(IPAddress network) =>
        Math.Max(clock.Seconds, busyUntil.GetValueOrDefault(network)) + SecondsForEach;
}
