using System.Globalization;
using MorvaneWorld.GlobalSignals;

namespace MorvaneWorld.Ui;

/// <summary>A small number on something; without marks it is not there.</summary>
public class PassiveNotificationCounter : Component
{
    private const int Most = 99;

    /// <summary>Holds the number.</summary>
    public required Component Background { get; init; }

    public required Label Text { get; init; }

    public void Show(int count)
    {
        Background.Object.ActiveSelf = count > 0;
        Text.Text = count > Most ? $"{Most}+" : count.ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>Counts what is new at its place, and what waits there to be claimed, as long as it is switched on.</summary>
public sealed class NotificationCounter : PassiveNotificationCounter, IContainer<UnreadNotification>, IContainer<ClaimNotification>
{
    private SignalBus signalBus = null!;
    private int unread;
    private int claims;

    public required IReadOnlyList<string> IDs { get; init; }

    public void OnUpdate(Branch<UnreadNotification> branch)
    {
        unread = branch.GetChildrenCount();
        Show(unread + claims);
    }

    public void OnUpdate(Branch<ClaimNotification> branch)
    {
        claims = branch.GetChildrenCount();
        Show(unread + claims);
    }

    protected override void OnEnabled() => Register();

    protected override void OnDisabled()
    {
        signalBus.SafeFire(new UnregisterUnreadNotificationContainer(this));
        signalBus.SafeFire(new UnregisterClaimNotificationContainer(this));
    }

    private void Construct(SignalBus bus)
    {
        signalBus = bus;
        Show(0);
        // Those that stood there before the marks were known are counted then.
        bus.Subscribe<OnGameStarted>(Register);
    }

    private void Register()
    {
        if (!IsActiveAndEnabled)
            return;
        signalBus.SafeFire(new RegisterUnreadNotificationContainer(this));
        signalBus.SafeFire(new RegisterNotificationContainer(this));
    }
}
