namespace MorvaneWorld.Platform;

/// <summary>Seconds of play: they stand still while the player is away.</summary>
public interface IScreenTimeProvider
{
    float GetTime();

    void Update(float deltaTime);

    void Pause();

    /// <summary>The next step still counts nothing: it is as long as the pause.</summary>
    void Resume();
}

/// <summary>Counts the frames; the engine's own clock leaves out those in which nobody looked.</summary>
public sealed class GameScreenTimeProvider : IScreenTimeProvider, ITickable
{
    private double time;
    private bool isPaused;
    private bool skipsNext;

    public float GetTime() => (float)time;

    public void Tick() => Update(Host.Current.Clock.UnscaledFrameTime);

    public void Update(float deltaTime)
    {
        if (isPaused)
            return;
        if (!skipsNext)
            time += deltaTime;
        skipsNext = false;
    }

    public void Pause() => isPaused = true;

    public void Resume() => (isPaused, skipsNext) = (false, true);
}
