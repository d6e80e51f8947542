namespace MorvaneWorld.Engine.Sound.Synthesis;

public sealed partial class Wave
{
    public static Wave Tone(float seconds, float hertz, Shape shape = Shape.Sine) => Tone(seconds, _ => hertz, shape);

    /// <summary>A tone with a variable frequency.</summary>
    public static Wave Tone(float seconds, Func<float, float> hertz, Shape shape = Shape.Sine)
    {
        var samples = new float[Count(seconds)];
        var phase = 0f;
        for (var i = 0; i < samples.Length; i++)
        {
            var step = hertz(i * Step) * Step;
            samples[i] = shape switch
            {
                Shape.Sine => MathF.Sin(MathF.Tau * phase),
                Shape.Triangle => 4f * MathF.Abs(phase - 0.5f) - 1f,
                Shape.Saw => 2f * phase - 1f - Corner(phase, step),
                _ => (phase < 0.5f ? 1f : -1f) + Corner(phase, step) - Corner((phase + 0.5f) % 1f, step),
            };
            phase += step;
            phase -= MathF.Floor(phase);
        }

        return new Wave(samples);

        // Smooths the discontinuity of a waveform (polyBLEP), which would cause aliasing.
        static float Corner(float phase, float step)
        {
            if (phase < step)
            {
                var t = phase / step;
                return t + t - t * t - 1f;
            }

            if (phase > 1f - step)
            {
                var t = (phase - 1f) / step;
                return t * t + t + t + 1f;
            }

            return 0f;
        }
    }

    /// <summary>White noise, reproducible by its seed.</summary>
    public static Wave Noise(float seconds, int seed = 1)
    {
        var random = new Random(seed);
        var samples = new float[Count(seconds)];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = random.NextSingle() * 2f - 1f;
        return new Wave(samples);
    }

    /// <summary>A plucked string.</summary>
    /// <param name="brightness">0 for a soft finger, 1 for a hard fingernail.</param>
    /// <param name="halfLife">Time in seconds until the amplitude has halved.</param>
    public static Wave Pluck(float seconds, float hertz, float brightness = 0.5f, float halfLife = 0.5f, int seed = 1)
    {
        var samples = new float[Count(seconds)];
        var period = SoundClip.Rate / hertz - 0.5f;
        var length = (int)period;
        var part = period - length;
        // An all-pass filter adds the fractional part of the period, so that high notes are in tune.
        var tuning = (1f - part) / (1f + part);
        var keep = MathF.Pow(0.5f, period * Step / halfLife);
        var random = new Random(seed);
        var line = new float[length];
        var before = 0f;
        for (var i = 0; i < length; i++)
            line[i] = before = float.Lerp(before, random.NextSingle() * 2f - 1f, 0.15f + 0.85f * brightness);
        var mean = line.Average();
        for (var i = 0; i < length; i++)
            line[i] -= mean;
        var last = 0f;
        var lastIn = 0f;
        var lastOut = 0f;
        for (int i = 0, at = 0; i < samples.Length; i++, at = at + 1 == length ? 0 : at + 1)
        {
            var now = line[at];
            samples[i] = now;
            var soft = (now + last) * 0.5f * keep;
            last = now;
            lastOut = tuning * (soft - lastOut) + lastIn;
            lastIn = soft;
            line[at] = lastOut;
        }

        return new Wave(samples);
    }

    /// <summary>
    /// A struck object such as a blade, a bell or a bottle, defined by its partials. Those that still ring near the end fade out.
    /// </summary>
    public static Wave Strike(float seconds, params ReadOnlySpan<Partial> partials)
    {
        var samples = new float[Count(seconds)];
        foreach (var partial in partials)
        {
            // Each step rotates the pair and reduces its length.
            var fall = MathF.Pow(0.5f, Step / partial.HalfLife);
            var (turnSin, turnCos) = MathF.SinCos(MathF.Tau * partial.Hertz * Step);
            var x = 0f;
            var y = partial.Gain;
            for (var i = 0; i < samples.Length; i++)
            {
                samples[i] += x;
                var turned = (x * turnCos + y * turnSin) * fall;
                y = (y * turnCos - x * turnSin) * fall;
                x = turned;
            }
        }

        return new Wave(samples).Fade(0f, seconds / 5f);
    }
}
