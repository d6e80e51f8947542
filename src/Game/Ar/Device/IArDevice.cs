namespace MorvaneWorld.Ar;

public enum ArSessionState
{
    None,
    Unsupported,
    CheckingAvailability,
    NeedsInstall,
    Installing,
    Ready,
    Initializing,
    Tracking,
}

public enum NotTrackingReason
{
    None,
    Initializing,
    Relocalizing,
    InsufficientLight,
    InsufficientFeatures,
    ExcessiveMotion,
    Unsupported,
    CameraUnavailable,
}

/// <summary>A piece of floor. The same instance is updated as more of it becomes known.</summary>
public sealed class TrackedPlane
{
    /// <summary>Its centre.</summary>
    public Vector3 Position { get; set; }

    /// <summary>Along x and z, in metres.</summary>
    public Vector2 Size { get; set; }
}

/// <summary>What was measured in one camera frame; each estimate may be missing.</summary>
/// <param name="AverageBrightness">0 to 1.</param>
/// <param name="ColorTemperature">In kelvin.</param>
public readonly record struct ArFrame(float? AverageBrightness, float? ColorTemperature = null, Color? ColorCorrection = null);

/// <summary>All that the game needs of a device that tracks its surroundings. Events come on the main thread.</summary>
public interface IArDevice
{
    event Action<ArSessionState>? StateChanged;

    event Action? PlanesChanged;

    /// <summary>New feature points. The list is reused: read it at once.</summary>
    event Action<IReadOnlyList<Vector3>>? PointsChanged;

    event Action<ArFrame>? FrameReceived;

    ArSessionState State { get; }

    NotTrackingReason NotTrackingReason { get; }

    /// <summary>Whether planes and points are searched for.</summary>
    bool IsDetecting { get; set; }

    IReadOnlyList<TrackedPlane> Planes { get; }

    /// <summary>Of its camera, in the scene.</summary>
    (Vector3 Position, Quaternion Rotation) Pose { get; }

    /// <summary>Where its camera points, in degrees from north through east.</summary>
    float TrueHeading { get; }

    ArSessionState CheckAvailability();

    void Initialize();

    void Deinitialize();

    /// <summary>Forgets all planes and points, and starts over.</summary>
    void Reset();

    /// <summary>The nearest tracked plane that the ray hits within its borders.</summary>
    (TrackedPlane Plane, Vector3 Point)? Raycast(Ray ray);
}
