/*
 * Handles friend lists, invitations and packs. A friendship is stored twice, once in each player's
 * FriendBook, and the code here keeps the two sides in step: FindFriendship reads the requesting
 * player's side and Theirs the other one. Simulated friends have no second side, so their changes
 * touch only the player's own book. An invitation goes from Invite to Accept or Reject, and a pack
 * from Send to Open, or back to its sender through Leave. What the other player has to learn waits
 * in their book until their next News request.
 */
using MorvaneWorld.Server.Inventory;
using MorvaneWorld.Server.Players;
using MorvaneWorld.Server.Profile;

namespace MorvaneWorld.Server.Friends;

/// <summary>Invitations and packs between players. Each request changes both sides.</summary>
internal static class FriendRules
{
    /// <summary>
    /// Counts accepted friends and invitations sent, but not invitations received.
    /// </summary>
    private const int MaxFriends = 100;

    /// <summary>
    /// Shown for a player whose character name is not valid, or for the unknown sender of an
    /// unopened pack.
    /// </summary>
    private const string NameOfStranger = "Stranger";

    /// <summary>Separate from the limit for friends, so that invitations by strangers cannot fill a player's list.</summary>
    private const int MaxInvitations = 50;

    public static void AddTo(MethodTable methods)
    {
        methods.Repeatable<GetFriendsRequest>((context, _) => Friends(context));
        methods.Command<GetFriendsNotificationsRequest>((context, _) => News(context));
        Change<AddFriendRequest>(Invite, (done, id) => new AddFriendResponse(done, id));
        Change<AcceptFriendInvitationRequest>(Accept, (done, id) => new AcceptFriendInvitationResponse(done, id));
        Change<RejectFriendInvitationRequest>(Reject, (done, id) => new RejectFriendInvitationResponse(done, id));
        Change<DeleteFriendRequest>(Unfriend, (done, id) => new DeleteFriendResponse(done, id));
        methods.Command<SendPackRequest>((context, it) => Send(context, it.First, it.Second)
            ? new SendPackResponse(true, it.First, it.Second)
            : context.Refuse(new SendPackResponse(false, it.First, it.Second)));
        methods.Command<OpenPackRequest>(Open);

        // Registers a change that takes only a player id. The change returns whether it was done,
        // and a failure sends the same response with false through Refuse.
        void Change<T>(Func<RequestContext, long, bool> change, Func<bool, long, MethodMessageResponseBase> answer) where T : LongRequest =>
            methods.Command<T>((context, it) => change(context, it.Param) ? answer(true, it.Param) : context.Refuse(answer(false, it.Param)));
    }

    private static PlayerStateChange[] Wallet(RequestContext context) =>
        [new((int)CurrencyType.SoftCurrency, context.Player.Wallet.Soft), new((int)CurrencyType.HardCurrency, context.Player.Wallet.Hard)];

    private static GetFriendsResponse Friends(RequestContext context)
    {
        SimulatedFriends.Simulate(context);
        var friends = new List<FriendData>();
        foreach (var (id, friendship) in context.Player.Friends.Friends)
        {
            // Deleted players are only skipped here; News removes them from the book.
            if (Describe(context, id, friendship) is not { } friend)
                continue;
            // Claimed is the opposite of waiting, so it is also true when no pack was ever sent.
            friends.Add(new()
            {
                PlayerId = id,
                PlayerName = friend.Name,
                Gender = friend.Gender,
                HeadId = friend.Head,
                PlayerLvl = friend.Level,
                Status = friendship.Status,
                SentPackEpochDays = friendship.SentOn,
                SentPackType = friendship.SentPack,
                SentPackClaimed = !friendship.SentWaits,
                ReceivedPackEpochDays = friendship.ReceivedOn,
                ReceivedPackType = friendship.ReceivedPack,
                ReceivedPackClaimed = !friendship.ReceivedWaits,
            });
        }

        return new() { CurrentPlayerId = context.Player.Id, Friends = friends, PlayerStateChanges = Wallet(context) };
    }

    /// <summary>Null for a player who has deleted their account, unless a pack from them is still unopened.</summary>
    private static Person? Describe(RequestContext context, long id, Friendship friendship) =>
        SimulatedFriends.Find(id)
        ?? (context.FindReadOnly(id) is { } player ? Describe(player) : null)
        ?? (friendship.ReceivedWaits ? friendship.Sender ?? new(NameOfStranger, default, context.Data.Tables.NewPlayer.HeadId, Level: 1) : null);

    private static Person Describe(Player player)
    {
        var character = player.Character;
        var name = Character.IsValidName(character.Name) ? character.Name : NameOfStranger;
        return new(name, character.Gender, character.Head, player.Progress.Level);
    }

    private static GetFriendsNotificationsResponse News(RequestContext context)
    {
        SimulatedFriends.Simulate(context);
        var book = context.Player.Friends;
        // Remove deleted players. The client could not clear their notifications.
        foreach (var (deleted, _) in book.Friends.Where(friend => Describe(context, friend.Key, friend.Value) is null).ToList())
            Leave(context, context.Player, deleted);
        // Checked after the removal above, because Leave may just have put a pack back in the bag
        // and set this flag.
        if (book.HasReturnedPack)
            context.Notifications.Add(InventoryRules.Inventory(context));
        book.HasReturnedPack = false;
        // Reports only friendships that still stand as accepted.
        book.Accepted.RemoveAll(id => FindFriendship(context, id) is not { Status: FriendStatus.FriendRequestAccepted });
        var answer = new GetFriendsNotificationsResponse
        {
            Result = true,
            ReceivedInvites =
                [.. book.Friends.Where(friend => friend.Value.Status == FriendStatus.FriendRequestReceived).Select(friend => friend.Key)],
            SentInvitesAccepted = [.. book.Accepted],
            ReceivedPacks = [.. book.Friends.Where(friend => friend.Value.ReceivedWaits).Select(friend => friend.Key)],
            PlayerStateChanges = Wallet(context),
        };
        // The answer holds its own copy of the list, so clearing it here is harmless to the
        // answer. Each acceptance is reported once, while invitations and unopened packs are
        // listed again until they are dealt with.
        book.Accepted.Clear();
        return answer;
    }

    private static bool Invite(RequestContext context, long id)
    {
        if (id == context.Player.Id)
            return false;
        // Inviting a player whose invitation is already waiting accepts it. With any other
        // existing entry, a sent invitation or a friendship, the request fails.
        if (FindFriendship(context, id) is { } known)
            return known.Status == FriendStatus.FriendRequestReceived && Accept(context, id);
        if (context.Player.Friends.Count(isInvitation: false) >= MaxFriends)
            return false;
        if (!SimulatedFriends.Exists(id))
        {
            // Both limits are checked before either book changes, so a refusal leaves no one-sided
            // entry.
            if (context.Find(id) is not { } other || other.Friends.Count(isInvitation: true) >= MaxInvitations)
                return false;
            other.Friends.Add(context.Player.Id, FriendStatus.FriendRequestReceived, context.Now);
        }

        context.Player.Friends.Add(id, FriendStatus.FriendRequestSent, context.Now);
        return true;
    }

    private static bool Accept(RequestContext context, long id)
    {
        // The invitation itself is not yet part of this count: with 99 entries it can be accepted
        // and makes 100, with 100 it is refused.
        if (FindFriendship(context, id) is not { Status: FriendStatus.FriendRequestReceived } mine
            || context.Player.Friends.Count(isInvitation: false) >= MaxFriends)
            return false;
        mine.Status = FriendStatus.FriendRequestAccepted;
        if (Theirs(context, id) is { } theirs)
        {
            theirs.Side.Status = FriendStatus.FriendRequestAccepted;
            // The inviter learns of it from their next News request.
            theirs.Owner.Friends.Accepted.Add(context.Player.Id);
        }

        return true;
    }

    /// <summary>
    /// The status check keeps this request from ending an accepted friendship or withdrawing a sent
    /// invitation.
    /// </summary>
    private static bool Reject(RequestContext context, long id) =>
        FindFriendship(context, id) is { Status: FriendStatus.FriendRequestReceived } && Unfriend(context, id);

    private static bool Unfriend(RequestContext context, long id)
    {
        if (!Leave(context, context.Player, id))
            return false;
        // The second Leave gives the other player back a pack that this player has not opened. It
        // is skipped for simulated friends and for accounts that no longer exist.
        if (!SimulatedFriends.Exists(id) && context.Find(id) is { } other)
            Leave(context, other, context.Player.Id);
        return true;
    }

    /// <summary>Ends one player's side of a friendship. A pack that the friend has not opened goes back to this player.</summary>
    private static bool Leave(RequestContext context, Player player, long friend)
    {
        if (player.Friends.Remove(friend) is not { } ended)
            return false;
        if (ended.SentWaits)
        {
            // The player is passed explicitly, since Unfriend also calls this for the friend, who
            // did not make the request.
            ItemGrants.Give(context, player, ItemTypeIds.Pack, ended.SentPack, 1);
            player.Friends.HasReturnedPack = true;
        }

        return true;
    }

    /// <summary>Sends a pack: one a day, after the previous one was opened, and not while one from the friend is unopened.</summary>
    private static bool Send(RequestContext context, int pack, long id)
    {
        // TryTake comes last because it removes the pack from the bag; after it nothing may fail.
        // A real friend must still have their side, or nobody could open the pack. SentOn survives
        // an ended friendship through FriendBook.Add, so renewing it on the same day does not pass
        // this check.
        if (FindFriendship(context, id) is not { Status: FriendStatus.FriendRequestAccepted, SentWaits: false, ReceivedWaits: false } mine
            || mine.SentOn == context.Today || !SimulatedFriends.Exists(id) && Theirs(context, id) is null || !context.Player.Bag.TryTake(ItemTypeIds.Pack, pack))
            return false;
        mine.SentOn = context.Today;
        mine.SentAt = context.Now;
        mine.SentPack = pack;
        mine.SentWaits = true;
        if (Theirs(context, id) is { } theirs)
        {
            theirs.Side.ReceivedOn = context.Today;
            theirs.Side.ReceivedPack = pack;
            theirs.Side.ReceivedWaits = true;
            // A copy of the sender's details, which Describe falls back on if the account is gone
            // before the pack is opened.
            theirs.Side.Sender = Describe(context.Player);
        }

        return true;
    }

    private static OpenPackResponse Open(RequestContext context, OpenPackRequest request)
    {
        // Checks everything before changing anything, so a full bag or a pack without contents
        // leaves the pack unopened.
        if (FindFriendship(context, request.Param) is not { ReceivedWaits: true } mine || !context.Player.Bag.HasRoom || Draw() is not { } content)
            return context.Refuse(new OpenPackResponse(false, request.Param));
        // The upper bound of Next is exclusive, hence the + 1: Min 1 and Max 3 give 1, 2 or 3.
        var amount = context.Random.Next(content.Min, content.Max + 1);
        ItemGrants.Give(context, content.ItemTypeId, content.ItemId, amount);
        mine.ReceivedWaits = false;
        mine.Sender = null;
        // Until this is cleared, the friend cannot send another pack, and ending the friendship
        // would give the opened one back to them.
        if (Theirs(context, request.Param) is { } theirs)
            theirs.Side.SentWaits = false;
        return new(true, request.Param, (int)content.ItemTypeId, content.ItemId, amount);

        // Draws one item by weight, since the response can hold only one.
        Tables.PackContent? Draw()
        {
            var contents = context.Data.Tables.Packs.Contents.Where(row => row.PackId == mine.ReceivedPack).ToList();
            // With chances 70, 20 and 10 the roll is 0 to 99. A roll of 75 leaves 5 after the
            // first row and -15 after the second, which is drawn. Without rows, or with chances of
            // 0 only, the roll is 0, no row brings it below 0, and the result is null.
            var left = context.Random.Next(Math.Max(1, contents.Sum(row => row.Chance)));
            return contents.Find(row => (left -= row.Chance) < 0);
        }
    }

    private static Friendship? FindFriendship(RequestContext context, long id) => context.Player.Friends.Friends.GetValueOrDefault(id);

    /// <summary>
    /// Null for a simulated friend, a missing account or a player without an entry for this one.
    /// The owner is returned too, because Accept also changes their list of acceptances.
    /// </summary>
    private static (Player Owner, Friendship Side)? Theirs(RequestContext context, long id) =>
        !SimulatedFriends.Exists(id) && context.Find(id) is { } other && other.Friends.Friends.GetValueOrDefault(context.Player.Id) is { } side
            ? (other, side)
            : null;
}
