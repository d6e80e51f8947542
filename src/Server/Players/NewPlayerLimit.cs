using System.Net;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Limits how many players there are, and how many each network can create, because a client that invents device ids could fill the disk. Only
/// the first limit applies to programs on the server's own machine.
/// </summary>
internal sealed class NewPlayerLimit(PlayerStore store, ServerClock clock, int players = Limits.Players)
{
    private const int MaxNetworks = 10_000;

    /// <summary>
    /// For each network, the <see cref="ServerClock.Uptime"/> at which all of its players are paid off, at one per
    /// <see cref="Limits.SecondsForNewPlayer"/>.
    /// </summary>
    private readonly OrderedDictionary<IPAddress, long> busyUntil = [];

    /// <summary>Why a client at this address cannot create another player or sign in now. Null if it can.</summary>
    public string? FindRefusal(IPAddress from, bool isNewPlayer = true) =>
        isNewPlayer && store.CountPlayers() >= players ? $"There are {players} already"
        : !IPAddress.IsLoopback(from) && BusyWithOneMore(from) > clock.Uptime + Limits.NewPlayersAtOnce * Limits.SecondsForNewPlayer
            ? "Too many came from one network"
            : null;

    /// <summary>Throws if <see cref="FindRefusal"/> finds a reason.</summary>
    public void Check(IPAddress from, bool isNewPlayer = true)
    {
        if (FindRefusal(from, isNewPlayer) is { } refusal)
            throw new ProtocolException(refusal);
    }

    /// <summary>Counts a player that has been saved. While the disk refuses, the client retries, and these attempts must not count.</summary>
    public void Count(IPAddress from) => busyUntil.AddNewest(ClientNetwork.Of(from), BusyWithOneMore(from), MaxNetworks);

    private long BusyWithOneMore(IPAddress from) =>
        Math.Max(clock.Uptime, busyUntil.GetValueOrDefault(ClientNetwork.Of(from))) + Limits.SecondsForNewPlayer;
}
