using MorvaneWorld.Platform;

namespace MorvaneWorld.Enviro;

public static class SSFXPaths
{
    public const string CURSED_EFFECT_ADDRESS = AssetsPaths.ROOT + "/vfx/screen_effects/screen_effect_curse.prefab";
    public const string KNOCKOUT_EFFECT_ADDRESS = AssetsPaths.ROOT + "/vfx/screen_effects/screen_effect_knockout.prefab";
}
