namespace MorvaneWorld.Analytics;

/// <summary>Counts the durations of frames, to find their median and percentiles.</summary>
public sealed class FrameTimes
{
    private const float MillisecondsPerSlot = 0.5f;
    private readonly int[] counts = new int[1000];
    private int total;

    /// <param name="seconds">Frames longer than half a second count as half a second.</param>
    public void Add(float seconds)
    {
        counts[Math.Clamp((int)(seconds * 1000 / MillisecondsPerSlot), 0, counts.Length - 1)]++;
        total++;
    }

    /// <summary>The duration in milliseconds that this fraction of all frames does not exceed. 0 without frames.</summary>
    public double Percentile(double fraction)
    {
        var wanted = (int)Math.Ceiling(total * fraction);
        var found = 0;
        for (var slot = 0; slot < counts.Length && wanted > 0; slot++)
        {
            found += counts[slot];
            if (found >= wanted)
                return (slot + 1) * MillisecondsPerSlot;
        }

        return 0;
    }

    public void Reset()
    {
        Array.Clear(counts);
        total = 0;
    }
}
