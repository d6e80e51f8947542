namespace MorvaneWorld.Friends;

/// <summary>
/// A received invitation. Its button accepts it. When another one takes its place, a second press must not accept that, too.
/// </summary>
public sealed class FriendInviteSlot : FriendSlot
{
    private readonly VisibleTime visible = new();
    private long? shownId;

    protected override void UpdateVisuals(FriendProxy friend)
    {
        Parts.Description.Text = LocalizationHelper.ReplaceTag(Texts.Translate("UI/PANELS/FRIENDS/INVITATION_RECEIVED_MESSAGE"), 0, friend.Name);
        if (friend.PlayerId == shownId)
            return;
        shownId = friend.PlayerId;
        visible.Restart();
        var focus = Host.Current.Ui.Focus;
        if (focus.Selected == Parts.Button.Object)
            focus.Select(null);
    }

    protected override void OnDefaultPress(FriendProxy friend)
    {
        if (visible.IsEnough)
            Friends.AcceptFriendRequest(friend.PlayerId);
    }

    protected override void OnUpdate() => visible.Update(isVisible: true);
}
