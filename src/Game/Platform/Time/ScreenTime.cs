namespace MorvaneWorld.Platform;

/// <summary>Play time in seconds, without the time while the game is suspended or a fight is paused.</summary>
public interface IScreenTimeProvider
{
    float GetTime();

    void Update(float deltaTime);

    void Pause();

    /// <summary>Continues counting. The first frame after a pause is not counted, because its length includes the pause.</summary>
    void Resume();
}

/// <summary>Sums up the frame times. The host runs no frames while the game is suspended.</summary>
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

    public void Resume()
    {
        isPaused = false;
        skipsNext = true;
    }
}
