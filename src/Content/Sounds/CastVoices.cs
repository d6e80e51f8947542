using MorvaneWorld.Content.People;
using MorvaneWorld.Engine.Sound.Synthesis;

namespace MorvaneWorld.Content.Sounds;

/// <summary>The sounds of the <see cref="Cast"/>: their voices, and what they do while they wait on the map.</summary>
public static class CastVoices
{
    private static readonly Dictionary<CastMember, Voice> Voices = new()
    {
        [Cast.Orvik] = new(Hertz: 104, Breath: 0.12f, Rattle: 0.25f, Mouth: 1.08f),
        [Cast.Hedda] = new(182, 0.2f, 0.18f, 0.9f),
        [Cast.Flautist] = new(142, 0.1f, 0, 0.97f),
        [Cast.Villager] = new(218, 0.12f, 0, 0.86f),
        [Cast.Ferryman] = new(84, 0.22f, 0.4f, 1.15f),
        [Cast.ErrandBoy] = new(285, 0.1f, 0, 0.76f),
    };

    /// <summary>For people on the map who do not hum.</summary>
    private static readonly Dictionary<CastMember, (float Seconds, Func<int, Wave> Make)> Pastimes = new()
    {
        [Cast.Flautist] = (2.2f, Practice),
        [Cast.Villager] = (2.6f, seed => Sweep(seed).Add(Sweep(seed + 3), 0.75f).Add(Sweep(seed + 6), 1.5f).Loudness(-22f)),
        [Cast.Orvik] = (0.9f, seed => Cough(seed).Add(Cough(seed + 1), 0.3f, 0.7f)),
    };

    internal static Voice Of(CastMember member) => Voices.GetValueOrDefault(member, new(150, 0.15f, 0.1f, 1));

    /// <summary>The address of <see cref="OnMap"/>.</summary>
    public static string AddressOf(CastMember member) => SoundAssets.AddressOf(NameOf(member));

    /// <summary>The sound that somebody makes while they wait on the map.</summary>
    public static BaseAudioEvent OnMap(CastMember member)
    {
        var (seconds, make) = Pastimes.GetValueOrDefault(member, (0.7f, Of(member).Hum));
        var sound = new ComplexAudioEvent(NameOf(member), SoundClip.Variants(NameOf(member), 3, seconds, make))
        {
            AudioMixerGroupName = "Map Interactions/NPC Interactions",
            PitchRange = new RangedFloat(0.95f, 1.05f),
            VolumeMultiplier = new RangedFloat(0.5f, 0.7f),
        };
        sound.MakeReady();
        return sound;
    }

    private static string NameOf(CastMember member) => $"{member.Slug}_hums";

    /// <summary>Three notes, the last one slightly flat.</summary>
    private static Wave Practice(int seed) =>
        Instruments.Flute(440, 0.5f, seed).Add(Instruments.Flute(seed % 2 == 0 ? 494 : 523, 0.5f, seed + 1), 0.45f)
            .Add(Instruments.Flute(580, 1.1f, seed + 2), 0.95f).Loudness(-21f);

    private static Wave Sweep(int seed) => BasicSounds.Swish(0.55f, 1800, 3200, seed);

    private static Wave Cough(int seed) =>
        Wave.Noise(0.3f, seed).BandPass(620, 1.6f).Swell(0.01f, 0.05f).Add(Wave.Noise(0.3f, seed + 9).LowPass(260).Swell(0.01f, 0.06f));
}
