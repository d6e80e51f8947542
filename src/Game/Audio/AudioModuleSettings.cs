namespace MorvaneWorld.Audio;

/// <param name="AudioModuleDebugPrefab">Shows the groups' volumes while <paramref name="Debug"/> is set.</param>
/// <param name="Expected">Sounds that will be heard at some time, and had better be made before.</param>
public sealed record AudioModuleSettings(
    MixerPlan AudioMixer, Template? AudioModuleDebugPrefab = null, bool Debug = false, Func<IEnumerable<BaseAudioEvent>>? Expected = null);
