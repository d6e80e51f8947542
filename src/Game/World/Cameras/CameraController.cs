using MorvaneWorld.Poi;

namespace MorvaneWorld.World;

/// <summary>
/// Smoothly rotates and zooms a camera rig around the player. Zooming out is slowed down beyond a threshold. When released the view returns
/// to it, and when held at the maximum it activates the senses.
/// </summary>
public sealed class CameraController : Component
{
    public enum RotationMode
    {
        /// <summary>Relative rotation.</summary>
        Indirect = 0,

        /// <summary>Absolute heading.</summary>
        Direct = 1,
    }

    private const float SpringBackSpeed = 4;

    [Inject] private CameraModuleSettings settings = null!;
    [Inject] private SignalBus signalBus = null!;
    private FreeLookCamera rig = null!;
    private float targetRotation;
    private float targetZoom;
    private bool canPassThreshold;
    private bool reset;
    private bool sentSensesSignal;
    private float rotationSpeed;
    private float zoomSpeed;
    private float resetValue;
    private double resetTime;
    private double thresholdReachedTime;
    private RotationMode rotationMode;

    public bool CanBeZoomed { get; set; }

    /// <summary>The value that the zoom is approaching.</summary>
    public float TargetZoom => targetZoom;

    /// <summary>Set to true to return a view that was zoomed out too far to the threshold.</summary>
    public bool Reset
    {
        get => reset;
        set
        {
            reset = value;
            if (value)
            {
                resetTime = Now;
                resetValue = targetZoom;
            }
        }
    }

    private static double Now => Host.Current.Clock.GameTime;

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

    public void SetRotationInstantly(float heading)
    {
        targetRotation = Angles.Wrap(heading);
        rig.Heading = targetRotation;
    }

    public void WrapRotation0360() => targetRotation = Angles.Wrap(targetRotation);

    /// <param name="overdragBoost">Reduces the slowdown beyond the threshold.</param>
    /// <param name="isNewMovement">If not, as within a swipe, the zoom stops at the threshold unless the movement began there.</param>
    public void Zoom(float value, float overdragBoost = 1, bool isNewMovement = true)
    {
        reset = false;
        if (isNewMovement)
            canPassThreshold = targetZoom >= settings.OverdragThreshold;
        if (targetZoom >= settings.OverdragThreshold)
            value *= settings.OverdragMultiplier * overdragBoost;
        else if (targetZoom + value > settings.OverdragThreshold)
            thresholdReachedTime = Now;
        SetZoom(isNewMovement || canPassThreshold ? targetZoom + value : MathF.Min(targetZoom + value, settings.OverdragThreshold));
        if (value != 0)
            HoldZoom();
    }

    /// <summary>Activates the senses if the zoom was held at the maximum for long enough.</summary>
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

    /// <summary>Null keeps the rig's position and rotation.</summary>
    public void SetLookAt(Transform? target) => rig.LookAt = target;

    /// <summary>Called when the world's origin has moved.</summary>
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
        targetZoom = settings.StartingZoom;
        rig.Zoom = targetZoom;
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
