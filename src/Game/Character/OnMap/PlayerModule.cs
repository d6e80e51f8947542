/*
 * Owns the avatar on the map and translates player states, windows, weather and facts into sound,
 * music, colour grading and the curse effect. Construct builds the avatar, then InitializeModule
 * subscribes the handlers and starts the avatar's controller by signal. From then on
 * OnStateChanged is the centre: it leaves the old state's sounds, applies the new state's effects
 * and enters its sounds. The curse flag lives in the music object and is shared by these handlers,
 * while isShowingWindow tells them whether a window covers the state.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Player;
using MorvaneWorld.Rewards;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Character;

/// <summary>
/// Creates the player's avatar on the map, provides the interaction distance, and adapts sound and music to the player's state.
/// </summary>
public sealed class PlayerModule : IHiddenWithMap, IFixedTickable, IInteractionDistanceProvider
{
    private const float GradingDuration = 0.5f;

    private readonly PlayerSettings settings;
    private readonly PlayerStates playerStates;
    private readonly SignalBus signalBus;
    private readonly IGameConfigData gameConfig;
    private readonly IFactDatabaseModule facts;
    private readonly IBehaviourGraphModule graphs;
    private readonly IPlayerModifiers modifiers;
    private readonly Lazy<PlayerRangeIndicator> rangeIndicator;
    private readonly MapSounds sounds;
    private readonly MapMusic music;
    /// <summary>
    /// Factor on the configured range, 1 without active effects.
    /// </summary>
    private float interactionDistanceMultiplier = 1;
    private float lastUsedAngle;
    private int ticks;
    private bool isShowingWindow;

    public PlayerModule(
        PlayerSettings settings, PlayerStates playerStates, SignalBus signalBus, IGameConfigData gameConfig, IFactDatabaseModule facts,
        IBehaviourGraphModule graphs, IPlayerModifiers modifiers, [Id(PlayerIds.MapRangeIndicator)] Lazy<PlayerRangeIndicator> rangeIndicator)
    {
        this.settings = settings;
        this.playerStates = playerStates;
        this.signalBus = signalBus;
        this.gameConfig = gameConfig;
        this.facts = facts;
        this.graphs = graphs;
        this.modifiers = modifiers;
        this.rangeIndicator = rangeIndicator;
        sounds = new MapSounds(settings, signalBus);
        music = new MapMusic(signalBus);
    }

    public Action<float>? OnInteractionDistanceChanged { get; set; }

    public SceneObject? PlayerGameObject { get; private set; }

    public bool HasPlayerGameObject => PlayerGameObject is not null;

    /// <summary>
    /// Requires Construct to have run, and throws before that.
    /// </summary>
    public Transform Transform => PlayerGameObject!.Transform;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.PlayerModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/PLAYER_MODULE";

    public float InteractionDistance => gameConfig.BasicInteractionRange * interactionDistanceMultiplier;

    /// <summary>Distance from the player of points of interest that follow them.</summary>
    public float CloseRange => gameConfig.PlayerCloseRange;

    /// <summary>
    /// Has to precede InitializeModule: the avatar's controller subscribes while it is being built,
    /// and would otherwise miss the signal that starts it. The indicator is resolved here on first
    /// use, when there is a Transform to attach it to.
    /// </summary>
    private void Construct(Container container)
    {
        PlayerGameObject = PlayerInstaller.Build(settings.PlayerPrefab, container);
        rangeIndicator.Value.SetParent(Transform);
    }

    public void InitializeModule()
    {
        signalBus.Subscribe<PlayerStateChangedSignal>(change => OnStateChanged(change.OldState, change.NewState));
        signalBus.Subscribe<WindowShownSignal>(OnWindowShown);
        signalBus.Subscribe<AllWindowsClosedSignal>(OnAllWindowsClosed);
        signalBus.Subscribe<MenuToggledSignal>(OnMenuToggled);
        signalBus.Subscribe<FactDatabaseUpdatedSignal>(OnFactsUpdated);
        signalBus.Subscribe<UpdateMapWeatherSignal>(OnWeather);
        signalBus.Subscribe<PlayerModifiersUpdated>(OnModifiers);
        signalBus.Subscribe<CombatPreparationCompletedSignal>(music.FadeOut);
        signalBus.Subscribe<CombatPreparationEndedSignal>(OnPreparationEnded);
        // Read before the curse is shown below, and before later handlers use it. Updates arrive
        // by signal, so the value that is already stored has to be fetched once.
        music.IsCursed = facts.GetFact(FactDatabaseKeys.IS_CURSED) != 0;
        rangeIndicator.Value.SetRange(InteractionDistance);
        // Makes the first fixed step check for water.
        ticks = settings.PlayerModuleFrequency;
        // No state change is reported for the state that is already active, so its curse effect is
        // shown by hand.
        if (playerStates.State == PlayerState.Map)
            ToggleCurse(music.IsCursed);
        signalBus.Fire(new InitializePlayerControllerSignal());
        Initialized = true;
    }

    public void Hide() => PlayerGameObject!.ActiveSelf = false;

    public void Resume() => PlayerGameObject!.ActiveSelf = true;

    public void FixedTick()
    {
        if (!Initialized || ++ticks < settings.PlayerModuleFrequency)
            return;
        // Reset in other states too, so after a return to the map the next check can take up to a
        // full interval.
        ticks = 0;
        if (playerStates.State == PlayerState.Map)
            music.SetByWater(Host.Current.Physics.TouchesAny(Transform.Position, settings.WaterCheckRadius * 10, 1u << MapLayers.Ground));
    }

    /// <summary>Returns an angle around the avatar, in degrees. Successive calls return distinct positions.</summary>
    public float GetNextFreeAngle() => lastUsedAngle = (lastUsedAngle + 80) % 360;

    /// <summary>
    /// Also called with the same state twice, to apply a changed curse, so leaving and entering one
    /// state in a row has to work. The old sounds are left before the new ones are entered.
    /// </summary>
    private void OnStateChanged(PlayerState oldState, PlayerState newState)
    {
        sounds.Leave(oldState);
        if (oldState == PlayerState.Senses)
        {
            sounds.ToggleSenses(areOpen: false);
            signalBus.Fire(new StopAmbientTrackSignal([TrackCategory.Senses]));
        }

        switch (newState)
        {
            case PlayerState.Map:
                if (music.IsCursed)
                    ToggleCurse(true);
                signalBus.Fire(new CrossFadeColorGradingSignal(settings.MapColorGrading, GradingDuration));
                RefreshMusicAfter(oldState);
                break;
            case PlayerState.GUIPanel:
                RefreshMusicAfter(oldState);
                break;
            case PlayerState.Enviro or PlayerState.Fight:
                // In encounters the curse is shown only during quests.
                if (music.IsCursed)
                    ToggleCurse(graphs.MainEventTracker is { MainEventOrigin: MainEventOrigin.Quest });
                break;
            case PlayerState.Senses:
                if (music.IsCursed)
                    ToggleCurse(false);
                sounds.ToggleSenses(areOpen: true);
                signalBus.Fire(new StopAmbientSignal());
                signalBus.Fire(new PlayAmbientTrackSignal([TrackCategory.Senses], null));
                signalBus.Fire(new CrossFadeColorGradingSignal(settings.MorvaneSensesColorGrading, GradingDuration));
                break;
            case PlayerState.Cutscene:
                if (music.IsCursed)
                    ToggleCurse(false);
                signalBus.Fire(new StopAmbientSignal());
                break;
            default:
                // A new player state needs its own case here, or switching to it throws before its
                // sounds are entered.
                throw new ArgumentOutOfRangeException(nameof(newState), newState, null);
        }

        sounds.Enter(newState, music.IsCursed, isShowingWindow);
    }

    private void RefreshMusicAfter(PlayerState oldState)
    {
        // In other cases the music was not blocked and plays on; refreshing it would be needless.
        if (PlayerStates.WasMusicBlockedInState(oldState))
            music.Refresh();
    }

    private void ToggleCurse(bool isShown) => signalBus.Fire(new ToggleSSFXInstanceSignal(this, SSFXPaths.CURSED_EFFECT_ADDRESS, isShown));

    private void OnWindowShown(WindowShownSignal signal)
    {
        isShowingWindow = true;
        if (playerStates.State == PlayerState.Map)
            sounds.CoverMap(signal.Window.IsFullscreen);
        else if (playerStates.State == PlayerState.GUIPanel && signal.Window.GetData() is ItemClaimWindowData)
            sounds.LowerMusicForRewards();
    }

    private void OnAllWindowsClosed()
    {
        // Nothing was covered, so there is nothing to undo.
        if (!isShowingWindow)
            return;
        isShowingWindow = false;
        if (playerStates.State == PlayerState.Map)
            sounds.UncoverMap();
        else if (playerStates.State == PlayerState.GUIPanel)
            sounds.ReturnToPanel();
    }

    private void OnMenuToggled(MenuToggledSignal menu)
    {
        // Panels and windows have already changed the sound, and the menu must not override that.
        if (playerStates.State != PlayerState.GUIPanel && !isShowingWindow)
            sounds.ToggleMenu(menu.Opening);
    }

    private void OnWeather(UpdateMapWeatherSignal weather)
    {
        // SetWeather comes first, so the music learns of the weather in every state. With the
        // operands swapped, changes outside the music states would be lost.
        if (music.SetWeather(weather.TimeOfDay, weather.Weather) && playerStates.IsWithinMusicState())
            music.Refresh();
    }

    private void OnFactsUpdated(FactDatabaseUpdatedSignal update)
    {
        // An update without this fact says nothing about the curse, so it must not be read as
        // zero.
        if (!update.Facts.TryGetValue(FactDatabaseKeys.IS_CURSED, out var curse))
            return;
        music.IsCursed = curse != 0;
        if (playerStates.IsWithinMusicState())
            music.Refresh();
        // OnStateChanged touches the effect just while the player is cursed, so a lifted curse has
        // to be hidden here.
        if (!music.IsCursed)
            ToggleCurse(false);
        OnStateChanged(playerStates.State, playerStates.State);
    }

    private void OnPreparationEnded(CombatPreparationEndedSignal preparation)
    {
        // Undoes the fade-out of a completed preparation when the fight does not follow.
        if (preparation.IsInterrupted && playerStates.IsWithinMusicState())
            music.Return();
    }

    private void OnModifiers()
    {
        // Computed afresh from the active effects, so expired ones drop out. Powers of 0.25 and
        // 0.5 give 1.75, which turns a range of 40 into 70.
        interactionDistanceMultiplier = 1
            + modifiers.GetActiveEffects().OfType<IncreaseInteractionDistance>().Sum(effect => effect.GetMultipliedPower());
        OnInteractionDistanceChanged?.Invoke(InteractionDistance);
    }
}
