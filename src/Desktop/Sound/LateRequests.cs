namespace MorvaneWorld.Desktop.Sound;

/// <summary>Notices when the audio device repeatedly requests samples so late that its buffer must have run empty.</summary>
/// <param name="bufferSeconds">How long the buffer lasts.</param>
internal sealed class LateRequests(double bufferSeconds)
{
    /// <summary>The device keeps a second buffer, which is half empty on average.</summary>
    private const double Tolerance = 1.75;

    private const int Repetitions = 3;

    /// <summary>Rare delays do not count: a larger buffer also delays every sound.</summary>
    private const double Memory = 20;

    private readonly Queue<double> late = new();
    private double? last;

    /// <summary>Returns true once, when the buffer should be enlarged.</summary>
    /// <param name="now">Time of the request in seconds.</param>
    public bool Add(double now)
    {
        var isLate = now - last > bufferSeconds * Tolerance;
        last = now;
        if (!isLate)
            return false;
        late.Enqueue(now);
        while (now - late.Peek() > Memory)
            late.Dequeue();
        return late.Count == Repetitions;
    }
}
