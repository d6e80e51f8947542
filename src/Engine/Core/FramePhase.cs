namespace MorvaneWorld.Engine;

/// <summary>Steps of a frame that systems may join, in their order. <see cref="Host.Frame"/> shows the whole of it.</summary>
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
