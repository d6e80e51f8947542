namespace MorvaneWorld.Server;

/// <summary>
/// The one time that every rule of the server goes by, and that its time service tells the players. The offset lets
/// a tester skip hours: brews finish, contracts change, monsters respawn.
/// </summary>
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
