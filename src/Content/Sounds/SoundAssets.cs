using System.Collections.Concurrent;

namespace MorvaneWorld.Content.Sounds;

/// <summary>
/// Sounds of the world and of fights by name: "parry", "herb_collect", "gravegnaw_attack". Settings refer to them directly,
/// graphs and effects load them by address.
/// </summary>
public static class SoundAssets
{
    private const string Folder = "assets/_bundledassets/audio/events/";

    private static readonly Dictionary<string, BaseAudioEvent> Events =
        FightSounds.Events.Concat(WorldSounds.Events).Concat(MonsterVoices.Events).Concat(Lullaby.Events).ToDictionary(audio => audio.BaseId);

    private static readonly ConcurrentDictionary<string, BaseAudioEvent> PreloadedEvents = new();

    public static IEnumerable<string> Names => Events.Keys;

    /// <summary>Sounds used by settings. The audio module synthesises them at the start of the game.</summary>
    public static IEnumerable<BaseAudioEvent> Preloaded => PreloadedEvents.Values;

    /// <summary>For settings and templates.</summary>
    public static BaseAudioEvent Get(string name)
    {
        var audio = Events.GetValueOrDefault(name) ?? throw new ArgumentException($"There is no sound \"{name}\".");
        return PreloadedEvents.GetOrAdd(name, audio);
    }

    /// <summary>For comics and encounters, where the sounds of the map are muted.</summary>
    public static BaseAudioEvent GetForScene(string name) =>
        Get(name) is var sound && sound.AudioMixerGroupName.StartsWith("Map", StringComparison.Ordinal)
            ? sound.In(AudioModule.DEFAULT_AUDIO_MIXER_GROUP_NAME)
            : sound;

    /// <summary>Returns null if there is no such sound. Its clips are synthesised when they are first played.</summary>
    public static BaseAudioEvent? Find(string name) => Events.GetValueOrDefault(name);

    /// <summary>Returns the address of a monster's sound, for objects that load it with the monster.</summary>
    public static string AddressOf(string monster, MonsterSound sound) => AddressOf(MonsterVoices.NameOf(monster, sound));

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
