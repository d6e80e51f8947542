using System.Globalization;

namespace MorvaneWorld.Friends;

/// <summary>An entry of the friend list, with the state of sent and received packs. Equal by player id.</summary>
public sealed record FriendProxy(FriendData FriendData, ISyncedTimeSource Time)
{
    public long PlayerId => FriendData.PlayerId;

    /// <summary>Without rich text tags, because the other player chose it.</summary>
    public string Name => LocalizationHelper.WithoutMarks(FriendData.PlayerName);

    /// <summary>The key of this friend's badges.</summary>
    public string ID => PlayerId.ToString(CultureInfo.InvariantCulture);

    public bool GiftReceived => !FriendData.ReceivedPackClaimed;

    /// <summary>Whether the last sent pack is still unopened, even if it was sent earlier than today.</summary>
    public bool GiftSentToday => !FriendData.SentPackClaimed;

    public bool GiftSentAndOpenedToday => FriendData.SentPackClaimed && FriendData.SentPackEpochDays == Time.UnixDays;

    public bool GiftUnopened => !FriendData.SentPackClaimed && FriendData.SentPackEpochDays < Time.UnixDays;

    public bool CanSendGift => !GiftReceived && !GiftSentToday && !GiftSentAndOpenedToday;

    public bool Equals(FriendProxy? other) => PlayerId == other?.PlayerId;

    public override int GetHashCode() => PlayerId.GetHashCode();
}
