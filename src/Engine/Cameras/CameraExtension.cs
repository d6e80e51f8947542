namespace MorvaneWorld.Engine.Cameras;

/// <summary>A component beside a virtual camera that modifies its state, such as an impulse or a sway.</summary>
public abstract class CameraExtension : Component
{
    /// <summary>After the camera found its place, before it aims.</summary>
    protected internal abstract void AfterBody(ref CameraState state, float frameTime);
}
