using MorvaneWorld.Analytics;
using MorvaneWorld.Character;
using MorvaneWorld.Enviro;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Hud;

/// <summary>
/// Handles the Escape key. The first line that applies determines the action:
/// <code>
/// without a lock                               with a lock (an encounter, a cutscene, a purchase, a request)
/// senses mode is open   close it               no encounter runs         nothing
/// the menu is open      close it               creating a character      close the top window
/// a window is open      close the top one      a cutscene plays          nothing
/// a panel is open       back to the map        permission request        deny it
/// the map is visible    ask whether to quit    the AR tutorial is open   close it
///                                              no window is open         ask whether to surrender
///                                              a window is open          close the top one
/// </code>
/// Neither question appears when the key is pressed again so quickly that the player still means what the press before has closed.
/// </summary>
public sealed class BackKey
{
    private readonly SignalBus signalBus;
    private readonly RequestStorage<RequestData> blockers = new();
    private Permission? askedPermission;
    private double lastPress = double.NegativeInfinity;
    private bool isQuickPress;
    private bool isEnviroLoading;
    private bool isEnviroActive;
    private bool isCreatingCharacter;
    private bool isCutscenePlaying;
    private bool isArLessonShown;

    public BackKey(SignalBus signalBus)
    {
        this.signalBus = signalBus;
        signalBus.Subscribe<PreventGUIBack>(signal => blockers.Add(new RequestData(signal.Value)));
        signalBus.Subscribe<AllowGUIBack>(signal => blockers.Remove(signal.Value));
        signalBus.Subscribe<EnviroLoadingSignal>(() => isEnviroLoading = true);
        signalBus.Subscribe<EnviroEnteredSignal>(() =>
        {
            isEnviroLoading = false;
            isEnviroActive = true;
        });
        signalBus.Subscribe<EnviroUnloaded>(() =>
        {
            isEnviroLoading = false;
            isEnviroActive = false;
            isArLessonShown = false;
        });
        signalBus.Subscribe<CharacterCreationReady>(() => isCreatingCharacter = true);
        signalBus.Subscribe<CharacterCreationFinished>(() => isCreatingCharacter = false);
        signalBus.Subscribe<CutsceneStarted>(() => isCutscenePlaying = true);
        signalBus.Subscribe<CutsceneEnded>(() => isCutscenePlaying = false);
        signalBus.Subscribe<AskUserForPermission>(signal => askedPermission = signal.Permission);
        signalBus.Subscribe<UserInputGrantPermission>(() => askedPermission = null);
        signalBus.Subscribe<RequestPermissionResult>(() => askedPermission = null);
        signalBus.Subscribe<ArTutorialShow>(() => isArLessonShown = true);
        signalBus.Subscribe<ArTutorialClosed>(() => isArLessonShown = false);
        // Requests from before the fight are no longer visible.
        signalBus.Subscribe<EnviroMechanicStarted>(() =>
        {
            askedPermission = null;
            isArLessonShown = false;
        });
    }

    public bool CanProcessBack => blockers.Count == 0;

    public void Press(WindowsManager windows, PanelSwitcher panels, BottomMenu? menu)
    {
        var now = Host.Current.Clock.ScreenTime;
        isQuickPress = now - lastPress < Input.QuickPause;
        lastPress = now;
        if (!CanProcessBack)
            PressInEncounter(windows);
        else if (panels.AreSensesOpen)
            signalBus.SafeFire(new MedallionPressedSignal(IsEnabled: false));
        else if (windows.GetOpenedWindowsCount() == 0 && panels.IsOnMap && menu is { IsMenuOpen: true })
        {
            PlaySound();
            signalBus.SafeFire(new CloseMenuSignal());
        }
        else if (windows.Back())
            return;
        else if (!panels.IsOnMap)
        {
            PlaySound();
            panels.Current?.Back();
        }
        else if (!isQuickPress && windows.GetWindowsQueueCount() == 0 && !windows.IsLoadingWindow && !isEnviroActive && !isEnviroLoading)
        {
            PlaySound();
            AskToQuit();
        }
    }

    private void PressInEncounter(WindowsManager windows)
    {
        // The camera permission is requested before the scene has loaded.
        if (!isEnviroActive && !(isEnviroLoading && askedPermission is not null))
            return;
        if (isCreatingCharacter)
            windows.Back();
        else if (isCutscenePlaying)
            return;
        else if (askedPermission is { } permission)
            signalBus.SafeFire(new UserInputGrantPermission(permission, AgreedToProcess: false));
        else if (isArLessonShown)
            signalBus.SafeFire(new ArTutorialClosed());
        else if (!windows.Back() && !isQuickPress)
            signalBus.SafeFire(new SurrenderClickSignal());
    }

    /// <summary>For menu, panels and the question, because no click plays one. Windows have a closing sound of their own.</summary>
    private void PlaySound() => signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.GlobalDeselect));

    /// <summary>Asks for confirmation, because Escape is easily pressed by accident. So is Return, which presses the second button.</summary>
    private void AskToQuit() => signalBus.SafeFire(new ShowWindow(new MessageBoxContent(
        Texts.Translate("UI/QUIT/TITLE"), Texts.Translate("UI/QUIT/MESSAGE"),
        Texts.Translate("UI/QUIT/STAY"), null,
        Texts.Translate("UI/QUIT/CONFIRM"), Host.Current.Quit)));
}
