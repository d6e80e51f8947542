namespace MorvaneWorld.Audio;

/// <param name="AudioModuleDebugPrefab">An overlay with the groups' volumes, shown if <paramref name="Debug"/> is set.</param>
/// <param name="Expected">Sounds whose clips are generated in advance.</param>
public sealed record AudioModuleSettings(
    MixerPlan AudioMixer, Template? AudioModuleDebugPrefab = null, bool Debug = false, Func<IEnumerable<BaseAudioEvent>>? Expected = null);
