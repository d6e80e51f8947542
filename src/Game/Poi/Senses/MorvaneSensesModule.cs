/*
 * Runs senses mode as a small state machine driven by medallion signals. An accepted request plays
 * the transition effect and starts a routine, which calls Switch after a delay; Switch then
 * settles the shared SensesState, announces the result and rebuilds or clears the plates. Entering
 * first waits for the screen to load. Hide skips the routine and switches at once. While the mode
 * is enabled, Tick keeps the particles above the player and updates the plates.
 */
using System.Collections;
using MorvaneWorld.Character;
using MorvaneWorld.Enviro;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>
/// Activates and ends senses mode. Other features react to <see cref="MorvaneSensesToggledSignal"/>. Its states:
/// <code>
///            targetEnable  IsEnabled  left by
/// off        false         false      an accepted request to enter
/// entering   true          true       the transition's end, or a request to leave
/// on         true          true       a request to leave, Hide, a change of usability
/// leaving    false         true       the transition's end; requests to enter are dropped
/// </code>
/// </summary>
public sealed class MorvaneSensesModule(
    MorvaneSensesSettings settings,
    SensesState state,
    SensesPlates plates,
    SensesDetection detection,
    ISensesScreenLoader screen,
    MapModule map,
    PlayerModule player,
    SignalBus signalBus) : IHiddenWithMap, ITickable
{
    private const float ParticleHeight = 5;
    private const float MapRefreshDelay = 0.1f;

    private ParticleSystem particles = null!;
    private Routine? transition;
    private bool targetEnable;
    private bool isUsable;
    private bool isHidden;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.MorvaneSensesModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/MORVANE_SENSES_MODULE";

    public bool IsEnabled => state.IsEnabled;

    public bool TransitionStarted => transition is not null;

    public void InitializeModule()
    {
        particles = settings.MorvaneSensesParticles.Copy().Require<ParticleSystem>();
        particles.StopAndClear();
        signalBus.SafeFire(new ToggleSSFXInstanceSignal(this, settings.TransitionEffectAddress, IsEnabled: true));
        signalBus.Subscribe<MedallionPressedSignal>(OnMedallionPressed);
        signalBus.Subscribe<ToggleMorvaneSensesUsabilitySignal>(usability => ToggleMorvaneSensesUsability(usability.IsUsable));
        plates.Initialize();
        detection.Initialize();
        Initialized = true;
    }

    public void ToggleMorvaneSensesUsability(bool shouldBeUsable)
    {
        // A running mode ends on either value, because the check below looks at IsEnabled alone.
        isUsable = shouldBeUsable;
        // Uses the signal, so that the UI and the weather are notified too.
        if (IsEnabled)
            signalBus.SafeFire(new MedallionPressedSignal(IsEnabled: false));
    }

    public void Hide()
    {
        isHidden = true;
        if (!IsEnabled)
            return;
        targetEnable = false;
        // Otherwise the waiting routine would call Switch a second time after the map was hidden.
        transition?.Stop();
        particles.StopAndClear();
        Switch(enableBlend: false);
        // Sent after the switch, so this module's own handler finds IsEnabled false and drops the
        // request, while other subscribers are still told.
        signalBus.SafeFire(new MedallionPressedSignal(IsEnabled: false));
    }

    public void Resume() => isHidden = false;

    public void Tick()
    {
        if (!IsEnabled)
            return;
        particles.Transform.Position = player.Transform.Position + Vector3.UnitY * ParticleHeight;
        plates.Update();
    }

    /// <summary>
    /// Both flags must differ from the request. While leaving, IsEnabled is still true, so entering
    /// fails the first test and a repeated request to leave fails the second. Leaving needs neither
    /// usability nor a visible map.
    /// </summary>
    private bool Accepts(bool enable) => IsEnabled != enable && targetEnable != enable && (!enable || (isUsable && !isHidden));

    private void OnMedallionPressed(MedallionPressedSignal request)
    {
        if (!request.IsEnabled)
            Request(enable: false);
        else if (Accepts(enable: true))
            screen.LoadSenses(() => Request(enable: true));
    }

    private void Request(bool enable)
    {
        if (!Accepts(enable))
            return;
        targetEnable = enable;
        if (enable)
        {
            signalBus.SafeFire(new MedallionPressAcceptedSignal());
            // Set at once when entering, so Tick already runs during the transition. When leaving,
            // it stays true until Switch.
            state.IsEnabled = true;
        }
        else
        {
            particles.StopAndClear();
        }

        foreach (var sound in enable ? settings.ZoomOutSfx : settings.ZoomInSfx)
            signalBus.SafeFire(new PlayAudioSignal(sound, playInParallel: false));
        signalBus.SafeFire(new SetSSFXTriggerSignal(settings.TransitionEffectAddress, AnimatorHashes.Blink));
        // A request to leave during the entry replaces the waiting switch, and the full delay
        // starts anew.
        transition?.Stop();
        transition = RoutineRunner.PlayRoutine(SwitchLater());
    }

    private IEnumerator SwitchLater()
    {
        yield return Wait.RealSeconds(settings.TransitionEffectDuration);
        Switch(enableBlend: true);
        map.RefreshMorvaneSensesMap(MapRefreshDelay);
        map.RefreshGameMap(MapRefreshDelay);
    }

    private void Switch(bool enableBlend)
    {
        // The state and the routine are settled before the signal, so handlers that read IsEnabled
        // or TransitionStarted see the finished change.
        state.IsEnabled = targetEnable;
        transition = null;
        // Cleared in both directions, so Build below does not add to older plates.
        plates.Clear();
        signalBus.SafeFire(new MorvaneSensesToggledSignal(IsEnabled, enableBlend));
        if (!IsEnabled)
            return;
        particles.Play();
        plates.Build();
    }
}
