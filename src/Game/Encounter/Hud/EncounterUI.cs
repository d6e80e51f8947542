/*
 * Drives the fight HUD by mapping signals to sets of visible elements. OnCreated builds the sets
 * and subscribes once; OnStart then binds the elements to a player and an enemy and sets
 * isRunning, the flag that WhileRunning checks before it passes a signal on. Phase changes go
 * through ShowComponents, while the finisher indicator, vignette, sword cut and intro are
 * controlled separately. OnLateUpdate polls the enemy's cooldown for the attack warning.
 * PreCleanup clears the flag, and CleanUp releases the fight's objects.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Encounter;

/// <summary>The fight HUD. Shows a set of elements for each phase of the fight. Contains no fight logic.</summary>
public sealed class EncounterUI : Component, IEncounterUI
{
    private const float FinisherFadeTime = 0.3f;
    private const float HitFlashTime = 1.5f;
    private const float KnockoutHealth = 0.1f;

    /// <summary>Strength of the hit flash when the monster's base damage is unknown.</summary>
    private const float MildFlash = 0.4f;

    /// <summary>
    /// Requester keys for FadeImage. Two separate objects let the finisher's vignette be removed
    /// without removing a hit flash, and the reverse.
    /// </summary>
    private readonly object finisherVignetteRequester = new();
    private readonly object hitVignetteRequester = new();
    [Inject] private EncounterUISettings settings = null!;
    [Inject] private SignalBus signalBus = null!;
    private IEncounterUIComponent[] all = [], showBeforeEngaging = [], showDuringFight = [], showDuringSigns = [], showDuringFinisher = [];

    /// <summary>What shows how the fight was won: the last number, the health that runs out, and the goal of a lesson.</summary>
    private IEncounterUIComponent[] showAfterWin = [];
    private PlayerCharacter? player;
    private Enemy? enemy;
    private bool isRunning;
    private bool isEngaged;
    /// <summary>
    /// Holds back the attack warning. FinisherEnded does not reset it; a timeout, applied finisher
    /// effects or the next OnStart do.
    /// </summary>
    private bool finisherStarted;
    private bool inTutorial;
    private bool showHelpOnStart;
    /// <summary>
    /// Armed by an added cooldown and disarmed when the warning plays, so the warning does not
    /// repeat in each frame.
    /// </summary>
    private bool shouldShowAttackWarning;
    private bool isWarm;

    public required UiCanvas Canvas { get; init; }
    public required CanvasGroup Group { get; init; }
    public required ARHealthBar EnemyHealthBar { get; init; }
    public required HealthBar PlayerHealthBar { get; init; }
    public required ComboCounter ComboCounter { get; init; }
    public required DamageCanvas DamageCanvas { get; init; }
    public required SwordCut SwordCut { get; init; }
    public required FadeImage FadeImage { get; init; }
    public required FinisherController Finisher { get; init; }
    public required Help Help { get; init; }
    public required KnockoutPlane KnockoutPlane { get; init; }
    public required AttackWarning AttackWarning { get; init; }
    public required EncounterIntro Intro { get; init; }
    public required SignsController SignsController { get; init; }
    public required BombButton BombButton { get; init; }
    public required EncounterTutorialUI TutorialUi { get; init; }
    public required FinisherHint FinisherHint { get; init; }

    /// <summary>
    /// Dereferences enemy, so callers check isRunning first; CleanUp sets enemy to null after that
    /// flag is cleared.
    /// </summary>
    private bool IsAttackNear => enemy!.AttackModule.GetCooldown() <= settings.ShowAttackWarningAtEnemyCooldown;

    public void OnStart(PlayerCharacter player, Enemy enemy)
    {
        this.player = player;
        this.enemy = enemy;
        isRunning = true;
        isEngaged = false;
        finisherStarted = false;
        shouldShowAttackWarning = false;
        AttackWarning.IsAboveSigns = false;
        // A fade left over from an earlier fight would otherwise go on changing the alpha that is
        // reset below.
        Host.Current.Tweens.Kill(Group);
        Canvas.Enabled = true;
        Group.Alpha = 1f;
        Group.BlocksPointer = true;
        FadeImage.Clear();
        enemy.AttackModule.OnCooldownAdded += () => shouldShowAttackWarning = true;
        Finisher.Init(enemy, player);
        ComboCounter.Init(player.GetModule<AdrenalineModule>());
        EnemyHealthBar.Init(enemy, player);
        PlayerHealthBar.Init(player.HealthModule);
        SignsController.Object.ActiveSelf = true;
        SignsController.Init(player.SignsModule, player);
        BombButton.Init(player.BombModule);
        ShowComponents(showBeforeEngaging);
        // Done once per HUD instance, because isWarm is not reset between fights.
        if (!isWarm)
            Host.Current.Ui.WarmUp(Canvas.Rect);
        isWarm = true;
    }

    public void ShowTutorial(bool showFightTutorialOnStart, bool enableTutorial, TutorialMode tutorialMode)
    {
        // Only stored here; OnEngaged reads it and opens the help if no lesson is active.
        showHelpOnStart = showFightTutorialOnStart;
        inTutorial = enableTutorial;
        DamageCanvas.IsAboveLesson = enableTutorial;
        if (enableTutorial)
            TutorialUi.Init(tutorialMode);
        else
            TutorialUi.Cleanup();
    }

    public void ShowHelp()
    {
        if (!isRunning || inTutorial)
            return;
        Help.Show();
        if (IsAttackNear)
            Help.ShowParry();
    }

    public void SetPaused(bool isPaused)
    {
        // Speed 0 freezes the animators in their current pose, and 1 lets them continue from
        // there.
        Intro.Animator.Speed = AttackWarning.Animator.Speed = TutorialUi.Hints.Animator.Speed = isPaused ? 0f : 1f;
        TutorialUi.Hints.Enabled = TutorialUi.TempoMeter.Enabled = !isPaused;
    }

    /// <summary>The canvas stays enabled, so that the animations of the last hit can finish.</summary>
    public void PreCleanup()
    {
        ShowComponents([]);
        isRunning = false;
        TutorialUi.EndHints();
        // DamageCanvas.Cleanup would kill delayed numbers and return the indicators to the pool,
        // so the elements of showAfterWin wait until CleanUp.
        foreach (var element in all.Except(showAfterWin))
            element.Cleanup();

        // After a tap, the result animation ends with its own call of Hide; hiding here would cut
        // it off.
        if (!Finisher.TappedAnimationRunning)
            Finisher.Hide();
    }

    public void CleanUp()
    {
        SetPaused(false);
        // Makes CleanUp work without an earlier PreCleanup. If there was one, elements are cleaned
        // up twice, so their Cleanup must tolerate repetition.
        PreCleanup();
        foreach (var element in showAfterWin)
            element.Cleanup();
        Finisher.Cleanup();
        SwordCut.Cleanup();
        Intro.Hide();
        FadeImage.Clear();
        player = null;
        enemy = null;
        inTutorial = false;
        showHelpOnStart = false;
        Canvas.Enabled = false;
    }

    protected override void OnCreated()
    {
        showBeforeEngaging = [KnockoutPlane];
        showDuringFight =
            [ComboCounter, EnemyHealthBar, PlayerHealthBar, DamageCanvas, SignsController, KnockoutPlane, AttackWarning, BombButton, TutorialUi];
        showDuringSigns = [SignsController, KnockoutPlane, TutorialUi, AttackWarning];
        showDuringFinisher = [KnockoutPlane, AttackWarning, TutorialUi, FinisherHint];
        showAfterWin = [DamageCanvas, EnemyHealthBar, TutorialUi];
        // Must contain each element used in any set. ShowComponents hides only members of this
        // array, so an element missing here would stay visible after its phase.
        all = [.. showDuringFight, Help, FinisherHint];
        Canvas.Enabled = false;

        WhileRunning<EnviroMechanicStarted>(_ => Intro.TriggerMonsterIntro(enemy!.GetName(), enemy.GetDanger().Name));
        WhileRunning<OnPlayerEngaged>(_ => OnEngaged());
        WhileRunning<SignsModuleToggledSignal>(signal =>
        {
            ShowComponents(signal.IsEnabled ? showDuringSigns : showDuringFight);
            AttackWarning.IsAboveSigns = signal.IsEnabled;
        });
        WhileRunning<FinisherStarted>(_ => OnFinisherStarted());
        WhileRunning<FinisherEnded>(_ => LeaveFinisher());
        WhileRunning<FinisherTimedOut>(_ => LeaveFinisher());
        WhileRunning<OnHit>(OnHit);
        WhileRunning<ShowMessage>(message => DamageCanvas.ShowMessage(message.Value, player!.TaggedLookTarget.Position));
        WhileRunning<OnSwordHit>(hit => SwordCut.Play(hit.Direction, hit.SwordPosition));
        WhileRunning<OnFinisherHit>(_ => SwordCut.PlayFinisher(player!.TaggedLookTarget.Position));
        // Deactivates the whole object, so later calls of ShowComponents do not bring it back;
        // OnStart activates it again.
        WhileRunning<DisableSignsButton>(_ => SignsController.Object.ActiveSelf = false);
        WhileRunning<DirectFadeEnviroUi>(signal => Fade(signal.Value));
        // Subscribed without the isRunning check, so the flag is also reset when the signal
        // arrives after PreCleanup.
        signalBus.Subscribe<FinisherTimedOut>(() => finisherStarted = false);
        signalBus.Subscribe<FinisherEffectsApplied>(() => finisherStarted = false);
        signalBus.Subscribe<HideFightHelp>(Help.Hide);
        // The end of combat is handled regardless of isRunning, so OnEnemyDefeated has to cope
        // with a null enemy.
        signalBus.Subscribe<EnemyDefeated>(OnEnemyDefeated);
        signalBus.Subscribe<PlayerDefeated>(() => OnCombatEnd([DamageCanvas]));
    }

    protected override void OnLateUpdate()
    {
        // The warning stays armed during a finisher and can still play afterwards. With the
        // default setting of 0.5, a cooldown of 0.6 returns here and 0.5 passes.
        if (!isRunning || !isEngaged || !shouldShowAttackWarning || finisherStarted || !IsAttackNear)
            return;
        shouldShowAttackWarning = false;
        AttackWarning.Play();
        Help.ShowParry();
        signalBus.SafeFire(new ShowParryTutorial());
    }

    /// <summary>States that are left at the end of a fight still fire signals. They are ignored, so that the HUD stays hidden.</summary>
    private void WhileRunning<T>(Action<T> handler) where T : notnull => signalBus.Subscribe<T>(signal =>
    {
        if (isRunning)
            handler(signal);
    });

    /// <summary>
    /// An element in both the old and the new set gets Show again without Hide, so Show must be
    /// repeatable.
    /// </summary>
    private void ShowComponents(IEncounterUIComponent[] set)
    {
        foreach (var element in all.Except(set))
            element.Hide();
        foreach (var element in set)
            element.Show();
    }

    private void OnEngaged()
    {
        isEngaged = true;
        ShowComponents(showDuringFight);
        // From its beginning: the monster has not started to wait for its first attack.
        if (showHelpOnStart && !inTutorial)
            Help.Show();
    }

    private void OnFinisherStarted()
    {
        finisherStarted = true;
        ShowComponents(showDuringFinisher);
        // AttackWarning belongs to the finisher set and stays shown, so a warning that is already
        // playing has to be stopped through its animator.
        AttackWarning.Withdraw();
        Finisher.Show();
        FadeImage.FadeTo(FadeImage.FinisherPriority, finisherVignetteRequester, FinisherFadeTime, Color.Black);
    }

    /// <summary>
    /// Does not hide the finisher indicator, whose result animation may still be running and hides
    /// it at its end.
    /// </summary>
    private void LeaveFinisher()
    {
        ShowComponents(showDuringFight);
        FadeImage.RemoveFade(finisherVignetteRequester);
    }

    private void OnEnemyDefeated()
    {
        // Has to come before the check below, because it shows the health bar that the check may
        // hide again.
        OnCombatEnd(showAfterWin);
        // In some lessons the monster falls when the goal is reached, with most of its health left.
        if (enemy?.HealthModule.IsAlive() == true)
            EnemyHealthBar.Hide();
    }

    /// <summary>
    /// Leaves isRunning set, so guarded signals are still handled until PreCleanup.
    /// </summary>
    private void OnCombatEnd(IEncounterUIComponent[] shown)
    {
        ShowComponents(shown);
        FadeImage.Clear();
    }

    private void OnHit(OnHit hit)
    {
        if (hit.Character == enemy)
        {
            DamageCanvas.OnHit(hit, player!.TaggedLookTarget.Position);
            return;
        }

        if (hit.Damage.Value > 0)
        {
            var baseDamage = enemy!.AttackModule.GetDamage;
            // With a base damage of 20, a hit of 5 gives 0.25 and a hit of 30 is capped at 1. A
            // base of 0 would break the division, so it takes the fixed strength.
            var strength = baseDamage > 0 ? Math.Min(1f, hit.Damage.Value / baseDamage) : MildFlash;
            FadeImage.FadeTo(FadeImage.HitPriority, hitVignetteRequester, HitFlashTime, Color.Clear, new Color(1, 0, 0, strength));
            // Removed at once, since the flash fades by itself. This also marks a cleanup in
            // FadeImage, which can then cut the flash after a tenth of its 1.5 seconds to restore
            // a finisher or signs vignette.
            FadeImage.RemoveFade(hitVignetteRequester);
        }

        // Checked even for hits without damage; a value of exactly 0.1 already starts the
        // blinking.
        if (player!.HealthModule.GetHealthPercentage() <= KnockoutHealth)
            KnockoutPlane.StartBlink();
    }

    private void Fade(bool isVisible) => Group.ToggleTween(isVisible, GUIConstants.FADE_TIME);
}
