namespace MorvaneWorld.Engine.Cameras;

/// <summary>The pose and lens that a virtual camera requests.</summary>
public struct CameraState
{
    public Vector3 Position;
    public Quaternion Rotation;

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView;

    /// <summary>A temporary rotation for shakes. It is not carried over to the next frame.</summary>
    public Quaternion Jolt;

    public readonly Quaternion FinalRotation => Quaternion.Normalize(Rotation * Jolt);

    public static CameraState Mix(in CameraState from, in CameraState to, float t) => new()
    {
        Position = Vector3.Lerp(from.Position, to.Position, t),
        Rotation = Quaternion.Slerp(from.Rotation, to.Rotation, t),
        FieldOfView = float.Lerp(from.FieldOfView, to.FieldOfView, t),
        Jolt = Quaternion.Slerp(from.Jolt, to.Jolt, t),
    };
}
