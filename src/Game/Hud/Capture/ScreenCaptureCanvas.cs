/*
 * Shows the screenshot controls while a screenshot helper is active, and reacts to signals about
 * the progress of a picture. A request only fires a signal. UserTakeScreenshot then hides the
 * button and plays the flash, OnUpdate brings the button back once the helper is idle, and
 * ScreenshotSaved shows the folder.
 */
namespace MorvaneWorld.Hud;

/// <summary>
/// The screenshot button, the flash, and a notice of where the picture is. Flash and notice are hidden before the next one is taken.
/// </summary>
public sealed class ScreenCaptureCanvas : Component
{
    private const float FLASH_TIME = 0.2f;
    private const float NoticeSeconds = 4f;

    [Inject] private SignalBus signalBus = null!;
    private IScreenshotHelper? helper;

    public required Button TakeScreenshotButton { get; init; }

    /// <summary>A white graphic over scene and HUD.</summary>
    public required Graphic Flash { get; init; }

    public required CanvasGroup Notice { get; init; }

    public required Label SavedIn { get; init; }

    protected override void OnUpdate()
    {
        var isIdle = helper is { IsInactive: true };
        // Passes only when the state changes, so the signal below fires once per return to idle
        // and not on every frame. Without a helper the state counts as not idle.
        if (TakeScreenshotButton.Interactable == isIdle)
            return;
        TakeScreenshotButton.Interactable = isIdle;
        TakeScreenshotButton.Object.ActiveSelf = isIdle;
        if (isIdle)
            signalBus.SafeFire(new UserTakeScreenshotVisuallyDone());
    }

    private void Construct()
    {
        TakeScreenshotButton.OnClick(() => signalBus.SafeFire(new UserRequestScreenshot()));
        signalBus.Subscribe<UserTakeScreenshot>(OnUserTakeScreenshot);
        signalBus.Subscribe<ScreenshotHelperActive>(OnScreenshotHelperActive);
        signalBus.Subscribe<ScreenshotSaved>(OnScreenshotSaved);
        Flash.Alpha = 0f;
        Notice.Alpha = 0f;
        Object.ActiveSelf = false;
    }

    private void OnScreenshotHelperActive(ScreenshotHelperActive signal)
    {
        helper = signal.ScreenshotHelper;
        Object.ActiveSelf = helper is not null;
        HideNotice();
    }

    private void OnScreenshotSaved(ScreenshotSaved saved)
    {
        HideNotice();
        SavedIn.Text = saved.Folder;
        Notice.Alpha = 1f;
        // The notice stays fully visible for 4 seconds and is gone after 4.5.
        Notice.FadeTo(0f, 0.5f).Delay(NoticeSeconds);
    }

    /// <summary>
    /// Ends the tween first, since a running or delayed fade would go on changing the alpha.
    /// </summary>
    private void HideNotice()
    {
        Host.Current.Tweens.Kill(Notice);
        Notice.Alpha = 0f;
    }

    private void OnUserTakeScreenshot(UserTakeScreenshot signal)
    {
        // Hides the button without waiting for the next update. OnUpdate compares against this
        // value, so it notices when the helper is idle and restores the button.
        TakeScreenshotButton.Interactable = false;
        TakeScreenshotButton.Object.ActiveSelf = false;
        HideNotice();
        Host.Current.Tweens.Kill(Flash);
        // If the flash is refused, the fade runs from 0 to 0 and shows nothing.
        Flash.Alpha = Host.Current.Flashes.TryFlash() ? 1f : 0f;
        Flash.FadeTo(0f, FLASH_TIME).Ease(Ease.Linear);
    }
}
