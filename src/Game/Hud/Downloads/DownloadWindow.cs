namespace MorvaneWorld.Hud;

/// <param name="OnToggle">Pauses (false) or resumes the download. Null if it cannot be paused.</param>
public sealed record DownloadWindowData(IDownload Download, int Priority = 0, Action<bool>? OnToggle = null) : IWindowContent;

/// <summary>The progress of a background download.</summary>
public sealed class DownloadWindow : AnimatedWindow<DownloadWindowData>
{
    public required DownloadController DownloadController { get; init; }

    protected override void LoadData(DownloadWindowData data)
    {
        DownloadController.Initialize(data.Download, data.OnToggle);
        base.LoadData(data);
    }

    protected override void CleanUp() => DownloadController.CleanUp();
}
