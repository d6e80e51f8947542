using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Cameras;

/// <summary>
/// Drives the camera beside it from the live virtual camera, and blends when another one becomes live. While disabled it leaves the
/// camera to other code; when enabled again it cuts back without a blend.
/// </summary>
public sealed class CameraBrain : Component
{
    private VirtualCamera? live;
    private VirtualCamera? before;
    private CameraState from;
    private CameraState last;
    private float blended;
    private float duration;

    /// <summary>Duration of a blend between two virtual cameras, in seconds. <see cref="VirtualCamera.BlendTime"/> overrides it.</summary>
    public float BlendTime { get; set; } = 1.5f;

    public Func<float, float> BlendEase { get; set; } = Ease.InOutCubic;

    public bool IsBlending => blended < duration;

    /// <summary>Whether the view is that of a virtual camera, and no blend.</summary>
    public bool HasReached(VirtualCamera camera) => live == camera && !IsBlending;

    /// <summary>Ends the current blend.</summary>
    public void Cut() => blended = float.PositiveInfinity;

    protected internal override void OnEnabled()
    {
        live = null;
        Host.Current.Cameras.Add(this);
    }

    protected internal override void OnDisabled()
    {
        Cut();
        Host.Current.Cameras.Remove(this);
    }

    internal void Apply(VirtualCamera? best, float frameTime)
    {
        if (best is null)
            return;
        if (best != live)
            SwitchTo(best);
        var state = live!.State;
        if (IsBlending)
        {
            blended += frameTime;
            // The previous camera keeps following its target during the blend.
            if (before is not null)
                from = before.State;
            if (IsBlending)
                state = CameraState.Mix(from, state, BlendEase(blended / duration));
        }

        Transform.SetPose(state.Position, state.FinalRotation);
        if (GetComponent<Camera>() is { } camera)
            camera.FieldOfView = state.FieldOfView;
        last = state;
    }

    private void SwitchTo(VirtualCamera to)
    {
        if (live is null)
        {
            Cut();
        }
        else
        {
            // During a blend there is no single previous camera, so the next blend starts from the current view.
            before = IsBlending ? null : live;
            from = last;
            blended = 0f;
            duration = to.BlendTime ?? BlendTime;
        }

        live = to;
    }
}
