/*
 * Holds the clips for the player's actions in menus and with items, as static fields that other
 * code can use directly. SoundClip.Later gets a name, a length in seconds and a function, so a
 * field only describes its sound until the function is run. An array holds takes of one sound. The
 * seeds are constants, which keeps a sound the same from one start to the next, and each function
 * ends with Peak to set the level after mixing. Purse and Anvil build the layers that several
 * clips share.
 */
using MorvaneWorld.Engine.Sound.Synthesis;
using static MorvaneWorld.Content.Sounds.BasicSounds;
using static MorvaneWorld.Content.Sounds.Notes;

namespace MorvaneWorld.Content.Sounds;

/// <summary>Short sounds of controls, windows and items. They are synthesised once, in the background of the start-up.</summary>
internal static class InterfaceSounds
{
    /// <summary>
    /// The takes differ in pitch by less than a semitone and a half from the first, enough to avoid
    /// a mechanical repeat while they are still heard as one control.
    /// </summary>
    public static readonly SoundClip[] Tap =
    [
        SoundClip.Later("tap 1", 0.16f, () => Wood(640f).Room(0.12f, 0.2f, 0.2f).Peak(0.3f)),
        SoundClip.Later("tap 2", 0.16f, () => Wood(690f, 2).Room(0.12f, 0.2f, 0.2f).Peak(0.28f)),
        SoundClip.Later("tap 3", 0.16f, () => Wood(612f, 3).Room(0.12f, 0.2f, 0.2f).Peak(0.3f)),
    ];

    public static readonly SoundClip[] Back =
    [
        SoundClip.Later("back 1", 0.2f, () => Wood(410f, 4).Room(0.14f, 0.2f, 0.25f).Peak(0.3f)),
        SoundClip.Later("back 2", 0.2f, () => Wood(436f, 5).Room(0.14f, 0.2f, 0.25f).Peak(0.3f)),
    ];

    /// <summary>
    /// Wood first, then quiet iron 0.055 seconds later. LatchOff turns the order round, so that the
    /// two are heard as opposites.
    /// </summary>
    public static readonly SoundClip LatchOn = SoundClip.Later("latch on", 0.35f, () =>
        Wood(520f, 6).Add(Iron(1850f, 0.2f, 0.025f), 0.055f, 0.35f).Room(0.15f, 0.2f, 0.2f).Peak(0.32f));

    public static readonly SoundClip LatchOff = SoundClip.Later("latch off", 0.35f, () =>
        Iron(1500f, 0.2f, 0.02f).Gain(0.35f).Add(Wood(400f, 7), 0.05f).Room(0.15f, 0.2f, 0.2f).Peak(0.32f));

    public static readonly SoundClip[] Parchment =
    [
        SoundClip.Later("parchment 1", 0.5f, () => Paper(0.4f, 3).Fade(0.06f, 0.25f).Room(0.1f, 0.15f, 0.2f).Peak(0.3f)),
        SoundClip.Later("parchment 2", 0.5f, () => Paper(0.36f, 9).Fade(0.1f, 0.2f).Room(0.1f, 0.15f, 0.2f).Peak(0.3f)),
    ];

    public static readonly SoundClip Whoosh = SoundClip.Later("whoosh", 0.6f, () =>
        Swish(0.42f, 350f, 1900f, 4).Add(Swish(0.4f, 160f, 500f, 5), gain: 0.8f).Room(0.18f, 0.25f, 0.4f).Peak(0.35f));

    /// <summary>
    /// The arguments of Purse are the number of coins and the seed. More coins also make a longer
    /// sound, as they fall one after the other.
    /// </summary>
    public static readonly SoundClip[] Coins =
    [
        SoundClip.Later("coins 1", 0.8f, () => Purse(5, 11).Peak(0.36f)),
        SoundClip.Later("coins 2", 0.8f, () => Purse(6, 23).Peak(0.36f)),
        SoundClip.Later("coins 3", 0.8f, () => Purse(4, 31).Peak(0.36f)),
    ];

    public static readonly SoundClip Payment = SoundClip.Later("payment", 0.8f, () =>
        Purse(7, 5).Add(Wood(240f, 8), 0.3f, 1.2f).Peak(0.4f));

    /// <summary>
    /// The root, the fifth above it and the octave enter one after the other, each quieter and
    /// shorter than the one before, so the chord rises without growing louder.
    /// </summary>
    public static readonly SoundClip Crystal = SoundClip.Later("crystal", 1.3f, () =>
        Glass(D6, 0.2f).Add(Glass(D6 * 1.5f, 0.16f), 0.07f, 0.7f).Add(Glass(D6 * 2f, 0.14f), 0.13f, 0.5f)
            .Room(0.9f, 0.3f, 0.6f, 0.2f).Peak(0.34f));

    /// <summary>
    /// The gain is evaluated from left to right and equals (t / 0.34) squared: a quarter at 0.17
    /// seconds and full at the end. The iron enters at 0.29 seconds, shortly before the noise stops
    /// at its loudest, and so covers that edge.
    /// </summary>
    public static readonly SoundClip Blade = SoundClip.Later("blade", 1.4f, () =>
        Wave.Noise(0.34f, 12).BandPass(t => 2600f + 9000f * t, 3f).Gain(t => t / 0.34f * t / 0.34f).Gain(0.9f)
            .Add(Iron(820f, 1f, 0.16f), 0.29f, 0.55f).Add(Iron(1310f, 0.9f, 0.12f, 2), 0.3f, 0.3f)
            .Room(0.5f, 0.22f, 0.5f).Peak(0.42f));

    public static readonly SoundClip Armour = SoundClip.Later("armour", 0.8f, () =>
    {
        // With a fixed seed the rings fall in the same places each time. The draws are taken in
        // the order of the arguments below, so a new or moved draw changes all that follow.
        var random = new Random(8);
        var mail = Wave.Noise(0.3f, 3).LowPass(520f).Swell(0.03f, 0.05f).Gain(1.6f);
        // Small rings are strewn between 0.03 and 0.33 seconds and across the stereo field. The
        // result of Add is ignored, so the loop relies on Add mixing into the wave it is called
        // on.
        for (var i = 0; i < 26; i++)
            mail.Add(Coin(2100f + 2900f * random.NextSingle(), i), 0.03f + 0.3f * random.NextSingle(), 0.05f + 0.12f * random.NextSingle(),
                random.NextSingle() - 0.5f);
        return mail.Room(0.2f, 0.2f, 0.3f).Peak(0.4f);
    });

    public static readonly SoundClip Brewing = SoundClip.Later("brewing", 1.7f, () =>
        Bubbles(1.3f, 46, 420f, 3).Add(Glass(1480f, 0.05f), 0.02f, 0.5f)
            .Add(Wave.Noise(1.4f, 6).BandPass(900f, 0.7f).Fade(0.3f, 0.7f), gain: 0.05f).Room(0.3f, 0.25f, 0.3f).Peak(0.4f));

    public static readonly SoundClip[] Drop =
    [
        SoundClip.Later("drop 1", 0.6f, () =>
            Bubbles(0.12f, 4, 700f, 2).Add(Bubbles(0.02f, 1, 380f, 4), 0.02f, 1.2f).Room(0.3f, 0.3f, 0.3f).Peak(0.36f)),
        SoundClip.Later("drop 2", 0.6f, () =>
            Bubbles(0.14f, 5, 620f, 7).Add(Bubbles(0.02f, 1, 330f, 5), 0.03f, 1.2f).Room(0.3f, 0.3f, 0.3f).Peak(0.36f)),
    ];

    public static readonly SoundClip Drink = SoundClip.Later("drink", 1.5f, () =>
    {
        var gulps = Wood(900f, 12).Add(Wave.Noise(0.05f, 4).BandPass(1200f, 2f).Swell(0.002f, 0.01f), gain: 0.5f).Gain(0.5f);
        for (var i = 0; i < 3; i++)
        {
            // A local of the loop body, because the function below captures it. The loop variable
            // is shared by all rounds and could have moved on by the time the function is called.
            var hertz = 210f + 34f * i;
            // Three gulps start at 0.28, 0.55 and 0.82 seconds. Each rises to 1.72 times its first
            // pitch within 0.16 seconds, the first from 210 to about 361 Hz, and each starts 34 Hz
            // higher than the last, as in a bottle that empties.
            gulps.Add(Wave.Tone(0.16f, t => hertz * (1f + 4.5f * t)).Swell(0.02f, 0.03f), 0.28f + 0.27f * i)
                .Add(Bubbles(0.1f, 5, 520f, i + 3), 0.3f + 0.27f * i, 0.3f);
        }

        return gulps.Room(0.15f, 0.2f, 0.2f).Peak(0.42f);
    });

    public static readonly SoundClip Whetstone = SoundClip.Later("whetstone", 1.3f, () =>
    {
        // Half a sine over the length of the noise makes the stroke silent at both ends and
        // loudest in the middle. The second stroke starts at 0.44 seconds, after the noise of the
        // first has ended at 0.36, and sweeps higher.
        Wave Stroke(int seed, float to) => Wave.Noise(0.36f, seed).BandPass(t => 2300f + to * t, 4f)
            .Gain(t => MathF.Sin(MathF.PI * t / 0.36f)).Add(Iron(1730f, 0.5f, 0.05f), 0.27f, 0.12f);
        return Stroke(5, 6000f).Add(Stroke(6, 7600f), 0.44f).Room(0.25f, 0.2f, 0.3f).Peak(0.36f);
    });

    /// <summary>
    /// The parts follow the action: the lock, a creaking saw wave from 0.12 to 0.67 seconds, the
    /// lid as a drum at 0.66, and coins at 0.72. Move them together if the creak changes its
    /// length.
    /// </summary>
    public static readonly SoundClip Chest = SoundClip.Later("chest", 1.9f, () =>
        Iron(620f, 0.4f, 0.03f).Gain(0.6f)
            .Add(Wave.Tone(0.55f, t => 92f + 60f * t + 9f * MathF.Sin(t * 60f), Shape.Saw).BandPass(t => 700f + 500f * t, 5f)
                .Fade(0.12f, 0.2f), 0.12f, 0.5f)
            .Add(Drum(96f, 0.07f), 0.66f, 0.7f).Add(Purse(5, 3), 0.72f, 0.5f)
            .Room(0.5f, 0.25f, 0.5f).Peak(0.5f));

    public static readonly SoundClip Drag = SoundClip.Later("drag", 0.8f, () =>
        Wave.Noise(0.5f, 9).BandPass(t => 260f + 120f * MathF.Sin(t * 40f), 1.6f).Fade(0.06f, 0.15f)
            .Add(Wood(170f, 3), 0.46f, 0.9f).Room(0.2f, 0.2f, 0.4f).Peak(0.4f));

    public static readonly SoundClip Stamp = SoundClip.Later("stamp", 0.7f, () =>
        Drum(82f, 0.05f).Add(Wood(260f, 5), gain: 0.8f).Add(Paper(0.16f, 5).Fade(0.01f, 0.1f), 0.015f, 0.4f).Room(0.25f, 0.2f, 0.3f).Peak(0.5f));

    public static readonly SoundClip[] Hammer =
    [
        SoundClip.Later("hammer 1", 1.2f, () => Anvil(1).Add(Anvil(2), 0.42f, 0.8f).Room(0.4f, 0.22f, 0.5f).Peak(0.42f)),
    ];

    private static Wave Anvil(int seed) => Iron(1080f + 40f * seed, 0.8f, 0.09f, seed).Add(Wood(300f, seed), gain: 0.7f);

    /// <summary>
    /// Adds coins of random pitch, loudness and position, one after the other. A count of zero
    /// gives only silence.
    /// </summary>
    private static Wave Purse(int count, int seed)
    {
        var random = new Random(seed);
        var purse = Wave.Silence(0.3f);
        var at = 0f;
        for (var i = 0; i < count; i++)
        {
            purse.Add(Coin(2900f + 1500f * random.NextSingle(), i), at, 0.5f + 0.5f * random.NextSingle(), random.NextSingle() * 0.6f - 0.3f);
            // Gaps are between 0.025 and 0.075 seconds, so the last of five coins starts 0.1 to
            // 0.3 seconds after the first.
            at += 0.025f + 0.05f * random.NextSingle();
        }

        return purse.Room(0.2f, 0.2f, 0.25f);
    }
}
