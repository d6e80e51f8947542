/*
 * Connects a video player with a button, a thumbnail and a loading indicator. After a source is
 * set, each click calls Toggle, which pauses, plays, or first has the player prepare the video.
 * OnPrepared then shows the screen and plays if that is still wanted. Play and Pause hide the
 * button, and the end of their overlay fade brings it back.
 */
namespace MorvaneWorld.Ui;

/// <summary>A video with a thumbnail, a button to play and pause, and a loading indicator.</summary>
public sealed class VideoWrapper : Component
{
    public required Button Button { get; init; }

    public required VideoPlayer VideoPlayer { get; init; }

    /// <summary>Shown until the video plays.</summary>
    public required Image ThumbnailImage { get; init; }

    /// <summary>Darkens the picture while the video is paused.</summary>
    public required Graphic OverlayImage { get; init; }

    public required Image ButtonIcon { get; init; }

    /// <summary>The loading indicator.</summary>
    public required SceneObject Loader { get; init; }

    public float OverlayAlpha { get; init; } = 0.9f;

    public float OverlayFadeDuration { get; init; } = 0.15f;

    /// <summary>
    /// Holds what was asked for, so it is already true while the video still loads.
    /// </summary>
    public bool IsPlaying { get; private set; }

    public bool IsSet { get; private set; }

    public void SetUrl(string url)
    {
        VideoPlayer.SetUrl(url);
        IsSet = true;
    }

    public void SetClip(byte[] clip)
    {
        VideoPlayer.SetClip(clip);
        IsSet = true;
    }

    public void SetThumbnail(Sprite? picture) => ThumbnailImage.Sprite = picture;

    public void Toggle(bool isPlaying)
    {
        if (!IsSet)
            return;
        // Must be set before Prepare, because OnPrepared reads it to decide whether to play.
        IsPlaying = isPlaying;
        if (!isPlaying)
        {
            Pause();
        }
        else if (VideoPlayer.IsPrepared)
        {
            Play();
        }
        else
        {
            Button.Object.ActiveSelf = false;
            Loader.ActiveSelf = true;
            VideoPlayer.Prepare();
        }
    }

    /// <summary>
    /// Returns to the state without a video. The player drops its source too, so SetUrl or SetClip
    /// is needed before Toggle has an effect again.
    /// </summary>
    public void CleanUp()
    {
        IsPlaying = false;
        IsSet = false;
        Pause();
        Loader.ActiveSelf = false;
        VideoPlayer.Screen.Enabled = false;
        VideoPlayer.Stop();
    }

    protected override void OnStarted()
    {
        // Also drops a source that was set before this point.
        CleanUp();
        VideoPlayer.Prepared += OnPrepared;
        Button.OnClick(() => Toggle(!IsPlaying));
    }

    private void OnPrepared()
    {
        VideoPlayer.Screen.Enabled = true;
        // The player may have paused in the meantime.
        if (IsPlaying)
            Play();
    }

    private void Play()
    {
        Loader.ActiveSelf = false;
        Button.Object.ActiveSelf = false;
        ButtonIcon.Enabled = false;
        VideoPlayer.Play();
        FadeOverlay(0f);
    }

    private void Pause()
    {
        VideoPlayer.Pause();
        Loader.ActiveSelf = false;
        Button.Object.ActiveSelf = false;
        FadeOverlay(OverlayAlpha);
    }

    private void FadeOverlay(float alpha)
    {
        // An earlier fade would work against the new one on the same overlay.
        Host.Current.Tweens.Kill(this);
        Tween.To(() => OverlayImage.Alpha, value => OverlayImage.Alpha = value, alpha, OverlayFadeDuration).Of(this)
            .OnComplete(() =>
            {
                Button.Object.ActiveSelf = true;
                // Read when the fade ends: the icon appears only while paused, but the button is
                // active in both cases, so that a click can pause the video.
                ButtonIcon.Enabled = !IsPlaying;
            });
    }
}
