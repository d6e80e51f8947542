/*
 * Shows one download as text, percentage and bar, and lets a button pause or resume it when the
 * caller supplies a callback. Initialize attaches to a download and draws it once; from then on
 * the download's OnUpdate event runs UpdateProgress. A click changes button and colours first,
 * through ToggleDownload, and then informs the callback. CleanUp detaches again, both before
 * another download is attached and on destruction.
 */
namespace MorvaneWorld.Hud;

/// <summary>The progress of a download, with a cancel button if its owner allows that.</summary>
public sealed class DownloadController : Component
{
    private IDownload? download;
    private Action<bool>? onToggle;
    private bool isRunning;

    public required Label DownloadProgressText { get; init; }

    public required Label Percentage { get; init; }

    public required Bar Bar { get; init; }

    public required Action<Color> SetBarColor { get; init; }

    public required Color RunningColor { get; init; }

    public required Color StoppedColor { get; init; }

    /// <summary>Null if the download cannot be paused here.</summary>
    public TwoStateButton? ToggleButton { get; init; }

    /// <summary>"12.5 of 48.0 MB, 3 MB/s".</summary>
    public static string Describe(IDownload download) =>
        download.IsPaused ? Texts.Translate("UI/POPUP/DOWNLOAD/WAITING_FOR_WIFI") : DescribeSize(download);

    /// <param name="whenToggled">Pauses (false) or resumes the download. If null, the button is hidden.</param>
    public void Initialize(IDownload running, Action<bool>? whenToggled = null)
    {
        // Detaches the previous download first. Otherwise its updates would still arrive here, and
        // attaching the same one again would run UpdateProgress twice per update.
        CleanUp();
        download = running;
        onToggle = whenToggled;
        if (ToggleButton is not null)
            ToggleButton.Button.Object.ActiveSelf = onToggle is not null;
        running.OnUpdate += UpdateProgress;
        ToggleDownload(!running.IsPaused);
        UpdateProgress();
    }

    public void CleanUp()
    {
        if (download is not null)
            download.OnUpdate -= UpdateProgress;
        download = null;
        onToggle = null;
    }

    private static string DescribeSize(IDownload download)
    {
        var text = LocalizationHelper.ReplaceTag(Texts.Translate("UI/POPUP/DOWNLOAD/DOWNLOAD_PROGRESS"), 0, Megabytes(download.DownloadedSize));
        text = LocalizationHelper.ReplaceTag(text, 1, Megabytes(download.DownloadSize));
        return LocalizationHelper.ReplaceTag(text, 2, SizeFormatter.FormatSize(download.DownloadSpeed, 0));

        static string Megabytes(long bytes) => (bytes / 1024f / 1024f).ToString("0.0", Texts.Culture);
    }

    protected override void OnDestroyed() => CleanUp();

    protected override void OnCreated()
    {
        if (ToggleButton is null)
            return;
        ToggleButton.SetDefaultText(Texts.Translate("COMMON/STOP"));
        ToggleButton.SetSecondaryText(Texts.Translate("COMMON/START"));
        ToggleButton.Button.OnClick(() =>
        {
            // Flips isRunning before the callback reads it, so a click on a running download
            // passes false and the next click passes true.
            ToggleDownload(!isRunning);
            onToggle?.Invoke(isRunning);
        });
    }

    /// <summary>Updates the view immediately after a click, before the download itself reacts.</summary>
    private void ToggleDownload(bool running)
    {
        isRunning = running;
        ToggleButton?.ChangeButtonState(running);
        Percentage.Color = running ? RunningColor : StoppedColor;
        SetBarColor(Percentage.Color);
    }

    private void UpdateProgress()
    {
        // Without a button, a pause can only come from elsewhere, so the view follows IsPaused.
        // Equal values mean a mismatch, for example isRunning true and IsPaused true. With a
        // button this is skipped, because an update that arrives before the download reacts would
        // undo the click in the view.
        if (ToggleButton is null && isRunning == download!.IsPaused)
            ToggleDownload(!download.IsPaused);
        // A size of 0 counts as no progress, and Progress is not read.
        var part = download!.DownloadSize > 0 ? download.Progress : 0f;
        DownloadProgressText.Text = onToggle is null ? Describe(download) : DescribeSize(download);
        Percentage.Text = Texts.Percent(100 * part);
        Bar.MoveTo(part);
    }
}
