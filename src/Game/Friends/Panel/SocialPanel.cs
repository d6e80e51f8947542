using MorvaneWorld.Analytics;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Friends;

/// <summary>The friend list, and the four drawers that slide over it.</summary>
public sealed class SocialPanel : GuiPanel
{
    private const float MainPanelTransitionTime = 0.2f;

    public required Button BackButton { get; init; }

    public required CanvasGroup MainPanels { get; init; }

    public required FriendsPanel Friends { get; init; }

    public required AddFriendPanel AddFriend { get; init; }

    public required FriendsSubPanel Manage { get; init; }

    public required FriendsSubPanel Invites { get; init; }

    public required FriendPacksBottomList Packs { get; init; }

    public override GUIPanelIdentifier PanelIdentifier => GUIPanelIdentifier.Social;

    public override MapState MapState => MapState.Friends;

    public override void Show(GUIPanelData? data)
    {
        Host.Current.Tweens.Kill(MainPanels);
        MainPanels.Alpha = 1;
        base.Show(data);
    }

    public override void Back()
    {
        if (Array.Find<FriendsDrawer>([AddFriend, Manage, Invites, Packs], drawer => drawer.IsOpen) is { } open)
            open.Dismiss();
        else
            base.Back();
    }

    protected override void Initialize()
    {
        BackButton.OnClick(Back);
        SignalBus.Subscribe<ToggleAddFriendPanelSignal>(toggle => OnToggleSubPanel(toggle.IsVisible));
        SignalBus.Subscribe<ToggleManageFriendsPanelSignal>(toggle => OnToggleSubPanel(toggle.IsVisible));
        SignalBus.Subscribe<ToggleFriendInvitesPanelSignal>(toggle => OnToggleSubPanel(toggle.IsVisible));
        OnLoadingComplete();
    }

    private void OnToggleSubPanel(bool isVisible)
    {
        Host.Current.Tweens.Kill(MainPanels);
        Tween.To(() => MainPanels.Alpha, alpha => MainPanels.Alpha = alpha, isVisible ? 0 : 1, MainPanelTransitionTime).Unscaled()
            .Of(MainPanels);
    }
}
