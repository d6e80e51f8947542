namespace MorvaneWorld.Tests.Server;

/// <summary>A clock that stands still until it is told to go on.</summary>
internal sealed class HandClock : TimeProvider
{
    /// <summary>A morning in June.</summary>
    private DateTimeOffset now = new(2027, 6, 1, 8, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => now;

    public void Advance(TimeSpan time) => now += time;
}
