using MorvaneWorld.Core;
using MorvaneWorld.Platform;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <summary>Shows how far a download is.</summary>
public sealed class DownloadProgress : Component
{
    private IDownload? download;

    public required Label Text { get; init; }

    public required Label Percentage { get; init; }

    public required Bar Bar { get; init; }

    /// <summary>"12.5 of 48.0 MB, 3 MB/s".</summary>
    public static string Describe(IDownload download)
    {
        if (download.IsPaused)
            return Texts.Translate("UI/POPUP/DOWNLOAD/WAITING_FOR_WIFI");
        var text = LocalizationHelper.ReplaceTag(Texts.Translate("UI/POPUP/DOWNLOAD/DOWNLOAD_PROGRESS"), 0, Megabytes(download.DownloadedSize));
        text = LocalizationHelper.ReplaceTag(text, 1, Megabytes(download.DownloadSize));
        return LocalizationHelper.ReplaceTag(text, 2, SizeFormatter.FormatSize(download.DownloadSpeed, 1));

        static string Megabytes(long bytes) => (bytes / 1024f / 1024f).ToString("0.0", Texts.Culture);
    }

    public void Follow(IDownload running)
    {
        CleanUp();
        download = running;
        running.OnUpdate += Show;
        Show();
    }

    public void CleanUp()
    {
        if (download is not null)
            download.OnUpdate -= Show;
        download = null;
    }

    protected override void OnDestroyed() => CleanUp();

    private void Show()
    {
        var part = download!.DownloadSize > 0 ? download.Progress : 0f;
        Text.Text = Describe(download);
        Percentage.Text = $"{MathF.Round(part * 100f)}%";
        Bar.MoveTo(part);
    }
}
