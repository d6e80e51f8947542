namespace MorvaneWorld.World;

/// <summary>Lags behind a target that jumps, and stays close to one that falls.</summary>
/// <param name="upMaxDamping">Seconds that a turn takes at most while the target rises.</param>
/// <param name="upSpeed">How fast the damping gets there, for each metre of rise.</param>
public sealed class DirectionalComposer(float upMaxDamping, float downMaxDamping, float upSpeed, float downSpeed) : Composer
{
    private float lastY;

    protected override Vector3 FindPoint(Vector3 target)
    {
        var drop = lastY - target.Y;
        var (share, goal) = drop < 0 ? (-drop * upSpeed, upMaxDamping) : (drop * downSpeed, downMaxDamping);
        HorizontalDamping = VerticalDamping = float.Lerp(VerticalDamping, goal, Math.Clamp(share, 0, 1));
        lastY = target.Y;
        return target;
    }
}
