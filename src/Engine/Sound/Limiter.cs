namespace MorvaneWorld.Engine.Sound;

/// <summary>
/// Keeps the peaks of the output below −1 dB, also those between two samples. It delays the sound by three milliseconds, so that the volume
/// is already reduced when a peak arrives.
/// </summary>
internal sealed class Limiter
{
    /// <summary>−1.2 dB, because the peaks between samples are only estimated.</summary>
    private const float Ceiling = 0.871f;

    /// <summary>Number of samples over which the volume changes.</summary>
    private const int Ahead = 144;

    /// <summary>Fraction of a reduction that remains after each sample, for a release of about 0.1 seconds.</summary>
    private const float Release = 0.99979f;

    /// <summary>Reductions are added up as integers, so that the sum is exactly zero again after a peak.</summary>
    private const float Unit = 1 << 24;

    /// <summary>Number of samples on each side of a gap that are used to estimate the peak in it.</summary>
    private const int Reach = 4;

    /// <summary>Number of samples by which the sound is delayed.</summary>
    public const int Delay = Ahead - 1 + Reach;

    /// <summary>Interpolates the values at a quarter, half and three quarters of the gap between two samples.</summary>
    private static readonly float[][] Between = [Taps(0.25f), Taps(0.5f), Taps(0.75f)];

    private readonly float[] left = new float[Delay + 1];
    private readonly float[] right = new float[Delay + 1];
    private readonly int[] reductions = new int[Ahead];

    // The largest reductions of the last samples, in descending order, with the times at which they expire.
    private readonly (float Reduction, long Expiry)[] largest = new (float, long)[Ahead + 1];
    private int first;
    private int count;
    private float reduction;
    private long sum;
    private long time;

    /// <summary>Replaces the samples by delayed ones.</summary>
    public void Apply(Span<float> leftSamples, Span<float> rightSamples)
    {
        for (var i = 0; i < leftSamples.Length; i++)
        {
            var now = (int)(time % left.Length);
            left[now] = leftSamples[i];
            right[now] = rightSamples[i];
            var peak = MathF.Max(PeakOf(left, now), PeakOf(right, now));
            Remember(peak <= Ceiling ? 0f : 1f - Ceiling / peak);
            reduction = MathF.Max(count > 0 ? largest[first].Reduction : 0f, reduction * Release);
            var slot = (int)(time % Ahead);
            sum -= reductions[slot];
            reductions[slot] = (int)MathF.Ceiling(reduction * Unit - 0.5f);
            sum += reductions[slot];
            time++;
            var volume = 1f - sum / (Unit * Ahead);
            var oldest = (int)(time % left.Length);
            leftSamples[i] = left[oldest] * volume;
            rightSamples[i] = right[oldest] * volume;
        }
    }

    /// <summary>A windowed sinc function.</summary>
    private static float[] Taps(float place)
    {
        var taps = new float[Reach * 2];
        for (var i = 0; i < taps.Length; i++)
        {
            var distance = MathF.PI * (i - Reach + 1 - place);
            taps[i] = MathF.Sin(distance) / distance * MathF.Cos(distance / (2 * Reach + 1));
        }

        return taps;
    }

    /// <summary>The peak in the gap that became complete with the newest sample.</summary>
    private static float PeakOf(float[] line, int newest)
    {
        var before = line[(newest + line.Length - Reach) % line.Length];
        var after = line[(newest + line.Length - Reach + 1) % line.Length];
        var peak = MathF.Max(MathF.Abs(before), MathF.Abs(after));
        if (peak < Ceiling / 2f)
            return peak;
        foreach (var taps in Between)
        {
            var value = 0f;
            for (var i = 0; i < taps.Length; i++)
                value += taps[i] * line[(newest + line.Length - taps.Length + 1 + i) % line.Length];
            peak = MathF.Max(peak, MathF.Abs(value));
        }

        return peak;
    }

    private void Remember(float newReduction)
    {
        if (count > 0 && largest[first].Expiry <= time)
        {
            first = (first + 1) % largest.Length;
            count--;
        }

        if (newReduction <= 0f)
            return;
        while (count > 0 && largest[(first + count - 1) % largest.Length].Reduction <= newReduction)
            count--;
        largest[(first + count++) % largest.Length] = (newReduction, time + Ahead);
    }
}
