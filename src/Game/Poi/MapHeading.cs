using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>
/// Rotates the map camera towards the next quest step, both at the start of the game and after a quest: a point of the tracked quest, or
/// somebody who gives a quest. If there is none near the player, the game starts facing the nearest monster.
/// </summary>
public sealed class MapHeading(
    PoiRegistry registry, LocationModule location, CameraModule cameras, IStoryModule story, ISyncedTimeSource time, SignalBus signalBus)
    : IInitializable
{
    /// <summary>Degrees. Offset to the side, because the avatar would hide something straight ahead.</summary>
    private const float Aside = 15;

    /// <summary>Distance in metres within which a quest point can be seen.</summary>
    private const float InSight = 80;

    private bool hasCompletedQuest;

    /// <summary>In degrees: where the camera looks as soon as all windows are closed.</summary>
    public float Expected => NearestQuestPoint() is { } point ? HeadingTo(point) : cameras.GetCurrentRotation();

    public void Initialize()
    {
        signalBus.Subscribe<OnGameStarted>(OnStarted);
        signalBus.Subscribe<QuestCompletedSignal>(_ => hasCompletedQuest = true);
        signalBus.Subscribe<AllWindowsClosedSignal>(OnWindowsClosed);
    }

    /// <param name="within">Distance in metres.</param>
    public void FaceQuestPoint(float within = InSight)
    {
        if (NearestQuestPoint(within) is { } point)
            cameras.TurnTo(HeadingTo(point));
    }

    private void OnStarted()
    {
        if ((NearestQuestPoint() ?? NearestMonster()) is { } goal)
            cameras.LookAlong(HeadingTo(goal));
    }

    /// <summary>The new quest giver has been placed by the time the player closes the reward window.</summary>
    private void OnWindowsClosed()
    {
        if (hasCompletedQuest)
            FaceQuestPoint();
        hasCompletedQuest = false;
    }

    private IPoiInstance? NearestQuestPoint(float within = InSight) => Nearest(registry.Snapshot.Where(
        instance => instance is QuestPoiInstance { Activated: true, DisplayMode: PoiDisplayMode.Normal } point
            && point.IsQuestGiver == (story.TrackedQuestId < 0) && point.IsWithin(within, location.PlayerWorldSpaceLocation)));

    private IPoiInstance? NearestMonster() => Nearest(registry.Snapshot.Where(
        instance => instance is MonsterInstance && instance.ShouldBeInstantiated(location.PlayerWorldSpaceLocation, time.LinuxSeconds)));

    private IPoiInstance? Nearest(IEnumerable<IPoiInstance> instances) =>
        instances.MinBy(instance => Vector3.DistanceSquared(instance.Position, location.PlayerWorldSpaceLocation));

    private float HeadingTo(IPoiInstance instance)
    {
        var way = instance.Position - location.PlayerWorldSpaceLocation;
        return MathF.Atan2(way.X, way.Z) / Rotation.Radians - Aside;
    }
}
