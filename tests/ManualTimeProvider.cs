namespace MorvaneWorld.Tests;

/// <summary>A clock that advances only when told to. Thread-safe, because servers read it from their own threads.</summary>
internal sealed class ManualTimeProvider : TimeProvider
{
    /// <summary>A morning in June.</summary>
    private long ticks = new DateTime(2027, 6, 1, 8, 0, 0).Ticks;

    private long passed;

    /// <summary>Setting it only moves the date, as a wrong clock of the computer does.</summary>
    public DateTimeOffset Now
    {
        get => new(Interlocked.Read(ref ticks), TimeSpan.Zero);
        set => Interlocked.Exchange(ref ticks, value.UtcTicks);
    }

    public override DateTimeOffset GetUtcNow() => Now;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => Interlocked.Read(ref passed);

    public void Advance(TimeSpan time)
    {
        Now += time;
        Interlocked.Add(ref passed, Math.Max(0, time.Ticks));
    }
}
