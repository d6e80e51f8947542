/*
 * Draws the loading screen and leaves the decisions to its callers: LoaderModule turns signals
 * into calls to Show, SetText, SetProgress and Hide. Two kinds of download can be displayed, one
 * that fills its bar over an estimated time and one that follows a running IDownload and replaces
 * the progress bar. Both begin by calling HideDownload, which clears whichever kind was shown
 * before. Fades run as tweens and the pulsing shadow as a routine, so code that sets an alpha
 * directly must first end a fade on the same group.
 */
using System.Collections;
using MorvaneWorld.Hud;

namespace MorvaneWorld.Startup;

/// <summary>The loading screen: a picture, the progress, and the current step.</summary>
public sealed class Loader : Component, IDownloadDisplay
{
    private const float GraphicsFadeTime = 1f;
    private const float SoundFadeTime = 2f;
    private const float DownloadFadeTime = 1f;

    /// <summary>In seconds. Otherwise the bright map would flash up, before the first window darkens it.</summary>
    private const float LeaveTime = 0.5f;

    [Inject] private LoaderConfig config = null!;
    [Inject] private Texts texts = null!;
    [Inject] private GameSession session = null!;
    private GameEnvironment environment;
    /// <summary>
    /// Set only by the download with estimated time. It stays set after the bar is full, so that
    /// HideDownload still knows there is something to hide.
    /// </summary>
    private Routine? download;
    private Routine? shadow;
    /// <summary>
    /// True while the download with known progress has taken the place of the progress bar.
    /// </summary>
    private bool isDownloadView;

    public required UiCanvas Canvas { get; init; }

    public required CanvasGroup Group { get; init; }

    /// <summary>Contains the background picture.</summary>
    public required CanvasGroup Background { get; init; }

    public required Image Logo { get; init; }

    public required CanvasGroup Shadow { get; init; }

    public required CanvasGroup Progress { get; init; }

    public required Bar ProgressBar { get; init; }

    public required Label Percentage { get; init; }

    public required Label StepText { get; init; }

    public required CanvasGroup Download { get; init; }

    public required Bar DownloadBar { get; init; }

    public required Label DownloadSize { get; init; }

    public required DownloadController DownloadController { get; init; }

    public required DownloadSpinner DownloadSpinner { get; init; }

    public required Label Version { get; init; }

    public required Label SupportId { get; init; }

    public required CopySupportId CopySupportId { get; init; }

    public required SoundSource Sound { get; init; }

    public required LoaderBlocker Blocker { get; init; }

    /// <summary>
    /// Starts from transparent layers and covers the rendered scene, which stays covered until the
    /// last progress steps or Hide.
    /// </summary>
    public void Show()
    {
        Logo.Sprite = config.GetLogo(texts.Current.Code);
        Background.Alpha = 0f;
        Background.FadeTo(1f, GraphicsFadeTime);
        shadow = StartRoutine(PulseShadow());
        Progress.Alpha = 0f;
        Download.Alpha = 0f;
        SupportId.Text = "";
        ShowVersion();
        Canvas.Enabled = true;
        Host.Current.RenderScene.IsCovered = true;
    }

    /// <summary>Fades picture and sound out, and then releases everything. The game has begun meanwhile.</summary>
    public void Hide()
    {
        Host.Current.RenderScene.IsCovered = false;
        Blocker.Hide();
        shadow?.Stop();
        // Collected once, before the fade, because Fade runs on each tween update.
        var layers = Object.GetComponentsInChildren<UiCanvas>();
        // Only the canvas is switched off after this half second. The object must stay active
        // until the sound, which takes two seconds, has faded as well.
        Tween.To(() => Group.Alpha, Fade, 0f, LeaveTime).Unscaled().Of(this).OnComplete(() => Canvas.Enabled = false);
        Tween.To(() => Sound.Volume, volume => Sound.Volume = volume, 0f, SoundFadeTime).Unscaled().Of(this)
            .OnComplete(() => Object.ActiveSelf = false);

        // A press is for what can be seen better: the picture, and then the game.
        void Fade(float alpha)
        {
            Group.Alpha = alpha;
            foreach (var layer in layers)
                layer.TakesPointer = alpha > 0.5f;
        }
    }

    public void SetText(string text) => StepText.Text = text;

    public void SetProgress(int jobNumber, int jobsCount)
    {
        if (Progress.Alpha == 0f)
            Progress.FadeTo(1f, 0.2f);
        // The last steps render the game once behind the loading screen.
        if (jobNumber >= jobsCount - 1)
            Host.Current.RenderScene.IsCovered = false;
        // The cast is needed, as whole-number division would give 0 until the last job. Job 3 of 8
        // gives 0.375 for the bar, while the text multiplies first and cuts 37.5 down to 37.
        var part = (float)jobNumber / jobsCount;
        ProgressBar.MoveTo(part);
        Percentage.Text = Texts.Percent(100 * jobNumber / jobsCount);
    }

    /// <summary>Shows a download of unknown progress. The bar is filled in the estimated time.</summary>
    public void ShowDownload(int size, float time)
    {
        // A negative size would appear in the text, so it counts as 0.
        size = Math.Max(0, size);
        HideDownload();
        // HideDownload may just have begun to fade this group out, which would work against the
        // alpha set next.
        Host.Current.Tweens.Kill(Download);
        Download.Alpha = 1f;
        download = StartRoutine(Fill());
        DownloadSpinner.ToggleDownloading(true);

        IEnumerator Fill()
        {
            // Unscaled time keeps the bar moving whatever the game's time scale. With a time of 4
            // seconds and a size of 1000, one second gives part 0.25 and shows 250 of 1000. A time
            // of 0 skips the loop and shows the full bar at once.
            for (var elapsed = 0f; elapsed < time; elapsed += Host.Current.Clock.UnscaledFrameTime)
            {
                Show(elapsed / time);
                yield return null;
            }

            Show(1f);
        }

        void Show(float part)
        {
            DownloadBar.Value = part;
            DownloadController.Percentage.Text = Texts.Percent(100 * part);
            DownloadSize.Text = $"[ {SizeFormatter.FormatSize((int)MathF.Round(part * size))}/{SizeFormatter.FormatSize(size)} ]";
        }
    }

    /// <summary>Shows a download with known progress, in place of the progress bar. A click on the spinner cancels it.</summary>
    public void ShowDownload(IDownload running, Action onCancel)
    {
        // Must come first: it also clears OnPress and the controller, which are set up again
        // below.
        HideDownload();
        ToggleDownloadView(true);
        DownloadSpinner.OnPress = onCancel;
        DownloadBar.Value = 0f;
        DownloadController.Initialize(running);
        ShowState();
        running.OnUpdate += ShowState;

        void ShowState() => DownloadSpinner.ToggleDownloading(!running.IsPaused);
    }

    /// <summary>
    /// Called at every loading step, so it must do no harm when no download is shown. The view with
    /// known progress fades back to the progress bar, while the estimated one vanishes at once.
    /// </summary>
    public void HideDownload()
    {
        DownloadController.CleanUp();
        DownloadSpinner.ToggleDownloading(false);
        DownloadSpinner.OnPress = null;
        if (isDownloadView)
            ToggleDownloadView(false);
        if (download is null)
            return;
        download.Stop();
        download = null;
        Download.Alpha = 0f;
    }

    /// <summary>Shows the id that the player needs for support requests.</summary>
    public void SetSupportID(string? id)
    {
        // Without a new id, the one already shown stays, and so does the one to be copied.
        if (string.IsNullOrEmpty(id))
            return;
        SupportId.Text = "ID: " + id;
        CopySupportId.SetID(id);
    }

    public void SetEnvironmentIndicator(GameEnvironment newEnvironment)
    {
        environment = newEnvironment;
        ShowVersion();
    }

    public void PlaySoundOnce()
    {
        // The flag is kept in the session rather than here, so a new loading screen with the same
        // session stays silent. Without a configured sound it is not set.
        if (session.LoadingSoundPlayed || config.Sound is null)
            return;
        session.LoadingSoundPlayed = true;
        Sound.Clip = config.Sound();
        Sound.Group = Host.Current.Sound.FindGroup("Ambience");
        Sound.Play();
    }

    private void ToggleDownloadView(bool isEnabled)
    {
        isDownloadView = isEnabled;
        Download.ToggleTween(isEnabled, DownloadFadeTime);
        // SetProgress may still be fading the bar in, and two fades would pull the same alpha in
        // different directions.
        Host.Current.Tweens.Kill(Progress);
        Progress.FadeTo(isEnabled ? 0f : 1f, DownloadFadeTime);
    }

    private void ShowVersion() =>
        Version.Text = $"{ApplicationInfo.BUILD_VERSION} {GameEnvironmentConstants.EnvironmentToIndicator(environment)}";

    /// <summary>
    /// Never ends by itself; Hide stops it. Each fade is awaited before the next begins.
    /// </summary>
    private IEnumerator PulseShadow()
    {
        while (true)
        {
            yield return Fade(config.ShadowFadeInAlpha, config.ShadowFadeInTime);
            yield return Fade(0f, config.ShadowFadeOutTime);
        }

        Tween Fade(float to, float seconds) => Shadow.FadeTo(to, seconds).Ease(Ease.InOutSine);
    }
}
