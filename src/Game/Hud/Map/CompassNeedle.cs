using MorvaneWorld.World;

namespace MorvaneWorld.Hud;

/// <summary>Points north, whatever the rotation of the map camera.</summary>
public sealed class CompassNeedle : Component
{
    [Inject] private ICameraSource cameras = null!;
    private float shown = float.NaN;

    /// <summary>A letter at the needle's tip, which stays upright.</summary>
    public required Component NorthMark { get; init; }

    protected override void OnLateUpdate()
    {
        if (cameras.CurrentCamera is not { IsDestroyed: false } camera)
            return;
        var forward = camera.Transform.Forward;
        var heading = MathF.Atan2(forward.X, forward.Z) * 180f / MathF.PI;
        // Smaller changes are not visible, and do not need a redraw.
        if (MathF.Abs(heading - shown) < 0.5f)
            return;
        shown = heading;
        Transform.LocalRotation = Rotation.Euler(new(0, 0, heading));
        NorthMark.Transform.LocalRotation = Rotation.Euler(new(0, 0, -heading));
    }
}
