using MorvaneWorld.Poi;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <summary>
/// Makes the objective in a wide window a button that does what a click on the quest's person or thing does, or points to it while it is out
/// of range. If the plate covers something on the map that can be clicked, it moves aside. Without room for that, it becomes transparent and
/// lets clicks on what is in range through.
/// </summary>
public sealed class ObjectivePlate : Component
{
    private const float CoveringAlpha = 0.75f;
    private const float FadeTime = 0.2f;
    private const float MoveTime = 0.4f;

    /// <summary>In frames.</summary>
    private const int CheckInterval = 12;

    /// <summary>
    /// How long it covers something before it moves, in seconds. What only passes by does not move it. Also between searches for room, because
    /// each takes some milliseconds.
    /// </summary>
    private const float Patience = 0.6f;

    /// <summary>In units, between the points at which it looks for something on the map. Less than the width of an icon there.</summary>
    private const float ProbeDistance = 60;

    /// <summary>In units, for the player at the left edge of the window and their money at the right one.</summary>
    private const float Reserved = 680;

    [Inject] private IPoiModule pois = null!;
    [Inject] private SignalBus signalBus = null!;
    private double coversSince = double.PositiveInfinity;
    private bool isCovering;

    /// <summary>Contains the plate.</summary>
    public required CanvasGroup Place { get; init; }

    public required Button Button { get; init; }

    /// <summary>On the same object as the button. Transparent without an objective.</summary>
    public required CanvasGroup Group { get; init; }

    /// <summary>From the middle of the window, in units.</summary>
    private float Offset
    {
        get => Button.Rect.AnchoredPosition.X;
        set => Button.Rect.AnchoredPosition = Button.Rect.AnchoredPosition with { X = value };
    }

    /// <summary>How far it can move to each side, in units.</summary>
    private float Reach => Math.Max(0, (Place.Rect.Size.X - Button.Rect.Size.X) / 2 - Reserved);

    protected override void OnUpdate()
    {
        var clock = Host.Current.Clock;
        var isShown = ScreenMetrics.IsWide && Group.Alpha > 0;
        if (!isShown)
            Release();
        else if (clock.FrameNumber % CheckInterval == 0)
            MakeRoom(clock.RealTime);
        // The next objective can be longer.
        if (Math.Abs(Offset) > Reach + 1)
            Offset = Math.Clamp(Offset, -Reach, Reach);
        Group.BlocksPointer = isShown && !(isCovering && pois.HasTargetAt(Host.Current.Input.PointerPosition, inRange: true));
        var step = clock.UnscaledFrameTime / FadeTime;
        Place.Alpha = Math.Clamp(Place.Alpha + (isCovering ? -step : step), isCovering ? CoveringAlpha : 0, 1);
    }

    private void Construct() => Button.OnClick(() =>
    {
        if (!pois.ClickTrackedQuest())
            signalBus.SafeFire(new TargetCompassPulseSignal());
    });

    private void Release()
    {
        isCovering = false;
        coversSince = double.PositiveInfinity;
    }

    private void MakeRoom(double now)
    {
        if (!Covers(Button.Rect.ScreenRect))
        {
            Release();
            return;
        }

        coversSince = Math.Min(coversSince, now);
        if (now - coversSince < Patience)
            return;
        if (FindRoom() is { } free)
        {
            Release();
            Host.Current.Tweens.Kill(this);
            Tween.To(() => Offset, value => Offset = value, free, MoveTime).Ease(Ease.OutCubic).Unscaled().Of(this);
        }
        else
        {
            isCovering = true;
            coversSince = now;
        }
    }

    /// <summary>Returns the free offset that is nearest to the middle.</summary>
    private float? FindRoom()
    {
        var plate = Button.Rect.ScreenRect;
        var unit = Host.Current.Ui.UnitSize;
        var most = (int)(Reach / ProbeDistance);
        var needed = (int)MathF.Ceiling(Button.Rect.Size.X / ProbeDistance);
        // The columns that the plate can cover, from left to right.
        var isFree = new bool[2 * most + needed + 1];
        for (var column = 0; column < isFree.Length; column++)
            isFree[column] = !Covers(plate with { X = plate.X + ((column - most) * ProbeDistance - Offset) * unit, Width = 0 });
        for (var distance = 0; distance <= most; distance++)
        {
            foreach (var steps in (ReadOnlySpan<int>)[distance, -distance])
            {
                if (!isFree.AsSpan(most + steps, needed + 1).Contains(false))
                    return steps * ProbeDistance;
            }
        }

        return null;
    }

    private bool Covers(Rect area)
    {
        var distance = ProbeDistance * Host.Current.Ui.UnitSize;
        for (var x = area.X; x <= area.Right; x += distance)
        {
            for (var y = area.Y; y < area.Top + distance; y += distance)
            {
                if (pois.HasTargetAt(new(x, Math.Min(y, area.Top))))
                    return true;
            }
        }

        return false;
    }
}
