/*
 * Defines the messages that get the friends list and the friend notifications. Both responses end
 * with currency changes, which pass through the CurrencyChanges helper because they travel as item
 * records rather than as PlayerStateChange.
 */
namespace MorvaneWorld.Protocol;

public sealed class GetFriendsRequest() : MethodMessageRequestBase(Method.GetFriends);

/// <summary>Has no success flag.</summary>
public sealed class GetFriendsResponse() : MethodMessageResponseBase(Method.GetFriends)
{
    public long CurrentPlayerId { get; set; }
    public IReadOnlyList<FriendData> Friends { get; set; } = [];
    public IReadOnlyList<PlayerStateChange> PlayerStateChanges { get; set; } = [];

    public override void Describe(Wire wire)
    {
        CurrentPlayerId = wire.Long(CurrentPlayerId);
        Friends = wire.List(Friends);
        PlayerStateChanges = wire.CurrencyChanges(PlayerStateChanges);
    }
}

public sealed class GetFriendsNotificationsRequest() : MethodMessageRequestBase(Method.GetFriendsNotifications);

/// <summary>Ids of players with news.</summary>
public sealed class GetFriendsNotificationsResponse() : MethodMessageResponseBase(Method.GetFriendsNotifications)
{
    public bool Result { get; set; }
    public IReadOnlyList<long> ReceivedInvites { get; set; } = [];
    public IReadOnlyList<long> SentInvitesAccepted { get; set; } = [];
    public IReadOnlyList<long> ReceivedPacks { get; set; } = [];
    public IReadOnlyList<PlayerStateChange> PlayerStateChanges { get; set; } = [];

    public override void Describe(Wire wire)
    {
        // The flag does not end the message: the lists follow in either case, in this fixed order.
        Result = wire.Bool(Result);
        ReceivedInvites = wire.List(ReceivedInvites);
        SentInvitesAccepted = wire.List(SentInvitesAccepted);
        ReceivedPacks = wire.List(ReceivedPacks);
        PlayerStateChanges = wire.CurrencyChanges(PlayerStateChanges);
    }
}

internal static class CurrencyChangesExtension
{
    /// <summary>Serialized as items of any type, of which only currencies are kept.</summary>
    public static IReadOnlyList<PlayerStateChange> CurrencyChanges(this Wire wire, IReadOnlyList<PlayerStateChange> changes)
    {
        // Wraps each change in an item record with the type Currencies. When reading, this list is
        // only the input that the next call replaces.
        IReadOnlyList<DailyQuestReward> items =
            [.. changes.Select(change => new DailyQuestReward(ItemTypeIds.Currencies, change.CurrencyTypeID, change.Amount))];
        items = wire.List(items, "PlayerStateChanges");
        // When reading, items of other types are dropped. For example, a currency item with id 1
        // and amount 50 beside an item of another type yields one change, (1, 50). When writing,
        // the caller's list is returned as it was, so assigning the result changes nothing.
        return wire.IsReading
            ? [.. items.Where(item => item.ItemTypeId == ItemTypeIds.Currencies).Select(item => new PlayerStateChange(item.ItemId, item.Amount))]
            : changes;
    }
}
