/*
 * Changes the volume, saturation and spectrum of a wave in place and returns the same wave, so
 * that calls can be chained. Everything runs through Each, which handles the left array and, only
 * if the wave is stereo, the right one. Functions of time receive seconds from the start of the
 * wave and are called anew for each channel, so they should give the same value for the same time.
 */
using MorvaneWorld.Engine.Animation;

namespace MorvaneWorld.Engine.Sound.Synthesis;

public sealed partial class Wave
{
    public Wave Gain(float factor) => Each(samples =>
    {
        foreach (ref var sample in samples.AsSpan())
            sample *= factor;
    });

    /// <summary>Multiplies the volume by a function of time.</summary>
    public Wave Gain(Func<float, float> factor) => Each(samples =>
    {
        for (var i = 0; i < samples.Length; i++)
            samples[i] *= factor(i * Step);
    });

    public Wave Gain(Curve curve) => Gain(curve.Evaluate);

    /// <summary>Rises for some seconds, then decays exponentially to silence.</summary>
    public Wave Swell(float rise, float halfLife)
    {
        var length = Length;
        var tail = MathF.Min(0.02f, length / 4f);
        // The lower limit of one step avoids 0 / 0 when there is no rise. With rise 0.15 and
        // half-life 0.1, the factor at 0.35 s is 0.5² = 0.25, before the short ramp that brings
        // the end to zero.
        return Gain(t => MathF.Min(1f, t / MathF.Max(rise, Step))
            * MathF.Pow(0.5f, MathF.Max(0f, t - rise) / halfLife)
            * Math.Clamp((length - t) / tail, 0f, 1f));
    }

    public Wave Fade(float fadeIn, float fadeOut)
    {
        var length = Length;
        // Where both fades overlap, the lower one wins. Even with fadeIn = 0, the first sample
        // becomes zero and the second is already at full level.
        return Gain(t => MathF.Min(Ease(t / MathF.Max(fadeIn, Step)), Ease((length - t) / MathF.Max(fadeOut, Step))));

        static float Ease(float t) => t >= 1f ? 1f : t <= 0f ? 0f : t * t * (3f - 2f * t);
    }

    /// <summary>Saturation: from slight warmth to heavy distortion.</summary>
    public Wave Drive(float amount) => Each(samples =>
    {
        // Scales the result so that an input of 1 stays 1, while quieter samples are raised: with
        // amount 2, 0.5 becomes about 0.79.
        var back = 1f / MathF.Tanh(amount);
        foreach (ref var sample in samples.AsSpan())
            sample = MathF.Tanh(sample * amount) * back;
    });

    public Wave LowPass(float hertz, float resonance = 0.7f) => LowPass(_ => hertz, resonance);

    public Wave LowPass(Func<float, float> hertz, float resonance = 0.7f) =>
        Filter(hertz, resonance, static (low, _, _) => low);

    public Wave HighPass(float hertz, float resonance = 0.7f) => HighPass(_ => hertz, resonance);

    public Wave HighPass(Func<float, float> hertz, float resonance = 0.7f) =>
        Filter(hertz, resonance, static (_, _, high) => high);

    public Wave BandPass(float hertz, float resonance = 1f) => BandPass(_ => hertz, resonance);

    /// <summary>A band-pass filter. Higher resonance makes a narrower band.</summary>
    public Wave BandPass(Func<float, float> hertz, float resonance = 1f) =>
        Filter(hertz, resonance, (_, band, _) => band / resonance);

    private Wave Filter(Func<float, float> hertz, float resonance, Func<float, float, float, float> take) => Each(samples =>
    {
        // The filter state is local to this call, so the channels do not affect each other. Higher
        // resonance means less damping; the band output peaks at the resonance, which is why
        // BandPass divides by it.
        var damping = 1f / resonance;
        var band = 0f;
        var low = 0f;
        var g = 0f;
        var a = 0f;
        for (var i = 0; i < samples.Length; i++)
        {
            // The tangent is costly, so the cutoff is updated only 1,500 times per second.
            if (i % 32 == 0)
            {
                // Limits the cutoff to 19.2 Hz to 21.6 kHz, since the tangent grows without bound
                // towards half the sample rate.
                g = MathF.Tan(MathF.PI * Math.Clamp(hertz(i * Step) * Step, 0.0004f, 0.45f));
                a = 1f / (1f + g * (g + damping));
            }

            var v3 = samples[i] - low;
            var v1 = a * (band + g * v3);
            var v2 = low + g * v1;
            band = 2f * v1 - band;
            low = 2f * v2 - low;
            // The high part is what remains of the input after the damped band and the low part,
            // so the input must be read before it is overwritten.
            samples[i] = take(v2, v1, samples[i] - damping * v1 - v2);
        }
    });
}
