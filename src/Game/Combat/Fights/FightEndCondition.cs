namespace MorvaneWorld.Combat;

/// <summary>A condition that wins or loses a fight.</summary>
public abstract class FightEndCondition
{
    public abstract bool Decide();

    public abstract void Cleanup();

    public Condition ToCondition(bool optional = false, bool interrupt = false) => new(Decide, Cleanup, optional, interrupt);
}

/// <summary>Met once a character's health has reached a percentage or less, even if it rises again.</summary>
public abstract class HPCondition : FightEndCondition
{
    private readonly float percentage;
    private readonly Fight fight;
    private HealthModule? health;
    private bool conditionsMet;

    /// <summary>Must be created before the fight raises OnActorsCreated.</summary>
    protected HPCondition(float percentage, Fight fight)
    {
        this.percentage = percentage;
        this.fight = fight;
        fight.OnActorsCreated += OnActorsCreated;
    }

    public override bool Decide() => conditionsMet;

    public override void Cleanup()
    {
        fight.OnActorsCreated -= OnActorsCreated;
        health?.HealthChanged -= OnHealthChanged;
    }

    protected abstract ICharacter? CharacterOf(Fight watched);

    private void OnActorsCreated()
    {
        health = CharacterOf(fight)?.GetModule<HealthModule>();
        health?.HealthChanged += OnHealthChanged;
    }

    private void OnHealthChanged(float fraction) => conditionsMet |= fraction <= percentage / 100;
}

public sealed class EnemyHPCondition(float percentage, Fight fight) : HPCondition(percentage, fight)
{
    protected override ICharacter? CharacterOf(Fight watched) => watched.GetEnemy();
}

public sealed class PlayerHPCondition(float percentage, Fight fight) : HPCondition(percentage, fight)
{
    protected override ICharacter? CharacterOf(Fight watched) => watched.GetPlayer();
}

/// <summary>Met when an event has occurred a number of times. The HUD is notified of each under the objective's key.</summary>
public sealed class CountedCondition : FightEndCondition
{
    private readonly int amount;
    private IDisposable? subscription;
    private int progress;

    private CountedCondition(int amount) => this.amount = amount;

    /// <summary>Counts hits of these kinds on the monster.</summary>
    public static CountedCondition Hit(int amount, string key, IReadOnlyList<HitType> types, SignalBus signalBus, Fight fight) =>
        Of<OnHit>(amount, key, signalBus, hit => hit.Character == fight.GetEnemy() && types.Contains(hit.HitType));

    /// <summary>Counts hits of swings that began while the blade was glowing.</summary>
    public static CountedCondition TimedHit(int amount, string key, SignalBus signalBus) => Of<TimedHitLanded>(amount, key, signalBus);

    public static CountedCondition Parry(int amount, string key, SignalBus signalBus) => Of<Parried>(amount, key, signalBus);

    public static CountedCondition SignCast(int amount, string key, SignalBus signalBus) => Of<SignCasted>(amount, key, signalBus);

    public static CountedCondition ThrowBomb(int amount, string key, SignalBus signalBus) => Of<OnBombExploded>(amount, key, signalBus);

    public override bool Decide() => progress >= amount;

    public override void Cleanup() => subscription?.Dispose();

    private static CountedCondition Of<TSignal>(int amount, string key, SignalBus signalBus, Func<TSignal, bool>? counts = null)
    {
        var condition = new CountedCondition(amount);
        condition.subscription = signalBus.Subscribe<TSignal>(signal =>
        {
            if (counts?.Invoke(signal) == false)
                return;
            condition.progress = Math.Max(0, Math.Min(condition.progress + 1, amount));
            signalBus.Fire(new FightObjectiveUpdated(key, condition.progress, amount));
        });
        return condition;
    }
}
