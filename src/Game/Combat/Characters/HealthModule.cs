using MorvaneWorld.Player;

namespace MorvaneWorld.Combat;

/// <param name="multiplier">This hit's fraction of the damage of an attack with several hits.</param>
public delegate void DamageHandler(Damage damage, HitType hitType, SwipeDirection direction, float multiplier);

/// <summary>A defence that handles a hit in place of the armour: shield, deflect or parry.</summary>
/// <param name="GetReceivedDamageModifier">Returns the fraction of the damage that is still received.</param>
public sealed record EndPoint(Func<bool> Condition, Action<Damage> OnPreDamageReceived, Func<float> GetReceivedDamageModifier);

/// <summary>A character's health. All damage is applied here: first defences, then armour and vulnerabilities.</summary>
public sealed class HealthModule(float maxHp, float currentHp, ICharacter owner, SignalBus signalBus, Chance chance) : CharacterModule
{
    private readonly Modifier healthModifier = new();
    private IReadOnlyList<Vulnerability> vulnerabilities = [];
    private bool procced;
    private bool exiting;

    /// <summary>Raised for every accepted hit, before any defence is applied.</summary>
    public event DamageHandler? OnReceivingDamage;

    /// <summary>Raised for a hit that no defence handles.</summary>
    public event DamageHandler? OnReceivingUnblockedDamage;

    /// <summary>Passes the remaining health, from 0 to 1.</summary>
    public event Action<float>? HealthChanged;

    public float BaseMaxHp { get; } = maxHp;

    public float MaxHp { get; set; } = maxHp;

    public float CurrentHP { get; set; } = currentHp;

    /// <summary>Reduction of steel and silver damage, in percent.</summary>
    public int Defense { get; init; }

    /// <summary>Armour: fraction by which unblocked damage is reduced.</summary>
    public Modifier DamageReduction { get; } = new();

    /// <summary>Chance to survive lethal damage, at most once per fight.</summary>
    public Modifier FinalBlow { get; } = new();

    /// <summary>Fraction of health below which the low-health effects are applied, once per fight.</summary>
    public Modifier HealthPercentageProc { get; } = new();

    /// <summary>The first defence whose condition is true handles the hit.</summary>
    public List<EndPoint> EndPoints { get; } = [];

    public bool IsAlive() => CurrentHP > 0;

    public bool CanReceiveDamage() => IsAlive() && !exiting;

    public bool IsVulnerable(Vulnerability.Type type) => vulnerabilities.Any(vulnerability => vulnerability.DamageType == type);

    public float GetHealth() => CurrentHP;

    public float GetHealthPercentage() => CurrentHP / MaxHp;

    public void SetVulnerabilities(IReadOnlyList<Vulnerability> replacement) => vulnerabilities = replacement;

    /// <summary>Raises the maximum by this fraction of the base value, and restores full health.</summary>
    public void IncreaseHealth(float factor)
    {
        healthModifier.Increase(factor);
        CurrentHP = MaxHp = BaseMaxHp * (1 + healthModifier.Value);
    }

    /// <summary>Restores this fraction of the maximum health. Has no effect on a dead character.</summary>
    public void HealPercentage(float power)
    {
        if (IsAlive())
            SetHealth(MathF.Min(MaxHp, CurrentHP + MaxHp * power));
    }

    public void DecreaseHealth(Damage damage, HitType hitType, SwipeDirection direction, float multiplier = 1)
    {
        damage.AdditiveBonus += BonusAgainst(damage.Type);
        if (!CanReceiveDamage())
            return;

        OnReceivingDamage?.Invoke(damage, hitType, direction, multiplier);
        ApplyEffects(ApplyTime.OnReceiveDamage, damage);

        float share;
        if (EndPoints.Find(point => point.Condition()) is { } endPoint)
        {
            endPoint.OnPreDamageReceived(damage);
            share = endPoint.GetReceivedDamageModifier();
        }
        else
        {
            OnReceivingUnblockedDamage?.Invoke(damage, hitType, direction, multiplier);
            share = 1 - DamageReduction.Value;
        }

        // Defences can reduce damage by more than 100%, which must not heal.
        Lower(damage * (MathF.Max(0, 1 + damage.AdditiveBonus) * MathF.Max(0, share)), hitType, direction);
        CheckLowHealth();
    }

    public override void PreCleanup() => exiting = true;

    public override void Cleanup()
    {
        EndPoints.Clear();
        OnReceivingDamage = null;
    }

    private float BonusAgainst(Vulnerability.Type type)
    {
        var percent = vulnerabilities.Where(vulnerability => vulnerability.DamageType == type).Sum(vulnerability => vulnerability.Power);
        return (percent - (type is Vulnerability.Type.Steel or Vulnerability.Type.Silver ? Defense : 0)) / 100f;
    }

    private void Lower(Damage damage, HitType hitType, SwipeDirection direction)
    {
        damage.Round();
        if (CurrentHP - damage.Value <= 0 && chance.Happens(FinalBlow.Value))
        {
            SetHealth(1);
            ApplyEffects(ApplyTime.OnReceiveDamage);
            signalBus.SafeFire(new FinalBlowSurvived(owner));
            FinalBlow.Reset();
            return;
        }

        SetHealth(MathF.Max(0, CurrentHP - damage.Value));
        signalBus.SafeFire(new OnHit(owner, damage, VulnerableHit: false, hitType, direction));
    }

    private void SetHealth(float value)
    {
        CurrentHP = value;
        HealthChanged?.Invoke(GetHealthPercentage());
    }

    private void CheckLowHealth()
    {
        if (procced || HealthPercentageProc.Value <= GetHealthPercentage())
            return;
        procced = true;
        ApplyEffects(ApplyTime.OnLowHealth);
    }

    private void ApplyEffects(ApplyTime time, params IEffectData[] data) => owner.GetModule<EffectModule>()?.Apply(time, data);
}
