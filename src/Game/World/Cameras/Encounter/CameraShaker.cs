using MorvaneWorld.Combat;

namespace MorvaneWorld.World;

/// <summary>Jolts the view along with the player's blows.</summary>
/// <param name="animationCurve">Degrees over the seconds since the blow.</param>
/// <param name="slerpSpeed">The part of the way to the jolt that is made in each frame.</param>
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
        currentOffset = Quaternion.Slerp(currentOffset, goal, slerpSpeed);
        state.Jolt *= currentOffset;
    }
}

/// <summary>Lets a camera that follows nothing breathe.</summary>
public sealed class CameraBounce(NoiseProfile noise) : CameraExtension
{
    /// <summary>0 = still, 1 = all of the profile.</summary>
    public float Scale { get; set; }

    public NoiseProfile Noise { get; set; } = noise;

    protected override void AfterBody(ref CameraState state, float frameTime)
    {
        if (Scale > 0)
            state.Jolt *= Quaternion.Slerp(Quaternion.Identity, Noise.At(Host.Current.Clock.GameTime), Scale);
    }
}
