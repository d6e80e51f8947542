/*
 * Moves the player's figure towards the latest target of LocationDataAnalyzer and animates it by
 * its speed. The constructor copies the avatar and subscribes to forced position updates, shifts
 * of the map's origin and the start of the game, at which PlayerCreated announces the figure. From
 * then on Tick does the work: it jumps or follows, turns the figure and lets the map move its
 * origin.
 */
using System.Numerics;
using MorvaneWorld.Core;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Animation;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.World;

namespace MorvaneWorld.Player;

/// <param name="Avatar">Somebody who walks by the animator's value "Speed".</param>
public sealed record PlayerFigureSettings(Template Avatar);

/// <summary>A plain wanderer who follows the player's place.</summary>
public class PlayerModule : IInitializable, ITickable
{
    private const float FollowTime = 1.1f;
    private const float TeleportDistance = 200;

    private readonly LocationDataAnalyzer location;
    private readonly IMapModule map;
    private readonly Animator? animator;
    /// <summary>
    /// Carried from tick to tick by Smooth.Follow, and set to zero by a jump so that no old
    /// momentum remains.
    /// </summary>
    private Vector3 velocity;
    private Vector3 lastChecked;

    public PlayerModule(PlayerFigureSettings settings, LocationDataAnalyzer location, IMapModule map, SignalBus signalBus)
    {
        (this.location, this.map) = (location, map);
        PlayerGameObject = settings.Avatar.Copy();
        PlayerGameObject.Tag = "Player";
        animator = PlayerGameObject.GetComponentInChildren<Animator>();
        location.ForceImmediatePositionUpdate += Jump;
        // The figure shifts by the same offset as the origin, so it keeps its place on the map.
        map.MapOriginChanged += offset => Transform.Position += offset;
        signalBus.Subscribe<OnGameStarted>(() => signalBus.SafeFire(new PlayerCreated(Transform)));
    }

    public bool HasPlayerGameObject => true;

    public SceneObject? PlayerGameObject { get; }

    public Transform Transform => PlayerGameObject!.Transform;

    public void Initialize()
    {
    }

    public void Tick()
    {
        if (!map.Initialized)
            return;
        var frameTime = Host.Current.Clock.FrameTime;
        var target = location.MostRecentTargetPosition;
        // A target 250 units away is reached at once, one 150 units away by gliding. After a jump
        // the position equals the target, so the call below has no distance left to cover.
        if (Vector3.Distance(target, Transform.Position) > TeleportDistance)
            Jump();
        Transform.Position = Smooth.Follow(Transform.Position, target, ref velocity, FollowTime, frameTime);
        var speed = velocity.Length();
        // Speeds below 0.15 count as standing. Turning needs more than 0.3, so at 0.2 the figure
        // walks but keeps its direction.
        animator?.SetFloat("Speed", speed < 0.15f ? 0 : speed);
        if (speed > 0.3f)
        {
            // Without the vertical part the figure stays upright when the target's height changes.
            var turn = Rotation.Look(velocity with { Y = 0 });
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, turn, Smooth.Share(0.5f, frameTime));
        }

        // Measures from the place of the last check, so the map is asked only after enough
        // movement and not at every tick.
        if (Vector3.Distance(Transform.Position, lastChecked) > MapModule.MAP_ORIGIN_CHECK_PRECISION)
        {
            lastChecked = Transform.Position;
            map.TryMoveFloatingOrigin(Transform.Position);
        }
    }

    private void Jump() => (Transform.Position, velocity) = (location.MostRecentTargetPosition, Vector3.Zero);
}
