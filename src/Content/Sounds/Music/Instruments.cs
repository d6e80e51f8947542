/*
 * Synthesises single notes as waves from tones, noise, filters and volume curves. Strings and Horn
 * sum three slightly detuned players into one silent wave, while Flute and Stroke layer their
 * parts in a single chain. Nothing is kept between calls, so each call computes its note again;
 * Score caches the notes it asks for.
 */
using MorvaneWorld.Engine.Sound.Synthesis;

namespace MorvaneWorld.Content.Sounds;

/// <summary>Synthesised instruments. Lute and drum are in <see cref="BasicSounds"/>.</summary>
internal static class Instruments
{
    /// <summary>Soft bowed strings that fade in and out.</summary>
    /// <param name="brightness">Number of audible harmonics.</param>
    public static Wave Strings(float hertz, float seconds, float brightness = 4f)
    {
        var strings = Wave.Silence(seconds);
        for (var player = -1; player <= 1; player++)
        {
            // The outer players are 0.35% flat and sharp. At 440 Hz that is about 438.5 and 441.5
            // Hz, and the slow beating between them makes one note sound like a group.
            var own = hertz * (1f + 0.0035f * player);
            var late = player * 2f;
            strings.Add(
                Wave.Tone(seconds, t => own * (1f + 0.0025f * MathF.Sin(t * 30f + late)), Shape.Saw)
                    .LowPass(t => hertz * brightness * (0.5f + 0.5f * MathF.Sin(MathF.PI * t / seconds)), 0.6f),
                gain: 0.3f, pan: player * 0.5f);
        }

        return strings.Fade(seconds * 0.35f, seconds * 0.4f);
    }

    /// <summary>A wooden flute, with a breathy attack and vibrato.</summary>
    public static Wave Flute(float hertz, float seconds, int seed = 1)
    {
        // Each note starts 1.2% flat and slides up within about a tenth of a second, and the
        // vibrato reaches its full 0.6% only after 0.7 seconds. The overtones below call the same
        // function to stay in tune with it.
        float Height(float t) => hertz * (1f + 0.006f * MathF.Min(1f, t * 1.4f) * MathF.Sin(t * 31f) - 0.012f * MathF.Exp(-t * 22f));
        return Wave.Tone(seconds, Height)
            .Add(Wave.Tone(seconds, t => 2f * Height(t)).Gain(t => 0.16f + 0.2f * MathF.Exp(-t * 9f)))
            .Add(Wave.Tone(seconds, t => 3f * Height(t)), gain: 0.06f)
            .Add(Wave.Noise(seconds, seed).BandPass(hertz * 2f, 2f).Gain(t => 0.1f + 0.5f * MathF.Exp(-t * 16f)))
            .Fade(MathF.Min(0.07f, seconds / 4f), MathF.Min(0.22f, seconds / 2f));
    }

    /// <summary>Short low strings, for fights.</summary>
    public static Wave Stroke(float hertz, float seconds, int seed = 1) =>
        Wave.Tone(seconds, hertz, Shape.Saw).Add(Wave.Tone(seconds, hertz * 1.007f, Shape.Saw))
            .Add(Wave.Noise(seconds, seed).BandPass(1800f, 1f).Swell(0.002f, 0.02f), gain: 0.5f)
            .LowPass(t => hertz * (3f + 9f * MathF.Exp(-t * 14f)), 1f).Swell(0.012f, seconds * 0.28f).Gain(0.4f);

    /// <summary>A horn with a hard attack, bright enough for small speakers.</summary>
    public static Wave Horn(float hertz, float seconds)
    {
        // Shared by the filter and the final fade, so that brightness and volume rise together.
        const float attack = 0.045f;
        var horn = Wave.Silence(seconds);
        for (var player = -1; player <= 1; player++)
        {
            var own = hertz * (1f + 0.003f * player);
            var late = player * 2f;
            horn.Add(
                Wave.Tone(seconds, t => own * (1f - 0.02f * MathF.Exp(-t * 50f) + 0.003f * MathF.Min(1f, t * 2f) * MathF.Sin(t * 33f + late)), Shape.Saw)
                    .LowPass(t => hertz * (1.5f + 5f * MathF.Min(1f, t / attack) * MathF.Exp(-t * 0.9f)), 0.9f),
                gain: 0.3f, pan: player * 0.4f);
        }

        return horn.Fade(attack, MathF.Min(0.25f, seconds * 0.4f));
    }
}
