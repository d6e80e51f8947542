/*
 * Base of the two drawers that list entries of one status: accepted friends to manage, and
 * received invitations to answer. While the panel is shown, friend events rebuild the list even if
 * the drawer is closed, because this also enables or disables ShowButton. Each subclass forwards
 * its own toggle signal to OnToggle and sends the same signal to dismiss itself.
 */
namespace MorvaneWorld.Friends;

/// <summary>A drawer that lists the entries of one status. If there are none, it closes and its button is disabled.</summary>
public abstract class FriendsSubPanel(FriendStatus status) : FriendsDrawer
{
    public required FriendsScroll List { get; init; }

    public required Button ShowButton { get; init; }

    public override void OnShow(object? data)
    {
        // Keeps a repeated OnShow from attaching the handlers twice.
        StopListening();
        Friends.AllFriendsUpdatedEvent += Rebuild;
        Friends.FriendUpdatedEvent += Rebuild;
    }

    public override void OnHide()
    {
        base.OnHide();
        StopListening();
        List.ClearData();
    }

    protected override void OnDestroyed() => StopListening();

    protected void OnToggle(bool isVisible)
    {
        // A newly opened drawer starts at the top, whereas Rebuild keeps the scroll position.
        if (isVisible)
            List.ResetPosition();
        SetOpen(isVisible);
    }

    private void StopListening()
    {
        Friends.AllFriendsUpdatedEvent -= Rebuild;
        Friends.FriendUpdatedEvent -= Rebuild;
    }

    /// <summary>
    /// Declaring the arguments as object lets this one method handle both events, although their
    /// argument types differ.
    /// </summary>
    private void Rebuild(object? sender, object update)
    {
        List.Show(Friends, status);
        ShowButton.Interactable = List.Count > 0;
        // Answering the last invitation, for example, leaves nothing to show, so the drawer closes
        // itself.
        if (IsOpen && List.Count == 0)
            Dismiss();
    }
}

public sealed class ManageFriendsPanel() : FriendsSubPanel(FriendStatus.FriendRequestAccepted)
{
    public override void OnInitialize()
    {
        base.OnInitialize();
        SignalBus.Subscribe<ToggleManageFriendsPanelSignal>(toggle => OnToggle(toggle.IsVisible));
    }

    public override void Dismiss() => SignalBus.Fire(new ToggleManageFriendsPanelSignal(false));
}

public sealed class FriendInvitesPanel() : FriendsSubPanel(FriendStatus.FriendRequestReceived)
{
    public override void OnInitialize()
    {
        base.OnInitialize();
        SignalBus.Subscribe<ToggleFriendInvitesPanelSignal>(toggle => OnToggle(toggle.IsVisible));
    }

    public override void Dismiss() => SignalBus.Fire(new ToggleFriendInvitesPanelSignal(false));
}
