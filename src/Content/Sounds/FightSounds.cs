/*
 * Builds the sounds of combat from synthesised waves: swings, hits, parries, moves of monsters,
 * bombs and signs. Events lists them, and Event joins a name, a number of takes, a length in
 * seconds and a recipe into an audio event with common settings. A recipe gets a seed, and where
 * there are several takes it varies pitch, length or noise with it, so that repeated blows do not
 * sound alike. The private methods below supply the layers. The recipe mixes them, often adds
 * Room, and sets the level with Loudness or Peak as its last step.
 */
using MorvaneWorld.Engine.Sound.Synthesis;
using static MorvaneWorld.Content.Sounds.BasicSounds;
using static MorvaneWorld.Content.Sounds.Notes;

namespace MorvaneWorld.Content.Sounds;

/// <summary>Sounds of swords, hits, signs and bombs.</summary>
internal static class FightSounds
{
    /// <summary>
    /// Keep Loudness or Peak at the end of a recipe, because a layer or gain added after it would
    /// change the level again. Recipes with five takes use Length and Band, which both repeat after
    /// five seeds, so five seeds in a row give five different pairs. For seeds 0 to 4, Length is
    /// 0.85, 1, 1.15, 0.925 and 1.075, and Band is 0.8, 0.9, 1, 1.1 and 1.2. Seed 2 is thus the
    /// longest take at normal pitch.
    /// </summary>
    public static IReadOnlyList<BaseAudioEvent> Events { get; } =
    [
        // A blow lands 0.2 seconds after its swing has started, which is over by then.
        Event("sword_swing", 3, 0.2f, seed => Swing(0.2f, 700f + 90f * seed, 2600f, seed).Loudness(-28f)),
        Event("sword_swing_strong", 5, 0.3f, seed => Swing(0.24f * Length(seed), 420f * Band(seed), 2500f * Band(seed), seed).Loudness(-26f)),
        Event("sword_swing_late", 2, 0.3f, seed => Swing(0.28f, 300f, 1300f, seed).Loudness(-27f)),
        Event("sword_glow", 1, 0.9f, _ => Glass(1760f, 0.1f).Add(Bell(A5, 0.15f), gain: 0.2f).Room(0.5f, 0.25f, 0.5f).Loudness(-30f)),
        Event("sword_hit_flesh", 3, 0.6f, seed => Hit(seed).Room(0.35f, 0.35f, 0.3f).Loudness(-17f)),
        Event("sword_hit_hard", 3, 0.8f, seed => Hit(seed + 5).Gain(0.6f).Add(Iron(640f + 90f * seed, 0.5f, 0.05f, seed), gain: 0.55f)
            .Add(Wood(620f, seed), gain: 0.8f).Room(0.35f, 0.3f, 0.4f).Loudness(-16.5f)),
        Event("sword_hit_strong", 5, 0.6f, seed => Thud(Length(seed), Band(seed), seed).Room(0.35f, 0.3f, 0.4f).Loudness(-19f)),
        Event("sword_hit_critical", 2, 1.2f, seed => Hit(seed).Add(Thud(1.3f, 0.9f, seed), gain: 0.9f).Add(Drum(56f, 0.12f, seed), gain: 0.8f)
            .Add(Iron(1240f, 0.8f, 0.12f, seed), gain: 0.4f).Room(0.5f, 0.3f, 0.6f).Loudness(-15f)),
        Event("parry", 3, 1.1f, seed => Clash(760f + 70f * seed, 0.1f, seed).Room(0.4f, 0.22f, 0.5f).Loudness(-17f)),
        Event("parry_perfect", 2, 1.9f, seed =>
            Clash(980f + 60f * seed, 0.28f, seed).Add(Bell(A5, 0.2f), gain: 0.22f).Room(0.9f, 0.3f, 0.6f, 0.2f).Loudness(-15.5f)),
        Event("deflect", 2, 0.9f, seed =>
            Clash(560f + 50f * seed, 0.05f, seed).Add(Swish(0.22f, 1800f, 500f, seed), at: 0.03f).Room(0.3f, 0.2f, 0.4f).Loudness(-19f)),
        Event("player_hit", 3, 0.8f, seed => Drum(74f + 5f * seed, 0.07f, seed).Add(Hit(seed + 3), gain: 0.8f)
            .Add(new Voice(128f, 0.55f, 0.1f, 1f).Shout(MonsterSound.Wounded, seed), gain: 0.35f).Room(0.2f, 0.15f, 0.4f).Loudness(-19f)),
        Event("player_defeated", 1, 3.4f, _ => Drum(48f, 0.3f).Gain(0.7f).Add(new Voice(112f, 0.6f, 0.15f, 1f).Shout(MonsterSound.Death, 3), gain: 0.7f)
            .Add(Bell(D4, 0.9f), 0.35f, 0.5f).Room(1.8f, 0.38f).Peak(0.55f)),
        Event("finisher", 1, 2.4f, _ => Swish(0.5f, 200f, 3800f, 2).Add(Clash(520f, 0.2f, 4), 0.42f).Add(Drum(46f, 0.25f), 0.42f, 1.5f)
            .Add(Hit(6), 0.43f).Room(1.2f, 0.33f, 0.9f).Peak(0.62f)),
        Event("monster_wind_up", 1, 0.8f, _ => WindUp(0.7f).Loudness(-20f)),
        Event("monster_lunge", 2, 0.5f, seed =>
            Growl(0.3f, 190f + 22f * seed, seed).Add(Swish(0.3f, 500f, 1900f, seed), 0.08f, 0.8f).Room(0.15f, 0.15f, 0.4f).Loudness(-20f)),
        Event("monster_blow", 5, 0.5f, seed => Thud(Length(seed), 0.8f * Band(seed), seed + 20).Room(0.2f, 0.15f, 0.4f).Loudness(-20f)),
        Event("monster_falls", 2, 1.6f, seed => Drum(50f, 0.16f, seed).Add(Drum(66f, 0.1f, seed), 0.16f, 0.6f).Add(Wood(310f, seed), 0.01f, 0.9f)
            // The part that small speakers can play.
            .Add(Wave.Noise(0.3f, seed + 60).BandPass(480f, 1f).Swell(0.002f, 0.05f), gain: 5f)
            .Add(Wave.Noise(0.2f, seed + 61).BandPass(600f, 1f).Swell(0.002f, 0.035f), 0.16f, 3f)
            .Add(Paper(0.4f, seed).LowPass(1800f).Fade(0.02f, 0.3f), 0.02f, 0.8f).Room(0.6f, 0.25f, 0.6f).Loudness(-18.7f)),
        Event("bomb_throw", 2, 0.7f, seed =>
            Swish(0.45f, 900f, 260f, seed).Add(Glass(1900f, 0.03f), gain: 0.2f).Room(0.2f, 0.2f, 0.4f).Peak(0.36f)),
        Event("bomb_explosion", 2, 3.2f, seed => Explosion(seed).Room(1.9f, 0.35f, 1f, 0.6f).Peak(0.75f)),
        Event("sign_fire", 1, 2f, _ =>
            MonsterVoices.Fire(1.2f, 4).Add(Swish(0.7f, 240f, 1500f, 5), gain: 0.9f).Room(0.8f, 0.28f, 0.7f).Peak(0.52f)),
        Event("sign_push", 1, 1.9f, _ => Swish(0.5f, 90f, 900f, 3).Add(Drum(44f, 0.22f), 0.16f, 1.5f)
            .Add(Wave.Noise(0.7f, 5).LowPass(t => 2400f * MathF.Exp(-t * 7f) + 90f).Swell(0.01f, 0.12f), 0.16f).Room(1f, 0.3f, 0.9f)
            .Loudness(-18f)),
        Event("sign_shield", 1, 2.2f, _ => Shimmer(0.6f, [D5, A5, D6], 3).Gain(0.5f).Add(Instruments.Strings(D4, 1.3f, 6f), gain: 0.7f)
            .Add(Glass(587f, 0.3f), 0.2f, 0.5f).Room(1f, 0.3f, 0.7f, 0.2f).Peak(0.45f)),
        Event("sign_shield_breaks", 1, 1.6f, _ => Glass(1170f, 0.12f).Add(Glass(1760f, 0.08f), 0.03f, 0.7f)
            .Add(Glass(2640f, 0.05f), 0.08f, 0.5f).Add(Drum(70f, 0.08f)).Room(0.7f, 0.28f, 0.6f).Peak(0.5f)),
        Event("sign_trap", 1, 2.2f, _ => Wave.Tone(1.2f, t => 62f + 2f * MathF.Sin(t * 50f), Shape.Square).LowPass(t => 300f + 900f * t)
            .Fade(0.2f, 0.5f).Gain(0.5f).Add(Shimmer(0.8f, [A4, D5, A4], 8), gain: 0.4f).Room(0.9f, 0.3f, 0.8f).Peak(0.45f)),
        Event("sign_mind", 1, 2.3f, _ => Instruments.Strings(D4, 1.5f, 5f).Add(Instruments.Strings(D4 * 1.0595f, 1.5f, 5f))
            .Add(Wave.Noise(1.4f, 3).BandPass(t => 900f + 600f * MathF.Sin(t * 9f), 5f).Fade(0.4f, 0.7f), gain: 0.8f).Room(1.2f, 0.4f, 0.9f)
            .Peak(0.42f)),
    ];

    /// <summary>
    /// The name serves both the event and its clips. The ranges vary pitch by 5 % either way and
    /// lower the volume by up to 12 %, on top of the differences that the seed makes between takes.
    /// </summary>
    private static ComplexAudioEvent Event(string name, int variants, float seconds, Func<int, Wave> make) =>
        new(name, SoundClip.Variants(name, variants, seconds, make))
        {
            AudioMixerGroupName = "Interactions",
            PitchRange = new RangedFloat(0.95f, 1.05f),
            VolumeMultiplier = new RangedFloat(0.88f, 1f),
        };

    /// <summary>Relative length of a take, within 15 %.</summary>
    private static float Length(int seed) => 1f + 0.075f * (seed * 2 % 5 - 2);

    /// <summary>Relative pitch of a take, within 20 %.</summary>
    private static float Band(int seed) => 1f + 0.1f * (seed % 5 - 2);

    /// <summary>A blade in the air, loudest after 0.1 seconds.</summary>
    private static Wave Swing(float seconds, float from, float to, int seed)
    {
        // Solves (0.1 / seconds) ^ shape = 0.5, which puts the top of the sine below at 0.1
        // seconds whatever the length. For 0.2 seconds the shape is 1, and for 0.28 seconds it is
        // about 0.67. The length must be more than 0.1 seconds: at exactly 0.1 the divisor is
        // zero. The shortest swing in use is 0.24 * 0.85 = 0.204 seconds.
        var shape = MathF.Log(0.5f) / MathF.Log(0.1f / seconds);
        // The centre of the band moves by equal ratios in equal times, as the ear hears pitch.
        // From 700 to 2600 Hz it passes about 1350 Hz halfway, not 1650.
        Wave Air(float low, float high, int air) => Wave.Noise(seconds, air).BandPass(t => low * MathF.Pow(high / low, t / seconds), 1.8f);
        // The second layer starts an octave lower, ends at 0.4 of the target and takes another
        // noise seed, which gives the blade some width below the main sweep. The squared sine is
        // zero at both ends, so that the swing starts and stops without a click.
        return Air(from, to, seed).Add(Air(from * 0.5f, to * 0.4f, seed + 9), gain: 0.5f)
            .Gain(t => MathF.Pow(MathF.Sin(MathF.PI * MathF.Pow(t / seconds, shape)), 2f));
    }

    /// <summary>A blade that hits: a crack, a body that small speakers can play too, a drum, and drops.</summary>
    private static Wave Hit(int seed) =>
        Wave.Noise(0.05f, seed).BandPass(3000f, 0.9f).Swell(0.0003f, 0.005f).Gain(2.4f)
            .Add(Wave.Noise(0.14f, seed + 30).BandPass(t => 1900f * MathF.Pow(440f / 1900f, MathF.Min(1f, t / 0.03f)), 1.3f).Swell(0.001f, 0.02f),
                gain: 2f)
            .Add(Wave.Strike(0.2f, new Partial(376f + 14f * seed, 0.5f, 0.026f), new Partial(632f + 23f * seed, 0.6f, 0.018f),
                new Partial(1090f + 40f * seed, 0.5f, 0.011f)))
            .Add(Drum(105f + 9f * seed, 0.04f, seed), gain: 0.35f)
            .Add(Bubbles(0.08f, 8, 1300f, seed), 0.02f, 0.35f)
            .Drive(1.4f);

    /// <summary>The weight of a heavy blow.</summary>
    private static Wave Thud(float length, float band, int seed) =>
        Wave.Tone(0.16f * length, t => band * (260f + 640f * MathF.Exp(-t * 60f / length))).Swell(0.001f, 0.03f * length)
            .Add(Wave.Noise(0.16f, seed).BandPass(t => band * (300f + 700f * MathF.Exp(-t * 50f / length)), 1.2f).Swell(0.001f, 0.025f * length),
                gain: 1.2f)
            .Add(Drum(62f * band, 0.07f * length, seed), gain: 0.5f)
            .Drive(1.5f);

    /// <summary>A threat that swells and stops shortly before the blow.</summary>
    private static Wave WindUp(float seconds)
    {
        // Rises from 46 Hz to 88 Hz over the 0.7 seconds that the event asks for.
        float Hertz(float t) => 46f + 60f * t;
        // Hides the static Band of the class inside this method. It takes a time, not a seed, and
        // opens from 520 to 1660 Hz by equal ratios.
        float Band(float t) => 520f * MathF.Pow(1660f / 520f, t / seconds);
        // The saw runs at three times the frequency of the square wave below, its third harmonic,
        // so both climb together and stay in tune. The filter comes before Drive, so only the band
        // that passes is distorted.
        var snarl = Wave.Tone(seconds, t => 3f * Hertz(t), Shape.Saw).Add(Wave.Noise(seconds, 3), gain: 0.3f)
            .BandPass(Band, 1.6f).Gain(2.5f).Drive(2f);
        // The cut comes 0.05 seconds before the given length, at 0.65 of 0.7 seconds, which leaves
        // a short gap before the blow. By then the low-pass has opened from 160 to 745 Hz, so the
        // threat grows brighter as well as higher.
        return Wave.Tone(seconds, Hertz, Shape.Square).LowPass(t => 160f + 900f * t).Gain(0.33f).Add(snarl)
            .Fade(0.3f, 0.03f).Cut(seconds - 0.05f, 0.03f);
    }

    /// <summary>
    /// Two blades ring at frequencies 1.34 apart, the second 6 milliseconds later and with a
    /// shorter half-life, over a short burst of high noise for the contact. The lengths follow the
    /// half-life so that the ringing can die away before the wave ends: after seven half-lives less
    /// than 1 % is left. A half-life of 0.1 gives 0.9 seconds for the first and 0.8 for the second.
    /// </summary>
    private static Wave Clash(float hertz, float halfLife, int seed) =>
        Iron(hertz, halfLife * 7f + 0.2f, halfLife, seed).Add(Iron(hertz * 1.34f, halfLife * 6f + 0.2f, halfLife * 0.8f, seed + 1), 0.006f, 0.7f)
            .Add(Wave.Noise(0.12f, seed).HighPass(2500f).Swell(0.0004f, 0.014f), gain: 0.8f);

    /// <summary>
    /// The blast starts bright and turns dull fast: the low-pass falls from 7130 Hz to about 2980
    /// after 0.1 seconds, and towards 130. Below it a tone drops from 116 to about 30 Hz within its
    /// second. The fire enters 0.12 seconds late, so that the blast does not cover its start, and
    /// Drive comes last to press the three layers together.
    /// </summary>
    private static Wave Explosion(int seed) =>
        Wave.Noise(1.6f, seed).LowPass(t => 7000f * MathF.Exp(-t * 9f) + 130f, 0.9f).Swell(0.002f, 0.14f).Gain(1.6f)
            .Add(Wave.Tone(1f, t => 90f * MathF.Exp(-t * 3f) + 26f).Swell(0.003f, 0.16f), gain: 1.2f)
            .Add(MonsterVoices.Fire(0.9f, seed), 0.12f, 0.3f).Drive(2f);
}
