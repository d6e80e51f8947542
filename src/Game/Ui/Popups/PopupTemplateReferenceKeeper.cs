namespace MorvaneWorld.Ui;

/// <summary>The pictures of the popups, for those who fill them.</summary>
public sealed class PopupTemplateReferenceKeeper(Func<string, Sprite> icon)
{
    public Sprite LocationIcon => icon("location");

    public Sprite CameraIcon => icon("camera");

    public Sprite GalleryIcon => icon("gallery");

    public Sprite PrivacyIcon => icon("privacy");

    public Sprite StaySafeIcon => icon("shield");

    public Sprite SettingsIcon => icon("settings");

    public Sprite UpdateRequiredIcon => icon("download");

    public Sprite WarningIcon => icon("warning");

    public Sprite SpeedingIcon => icon("speed");

    /// <summary>The page of the system's settings where the player allows it.</summary>
    public Sprite LocationExampleScreenShot => icon("map");

    public Sprite AccountDeletion => icon("delete");

    public Sprite Maintenance => icon("maintenance");
}
