using MorvaneWorld.Platform;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

public sealed record DownloadWindowData(IDownload Download, int Priority = 0) : IWindowContent
{ }

/// <summary>A download that goes on while the player plays.</summary>
public sealed class DownloadWindow : AnimatedWindow<DownloadWindowData>
{
    public required DownloadProgress Progress { get; init; }

    protected override void LoadData(DownloadWindowData data)
    {
        Progress.Follow(data.Download);
        base.LoadData(data);
    }

    protected override void CleanUp() => Progress.CleanUp();
}
