namespace MorvaneWorld.World;

/// <summary>Keeps rain and snow in front of the player's camera.</summary>
public sealed class PrecipitationFollower : Component
{
    /// <summary>Distance of the particles' origin in front of the camera. The second value is its height above that point.</summary>
    private const float Ahead = 42;

    private const float Height = 25;

    [Inject] private IMapModule map = null!;
    private Transform? eye;

    private void Construct() => map.MapOriginChanged += Shift;

    protected override void OnStarted() => eye = Host.Current.Scenes.FindByTag(CameraTags.World)?.Transform;

    protected override void OnLateUpdate()
    {
        if (eye is not null)
            Transform.SetPose(eye.Position + eye.Forward * Ahead + Vector3.UnitY * Height, Quaternion.Identity);
    }

    protected override void OnDestroyed() => map?.MapOriginChanged -= Shift;

    private void Shift(Vector3 offset) => Object.Require<ParticleSystem>().Shift(offset);
}
