/*
 * Displays the state of one download and passes clicks on an optional button to the caller as
 * pause or resume. Follow subscribes Show to the download's updates and draws the first state;
 * CleanUp ends that and must run before the view follows something else, which Follow sees to
 * itself. The field isRunning holds what the view shows, which after a click can be ahead of the
 * download's own IsPaused.
 */
using MorvaneWorld.Core;
using MorvaneWorld.Platform;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <summary>The progress of a download, with a cancel button if its owner allows that.</summary>
public sealed class DownloadProgress : Component
{
    private IDownload? download;
    private Action<bool>? onToggle;
    private bool isRunning;

    public required Label Text { get; init; }

    public required Label Percentage { get; init; }

    public required Bar Bar { get; init; }

    public required Action<Color> SetBarColor { get; init; }

    public required Color RunningColor { get; init; }

    public required Color StoppedColor { get; init; }

    /// <summary>Null if the download cannot be paused here.</summary>
    public TwoStateButton? Toggler { get; init; }

    /// <summary>"12.5 of 48.0 MB, 3 MB/s".</summary>
    public static string Describe(IDownload download) =>
        download.IsPaused ? Texts.Translate("UI/POPUP/DOWNLOAD/WAITING_FOR_WIFI") : DescribeSize(download);

    private static string DescribeSize(IDownload download)
    {
        var text = LocalizationHelper.ReplaceTag(Texts.Translate("UI/POPUP/DOWNLOAD/DOWNLOAD_PROGRESS"), 0, Megabytes(download.DownloadedSize));
        text = LocalizationHelper.ReplaceTag(text, 1, Megabytes(download.DownloadSize));
        return LocalizationHelper.ReplaceTag(text, 2, SizeFormatter.FormatSize(download.DownloadSpeed, 0));

        // Divides by 1024 twice and keeps one decimal: 13107200 bytes become 12.5, with the
        // decimal separator of Texts.Culture.
        static string Megabytes(long bytes) => (bytes / 1024f / 1024f).ToString("0.0", Texts.Culture);
    }

    /// <param name="whenToggled">Pauses (false) or resumes the download. If null, the button is hidden.</param>
    public void Follow(IDownload running, Action<bool>? whenToggled = null)
    {
        CleanUp();
        download = running;
        onToggle = whenToggled;
        if (Toggler is not null)
            Toggler.Button.Object.ActiveSelf = onToggle is not null;
        running.OnUpdate += Show;
        // Sets isRunning before Show compares it with IsPaused, so the first drawing starts from a
        // matching state.
        ShowRunning(!running.IsPaused);
        Show();
    }

    public void CleanUp()
    {
        // Unsubscribes while the field still refers to the download. Show relies on this, because
        // it uses the field without a null check.
        if (download is not null)
            download.OnUpdate -= Show;
        download = null;
        onToggle = null;
    }

    protected override void OnDestroyed() => CleanUp();

    protected override void OnCreated()
    {
        if (Toggler is null)
            return;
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
        Toggler?.ChangeButtonState(running);
        Percentage.Color = running ? RunningColor : StoppedColor;
        SetBarColor(Percentage.Color);
    }

    private void Show()
    {
        if (Toggler is null && isRunning == download!.IsPaused)
            ShowRunning(!download.IsPaused);
        var part = download!.DownloadSize > 0 ? download.Progress : 0f;
        // Only a download without a callback shows the waiting text while paused. One that the
        // player can pause keeps showing its sizes.
        Text.Text = onToggle is null ? Describe(download) : DescribeSize(download);
        // Rounds to a whole number, and halves to the even one: 0.256 gives 26%, 0.125 gives 12%.
        Percentage.Text = $"{MathF.Round(part * 100f)}%";
        Bar.MoveTo(part);
    }
}
