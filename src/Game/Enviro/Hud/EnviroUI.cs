/*
 * Combines two independent kinds of visibility. The background signals switch the whole group
 * through SetActive, and windows or DirectFadeEnviroUi only fade it while it is active. Within the
 * group, the two state sources decide separately whether the AR toggle and the surrender button
 * are shown.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Hud;

namespace MorvaneWorld.Enviro;

/// <summary>The buttons common to all mechanics: surrender and the AR toggle. Visible while a background is loaded.</summary>
public sealed class EnviroUI : Component
{
    private const float FADE_TIME = 0.2f;

    [Inject] private IARState arState = null!;
    /// <summary>
    /// Whether a background is loaded. Fade reads it, so SetActive must assign it before calling
    /// Fade.
    /// </summary>
    private bool isActive;

    public required CanvasGroup Group { get; init; }

    public required ARToggle ArToggle { get; init; }

    public required SurrenderButton SurrenderButton { get; init; }

    private void Construct(ARToggleStateSource toggleState, SurrenderButtonStateSource surrenderState, SignalBus signalBus)
    {
        toggleState.ToggleButtonVisibilityChange += SetArToggleActive;
        surrenderState.ToggleButtonVisibilityChange += SetSurrenderButtonActive;
        signalBus.Subscribe<BackgroundLoaded>(() => SetActive(true));
        signalBus.Subscribe<BackgroundUnloaded>(() => SetActive(false));
        signalBus.Subscribe<ShowWindow>(OnShowWindow);
        signalBus.Subscribe<AllWindowsClosedSignal>(() => Fade(true));
        signalBus.Subscribe<DirectFadeEnviroUi>(fade => Fade(fade.Value));
        signalBus.Subscribe<SignsModuleToggledSignal>(() => SetArToggleActive(false));

        // Hides the buttons in the player's screenshots.
        signalBus.Subscribe<UserTakeScreenshot>(() => Group.Object.ActiveSelf = false);
        // Restores the state from isActive instead of true, so a screenshot without a loaded
        // background does not reveal the buttons.
        signalBus.Subscribe<UserTakeScreenshotVisuallyDone>(() => Group.Object.ActiveSelf = isActive);
        SetArToggleActive(false);
        SetActive(false);
    }

    private void SetActive(bool active)
    {
        isActive = active;
        Group.Object.ActiveSelf = active;
        // Starts from transparent, so that Fade below blends the buttons in. When deactivating,
        // Fade only stops a running tween.
        Group.Alpha = 0;
        SetSurrenderButtonActive(active);
        Fade(active);
    }

    private void OnShowWindow(ShowWindow request)
    {
        // Other windows are only shown on the map, so the buttons would stay hidden.
        if (request.MultiContent.Any(content => content.ShowableDuringEnviro))
            Fade(false);
    }

    private void Fade(bool isShown)
    {
        // Without a background, requests such as AllWindowsClosedSignal on the map must not fade
        // the buttons in.
        if (isActive)
            Group.ToggleTween(isShown, FADE_TIME);
        else
            Host.Current.Tweens.Kill(Group);
    }

    /// <summary>
    /// A request to show the toggle is dropped if AR is unavailable, but hiding always works.
    /// </summary>
    private void SetArToggleActive(bool active) => ArToggle.Object.ActiveSelf = active && arState.IsArAvailable;

    private void SetSurrenderButtonActive(bool active)
    {
        if (active)
            SurrenderButton.Show();
        else
            SurrenderButton.Hide();
    }
}
