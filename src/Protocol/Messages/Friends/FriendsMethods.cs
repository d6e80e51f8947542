/*
 * Lists the request and response types of the friends messages as pairs of factories, covering the
 * friends list, invitations and packs.
 */
namespace MorvaneWorld.Protocol;

internal static class FriendsMethods
{
    /// <summary>
    /// Pairs are matched by position within an entry, request first. The factories pass no
    /// arguments, so the values start at the constructor defaults until they are read or set.
    /// </summary>
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Fetch(() => new GetFriendsRequest(), () => new GetFriendsResponse()),
        MethodEntry.Fetch(() => new GetFriendsNotificationsRequest(), () => new GetFriendsNotificationsResponse()),
        MethodEntry.Of(() => new AddFriendRequest(), () => new AddFriendResponse()),
        MethodEntry.Of(() => new AcceptFriendInvitationRequest(), () => new AcceptFriendInvitationResponse()),
        MethodEntry.Of(() => new RejectFriendInvitationRequest(), () => new RejectFriendInvitationResponse()),
        MethodEntry.Of(() => new DeleteFriendRequest(), () => new DeleteFriendResponse()),
        MethodEntry.Of(() => new SendPackRequest(), () => new SendPackResponse()),
        MethodEntry.Of(() => new OpenPackRequest(), () => new OpenPackResponse()),
        MethodEntry.Of(() => new DropFriendPackRequest(), () => new DropFriendPackResponse()),
    ];
}
