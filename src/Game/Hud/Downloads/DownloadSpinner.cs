using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <summary>Spins while a download runs, and shows a still picture otherwise.</summary>
public sealed class DownloadSpinner : Component
{
    public required ImageFlipbookAnimation Animation { get; init; }

    public required Sprite StopSprite { get; init; }

    public void ToggleDownloading(bool enable)
    {
        if (enable)
            Animation.Resume();
        else
            Animation.Pause(StopSprite);
    }

    protected override void OnCreated() => ToggleDownloading(false);
}
