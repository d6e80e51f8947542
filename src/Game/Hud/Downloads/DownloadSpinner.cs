namespace MorvaneWorld.Hud;

/// <summary>Rotates while a download runs.</summary>
public sealed class DownloadSpinner : Component
{
    public required ImageFlipbookAnimation Animation { get; init; }

    public required Sprite StopSprite { get; init; }

    /// <summary>Called on a click, if the spinner has a button.</summary>
    public Action? OnPress { get; set; }

    public void ToggleDownloading(bool enable)
    {
        if (enable)
            Animation.Resume();
        else
            Animation.Pause(StopSprite);
    }

    protected override void OnCreated()
    {
        Object.GetComponent<Button>()?.OnClick(() => OnPress?.Invoke());
        ToggleDownloading(false);
    }
}
