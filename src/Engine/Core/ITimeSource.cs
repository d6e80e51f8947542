using System.Diagnostics;

namespace MorvaneWorld.Engine;

/// <summary>Source of elapsed time: the system clock, or a manual one in tests.</summary>
public interface ITimeSource
{
    /// <summary>Seconds since an arbitrary start. Never decreases.</summary>
    double Seconds { get; }

    /// <summary>The date and time of the device, which the user may have set wrong.</summary>
    DateTimeOffset UtcNow { get; }
}

public sealed class MachineTime : ITimeSource
{
    private readonly long start = Stopwatch.GetTimestamp();

    public double Seconds => Stopwatch.GetElapsedTime(start).TotalSeconds;

    public DateTimeOffset UtcNow => DateTimeOffset.UtcNow;
}

/// <summary>A clock that advances only when told to.</summary>
public sealed class ManualTime : ITimeSource
{
    public double Seconds { get; private set; }

    public DateTimeOffset UtcNow { get; set; } = new(2026, 6, 1, 18, 0, 0, TimeSpan.Zero);

    public void Advance(double seconds)
    {
        Seconds += seconds;
        UtcNow = UtcNow.AddSeconds(seconds);
    }
}
