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

/// <summary>A detected part of the floor. The instance is updated when more of it is detected.</summary>
public sealed class TrackedPlane
{
    /// <summary>The centre of the plane.</summary>
    public Vector3 Position { get; set; }

    /// <summary>Size along x and z, in metres.</summary>
    public Vector2 Size { get; set; }

    /// <summary>Whether a point, given by x and z, is on the plane or within this distance of it.</summary>
    public bool Reaches(Vector2 point, float margin) =>
        MathF.Abs(point.X - Position.X) <= Size.X / 2 + margin && MathF.Abs(point.Y - Position.Z) <= Size.Y / 2 + margin;
}

/// <summary>Light estimates of one camera frame. Each may be missing.</summary>
/// <param name="AverageBrightness">From 0 to 1.</param>
/// <param name="ColorTemperature">In kelvin.</param>
public readonly record struct ArFrame(float? AverageBrightness, float? ColorTemperature = null, Color? ColorCorrection = null);

/// <summary>A device that tracks its surroundings for AR. Events are raised on the main thread.</summary>
public interface IArDevice
{
    event Action<ArSessionState>? StateChanged;

    event Action? PlanesChanged;

    /// <summary>Raised for new feature points. The list is reused, so it must be read immediately.</summary>
    event Action<IReadOnlyList<Vector3>>? PointsChanged;

    event Action<ArFrame>? FrameReceived;

    ArSessionState State { get; }

    NotTrackingReason NotTrackingReason { get; }

    /// <summary>Whether planes and points are being detected.</summary>
    bool IsDetecting { get; set; }

    IReadOnlyList<TrackedPlane> Planes { get; }

    /// <summary>The camera's pose in the scene.</summary>
    (Vector3 Position, Quaternion Rotation) Pose { get; }

    /// <summary>The camera's compass heading, in degrees from north through east.</summary>
    float TrueHeading { get; }

    ArSessionState CheckAvailability();

    void Initialize();

    void Deinitialize();

    /// <summary>Discards all planes and points, and restarts detection.</summary>
    void Reset();

    /// <summary>Returns the nearest tracked plane that the ray hits, with the point.</summary>
    (TrackedPlane Plane, Vector3 Point)? Raycast(Ray ray);
}
