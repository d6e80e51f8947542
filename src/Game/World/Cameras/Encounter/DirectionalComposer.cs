namespace MorvaneWorld.World;

/// <summary>A composer with more damping for a rising target than for a falling one.</summary>
/// <param name="upMaxDamping">Maximum damping in seconds while the target rises.</param>
/// <param name="upSpeed">Increase of the damping per metre of rise.</param>
public sealed class DirectionalComposer(float upMaxDamping, float downMaxDamping, float upSpeed, float downSpeed) : Composer
{
    private float lastY;

    protected override Vector3 FindPoint(Vector3 target)
    {
        var drop = lastY - target.Y;
        var share = drop < 0 ? -drop * upSpeed : drop * downSpeed;
        var goal = drop < 0 ? upMaxDamping : downMaxDamping;
        HorizontalDamping = VerticalDamping = float.Lerp(VerticalDamping, goal, Math.Clamp(share, 0, 1));
        lastY = target.Y;
        return target;
    }
}
