namespace MorvaneWorld.World;

/// <summary>Keeps falling rain and snow before the eye, wherever the player's camera stands.</summary>
public sealed class FallsBeforeEye : Component
{
    /// <summary>Drops begin so far before the eye, and so far above that point.</summary>
    private const float Ahead = 42;

    private const float Height = 25;

    private Transform? eye;
    private IMapModule map = null!;

    private void Construct(IMapModule mapModule)
    {
        map = mapModule;
        map.MapOriginChanged += Shift;
    }

    protected override void OnStarted() => eye = Host.Current.Scenes.FindByTag(CameraTags.World)?.Transform;

    protected override void OnLateUpdate()
    {
        if (eye is not null)
            Transform.SetPose(eye.Position + eye.Forward * Ahead + Vector3.UnitY * Height, Quaternion.Identity);
    }

    protected override void OnDestroyed() => map?.MapOriginChanged -= Shift;

    private void Shift(Vector3 offset) => Object.Require<ParticleSystem>().Shift(offset);
}
