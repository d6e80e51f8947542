/*
 * Builds the enter, update and exit actions of the sword's states; calling a method here only
 * creates closures, which run when the state machine enters or leaves the state. The states hand
 * over through SwordModule: a swing turns PendingDirection into CurrentDirection, and the hit that
 * follows reads it. What a state holds only while it is active, such as event handlers, parry
 * flags and time scale requests, is taken back in its exit action. Private helpers carry the
 * sequences that the parries, swings, hits and finishers share.
 */
using MorvaneWorld.Combat.Fsm;
using MorvaneWorld.World;

namespace MorvaneWorld.Combat;

/// <summary>Creates the state actions of <see cref="SwordBrain"/> and its patches.</summary>
public sealed class SwordStates(PlayerCharacter player, SwordModule sword, FightSettings settings, SignalBus signalBus)
{
    private const float MAX_SLOW_MO_VALUE = 0.3f;
    /// <summary>
    /// Real seconds until the finisher's slow motion is reached. It counts only on the way in: if
    /// no other request remains at the exit, the time scale returns to 1 at once.
    /// </summary>
    private const float CHANGE_TIME = 0.5f;
    private const float MinFinisherTimeScale = 0.02f;

    /// <summary>Time scale of the game and speed of the finisher while the tutorial waits for a tap.</summary>
    private const float SPEED_VALUE = 0.005f;

    /// <summary>
    /// Leaving a guard state clears its flags but not the pose. The pose is reduced here, update by
    /// update, whereas a swing removes it in its enter action.
    /// </summary>
    public StateAction Idle() => StateAction.Of(enter: sword.OnComboBreak, update: sword.DecreaseAnticipation);

    // Parries

    public StateAction Anticipate() => Guard(isUp => sword.IsPerfectParrying = isUp);

    public StateAction AnticipateWithDeflect() => Guard(isUp => sword.IsPerfectParrying = sword.IsDeflecting = isUp);

    public StateAction LateAnticipate() => Guard(isUp => sword.IsParrying = isUp);

    // Swings and hits

    public StateAction FirstAttack() => Swing(HitType.Strong, sword.Statistics.IncreaseStrongHitCounter);

    public StateAction FastAttack() => Swing(HitType.Fast, sword.Statistics.IncreaseFastHitCounter);

    public StateAction StrongAttack() => Swing(HitType.Strong, sword.Statistics.IncreaseStrongHitCounter);

    /// <summary>
    /// Only the hit has the type First; the swing before it is played and counted as Strong. The
    /// type makes Hit reset the first attack's modifier.
    /// </summary>
    public StateAction FirstHit() => Hit(HitType.First, ApplyTime.OnStrongAttack, HapticKind.MediumImpact);

    public StateAction FastHit() => Hit(HitType.Fast, ApplyTime.OnFastAttack, HapticKind.LightImpact);

    public StateAction StrongHit() => Hit(HitType.Strong, ApplyTime.OnStrongAttack, HapticKind.MediumImpact);

    /// <summary>The hit of a swing that began while the blade was glowing.</summary>
    public StateAction TimedHit()
    {
        var hit = StrongHit();
        return StateAction.Of(enter: () =>
        {
            // Sent before the hit, since hit.OnEnter can already leave this state and start the
            // next swing.
            signalBus.SafeFire(new TimedHitLanded());
            hit.OnEnter();
        });
    }

    /// <summary>From here on a swipe may repeat the last direction.</summary>
    public StateAction LateWindow() => StateAction.Of(enter: () => sword.CurrentDirection = SwipeDirection.None);

    // The finisher

    public StateAction Finisher()
    {
        // Enter and exit share this object, because a request is withdrawn by its requester. One
        // object per created state keeps it apart from the tutorial's request.
        var requester = new object();
        return StateAction.Of(
            enter: () =>
            {
                // The swing that leads here may have hit after the player opened the signs.
                player.SignsModule.Interrupt();
                sword.TryDetachSword();
                sword.FinisherStarted();
                // A larger modifier slows the game more: 0.1 gives 0.2, while 0.29 would give 0.01
                // and is raised to 0.02. The lower bound keeps time moving whatever the modifiers
                // add up to.
                var speed = MathF.Max(MinFinisherTimeScale, MAX_SLOW_MO_VALUE - sword.SwordModifiers.FinisherSlowMo.Value);
                signalBus.SafeFire(new ChangeTimeScale(TimeScaleController.SWORD_PRIORITY, new(requester, speed, CHANGE_TIME)));
                signalBus.SafeFire(new FinisherStarted());
            },
            exit: () => signalBus.SafeFire(new RemoveTimeScaleEffect(requester)));
    }

    public StateAction FinisherNoInput() => StateAction.Of(enter: () =>
    {
        sword.OnComboBreak();
        signalBus.SafeFire(new FinisherTimedOut());
        sword.OnFinisherFail();
    });

    public StateAction FinisherAttack() =>
        FinisherSwing(isPerfect: false, direction => player.Enemy?.AnimationModule.PlayWoundedAnimation(direction, HitType.Default));

    public StateAction FinisherAttackWithInterrupt() => FinisherSwing(isPerfect: true, direction =>
    {
        // Runs when the clip triggers the hit reaction, not on entering the state. Without an
        // enemy only the reaction is skipped; the finisher still plays.
        player.Enemy?.AttackModule.Interrupt(new InterruptData());
        player.Enemy?.AnimationModule.ForceWoundedAnimation(direction, settings.EnemySettings.FinisherAnimationDelay);
    });

    public StateAction FinisherProperHit() => FinisherHit(HitType.ProperFinisher, HapticKind.HeavyImpact);

    public StateAction FinisherImproperHit() => FinisherHit(HitType.ImproperFinisher, HapticKind.MediumImpact);

    /// <summary>Slows the game and the finisher down almost to a stop until the player taps.</summary>
    public StateAction TutorialFinisher(bool showsHint)
    {
        var requester = new object();
        return StateAction.Of(
            enter: () =>
            {
                if (showsHint)
                    signalBus.SafeFire(new ShowFinisherTutorial());
                // Priority 3 overrides the finisher's own request at 2, and a change time of 0
                // applies it at once. If the finisher's request is still active at the exit, it
                // takes effect again.
                signalBus.SafeFire(new ChangeTimeScale(TimeScaleController.HIGHEST_PRIORITY, new(requester, SPEED_VALUE, 0)));
                sword.Finisher.Speed = SPEED_VALUE;
            },
            exit: () => signalBus.SafeFire(new RemoveTimeScaleEffect(requester)));
    }

    private StateAction Guard(Action<bool> setFlags) => StateAction.Of(
        enter: () =>
        {
            sword.OnComboBreak();
            sword.OnViewportUpdated += sword.Anticipate;
            setFlags(true);
        },
        exit: () =>
        {
            sword.OnViewportUpdated -= sword.Anticipate;
            setFlags(false);
        });

    /// <summary>
    /// The counter is bound to the Statistics object that the sword holds when the state is
    /// created, not when it is entered.
    /// </summary>
    private StateAction Swing(HitType hitType, Action count) => WithFlinch(
        direction => player.Enemy?.AnimationModule.PlayWoundedAnimation(direction, hitType),
        enter: () =>
        {
            sword.RemoveAnticipation();
            sword.CurrentDirection = sword.PendingDirection;
            // Emptied as it is taken, so that one swipe does not start two swings.
            // CurrentDirection keeps the value for the hit.
            sword.PendingDirection = SwipeDirection.None;
            sword.Attack(sword.CurrentDirection, hitType);
            count();
        });

    /// <summary>Entering this state can leave it immediately, so the next swing may start before this method returns.</summary>
    private StateAction Hit(HitType hitType, ApplyTime moment, HapticKind haptic) => StateAction.Of(enter: () =>
    {
        sword.AttachSword();
        // Must come before TryToAttack, which may enter the next swing and overwrite
        // CurrentDirection. The steps after that call use only this method's own parameters.
        sword.DealSwordDamage(sword.CurrentDirection, hitType);
        sword.OnHit(hitType);
        sword.TryToAttack();
        signalBus.SafeFire(new VibrateSignal(haptic));
        player.EffectModule.Apply(moment);
        // Reset after the damage is dealt, so the modifier is still in place during the first hit.
        if (hitType == HitType.First)
            sword.SwordModifiers.FirstAttackModifier.Reset();
    });

    private StateAction FinisherSwing(bool isPerfect, Action<SwipeDirection> flinch) => WithFlinch(flinch, enter: () =>
    {
        signalBus.SafeFire(new FinisherEnded());
        // Succeeded means that the player tapped at all; isPerfect tells whether the tap was well
        // timed. A missing tap is reported by FinisherNoInput instead.
        signalBus.SafeFire(new FinisherTimed(Succeeded: true, isPerfect));
        sword.PlayFinisher();
    });

    private StateAction FinisherHit(HitType hitType, HapticKind haptic) => StateAction.Of(enter: () =>
    {
        var isProper = hitType == HitType.ProperFinisher;
        sword.AttachSword();
        signalBus.SafeFire(new CameraShake(0, 1));
        signalBus.SafeFire(new VibrateSignal(haptic));
        if (isProper)
            player.EffectModule.Apply(ApplyTime.OnPerfectFinisher);
        // Drops a swipe made during the finisher, so that it is not left over for a later swing.
        sword.PendingDirection = SwipeDirection.None;
        sword.OnHit(hitType);
        sword.DealSwordDamage(SwipeDirection.Down, hitType);
        // A proper finisher raises both counters, an improper one only the total.
        if (isProper)
            sword.Statistics.IncreasePerfectCriticalHitCounter();
        sword.Statistics.IncreaseCriticalHitCount();
        signalBus.SafeFire(new FinisherEffectsApplied());
    });

    /// <param name="flinch">Called when the clip triggers the monster's hit reaction.</param>
    private StateAction WithFlinch(Action<SwipeDirection> flinch, Action enter) => StateAction.Of(
        enter: () =>
        {
            // Subscribed before the swing starts, so that the clip's event finds its handler. The
            // exit removes the same delegate; otherwise reactions would pile up with each swing.
            sword.OnPlayHitAnimation += flinch;
            enter();
        },
        exit: () => sword.OnPlayHitAnimation -= flinch);
}
