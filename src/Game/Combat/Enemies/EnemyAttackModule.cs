namespace MorvaneWorld.Combat;

/// <summary>The monster's attack cooldown and damage. The hits are triggered by animation events.</summary>
public sealed class EnemyAttackModule(EnemyAnimationModule animationModule, HealthModule healthModule, Chance chance) : CharacterModule
{
    private HealthModule? targetHealthModule;
    private ResetCooldownData? nextResetCooldownData;
    private AttackType plannedAttack;
    private int attackCount;
    private float attackTime;
    private bool paused;
    private float cooldown;
    private float minAttackCooldown;
    private float maxAttackCooldown;

    public event Action? OnDealingDamage;

    public event Action? OnAttackFinished;

    public event Action? OnDeflected;

    public event Action<InterruptData>? OnInterrupted;

    /// <summary>Raised when a cooldown starts or is extended.</summary>
    public event Action? OnCooldownAdded;

    /// <summary>Total damage of one attack, over all of its hits.</summary>
    public float GetDamage { get; private set; }

    /// <summary>False from the start of an attack to the next cooldown. Seconds added meanwhile are applied to that cooldown.</summary>
    public bool CanChangeCooldown { get; set; }

    /// <summary>The attack in progress, until its last hit.</summary>
    public AttackType CurrentAttack { get; private set; }

    /// <summary>Scaled seconds until the next hit unless interrupted; infinite before the first cooldown.</summary>
    public float TimeToHit => CurrentAttack != AttackType.None
        ? MathF.Max(0, animationModule.GetFirstAttackTime(CurrentAttack) - attackTime)
        : plannedAttack == AttackType.None ? float.PositiveInfinity : cooldown + animationModule.GetFirstAttackTime(plannedAttack);

    /// <summary>Scaled seconds until the next attack starts.</summary>
    public float GetCooldown() => cooldown;

    public bool CanAttack() =>
        cooldown <= 0 && targetHealthModule is not null && animationModule.IsIdling() && !animationModule.WaitingForInterrupt;

    public bool CanDealDamage() => healthModule.IsAlive() && CurrentAttack != AttackType.None;

    public override void OnFightConditionsSet(FightConditions conditions)
    {
        var enemy = conditions.EnemyConditions;
        GetDamage = enemy.Damage;
        minAttackCooldown = enemy.MinAttackCooldown;
        maxAttackCooldown = enemy.MaxAttackCooldown;
    }

    public override void SetTarget(ICharacter target) => targetHealthModule = target.GetModule<HealthModule>();

    public override void Update(float deltaTime)
    {
        if (paused)
            return;
        cooldown = MathF.Max(0, cooldown - deltaTime);
        attackTime += deltaTime;
    }

    public void AddCooldown(float seconds)
    {
        if (!CanChangeCooldown)
        {
            var pending = nextResetCooldownData ?? new ResetCooldownData();
            nextResetCooldownData = pending with { AddititonalCooldownPenalty = pending.AddititonalCooldownPenalty + seconds };
            return;
        }

        cooldown += seconds;
        OnCooldownAdded?.Invoke();
    }

    /// <summary>Changes the next cooldown. Penalties are added up; of several reductions the largest is used.</summary>
    public void SetCooldownResetData(ResetCooldownData data) => nextResetCooldownData = nextResetCooldownData is { } pending
        ? new(pending.AddititonalCooldownPenalty + data.AddititonalCooldownPenalty,
            MathF.Max(pending.CooldownPercentageBuff, data.CooldownPercentageBuff))
        : data;

    /// <summary>
    /// Starts a cooldown. The next attack's wind-up is subtracted, so that its hit lands when the chosen time has passed.
    /// </summary>
    public void ReleaseCooldown(AttackType nextAttack)
    {
        CanChangeCooldown = true;
        plannedAttack = nextAttack;
        var seconds = chance.Range(minAttackCooldown, maxAttackCooldown);
        if (nextResetCooldownData is { } pending)
            seconds = pending.AddititonalCooldownPenalty + seconds * (1 - pending.CooldownPercentageBuff);
        nextResetCooldownData = null;
        cooldown = MathF.Max(0, seconds - animationModule.GetFirstAttackTime(nextAttack));
        OnCooldownAdded?.Invoke();
    }

    public void OnAttack(AttackType type)
    {
        CurrentAttack = type;
        attackCount = 0;
        attackTime = 0;
    }

    /// <summary>Deals the damage of one hit of the current attack.</summary>
    public void DealDamage()
    {
        if (!CanDealDamage())
            return;

        var hits = animationModule.GetHitCount(CurrentAttack);
        attackCount++;
        targetHealthModule?.DecreaseHealth(new Damage(GetDamage / hits), HitType.Default, SwipeDirection.None, 1f / hits);
        OnDealingDamage?.Invoke();
        if (attackCount < hits)
            return;
        CurrentAttack = AttackType.None;
        OnAttackFinished?.Invoke();
    }

    public void Interrupt(InterruptData data)
    {
        OnInterrupted?.Invoke(data);
        CurrentAttack = AttackType.None;
    }

    public void Deflect()
    {
        OnDeflected?.Invoke();
        CurrentAttack = AttackType.None;
    }

    public override void Pause() => paused = true;

    public override void Resume() => paused = false;

    public override void Cleanup() => OnCooldownAdded = null;
}
