namespace MorvaneWorld.Server.Friends;

/// <summary>Simulated players for testing and single players. They accept invitations after a minute and send one pack a day.</summary>
internal static class SimulatedFriends
{
    private const int ResponseDelaySeconds = 60;

    /// <summary>In seconds after the last start in the prologue. New players first learn to fight and meet the people who have work for them.</summary>
    private const int InvitationDelaySeconds = 3600;

    private static readonly Dictionary<long, Person> All = new()
    {
        [210_700_000_014] = new("Odalind", Gender.Female, Head: 4, Level: 7),
        [210_700_000_027] = new("Grigor Vant", Gender.Male, Head: 3, Level: 14),
        [210_700_000_031] = new("Old Maud", Gender.Female, Head: 2, Level: 29),
    };

    public static bool Exists(long player) => All.ContainsKey(player);

    public static Person? Find(long player) => All.GetValueOrDefault(player);

    /// <summary>Simulates their actions since the previous call.</summary>
    public static void Simulate(RequestContext context)
    {
        var book = context.Player.Friends;
        var packs = context.Data.Static.PackTypes;
        if (book.AwaitsInvitations && context.SimulatesInvitations && context.Player.Journal.IsTutorialFinished
            && context.Now - context.Player.Surroundings.PrologueStart >= InvitationDelaySeconds)
            SendInvitations(book, context.Now);
        foreach (var (player, friendship) in book.Friends.Where(friend => Exists(friend.Key)))
        {
            if (friendship.Status == FriendStatus.FriendRequestSent && context.Now - friendship.Since >= ResponseDelaySeconds)
            {
                friendship.Status = FriendStatus.FriendRequestAccepted;
                book.Accepted.Add(player);
            }

            if (friendship.Status != FriendStatus.FriendRequestAccepted)
                continue;
            if (context.Now - friendship.SentAt >= ResponseDelaySeconds)
                friendship.SentWaits = false;
            if (!friendship.ReceivedWaits && friendship.ReceivedOn < context.Today && packs.Count > 0)
            {
                friendship.ReceivedWaits = true;
                friendship.ReceivedOn = context.Today;
                friendship.ReceivedPack = packs[(int)((context.Today + player) % Math.Min(3, packs.Count))].Id;
            }
        }
    }

    /// <summary>All except the last send one. The friend code of the last one is in a news article.</summary>
    private static void SendInvitations(FriendBook book, int now)
    {
        book.AwaitsInvitations = false;
        foreach (var player in All.Keys.SkipLast(1))
            book.Friends.TryAdd(player, new() { Status = FriendStatus.FriendRequestReceived, Since = now });
    }
}
