using MorvaneWorld.Engine.Animation;

namespace MorvaneWorld.Engine.Cameras;

/// <summary>
/// Orbits its target. <see cref="Heading"/> is the compass direction of its view; <see cref="Zoom"/> goes from the nearest and lowest orbit
/// (0) to the farthest and highest (1).
/// </summary>
public sealed class FreeLookCamera : VirtualCamera
{
    private Curve heights = Curve.Constant(0f);
    private Curve radii = Curve.Constant(0f);

    public FreeLookCamera()
    {
        Aim = new Composer();
        SetOrbits((2f, 6f), (6f, 10f), (14f, 14f));
    }

    public Transform? Follow { get; set; }

    /// <summary>Degrees, 0 to 360.</summary>
    public float Heading
    {
        get;
        set => field = Angles.Wrap(value);
    }

    public float Zoom
    {
        get;
        set => field = Math.Clamp(value, 0f, 1f);
    }

    /// <summary>Sets the orbits around the target, from near to far. The camera interpolates between them.</summary>
    public void SetOrbits(params (float Height, float Radius)[] rings)
    {
        var step = 1f / Math.Max(1, rings.Length - 1);
        heights = Curve.Smooth([.. rings.Select((ring, i) => (i * step, ring.Height))]);
        radii = Curve.Smooth([.. rings.Select((ring, i) => (i * step, ring.Radius))]);
    }

    protected override void MoveBody(float frameTime)
    {
        if (Follow is not { Object.IsDestroyed: false } followed)
            return;
        Transform.Position = followed.Position
            - Angles.Direction(Heading) * radii.Evaluate(Zoom)
            + Vector3.UnitY * heights.Evaluate(Zoom);
    }
}
