using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Sound;

namespace MorvaneWorld.Audio;

/// <param name="AudioModuleDebugPrefab">Shows the groups' volumes while <paramref name="Debug"/> is set.</param>
public sealed record AudioModuleSettings(MixerPlan AudioMixer, Template? AudioModuleDebugPrefab = null, bool Debug = false);
