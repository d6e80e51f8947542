namespace MorvaneWorld.Engine;

/// <summary>The phases of a frame that systems can subscribe to, in order. See <see cref="Host.Frame"/>.</summary>
public enum FramePhase
{
    /// <summary>Once per physics step, before the components' fixed updates.</summary>
    Physics,

    /// <summary>After the animators.</summary>
    Timelines,

    /// <summary>After the cameras have moved and before anything is rendered.</summary>
    Cameras,

    Layout,

    Draw,
}
