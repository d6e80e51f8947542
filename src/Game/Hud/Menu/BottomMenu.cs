using MorvaneWorld.Character;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Options;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Hud;

/// <summary>
/// The main menu of the map: a button at the lower edge opens it, and its buttons open the panels. The player can also drag from the
/// first button to another one. Moves off the screen while a window is open. In a wide window the open menu is a bar along the lower edge,
/// which covers the first button and has one of its own that closes it.
/// </summary>
public sealed class BottomMenu : WindowLayout
{
    public const Key MenuKey = Key.M;

    /// <summary>Opens the news, and closes their window again.</summary>
    public const Key NewsKey = Key.N;

    public const Key SettingsKey = Key.O;

    private const string TutorialBlocker = "tutorial";
    private const string WindowBlocker = "window";
    private const float HiddenOffset = 260f;

    /// <summary>
    /// In inches. A hand that is not quite still only opens the menu, although the bar of a wide window has put a page under the pointer.
    /// </summary>
    private const float MinSlide = 0.15f;

    private readonly RequestStorage<RequestData> blockers;
    private readonly VisibleTime visible = new();
    [Inject] private SignalBus signalBus = null!;
    private Tween? hiding;
    private bool keepOpen;
    private bool isLocked;
    private bool isBehindPanel;
    private bool opensOnMap;

    /// <summary>Without points of interest the journal and the map's tutorial are not available.</summary>
    private bool hasMapFeatures = true;

    /// <summary>Whether the press that opened the menu may still be dragged to a button.</summary>
    private bool toggleSwipe;

    public BottomMenu() => blockers = new RequestStorage<RequestData>(_ => Toggle(false), _ => Toggle(true));

    public required UiCanvas Canvas { get; init; }

    /// <summary>Contains everything. Hidden behind a panel that does not cover it.</summary>
    public required CanvasGroup Room { get; init; }

    /// <summary>Contains everything that moves while a window is open.</summary>
    public required CanvasGroup Group { get; init; }

    public required UpDownButton TogglerButton { get; init; }

    /// <summary>Contains the <see cref="TogglerButton"/>.</summary>
    public required CanvasGroup Toggler { get; init; }

    /// <summary>Closes the menu of a wide window.</summary>
    public required Button CloseButton { get; init; }

    public required Image MenuTogglerIcon { get; init; }

    public required Sprite TogglerClosedIcon { get; init; }

    public required Sprite TogglerOpenIcon { get; init; }

    /// <summary>Shown on the closed menu if it contains something new.</summary>
    public CanvasGroup? Badge { get; init; }

    /// <summary>Contains the open menu.</summary>
    public required CanvasGroup Overlay { get; init; }

    /// <summary>Fills the screen behind the open menu.</summary>
    public required UpDownButton Background { get; init; }

    public required IReadOnlyList<MenuButton> Buttons { get; init; }

    /// <summary>On the button of the character panel.</summary>
    public required PlayerEmblem Portrait { get; init; }

    /// <summary>Explains why all buttons are locked. Closed by a click.</summary>
    public required Button PadHintButton { get; init; }

    /// <summary>Opens the onboarding pages again.</summary>
    public required Button StartingHintsButton { get; init; }

    public required Button TrainingButton { get; init; }

    public required Button NewsHubButton { get; init; }

    /// <summary>Only in a wide window. The map has a button for it, too, but hides it while the menu is open.</summary>
    public required Button SettingsButton { get; init; }

    public bool IsMenuOpen { get; private set; }

    /// <summary>Whether a click could open or close the menu. Keys work only then.</summary>
    private bool IsReachable =>
        !isBehindPanel && visible.IsEnough && Shortcut.IsInFront(IsBarOpen ? CloseButton : TogglerButton);

    private bool IsBarOpen => IsMenuOpen && ScreenMetrics.IsWide;

    /// <param name="manually">Whether the player did it.</param>
    public void ToggleMenu(bool isEnabled, bool manually)
    {
        if (isEnabled == IsMenuOpen)
            return;
        IsMenuOpen = isEnabled;
        MenuTogglerIcon.Sprite = isEnabled ? TogglerOpenIcon : TogglerClosedIcon;
        ShowBadge();
        Host.Current.Tweens.Kill(Overlay);
        Overlay.BlocksPointer = isEnabled;
        if (isEnabled)
        {
            Overlay.Object.ActiveSelf = true;
            Portrait.Show();
        }

        var duration = isEnabled ? GUIConstants.FADE_TIME : 0.12f;
        Overlay.FadeTo(isEnabled ? 1f : 0f, duration).OnComplete(() => Overlay.Object.ActiveSelf = IsMenuOpen);
        ShowToggler(duration);
        signalBus.SafeFire(new MenuToggledSignal(isEnabled, manually));
    }

    /// <summary>Locks all panel buttons, or releases this requester's lock.</summary>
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
        PadHintButton.Object.ActiveSelf = isLocked;
        StartingHintsButton.Object.ActiveSelf = isEnabled && hasMapFeatures;
        TrainingButton.Object.ActiveSelf = NewsHubButton.Object.ActiveSelf = isEnabled;
    }

    public void TogglePanel(GUIPanelIdentifier panelIdentifier, bool interactable) =>
        Buttons.FirstOrDefault(button => button.PanelIdentifier == panelIdentifier)?.Button.Interactable = interactable;

    /// <summary>For keys that do what a click on one of the menu's buttons does.</summary>
    public void PlaySound() => Shortcut.PlaySound(TogglerButton);

    /// <summary>Opens the menu as soon as the map is visible.</summary>
    public void OpenOnMap()
    {
        opensOnMap = isBehindPanel;
        if (!isBehindPanel)
            ToggleMenu(true, manually: true);
    }

    /// <summary>
    /// Returns whether the key of the menu was pressed in this frame. It then has no further effect. Tab does not count, because it moves the
    /// focus on a panel.
    /// </summary>
    public static bool TakeMenuKey()
    {
        if (!Shortcut.IsPressed(MenuKey))
            return false;
        Host.Current.Input.MarkHandled(MenuKey);
        return true;
    }

    /// <summary>Opens the settings if their key was pressed in this frame. Closing them returns to what is open now.</summary>
    public bool OpenSettingsByKey()
    {
        if (!TryTake(SettingsButton, SettingsKey))
            return false;
        PlaySound();
        SettingsButton.Clicked.Invoke();
        return true;
    }

    /// <summary>Returns the panel whose key was pressed in this frame, unless its button is locked. The key then has no further effect.</summary>
    public GUIPanelIdentifier TakeKeyOfPanel()
    {
        if (TryTake(NewsHubButton, NewsKey))
            return GUIPanelIdentifier.NewsHubWindow;
        foreach (var button in Buttons)
        {
            if (TryTake(button.Button, button.Key))
                return button.PanelIdentifier;
        }

        return GUIPanelIdentifier.None;
    }

    protected override void OnCreated()
    {
        Overlay.Alpha = 0f;
        Overlay.Object.ActiveSelf = false;
        MenuTogglerIcon.Sprite = TogglerClosedIcon;
        PadHintButton.Object.ActiveSelf = false;
        PadHintButton.OnClick(() => PadHintButton.Object.ActiveSelf = false);
        TogglerButton.OnDown = () =>
        {
            ToggleMenu(!IsMenuOpen, manually: true);
            toggleSwipe = IsMenuOpen;
        };
        TogglerButton.OnDragEnd = () => toggleSwipe = false;
        Background.OnDragBegin = () => toggleSwipe = false;
        Background.OnClick(() => ToggleMenu(false, manually: true));
        CloseButton.OnClick(() => ToggleMenu(false, manually: true));
        SettingsButton.OnClick(() => signalBus.SafeFire(new ShowWindow(new SettingsData(), hideCurrentWindow: true)));
        NewsHubButton.OnClick(() =>
        {
            signalBus.SafeFire(new CloseMenuSignal());
            Open(GUIPanelIdentifier.NewsHubWindow);
        });
        StartingHintsButton.OnClick(() =>
            signalBus.SafeFire(new ShowWindow(new FtuxOnboardingWindowData(FtuxType.Starting), hideCurrentWindow: true)));
        foreach (var button in Buttons)
        {
            button.Button.OnClick(() => Open(button.PanelIdentifier));
            button.Button.OnDropped = pointer =>
            {
                if (toggleSwipe && Vector2.Distance(pointer.Position, pointer.PressPosition) > MinSlide * Host.Current.Screen.DotsPerInch)
                    Open(button.PanelIdentifier);
                toggleSwipe = false;
            };
        }
    }

    protected override void OnUpdate()
    {
        // Keys that were pressed for a fight must not open a panel when the map returns.
        visible.Update(UserInterface.IsShown(TogglerButton.Rect, out _));
        if ((Shortcut.IsPressed(MenuKey) || Shortcut.IsPressed(Key.Tab)) && IsReachable)
        {
            PlaySound();
            ToggleMenu(!IsMenuOpen, manually: true);
            // Tab has also moved the focus.
            Host.Current.Ui.Focus.Select(null);
        }

        PressByKey(NewsHubButton, NewsKey);
        PressByKey(SettingsButton, SettingsKey);
        foreach (var button in Buttons)
            PressByKey(button.Button, button.Key);
    }

    protected override void Arrange()
    {
        // The shade of an open menu goes late and comes early, so that the map does not flash up between menu and panel.
        var isHidden = isBehindPanel && ScreenMetrics.IsWide;
        Host.Current.Tweens.Kill(Room);
        Room.FadeTo(isHidden ? 0f : 1f, GUIConstants.FADE_TIME).Ease(isHidden ? Ease.InQuad : Ease.OutCubic);
        ShowToggler(0f);
    }

    private void Construct(IPersistentDataController preferences, IMapModule map)
    {
        hasMapFeatures = map.MapsService?.HasMapFeatures ?? true;
        keepOpen = preferences.GetKey<bool>(SettingsProperty.KEEP_MENU_OPEN, out var isKept) && isKept;
        signalBus.Subscribe<OpenMenuSignal>(() => ToggleMenu(true, manually: false));
        signalBus.Subscribe<CloseMenuSignal>(() => ToggleMenu(false, manually: false));
        signalBus.Subscribe<ToggleTutorialModeSignal>(signal => ToggleMenuButtons(!signal.InTutorial, TutorialBlocker));
        signalBus.Subscribe<KeepMenuOpenChangedSignal>(signal => keepOpen = signal.KeepOpen);
        signalBus.Subscribe<PanelOpenedSignal>(panel =>
        {
            isBehindPanel = panel.PanelIdentifier != GUIPanelIdentifier.Map;
            Arrange();
            if (opensOnMap && !isBehindPanel)
                ToggleMenu(true, manually: true);
            else if (!keepOpen)
                ToggleMenu(false, manually: false);
            opensOnMap = false;
        });
        signalBus.Subscribe<TogglePanelsLockSignal>(signal =>
        {
            foreach (var panel in signal.LockedPanels ?? [])
                TogglePanel(panel, false);
            foreach (var panel in signal.UnlockedPanels ?? [])
                TogglePanel(panel, true);
        });
        signalBus.Subscribe<WindowOpeningSignal>(_ => blockers.Add(new RequestData(WindowBlocker)));
        signalBus.Subscribe<AllWindowsClosedSignal>(_ => blockers.Remove(WindowBlocker));
    }

    private void PressByKey(Button entry, Key key)
    {
        if (!Shortcut.IsPressed(key) || !IsReachable)
            return;
        // Not Press, which ignores the buttons of a closed menu.
        if (TryTake(entry, key))
        {
            PlaySound();
            entry.Clicked.Invoke();
        }
        else if (isLocked)
        {
            // The open menu explains why.
            PlaySound();
            PadHintButton.Object.ActiveSelf = true;
            ToggleMenu(true, manually: true);
        }
    }

    private static bool TryTake(Button entry, Key key)
    {
        if (!Shortcut.IsPressed(key) || entry is not { Interactable: true, Object.ActiveSelf: true })
            return false;
        Host.Current.Input.MarkHandled(key);
        return true;
    }

    /// <summary>Hides the button behind an open bar, and behind a panel, which would let it shine through while it appears.</summary>
    private void ShowToggler(float duration)
    {
        Toggler.BlocksPointer = !IsBarOpen;
        Host.Current.Tweens.Kill(Toggler);
        Toggler.FadeTo(IsBarOpen || isBehindPanel ? 0f : 1f, duration);
    }

    /// <summary>Hidden while the buttons are locked.</summary>
    private void ShowBadge() => Badge?.Alpha = IsMenuOpen || isLocked ? 0f : 1f;

    private void Open(GUIPanelIdentifier panel) => signalBus.SafeFire(new OpenPanelSignal(panel));

    private void Toggle(bool isShown)
    {
        hiding?.Kill();
        Group.TakesInput = isShown;
        Group.BlocksPointer = isShown;
        var from = Group.Alpha;
        var to = isShown ? 1f : 0f;
        var part = 0f;
        hiding = Tween.To(() => part, t =>
        {
            part = t;
            Group.Alpha = float.Lerp(from, to, t);
            Canvas.Rect.AnchoredPosition = new Vector2(0, -HiddenOffset * (1f - Group.Alpha));
        }, 1f, GUIConstants.TOGGLE_DURATION).Ease(Ease.OutCubic).Unscaled().Of(this);
    }
}
