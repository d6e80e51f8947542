using System.Globalization;
using MorvaneWorld.Platform;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Friends;

/// <summary>An entry of the friend list, and what may be done with packs today. Equal by player id.</summary>
public sealed record FriendProxy(FriendData FriendData, ISyncedTimeSource Time)
{
    public long PlayerId => FriendData.PlayerId;

    /// <summary>Safe to put into rich text: another player chose it.</summary>
    public string Name => LocalizationHelper.WithoutMarks(FriendData.PlayerName);

    /// <summary>The key of this friend's badges.</summary>
    public string ID => PlayerId.ToString(CultureInfo.InvariantCulture);

    public bool GiftReceived => !FriendData.ReceivedPackClaimed;

    /// <summary>The last pack sent is still unopened, whatever day it was sent.</summary>
    public bool GiftSentToday => !FriendData.SentPackClaimed;

    public bool GiftSentAndOpenedToday => FriendData.SentPackClaimed && FriendData.SentPackEpochDays == Time.UnixDays;

    public bool GiftUnopened => !FriendData.SentPackClaimed && FriendData.SentPackEpochDays < Time.UnixDays;

    public bool CanSendGift => !GiftReceived && !GiftSentToday && !GiftSentAndOpenedToday;

    public bool Equals(FriendProxy? other) => PlayerId == other?.PlayerId;

    public override int GetHashCode() => PlayerId.GetHashCode();
}
