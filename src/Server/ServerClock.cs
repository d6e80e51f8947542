namespace MorvaneWorld.Server;

/// <summary>The server's clock. All rules use it, and the time service publishes it. It can be advanced by an offset for testing.</summary>
public sealed class ServerClock(TimeProvider source)
{
    /// <summary>The computer's date can be wrong by decades. Unix seconds in messages have 31 bits, which end in January 2038.</summary>
    private const int FirstYear = 2026, LastYear = 2037;

    private readonly long start = source.GetTimestamp();
    private long offsetTicks;

    public TimeSpan Offset
    {
        get => new(Interlocked.Read(ref offsetTicks));
        set => Interlocked.Exchange(ref offsetTicks, value.Ticks);
    }

    public DateTimeOffset Now => MoveToPlausibleYear(source.GetUtcNow() + Offset);

    /// <summary>Unix seconds.</summary>
    public long Seconds => Now.ToUnixTimeSeconds();

    /// <summary>Seconds since the start, whatever happens to the date. For what is not stored.</summary>
    public long Uptime => (long)source.GetElapsedTime(start).TotalSeconds;

    private static DateTimeOffset MoveToPlausibleYear(DateTimeOffset time) =>
        time.AddYears(Math.Clamp(time.Year, FirstYear, LastYear) - time.Year);
}
