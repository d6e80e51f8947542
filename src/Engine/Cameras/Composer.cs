namespace MorvaneWorld.Engine.Cameras;

/// <summary>Rotates a camera towards its target, with optional damping.</summary>
public class Composer
{
    private bool isAimed;

    /// <summary>Seconds that a horizontal turn takes.</summary>
    public float HorizontalDamping { get; set; }

    /// <summary>Seconds that a vertical turn takes.</summary>
    public float VerticalDamping { get; set; }

    /// <summary>Added to the point looked at.</summary>
    public Vector3 Offset { get; set; }

    /// <summary>Degrees by which the camera looks above the target, which then appears below the centre of the picture.</summary>
    public float Tilt { get; set; }

    internal Quaternion Aim(Vector3 from, Quaternion rotation, Vector3 target, float frameTime)
    {
        var way = FindPoint(target + Offset) - from;
        if (way.LengthSquared() < 1e-10f)
            return rotation;
        var goal = Rotation.Look(way) * Rotation.Euler(-Tilt, 0f, 0f);
        if (!isAimed || (HorizontalDamping <= 0f && VerticalDamping <= 0f))
        {
            isAimed = true;
            return goal;
        }

        var now = rotation.ToEuler();
        var then = goal.ToEuler();
        return Rotation.Euler(
            now.X + Angles.Difference(now.X, then.X) * Smooth.Share(VerticalDamping, frameTime),
            now.Y + Angles.Difference(now.Y, then.Y) * Smooth.Share(HorizontalDamping, frameTime),
            0f);
    }

    /// <summary>The point to look at. Called once a frame before turning, so that damping can track the point's movement.</summary>
    protected virtual Vector3 FindPoint(Vector3 target) => target;
}
