using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <summary>Rotates while a download runs.</summary>
public sealed class DownloadSpinner : Component
{
    public required ImageFlipbookAnimation Animation { get; init; }

    public required Sprite StopSprite { get; init; }

    /// <summary>What a click does. Only a spinner with a button on it can be clicked.</summary>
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
