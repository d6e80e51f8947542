using MorvaneWorld.Audio;
using MorvaneWorld.Engine.Sound.Synthesis;
using static MorvaneWorld.Content.Sounds.BasicSounds;
using static MorvaneWorld.Content.Sounds.Notes;

namespace MorvaneWorld.Content.Sounds;

/// <summary>Sounds of swords, hits, signs and bombs.</summary>
internal static class FightSounds
{
    public static IReadOnlyList<BaseAudioEvent> Events { get; } =
    [
        Event("sword_swing", 3, 0.5f, seed => Swish(0.26f, 700f + 120f * seed, 3400f, seed)
            .Add(Swish(0.24f, 260f, 900f, seed + 9), gain: 0.7f).Room(0.2f, 0.15f, 0.4f).Peak(0.36f)),
        Event("sword_swing_strong", 2, 0.7f, seed =>
            Swish(0.4f, 380f, 2600f, seed).Add(Swish(0.42f, 140f, 620f, seed + 9)).Room(0.3f, 0.2f, 0.5f).Peak(0.46f)),
        Event("sword_swing_late", 2, 0.8f, seed =>
            Swish(0.5f, 240f, 1300f, seed).Add(Swish(0.5f, 90f, 380f, seed + 9), gain: 1.2f).Room(0.3f, 0.2f, 0.5f).Peak(0.44f)),
        Event("sword_glow", 1, 0.9f, _ => Glass(1760f, 0.1f).Add(Bell(A5, 0.15f), gain: 0.2f).Room(0.5f, 0.25f, 0.5f).Loudness(-28f)),
        Event("sword_hit_flesh", 3, 0.7f, seed => Cut(seed).Room(0.2f, 0.15f, 0.4f).Loudness(-19f)),
        Event("sword_hit_hard", 3, 1f, seed => Iron(640f + 90f * seed, 0.6f, 0.05f, seed).Gain(0.6f).Add(Wood(210f, seed), gain: 1.1f)
            .Add(Cut(seed + 5), gain: 0.4f).Room(0.3f, 0.2f, 0.4f).Loudness(-18f)),
        Event("sword_hit_critical", 2, 1.4f, seed => Cut(seed).Add(Drum(56f, 0.12f, seed), gain: 1.2f)
            .Add(Iron(1240f, 0.8f, 0.12f, seed), gain: 0.3f).Room(0.6f, 0.25f, 0.6f).Loudness(-15f)),
        Event("parry", 3, 1.1f, seed => Clash(760f + 70f * seed, 0.1f, seed).Room(0.4f, 0.22f, 0.5f).Loudness(-17f)),
        Event("parry_perfect", 2, 1.9f, seed =>
            Clash(980f + 60f * seed, 0.28f, seed).Add(Bell(A5, 0.2f), gain: 0.22f).Room(0.9f, 0.3f, 0.6f, 0.2f).Loudness(-15.5f)),
        Event("deflect", 2, 0.9f, seed =>
            Clash(560f + 50f * seed, 0.05f, seed).Add(Swish(0.22f, 1800f, 500f, seed), at: 0.03f).Room(0.3f, 0.2f, 0.4f).Loudness(-19f)),
        Event("player_hit", 3, 0.8f, seed => Drum(74f + 5f * seed, 0.07f, seed).Add(Cut(seed + 3), gain: 0.6f)
            .Add(new Voice(128f, 0.55f, 0.1f, 1f).Shout(MonsterSound.Wounded, seed), gain: 0.35f).Room(0.2f, 0.15f, 0.4f).Loudness(-19f)),
        Event("player_defeated", 1, 3.4f, _ => Drum(48f, 0.3f).Add(new Voice(112f, 0.6f, 0.15f, 1f).Shout(MonsterSound.Death, 3), gain: 0.35f)
            .Add(Bell(D3, 0.9f), 0.35f, 0.45f).Room(1.8f, 0.38f).Peak(0.55f)),
        Event("finisher", 1, 2.4f, _ => Swish(0.5f, 200f, 3800f, 2).Add(Clash(520f, 0.2f, 4), 0.42f).Add(Drum(46f, 0.25f), 0.42f, 1.5f)
            .Add(Cut(6), 0.43f).Room(1.2f, 0.33f, 0.9f).Peak(0.62f)),
        Event("monster_wind_up", 1, 1f, _ => Wave.Tone(0.6f, t => 46f + 70f * t, Shape.Square).LowPass(t => 160f + 900f * t)
            .Fade(0.4f, 0.08f).Room(0.3f, 0.2f, 0.6f).Peak(0.34f)),
        Event("monster_lunge", 2, 0.7f, seed =>
            Growl(0.3f, 120f + 14f * seed, seed).Add(Swish(0.3f, 500f, 1900f, seed), 0.08f, 0.8f).Room(0.2f, 0.15f, 0.4f).Peak(0.4f)),
        Event("monster_blow", 2, 0.6f, seed => Drum(62f + 6f * seed, 0.05f, seed).Room(0.2f, 0.15f, 0.4f).Peak(0.36f)),
        Event("sword_hit_strong", 2, 0.8f, seed =>
            Drum(58f + 5f * seed, 0.08f, seed).Add(Wood(130f, seed), gain: 0.5f).Room(0.3f, 0.2f, 0.5f).Peak(0.42f)),
        Event("monster_falls", 2, 1.6f, seed => Drum(50f, 0.16f, seed).Add(Drum(66f, 0.1f, seed), 0.16f, 0.6f)
            .Add(Paper(0.4f, seed).LowPass(1800f).Fade(0.02f, 0.3f), 0.02f, 0.8f).Room(0.6f, 0.25f, 0.6f).Loudness(-20f)),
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

    private static ComplexAudioEvent Event(string name, int variants, float seconds, Func<int, Wave> make) =>
        new(name, [.. Enumerable.Range(1, variants).Select(seed => SoundClip.Later($"{name} {seed}", seconds, () => make(seed)))])
        {
            AudioMixerGroupName = "Interactions",
            PitchRange = new RangedFloat(0.95f, 1.05f),
            VolumeMultiplier = new RangedFloat(0.88f, 1f),
        };

    /// <summary>A sword hit.</summary>
    private static Wave Cut(int seed) =>
        Wave.Noise(0.16f, seed).BandPass(t => 3600f * MathF.Exp(-t * 16f) + 500f, 1.2f).Swell(0.002f, 0.022f).Gain(1.3f)
            .Add(Drum(105f + 9f * seed, 0.04f, seed), gain: 0.9f)
            .Add(Bubbles(0.07f, 7, 480f, seed), 0.02f, 0.35f);

    private static Wave Clash(float hertz, float halfLife, int seed) =>
        Iron(hertz, halfLife * 7f + 0.2f, halfLife, seed).Add(Iron(hertz * 1.34f, halfLife * 6f + 0.2f, halfLife * 0.8f, seed + 1), 0.006f, 0.7f)
            .Add(Wave.Noise(0.12f, seed).HighPass(2500f).Swell(0.0004f, 0.014f), gain: 0.8f);

    private static Wave Explosion(int seed) =>
        Wave.Noise(1.6f, seed).LowPass(t => 7000f * MathF.Exp(-t * 9f) + 130f, 0.9f).Swell(0.002f, 0.14f).Gain(1.6f)
            .Add(Wave.Tone(1f, t => 90f * MathF.Exp(-t * 3f) + 26f).Swell(0.003f, 0.16f), gain: 1.2f)
            .Add(MonsterVoices.Fire(0.9f, seed), 0.12f, 0.3f).Drive(2f);
}
