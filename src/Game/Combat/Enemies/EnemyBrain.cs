using MorvaneWorld.Combat.Fsm;

namespace MorvaneWorld.Combat;

/// <summary>The monster's machine. By itself it only enters and idles; <see cref="AttackPatch"/> makes it fight.</summary>
public sealed class EnemyBrain : IBrain
{
    public EnemyBrain(Enemy enemy, SignalBus signalBus, Chance chance)
    {
        (Enemy, SignalBus, Chance) = (enemy, signalBus, chance);
        Idle = new TaskNode("idle", StateAction.Of(enter: enemy.AnimationModule.OnIdleEnter));
        ToIdle = new DelegateTransition(Idle, enemy.IsIdling);
        StartNode = Engage.AddTransition(ToIdle);
    }

    public Enemy Enemy { get; }

    public SignalBus SignalBus { get; }

    public Chance Chance { get; }

    public TaskNode Engage { get; } = new("engage");

    public TaskNode Idle { get; }

    /// <summary>Fires once the animator is back in its idle state.</summary>
    public Transition ToIdle { get; }

    public Node StartNode { get; set; }
}

/// <summary>The monster begins with a taunt instead of its entrance, and attacks right after it.</summary>
public sealed class TauntPatch : BrainPatch<EnemyBrain>
{
    protected override void Patch(EnemyBrain brain) => brain.StartNode = new TaskNode("taunt").AddTransition(brain.ToIdle);
}
