/*
 * Computes short sounds from decaying partials, swept tones, plucked strings and filtered noise.
 * Struck objects get their character from partials at uneven multiples of the pitch, the higher
 * ones mostly fading sooner, often with a brief burst of noise for the impact. Paper, Bubbles and
 * Shimmer instead scatter many small sounds over a silent wave. Add changes the wave it is called
 * on, so a wave that is needed again has to be copied before it is filtered. Random choices come
 * from the seed, so equal arguments give the same sound.
 */
using MorvaneWorld.Engine.Sound.Synthesis;

namespace MorvaneWorld.Content.Sounds;

/// <summary>Synthesised basic sounds, which the game's sounds are composed of.</summary>
internal static class BasicSounds
{
    /// <summary>A knock on wood.</summary>
    public static Wave Wood(float hertz, int seed = 1) =>
        Wave.Strike(
                0.25f,
                new Partial(hertz, 0.8f, 0.018f), new Partial(hertz * 2.57f, 0.4f, 0.01f),
                new Partial(hertz * 4.95f, 0.2f, 0.006f), new Partial(hertz * 0.51f, 0.3f, 0.025f))
            .Add(Wave.Noise(0.03f, seed).LowPass(hertz * 5f).Swell(0.0005f, 0.004f), gain: 0.5f);

    /// <summary>A ringing piece of metal.</summary>
    public static Wave Iron(float hertz, float seconds, float halfLife, int seed = 1) =>
        Wave.Strike(
                seconds,
                new Partial(hertz, 0.45f, halfLife), new Partial(hertz * 1.006f, 0.35f, halfLife * 0.9f),
                new Partial(hertz * 2.756f, 0.5f, halfLife * 0.6f), new Partial(hertz * 5.404f, 0.38f, halfLife * 0.35f),
                new Partial(hertz * 8.933f, 0.22f, halfLife * 0.18f), new Partial(hertz * 13.34f, 0.12f, halfLife * 0.08f))
            .Add(Wave.Noise(0.02f, seed).HighPass(3000f).Swell(0.0003f, 0.003f), gain: 0.5f);

    /// <summary>
    /// At 1000 Hz the partials lie at 1000, 1480, 2090 and 2970 Hz, which sounds like metal and not
    /// like a note. The second rings longest, and 10 ms of noise above 4000 Hz give the clink.
    /// </summary>
    public static Wave Coin(float hertz, int seed = 1) =>
        Wave.Strike(
                0.4f,
                new Partial(hertz, 0.5f, 0.05f), new Partial(hertz * 1.48f, 0.4f, 0.06f), new Partial(hertz * 2.09f, 0.35f, 0.035f),
                new Partial(hertz * 2.97f, 0.25f, 0.02f))
            .Add(Wave.Noise(0.01f, seed).HighPass(4000f).Swell(0.0002f, 0.002f), gain: 0.4f);

    /// <summary>
    /// Lasts eight half-lives, by which time the lowest partial has faded to 1/256; the default of
    /// 0.12 gives 0.96 s. There is no noise, so the onset stays pure.
    /// </summary>
    public static Wave Glass(float hertz, float halfLife = 0.12f) =>
        Wave.Strike(
            halfLife * 8f,
            new Partial(hertz, 0.7f, halfLife), new Partial(hertz * 2.32f, 0.35f, halfLife * 0.6f),
            new Partial(hertz * 4.25f, 0.2f, halfLife * 0.3f), new Partial(hertz * 6.63f, 0.08f, halfLife * 0.15f));

    /// <summary>
    /// The partial an octave below outlasts the others as a hum. The pair at 1 and 1.003 times the
    /// pitch beats slowly, about 1.2 times a second at 400 Hz, and the one at 1.2 adds the minor
    /// third typical of bells.
    /// </summary>
    public static Wave Bell(float hertz, float halfLife) =>
        Wave.Strike(
            halfLife * 7f,
            new Partial(hertz * 0.5f, 0.35f, halfLife * 1.6f), new Partial(hertz, 0.6f, halfLife), new Partial(hertz * 1.003f, 0.3f, halfLife),
            new Partial(hertz * 1.2f, 0.4f, halfLife * 0.7f), new Partial(hertz * 1.5f, 0.15f, halfLife * 0.5f),
            new Partial(hertz * 2f, 0.5f, halfLife * 0.45f), new Partial(hertz * 2.66f, 0.15f, halfLife * 0.25f),
            new Partial(hertz * 3.01f, 0.12f, halfLife * 0.2f), new Partial(hertz * 4.17f, 0.08f, halfLife * 0.1f));

    /// <summary>A skin drum, struck with a soft mallet.</summary>
    public static Wave Drum(float hertz, float halfLife = 0.12f, int seed = 1) =>
        Wave.Tone(halfLife * 7f, t => hertz * (1f + 0.9f * MathF.Exp(-t * 38f))).Swell(0.002f, halfLife)
            .Add(Wave.Tone(halfLife * 4f, t => hertz * 1.59f * (1f + 0.4f * MathF.Exp(-t * 30f))).Swell(0.002f, halfLife * 0.5f), gain: 0.35f)
            .Add(Wave.Noise(0.12f, seed).LowPass(1400f).Swell(0.001f, 0.014f), gain: 0.5f)
            .Add(DrumOvertones(hertz, halfLife, seed), gain: Math.Clamp((130f - hertz) / 60f, 0f, 1.35f));

    /// <summary>A lute with double strings.</summary>
    public static Wave Lute(float hertz, float seconds = 2f, float brightness = 0.35f, int seed = 1)
    {
        // High strings fade faster: 260 Hz gives 0.5 s. Below about 186 Hz the limit of 0.7 holds,
        // above about 812 Hz that of 0.16.
        var halfLife = Math.Clamp(130f / hertz, 0.16f, 0.7f);
        var string1 = Wave.Pluck(seconds, hertz * 0.9988f, brightness, halfLife, seed);
        // The second string is tuned slightly higher, struck 4 ms later and given another seed. At
        // 440 Hz the two differ by about 1 Hz, which makes the tone waver like a real pair.
        var strings = string1.Add(Wave.Pluck(seconds, hertz * 1.0012f, brightness, halfLife, seed + 100), at: 0.004f);
        // The resonance of the body, at 190 and 410 Hz. It filters copies, because the strings
        // themselves are still needed for the mix below.
        var belly = strings.Copy().BandPass(190f, 2.2f).Add(strings.Copy().BandPass(410f, 3f), gain: 0.6f);
        // A half-life of 99 s hardly fades anything within a few seconds; what counts here is the
        // soft start of 1 ms.
        return strings.Gain(0.55f).Add(belly, gain: 0.5f).LowPass(5200f).Swell(0.001f, 99f);
    }

    /// <summary>Rustling paper: many short crackles without a tone.</summary>
    public static Wave Paper(float seconds, int seed = 1)
    {
        var random = new Random(seed);
        var paper = Wave.Silence(seconds);
        // Crackles follow each other after 2 to 14 ms. The longest lasts 24 ms, so stopping 30 ms
        // before the end lets each one finish. At 0.03 s or less only the hiss remains.
        for (var at = 0f; at < seconds - 0.03f; at += 0.002f + 0.012f * random.NextSingle())
        {
            var flick = Wave.Noise(0.006f + 0.018f * random.NextSingle(), random.Next())
                .BandPass(2200f + 4500f * random.NextSingle(), 1.2f).Swell(0.001f, 0.005f);
            // The product of two random numbers is mostly small, so many crackles are faint and a
            // few stand out, between 0.25 and 1.
            paper.Add(flick, at, 0.25f + 0.75f * random.NextSingle() * random.NextSingle());
        }

        return paper.Add(Wave.Noise(seconds, seed + 1).HighPass(2800f).Gain(0.03f));
    }

    /// <summary>An object that moves quickly through the air.</summary>
    public static Wave Swish(float seconds, float from, float to, int seed = 1) =>
        Wave.Noise(seconds, seed)
            .BandPass(t => from * MathF.Pow(to / from, t / seconds), 1.8f)
            .Gain(t => MathF.Pow(MathF.Sin(MathF.PI * MathF.Pow(t / seconds, 0.75f)), 2f));

    /// <summary>Bubbles in a liquid. Each one rises in pitch.</summary>
    public static Wave Bubbles(float seconds, int count, float hertz, int seed = 1)
    {
        var random = new Random(seed);
        // Bubbles start up to the given time and last 0.15 s, so the extra 0.2 s keeps the last
        // one whole. The result is longer than seconds by that much.
        var liquid = Wave.Silence(seconds + 0.2f);
        for (var i = 0; i < count; i++)
        {
            // The exponent runs from -0.6 to 1, so at 400 Hz the bubbles start between about 264
            // and 800 Hz.
            var own = hertz * MathF.Pow(2f, random.NextSingle() * 1.6f - 0.6f);
            var rise = 3f + 9f * random.NextSingle();
            // Six periods of its own pitch, 10 ms at 600 Hz, so small, high bubbles end sooner.
            var halfLife = 6f / own;
            // The power of 0.8 moves the starts slightly towards the end: 0.5 becomes about 0.57.
            liquid.Add(
                Wave.Tone(0.15f, t => own * (1f + rise * t)).Swell(0.001f, halfLife),
                seconds * MathF.Pow(random.NextSingle(), 0.8f), 0.3f + 0.7f * random.NextSingle());
        }

        return liquid;
    }

    /// <summary>The growl of a large animal.</summary>
    public static Wave Growl(float seconds, float hertz, int seed = 1)
    {
        var flutter = Wave.Noise(seconds, seed).LowPass(26f).Peak(1f);
        // The pitch sinks from 1.12 to 0.82 times hertz with a slight wobble. The gain then
        // flutters about 29 times a second between 0.4 and 1, unevenly because its phase sways,
        // and that gives the rattle.
        var throat = Wave.Tone(seconds, t => hertz * (1.12f - 0.3f * t / seconds) * (1f + 0.05f * MathF.Sin(t * 47f)), Shape.Saw)
            .Add(Wave.Noise(seconds, seed + 1).LowPass(2400f), gain: 0.35f)
            .Gain(t => 0.7f + 0.3f * MathF.Sin(t * 29f * MathF.Tau + 3f * MathF.Sin(t * 9f)));
        // Two moving bands act as the mouth: one rises from 330 to 490 Hz and returns, the other
        // falls from 950 to 700 Hz. Both use copies; the low-pass works on throat itself and
        // therefore has to come last. Fade follows Drive, so the distortion cannot flatten it.
        return throat.Copy().BandPass(t => 330f + 160f * MathF.Sin(MathF.PI * t / seconds), 3.5f)
            .Add(throat.Copy().BandPass(t => 950f - 250f * t / seconds, 5f), gain: 0.6f)
            .Add(throat.LowPass(160f), gain: 0.8f)
            .Add(flutter, gain: 0.1f)
            .Drive(2.2f).Fade(0.08f, seconds * 0.45f);
    }

    /// <summary>High glassy tones in quick succession, for magic.</summary>
    public static Wave Shimmer(float seconds, ReadOnlySpan<float> hertz, int seed = 1)
    {
        var random = new Random(seed);
        var shimmer = Wave.Silence(seconds);
        // No tone starts in the last 30%, which is left for ringing out.
        for (var at = 0f; at < seconds * 0.7f; at += 0.03f + 0.03f * random.NextSingle())
        {
            // Walks through hertz in order: with three tones and 1 s, the first serves until about
            // 0.23 s. The minimum guards against rounding past the end, but an empty span still
            // throws. One tone in three, on average, sounds an octave higher.
            var tone = hertz[Math.Min((int)(at / (seconds * 0.7f) * hertz.Length), hertz.Length - 1)] * (random.Next(3) == 0 ? 2f : 1f);
            shimmer.Add(Glass(tone, 0.07f), at, 0.2f + 0.5f * random.NextSingle(), random.NextSingle() * 1.2f - 0.6f);
        }

        return shimmer;
    }

    /// <summary>The overtones of a low drum, for small speakers that cannot play frequencies below 200 Hz.</summary>
    private static Wave DrumOvertones(float hertz, float halfLife, int seed) =>
        Wave.Strike(
                halfLife * 5f,
                new Partial(hertz * 4.06f, 0.34f, halfLife * 0.6f),
                new Partial(hertz * 5.4f, 0.3f, halfLife * 0.5f),
                new Partial(hertz * 7.2f, 0.2f, halfLife * 0.35f))
            .Add(Wave.Noise(halfLife * 4f, seed + 40).BandPass(420f, 1.1f).Swell(0.002f, halfLife * 0.45f), gain: 1.2f);
}
