using MorvaneWorld.Ui;

namespace MorvaneWorld.Friends;

/// <summary>A received invitation. Its button accepts it.</summary>
public sealed class FriendInviteSlot : FriendSlot
{
    protected override void UpdateVisuals(FriendProxy friend) => Parts.Description.Text =
        LocalizationHelper.ReplaceTag(Texts.Translate("UI/PANELS/FRIENDS/INVITATION_RECEIVED_MESSAGE"), 0, friend.Name);

    protected override void OnDefaultPress(FriendProxy friend) => Friends.AcceptFriendRequest(friend.PlayerId);
}
