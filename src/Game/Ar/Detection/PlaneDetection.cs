/*
 * Connects the AR device with the signal bus. While enabled, it copies the device's pose to the
 * camera and turns device events into signals; in the other direction, signals to resume, pause or
 * reset detection become calls on the device. The first resume shows the tutorial instead of
 * detecting, and the next one starts the search. Once a plane is large enough, detection is paused
 * and the plane is announced as selected.
 */
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Ar;

/// <summary>Moves the AR camera with the device, and checks the tracked planes until one is large enough.</summary>
public sealed class PlaneDetection : Component
{
    public const string AR_TUTORIAL_DATA_CONTROLLER_KEY = "AR_TUTORIAL";

    /// <summary>Minimum diagonal of a usable plane, in metres.</summary>
    private const float MinimalPlaneSize = 3;

    [Inject] private IArDevice device = null!;
    [Inject] private IPersistentDataController preferences = null!;
    [Inject] private SignalBus signalBus = null!;
    /// <summary>
    /// Never set back, so this component announces the session at most once, even after a reset.
    /// </summary>
    private bool isSessionInitialized;

    public required Camera SceneCamera { get; init; }

    public bool IsDetecting => device.IsDetecting;

    protected override void OnEnabled()
    {
        device.FrameReceived += OnFrameReceived;
        device.StateChanged += OnStateChanged;
        device.PlanesChanged += OnPlanesChanged;
        device.PointsChanged += OnPointsChanged;
        // The camera takes the device's pose first, so that receivers of ARSceneLoaded do not get
        // it at its initial place.
        FollowDevice();
        signalBus.SafeFire(new ARSceneLoaded(SceneCamera));
    }

    protected override void OnUpdate() => FollowDevice();

    protected override void OnDisabled()
    {
        device.FrameReceived -= OnFrameReceived;
        device.StateChanged -= OnStateChanged;
        device.PlanesChanged -= OnPlanesChanged;
        device.PointsChanged -= OnPointsChanged;
        signalBus.SafeFire(new ARSceneUnloaded());
    }

    private void Construct()
    {
        signalBus.Subscribe<ResumeDetectionSignal>(OnResumeDetection);
        signalBus.Subscribe<PauseDetectionSignal>(() => device.IsDetecting = false);
        signalBus.Subscribe<ResetDetectionSignal>(() =>
        {
            device.Reset();
            OnResumeDetection();
        });
    }

    private void FollowDevice() => (SceneCamera.Transform.Position, SceneCamera.Transform.Rotation) = device.Pose;

    private void OnFrameReceived(ArFrame frame) => AnnounceSession();

    private void AnnounceSession()
    {
        if (isSessionInitialized)
            return;
        isSessionInitialized = true;
        signalBus.SafeFire(new ArSessionInitialized());
    }

    private void OnResumeDetection()
    {
        // The key is saved before the tutorial is shown, so the resume that follows it takes this
        // branch.
        if (preferences.HasKey(AR_TUTORIAL_DATA_CONTROLLER_KEY))
        {
            device.IsDetecting = true;
            signalBus.SafeFire(new StartDetectionSignal());
            return;
        }

        // Closing the tutorial resumes detection, so it must be shown even without a camera frame.
        preferences.SaveKey(AR_TUTORIAL_DATA_CONTROLLER_KEY, "1");
        signalBus.SafeFire(new ArTutorialShow());
        AnnounceSession();
    }

    private void OnStateChanged(ArSessionState state)
    {
        // A resume fires the same signal, so subscribers can receive it more than once per search.
        if (state == ArSessionState.Tracking)
            signalBus.SafeFire(new StartDetectionSignal());
    }

    private void OnPlanesChanged()
    {
        // Of planes with equal size the last one is used.
        var biggest = device.Planes.Reverse().MaxBy(plane => plane.Size.LengthSquared());
        // Both sides are squared, so no root is needed: 2.2 by 2.2 m gives 9.68 and is enough, 2
        // by 2 m gives 8 and is not. Exactly 9 is still too small.
        if (biggest is null || biggest.Size.LengthSquared() <= MinimalPlaneSize * MinimalPlaneSize)
        {
            signalBus.SafeFire(new PlaneFoundSignal(biggest));
            return;
        }

        // The handler in Construct answers this signal by clearing device.IsDetecting. It is fired
        // before the selection, which ends the search.
        signalBus.SafeFire(new PauseDetectionSignal());
        signalBus.SafeFire(new PlaneFoundSignal(biggest));
        signalBus.SafeFire(new SelectedPlaneSignal(biggest));
    }

    private void OnPointsChanged(IReadOnlyList<Vector3> points)
    {
        if (points.Count > 0)
            signalBus.SafeFire(new PointsUpdatedSignal(points));
    }
}
