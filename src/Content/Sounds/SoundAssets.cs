using System.Collections.Concurrent;
using MorvaneWorld.Audio;

namespace MorvaneWorld.Content.Sounds;

/// <summary>
/// Sounds of the world and of fights by name: "parry", "herb_collect", "gravegnaw_attack". Settings take them from here,
/// graphs and effects load them by address.
/// </summary>
public static class SoundAssets
{
    private const string Folder = "assets/_bundledassets/audio/events/";

    private static readonly Dictionary<string, BaseAudioEvent> Events =
        FightSounds.Events.Concat(WorldSounds.Events).Concat(MonsterVoices.Events).Concat(Lullaby.Events).ToDictionary(audio => audio.BaseId);

    private static readonly ConcurrentDictionary<string, BaseAudioEvent> SoonHeard = new();

    public static IEnumerable<string> Names => Events.Keys;

    /// <summary>What settings hold; the audio module has these made when the game starts.</summary>
    public static IEnumerable<BaseAudioEvent> Taken => SoonHeard.Values;

    /// <summary>For settings and templates.</summary>
    public static BaseAudioEvent Get(string name)
    {
        var audio = Events.GetValueOrDefault(name) ?? throw new ArgumentException($"There is no sound \"{name}\".");
        return SoonHeard.GetOrAdd(name, audio);
    }

    /// <summary>Null when there is none. Unlike <see cref="Get"/> it is synthesised only when first played.</summary>
    public static BaseAudioEvent? Find(string name) => Events.GetValueOrDefault(name);

    /// <summary>What a monster shouts, for those that load it with the monster.</summary>
    public static string AddressOf(string monster, Cry cry) => AddressOf(MonsterVoices.NameOf(monster, cry));

    public static string AddressOf(string name) => $"{Folder}{name}.asset";

    public static void AddTo(AssetTable table)
    {
        foreach (var (name, audio) in Events)
        {
            table.Add(AddressOf(name), () =>
            {
                audio.MakeReady();
                return audio;
            });
        }
    }
}
