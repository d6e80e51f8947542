namespace MorvaneWorld.Enviro;

/// <summary>The root of an effect that lies over the whole picture. Its animator moves it.</summary>
public class ScreenSpaceFXInstance : Component
{
    public required UiCanvas Canvas { get; init; }

    public required Animator Animator { get; init; }

    /// <summary>Seconds after which it goes by itself, whoever still wants it.</summary>
    public float Lifetime { get; init; } = float.PositiveInfinity;

    public float ElapsedTime { get; private set; }

    /// <summary>Every frame in which it shows.</summary>
    public virtual void Tick() => ElapsedTime += Host.Current.Clock.FrameTime;
}
