namespace MorvaneWorld.Poi;

/// <summary>Replaces the views of all monsters on the map while the player is cursed.</summary>
public static class CurseConfigurator
{
    public const string FactRequirement = "f4=1";

    public const string AppearancePath = AssetsPaths.MONSTER_ASSETS_DIRECTORY_PATH + "/s00/cursed_form/cursed_form_lq/cursed_form_lq.prefab";
}
