namespace MorvaneWorld.Friends;

public sealed record FriendUpdatedEventArgs(FriendProxy FriendProxy, bool AcceptedInvitation = false, bool Deleted = false);

/// <summary>The friend list as last sent by the server, and the requests that change it. Nothing is stored locally.</summary>
public interface IFriendsModule
{
    event EventHandler? AllFriendsUpdatedEvent;

    event EventHandler<FriendUpdatedEventArgs>? FriendUpdatedEvent;

    /// <summary>0 until the first friend list has arrived.</summary>
    long MyPlayerId { get; }

    /// <summary>The player's formatted friend code. Empty until the first friend list has arrived.</summary>
    string MyCode { get; }

    /// <summary>Friends and open invitations in both directions, by player id.</summary>
    IReadOnlyDictionary<long, FriendProxy> FriendProxies { get; }

    string InvitationLink { get; }

    void UpdateFriendsData();

    /// <param name="silent">Whether input is not blocked while the request is pending.</param>
    void AddFriend(long playerId, bool silent);

    void AddFriendFromShuffledId(string code, bool silent);

    void AcceptFriendRequest(long playerId);

    void RejectFriendInvitation(long playerId);

    void DeleteFriend(long playerId);

    void OpenGift(long playerId);

    void SendGift(int packType, long playerId);

    /// <summary>Invites the player whose referral link was opened, if any, and if the tutorial is over.</summary>
    void TryAddFriendByReferral();
}
