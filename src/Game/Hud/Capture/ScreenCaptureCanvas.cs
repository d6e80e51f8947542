namespace MorvaneWorld.Hud;

/// <summary>The screenshot button and the flash. The flash is hidden before the screenshot is taken.</summary>
public sealed class ScreenCaptureCanvas : Component
{
    private const float FLASH_TIME = 0.2f;

    private SignalBus signalBus = null!;
    private IScreenshotHelper? helper;

    public required Button TakeScreenshotButton { get; init; }

    /// <summary>A white graphic over scene and HUD.</summary>
    public required Graphic Flash { get; init; }

    protected override void OnUpdate()
    {
        var isIdle = helper is { IsInactive: true };
        if (TakeScreenshotButton.Interactable == isIdle)
            return;
        TakeScreenshotButton.Interactable = isIdle;
        TakeScreenshotButton.Object.ActiveSelf = isIdle;
        if (isIdle)
            signalBus.SafeFire(new UserTakeScreenshotVisuallyDone());
    }

    private void Construct(SignalBus bus)
    {
        signalBus = bus;
        TakeScreenshotButton.OnClick(() => bus.SafeFire(new UserRequestScreenshot()));
        bus.Subscribe<UserTakeScreenshot>(OnUserTakeScreenshot);
        bus.Subscribe<ScreenshotHelperActive>(OnScreenshotHelperActive);
        Flash.Alpha = 0f;
        Object.ActiveSelf = false;
    }

    private void OnScreenshotHelperActive(ScreenshotHelperActive signal)
    {
        helper = signal.ScreenshotHelper;
        Object.ActiveSelf = helper is not null;
    }

    private void OnUserTakeScreenshot(UserTakeScreenshot signal)
    {
        TakeScreenshotButton.Interactable = false;
        TakeScreenshotButton.Object.ActiveSelf = false;
        Host.Current.Tweens.Kill(Flash);
        Flash.Alpha = 1f;
        Flash.FadeTo(0f, FLASH_TIME).Ease(Ease.Linear);
    }
}
