/*
 * Decides from a stream of speeds whether the map avatar goes on foot or on its horse, and drives
 * the animator to match. Tick runs down a shared cooldown while UpdateAnimationSpeed is fed a
 * speed every frame; once enough consecutive frames favour the other mode, ChangeLocomotionType
 * loads an effect and the Switch routine calls Apply after a delay. ForceLocomotionMode goes
 * straight to Apply and discards whatever is pending. Initialize has to run first, since its
 * signal handlers unlock the horse and start the longer pauses.
 */
using System.Collections;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Character;

/// <summary>
/// Selects walking, running or riding by the avatar's speed. Mounting and dismounting need the speed to last for a while.
/// </summary>
public sealed class PlayerAnimationHandler(
    [Id(PlayerIds.HorseController)] HorseController horseController,
    [Id(PlayerIds.Animator)] Animator animator,
    [Id(PlayerIds.Figure)] Transform figure,
    PlayerSettings settings,
    UnifiedLinkFactory links,
    SignalBus signalBus,
    MovementSpeedAnalyzer speedAnalyzer,
    IStepSource steps) : IInitializable, ITickable
{
    private UnifiedAddressableLink<Template>? spawnVfxLink;
    private Routine? switching;
    /// <summary>
    /// Mode that a requested switch leads to, or null when none is pending. The load callback
    /// compares it with its own target, so clearing it also cancels a switch whose effect is still
    /// loading and has no routine to stop.
    /// </summary>
    private bool? nextRiding;
    /// <summary>
    /// False until a signal reports that the tutorial is off. Blocks mounting but not dismounting.
    /// </summary>
    private bool horseUnlocked;
    private float targetSpeed;
    private int ticksInNewLocomotion;
    private float cooldown;

    public bool RidingHorse { get; private set; }

    public void Initialize()
    {
        signalBus.Subscribe<ToggleTutorialModeSignal>(tutorial => horseUnlocked = !tutorial.InTutorial);
        signalBus.Subscribe<AvatarUpdatingAppearanceSignal>(() => ForceLocomotionMode(horseActive: false));
        signalBus.Subscribe<PreventWalkingSignal>(OnPreventWalking);
        signalBus.Subscribe<PlayerStateChangedSignal>(change =>
        {
            if (change is not { NewState: PlayerState.Map or PlayerState.GUIPanel, OldState: PlayerState.Cutscene or PlayerState.Enviro })
                return;
            ForceLocomotionMode(horseActive: false);
            cooldown = settings.HumanHorseSwitchInitialCooldown;
        });
        signalBus.Subscribe<ApplicationFocus>(focus =>
        {
            if (!focus.Value && !RidingHorse)
                cooldown = settings.HumanHorseSwitchInitialCooldown;
        });
    }

    public void Tick() => cooldown = MathF.Max(0, cooldown - Host.Current.Clock.FrameTime);

    /// <summary>Must be called once per frame.</summary>
    public void UpdateAnimationSpeed(float speed)
    {
        if (cooldown <= 0)
            CountTowardsSwitch(speed);
        // Closes a share of the remaining gap: a frame time of 0.02 and a response of 5 close a
        // tenth of it. The clamp lets a long frame land on the speed instead of overshooting it.
        targetSpeed = float.Lerp(targetSpeed, speed, Math.Clamp(Host.Current.Clock.FrameTime * settings.AnimationResponse, 0, 1));
        animator.SetFloat(AnimatorHashes.PlayerSpeed, targetSpeed);
    }

    /// <summary>Mounts or dismounts immediately and without effects. Cancels a switch that is in progress.</summary>
    public void ForceLocomotionMode(bool horseActive)
    {
        switching?.Stop();
        nextRiding = null;
        targetSpeed = 0;
        ticksInNewLocomotion = 0;
        animator.SetFloat(AnimatorHashes.PlayerSpeed, 0);
        Apply(horseActive);
    }

    private void CountTowardsSwitch(float speed)
    {
        // An explicit request for the horse needs neither a minimum speed nor a delay, which is counted in frames.
        var isAsked = steps.WantsHorse && speed > 0;
        if (isAsked && !RidingHorse)
        {
            ChangeLocomotionType(horseActive: true);
            return;
        }

        var isFast = speed >= settings.MinSpeedToActivateHorse;
        // Dismounting needs just a low speed, while mounting also needs the analyzer's agreement.
        // One frame that does not want the switch restarts the count, so with a limit of 30, 29
        // fast frames and a slow one count for nothing.
        var wantsSwitch = RidingHorse ? !isFast && !isAsked : isFast && speedAnalyzer.SpeedOverLimit;
        ticksInNewLocomotion = wantsSwitch ? ticksInNewLocomotion + 1 : 0;
        if (ticksInNewLocomotion >= (RidingHorse ? settings.MinTicksToGoToHumanLocomotion : settings.MinTicksToGoToHorseLocomotion))
            ChangeLocomotionType(!RidingHorse);
    }

    private void ChangeLocomotionType(bool horseActive)
    {
        // A refusal leaves cooldown and count untouched, so the next frame that still wants the
        // switch tries again.
        if (horseActive && !horseUnlocked || animator.GetBool(AnimatorHashes.PreventSwitching))
            return;
        cooldown = settings.HumanHorseSwitchCooldown;
        ticksInNewLocomotion = 0;
        spawnVfxLink ??= links.Create<Template>(this, settings.LocomotionTypeChangeVfxPath);
        nextRiding = horseActive;
        spawnVfxLink.LoadAsset(effect =>
        {
            if (nextRiding != horseActive)
                return;
            switching?.Stop();
            switching = RoutineRunner.PlayRoutine(Switch(effect, horseActive));
        });
    }

    private IEnumerator Switch(Template effect, bool horseActive)
    {
        var cloud = effect.Copy();
        // Scheduled up front, so the cloud also disappears when this routine is stopped halfway.
        cloud.Destroy(settings.SpawnVfxDestructionDelay);
        var parts = cloud.GetComponentsInChildren<ParticleSystem>();
        foreach (var part in parts)
            part.Scale = settings.SpawnVfxScale.X;
        for (var left = settings.LocomotionChangeAnimationDelay; left > 0; left -= Host.Current.Clock.FrameTime)
        {
            // Particles stay where they were emitted, and would be left behind.
            var ahead = animator.Transform.Position - cloud.Transform.Position;
            cloud.Transform.Position += ahead;
            foreach (var part in parts)
                part.Shift(ahead);
            yield return null;
        }

        nextRiding = null;
        Apply(horseActive);
    }

    private void Apply(bool horseActive)
    {
        // Forcing the current mode must not restart its animation.
        if (RidingHorse == horseActive)
            return;
        // Set before PlayLocomotion, which picks the animation from it.
        RidingHorse = horseActive;
        horseController.SetHorseActive(horseActive);
        PlayLocomotion();
        figure.LocalScale = horseActive ? settings.MountedPlayerScale : settings.NormalPlayerScale;
    }

    private void PlayLocomotion() =>
        animator.Play(RidingHorse ? AnimatorHashes.HorseLocomotion : AnimatorHashes.HumanLocomotion, layer: 0);

    private void OnPreventWalking(PreventWalkingSignal signal)
    {
        if (animator.IsDestroyed)
            return;
        if (!signal.IsPreventing && targetSpeed > 0)
            animator.SetTrigger(AnimatorHashes.Instant);
        // ChangeLocomotionType tests this same animator flag, so preventing walking also holds
        // back mounting and dismounting. ForceLocomotionMode does not look at it.
        animator.SetBool(AnimatorHashes.PreventSwitching, signal.IsPreventing);
        if (!signal.IsPreventing)
            PlayLocomotion();
    }
}
