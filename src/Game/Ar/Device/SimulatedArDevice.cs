/*
 * Simulates tracking without a camera. Initialize or Reset starts a short start-up phase, after
 * which Tick scans at fixed intervals. Each scan finds where the view centre meets the floor,
 * rates the tracking and, while detecting, reports points and lets GrowPlane and UpdatePatches
 * change the planes. Tick also moves the hand and sends a light frame based on the sun's altitude.
 * The main plane stays at index 0 of the list, and the code for the small patches depends on that.
 */
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Ar;

/// <summary>
/// A simulated phone in a paved yard, or a device without AR. Floor cells near the centre of the view are detected, and the plane grows
/// towards their bounding rectangle.
/// </summary>
public sealed class SimulatedArDevice : IArDevice, ITickable
{
    /// <summary>The compass heading of the scene's z axis.</summary>
    public const float SceneHeading = 70;

    private const float StartUpTime = 0.6f;
    private const float ScanInterval = 0.2f;
    private const float CellSize = 0.25f;
    private const float ScanRadius = 0.7f;
    private const float MaxScanDistance = 5;
    /// <summary>
    /// In degrees per second, compared with the hand's turn speed without its sign.
    /// </summary>
    private const float MaxTrackedTurn = 90;
    private const float DarkBelowAltitude = -6;
    private const int PointsPerScan = 5;

    /// <summary>Minimum diagonal at which a plane is reported.</summary>
    private const float MinPlaneSize = 1.6f;

    /// <summary>Speed at which each side of the plane grows, in metres per second.</summary>
    private const float Growth = 0.34f;
    private const float GrowthInDarkness = 0.22f;

    /// <summary>Number and side length of the small planes beside the largest one, which absorbs them.</summary>
    private const int MaxPatches = 2;
    private const float MinPatchSize = 0.4f;
    private const float MaxPatchSize = 0.9f;

    private const float DefaultPitch = 7;

    /// <summary>Moves the speaker up in the picture, so that the lines do not cover the hands.</summary>
    private const float DialoguePitch = 14;

    private readonly bool isSupported;
    private readonly SunPosition sunPosition;
    private readonly List<TrackedPlane> planes = [];
    private readonly List<Vector3> points = [];
    private SimulatedHand hand = new();
    /// <summary>
    /// Bounding rectangle of the cells seen so far, in x and z. It only grows until the next reset.
    /// </summary>
    private (Vector2 Min, Vector2 Max) known;
    /// <summary>
    /// The part of the known rectangle that the main plane covers. It grows inside it step by step.
    /// </summary>
    private (Vector2 Min, Vector2 Max) tracked;
    private bool hasSeenFloor;
    private float untilNextStep;
    private float actorPitch = DefaultPitch;

    public SimulatedArDevice(bool isSupported, SunPosition sunPosition, IPersistentDataController preferences, SignalBus signalBus)
    {
        this.isSupported = isSupported;
        this.sunPosition = sunPosition;
        // The stored answer is another device's if the game last ran with the other choice.
        if (preferences.GetKey<bool>(SettingsProperty.AR_AVAILABILITY, out var wasSupported) && wasSupported != isSupported)
            preferences.ClearKey(SettingsProperty.AR_AVAILABILITY);
        signalBus.Subscribe<EnviroMechanicStarted>(
            mechanic => actorPitch = mechanic.Type == EnviroMechanicType.Dialog ? DialoguePitch : DefaultPitch);
    }

    public event Action<ArSessionState>? StateChanged;

    public event Action? PlanesChanged;

    public event Action<IReadOnlyList<Vector3>>? PointsChanged;

    public event Action<ArFrame>? FrameReceived;

    public ArSessionState State { get; private set; } = ArSessionState.Ready;

    public NotTrackingReason NotTrackingReason { get; private set; }

    public bool IsDetecting { get; set; }

    public IReadOnlyList<TrackedPlane> Planes => planes;

    public (Vector3 Position, Quaternion Rotation) Pose => (SimulatedHand.Eye, hand.Orientation);

    public float TrueHeading => Angles.Wrap(SceneHeading + hand.Yaw);

    public ArSessionState CheckAvailability() => isSupported ? State : ArSessionState.Unsupported;

    /// <summary>
    /// A new hand also forgets the direction the player turned to, while Reset alone keeps the yaw.
    /// </summary>
    public void Initialize()
    {
        hand = new();
        Reset();
    }

    /// <summary>
    /// Ready comes before Initializing in the enum, so Tick does nothing until the next Initialize
    /// or Reset. PlanesChanged is not raised for the cleared list.
    /// </summary>
    public void Deinitialize()
    {
        planes.Clear();
        IsDetecting = false;
        Change(ArSessionState.Ready);
    }

    /// <summary>
    /// IsDetecting keeps its value, so the caller decides whether scans find anything afterwards.
    /// The old rectangles are replaced at the first scan of the floor, because hasSeenFloor is
    /// false again.
    /// </summary>
    public void Reset()
    {
        planes.Clear();
        hasSeenFloor = false;
        hand.PointAtFloor();
        untilNextStep = StartUpTime;
        NotTrackingReason = NotTrackingReason.Initializing;
        Change(ArSessionState.Initializing);
    }

    /// <summary>
    /// Planes all lie at height 0, so every plane that contains the hit is equally near and the
    /// first one will do.
    /// </summary>
    public (TrackedPlane Plane, Vector3 Point)? Raycast(Ray ray) =>
        ray.AtHeight(0) is { } hit && planes.Find(plane => plane.Reaches(new(hit.X, hit.Z), 0)) is { } plane ? (plane, hit) : null;

    public void Tick()
    {
        if (State < ArSessionState.Initializing)
            return;
        var seconds = Host.Current.Clock.UnscaledFrameTime;
        // While detecting, the idle hand sweeps over the floor. Once detection has stopped with a
        // plane found, the hand tilts to frame the actor instead.
        hand.Move(Host.Current.Input, seconds, isSearching: IsDetecting, !IsDetecting && planes.Count > 0 ? actorPitch : null);

        var altitude = sunPosition().X;
        // Frames are also sent during start-up, before the state becomes Tracking.
        FrameReceived?.Invoke(new(
            float.Lerp(0.08f, 0.8f, Smooth.Part(-10, 30, altitude)),
            altitude < DarkBelowAltitude ? 9000 : float.Lerp(3000, 6000, Smooth.Part(0, 30, altitude))));

        if ((untilNextStep -= seconds) > 0)
            return;
        // The remainder is dropped, so a long frame causes one scan and not several.
        untilNextStep = ScanInterval;
        Change(ArSessionState.Tracking);
        // Scans run even while detection is off, because they also update NotTrackingReason.
        Scan(isDark: altitude < DarkBelowAltitude);
    }

    private void Change(ArSessionState state)
    {
        if (state == State)
            return;
        // Stored before the event, so that handlers which read State see the new value.
        State = state;
        StateChanged?.Invoke(state);
    }

    private void Scan(bool isDark)
    {
        var aim = new Ray(SimulatedHand.Eye, Vector3.Transform(Vector3.UnitZ, hand.Orientation)).AtHeight(0);
        // The first matching reason wins, so fast motion hides a missing floor, and darkness is
        // reported only when the aim is usable. The eye is above the origin at 1.5 m, so the 5 m
        // limit is reached at a pitch of about 17 degrees.
        NotTrackingReason = MathF.Abs(hand.TurnSpeed) > MaxTrackedTurn ? NotTrackingReason.ExcessiveMotion
            : aim is not { } floor || floor.Length() > MaxScanDistance ? NotTrackingReason.InsufficientFeatures
            : isDark ? NotTrackingReason.InsufficientLight
            : NotTrackingReason.None;

        // Darkness only slows detection down, because players often play at night.
        if (!IsDetecting || NotTrackingReason is not (NotTrackingReason.None or NotTrackingReason.InsufficientLight))
            return;
        // Without a hit on the floor the reason is ExcessiveMotion or InsufficientFeatures, and
        // the method has returned, so aim has a value here.
        ReportPoints(aim!.Value);
        GrowPlane(new(aim.Value.X, aim.Value.Z), (isDark ? GrowthInDarkness : Growth) * ScanInterval);
    }

    private void ReportPoints(Vector3 aim)
    {
        var chance = Host.Current.Chance;
        points.Clear();
        for (var i = 0; i < PointsPerScan; i++)
            points.Add(aim + Angles.Direction(chance.Range(0f, 360f)) * chance.Range(0f, 2 * ScanRadius));
        PointsChanged?.Invoke(points);
    }

    /// <summary>
    /// Each side moves outwards by one step per scan, 0.068 m in daylight. With a steady aim the
    /// diagonal is 1.54 m after 8 scans and 1.73 m after 9, so the ninth scan is the first to
    /// report a plane. The known rectangle then has sides of at most 1.5 m, a diagonal of about 2.1
    /// m, so the view must move before PlaneDetection accepts the plane.
    /// </summary>
    private void GrowPlane(Vector2 aim, float step)
    {
        var min = ToCell(aim - new Vector2(ScanRadius));
        var max = ToCell(aim + new Vector2(ScanRadius));
        if (!hasSeenFloor)
        {
            hasSeenFloor = true;
            known = (min, max);
            tracked = (aim, aim);
        }

        known = (Vector2.Min(known.Min, min), Vector2.Max(known.Max, max));
        tracked = (Vector2.Max(known.Min, tracked.Min - new Vector2(step)), Vector2.Min(known.Max, tracked.Max + new Vector2(step)));
        if (Vector2.Distance(tracked.Min, tracked.Max) < MinPlaneSize)
            return;
        // The same instance is updated from here on, so views keyed by it stay valid.
        if (planes.Count == 0)
            planes.Add(new());
        var center = (tracked.Min + tracked.Max) / 2;
        planes[0].Position = new(center.X, 0, center.Y);
        planes[0].Size = tracked.Max - tracked.Min;
        UpdatePatches(aim);
        PlanesChanged?.Invoke();
    }

    private void UpdatePatches(Vector2 aim)
    {
        // A patch is absorbed once its centre is on the main plane or within 0.45 m of it.
        planes.RemoveAll(patch => patch != planes[0] && planes[0].Reaches(new(patch.Position.X, patch.Position.Z), MaxPatchSize / 2));
        var chance = Host.Current.Chance;
        var offset = Angles.Direction(chance.Range(0f, 360f)) * chance.Range(ScanRadius, 3 * ScanRadius);
        var center = aim + new Vector2(offset.X, offset.Z);
        // The main plane counts too, so two patches beside it are the limit. A rejected place is
        // not retried until the next scan.
        if (planes.Count > MaxPatches || planes.Exists(plane => plane.Reaches(center, MaxPatchSize)))
            return;
        // The diagonal stays below 1.3 m, so a patch is always smaller than the main plane, which
        // has at least 1.6 m.
        var size = new Vector2(chance.Range(MinPatchSize, MaxPatchSize), chance.Range(MinPatchSize, MaxPatchSize));
        planes.Add(new() { Position = new(center.X, 0, center.Y), Size = size });
    }

    /// <summary>
    /// Rounds to the nearest multiple of 0.25 m: 2.3 becomes 2.25.
    /// </summary>
    private static Vector2 ToCell(Vector2 point) => Vector2.Round(point / CellSize) * CellSize;
}
