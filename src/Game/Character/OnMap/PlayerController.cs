/*
 * Keeps the map avatar in step with the positions that a location analyzer supplies. After the
 * initialize signal, and once a location and a map exist, Tick reports walked distance, moves the
 * avatar, and then either turns it along its way or lets the gyroscope steer it in place. The
 * distance counters are raised at the end of a Tick and read early in the next. Signal handlers
 * cover jumps, visibility and standing up after a defeat. They are subscribed in the constructor,
 * so the controller must exist before the initialize signal is fired.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Character;

/// <summary>
/// Moves the avatar to the player's position: faster for larger gaps, and by teleport beyond a distance. Reports the distance walked to
/// the game and, less often, to the server.
/// </summary>
public sealed class PlayerController : ITickable
{
    private const float CLIENT_MIN_DISTANCE_SYNCHRONIZE_VALUE = 100;
    private const float SERVER_MIN_DISTANCE_SYNCHRONIZE_VALUE = 100;
    private const float SERVER_MIN_TIME_SYNCHRONIZE_VALUE = 5;

    private readonly Animator animator;
    private readonly Transform transform;
    private readonly SceneObject rendererObject;
    private readonly SceneObject sensesIndicator;
    private readonly PlayerRangeIndicator rangeIndicator;
    private readonly IClientWorker clientWorker;
    private readonly LocationModule locationModule;
    private readonly LocationDataAnalyzer analyzer;
    private readonly IGyroscopeSensor gyroscope;
    private readonly IPlayerOutfit player;
    private readonly PlayerSettings settings;
    private readonly PlayerSkeletonController skeleton;
    private readonly PlayerAnimationHandler animationHandler;
    private readonly IMapModule map;
    private readonly CameraModule cameras;
    private readonly SignalBus signalBus;
    private bool isPlaced;
    /// <summary>
    /// Kept so that closing the combat preparation camera does not bring the renderers back while
    /// senses are on.
    /// </summary>
    private bool isInSenses;
    /// <summary>
    /// Remembers a defeat until the map is next shown, which triggers the animation and clears the
    /// flag.
    /// </summary>
    private bool standUp;
    private Vector3 originCheckedAt;
    private float clientWalkedDistance;
    private float serverWalkedDistance;
    private double lastServerDistanceTraveledRequestTime;

    public PlayerController(
        [Id(PlayerIds.Animator)] Animator animator,
        [Id(PlayerIds.PlayerObject)] SceneObject playerObject,
        [Id(PlayerIds.RendererObject)] SceneObject rendererObject,
        [Id(PlayerIds.MorvaneSensesIndicator)] SceneObject sensesIndicator,
        [Id(PlayerIds.MapRangeIndicator)] PlayerRangeIndicator rangeIndicator,
        IClientWorker clientWorker,
        LocationModule locationModule,
        LocationDataAnalyzer analyzer,
        IGyroscopeSensor gyroscope,
        IPlayerOutfit player,
        PlayerSettings settings,
        PlayerSkeletonController skeleton,
        PlayerAnimationHandler animationHandler,
        SignalBus signalBus,
        IMapModule map,
        CameraModule cameras)
    {
        this.animator = animator;
        transform = playerObject.Transform;
        this.rendererObject = rendererObject;
        this.sensesIndicator = sensesIndicator;
        this.rangeIndicator = rangeIndicator;
        this.clientWorker = clientWorker;
        this.locationModule = locationModule;
        this.analyzer = analyzer;
        this.gyroscope = gyroscope;
        this.player = player;
        this.settings = settings;
        this.skeleton = skeleton;
        this.animationHandler = animationHandler;
        this.signalBus = signalBus;
        this.map = map;
        this.cameras = cameras;

        map.AddNormalMapGameObject(playerObject);
        // Moves the avatar along with the map, so that it keeps its place relative to the map when
        // the origin changes.
        map.MapOriginChanged += offset => transform.Position += offset;
        analyzer.ForceImmediatePositionUpdate += OnForceImmediatePositionUpdate;
        signalBus.Subscribe<InitializePlayerControllerSignal>(Initialize);
        signalBus.Subscribe<OnGameStarted>(OnGameStarted);
        signalBus.Subscribe<PlayerGenderChangedSignal>(change => ApplyAnimations(change.Gender));
        signalBus.Subscribe<MorvaneSensesToggledSignal>(OnSensesToggled);
        signalBus.Subscribe<ToggleCombatPreparationCameraSignal>(OnPreparationCamera);
        signalBus.Subscribe<PlayerDefeated>(() => standUp = true);
    }

    public bool Initialized { get; private set; }

    public void Tick()
    {
        if (!Initialized || !TryPlace())
            return;
        var globals = Host.Current.RenderScene.Globals;
        // Written before Move and before the exit below, so shaders get the position from the
        // start of the frame, even while the avatar is getting up.
        globals.Set(ShaderHashes.PlayerPosX, new(transform.Position.X, 0, 0, 0));
        globals.Set(ShaderHashes.PlayerPosZ, new(transform.Position.Z, 0, 0, 0));
        // While getting up, the avatar neither moves nor reports, and the counters keep their
        // values.
        if (animator.GetState().Is("StandUp"))
            return;
        ReportDistance();

        var previous = transform.Position;
        Move(previous);
        // IsStanding does more than test: when the average position is reached, it asks the
        // analyzer to go on to the next point. It must therefore run after Move and once per
        // frame, and a successful advance makes this frame count as walking.
        if (IsStanding())
            Stand();
        else
            Walk();

        var walked = Vector3.Distance(previous, transform.Position);
        clientWalkedDistance += walked;
        serverWalkedDistance += walked;
        // Not the distance walked: a jump to another place happens between two frames.
        if (Vector3.Distance(originCheckedAt, transform.Position) <= MapModule.MAP_ORIGIN_CHECK_PRECISION)
            return;
        map.TryMoveFloatingOrigin(transform.Position);
        // Read again after the call, because a moved origin changes the position through the
        // MapOriginChanged handler.
        originCheckedAt = transform.Position;
    }

    public void ToggleMorvaneSensesIndicator(bool isVisible) => sensesIndicator.ActiveSelf = isVisible;

    public void TogglePlayerRenderers(bool isVisible) => rendererObject.ActiveSelf = isVisible;

    private void Initialize()
    {
        ToggleMorvaneSensesIndicator(false);
        clientWalkedDistance = serverWalkedDistance = 0;
        // PlayerAnimationHandler refuses to mount or dismount while this flag is set, so it has to
        // start cleared.
        animator.SetBool(AnimatorHashes.PreventSwitching, false);
        signalBus.Fire(new InitializePlayerCustomizationSignal());
        // Subscribed here and not in the constructor, so that showing the map before
        // initialization does not move the avatar.
        signalBus.Subscribe<ShowMap>(OnShowMap);
        Initialized = true;
    }

    private void OnGameStarted()
    {
        signalBus.SafeFire(new PlayerCreated(transform));
        ApplyAnimations(player.Gender);
    }

    /// <summary>
    /// Does nothing before Initialize has run, and such a call is dropped, not queued.
    /// OnGameStarted or a later gender change has to apply the animator.
    /// </summary>
    private void ApplyAnimations(Gender gender)
    {
        if (Initialized)
            skeleton.ApplyAnimatorOverride(gender == Gender.Female ? settings.FemaleAnimator : settings.MaleAnimator);
    }

    /// <summary>Places the avatar once map and location are available. The distance does not count as walked.</summary>
    private bool TryPlace()
    {
        // Serves two cases: true for an avatar that is already placed, and false while data is
        // missing, which makes Tick try again in the next frame.
        if (isPlaced || !locationModule.LocationInitialized || map.MapsService is null)
            return isPlaced;
        analyzer.SetTargetPositionWithoutSmoothing(locationModule.PlayerLocation);
        return isPlaced = true;
    }

    private void ReportDistance()
    {
        if (clientWalkedDistance >= CLIENT_MIN_DISTANCE_SYNCHRONIZE_VALUE)
        {
            // The whole counter is cleared after rounding, so 100.4 is reported as 100 and the
            // remaining 0.4 is dropped.
            var distance = (int)MathF.Round(clientWalkedDistance);
            clientWalkedDistance = 0;
            signalBus.SafeFire(new DistanceWalkedSignal(distance));
        }

        var now = Host.Current.Clock.GameTime;
        // Both limits must be met, and the distance keeps adding up until then. If 100 is reached
        // 3 after the last request, nothing is sent yet; at 5 the full sum, say 160, goes out in
        // one request.
        if (serverWalkedDistance < SERVER_MIN_DISTANCE_SYNCHRONIZE_VALUE
            || now - lastServerDistanceTraveledRequestTime < SERVER_MIN_TIME_SYNCHRONIZE_VALUE)
            return;
        clientWorker.Send(new DistanceTraveledRequest((int)MathF.Round(serverWalkedDistance)));
        lastServerDistanceTraveledRequestTime = now;
        serverWalkedDistance = 0;
    }

    private void Move(Vector3 from)
    {
        var target = analyzer.MostRecentTargetPosition;
        var distance = Vector3.Distance(from, target);
        // Too far to walk. The target is reset before the average is read, so the avatar lands on
        // the current location and not on a mean that includes older points.
        if (distance > settings.MinDistanceToTeleportOnTap)
        {
            analyzer.SetTargetPositionWithoutSmoothing(locationModule.PlayerLocation);
            transform.Position = analyzer.AverageTargetPosition;
            return;
        }

        var pace = analyzer.DistanceBetweenClosestToPlayerPoints;
        // With a pace of 0 the power below would be 1 whatever the gap, so the gap itself stands
        // in for the spacing of the points.
        if (pace == 0)
            pace = distance;
        var frameTime = Host.Current.Clock.FrameTime;
        // The step grows with the gap to the latest position and, for a factor above 1, shrinks as
        // the points lie further apart. With factor 2, scalar 0, pace 3, distance 16, frame time
        // 0.02 and fill 1 it is 16 * 0.02 / 8 = 0.04.
        var step = distance * frameTime * analyzer.BufferFill
            / (MathF.Pow(settings.TowardsMovementPowerFactor, pace) - settings.TowardsMovementScalar);
        // The minimum is given per frame at 60 frames per second, and the product with 60 and the
        // frame time keeps the speed equal at other rates: 0.05 stays 0.05 at 60 and becomes 0.1
        // at 30. It lets the avatar arrive although the step shrinks with the gap.
        var minStep = gyroscope.ForwardSpeed > 0 ? settings.MinStep : settings.MinFinishStep;
        transform.Position = Towards(from, analyzer.AverageTargetPosition, MathF.Max(minStep * 60 * frameTime, step));
    }

    /// <summary>Whether the avatar has reached both the average and the latest position, and no position is queued.</summary>
    private bool IsStanding() =>
        Vector3.Distance(transform.Position, analyzer.AverageTargetPosition) <= settings.MinDistanceStop
        && !analyzer.TryToMoveToTheNextPoint()
        && Vector3.Distance(transform.Position, analyzer.MostRecentTargetPosition) <= settings.MinDistanceStop;

    private void Walk()
    {
        var direction = (analyzer.AverageTargetPosition - transform.Position) with { Y = 0 };
        // The camera takes precedence over the direction of travel. A direction shorter than 0.001
        // is ignored, since it gives no usable heading and would make the avatar twitch on
        // arrival.
        if (!TurnAlongCamera() && direction.LengthSquared() > 1e-6f)
            transform.Rotation = Turn(transform.Forward, direction, Host.Current.Clock.FrameTime * settings.RotationSpeedFactor);
        // Measured to the latest position, not the average, so the animation speeds up as soon as
        // the avatar falls behind.
        var ahead = Vector3.Distance(transform.Position, analyzer.MostRecentTargetPosition);
        animationHandler.UpdateAnimationSpeed(ahead * settings.AnimationSpeedFactor / analyzer.MinRecentDestinationDataBufferSize);
    }

    private void Stand()
    {
        // Capped at 1, so device movement alone gives a limited speed while no new position
        // arrives.
        animationHandler.UpdateAnimationSpeed(MathF.Min(gyroscope.ForwardSpeed * settings.GyroAccelerationMultiplier, 1));
        // Just the turn about the vertical axis is kept; tilting the device must not tilt the
        // avatar.
        if (!TurnAlongCamera())
            transform.EulerAngles = new(0, (transform.Rotation * gyroscope.GetRotationDifference()).ToEuler().Y, 0);
    }

    /// <summary>
    /// Both tests and acts: true means that the avatar has been turned to the camera's angle, and
    /// callers must then leave the rotation alone.
    /// </summary>
    private bool TurnAlongCamera()
    {
        if (cameras is not { Initialized: true, CurrentMode: CameraModule.Mode.Gyroscope })
            return false;
        transform.EulerAngles = new(0, cameras.GetCurrentRotation(), 0);
        return true;
    }

    private void OnShowMap()
    {
        // Catches up at once with positions that arrived while the map was not shown, instead of
        // walking there in view.
        transform.Position = analyzer.AverageTargetPosition;
        if (!standUp)
            return;
        animator.SetTrigger(AnimatorHashes.StandUp);
        standUp = false;
    }

    private void OnForceImmediatePositionUpdate()
    {
        transform.Position = analyzer.MostRecentTargetPosition;
        // After a jump the old speed means nothing, so the avatar starts on foot and a pending
        // mount is cancelled.
        animationHandler.ForceLocomotionMode(horseActive: false);
    }

    private void OnSensesToggled(MorvaneSensesToggledSignal senses)
    {
        isInSenses = senses.IsEnabled;
        rangeIndicator.Toggle(!isInSenses);
        TogglePlayerRenderers(!isInSenses);
        ToggleMorvaneSensesIndicator(isInSenses);
    }

    /// <summary>Hidden because the avatar could be between that camera and the monster.</summary>
    private void OnPreparationCamera(ToggleCombatPreparationCameraSignal camera) => TogglePlayerRenderers(!camera.IsEnabled && !isInSenses);

    /// <summary>
    /// Returns the target itself once it is within one step, which prevents overshooting and, for
    /// equal points, a division by zero. From 0 to 10, a step of 3 gives 3 and a step of 12 gives
    /// 10.
    /// </summary>
    private static Vector3 Towards(Vector3 from, Vector3 to, float step)
    {
        var distance = Vector3.Distance(from, to);
        return distance <= step ? to : from + (to - from) / distance * step;
    }

    /// <summary>
    /// Turns about the vertical axis by at most the given angle, which is converted to degrees
    /// first. From heading 10 towards 90 with a limit of 5 the result is 15. Heading is 0 along Z
    /// and 90 along X.
    /// </summary>
    private static Quaternion Turn(Vector3 forward, Vector3 direction, float radians)
    {
        var from = Heading(forward);
        var to = Heading(direction);
        var most = radians / Rotation.Radians;
        return Rotation.Euler(0, from + Math.Clamp(Angles.Difference(from, to), -most, most), 0);

        static float Heading(Vector3 way) => MathF.Atan2(way.X, way.Z) / Rotation.Radians;
    }
}
