/*
 * Adds steps in the friends panel to WholeGame, so that tests can share them. The panel must be
 * open before they are called, and a pack can be opened only after AcceptFirstInvitation has
 * brought one.
 */
using MorvaneWorld.Friends;
using MorvaneWorld.Hud;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Tests.Play.Friends;

/// <summary>Player actions in the friends panel.</summary>
internal static class FriendVisits
{
    extension(WholeGame game)
    {
        public SocialPanel FriendsPanel => game.Host.Scenes.Find<SocialPanel>()!;

        // Sorted by DataIndex, so that index 0 is the first entry of the list whatever the order
        // of the objects.
        public List<T> FriendRows<T>()
            where T : FriendSlot => [.. game.FriendsPanel.Object.GetComponentsInChildren<T>().OrderBy(row => row.DataIndex)];

        /// <summary>Lets the new friend send a pack to the player.</summary>
        public void AcceptFirstInvitation()
        {
            game.ClickWhenShown(game.FriendsPanel.Friends.InvitesButton);
            game.Frames(40);
            game.Click(game.FriendRows<FriendInviteSlot>()[0].Parts.Button);
            // The pattern matches only a list of exactly one friend whose pack has arrived.
            game.Until(() => game.FriendRows<FriendGiftSlot>() is [{ Data.GiftReceived: true }] && game.IsListening);
            game.Frames(40);
            // Closes the drawer with the invitations.
            game.Press(Key.Escape);
            game.Frames(40);
        }

        public void OpenPackOfFirstFriend()
        {
            game.Click(game.FriendRows<FriendGiftSlot>()[0]);
            game.UntilWindow<ItemClaimWindow>();
            game.Frames(200);
            game.Click(game.Host.Scenes.Find<PackClaimView>()!.ContinueButton);
            game.Until(() => !game.Get<GuiModule>().IsWindowManagerBusy());
            game.Frames(40);
        }
    }
}
