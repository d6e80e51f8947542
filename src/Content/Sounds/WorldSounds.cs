/*
 * Defines the audio events of the map under the names by which they are known. Event makes
 * one-shot sounds in several variants, passing each lambda a seed that changes noise or pitch, and
 * Loop makes a single clip that repeats. The lambdas layer waves from BasicSounds, while Hoof,
 * Neigh and Leaving build the horse, whose calls come from Voice.
 */
using MorvaneWorld.Engine.Sound.Synthesis;
using static MorvaneWorld.Content.Sounds.BasicSounds;
using static MorvaneWorld.Content.Sounds.Notes;

namespace MorvaneWorld.Content.Sounds;

/// <summary>Sounds of the map: herbs, nests, footsteps, hooves and senses mode.</summary>
internal static class WorldSounds
{
    private const string Effects = "Map Interactions/Effects Interactions";
    private const string Monsters = "Map Interactions/Monster Interactions";

    /// <summary>Steps are heard for minutes, so they are only just louder than music and weather.</summary>
    private static readonly RangedFloat Underfoot = new(0.3f, 0.45f);

    /// <summary>
    /// Must stay below Underfoot: static initialisers run in textual order, and footstep and hoof
    /// would otherwise get a default range. The group names are constants and do not depend on the
    /// order.
    /// </summary>
    public static IReadOnlyList<BaseAudioEvent> Events { get; } =
    [
        Event("herb_collect", Effects, 2, 0.9f, seed => Paper(0.3f, seed).LowPass(3800f).Fade(0.02f, 0.2f)
            .Add(Wood(520f, seed), 0.16f, 0.5f).Add(Lute(A4, 0.6f), 0.2f, 0.4f).Room(0.3f, 0.2f, 0.3f).Peak(0.36f)),
        Loop("nest_loop", Monsters, 6f, () => Growl(7f, 41f, 3).Gain(0.5f).Add(Wave.Noise(7f, 4).LowPass(190f), gain: 0.9f)
            .Add(Bubbles(6.5f, 40, 240f, 5), gain: 0.3f).Loop(1f).Peak(0.4f)),
        Event("monster_appears", Monsters, 1, 1.9f, _ =>
            Swish(0.6f, 180f, 700f, 3).Add(Growl(0.8f, 72f, 4), 0.25f, 0.5f).Room(0.9f, 0.3f, 0.7f).Peak(0.25f)),
        Event("monster_vanishes", Monsters, 1, 1.3f, _ => Swish(0.7f, 800f, 150f, 6).Room(0.6f, 0.3f, 0.7f).Peak(0.34f)),
        Event("senses_in", "UI", 1, 2.2f, _ => Wave.Noise(0.8f, 3).BandPass(t => 250f + 3800f * t * t, 3f).Fade(0.6f, 0.1f)
            .Add(Drum(44f, 0.2f), 0.74f, 0.8f).Add(Shimmer(0.8f, [D5, A5], 4), 0.7f, 0.5f).Room(1.1f, 0.35f, 0.9f).Peak(0.46f)),
        Event("senses_out", "UI", 1, 1.7f, _ => Wave.Noise(0.7f, 5).BandPass(t => 3600f * MathF.Exp(-t * 4.5f) + 180f, 3f).Fade(0.03f, 0.5f)
            .Add(Drum(52f, 0.12f), gain: 0.6f).Room(0.8f, 0.3f, 0.9f).Peak(0.4f)),
        Event("senses_pulse", "UI", 1, 1.4f, _ => Drum(46f, 0.12f).Add(Glass(D6, 0.12f), 0.04f, 0.45f).Room(0.8f, 0.35f, 0.9f).Peak(0.38f)),
        // A fire dies down in its second half, which would be heard at each repetition.
        Loop("campfire", Effects, 6, () => MonsterVoices.Fire(14, 1).Cut(7, 0.01f).Loop(1).Peak(0.22f)),
        Event("footstep", Effects, 4, 0.3f, seed => Wave.Noise(0.09f, seed).LowPass(1500f + 180f * seed).Swell(0.004f, 0.014f)
            .Add(Paper(0.07f, seed + 4).Fade(0.01f, 0.04f), 0.015f, 0.35f).Room(0.08f, 0.12f, 0.2f).Peak(0.57f), Underfoot),
        Event("hoof", Effects, 4, 0.35f, seed => Hoof(seed, seed).Room(0.1f, 0.15f, 0.2f).Peak(0.67f), Underfoot),
        Event("horse_appears", Effects, 3, 1.9f, seed => Neigh(seed)
            .Add(Wood(270f, 1), 1.05f, 0.5f).Add(Wood(250f, 2), 1.2f, 0.5f).Room(0.4f, 0.2f, 0.5f).Loudness(-23f)),
        Event("horse_disappears", Effects, 2, 2f, seed => Leaving(seed).Room(0.4f, 0.25f, 0.5f).Loudness(-27f)),
        Event("teleport", Effects, 1, 1.5f, _ =>
            Shimmer(0.5f, [A4, D5, A5, D6], 9).Gain(0.5f).Add(Swish(0.5f, 300f, 2600f, 4)).Room(0.7f, 0.3f, 0.7f).Peak(0.19f)),
    ];

    /// <summary>
    /// A greater height raises both wooden parts, from 260 and 720 Hz at 0 to 284 and 770 Hz at 1,
    /// while the drum stays at 98 Hz.
    /// </summary>
    private static Wave Hoof(int height, int seed) =>
        Wood(260f + 24f * height, seed).Add(Drum(98f, 0.03f, seed), gain: 0.5f).Add(Wood(720f + 50f * height, seed + 4), gain: 0.7f);

    private static Wave Neigh(int seed)
    {
        // Cry keeps its default, RisingSnarl, so the attack below lasts 0.8 s and rises, at 270
        // Hz, from about 189 to 446 Hz.
        var horse = new Voice(310f, 0.5f, 0.75f, 1.3f);
        // Where a second call is added, it starts before the first has ended, for example at 0.42
        // s into a wounded cry of 0.5 s, so that both join into one neigh.
        return seed switch
        {
            1 => horse.Shout(MonsterSound.Taunt, 5),
            2 => horse.Shout(MonsterSound.Wounded, 6).Add(horse.Shout(MonsterSound.Idle, 7), 0.42f),
            _ => (horse with { Hertz = 270f }).Shout(MonsterSound.Attack, 8).Gain(0.7f).Add(horse.Shout(MonsterSound.Wounded, 9), 0.62f),
        };
    }

    /// <summary>A snort, and hooves that trot away.</summary>
    private static Wave Leaving(int seed)
    {
        var horse = Wave.Noise(0.35f, seed).BandPass(700f, 1.2f).Gain(t => 0.6f + 0.4f * MathF.Sin(t * 150f)).Swell(0.03f, 0.09f);
        // Seven steps fall from a gain of 0.8 to 0.2, alternating between two heights. The gain
        // would reach 0 at a ninth step and turn negative after it.
        for (var step = 0; step < 7; step++)
            horse.Add(Hoof(step % 2, seed + step), 0.35f + 0.17f * step, 0.8f - 0.1f * step);
        return horse;
    }

    /// <summary>
    /// Without a volume the multiplier is 1, and the level is that set by Peak or Loudness in the
    /// lambda.
    /// </summary>
    private static ComplexAudioEvent Event(
        string name, string group, int variants, float seconds, Func<int, Wave> make, RangedFloat? volume = null) =>
        new(name, SoundClip.Variants(name, variants, seconds, make))
        {
            AudioMixerGroupName = group,
            PitchRange = new RangedFloat(0.96f, 1.04f),
            VolumeMultiplier = volume ?? 1f,
        };

    /// <summary>
    /// The given seconds are the length after overlapping: both loops make 7 s of sound and call
    /// Loop with 1 s, which leaves the 6 s stated. Change these numbers together.
    /// </summary>
    private static ComplexAudioEvent Loop(string name, string group, float seconds, Func<Wave> make) =>
        new(name, SoundClip.Later(name, seconds, make))
        {
            AudioMixerGroupName = group,
            Loop = true,
            FadeIn = new FadeData(0f, 1.2f),
            FadeOut = new FadeData(0f, 1.2f),
        };
}
