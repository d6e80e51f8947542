namespace MorvaneWorld.Enviro;

/// <summary>The root of a full-screen effect, controlled by its animator.</summary>
public class ScreenSpaceFXInstance : Component
{
    public required UiCanvas Canvas { get; init; }

    public required Animator Animator { get; init; }

    /// <summary>Seconds after which the effect is removed, even if it is still requested.</summary>
    public float Lifetime { get; init; } = float.PositiveInfinity;

    public float ElapsedTime { get; private set; }

    /// <summary>Called in each frame in which the effect is visible.</summary>
    public virtual void Tick() => ElapsedTime += Host.Current.Clock.FrameTime;
}
