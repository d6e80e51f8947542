namespace MorvaneWorld.Engine;

/// <summary>Steps of a frame that systems may join, in their order. <see cref="Host.Frame"/> shows the whole of it.</summary>
public enum FramePhase
{
    /// <summary>Once per physics step, before the components' fixed updates.</summary>
    Physics,

    /// <summary>After the animators.</summary>
    Timelines,

    /// <summary>After the late updates: constraints, virtual cameras, then the brain that moves the world camera.</summary>
    Cameras,

    Layout,

    Draw,
}
