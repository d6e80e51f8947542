/*
 * Drives an encounter from request to return as a chain of steps that mostly continue in callbacks
 * and signals. LoadEnviro leads through Enter, OnBlack, ChooseMode and LoadScene, and the signal
 * handlers then complete the entry in BecomeReady. Each state change raises a counter, by which
 * late callbacks of an abandoned step are recognised and dropped. Leaving, aborting and switching
 * AR share UnloadScene and differ in what follows it. InitializeModule must run first, since it
 * makes the subscriptions and determines whether AR is available.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Ar;
using MorvaneWorld.Encounter;
using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Enviro;

/// <summary>
/// Switches between the map and the scene of an encounter (the "enviro"), in 3D or AR. Its states and transitions:
/// <code>
/// Map       LoadEnviro                        → FadingOut
/// FadingOut the screen is black               → Asking if the camera is wanted and refused, else Loading
/// Asking    the player answers                → Loading; Aborting if AR was forced and is refused
/// Loading   3D: scene loaded; AR: plane found → Ready; Aborting on a failure or the timeout
/// Ready     ExitEnviro                        → Map
/// any       ToggleARMode                      → Switching, until the restarted graph calls LoadEnviro again
/// any       surrender, Abort                  → Aborting, and Map once the screen is black
/// </code>
/// </summary>
public sealed class EnviroModule(
    EnviroSettings settings,
    SettingsModule gameSettings,
    IBackgroundManager backgrounds,
    EnviroMechanicModule slot,
    IArDevice arDevice,
    CameraModule cameras,
    FadeController fade,
    PlayerStates playerStates,
    WebcamPermissionHandler cameraPermission,
    IPersistentDataController preferences,
    SignalBus signalBus) : IModule, IEnviroModule, IARState, ITickable
{
    public const string ArSceneName = "scene_bg_ar_encounter";

    private const float InterruptFadeTime = 0.2f;
    private const float FadeTime = FadeDefaultSettings.DEFAULT_FADE_DURATION;

    private enum State
    {
        Map,
        FadingOut,
        Asking,
        Loading,
        Ready,
        Switching,
        Aborting,
    }

    /// <summary>
    /// The arguments of one LoadEnviro call. They are kept together because later steps need them
    /// after the call has returned, and because a request made during an abort has to wait as a
    /// whole.
    /// </summary>
    private sealed record Entry(
        Vector3 OnMapPosition,
        string BackgroundName,
        Action<bool>? CheckPermissionResult,
        Footprint? Footprint,
        BackgroundLoadParams? LoadParams,
        bool ForceAr,
        Action? OnBlackScreen);

    private State state;
    /// <summary>
    /// Counts changes instead of relying on the state itself, because a state can be left and
    /// entered again. A callback from an aborted Loading must not act on the next Loading.
    /// </summary>
    private int stateChanges;
    private Entry entry = null!;
    /// <summary>
    /// The request to enter once the running abort has finished. A later request replaces it, and
    /// another abort discards it.
    /// </summary>
    private Entry? entryAfterAbort;
    /// <summary>
    /// Stays true during an AR switch, so that the map is hidden and shown only once per encounter.
    /// </summary>
    private bool isMapHidden;
    /// <summary>
    /// The type of the latest mechanic. It outlives the mechanic, because Leave still needs it.
    /// </summary>
    private EnviroMechanicType startedMechanicType = EnviroMechanicType.Unspecified;

    /// <summary>Time in seconds since an entry or switch started. Null when the screen is not black.</summary>
    private float? secondsInBlack;

    public event Action? ArModeChanged;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.EnviroModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/ENVIRO_MODULE";

    public bool IsActive => state != State.Map;

    public Vector3 StartPosition { get; private set; }

    public bool InAR { get; private set; }

    public bool ForcedAr { get; private set; }

    public bool ArModeSwitchInProgress => state == State.Switching;

    public bool IsArAvailable { get; private set; }

    /// <summary>
    /// Forcing AR overrides the player's preference, but not a device without AR.
    /// </summary>
    public bool WantsAr(bool isForced) => IsArAvailable && (isForced || preferences.GetInt(EnviroSettings.AR_MODE_KEY) != 0);

    public void InitializeModule()
    {
        if (!preferences.HasKey(EnviroSettings.AR_MODE_KEY))
            preferences.SaveKey(EnviroSettings.AR_MODE_KEY, 0);

        signalBus.Subscribe<BackgroundLoaded>(OnBackgroundLoaded);
        signalBus.Subscribe<BackgroundLoadFailed>(failure => Fail($"The background \"{failure.SceneName}\" could not be loaded."));
        signalBus.Subscribe<ArSessionInitialized>(OnArSessionInitialized);
        signalBus.Subscribe<SelectedPlaneSignal>(OnPlaneSelected);
        signalBus.Subscribe<ToggleARMode>(OnToggleArMode);
        signalBus.Subscribe<EnviroMechanicLoadedSignal>(loaded => cameras.SetEnviroCameraOffset(loaded.Type));
        signalBus.Subscribe<EnviroMechanicStarted>(OnMechanicStarted);
        signalBus.Subscribe<OnEncounterSurrender>(Abort);
        signalBus.Subscribe<ToggleEnviroLightSignal>(light => backgrounds.ToggleLight(light.Enabled));
        // Also covers fades that this class does not start, such as that of a dialogue. From then
        // on the timeout no longer runs.
        signalBus.Subscribe<FadedBack>(() => secondsInBlack = null);
        signalBus.Subscribe<CombatPreparationEndedSignal>(preparation =>
        {
            if (preparation.IsInterrupted)
                cameras.DestroyEnviroCamera();
        });

        // The device is asked only if no result is stored. Only states with a higher value than
        // CheckingAvailability count as available.
        if (!preferences.GetKey<bool>(SettingsProperty.AR_AVAILABILITY, out var isAvailable))
        {
            isAvailable = arDevice.CheckAvailability() > ArSessionState.CheckingAvailability;
            signalBus.SafeFire(new UserPropertyEvent("arSupported", isAvailable.ToString()));
            preferences.SaveKey(SettingsProperty.AR_AVAILABILITY, isAvailable);
        }

        IsArAvailable = isAvailable;
        Initialized = true;
    }

    public void Tick()
    {
        // The player may take any time to answer the camera question, so that time does not count
        // towards the timeout.
        if (secondsInBlack is null || state == State.Asking || slot.IsPaused)
            return;
        secondsInBlack += Host.Current.Clock.UnscaledFrameTime;
        // Fail leads to Abort, which clears the timer, so one timeout is reported once.
        if (secondsInBlack > settings.LoadTimeout)
            Fail($"The encounter in \"{entry.BackgroundName}\" showed nothing for {settings.LoadTimeout} seconds.");
    }

    public void LoadEnviro(
        Vector3 onMapPosition,
        string backgroundName,
        Action<bool>? checkPermissionResult = null,
        Footprint? footprint = null,
        BackgroundLoadParams? loadParams = null,
        bool forceAr = false,
        Action? onBlackScreen = null)
    {
        var next = new Entry(onMapPosition, backgroundName, checkPermissionResult, footprint, loadParams, forceAr, onBlackScreen);
        // When Ready, the scene stays and the new arguments are ignored; the caller only gets the
        // signal it waits for. During an abort the request waits. In the other states the entry
        // starts afresh, and the callbacks of an unfinished one become void.
        switch (state)
        {
            case State.Ready:
                signalBus.SafeFire(new EnviroReady());
                break;
            case State.Aborting:
                entryAfterAbort = next;
                break;
            default:
                Enter(next);
                break;
        }
    }

    public void ExitEnviro()
    {
        // Aborting fires the same signal when it completes.
        if (state != State.Aborting)
            Leave(then: null);
    }

    public void Abort()
    {
        if (state == State.Aborting)
        {
            // The running abort continues, but nothing is entered after it.
            entryAfterAbort = null;
        }
        else if (state != State.Map)
        {
            // Changing the state first voids the pending callbacks of the interrupted step, so
            // that none of them continues loading during the fade.
            Change(State.Aborting);
            secondsInBlack = null;
            signalBus.SafeFire(new EnviroExitRequested());
            fade.FadeToBlack(InThisState(() => Leave(then: FinishAbort)), disableBrain: false, InterruptFadeTime);
        }
        else if (fade.IsCovering)
        {
            // There is nothing to unload in the map, but a screen that is still black has to be
            // uncovered.
            fade.FadeBack(null, FadeTime);
        }
    }

    private void Change(State next)
    {
        state = next;
        stateChanges++;
    }

    /// <summary>
    /// Wraps a callback so that it is ignored if the state has changed meanwhile. Fades, unloading and permission requests call back late.
    /// </summary>
    private Action InThisState(Action step)
    {
        // Taken when the callback is created, not when it runs. If it is created at count 5 and an
        // abort raises the count to 6, the callback does nothing.
        var changes = stateChanges;
        return () =>
        {
            if (changes == stateChanges)
                step();
        };
    }

    private void Enter(Entry next)
    {
        // Only a new encounter resets the type. An entry after an AR switch comes from Switching
        // and keeps it.
        if (state == State.Map)
            startedMechanicType = EnviroMechanicType.Unspecified;

        Change(State.FadingOut);
        entry = next;
        secondsInBlack = 0;
        signalBus.SafeFire(new EnviroEntering());
        signalBus.SafeFire(new PreventGUIBack(this));
        signalBus.SafeFire(new EnviroLoadingSignal());
        // With the map already hidden there is nothing to slide towards, so the offset is zero.
        signalBus.SafeFire(new SlideAndFadeSignal(isMapHidden ? Vector3.Zero : next.OnMapPosition, InThisState(OnBlack)));
    }

    private void OnBlack()
    {
        Host.Current.Sound.NotifySceneChange();
        if (!isMapHidden)
        {
            isMapHidden = true;
            signalBus.SafeFire(new HideMap());
        }

        playerStates.ChangeState(PlayerState.Enviro);
        // Wrapped before OnBlackScreen is invoked, because that callback may abort or load
        // something else. The old entry then must not continue.
        var chooseMode = InThisState(ChooseMode);
        entry.OnBlackScreen?.Invoke();
        chooseMode();
    }

    private void ChooseMode()
    {
        // If AR is forced on a device without it, the encounter runs in 3D instead of being
        // aborted.
        ForcedAr = entry.ForceAr && IsArAvailable;
        Change(State.Asking);
        // Read after the change to Asking, so that an answer counts only for this question.
        var changes = stateChanges;
        if (!WantsAr(entry.ForceAr))
        {
            OnAnswer(false);
            return;
        }

        switch (cameraPermission.GetPermissionState())
        {
            case PermissionState.Granted:
                OnAnswer(true);
                break;
            case PermissionState.ShouldAskUser:
                cameraPermission.RequestPermissionViaSystem(OnAnswer);
                break;
            default:
                // The fade also covers windows, and would hide the question.
                fade.Canvas.Order = CanvasOrder.WindowsBackground - 1;
                cameraPermission.RequestPermissionManually(OnAnswer);
                break;
        }

        void OnAnswer(bool isGranted)
        {
            // Restored even for an outdated answer, because the order may have been lowered for
            // the question.
            fade.Canvas.Order = FadeDefaultSettings.SORTING_ORDER;
            if (changes == stateChanges)
                entry.CheckPermissionResult?.Invoke(isGranted);
            // Checked a second time, because CheckPermissionResult may itself have changed the
            // state.
            if (changes == stateChanges)
                LoadScene(isGranted);
        }
    }

    private void LoadScene(bool mayUseCamera)
    {
        // Forced AR has no 3D fallback. ForcedAr implies that AR is available, so a false value
        // here means that the camera was refused.
        if (ForcedAr && !mayUseCamera)
        {
            Abort();
            return;
        }

        InAR = mayUseCamera;
        MWLogger.Log(MWLoggerGroup.AR, $"Enters {entry.BackgroundName}, in AR: {InAR}");
        // A forced encounter leaves the player's preference alone. Otherwise the outcome is
        // stored, so that after a refusal the next entries are in 3D.
        if (!ForcedAr)
            preferences.SaveKey(EnviroSettings.AR_MODE_KEY, InAR);
        // Must precede LoadBackground, because OnBackgroundLoaded ignores the signal in any other
        // state.
        Change(State.Loading);
        if (InAR)
        {
            arDevice.Initialize();
            gameSettings.IgnoreMultiplier();
            // In AR, the entry's scene name and load parameters are not used for loading. Its
            // footprint is used once the scene has loaded.
            backgrounds.LoadBackground(ArSceneName, null);
        }
        else
        {
            backgrounds.LoadBackground(entry.BackgroundName, entry.LoadParams ?? new());
        }
    }

    private void OnBackgroundLoaded()
    {
        if (state != State.Loading)
            return;

        // Must be fired before the player can press Escape, because the back key handling depends on it.
        signalBus.SafeFire(new EnviroEnteredSignal(AnalyticsMechanic, InAR ? ArSceneName : entry.BackgroundName));
        // The AR scene alone does not make the encounter ready. That happens in OnPlaneSelected,
        // whose plane supplies the start position.
        if (InAR)
        {
            signalBus.SafeFire(new SetupFootprintsSignal(entry.Footprint));
            signalBus.SafeFire(new ResumeDetectionSignal());
            return;
        }

        cameras.CreateCamera3D();
        SetArShaderFlag(false);
        BecomeReady(Vector3.Zero);
    }

    private void OnArSessionInitialized()
    {
        if (state != State.Loading || !InAR)
            return;
        SetArShaderFlag(true);
        // Uncovers the screen before the encounter is ready, because the player has to see the
        // surroundings to select a plane.
        if (fade.IsCovering)
            fade.FadeBack(null, FadeTime);
    }

    private void OnPlaneSelected(SelectedPlaneSignal selected)
    {
        if (state == State.Loading && InAR)
            BecomeReady(selected.Plane.Position);
    }

    private void BecomeReady(Vector3 startPosition)
    {
        // Position and state are set before the signal, so that its receivers already find them
        // valid.
        StartPosition = startPosition;
        Change(State.Ready);
        signalBus.SafeFire(new EnviroReady());
    }

    private void OnMechanicStarted(EnviroMechanicStarted mechanic)
    {
        if (state != State.Ready)
            return;
        startedMechanicType = mechanic.Type;
        // A mechanic is running, so the entry has succeeded and the timeout ends, even if a
        // dialogue has yet to fade in.
        secondsInBlack = null;
        Host.Current.RenderScene.Kind = mechanic.Type == EnviroMechanicType.Dialog ? SceneKind.Talk : SceneKind.Place;
        playerStates.ChangeState(mechanic.Type == EnviroMechanicType.Fight ? PlayerState.Fight : PlayerState.Enviro);
        cameras.GetEnviroCamera()?.OnEnviroMechanicStart();

        // Dialogues fade in by themselves, with their first sequence.
        if (mechanic.Type != EnviroMechanicType.Dialog)
            fade.FadeBack(null, FadeTime);
    }

    private void OnToggleArMode(ToggleARMode toggle)
    {
        // A toggle to the current mode is ignored, except during a switch, when InAR may still
        // hold the old mode. If the player switches from 3D to AR and back during the fade, the
        // second toggle is accepted and voids the first, and 3D remains.
        if (state is not (State.Loading or State.Ready or State.Switching) || (!ArModeSwitchInProgress && toggle.ARActive == InAR))
            return;
        Change(State.Switching);
        secondsInBlack = 0;
        signalBus.SafeFire(new EnviroExitRequested());
        // Both the fade and the unloading call back late, so each is wrapped. The state then stays
        // Switching and the map hidden until LoadEnviro is called again.
        fade.FadeToBlack(InThisState(() => UnloadScene(InThisState(() =>
        {
            InAR = toggle.ARActive;
            ArModeChanged?.Invoke();
        }))));
    }

    private void Fail(string reason)
    {
        Log.Warning(reason);
        signalBus.SafeFire(new QualityEvent(reason, ErrorSeverity.Error));
        // Aborts before EnviroLoadFailed is fired, so that a receiver that loads another encounter
        // in response has its request queued rather than aborted.
        Abort();
        signalBus.SafeFire(new EnviroLoadFailed());
    }

    /// <summary>
    /// Undoes the effects of both modes without checking which was used. It does not change the
    /// state itself; the callback has to do that.
    /// </summary>
    private void UnloadScene(Action then)
    {
        signalBus.SafeFire(new EnviroMechanicInterruptFade());
        signalBus.SafeFire(new CleanUpFootprintsSignal());
        backgrounds.UnloadCurrentBackground(() =>
        {
            cameras.DestroyEnviroCamera();
            arDevice.Deinitialize();
            gameSettings.RestoreMultiplier();
            SetArShaderFlag(false);
            then();
        });
    }

    private void Leave(Action? then) => UnloadScene(() =>
    {
        // Comes before the signals below, so that a LoadEnviro call from one of their receivers
        // starts a new entry.
        Change(State.Map);
        secondsInBlack = null;
        InAR = false;
        ForcedAr = false;
        // An abort before the screen was black finds the map still visible, and then ShowMap is
        // not fired.
        if (isMapHidden)
        {
            isMapHidden = false;
            signalBus.SafeFire(new ShowMap());
        }

        signalBus.SafeFire(new AllowGUIBack(this));

        // A presentation can be opened from a panel. If that has returned with the map, it has already set the state.
        if (startedMechanicType == EnviroMechanicType.Presentation && playerStates.State == PlayerState.Enviro)
            playerStates.ChangeState(PlayerState.Map);

        // Must be fired last, because a waiting graph may enter again immediately.
        signalBus.SafeFire(new EnviroUnloaded(startedMechanicType));
        then?.Invoke();
    });

    private void FinishAbort()
    {
        var next = entryAfterAbort;
        entryAfterAbort = null;
        // A receiver of EnviroUnloaded may already have entered another encounter. That one takes
        // precedence, the waiting request is dropped and the screen stays black for it.
        if (state != State.Map)
            return;
        // With a waiting request, the screen is not uncovered between the two encounters.
        if (next is null)
            fade.FadeBack(null, FadeTime);
        else
            Enter(next);
    }

    /// <summary>Analytics number the mechanics from 0 to 4, in the order of their flags.</summary>
    private Analytics.EnviroMechanic AnalyticsMechanic => (Analytics.EnviroMechanic)BitOperations.Log2((uint)startedMechanicType);

    /// <summary>
    /// The flag is global to the scene's rendering, so UnloadScene resets it to 0 to keep it from
    /// outlasting an AR encounter.
    /// </summary>
    private static void SetArShaderFlag(bool isAr) => Host.Current.RenderScene.Globals.SetFloat(ShaderHashes.IsAR, isAr ? 1 : 0);
}
