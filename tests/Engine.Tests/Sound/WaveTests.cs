/*
 * Checks synthesised waves by what is heard of them: each wave is played through the mixer, and
 * the samples that come out are measured. One measure gives the amplitude at a single frequency,
 * for tuning and filters; the other gives the loudness of a stretch of time, for the decay of a
 * room. Waves are brought to a peak of 0.5 before playing, so comparisons within one recording are
 * ratios, not absolute levels.
 */
using MorvaneWorld.Engine.Sound;
using MorvaneWorld.Engine.Sound.Synthesis;

namespace MorvaneWorld.Tests.Engine.Sound;

public class WaveTests
{
    /// <summary>
    /// Each entry names the frequency at which its wave must be strongest. The waves are built
    /// inside the test, so one that fails to build fails only its own case.
    /// </summary>
    public static TheoryData<string, Func<Wave>, float> Pitched => new()
    {
        { "sine", () => Wave.Tone(0.5f, 440f), 440f },
        { "saw", () => Wave.Tone(0.5f, 1000f, Shape.Saw), 1000f },
        { "square", () => Wave.Tone(0.5f, 700f, Shape.Square), 700f },
        { "low string", () => Wave.Pluck(0.5f, 110f), 110f },
        { "high string", () => Wave.Pluck(0.5f, 987.8f, halfLife: 1f), 987.8f },
        { "bell", () => Wave.Strike(0.5f, new Partial(523f, 0.8f, 1f)), 523f },
    };

    [Theory]
    [MemberData(nameof(Pitched))]
    public void Tones_are_in_tune(string name, Func<Wave> make, float hertz)
    {
        // Compares the amplitude at a frequency with that a quarter tone beside it.
        var samples = Render(make());
        var there = Strength(samples, hertz);
        // A quarter tone is a factor of 2^(1/24), about 1.03.
        Assert.True(there > 1.5f * Strength(samples, hertz * 1.03f), name);
        Assert.True(there > 1.5f * Strength(samples, hertz / 1.03f), name);
    }

    [Fact]
    public void Reverb_decays_and_loop_ends_match()
    {
        var room = Render(Wave.Noise(0.05f).Room(1f));
        // Compares early with late echoes; the next check makes sure that the tail does not simply
        // break off in between.
        Assert.True(Loudness(room, 0.1f, 0.2f) > 20f * Loudness(room, 0.9f, 1f));
        Assert.True(Loudness(room, 0.3f, 0.4f) > 1e-4f);

        // The 0.25 seconds are taken from the length, leaving 0.75 of 1 second.
        var loop = Render(Wave.Tone(1f, 440f).Loop(0.25f));
        Assert.Equal(0.75f, loop.Length / 2f / SoundClip.Rate, 3);
        // Compares the last and the first sample of the left channel. At 440 Hz and a peak of 0.5,
        // neighbouring samples differ by up to 0.03 anyway, so they need not be equal.
        Assert.Equal(loop[^2], loop[0], 0.08f);
    }

    [Fact]
    public void Filters_attenuate_the_right_frequencies()
    {
        Wave Two() => Wave.Tone(0.4f, 200f).Add(Wave.Tone(0.4f, 5000f));
        var low = Render(Two().LowPass(800f));
        Assert.True(Strength(low, 200f) > 20f * Strength(low, 5000f));
        var high = Render(Two().HighPass(2000f));
        Assert.True(Strength(high, 5000f) > 20f * Strength(high, 200f));
        var band = Render(Two().BandPass(5000f, 4f));
        // With the 200 Hz tone gone, the 5000 Hz tone makes up the whole peak, which Render sets
        // to 0.5.
        Assert.Equal(0.5f, Strength(band, 5000f), 0.02f);
    }

    /// <summary>Plays the wave through a mixer and returns interleaved stereo samples.</summary>
    private static float[] Render(Wave wave)
    {
        using var game = new TestGame();
        game.Frame();
        var source = new SceneObject("source").Add<SoundSource>();
        source.Clip = wave.Peak(0.5f).Clip("test");
        source.Play();
        // Pulls Latency extra frames and drops them from the front, so that index 0 is the start
        // of the clip and its end is not cut off.
        var stereo = new float[((int)(source.Clip.Length * SoundClip.Rate) + Mixer.Latency) * 2];
        game.Host.Sound.Pull(stereo);
        return stereo[(Mixer.Latency * 2)..];
    }

    /// <summary>
    /// Correlates the left channel with a cosine and a sine of the frequency. Using both makes the
    /// result independent of the tone's phase.
    /// </summary>
    private static float Strength(float[] stereo, float hertz)
    {
        var x = 0.0;
        var y = 0.0;
        for (var i = 0; i < stereo.Length / 2; i++)
        {
            var (sin, cos) = Math.SinCos(Math.Tau * hertz * i / SoundClip.Rate);
            x += stereo[i * 2] * cos;
            y += stereo[i * 2] * sin;
        }

        // The amplitude is the length of (x, y) times 2 / frames. The array holds two samples per
        // frame, hence 4 / Length.
        return (float)(Math.Sqrt(x * x + y * y) / stereo.Length * 4.0);
    }

    /// <summary>
    /// Root mean square over both channels. The times are in seconds and must lie within the
    /// recording; doubling the whole frame number keeps the cut at the start of a frame.
    /// </summary>
    private static float Loudness(float[] stereo, float from, float to)
    {
        var part = stereo[((int)(from * SoundClip.Rate) * 2)..((int)(to * SoundClip.Rate) * 2)];
        return MathF.Sqrt(part.Sum(sample => sample * sample) / part.Length);
    }
}
