namespace MorvaneWorld.Ui;

/// <summary>Shows the number of claimable items at its path while it is enabled.</summary>
public sealed class NotificationCounter : PassiveNotificationCounter, IContainer<ClaimNotification>
{
    [Inject] private SignalBus signalBus = null!;

    public required IReadOnlyList<string> IDs { get; init; }

    protected override void OnEnabled() => Register();

    protected override void OnDisabled() => signalBus.SafeFire(new UnregisterClaimNotificationContainer(this));

    private void Construct()
    {
        Show(0);
        // For views that are created before the module has started.
        signalBus.Subscribe<OnGameStarted>(Register);
    }

    private void Register()
    {
        if (IsActiveAndEnabled)
            signalBus.SafeFire(new RegisterNotificationContainer(this));
    }
}
