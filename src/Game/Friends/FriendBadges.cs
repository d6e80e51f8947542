using System.Globalization;

namespace MorvaneWorld.Friends;

/// <summary>Keeps one claim badge per player with an open invitation or pack.</summary>
public sealed class FriendBadges(IReadOnlyList<string> container, SignalBus signalBus)
{
    /// <summary>The server names the players, and each badge makes all others slower. Ours allows 100 friends and 50 invitations.</summary>
    public const int MaxPlayers = 500;

    private readonly List<long> players = [];

    /// <returns>Whether there are more than before.</returns>
    public bool Replace(IEnumerable<long> waiting)
    {
        var before = players.ToArray();
        foreach (var player in before)
            Remove(player);
        players.AddRange(waiting.Take(MaxPlayers));
        foreach (var player in players)
            signalBus.SafeFire(new RegisterClaimNotificationEvent<string>(container, Key(player)));
        return players.Count > before.Length;
    }

    public void Remove(long player)
    {
        if (players.Remove(player))
            signalBus.SafeFire(new UnregisterClaimNotificationEvent<string>(container, Key(player)));
    }

    public static string Key(long player) => player.ToString(CultureInfo.InvariantCulture);
}
