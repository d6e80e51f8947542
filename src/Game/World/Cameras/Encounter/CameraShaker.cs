using MorvaneWorld.Combat;

namespace MorvaneWorld.World;

/// <summary>Shakes the camera with the player's attacks.</summary>
/// <param name="animationCurve">Rotation in degrees by seconds since the attack.</param>
/// <param name="slerpSpeed">Fraction of the remaining rotation that is applied in a sixtieth of a second.</param>
public sealed class CameraShaker(Curve animationCurve, float slerpSpeed) : CameraExtension
{
    private double hitReceivedTime = double.NegativeInfinity;
    private Quaternion currentOffset = Quaternion.Identity;
    private Vector3 axis;

    public void OnHitReceived(SwipeDirection direction)
    {
        hitReceivedTime = Host.Current.Clock.GameTime;
        axis = direction switch
        {
            SwipeDirection.Up => -Vector3.UnitX,
            SwipeDirection.Down => Vector3.UnitX,
            SwipeDirection.Left => -Vector3.UnitY,
            SwipeDirection.Right => Vector3.UnitY,
            _ => axis,
        };
    }

    protected override void AfterBody(ref CameraState state, float frameTime)
    {
        var since = Host.Current.Clock.GameTime - hitReceivedTime;
        var goal = Rotation.Euler(axis * animationCurve.Evaluate((float)since));
        currentOffset = Quaternion.Slerp(currentOffset, goal, 1 - MathF.Pow(1 - slerpSpeed, frameTime * 60));
        state.Jolt *= currentOffset;
    }
}
