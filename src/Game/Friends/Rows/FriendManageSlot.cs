/*
 * Hides the row's line of text and turns a press of its button into a popup. Cancelling only
 * closes the popup, while accepting deletes the friend through the friends module first and then
 * closes it.
 */
namespace MorvaneWorld.Friends;

/// <summary>A friend in the drawer for removing friends. Its button asks for confirmation.</summary>
public sealed class FriendManageSlot : FriendSlot
{
    protected override void UpdateVisuals(FriendProxy friend) => Parts.Description.Object.ActiveSelf = false;

    protected override void OnDefaultPress(FriendProxy friend)
    {
        var popup = new SimplePopupTemplate.Content { LosesSomething = true };
        popup.Add(PopupProperty.Header, Texts.Translate("UI/POPUP/FRIEND_REMOVE/TITLE"))
            .Add(PopupProperty.Text01, LocalizationHelper.ReplaceTag(Texts.Translate("UI/POPUP/FRIEND_REMOVE/DESCRIPTION"), 0, friend.Name))
            .Add(PopupProperty.CancelButton, Texts.Translate("COMMON/CANCEL"))
            .Add(PopupProperty.CancelButton, Close)
            .Add(PopupProperty.AcceptButton, Texts.Translate("UI/PANELS/FRIENDS/REMOVE"))
            .Add(PopupProperty.AcceptButton, () =>
            {
                // The friend is captured at the press, so the popup removes the one it names even
                // if the row shows another by then.
                Friends.DeleteFriend(friend.PlayerId);
                Close();
            });
        SignalBus.SafeFire(new ShowWindow(popup, hideCurrentWindow: true));

        void Close() => SignalBus.SafeFire(new CloseWindow(popup));
    }
}
