namespace MorvaneWorld.Tests;

/// <summary>A clock that stands still until it is told to go on. Servers read it from their own threads.</summary>
internal sealed class HandClock : TimeProvider
{
    /// <summary>A morning in June.</summary>
    private long ticks = new DateTime(2027, 6, 1, 8, 0, 0).Ticks;

    public DateTimeOffset Now
    {
        get => new(Interlocked.Read(ref ticks), TimeSpan.Zero);
        set => Interlocked.Exchange(ref ticks, value.UtcTicks);
    }

    public override DateTimeOffset GetUtcNow() => Now;

    public void Advance(TimeSpan time) => Now += time;
}
