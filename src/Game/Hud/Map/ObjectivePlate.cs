using MorvaneWorld.Poi;

namespace MorvaneWorld.Hud;

/// <summary>
/// Makes the objective in a wide window a button that does what a click on the quest's person or thing does, or points to it while it is out
/// of range. Clicks on something in range that the objective covers on the map go through.
/// </summary>
public sealed class ObjectivePlate : Component
{
    [Inject] private IPoiModule pois = null!;
    [Inject] private SignalBus signalBus = null!;

    public required Button Button { get; init; }

    /// <summary>On the same object as the button. Transparent without an objective.</summary>
    public required CanvasGroup Group { get; init; }

    protected override void OnUpdate()
    {
        var pointer = Host.Current.Input.PointerPosition;
        Group.BlocksPointer = ScreenMetrics.IsWide && Group.Alpha > 0 && Button.Rect.ScreenRect.Contains(pointer) && !pois.HasTargetAt(pointer);
    }

    private void Construct() => Button.OnClick(() =>
    {
        if (!pois.ClickTrackedQuest())
            signalBus.SafeFire(new TargetCompassPulseSignal());
    });
}
