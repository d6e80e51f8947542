namespace MorvaneWorld.Combat;

/// <summary>
/// The blow that starts the finisher staggers the monster. The player cannot parry until the finisher has landed, so no attack may hit
/// them before.
/// </summary>
public sealed class FinisherStagger : CharacterModule
{
    private readonly Enemy enemy;
    private readonly float secondsUntilHit;
    private readonly IDisposable subscription;

    /// <param name="secondsUntilHit">Minimum time from the start of the finisher to the monster's next hit, in scaled seconds.</param>
    public FinisherStagger(Enemy enemy, float secondsUntilHit, SignalBus signalBus)
    {
        this.enemy = enemy;
        this.secondsUntilHit = secondsUntilHit;
        subscription = signalBus.Subscribe<FinisherStarted>(Stagger);
    }

    public override void PreCleanup() => subscription.Dispose();

    private void Stagger()
    {
        var attacks = enemy.AttackModule;
        if (attacks.CurrentAttack != AttackType.None)
        {
            // Without a reduction: the player would pay for the interruption with an earlier attack.
            attacks.Interrupt(new InterruptData { ResetCooldownData = new(AddititonalCooldownPenalty: 1, CooldownPercentageBuff: 0) });
            enemy.AnimationModule.ForceWoundedAnimation(SwipeDirection.Up);
        }
        else if (attacks.TimeToHit < secondsUntilHit)
        {
            attacks.AddCooldown(secondsUntilHit - attacks.TimeToHit);
        }
    }
}
