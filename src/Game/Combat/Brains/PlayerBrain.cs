using MorvaneWorld.Combat.Fsm;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Combat;

/// <summary>The player's state machine. Its state decides which module receives input: the sword, sign drawing, or none.</summary>
public sealed class PlayerBrain : IBrain
{
    public PlayerBrain(PlayerCharacter player, Container container, IScreenTimeProvider time, SignalBus signalBus)
    {
        Player = player;
        Container = container;
        Time = time;
        var input = player.Input;
        var sword = player.SwordModule;
        var signs = player.SignsModule;
        var bombs = player.BombModule;
        IdleState = new("idle", container.Create<PlayerIdleAction>(player));
        AttackState = new("attack", StateAction.Of(enter: () => input.Receiver = sword));
        BombState = new("bomb", new BombAction(player, container.Resolve<FightSettings>().BombSettings));
        SignsState = new("signs", container.Create<SignsDrawAction>(player));
        var engage =
            new TaskNode("engage", StateAction.Of(sword.PlayerEngage, sword.UpdateBrain, () => signalBus.SafeFire(new OnPlayerEngaged())));

        var victory = new DelegateTransition(new TaskNode("victory"), () => player.Enemy?.HealthModule.IsAlive() == false);
        var death = new DelegateTransition(new TaskNode("death"), () => !player.HealthModule.IsAlive());
        var enterBomb = new DelegateTransition(BombState, () => bombs is { ThrowRequested: true });

        StartNode = new TaskNode("stalled").After(time, () => (player.GetTarget()?.GetEngageTime() ?? 0) - player.GetEngageTime(), engage);
        engage.Always(IdleState);
        IdleState.AddTransition(victory).AddTransition(death).When(() => signs.IsEnabled, SignsState).AddTransition(enterBomb)
            .On(raise => input.SwipedFromUI += raise, AttackState)
            .On(raise => input.Swiped += raise, AttackState)
            .On(raise => input.PointerHeldDown += raise, AttackState);
        AttackState.On(raise => input.PointerReleased += raise, IdleState).AddTransition(enterBomb).AddTransition(death).AddTransition(victory);
        BombState.Always(IdleState);
        SignsState.On(raise => signs.DrawingResolved += raise, IdleState).AddTransition(death).AddTransition(victory);
    }

    public PlayerCharacter Player { get; }

    /// <summary>Resolves dependencies of patches.</summary>
    public Container Container { get; }

    public IScreenTimeProvider Time { get; }

    /// <summary>The player waits in this state until the monster's entrance animation is nearly over.</summary>
    public Node StartNode { get; }

    public TaskNode IdleState { get; }

    public TaskNode AttackState { get; }

    public TaskNode BombState { get; }

    public TaskNode SignsState { get; }
}
