/*
 * Builds the state graph of a monster's attacks. Patch connects the states through the conditions
 * and events of EnemyAttackModule, while the nested actions update the cooldown, animation and
 * tracking. PostAttack holds the next attack type, which the flow state reads to pick the matching
 * wait state.
 */
using MorvaneWorld.Combat.Fsm;

namespace MorvaneWorld.Combat;

/// <summary>
/// The attack cycle: idle, wait for the cooldown, attack, recover. The next attack is chosen and its cooldown started as soon
/// as the last one has hit or was interrupted.
/// </summary>
public sealed class AttackPatch : BrainPatch<EnemyBrain>
{
    /// <summary>Fraction by which the first cooldown of a fight is reduced.</summary>
    public float FirstAttackCooldownReduction { get; init; } = 0.5f;

    protected override void Patch(EnemyBrain brain)
    {
        var enemy = brain.Enemy;
        var attacks = brain.Enemy.AttackModule;
        // This one instance is both the action of the post attack state and the source that the
        // flow reads; a second instance would split the choice from the cooldown.
        var choice = new PostAttack(attacks, new AttackProvider(brain.Chance));
        // Shared by both wait states, so leaving either clears CanChangeCooldown.
        var preAttack = StateAction.Of(exit: () => attacks.CanChangeCooldown = false);

        var flow = new Flow("flow");
        var preFast = new TaskNode("pre attack", preAttack);
        var preHeavy = new TaskNode("pre strong attack", preAttack);
        var fast = new TaskNode("attack", new AnimatedAttack(enemy, AttackType.Fast, brain.SignalBus));
        var heavy = new TaskNode("strong attack", new AnimatedAttack(enemy, AttackType.Heavy, brain.SignalBus));
        var interrupted = new DataTask<InterruptData>("interrupted", new Interrupted(attacks));
        var postAttack = new TaskNode("post attack", choice);

        // Reads the first choice now, by value. It still holds when the entrance ends, because
        // NextAttack changes only after an attack.
        brain.Engage.SetAction(new ProdEngage(enemy, FirstAttackCooldownReduction, choice.NextAttack));
        brain.Idle.Always(flow);
        // The lambda reads the current choice at each check; anything but Heavy takes the fast
        // branch.
        flow.When(() => choice.NextAttack == AttackType.Heavy, preHeavy).Always(preFast);
        preFast.When(attacks.CanAttack, fast);
        preHeavy.When(attacks.CanAttack, heavy);
        foreach (var attack in (Node[])[fast, heavy])
        {
            attack.AddTransition(new DataEventTransition<InterruptData>(interrupted, raise => attacks.OnInterrupted += raise))
                .On(raise => attacks.OnAttackFinished += raise, postAttack)
                .On(raise => attacks.OnDeflected += raise, postAttack);
        }

        // Passing through this state stores the interruption's reset data before PostAttack
        // releases the next cooldown.
        interrupted.Always(postAttack);
        postAttack.AddTransition(brain.ToIdle);
    }

    /// <summary>The entrance state. Leaving it starts the first cooldown.</summary>
    private sealed class ProdEngage(Enemy enemy, float nextCooldownPercent, AttackType nextAttack) : StateAction
    {
        public override void OnEnter()
        {
            enemy.AnimationModule.JumpToTaunt(0);
            enemy.Tracking.OnEngage();
        }

        public override void OnExit()
        {
            enemy.Tracking.OnEngageEnded();
            // Must come before ReleaseCooldown, so that the reduction is in place when the first
            // cooldown starts.
            enemy.AttackModule.SetCooldownResetData(new ResetCooldownData(0, nextCooldownPercent));
            enemy.AttackModule.ReleaseCooldown(nextAttack);
        }
    }

    private sealed class AnimatedAttack(Enemy enemy, AttackType type, Engine.SignalBus signalBus) : StateAction
    {
        public override void OnEnter()
        {
            enemy.AttackModule.OnAttack(type);
            enemy.AnimationModule.OnAttack(type);
            enemy.Tracking.OnAttack();
        }

        /// <summary>
        /// Runs however the attack ends, whether finished, deflected or interrupted.
        /// </summary>
        public override void OnExit()
        {
            enemy.AnimationModule.OnAttackEnded();
            signalBus.SafeFire(new HideDrawingTutorial());
            enemy.Tracking.OnAttackEnded();
        }
    }

    private sealed class Interrupted(EnemyAttackModule attacks) : DataAction<InterruptData>
    {
        public override void OnEnter(InterruptData? data)
        {
            // Without data, the module's reset data stays as it is.
            if (data is not null)
                attacks.SetCooldownResetData(data.ResetCooldownData);
        }
    }

    private sealed class PostAttack(EnemyAttackModule attacks, AttackProvider provider) : StateAction
    {
        /// <summary>
        /// Drawn at construction, because the first round needs a type before OnEnter has ever run.
        /// </summary>
        public AttackType NextAttack { get; private set; } = provider.GetNextAttack();

        public override void OnEnter()
        {
            // Choose first, since the cooldown is released for the chosen type.
            NextAttack = provider.GetNextAttack();
            attacks.ReleaseCooldown(NextAttack);
        }
    }
}
