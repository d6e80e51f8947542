namespace MorvaneWorld.Tests.Engine;

/// <summary>A game with a manual clock and a readable log.</summary>
public sealed class TestGame : IDisposable
{
    private readonly ManualTime time = new();
    private readonly IDisposable listening;

    public TestGame()
    {
        listening = MorvaneWorld.Engine.Log.Listen(Log.Add);
        Host = new Host(time);
    }

    public Host Host { get; }

    public List<LogEntry> Log { get; } = [];

    /// <summary>The date and time. Setting it does not run a frame.</summary>
    public DateTimeOffset UtcNow
    {
        get => time.UtcNow;
        set => time.UtcNow = value;
    }

    public void Frame(double seconds = 1 / 60.0)
    {
        time.Advance(seconds);
        Host.Frame();
    }

    public void Frames(int count, double seconds = 1 / 60.0)
    {
        for (var i = 0; i < count; i++)
            Frame(seconds);
    }

    public void Dispose()
    {
        Host.Dispose();
        listening.Dispose();
    }
}
