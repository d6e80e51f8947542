namespace MorvaneWorld.Engine.Cameras;

/// <summary>A component beside a virtual camera that modifies its state, such as an impulse or a sway.</summary>
public abstract class CameraExtension : Component
{
    /// <summary>Called after the camera's position is set and before it aims.</summary>
    protected internal abstract void AfterBody(ref CameraState state, float frameTime);
}
