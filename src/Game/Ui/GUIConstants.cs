namespace MorvaneWorld.Ui;

/// <summary>Durations in seconds and texts shared by several screens.</summary>
public static class GUIConstants
{
    public const float TOGGLE_DURATION = 0.25f;
    public const float CLAIM_FADE = 0.25f;
    public const float FADE_TIME = 0.2f;
    public const float LONG_FADE_TIME = 0.5f;

    public const string COMMON_RARITY_SLUG = "common";
    public const string RARE_RARITY_SLUG = "rare";
    public const string LEGENDARY_RARITY_SLUG = "legendary";

    /// <summary>Prefix of the localization keys of hints.</summary>
    public const string HINTS_BASE_PATH = "HINTS/";
}

/// <summary>Ids of loaders and canvases in the container.</summary>
public static class GUIObjectIds
{
    public const string MAIN_CANVAS = "MAIN_CANVAS";
    public const string MORVANE_SENSES_GUI_ID = "morvane_senses_gui";
    public const string CUTSCENE_DIRECTOR_ID = "cutscene_director";
    public const string DIALOG_UI_ID = "dialog_ui";
}
