namespace MorvaneWorld.Ui;

/// <summary>Shows a badge while there are unread items at its path and it is enabled.</summary>
public sealed class UnreadNotificationCounter : Component, IContainer<UnreadNotification>
{
    [Inject] private SignalBus signalBus = null!;

    public required IReadOnlyList<string> IDs { get; init; }

    public required SceneObject Mark { get; init; }

    public void OnUpdate(Branch<UnreadNotification> branch) => Mark.ActiveSelf = branch.GetChildrenCount() > 0;

    protected override void OnEnabled() => Register();

    protected override void OnDisabled() => signalBus.SafeFire(new UnregisterUnreadNotificationContainer(this));

    private void Construct()
    {
        Mark.ActiveSelf = false;
        // For views that are created before the module has started.
        signalBus.Subscribe<OnGameStarted>(Register);
    }

    private void Register()
    {
        if (IsActiveAndEnabled)
            signalBus.SafeFire(new RegisterUnreadNotificationContainer(this));
    }
}
