namespace MorvaneWorld.Server;

/// <summary>
/// The server's clock, which all rules use and the time service publishes. Testers can advance it by an offset: brews finish, contracts
/// change, monsters respawn.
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
