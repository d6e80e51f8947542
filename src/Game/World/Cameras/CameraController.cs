using MorvaneWorld.Poi;

namespace MorvaneWorld.World;

/// <summary>
/// Turns and zooms a rig that orbits the player, softly. Beyond a threshold zooming out is slowed down; let go, the view
/// springs back, and held at the very end it opens the player's senses.
/// </summary>
public sealed class CameraController : Component
{
    public enum RotationMode
    {
        /// <summary>By so many degrees.</summary>
        Indirect = 0,

        /// <summary>To a heading.</summary>
        Direct = 1,
    }

    private const float SpringBackSpeed = 4;

    private CameraModuleSettings settings = null!;
    private SignalBus signalBus = null!;
    private FreeLookCamera rig = null!;
    private float targetRotation;
    private float targetZoom;
    private bool reset;
    private bool sentSensesSignal;
    private float rotationSpeed;
    private float zoomSpeed;
    private float resetValue;
    private double resetTime;
    private double thresholdReachedTime;
    private RotationMode rotationMode;

    public bool CanBeZoomed { get; set; }

    /// <summary>Where the zoom is on its way to.</summary>
    public float TargetZoom => targetZoom;

    /// <summary>Lets a view that was zoomed out too far spring back.</summary>
    public bool Reset
    {
        get => reset;
        set
        {
            reset = value;
            if (value)
                (resetTime, resetValue) = (Now, targetZoom);
        }
    }

    private static double Now => Host.Current.Clock.GameTime;

    private void Construct(CameraModuleSettings moduleSettings, SignalBus bus) => (settings, signalBus) = (moduleSettings, bus);

    public float GetXAxisValue() => rig.Heading;

    public void Rotate(float value)
    {
        targetRotation += value;
        rotationMode = RotationMode.Indirect;
    }

    public void SetRotation(float heading)
    {
        targetRotation = Angles.Wrap(heading);
        rotationMode = RotationMode.Direct;
    }

    public void SetRotationInstantly(float heading) => rig.Heading = targetRotation = Angles.Wrap(heading);

    public void WrapRotation0360() => targetRotation = Angles.Wrap(targetRotation);

    /// <param name="overdragBoost">Lessens the slowing beyond the threshold.</param>
    public void Zoom(float value, float overdragBoost = 1)
    {
        reset = false;
        if (targetZoom >= settings.OverdragThreshold)
            value *= settings.OverdragMultiplier * overdragBoost;
        else if (targetZoom + value > settings.OverdragThreshold)
            thresholdReachedTime = Now;
        SetZoom(targetZoom + value);
        if (value != 0)
            HoldZoom();
    }

    /// <summary>Held at the very end for long enough, the zoom asks for senses mode.</summary>
    public void HoldZoom()
    {
        if (Now - thresholdReachedTime > settings.OverdragDelay && !sentSensesSignal && targetZoom >= 1)
            signalBus.SafeFire(new MedallionPressedSignal(true));
    }

    public void SetZoom(float value) => targetZoom = Math.Clamp(value, 0, 1);

    public void SetZoomInstantly(float value)
    {
        SetZoom(value);
        rig.Zoom = targetZoom;
    }

    public void SetTarget(Transform? target) => rig.Follow = rig.LookAt = target;

    /// <summary>Without one the rig keeps its place and turn.</summary>
    public void SetLookAt(Transform? target) => rig.LookAt = target;

    /// <summary>The world has moved under the rig.</summary>
    public void TargetMoved(System.Numerics.Vector3 offset)
    {
        rig.Transform.Position += offset;
        rig.TargetMoved(offset);
    }

    public void SetActive(bool active)
    {
        sentSensesSignal = false;
        Object.ActiveSelf = active;
    }

    protected override void OnCreated()
    {
        signalBus.Subscribe<MedallionPressAcceptedSignal>(() => sentSensesSignal = true);
        rig = Object.Require<FreeLookCamera>();
        rig.Zoom = targetZoom = settings.StartingZoom;
        targetRotation = rig.Heading;
    }

    protected override void OnUpdate()
    {
        var frameTime = Host.Current.Clock.FrameTime;
        if (reset && targetZoom > settings.OverdragThreshold)
            targetZoom = float.Lerp(resetValue, settings.OverdragThreshold, MathF.Min((float)(Now - resetTime) * SpringBackSpeed, 1));
        rig.Zoom = Smooth.Follow(rig.Zoom, targetZoom, ref zoomSpeed, settings.ZoomDampingSpeed, frameTime);
        var damping = rotationMode switch
        {
            RotationMode.Direct => settings.DirectDampingSpeed,
            RotationMode.Indirect => settings.IndirectDampingSpeed,
            _ => throw new ArgumentOutOfRangeException(nameof(rotationMode), rotationMode, null),
        };
        rig.Heading = Smooth.FollowAngle(rig.Heading, targetRotation, ref rotationSpeed, damping, frameTime);
    }
}
