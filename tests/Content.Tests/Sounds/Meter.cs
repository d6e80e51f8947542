namespace MorvaneWorld.Tests.Content.Sounds;

/// <summary>Measures stereo recordings at 48 kHz: loudness as ITU-R BS.1770 defines it, and the peak between samples.</summary>
public static class Meter
{
    /// <summary>The lowest frequency that the speaker of a phone plays.</summary>
    private const double PhoneCutoff = 450;

    private const int TapsPerPhase = 24;

    private static readonly double[][] Phases = [.. Enumerable.Range(0, 4).Select(Phase)];

    /// <summary>The loudness of the whole recording, in LUFS. Pauses count, because they are not gated.</summary>
    public static double Loudness(float[] stereo) => ToLoudness(Weigh(stereo).Average() * 2);

    /// <summary>The loudness of the loudest moment, in LUFS.</summary>
    public static double Loudest(float[] stereo, double seconds = 0.1)
    {
        var powers = Weigh(stereo);
        var window = Math.Min(powers.Length, (int)(seconds * SoundClip.Rate) * 2);
        double sum = 0, loudest = 0;
        for (var i = 0; i < powers.Length; i++)
            loudest = Math.Max(loudest, sum += powers[i] - (i >= window ? powers[i - window] : 0));
        return ToLoudness(loudest / window * 2);
    }

    /// <summary>What remains of a recording on the speaker of a phone.</summary>
    public static float[] OnPhone(float[] stereo) =>
        Filter(Filter(stereo, HighPass(PhoneCutoff, 0.5412)), HighPass(PhoneCutoff, 1.3066));

    /// <summary>The peak of the continuous signal in decibels, found between the samples by fourfold oversampling.</summary>
    public static double TruePeak(float[] stereo)
    {
        var peak = 0.0;
        for (var i = 0; i < stereo.Length - TapsPerPhase * 2; i++)
        {
            // A peak between two samples is at most about twice as high as both.
            if (Math.Abs(stereo[i + TapsPerPhase]) < peak / 3)
                continue;
            foreach (var phase in Phases)
            {
                var value = 0.0;
                for (var tap = 0; tap < TapsPerPhase; tap++)
                    value += stereo[i + tap * 2] * phase[tap];
                peak = Math.Max(peak, Math.Abs(value));
            }
        }

        return 20 * Math.Log10(peak);
    }

    private static double ToLoudness(double power) => -0.691 + 10 * Math.Log10(Math.Max(power, 1e-12));

    /// <summary>The squares of the samples after the standard's two filters.</summary>
    private static double[] Weigh(float[] stereo)
    {
        var heard = Filter(Filter(stereo, new(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585)),
            new(1, -2, 1, -1.99004745483398, 0.99007225036621));
        return Array.ConvertAll(heard, sample => (double)sample * sample);
    }

    private static double[] Phase(int phase)
    {
        var taps = Enumerable.Range(0, TapsPerPhase).Select(tap =>
        {
            var distance = tap - TapsPerPhase / 2 + 1 - phase / 4.0;
            var wave = distance == 0 ? 1 : Math.Sin(Math.PI * distance) / (Math.PI * distance);
            return wave * Math.Pow(Math.Cos(Math.PI * distance / (TapsPerPhase + 2)), 2);
        }).ToArray();
        return Array.ConvertAll(taps, tap => tap / taps.Sum());
    }

    private static Biquad HighPass(double hertz, double resonance)
    {
        var (sin, cos) = Math.SinCos(Math.Tau * hertz / SoundClip.Rate);
        var width = sin / (2 * resonance);
        var scale = 1 / (1 + width);
        return new((1 + cos) / 2 * scale, -(1 + cos) * scale, (1 + cos) / 2 * scale, -2 * cos * scale, (1 - width) * scale);
    }

    private static float[] Filter(float[] stereo, Biquad filter)
    {
        var result = new float[stereo.Length];
        for (var side = 0; side < 2; side++)
        {
            double first = 0, second = 0;
            for (var i = side; i < stereo.Length; i += 2)
            {
                var output = filter.B0 * stereo[i] + first;
                first = filter.B1 * stereo[i] - filter.A1 * output + second;
                second = filter.B2 * stereo[i] - filter.A2 * output;
                result[i] = (float)output;
            }
        }

        return result;
    }

    private readonly record struct Biquad(double B0, double B1, double B2, double A1, double A2);
}
