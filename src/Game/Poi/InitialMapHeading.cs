using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Platform;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>Rotates the map camera towards the nearest monster when the game starts.</summary>
public sealed class InitialMapHeading(
    PoiRegistry registry, LocationModule location, CameraModule cameras, ISyncedTimeSource time, SignalBus signalBus) : IInitializable
{
    /// <summary>Degrees. Offset to the side, because the avatar would hide a monster straight ahead.</summary>
    private const float Aside = 15;

    public void Initialize() => signalBus.Subscribe<OnGameStarted>(TurnCamera);

    private void TurnCamera()
    {
        var player = location.PlayerWorldSpaceLocation;
        var nearest =
            registry.Snapshot.Where(instance => instance is MonsterInstance && instance.ShouldBeInstantiated(player, time.LinuxSeconds))
            .MinBy(monster => Vector3.DistanceSquared(monster.Position, player));
        if (nearest?.Position - player is { } way)
            cameras.LookAlong(MathF.Atan2(way.X, way.Z) / Rotation.Radians - Aside);
    }
}
