namespace MorvaneWorld.Server;

/// <summary>The server's clock. All rules use it, and the time service publishes it. It can be advanced by an offset for testing.</summary>
public sealed class ServerClock(TimeProvider source)
{
    private long offsetTicks;

    public TimeSpan Offset
    {
        get => new(Interlocked.Read(ref offsetTicks));
        set => Interlocked.Exchange(ref offsetTicks, value.Ticks);
    }

    public DateTimeOffset Now => source.GetUtcNow() + Offset;

    /// <summary>Unix seconds.</summary>
    public long Seconds => Now.ToUnixTimeSeconds();
}
