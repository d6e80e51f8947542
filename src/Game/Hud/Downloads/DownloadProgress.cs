using MorvaneWorld.Core;
using MorvaneWorld.Platform;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <summary>The progress of a download, with a cancel button if its owner allows that.</summary>
public sealed class DownloadProgress : Component
{
    private const long Kilobyte = 1024;
    private IDownload? download;
    private Action<bool>? onToggle;
    private bool isRunning;

    public required Label Text { get; init; }

    public required PercentageProgressBar Bar { get; init; }

    public required Color RunningColor { get; init; }

    public required Color StoppedColor { get; init; }

    public required TwoStateButton Toggler { get; init; }

    /// <summary>"12.5 of 48.0 MB, 3 MB/s".</summary>
    public static string Describe(IDownload download) =>
        download.IsPaused ? Texts.Translate("UI/POPUP/DOWNLOAD/WAITING_FOR_WIFI") : DescribeSize(download);

    private static string DescribeSize(IDownload download)
    {
        var text = LocalizationHelper.ReplaceTag(Texts.Translate("UI/POPUP/DOWNLOAD/DOWNLOAD_PROGRESS"), 0, Megabytes(download.DownloadedSize));
        text = LocalizationHelper.ReplaceTag(text, 1, Megabytes(download.DownloadSize));
        return LocalizationHelper.ReplaceTag(text, 2, SizeFormatter.FormatSize(download.DownloadSpeed, 1));

        static string Megabytes(long bytes) => (bytes / 1024f / 1024f).ToString("0.0", Texts.Culture);
    }

    /// <param name="whenToggled">Pauses (false) or resumes the download. If null, the button is hidden.</param>
    public void Follow(IDownload running, Action<bool>? whenToggled = null)
    {
        CleanUp();
        download = running;
        onToggle = whenToggled;
        Toggler.Button.Object.ActiveSelf = onToggle is not null;
        running.OnUpdate += Show;
        ShowRunning(!running.IsPaused);
        Show();
    }

    public void CleanUp()
    {
        if (download is not null)
            download.OnUpdate -= Show;
        download = null;
        onToggle = null;
    }

    protected override void OnDestroyed() => CleanUp();

    protected override void OnCreated()
    {
        Toggler.SetDefaultText(Texts.Translate("COMMON/STOP"));
        Toggler.SetSecondaryText(Texts.Translate("COMMON/START"));
        Toggler.Button.OnClick(() =>
        {
            ShowRunning(!isRunning);
            onToggle?.Invoke(isRunning);
        });
    }

    /// <summary>Updates the view immediately after a click, before the download itself reacts.</summary>
    private void ShowRunning(bool running)
    {
        isRunning = running;
        Toggler.ChangeButtonState(running);
        Bar.ProgressText!.Color = running ? RunningColor : StoppedColor;
    }

    private void Show()
    {
        Text.Text = onToggle is null ? Describe(download!) : DescribeSize(download!);
        Bar.Show((int)(download!.DownloadedSize / Kilobyte), (int)(download.DownloadSize / Kilobyte));
    }
}
