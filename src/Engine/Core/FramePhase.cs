namespace MorvaneWorld.Engine;

/// <summary>The phases of a frame that systems can subscribe to, in order. See <see cref="Host.Frame"/>.</summary>
public enum FramePhase
{
    /// <summary>Once per physics step, before the components' fixed updates.</summary>
    Physics,

    /// <summary>After the animators.</summary>
    Timelines,

    /// <summary>The cameras have taken their places; nothing has looked through them yet.</summary>
    Cameras,

    Layout,

    Draw,
}
