using MorvaneWorld.Data;
using MorvaneWorld.Player;

namespace MorvaneWorld.Combat;

/// <param name="multiplier">This hit's share of an attack with several hits.</param>
public delegate void DamageHandler(Damage damage, HitType hitType, SwipeDirection direction, float multiplier);

/// <summary>A defence that takes a blow instead of the armour: shield, deflect or parry.</summary>
/// <param name="GetReceivedDamageModifier">The share of the blow that still gets through.</param>
public sealed record EndPoint(Func<bool> Condition, Action<Damage> OnPreDamageReceived, Func<float> GetReceivedDamageModifier);

/// <summary>A character's health. All damage goes through it: defences first, then armour and vulnerabilities.</summary>
public sealed class HealthModule(float maxHp, float currentHp, ICharacter owner, SignalBus signalBus, Chance chance) : CharacterModule
{
    private readonly Modifier healthModifier = new();
    private IReadOnlyList<Vulnerability> vulnerabilities = [];
    private bool procced;
    private bool exiting;

    /// <summary>For every blow that is accepted, before any defence.</summary>
    public event DamageHandler? OnReceivingDamage;

    /// <summary>For a blow that no end point takes.</summary>
    public event DamageHandler? OnReceivingUnblockedDamage;

    /// <summary>With the health that is left, from 0 to 1.</summary>
    public event Action<float>? HealthChanged;

    public float BaseMaxHp { get; } = maxHp;

    public float MaxHp { get; set; } = maxHp;

    public float CurrentHP { get; set; } = currentHp;

    /// <summary>Percent off the damage of steel and silver.</summary>
    public int Defense { get; init; }

    /// <summary>Armour: the share that is taken off unblocked damage.</summary>
    public Modifier DamageReduction { get; } = new();

    /// <summary>The chance to survive a lethal blow, once.</summary>
    public Modifier FinalBlow { get; } = new();

    /// <summary>The share of health below which the low-health effects apply, once.</summary>
    public Modifier HealthPercentageProc { get; } = new();

    /// <summary>The first whose condition holds takes the blow.</summary>
    public List<EndPoint> EndPoints { get; } = [];

    public bool IsAlive() => CurrentHP > 0;

    public bool CanReceiveDamage() => IsAlive() && !exiting;

    public bool IsVulnerable(Vulnerability.Type type) => vulnerabilities.Any(vulnerability => vulnerability.DamageType == type);

    public float GetHealth() => CurrentHP;

    public float GetHealthPercentage() => CurrentHP / MaxHp;

    public void SetVulnerabilities(IReadOnlyList<Vulnerability> replacement) => vulnerabilities = replacement;

    /// <summary>Raises the maximum by this share of the base, and fills the health up.</summary>
    public void IncreaseHealth(float factor)
    {
        healthModifier.Increase(factor);
        CurrentHP = MaxHp = BaseMaxHp * (1 + healthModifier.Value);
    }

    /// <summary>Gives back this share of the maximum. The dead are not healed.</summary>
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

        // Defences can add up to more than the whole blow; it must not heal then.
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
