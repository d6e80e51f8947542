/*
 * Combines the friend list with its four drawers and lets one back action serve both, closing an
 * open drawer first and leaving the panel otherwise.
 */
using MorvaneWorld.Analytics;

namespace MorvaneWorld.Friends;

/// <summary>The friend list, and the four drawers that slide over it.</summary>
public sealed class SocialPanel : GuiPanel
{
    public required Button BackButton { get; init; }

    public required FriendsPanel Friends { get; init; }

    public required AddFriendPanel AddFriend { get; init; }

    public required FriendsSubPanel Manage { get; init; }

    public required FriendsSubPanel Invites { get; init; }

    public required FriendPacksBottomList Packs { get; init; }

    public override GUIPanelIdentifier PanelIdentifier => GUIPanelIdentifier.Social;

    public override MapState MapState => MapState.Friends;

    public override void Back()
    {
        // Dismisses the first open drawer in this order, so one press closes one drawer and the
        // next can leave the panel.
        if (Array.Find<FriendsDrawer>([AddFriend, Manage, Invites, Packs], drawer => drawer.IsOpen) is { } open)
            open.Dismiss();
        else
            base.Back();
    }

    protected override void Initialize()
    {
        BackButton.OnClick(Back);
        OnLoadingComplete();
    }
}
