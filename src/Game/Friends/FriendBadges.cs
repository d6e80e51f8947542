using System.Globalization;

namespace MorvaneWorld.Friends;

/// <summary>Keeps one claim badge per player with an open invitation or pack.</summary>
public sealed class FriendBadges(IReadOnlyList<string> container, SignalBus signalBus)
{
    private readonly List<long> players = [];

    /// <returns>Whether there are more than before.</returns>
    public bool Replace(IEnumerable<long> waiting)
    {
        var before = players.ToArray();
        foreach (var player in before)
            Remove(player);
        players.AddRange(waiting);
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
