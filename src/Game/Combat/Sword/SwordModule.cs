/*
 * Connects input, animation signals and the sword's model with the state machine that decides what
 * the sword does. Input methods and signal handlers raise events, UpdateBrain lets the states
 * react, and the states act through the attack, parry and finisher methods here. The model arrives
 * through a load callback: SpawnSword then creates the view and starts the brain. Until that point
 * calls to the view do nothing, and engagement, visibility and pause are kept in flags that
 * SpawnSword applies. PreCleanup ends the brain, then Cleanup removes the subscriptions, the view
 * and the loaded asset.
 */
using MorvaneWorld.Combat.Fsm;
using MorvaneWorld.Enviro;
using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>
/// The player's sword. Input and animation events raise <see cref="SwordActions"/>, which change the state of <see cref="SwordBrain"/>. The
/// states call back into this module.
/// </summary>
public sealed partial class SwordModule : CharacterModule, IInputModule
{
    private readonly PlayerCharacter player;
    private readonly ISwipeChecker swipeChecker;
    private readonly FightSettings fightSettings;
    private readonly ICombatConfigData combatConfig;
    private readonly ICameraSource cameras;
    private readonly IARState arState;
    private readonly IPlayerInventory inventory;
    private readonly SignalBus signalBus;
    private readonly StateController brain;
    private readonly UnifiedAddressableLink<Template>? swordLink;
    /// <summary>
    /// Null until SpawnSword runs and again after Cleanup, so each use has to allow for null.
    /// </summary>
    private SwordView? view;
    private bool isEngaged;
    private bool isOver;
    private bool paused;
    private bool shouldBeHidden;
    /// <summary>
    /// Set when a timing window closes and consumed by the next Attack, which may then count as
    /// late.
    /// </summary>
    private bool isWindowClosed;

    public SwordModule(
        Creator creator, FightSettings fightSettings, ICombatConfigData combatConfig, ICameraSource cameras, IARState arState,
        IScreenTimeProvider screenTime, IPlayerInventory inventory, UnifiedLinkFactory links, SignalBus signalBus)
    {
        player = creator.Player;
        swipeChecker = creator.SwipeChecker;
        this.fightSettings = fightSettings;
        this.combatConfig = combatConfig;
        this.cameras = cameras;
        this.arState = arState;
        this.inventory = inventory;
        this.signalBus = signalBus;
        // Anything but a steel sword deals silver damage, including having no sword.
        DamageType = creator.Sword?.SwordType == SwordType.Steel ? Vulnerability.Type.Steel : Vulnerability.Type.Silver;
        Finisher = new FinisherClock(fightSettings.FinisherSettings);

        // The states and the brain receive this module while it is still being built, so
        // DamageType and Finisher are assigned first. The view is still null here.
        brain = new StateController(new SwordBrain(new SwordStates(player, this, fightSettings, signalBus), this, screenTime));
        brain.ApplyPatch(SwordPatch.InOrder(creator.Patches));

        signalBus.Subscribe<OnSwordHit>(OnSwordHit);
        signalBus.Subscribe<PlayHitAnimation>(OnHitAnimation);
        signalBus.Subscribe<OpenSwordWindow>(OnWindowOpened);
        signalBus.Subscribe<CloseSwordWindow>(OnWindowClosed);
        signalBus.Subscribe<FinisherTapped>(OnFinisherTapped);
        signalBus.Subscribe<Deflected>(OnDeflected);
        signalBus.Subscribe<EnemyDefeated>(OnEnemyDefeated);
        signalBus.Subscribe<PlayerDefeated>(OnPlayerDefeated);

        // Without a sword nothing is loaded, so the view stays null and the brain is never
        // started.
        swordLink = creator.Sword is { } sword ? links.Create<Template>(this, sword.GetPreviewPath()) : null;
        swordLink?.LoadAsset(SpawnSword);
    }

    /// <summary>Requests the monster's hit reaction.</summary>
    public event Action<SwipeDirection>? OnPlayHitAnimation;

    /// <summary>The pointer's position, from 0 to 1.</summary>
    public event Action<Vector2>? OnViewportUpdated;

    public SwordSettings Settings => fightSettings.SwordSettings;

    public SwordActions SwordActions { get; } = new();

    public SwordModifiers SwordModifiers { get; } = new();

    public SwordStatistics Statistics { get; } = new();

    public FinisherClock Finisher { get; }

    public Vulnerability.Type DamageType { get; }

    /// <summary>Null before the sword's model is loaded and after the fight.</summary>
    public Node? CurrentState => brain.CurrentState;

    /// <summary>Null before the sword's model is loaded and after the fight.</summary>
    public BladeLight? Light => view?.Light;

    /// <summary>A swipe made during a swing, stored for the next timing window.</summary>
    public SwipeDirection PendingDirection { get; set; }

    /// <summary>
    /// OnSwipe ignores further swipes in this direction until it changes or OnComboBreak clears it.
    /// </summary>
    public SwipeDirection CurrentDirection { get; set; }

    public bool IsParrying { get; set; }

    public bool IsPerfectParrying { get; set; }

    public bool IsDeflecting { get; set; }

    private static float FrameTime => Host.Current.Clock.FrameTime;

    /// <summary>
    /// False while the model is missing, and while the pointer is held, even if the rig itself is
    /// idle.
    /// </summary>
    public bool IsIdling() => view is { IsIdle: true } && !swipeChecker.GetInputController().PointerHeldDown;

    /// <summary>
    /// Outside AR the enemy always counts as visible. In AR the angle to the look target decides:
    /// with a limit of 30 degrees, 25 is in sight and 31 is not.
    /// </summary>
    public bool EnemyInSight()
    {
        if (!arState.InAR)
            return true;
        var camera = cameras.GetCurrentCameraTransform();
        return Angles.Between(camera.Forward, player.LookTarget.Position - camera.Position) <= fightSettings.EnemySettings.InSightAngle;
    }

    /// <summary>
    /// Update does not call this, so the brain needs its own regular call.
    /// </summary>
    public void UpdateBrain() => brain.Update();

    public override void Update(float deltaTime)
    {
        if (view is null || paused || isOver)
            return;
        // The clock also runs outside a finisher, which does no harm to the timing because
        // FinisherStarted restarts it.
        Finisher.Advance(deltaTime);
        // The sword stays raised while a parry is held.
        view.SetLowered(!EnemyInSight() && !IsParrying && !IsPerfectParrying && player.Enemy?.HealthModule.IsAlive() == true);
    }

    // Input

    public void OnSwipe(SwipeDirection direction)
    {
        if (direction == CurrentDirection)
            return;
        // None is stored too, which discards a waiting swipe without raising an event.
        PendingDirection = direction;
        if (direction != SwipeDirection.None)
            SwordActions.Raise(SwordEvent.Swiped);
    }

    public void OnInputHeldDown() => SwordActions.Raise(SwordEvent.InputHeldDown);

    public void OnInputReleased()
    {
        // Detection is running again before the states learn of the release.
        swipeChecker.ResumeDetection();
        SwordActions.Raise(SwordEvent.InputReleased);
    }

    public void UpdateViewportPosition(Vector2 viewport) => OnViewportUpdated?.Invoke(viewport);

    // Attacks

    public void Attack(SwipeDirection direction, HitType hitType)
    {
        if (direction == SwipeDirection.None)
            return;
        cameras.GetEnviroCamera()?.OnAttack(direction);
        TryDetachSword();
        signalBus.SafeFire(new AttackAdded(hitType));

        // Determined by the rig rather than the state, because the press at the start of a swipe usually enters the parry state.
        var isLate = isWindowClosed && view is { IsIdle: false };
        // Cleared once isLate has been read, so a closed window can make only one swing late.
        isWindowClosed = false;
        // Fast takes precedence: a fast hit after a closed window still looks and sounds fast.
        // Other hit types become Late or Strong.
        view?.Swing(direction, hitType == HitType.Fast ? SwingKind.Fast : isLate ? SwingKind.Late : SwingKind.Strong);
    }

    /// <summary>The hit-stop of the sword. The monster has a separate one.</summary>
    public void OnHit(HitType hitType) => view?.HitStop(hitType == HitType.Fast ? Settings.FastPauseDuration : Settings.PauseDuration);

    /// <summary>Opens the next timing window, and uses a swipe that was made during the swing.</summary>
    public void TryToAttack()
    {
        SwordActions.Raise(SwordEvent.WindowOpened);
        // The states have to process the open window before the stored swipe is raised; otherwise
        // the swipe would meet the state from before the window.
        UpdateBrain();
        if (PendingDirection == SwipeDirection.None)
            return;
        SwordActions.Raise(SwordEvent.Swiped);
        // Uses the swipe now instead of at the next regular update.
        UpdateBrain();
    }

    /// <summary>
    /// Clearing CurrentDirection as well lets the next combo begin with the direction that ended
    /// this one.
    /// </summary>
    public void OnComboBreak() => PendingDirection = CurrentDirection = SwipeDirection.None;

    /// <summary>
    /// Outside AR, or without a target, the sword stays on the rig.
    /// </summary>
    public void TryDetachSword()
    {
        if (arState.InAR && player.GetTarget() is { } target)
            view?.Detach(target.GetGameObject().Transform, player.LookTarget.Position);
    }

    public void AttachSword() => view?.Attach();

    // Parry

    public void Anticipate(Vector2 viewport) => view?.Anticipator.Anticipate(viewport, paused ? 0 : FrameTime);

    public void DecreaseAnticipation() => view?.Anticipator.DecreaseAnticipation(FrameTime);

    public void RemoveAnticipation() => view?.Anticipator.RemoveAnticipation();

    public void OnParried() => view?.PlayParry(IsPerfectParrying);

    public void PlayDeflect() => view?.Play(AnimatorHashes.Deflect);

    // Finisher

    public void GoToFinisher() => SwordActions.Raise(SwordEvent.FinisherEntered);

    public void FinisherStarted()
    {
        // Also forgets the previous tap and sets the clock's speed back to 1, so nothing carries
        // over from an earlier finisher.
        Finisher.Restart();
        view?.Play(AnimatorHashes.FinisherEntry);
    }

    public void PlayFinisher() => view?.PlayFinisher();

    public void OnFinisherFail()
    {
        // In AR an attack may have detached the sword, so it returns to the rig before the clip
        // plays.
        AttachSword();
        view?.Play(AnimatorHashes.FinisherFail);
    }

    /// <summary>Real seconds since the finisher began.</summary>
    public float GetFinisherProgress() => Finisher.Progress;

    // Visibility and lifecycle

    public void PlayerEngage()
    {
        // Remembered for SpawnSword in case the model is not loaded yet.
        isEngaged = true;
        view?.ActivateSword();
    }

    public void Hide() => SetHidden(true);

    public void Show() => SetHidden(false);

    /// <summary>
    /// SpawnSword calls this again if the model arrives during a pause, so repeating it must stay
    /// harmless.
    /// </summary>
    public override void Pause()
    {
        paused = true;
        brain.Pause();
        view?.SetPaused(true);
    }

    public override void Resume()
    {
        paused = false;
        brain.Resume();
        view?.SetPaused(false);
    }

    public override void PreCleanup()
    {
        // Stops Update and makes SpawnSword drop a model that loads from now on, which would
        // otherwise start the brain after its cleanup.
        isOver = true;
        brain.Cleanup();
    }

    public override void Cleanup()
    {
        signalBus.Unsubscribe<OnSwordHit>(OnSwordHit);
        signalBus.Unsubscribe<PlayHitAnimation>(OnHitAnimation);
        signalBus.Unsubscribe<OpenSwordWindow>(OnWindowOpened);
        signalBus.Unsubscribe<CloseSwordWindow>(OnWindowClosed);
        signalBus.Unsubscribe<FinisherTapped>(OnFinisherTapped);
        signalBus.Unsubscribe<Deflected>(OnDeflected);
        signalBus.Unsubscribe<EnemyDefeated>(OnEnemyDefeated);
        signalBus.Unsubscribe<PlayerDefeated>(OnPlayerDefeated);
        SwordActions.Cleanup();
        // The view goes before the asset it was created from is released.
        view?.Destroy();
        view = null;
        swordLink?.ReleaseAsset();
    }

    private void SpawnSword(Template model)
    {
        if (isOver)
            return;
        // Armor set for this fight takes precedence over the armor equipped in the inventory.
        var arm = Settings.Rig(inventory.SelectedHead, player.FightEquipment.Armor ?? inventory.EquippedArmor);
        view = new SwordView(Settings, arm, model, cameras.GetCurrentCameraTransform(), signalBus, OnAnticipationEnded);
        // Started only now that the view exists, so that the states have a sword to act on.
        brain.Start();

        // The model can finish loading at any time during the fight.
        view.SetVisible(!shouldBeHidden);
        if (isEngaged)
            view.ActivateSword();
        // Comes last, so that both the new view and the brain just started are paused.
        if (paused)
            Pause();
    }

    private void SetHidden(bool isHidden)
    {
        shouldBeHidden = isHidden;
        view?.SetVisible(!isHidden);
    }

    /// <summary>
    /// Called by the Anticipator when the parry pose is complete. The states get the event before
    /// swipes are detected again.
    /// </summary>
    private void OnAnticipationEnded()
    {
        SwordActions.Raise(SwordEvent.AnticipationEnded);
        swipeChecker.ResumeDetection();
    }

    private void OnSwordHit() => SwordActions.Raise(SwordEvent.Hit);

    private void OnHitAnimation(PlayHitAnimation signal) => OnPlayHitAnimation?.Invoke(signal.Direction);

    private void OnWindowOpened() => SwordActions.Raise(SwordEvent.WindowOpened);

    private void OnWindowClosed()
    {
        // Set before the event is raised, so an attack made in response already counts the window
        // as closed.
        isWindowClosed = true;
        SwordActions.Raise(SwordEvent.WindowClosed);
    }

    private void OnFinisherTapped()
    {
        if (paused)
            return;
        // The time is recorded before the event, because Finisher.IsProperFinisher compares it
        // with the window when the states evaluate the tap.
        Finisher.Tap();
        SwordActions.Raise(SwordEvent.FinisherTapped);
    }

    private void OnDeflected() => swipeChecker.ResumeDetection();

    /// <summary>
    /// A win by a downward swing has its own animation.
    /// </summary>
    private void OnEnemyDefeated() => PlayEnding(CurrentDirection == SwipeDirection.Down ? AnimatorHashes.DownWin : AnimatorHashes.Win);

    private void OnPlayerDefeated() => PlayEnding(AnimatorHashes.Lose);

    /// <summary>
    /// The parry offset and the pose are cleared first, so that the ending clip does not play on
    /// top of them.
    /// </summary>
    private void PlayEnding(int state)
    {
        RemoveAnticipation();
        view?.ResetPose();
        view?.Play(state);
    }

    public sealed record Creator(PlayerCharacter Player, ISwipeChecker SwipeChecker, Sword? Sword, IReadOnlyList<BrainPatch> Patches);
}
