namespace MorvaneWorld.Ui;

/// <summary>Provides the images for popups.</summary>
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

    /// <summary>A picture of the page in the system's settings where the permission can be granted.</summary>
    public Sprite LocationExampleScreenShot => icon("map");

    public Sprite AccountDeletion => icon("delete");

    public Sprite Maintenance => icon("maintenance");
}
