namespace MorvaneWorld.Engine.Sound;

/// <summary>A stereo low-pass filter with 12 dB per octave.</summary>
internal struct LowPass
{
    private bool isRunning;
    private float leftBand;
    private float leftLow;
    private float rightBand;
    private float rightLow;

    /// <summary>Must be called after a pause, or the last samples before it would cause a click.</summary>
    public void Reset() => this = default;

    public void Apply(Span<float> left, Span<float> right, float cutoff)
    {
        // A topology-preserving state-variable filter, which stays stable while the cutoff changes.
        var g = MathF.Tan(MathF.PI * Math.Clamp(cutoff, 20f, SoundClip.Rate * 0.45f) / SoundClip.Rate);
        const float damping = 1.414f;
        if (!isRunning)
        {
            // As if the first sample had been constant until now.
            leftLow = left[0];
            rightLow = right[0];
            isRunning = true;
        }

        var a = 1f / (1f + g * (g + damping));
        Side(left, g, a, ref leftBand, ref leftLow);
        Side(right, g, a, ref rightBand, ref rightLow);

        static void Side(Span<float> samples, float g, float a, ref float band, ref float low)
        {
            var b = band;
            var l = low;
            foreach (ref var sample in samples)
            {
                var v3 = sample - l;
                var v1 = a * b + g * a * v3;
                var v2 = l + g * v1;
                b = 2f * v1 - b;
                l = 2f * v2 - l;
                sample = v2;
            }

            // Flush denormal numbers to zero, because they slow down arithmetic.
            band = MathF.Abs(b) < 1e-15f ? 0f : b;
            low = MathF.Abs(l) < 1e-15f ? 0f : l;
        }
    }
}
