using MorvaneWorld.Combat.Fsm;

namespace MorvaneWorld.Combat;

/// <summary>The monster's state machine. It contains only the entrance and idle states; <see cref="AttackPatch"/> adds attacks.</summary>
public sealed class EnemyBrain : IBrain
{
    public EnemyBrain(Enemy enemy, SignalBus signalBus, Chance chance)
    {
        Enemy = enemy;
        SignalBus = signalBus;
        Chance = chance;
        Idle = new TaskNode("idle", StateAction.Of(enter: enemy.AnimationModule.OnIdleEnter));
        ToIdle = new DelegateTransition(Idle, enemy.IsIdling);
        StartNode = Engage.AddTransition(ToIdle);
    }

    public Enemy Enemy { get; }

    public SignalBus SignalBus { get; }

    public Chance Chance { get; }

    public TaskNode Engage { get; } = new("engage");

    public TaskNode Idle { get; }

    /// <summary>Fires once the animator has returned to its idle state.</summary>
    public Transition ToIdle { get; }

    public Node StartNode { get; set; }
}

/// <summary>Replaces the monster's entrance by a taunt that is followed immediately by an attack.</summary>
public sealed class TauntPatch : BrainPatch<EnemyBrain>
{
    protected override void Patch(EnemyBrain brain) => brain.StartNode = new TaskNode("taunt").AddTransition(brain.ToIdle);
}
