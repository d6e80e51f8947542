/*
 * Builds the asset addresses of full-screen effects by putting a short name between a shared path
 * prefix and the file ending.
 */
namespace MorvaneWorld.Enviro;

public static class SSFXPaths
{
    public const string CURSED_EFFECT_ADDRESS = Start + "curse" + End;
    public const string KNOCKOUT_EFFECT_ADDRESS = Start + "knockout" + End;
    public const string ONSLAUGHT_EFFECT_ADDRESS = Start + "onslaught" + End;

    private const string Start = AssetsPaths.ROOT + "/vfx/screen_effects/screen_effect_";
    private const string End = ".prefab";

    public static string AddressOf(string name) => Start + name + End;
}
