using MorvaneWorld.Combat;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Story;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Enviro;

/// <summary>The buttons common to all mechanics: surrender and the AR toggle. Visible while a background is loaded.</summary>
public sealed class EnviroUI : Component
{
    private const float FADE_TIME = 0.2f;

    private IARState arState = null!;
    private bool isActive;

    public required CanvasGroup Group { get; init; }

    public required ARToggle ArToggle { get; init; }

    public required SurrenderButton SurrenderButton { get; init; }

    private void Construct(IARState state, ARToggleStateSource toggleState, SignalBus bus)
    {
        arState = state;
        toggleState.ToggleButtonVisibilityChange += SetArToggleActive;
        bus.Subscribe<BackgroundLoaded>(() => SetActive(true));
        bus.Subscribe<BackgroundUnloaded>(() => SetActive(false));
        bus.Subscribe<ShowWindow>(OnShowWindow);
        bus.Subscribe<AllWindowsClosedSignal>(() => Fade(true));
        bus.Subscribe<DirectFadeEnviroUi>(fade => Fade(fade.Value));

        bus.Subscribe<EnviroMechanicStarted>(SurrenderButton.Show);
        bus.Subscribe<EnviroMechanicEnded>(SurrenderButton.Hide);
        bus.Subscribe<CutsceneStarted>(SurrenderButton.Hide);
        bus.Subscribe<FinisherStarted>(SurrenderButton.Hide);
        bus.Subscribe<FinisherEnded>(SurrenderButton.Show);
        bus.Subscribe<FinisherTimedOut>(SurrenderButton.Show);
        bus.Subscribe<ToggleTutorialCustomizationNode>(customization =>
        {
            if (customization.IsEnabled)
                SurrenderButton.Hide();
        });
        bus.Subscribe<SignsModuleToggledSignal>(signs =>
        {
            SetArToggleActive(false);
            SetSurrenderButtonActive(!signs.IsEnabled);
        });

        // Hides the buttons in the player's screenshots.
        bus.Subscribe<UserTakeScreenshot>(() => Group.Object.ActiveSelf = false);
        bus.Subscribe<UserTakeScreenshotVisuallyDone>(() => Group.Object.ActiveSelf = isActive);
        SetArToggleActive(false);
        SetActive(false);
    }

    private void SetActive(bool active)
    {
        isActive = active;
        Group.Object.ActiveSelf = active;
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
        if (isActive)
            Group.ToggleTween(isShown, FADE_TIME);
        else
            Host.Current.Tweens.Kill(Group);
    }

    private void SetArToggleActive(bool active) => ArToggle.Object.ActiveSelf = active && arState.IsArAvailable;

    private void SetSurrenderButtonActive(bool active)
    {
        if (active)
            SurrenderButton.Show();
        else
            SurrenderButton.Hide();
    }
}
