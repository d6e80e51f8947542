namespace MorvaneWorld.Desktop.Sound;

/// <summary>Observes how punctually the audio device requests samples, and tells whether its buffer has the right size.</summary>
/// <param name="bufferSeconds">How long the buffer lasts.</param>
/// <param name="shorterSeconds">How long the buffer lasts that would replace it on a calm machine.</param>
internal sealed class LateRequests(double bufferSeconds, double shorterSeconds)
{
    /// <summary>In buffers. The device keeps a second buffer, which is half empty on average.</summary>
    private const double Tolerance = 0.75;

    private const int Repetitions = 3;

    /// <summary>Rare delays do not count: a larger buffer also delays every sound.</summary>
    private const double Memory = 20;

    private readonly Queue<double> late = new();
    private double? calmSince;
    private double? last;

    /// <summary>Whether a shorter buffer would not have run empty for a while.</summary>
    public bool IsCalm => last - calmSince > Memory;

    /// <summary>Returns true once, when the buffer should be enlarged.</summary>
    /// <param name="now">Time of the request in seconds.</param>
    public bool Add(double now)
    {
        var delay = now - last - bufferSeconds ?? 0;
        last = now;
        if (calmSince is null || delay > shorterSeconds * Tolerance)
            calmSince = now;
        if (delay <= bufferSeconds * Tolerance)
            return false;
        late.Enqueue(now);
        while (now - late.Peek() > Memory)
            late.Dequeue();
        return late.Count == Repetitions;
    }
}
