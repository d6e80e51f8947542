namespace MorvaneWorld.Engine.Sound.Synthesis;

/// <summary>
/// A sound under construction. Create one, shape it, mix others into it, and finish with <see cref="Clip"/>.
/// <code>
/// Wave.Noise(0.4f).BandPass(t => 400f + 3000f * t, 1.5f).Swell(0.15f, 0.1f).Gain(0.5f).Clip("swing")
/// </code>
/// Operations change the wave and give it back.
/// </summary>
public sealed partial class Wave
{
    private const float Step = 1f / SoundClip.Rate;

    private float[] left;
    private float[] right;

    private Wave(float[] samples) => left = right = samples;

    public float Length => left.Length * Step;

    private bool IsStereo => left != right;

    public static Wave Silence(float seconds) => new(new float[Count(seconds)]);

    public SoundClip Clip(string name) => IsStereo ? new SoundClip(name, left, right) : new SoundClip(name, left);

    internal short[] Pack(int count) => ClipSamples.Pack(left, IsStereo ? right : null, count);

    /// <summary>The sample at a time, to modulate another sound.</summary>
    public float At(float seconds) => left.Length == 0 ? 0f : left[Math.Clamp((int)(seconds * SoundClip.Rate), 0, left.Length - 1)];

    /// <summary>Mixes another wave into this one, which is extended if necessary.</summary>
    /// <param name="pan">−1 for left, 1 for right.</param>
    public Wave Add(Wave other, float at = 0f, float gain = 1f, float pan = 0f)
    {
        var start = Count(at);
        Grow(start + other.left.Length);
        if (pan != 0f || other.IsStereo)
            Widen();
        Mix(left, other.left, start, gain * MathF.Min(1f, 1f - pan));
        if (IsStereo)
            Mix(right, other.right, start, gain * MathF.Min(1f, 1f + pan));
        return this;

        static void Mix(float[] into, float[] from, int start, float gain)
        {
            for (var i = 0; i < from.Length; i++)
                into[start + i] += from[i] * gain;
        }
    }

    /// <summary>An independent copy.</summary>
    public Wave Copy()
    {
        var copy = new Wave([.. left]);
        if (IsStereo)
            copy.right = [.. right];
        return copy;
    }

    /// <summary>Normalises the peak to a level from 0 to 1.</summary>
    public Wave Peak(float level)
    {
        var loudest = MathF.Max(Loudest(left), Loudest(right));
        return loudest > 0f ? Gain(level / loudest) : this;

        static float Loudest(float[] samples)
        {
            var found = 0f;
            foreach (var sample in samples)
                found = MathF.Max(found, MathF.Abs(sample));
            return found;
        }
    }

    /// <summary>
    /// Levels it as a small speaker plays it: its loudest tenth of a second above 200 Hz gets this RMS level. Peaks are rounded off
    /// below the ceiling.
    /// </summary>
    public Wave Loudness(float decibels, float ceiling = 0.78f)
    {
        const int window = SoundClip.Rate / 10;
        var heard = Copy().HighPass(200f);
        double sum = 0, loudest = 0;
        for (var i = 0; i < left.Length; i++)
            loudest = Math.Max(loudest, sum += Power(i) - (i >= window ? Power(i - window) : 0));
        if (loudest <= 0)
            return this;
        var gain = MathF.Pow(10f, decibels / 20f) / (float)Math.Sqrt(loudest / window);
        return Each(samples =>
        {
            for (var i = 0; i < samples.Length; i++)
                samples[i] = ceiling * MathF.Tanh(samples[i] * gain / ceiling);
        });

        double Power(int i) => (heard.left[i] * heard.left[i] + heard.right[i] * heard.right[i]) / 2.0;
    }

    /// <summary>Makes both sides equally strong.</summary>
    public Wave Center()
    {
        if (!IsStereo)
            return this;
        double leftPower = 0, rightPower = 0;
        for (var i = 0; i < left.Length; i++)
        {
            leftPower += left[i] * left[i];
            rightPower += right[i] * right[i];
        }

        if (leftPower <= 0 || rightPower <= 0)
            return this;
        var shift = (float)Math.Pow(rightPower / leftPower, 0.25);
        for (var i = 0; i < left.Length; i++)
        {
            left[i] *= shift;
            right[i] /= shift;
        }

        return this;
    }

    /// <summary>Truncates the sound at a time, with a short fade.</summary>
    public Wave Cut(float seconds, float fade)
    {
        var count = Math.Min(Count(seconds), left.Length);
        var isStereo = IsStereo;
        left = left[..count];
        right = isStereo ? right[..count] : left;
        return Fade(0f, fade);
    }

    /// <summary>Makes a seamless loop: truncates the sound and mixes the rest into the beginning.</summary>
    public Wave Wrap(float seconds)
    {
        var count = Math.Min(Count(seconds), left.Length);
        var isStereo = IsStereo;
        left = Lay(left, count);
        right = isStereo ? Lay(right, count) : left;
        return this;

        static float[] Lay(float[] samples, int count)
        {
            var round = samples[..count];
            for (var i = count; i < samples.Length; i++)
                round[i % count] += samples[i];
            return round;
        }
    }

    /// <summary>Crossfades the last seconds into the first, for a seamless loop.</summary>
    public Wave Loop(float overlap)
    {
        var count = Math.Min(Count(overlap), left.Length / 2);
        var isStereo = IsStereo;
        left = Fold(left, count);
        right = isStereo ? Fold(right, count) : left;
        return this;

        static float[] Fold(float[] samples, int count)
        {
            var folded = samples[..^count];
            for (var i = 0; i < count; i++)
            {
                // Equal-power crossfade, since the two parts are uncorrelated.
                var angle = MathF.PI / 2f * i / count;
                folded[i] = samples[i] * MathF.Sin(angle) + samples[folded.Length + i] * MathF.Cos(angle);
            }

            return folded;
        }
    }

    private static int Count(float seconds) => Math.Max(0, (int)MathF.Round(seconds * SoundClip.Rate));

    private void Grow(int count)
    {
        if (count <= left.Length)
            return;
        var isStereo = IsStereo;
        Array.Resize(ref left, count);
        if (isStereo)
            Array.Resize(ref right, count);
        else
            right = left;
    }

    private void Widen()
    {
        if (!IsStereo)
            right = [.. left];
    }

    private Wave Each(Action<float[]> change)
    {
        change(left);
        if (IsStereo)
            change(right);
        return this;
    }
}
