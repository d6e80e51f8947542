namespace MorvaneWorld.Engine.Cameras;

/// <summary>
/// A candidate view for a <see cref="CameraBrain"/>: the pose of this object, rotated by its aim stage, then modified by extensions and
/// noise. Among enabled cameras of equal priority the one enabled last is live.
/// </summary>
public class VirtualCamera : Component
{
    private CameraState state;

    public Transform? LookAt { get; set; }

    public float FieldOfView { get; set; } = 60f;

    /// <summary>The enabled camera with the highest priority is live.</summary>
    public int Priority { get; set; }

    /// <summary>Duration of the blend to this camera, in seconds. Null for the duration that the brain uses.</summary>
    public float? BlendTime { get; set; }

    /// <summary>Turns this object towards <see cref="LookAt"/>. Without it the object keeps its rotation.</summary>
    public Composer? Aim { get; set; }

    public NoiseProfile? Noise { get; set; }

    public float NoiseAmplitude { get; set; } = 1f;

    public ref readonly CameraState State => ref state;

    /// <summary>A sequence number assigned when the camera is enabled.</summary>
    internal int EnabledAt { get; private set; }

    /// <summary>Shifts cached positions after the world's origin has moved, without a blend.</summary>
    public void TargetMoved(Vector3 offset) => state.Position += offset;

    protected internal override void OnEnabled()
    {
        EnabledAt = Identity.Next();
        Refresh(0f);
        Host.Current.Cameras.Add(this);
    }

    protected internal override void OnDisabled() => Host.Current.Cameras.Remove(this);

    /// <summary>Moves this object, for cameras that follow something.</summary>
    protected virtual void MoveBody(float frameTime)
    {
    }

    internal virtual void Refresh(float frameTime)
    {
        MoveBody(frameTime);
        state.Position = Transform.Position;
        state.Rotation = Transform.Rotation;
        state.FieldOfView = FieldOfView;
        state.Jolt = Quaternion.Identity;
        for (var i = 0; i < Object.Components.Count; i++)
        {
            if (Object.Components[i] is CameraExtension { IsActiveAndEnabled: true } extension)
                extension.AfterBody(ref state, frameTime);
        }

        if (Aim is { } aim && LookAt is { Object.IsDestroyed: false } target)
        {
            state.Rotation = aim.Aim(state.Position, state.Rotation, target.Position, frameTime);
            Transform.Rotation = state.Rotation;
        }

        if (Noise is { } noise && NoiseAmplitude > 0f)
            state.Jolt *= Quaternion.Slerp(Quaternion.Identity, noise.At(Host.Current.Clock.GameTime), NoiseAmplitude);
    }

    private protected void SetState(in CameraState to) => state = to;
}
