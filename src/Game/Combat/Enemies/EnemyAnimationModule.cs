namespace MorvaneWorld.Combat;

/// <summary>
/// Controls the monster's animator. A hit plays a full wounded animation when there is time before the next attack, otherwise a short
/// twitch. Both use layers above the base layer, so they never cancel an attack.
/// </summary>
public sealed class EnemyAnimationModule : CharacterModule
{
    public const int BASE_LAYER_INDEX = 0;
    public const int WOUNDED_LAYER_INDEX = 5;
    public const string IDLE_STATE_NAME = "idle";

    private const string EngageState = "engage";
    private const float WoundedAnimationTweenDuration = 0.1f;
    private const float MeanWoundedAnimationDuration = 1.2f;
    private const float MinimumPauseBetweenWoundedAnimation = 1;

    private readonly Animator animator;
    private readonly EnemySettings enemySettings;
    private readonly TwitchSettings twitchSettings;
    private readonly SignalBus signalBus;
    private readonly Chance chance;
    private readonly Dictionary<AttackType, EnemyAttackAnimationData> attackAnimationData = [];

    /// <summary>The running tween of each layer's weight.</summary>
    private readonly Tween?[] weightTweens = new Tween?[WOUNDED_LAYER_INDEX + 1];

    private Tween? forcedReaction;
    private Tween? fullReaction;
    private Tween? hitStop;
    private bool isFinished;
    private bool isDead;
    private float playOneFrameOnFastChance;
    private double lastTimePlayedAnimation = double.NegativeInfinity;

    /// <summary>Freezes the animator until the fight starts.</summary>
    public EnemyAnimationModule(
        Animator animator, EnemySettings enemySettings, TwitchSettings twitchSettings, SignalBus signalBus, Chance chance)
    {
        this.animator = animator;
        this.enemySettings = enemySettings;
        this.twitchSettings = twitchSettings;
        this.signalBus = signalBus;
        this.chance = chance;
        foreach (var type in (AttackType[])[AttackType.Fast, AttackType.Heavy])
        {
            var data = EnemyAttackAnimationData.Read(animator, type);
            if (data is null)
                Log.Warning($"{animator.Object.Name} has no hits in its {type} attack; it counts as one.");
            attackAnimationData[type] = data ?? new(0, 1);
        }

        PauseAnimator();
    }

    /// <summary>Raised when an attack's clip was interrupted before its last events.</summary>
    public event Action? OnClipCutOff;

    /// <summary>True while an attack is running.</summary>
    public bool IsBusy { get; private set; }

    /// <summary>True while a forced wounded animation is delayed.</summary>
    public bool WaitingForInterrupt => forcedReaction is { IsDone: false };

    public EnemyAttackModule? AttackModule { get; set; }

    private static double Now => Host.Current.Clock.ScreenTime;

    public bool IsIdling() => !animator.IsInTransition(BASE_LAYER_INDEX) && animator.GetState(BASE_LAYER_INDEX).Is(IDLE_STATE_NAME);

    public float GetEngageTime() => GetAnimationLength(EngageState) is > 0 and var length ? length : GetAnimationLength("taunt");

    /// <summary>Returns the length of the clip with this name, else of the first clip whose name contains it, else 0.</summary>
    public float GetAnimationLength(string name) =>
        (animator.Clips.FirstOrDefault(clip => clip.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
            ?? animator.Clips.FirstOrDefault(clip => clip.Name.Contains(name, StringComparison.OrdinalIgnoreCase)))?.Length ?? 0;

    public float GetFirstAttackTime(AttackType type) => attackAnimationData.GetValueOrDefault(type)?.FirstEventTime ?? 0;

    public int GetHitCount(AttackType type) => attackAnimationData.GetValueOrDefault(type)?.Count ?? 1;

    public void PlayWoundedAnimation(SwipeDirection direction, HitType type)
    {
        if (isFinished || isDead || direction == SwipeDirection.None)
            return;
        if (type == HitType.Strong)
            ResetFastOneFrameAnimationChance();

        if (CanPlayFullWoundedAnimation())
        {
            var delay = type switch
            {
                HitType.Strong => enemySettings.StrongHitAnimationDelay,
                HitType.ImproperFinisher or HitType.ProperFinisher => enemySettings.FinisherAnimationDelay,
                _ => 0,
            };
            fullReaction?.Kill();
            fullReaction = After(delay, () =>
            {
                if (CanPlayFullWoundedAnimation())
                    PlayFullWoundedAnimation(direction);
            });
            return;
        }

        if (!CanPlayOneFrameAnimation(type))
            return;
        LowerFastOneFrameAnimationChance();
        if (twitchSettings.OneFrameAnimationWeight.FirstOrDefault(weight => weight.Direction == direction) is { } range)
            PlayOneFrameAnimation(direction, chance.Range(range.Min, range.Max));
    }

    public bool CanPlayFullWoundedAnimation() =>
        IsIdling() && !IsBusy && AttackModule?.GetCooldown() > MeanWoundedAnimationDuration
        && Now - lastTimePlayedAnimation > MinimumPauseBetweenWoundedAnimation;

    /// <summary>Plays the twitch: blends into the direction's pose and back.</summary>
    public void PlayOneFrameAnimation(SwipeDirection direction, float weight)
    {
        var layer = (int)direction;
        TweenWeight(layer, weight, 0).Along(twitchSettings.WeightJumpFirstStep)
            .OnComplete(() => TweenWeight(layer, 0, 0).Along(twitchSettings.WeightJumpSecondStep));
    }

    /// <summary>Plays a wounded animation that interrupts the monster's current action.</summary>
    public void ForceWoundedAnimation(SwipeDirection direction, float delay = 0)
    {
        forcedReaction?.Kill();
        forcedReaction = After(delay, () =>
        {
            // A trigger that was set in this frame has not changed the animator's state yet.
            if (!IsIdling() || IsBusy)
                CutOff(AnimatorHashes.Interrupt);
            signalBus.SafeFire(new SilenceAllNonLoopEffects());
            PlayFullWoundedAnimation(direction == SwipeDirection.None ? SwipeDirection.Up : direction);
        });
    }

    /// <summary>Fades out the wounded animation when an attack starts, so that the attack is clearly visible.</summary>
    public void SilenceWoundedLayer()
    {
        forcedReaction?.Kill();
        fullReaction?.Kill();
        TweenWeight(WOUNDED_LAYER_INDEX, 0, WoundedAnimationTweenDuration);
    }

    /// <summary>Pauses the animation for some real seconds, to emphasise a hit.</summary>
    public void HitStop(float seconds)
    {
        if (seconds <= 0)
            return;
        hitStop?.Kill();
        PauseAnimator();
        hitStop = Tween.Call(seconds, ResumeAnimator).Unscaled().Of(animator);
    }

    /// <summary>Plays the death animation. Later animation requests are ignored.</summary>
    public void PlayDeath()
    {
        if (isDead)
            return;
        SilenceWoundedLayer();
        CutOff(AnimatorHashes.Death);
        isDead = true;
    }

    /// <summary>
    /// Sets a trigger from outside the fight, such as from a scripted scene. Layers above the base layer are hidden, so that it is visible
    /// at once.
    /// </summary>
    public void SetTrigger(string name)
    {
        if (isDead)
            return;
        forcedReaction?.Kill();
        weightTweens[WOUNDED_LAYER_INDEX]?.Kill();
        animator.SetLayerWeight(WOUNDED_LAYER_INDEX, 0);
        animator.SetTrigger(name);
    }

    public void OnAttack(AttackType type)
    {
        IsBusy = true;
        SilenceWoundedLayer();
        animator.SetTrigger(AnimatorHashes.HashByEnemyAttackType[type]);
    }

    public void OnAttackEnded() => IsBusy = false;

    public void OnIdleEnter() => animator.ResetTrigger(AnimatorHashes.Interrupt);

    public void JumpToTaunt(float fade) => animator.CrossFade(AnimatorHashes.Engage, fade, BASE_LAYER_INDEX);

    public void RebindAnimator()
    {
        isDead = false;
        animator.Rebind();
    }

    public void PauseAnimator() => animator.Speed = 0;

    public void ResumeAnimator() => animator.Speed = 1;

    public override void Pause() => SetPaused(true);

    public override void Resume() => SetPaused(false);

    public override void PreCleanup() => isFinished = true;

    public override void Cleanup()
    {
        foreach (var tween in Tweens())
            tween?.Kill();
    }

    /// <summary>Fast attacks make the monster twitch only sometimes.</summary>
    private bool CanPlayOneFrameAnimation(HitType type) => type != HitType.Fast || chance.Happens(playOneFrameOnFastChance);

    private void LowerFastOneFrameAnimationChance() => playOneFrameOnFastChance =
        MathF.Max(enemySettings.MinFastOneFrameAnimationChance, playOneFrameOnFastChance - enemySettings.OneFrameChanceDrop);

    /// <summary>The next twitch is certain, and the one after it still likely.</summary>
    private void ResetFastOneFrameAnimationChance() => playOneFrameOnFastChance = enemySettings.OneFrameChanceDrop + 1;

    private void PlayFullWoundedAnimation(SwipeDirection direction)
    {
        lastTimePlayedAnimation = Now;
        foreach (var trigger in AnimatorHashes.HashByWoundedDirection.Values)
            animator.ResetTrigger(trigger);
        animator.SetTrigger(AnimatorHashes.HashByWoundedDirection[direction]);
        TweenWeight(WOUNDED_LAYER_INDEX, 1, WoundedAnimationTweenDuration);
    }

    /// <summary>
    /// Changes the state directly: a trigger would wait for a running cross-fade, and the attack could still hit meanwhile.
    /// </summary>
    private void CutOff(int state)
    {
        animator.ResetTrigger(AnimatorHashes.Attack);
        animator.ResetTrigger(AnimatorHashes.HeavyAttack);
        animator.CrossFade(state, WoundedAnimationTweenDuration, BASE_LAYER_INDEX);
        OnClipCutOff?.Invoke();
    }

    /// <summary>Runs a reaction after a delay in scaled seconds, unless the fight ends first.</summary>
    private Tween? After(float delay, Action reaction)
    {
        if (delay > 0)
            return Tween.Call(delay, React).Of(animator);
        React();
        return null;

        void React()
        {
            if (!isFinished && !isDead)
                reaction();
        }
    }

    private Tween TweenWeight(int layer, float weight, float seconds)
    {
        weightTweens[layer]?.Kill();
        return weightTweens[layer] =
            Tween.To(() => animator.GetLayerWeight(layer), value => animator.SetLayerWeight(layer, value), weight, seconds).Of(animator);
    }

    private void SetPaused(bool paused)
    {
        animator.Speed = paused || hitStop is { IsDone: false } ? 0 : 1;
        foreach (var tween in Tweens())
            tween?.IsPaused = paused;
    }

    private IEnumerable<Tween?> Tweens() => [.. weightTweens, forcedReaction, fullReaction, hitStop];
}
