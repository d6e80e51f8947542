using MorvaneWorld.Core;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Poi;
using MorvaneWorld.Ui;
using MorvaneWorld.World;

namespace MorvaneWorld.Hud;

/// <summary>
/// The way from the map to every panel: a button at the lower edge opens the menu; a tap, or a slide from that button onto
/// another, opens a panel. All of it steps aside while a window is open.
/// </summary>
public sealed class BottomMenu : Component
{
    private const string TutorialBlocker = "tutorial";
    private const string WindowBlocker = "window";
    private const float StepAside = 260f;

    private readonly RequestStorage<RequestData> blockers;
    private SignalBus signalBus = null!;
    private Tween? steppingAside;
    private bool keepOpen;
    private bool isLocked;

    /// <summary>Without places on the map there are no quests to follow, and nothing to explain.</summary>
    private bool hasMapFeatures = true;

    /// <summary>The press that opened the menu may still slide onto a button.</summary>
    private bool toggleSwipe;

    public BottomMenu() => blockers = new RequestStorage<RequestData>(_ => Toggle(false), _ => Toggle(true));

    public required UiCanvas Canvas { get; init; }

    /// <summary>Everything that moves aside.</summary>
    public required CanvasGroup Group { get; init; }

    public required UpDownButton Toggler { get; init; }

    public required Image TogglerIcon { get; init; }

    public required Sprite ClosedIcon { get; init; }

    public required Sprite OpenIcon { get; init; }

    /// <summary>The mark on the closed menu that something new is in it.</summary>
    public CanvasGroup? Badge { get; init; }

    /// <summary>Comes and goes with the open menu.</summary>
    public required CanvasGroup Overlay { get; init; }

    /// <summary>Fills the screen behind the open menu.</summary>
    public required UpDownButton Background { get; init; }

    public required IReadOnlyList<MenuButton> Buttons { get; init; }

    /// <summary>Says why all buttons are locked, until it is clicked away.</summary>
    public required Button PadHint { get; init; }

    /// <summary>Shows the first explanations again.</summary>
    public required Button Hints { get; init; }

    public required Button Training { get; init; }

    public required Button News { get; init; }

    public bool IsMenuOpen { get; private set; }

    /// <param name="manually">By the player's own hand.</param>
    public void ToggleMenu(bool isEnabled, bool manually)
    {
        if (isEnabled == IsMenuOpen)
            return;
        IsMenuOpen = isEnabled;
        TogglerIcon.Sprite = isEnabled ? OpenIcon : ClosedIcon;
        ShowBadge();
        Host.Current.Tweens.Kill(Overlay);
        Overlay.BlocksPointer = isEnabled;
        if (isEnabled)
            Overlay.Object.ActiveSelf = true;
        Overlay.FadeTo(isEnabled ? 1f : 0f, isEnabled ? GUIConstants.FADE_TIME : 0.12f).OnComplete(() => Overlay.Object.ActiveSelf = IsMenuOpen);
        signalBus.SafeFire(new MenuToggledSignal(isEnabled, manually));
    }

    /// <summary>Keeps the player from all panels, or lets them go there as far as this requester is concerned.</summary>
    public void ToggleMenuButtons(bool isEnabled, object blocker)
    {
        foreach (var button in Buttons)
        {
            if (isEnabled && (hasMapFeatures || button.PanelIdentifier != GUIPanelIdentifier.Journal))
                button.RemoveBlocker(blocker);
            else
                button.AddBlocker(blocker);
        }

        isLocked = !isEnabled;
        ShowBadge();
        PadHint.Object.ActiveSelf = isLocked;
        Hints.Object.ActiveSelf = isEnabled && hasMapFeatures;
        Training.Object.ActiveSelf = News.Object.ActiveSelf = isEnabled;
    }

    public void TogglePanel(GUIPanelIdentifier panelIdentifier, bool interactable) =>
        Buttons.FirstOrDefault(button => button.PanelIdentifier == panelIdentifier)?.Button.Interactable = interactable;

    protected override void OnCreated()
    {
        Overlay.Alpha = 0f;
        Overlay.Object.ActiveSelf = false;
        TogglerIcon.Sprite = ClosedIcon;
        PadHint.Object.ActiveSelf = false;
        PadHint.OnClick(() => PadHint.Object.ActiveSelf = false);
        Toggler.OnDown = () =>
        {
            ToggleMenu(!IsMenuOpen, manually: true);
            toggleSwipe = IsMenuOpen;
        };
        Toggler.OnDragEnd = () => toggleSwipe = false;
        Background.OnDragBegin = () => toggleSwipe = false;
        Background.OnClick(() => ToggleMenu(false, manually: true));
        News.OnClick(() =>
        {
            signalBus.SafeFire(new CloseMenuSignal());
            Open(GUIPanelIdentifier.NewsHubWindow);
        });
        Hints.OnClick(() => signalBus.SafeFire(new ShowWindow(new FtuxOnboardingWindowData(FtuxType.Starting), hideCurrentWindow: true)));
        foreach (var button in Buttons)
        {
            button.Button.OnClick(() => Open(button.PanelIdentifier));
            button.Button.OnDropped = () =>
            {
                if (toggleSwipe)
                    Open(button.PanelIdentifier);
                toggleSwipe = false;
            };
        }
    }

    private void Construct(SignalBus bus, IPersistentDataController preferences, IMapModule map)
    {
        signalBus = bus;
        hasMapFeatures = map.MapsService?.HasMapFeatures ?? true;
        keepOpen = preferences.GetKey<bool>(SettingsProperty.KEEP_MENU_OPEN, out var isKept) && isKept;
        bus.Subscribe<OpenMenuSignal>(() => ToggleMenu(true, manually: false));
        bus.Subscribe<CloseMenuSignal>(() => ToggleMenu(false, manually: false));
        bus.Subscribe<ToggleTutorialModeSignal>(signal => ToggleMenuButtons(!signal.InTutorial, TutorialBlocker));
        bus.Subscribe<KeepMenuOpenChangedSignal>(signal => keepOpen = signal.KeepOpen);
        bus.Subscribe<PanelOpenedSignal>(_ =>
        {
            if (!keepOpen)
                ToggleMenu(false, manually: false);
        });
        bus.Subscribe<TogglePanelsLockSignal>(signal =>
        {
            foreach (var panel in signal.LockedPanels ?? [])
                TogglePanel(panel, false);
            foreach (var panel in signal.UnlockedPanels ?? [])
                TogglePanel(panel, true);
        });
        bus.Subscribe<WindowOpeningSignal>(_ => blockers.Add(new RequestData(WindowBlocker)));
        bus.Subscribe<AllWindowsClosedSignal>(_ => blockers.Remove(WindowBlocker));
    }

    /// <summary>Nobody can follow a mark while the buttons are locked.</summary>
    private void ShowBadge() => Badge?.Alpha = IsMenuOpen || isLocked ? 0f : 1f;

    private void Open(GUIPanelIdentifier panel) => signalBus.SafeFire(new OpenPanelSignal(panel));

    private void Toggle(bool isShown)
    {
        steppingAside?.Kill();
        Group.TakesInput = isShown;
        Group.BlocksPointer = isShown;
        var (from, to) = (Group.Alpha, isShown ? 1f : 0f);
        var part = 0f;
        steppingAside = Tween.To(() => part, t =>
        {
            part = t;
            Group.Alpha = float.Lerp(from, to, t);
            Canvas.Rect.AnchoredPosition = new Vector2(0, -StepAside * (1f - Group.Alpha));
        }, 1f, GUIConstants.TOGGLE_DURATION).Ease(Ease.OutCubic).Unscaled().Of(this);
    }
}
