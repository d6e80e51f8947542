using MorvaneWorld.Player;

namespace MorvaneWorld.World;

/// <summary>Keeps shadows sharp around the avatar, and lowers houses that hide it.</summary>
public sealed class AvatarView : Component
{
    private const float MinShadowDistance = 70;
    private const float MaxShadowDistance = 620;

    private Transform? avatar;
    private Camera camera = null!;

    private void Construct(SignalBus signalBus) => signalBus.Subscribe<PlayerCreated>(player => avatar = player.Transform);

    protected override void OnCreated() => camera = Object.Require<Camera>();

    protected override void OnFollowPicture()
    {
        if (avatar is not { Object.IsDestroyed: false })
            return;
        var at = avatar.Position;
        var away = Vector3.Distance(at, Transform.Position);
        // More of the visible ground is behind the avatar than in front of it, as seen from the camera.
        var ahead = Transform.Forward with { Y = 0 };
        camera.Focus = at + ahead * away * 0.5f;
        Host.Current.RenderScene.Lighting.ShadowDistance = Math.Clamp(away * 2.4f, MinShadowDistance, MaxShadowDistance);
        var globals = Host.Current.RenderScene.Globals;
        globals.SetVector("_LastAvatar", globals.GetVector("_Avatar"));
        globals.SetVector("_Avatar", new Vector4(at, 1));
    }
}
