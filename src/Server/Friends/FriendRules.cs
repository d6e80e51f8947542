using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Players;
using MorvaneWorld.Server.Profile;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Friends;

/// <summary>Invitations and packs between players. Both sides change in the same step.</summary>
internal static class FriendRules
{
    private const int MostFriends = 100;

    /// <summary>Counted apart from friends: strangers must not be able to fill a player's list.</summary>
    private const int MostInvitations = 50;

    public static void AddTo(MethodTable methods)
    {
        methods.Do<GetFriendsRequest>((turn, _) => Friends(turn));
        methods.Do<GetFriendsNotificationsRequest>((turn, _) => News(turn));
        methods.Do<AddFriendRequest>((turn, it) => Invite(turn, it.Param)
            ? new AddFriendResponse(true, it.Param)
            : turn.Refuse(new AddFriendResponse(false, it.Param)));
        methods.Do<AcceptFriendInvitationRequest>((turn, it) => Accept(turn, it.Param)
            ? new AcceptFriendInvitationResponse(true, it.Param)
            : turn.Refuse(new AcceptFriendInvitationResponse(false, it.Param)));
        methods.Do<RejectFriendInvitationRequest>((turn, it) => Reject(turn, it.Param)
            ? new RejectFriendInvitationResponse(true, it.Param)
            : turn.Refuse(new RejectFriendInvitationResponse(false, it.Param)));
        methods.Do<DeleteFriendRequest>((turn, it) => Part(turn, it.Param)
            ? new DeleteFriendResponse(true, it.Param)
            : turn.Refuse(new DeleteFriendResponse(false, it.Param)));
        methods.Do<SendPackRequest>((turn, it) => Send(turn, it.First, it.Second)
            ? new SendPackResponse(true, it.First, it.Second)
            : turn.Refuse(new SendPackResponse(false, it.First, it.Second)));
        methods.Do<OpenPackRequest>(Open);
    }

    private static PlayerStateChange[] Wallet(Turn turn) =>
        [new((int)CurrencyType.SoftCurrency, turn.Player.Wallet.Soft), new((int)CurrencyType.HardCurrency, turn.Player.Wallet.Hard)];

    private static GetFriendsResponse Friends(Turn turn)
    {
        SimulatedFriends.Live(turn);
        var friends = new List<FriendData>();
        foreach (var (id, friendship) in turn.Player.Friends.Friends)
        {
            if (Describe(turn, id) is not { } friend)
                continue;
            friend.Status = friendship.Status;
            friend.SentPackEpochDays = friendship.SentOn;
            friend.SentPackType = friendship.SentPack;
            friend.SentPackClaimed = !friendship.SentWaits;
            friend.ReceivedPackEpochDays = friendship.ReceivedOn;
            friend.ReceivedPackType = friendship.ReceivedPack;
            friend.ReceivedPackClaimed = !friendship.ReceivedWaits;
            friends.Add(friend);
        }

        return new() { CurrentPlayerId = turn.Player.Id, Friends = friends, PlayerStateChanges = Wallet(turn) };
    }

    /// <summary>Null for a player who has deleted their account.</summary>
    private static FriendData? Describe(Turn turn, long id) => SimulatedFriends.Exists(id)
        ? SimulatedFriends.Describe(id)
        : turn.Look(id) is { } player
            ? new()
            {
                PlayerId = id,
                PlayerName = Character.IsValidName(player.Character.Name) ? player.Character.Name : "Stranger",
                Gender = player.Character.Gender,
                HeadId = player.Character.Head,
                PlayerLvl = player.Progress.Level,
            }
            : null;

    private static GetFriendsNotificationsResponse News(Turn turn)
    {
        SimulatedFriends.Live(turn);
        var book = turn.Player.Friends;
        // Only players of the friend list are named, or their badges could never be cleared.
        foreach (var deleted in book.Friends.Keys.Where(id => Describe(turn, id) is null).ToList())
            book.Friends.Remove(deleted);
        book.Accepted.RemoveAll(id => Mine(turn, id) is not { Status: FriendStatus.FriendRequestAccepted });
        var answer = new GetFriendsNotificationsResponse
        {
            Result = true,
            ReceivedInvites =
                [.. book.Friends.Where(friend => friend.Value.Status == FriendStatus.FriendRequestReceived).Select(friend => friend.Key)],
            SentInvitesAccepted = [.. book.Accepted],
            ReceivedPacks = [.. book.Friends.Where(friend => friend.Value.ReceivedWaits).Select(friend => friend.Key)],
            PlayerStateChanges = Wallet(turn),
        };
        book.Accepted.Clear();
        return answer;
    }

    private static bool Invite(Turn turn, long id)
    {
        if (id == turn.Player.Id)
            return false;
        if (Mine(turn, id) is { } known)
            return known.Status == FriendStatus.FriendRequestReceived && Accept(turn, id);
        if (turn.Player.Friends.Count(isInvitation: false) >= MostFriends)
            return false;
        if (!SimulatedFriends.Exists(id))
        {
            if (turn.Find(id) is not { } other || other.Friends.Count(isInvitation: true) >= MostInvitations)
                return false;
            other.Friends.Add(turn.Player.Id, FriendStatus.FriendRequestReceived, turn.Now);
        }

        turn.Player.Friends.Add(id, FriendStatus.FriendRequestSent, turn.Now);
        return true;
    }

    private static bool Accept(Turn turn, long id)
    {
        if (Mine(turn, id) is not { Status: FriendStatus.FriendRequestReceived } mine
            || turn.Player.Friends.Count(isInvitation: false) >= MostFriends)
            return false;
        mine.Status = FriendStatus.FriendRequestAccepted;
        if (Theirs(turn, id) is { } theirs)
        {
            theirs.Side.Status = FriendStatus.FriendRequestAccepted;
            theirs.Owner.Friends.Accepted.Add(turn.Player.Id);
        }

        return true;
    }

    private static bool Reject(Turn turn, long id) => Mine(turn, id) is { Status: FriendStatus.FriendRequestReceived } && Part(turn, id);

    private static bool Part(Turn turn, long id)
    {
        if (!turn.Player.Friends.Remove(id, turn.Today))
            return false;
        if (!SimulatedFriends.Exists(id))
            turn.Find(id)?.Friends.Remove(turn.Player.Id, turn.Today);
        return true;
    }

    /// <summary>One a day, after the last one was opened, and not while one from the friend waits.</summary>
    private static bool Send(Turn turn, int pack, long id)
    {
        if (Mine(turn, id) is not { Status: FriendStatus.FriendRequestAccepted, SentWaits: false, ReceivedWaits: false } mine
            || mine.SentOn == turn.Today || !turn.Player.Bag.TryTake(ItemTypeIds.Pack, pack))
            return false;
        (mine.SentOn, mine.SentAt, mine.SentPack, mine.SentWaits) = (turn.Today, turn.Now, pack, true);
        if (Theirs(turn, id) is { } theirs)
            (theirs.Side.ReceivedOn, theirs.Side.ReceivedPack, theirs.Side.ReceivedWaits) = (turn.Today, pack, true);
        return true;
    }

    private static OpenPackResponse Open(Turn turn, OpenPackRequest request)
    {
        if (Mine(turn, request.Param) is not { ReceivedWaits: true } mine || !turn.Player.Bag.HasRoom || Draw() is not { } content)
            return turn.Refuse(new OpenPackResponse(false, request.Param));
        var amount = turn.Random.Next(content.Min, content.Max + 1);
        Gifts.Give(turn, content.ItemTypeId, content.ItemId, amount);
        mine.ReceivedWaits = false;
        if (Theirs(turn, request.Param) is { } theirs)
            theirs.Side.SentWaits = false;
        return new(true, request.Param, (int)content.ItemTypeId, content.ItemId, amount);

        // The response holds one item, drawn by weight.
        Tables.PackContent? Draw()
        {
            var contents = turn.Data.Tables.Packs.Contents.Where(row => row.PackId == mine.ReceivedPack).ToList();
            var left = turn.Random.Next(Math.Max(1, contents.Sum(row => row.Chance)));
            return contents.Find(row => (left -= row.Chance) < 0);
        }
    }

    private static Friendship? Mine(Turn turn, long id) => turn.Player.Friends.Friends.GetValueOrDefault(id);

    private static (Player Owner, Friendship Side)? Theirs(Turn turn, long id) =>
        !SimulatedFriends.Exists(id) && turn.Find(id) is { } other && other.Friends.Friends.GetValueOrDefault(turn.Player.Id) is { } side
            ? (other, side)
            : null;
}
