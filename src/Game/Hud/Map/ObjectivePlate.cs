using MorvaneWorld.Poi;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <summary>
/// Makes the objective in a wide window a button that does what a click on the quest's person or thing does, or points to it while it is out
/// of range. Where the plate covers something on the map that can be clicked, it becomes transparent and lets the clicks through.
/// </summary>
public sealed class ObjectivePlate : Component
{
    private const float CoveringAlpha = 0.3f;
    private const float FadeTime = 0.2f;

    /// <summary>In frames.</summary>
    private const int CheckInterval = 12;

    /// <summary>In units, between the points at which it looks for something on the map. Less than the width of an icon there.</summary>
    private const float ProbeDistance = 60;

    [Inject] private IPoiModule pois = null!;
    [Inject] private SignalBus signalBus = null!;
    private bool isCovering;

    /// <summary>Contains the plate.</summary>
    public required CanvasGroup Place { get; init; }

    public required Button Button { get; init; }

    /// <summary>On the same object as the button. Transparent without an objective.</summary>
    public required CanvasGroup Group { get; init; }

    protected override void OnUpdate()
    {
        var clock = Host.Current.Clock;
        if (clock.FrameNumber % CheckInterval == 0)
            isCovering = ScreenMetrics.IsWide && Group.Alpha > 0 && CoversTarget(Button.Rect.ScreenRect);
        Group.BlocksPointer = ScreenMetrics.IsWide && Group.Alpha > 0 && !isCovering;
        var step = clock.UnscaledFrameTime / FadeTime;
        Place.Alpha = Math.Clamp(Place.Alpha + (isCovering ? -step : step), isCovering ? CoveringAlpha : 0, 1);
    }

    private void Construct() => Button.OnClick(() =>
    {
        if (!pois.ClickTrackedQuest())
            signalBus.SafeFire(new TargetCompassPulseSignal());
    });

    private bool CoversTarget(Rect plate)
    {
        var distance = ProbeDistance * Host.Current.Ui.UnitSize;
        var columns = (int)MathF.Ceiling(plate.Width / distance);
        var rows = (int)MathF.Ceiling(plate.Height / distance);
        for (var point = 0; point < (columns + 1) * (rows + 1); point++)
        {
            var part = new Vector2((float)(point % (columns + 1)) / columns, (float)(point / (columns + 1)) / rows);
            if (pois.HasTargetAt(plate.Min + plate.Size * part))
                return true;
        }

        return false;
    }
}
