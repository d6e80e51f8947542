/*
 * Makes the voice of each monster from a table of functions that turn a kind of sound and a seed
 * into a wave. Events pairs the entries of the table with the values of MonsterSound, and the
 * private Event adds the name, length, number of takes, room and level. Most throats are a Voice
 * that shouts, while Clicks and Wail serve monsters that need another kind of sound, and Fire,
 * Rocks, Bell or Bubbles are laid over some. A new entry in the table is enough to give a monster
 * its full set of events.
 */
using MorvaneWorld.Engine.Sound.Synthesis;
using static MorvaneWorld.Content.Sounds.BasicSounds;

namespace MorvaneWorld.Content.Sounds;

/// <summary>The voices of all monsters: attack, taunt, pain and death, and when they wait on the map.</summary>
public static class MonsterVoices
{
    /// <summary>
    /// The keys become the first half of the event names. An entry with an extra layer is a
    /// function of its own, which passes the same sound and seed on to its parts.
    /// </summary>
    private static readonly Dictionary<string, Func<MonsterSound, int, Wave>> Voices = new()
    {
        ["horse"] = VoiceOf(new(310f, 0.5f, 0.75f, 1.3f)),
        ["gravegnaw"] = VoiceOf(new(105f, 0.45f, 0.7f, 0.8f)),
        ["bellwretch"] = (sound, seed) =>
            VoiceOf(new(92f, 0.5f, 0.5f, 1f, Cry.DoubleCall))(sound, seed).Add(Bell(196f, 0.4f), gain: sound == MonsterSound.Taunt ? 0.5f : 0.3f),
        ["sexton_maw"] = VoiceOf(new(58f, 0.35f, 0.8f, 1.6f, Cry.DoubleCall)),
        ["ditch_hound"] = VoiceOf(new(150f, 0.25f, 0.6f, 0.9f, Cry.Bark)),
        ["thornback_sow"] = VoiceOf(new(118f, 0.3f, 0.9f, 1.1f, Cry.DoubleCall)),
        ["cellar_clicker"] = (sound, seed) => Clicks(sound, 2600f, seed),
        ["loomspinner"] = (sound, seed) => Clicks(sound, 1500f, seed).Add(new Voice(210f, 0.95f, 0.6f, 0.6f).Shout(sound, seed), gain: 0.5f),
        ["pale_tenant"] = (sound, seed) => Wail(sound, 330f, seed),
        ["rain_widow"] = (sound, seed) => Wail(sound, 440f, seed).Add(Bubbles(0.8f, 26, 700f, seed), gain: 0.25f),
        ["toll_keeper"] = (sound, seed) => Wail(sound, 165f, seed).Add(Wail(sound, 660f, seed + 1), gain: 0.3f)
            .Add(new Voice(70f, 0.6f, 0.5f, 1.4f).Shout(sound, seed), gain: 0.6f),
        ["gutterdrake"] = VoiceOf(new(190f, 0.75f, 0.5f, 0.7f, Cry.DoubleCall)),
        ["kilnback"] = (sound, seed) => VoiceOf(new(84f, 0.65f, 0.6f, 1.2f, Cry.Bark))(sound, seed).Add(Fire(0.9f, seed), gain: 0.5f),
        ["bridge_lout"] = VoiceOf(new(78f, 0.15f, 0.5f, 1.4f, Cry.Bark)),
        ["mossjaw"] = VoiceOf(new(66f, 0.3f, 0.7f, 1.5f)),
        ["grandfather_hill"] = (sound, seed) => VoiceOf(new(44f, 0.25f, 0.6f, 2f))(sound, seed).Add(Rocks(seed), gain: 0.6f),
    };

    /// <summary>Their names are like "gravegnaw_attack".</summary>
    internal static IEnumerable<BaseAudioEvent> Events =>
        from voice in Voices
        from sound in Enum.GetValues<MonsterSound>()
        select Event(voice.Key, voice.Value, sound);

    /// <summary>
    /// The name comes from the enum member itself, so renaming a member also renames the events.
    /// </summary>
    internal static string NameOf(string monster, MonsterSound sound) => $"{monster}_{sound.ToString().ToLowerInvariant()}";

    /// <summary>Crackling fire with a low roar.</summary>
    internal static Wave Fire(float seconds, int seed)
    {
        var random = new Random(seed);
        var fire = Wave.Noise(seconds, seed).LowPass(420f).Gain(1.2f).Add(Wave.Noise(seconds, seed + 1).BandPass(1500f, 0.8f), gain: 0.25f);
        // Crackles follow at random gaps of 0.008 to 0.058 seconds and stop 0.05 seconds before
        // the end, so that the last one fits. A fire of 0.05 seconds or less has none.
        for (var at = 0f; at < seconds - 0.05f; at += 0.008f + 0.05f * random.NextSingle())
            fire.Add(Wave.Noise(0.02f, random.Next()).BandPass(1500f + 4000f * random.NextSingle(), 2f).Swell(0.0005f, 0.003f), at,
                0.4f + random.NextSingle(), random.NextSingle() - 0.5f);
        return fire.Fade(0.05f, seconds * 0.5f);
    }

    private static ComplexAudioEvent Event(string monster, Func<MonsterSound, int, Wave> voice, MonsterSound sound)
    {
        var name = NameOf(monster, sound);
        var isIdle = sound == MonsterSound.Idle;
        // Death and taunts get more time than the short cries. The voice and its room should fit
        // in this length.
        var length = sound is MonsterSound.Death ? 2.8f : sound is MonsterSound.Taunt ? 2.3f : 1.4f;
        // Two variants of the sounds that are played most often.
        var variants = sound is MonsterSound.Attack or MonsterSound.Wounded or MonsterSound.Idle ? 2 : 1;
        // Mixing the kind of sound into the seed gives different noise to the sounds of one
        // monster. With enum values from 0 to 6 no two pairs meet: take 1 of value 2 gets 9. The
        // common loudness evens out voices that are built in very different ways.
        return new ComplexAudioEvent(name, SoundClip.Variants(
            name, variants, length, seed => voice(sound, seed * 7 + (int)sound).Room(0.25f, 0.12f, 0.4f).Loudness(-21f)))
        {
            AudioMixerGroupName = isIdle ? "Map Interactions/Monster Interactions" : "Interactions",
            PitchRange = new RangedFloat(0.94f, 1.06f),
            VolumeMultiplier = isIdle ? new RangedFloat(0.4f, 0.55f) : new RangedFloat(0.85f, 1f),
        };
    }

    private static Func<MonsterSound, int, Wave> VoiceOf(Voice voice) => voice.Shout;

    /// <summary>Clicking jaws and joints, for monsters with many legs.</summary>
    private static Wave Clicks(MonsterSound sound, float hertz, int seed)
    {
        var random = new Random(seed);
        // Length, then the gap between clicks at the start and at the end. An attack speeds up
        // from 0.03 to 0.012 seconds. Death, the default case, slows down from 0.012 to 0.16, like
        // something that runs down.
        var (seconds, slow, fast) = sound switch
        {
            MonsterSound.Attack => (0.55f, 0.03f, 0.012f),
            MonsterSound.Taunt => (1.4f, 0.09f, 0.02f),
            MonsterSound.Wounded => (0.35f, 0.008f, 0.03f),
            MonsterSound.Idle => (0.5f, 0.1f, 0.04f),
            _ => (1.5f, 0.012f, 0.16f),
        };
        var clicks = new Voice(hertz / 9f, 1f, 0.4f, 0.5f).Shout(sound, seed).Gain(0.25f);
        // The gap slides from the first value to the second and is then scaled by 0.7 to 1.3 to
        // sound alive. Halfway through a death it is 0.086 seconds, so the next click comes after
        // 0.06 to 0.11.
        for (var at = 0f; at < seconds; at += float.Lerp(slow, fast, at / seconds) * (0.7f + 0.6f * random.NextSingle()))
            clicks.Add(Wood(hertz * (0.8f + 0.4f * random.NextSingle()), random.Next()), at, 0.4f + 0.5f * random.NextSingle(),
                random.NextSingle() * 0.8f - 0.4f);
        return clicks;
    }

    /// <summary>Wailing, for ghosts.</summary>
    private static Wave Wail(MonsterSound sound, float hertz, int seed)
    {
        // The slide is the relative change of pitch at the end: an attack of 440 Hz climbs to 660,
        // and a death falls by 60 %.
        var (seconds, slide) = sound switch
        {
            MonsterSound.Attack => (0.8f, 0.5f),
            MonsterSound.Taunt => (1.6f, 0.12f),
            MonsterSound.Wounded => (0.55f, 0.9f),
            MonsterSound.Idle => (1.2f, 0.06f),
            _ => (2f, -0.6f),
        };
        var wail = Wave.Silence(seconds);
        // The root, a semitone above it that beats against it, a fifth, and an octave slightly
        // sharp. The mixture sounds uneasy rather than like a clean chord.
        foreach (var (part, gain) in new[] { (1f, 0.6f), (1.0595f, 0.35f), (1.498f, 0.3f), (2.01f, 0.18f) })
        {
            // The power of 1.5 holds the pitch back at first and bends it later. The vibrato runs
            // about six times a second, and its phase depends on the part and the seed, so the
            // parts do not waver in step. The pan spreads them from -0.4 for the root to 0.61 for
            // the octave.
            wail.Add(
                Wave.Tone(seconds, t => hertz * part * (1f + slide * MathF.Pow(t / seconds, 1.5f) + 0.02f * MathF.Sin(t * 38f + part * seed))),
                gain: gain, pan: part - 1.4f);
        }

        return wail.Add(Wave.Noise(seconds, seed).BandPass(t => hertz * 2f * (1f + slide * t / seconds), 6f), gain: 1.4f)
            // Breath, which is heard through music and on small speakers.
            .Add(Wave.Noise(seconds, seed + 1).BandPass(t => 1900f + 900f * MathF.Sin(MathF.PI * t / seconds), 1.2f), gain: 1.8f)
            .Fade(seconds * 0.25f, seconds * 0.5f).Room(1.2f, 0.5f, 0.9f, 0.3f).Center();
    }

    private static Wave Rocks(int seed)
    {
        var random = new Random(seed);
        var rocks = Wave.Noise(0.9f, seed).LowPass(180f).Fade(0.1f, 0.6f).Gain(1.5f);
        // Fourteen knocks fall at random within 0.8 seconds, inside the 0.9 seconds of the rumble
        // below them.
        for (var i = 0; i < 14; i++)
            rocks.Add(Wood(140f + 240f * random.NextSingle(), i), 0.8f * random.NextSingle(), 0.3f + 0.6f * random.NextSingle(),
                random.NextSingle() - 0.5f);
        return rocks;
    }
}
