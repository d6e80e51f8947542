/*
 * Defines the messages for adding a friend, accepting or rejecting an invitation and deleting a
 * friend. The four pairs have the same shape and differ in their Method: the request is a
 * LongRequest and the response a BooleanLongResponse, which handle the body.
 */
namespace MorvaneWorld.Protocol;

// Each request contains the id of the other player, which the response repeats.

public sealed class AddFriendRequest(long playerId = 0) : LongRequest(Method.AddFriend, playerId);

public sealed class AddFriendResponse(bool result = false, long playerId = 0) : BooleanLongResponse(Method.AddFriend, result, playerId);

public sealed class AcceptFriendInvitationRequest(long playerId = 0) : LongRequest(Method.AcceptFriendInvitation, playerId);

/// <summary>
/// The repeated id tells the receiver which invitation the result concerns, without looking up the
/// request.
/// </summary>
public sealed class AcceptFriendInvitationResponse(bool result = false, long playerId = 0)
    : BooleanLongResponse(Method.AcceptFriendInvitation, result, playerId);

public sealed class RejectFriendInvitationRequest(long playerId = 0) : LongRequest(Method.RejectFriendInvitation, playerId);

public sealed class RejectFriendInvitationResponse(bool result = false, long playerId = 0)
    : BooleanLongResponse(Method.RejectFriendInvitation, result, playerId);

public sealed class DeleteFriendRequest(long playerId = 0) : LongRequest(Method.DeleteFriend, playerId);

public sealed class DeleteFriendResponse(bool result = false, long playerId = 0) : BooleanLongResponse(Method.DeleteFriend, result, playerId);
