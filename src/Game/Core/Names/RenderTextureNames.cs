namespace MorvaneWorld.Core;

/// <summary>Names of render textures for models and masks. Not all have a caller.</summary>
public static class RenderTextureNames
{
    public const string ORVIK_SHOP = "orvik_shop_rentex";
    public const string NEST_MONSTER = "nest_monster_rentex";
    public const string CHARACTER_PREVIEW_PANEL = "character_preview_panel_rentex";
    public const string MODEL_3D_PREVIEW_RENDER = "model_3d_preview_render";
    public const string PLAYER_RENDER_CAMERA = "player_render_camera_rentex";
    public const string MAP_GLOBAL_MASK_1 = "map_global_mask_1";
    public const string MAP_GLOBAL_MASK_2 = "map_global_mask_2";
}
