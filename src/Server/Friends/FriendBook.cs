namespace MorvaneWorld.Server.Friends;

internal sealed class FriendBook
{
    private const int MaxEnded = 20;

    public Dictionary<long, Friendship> Friends { get; set; } = [];

    /// <summary>Whether the simulated players have still to send a new player their invitations.</summary>
    public bool AwaitsInvitations { get; set; }

    /// <summary>Players who have accepted an invitation since the last notification request.</summary>
    public List<long> Accepted { get; set; } = [];

    /// <summary>Ended friendships with a pack, so that renewing one does not allow a second pack on the same day.</summary>
    public OrderedDictionary<long, Friendship> Ended { get; set; } = [];

    /// <summary>Whether a pack came back to the bag because its receiver ended the friendship. The game does not know it yet.</summary>
    public bool HasReturnedPack { get; set; }

    /// <summary>Number of received invitations, or of all other entries.</summary>
    public int Count(bool isInvitation) =>
        Friends.Values.Count(friend => friend.Status == FriendStatus.FriendRequestReceived == isInvitation);

    public void Add(long id, FriendStatus status, int now)
    {
        Ended.Remove(id, out var before);
        Friends[id] = new() { Status = status, Since = now, SentOn = before?.SentOn ?? 0, ReceivedOn = before?.ReceivedOn ?? 0 };
    }

    /// <summary>Returns the ended friendship or invitation, or null if there is none.</summary>
    public Friendship? Remove(long id)
    {
        if (!Friends.Remove(id, out var friendship))
            return null;
        Accepted.Remove(id);
        if (friendship.SentOn + friendship.ReceivedOn > 0)
            Ended.AddNewest(id, friendship, MaxEnded);
        return friendship;
    }
}

/// <summary>One player's side of a friendship. The other player stores the other side.</summary>
internal sealed class Friendship
{
    public FriendStatus Status { get; set; }

    /// <summary>Unix seconds of the invitation.</summary>
    public int Since { get; set; }

    public int SentOn { get; set; }
    public int SentAt { get; set; }
    public int SentPack { get; set; }
    public bool SentWaits { get; set; }
    public int ReceivedOn { get; set; }
    public int ReceivedPack { get; set; }
    public bool ReceivedWaits { get; set; }

    /// <summary>The friend when they sent the last pack. It can still be opened after they have deleted their account.</summary>
    public Person? Sender { get; set; }
}

/// <summary>What the friend list shows of a player.</summary>
internal sealed record Person(string Name, Gender Gender, int Head, int Level);
