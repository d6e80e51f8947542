using MorvaneWorld.Platform;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <param name="OnToggle">Stops the download (false) or lets it go on, if that is possible.</param>
public sealed record DownloadWindowData(IDownload Download, int Priority = 0, Action<bool>? OnToggle = null) : IWindowContent;

/// <summary>The progress of a background download.</summary>
public sealed class DownloadWindow : AnimatedWindow<DownloadWindowData>
{
    public required DownloadProgress Progress { get; init; }

    protected override void LoadData(DownloadWindowData data)
    {
        Progress.Follow(data.Download, data.OnToggle);
        base.LoadData(data);
    }

    protected override void CleanUp() => Progress.CleanUp();
}
