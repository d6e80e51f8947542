/*
 * Wires the player's states into one machine: from stalled through engage to idle, then to attack,
 * bomb or signs and back. The constructor creates the nodes before the transitions that refer to
 * them, and several states share the victory, death and bomb transitions. Patches such as
 * AdrenalinePatch add their own transitions to these public nodes, so a change to the states here
 * affects them too.
 */
using MorvaneWorld.Combat.Fsm;

namespace MorvaneWorld.Combat;

/// <summary>The player's state machine. Its state decides which module receives input: the sword, sign drawing, or none.</summary>
public sealed class PlayerBrain : IBrain
{
    private readonly SignalBus signalBus;

    public PlayerBrain(PlayerCharacter player, Container container, IScreenTimeProvider time, SignalBus signalBus)
    {
        Player = player;
        Container = container;
        Time = time;
        this.signalBus = signalBus;
        var input = player.Input;
        var signs = player.SignsModule;
        EngageState = new("engage", PlayerEngageAction());
        IdleState = new("idle", container.Create<PlayerIdleAction>(player));
        AttackState = new("attack", AttackAction());
        BombState = new("bomb", new BombAction(player, container.Resolve<FightSettings>().BombSettings));
        SignsState = new("signs", container.Create<SignsDrawAction>(player));

        var victory = new DelegateTransition(VictoryState, PlayerVictoryDecision);
        var death = new DelegateTransition(DeathState, PlayerDeathDecision);
        // SignsState lacks this transition, so a throw requested while drawing stays pending until
        // the player is idle again.
        var enterBomb = new DelegateTransition(BombState, () => player.BombModule is { ThrowRequested: true });

        // If the monster's entrance takes 3 seconds and the player's 1, the wait is 2 seconds.
        // Without a target, the monster's time counts as 0.
        StalledState.After(time, () => (player.GetTarget()?.GetEngageTime() ?? 0) - player.GetEngageTime(), EngageState);
        EngageState.Always(IdleState);
        IdleState.AddTransition(victory).AddTransition(death).When(SignsCastingStartedDecision, SignsState).AddTransition(enterBomb)
            .On(raise => input.SwipedFromUI += raise, AttackState)
            .On(raise => input.Swiped += raise, AttackState)
            .On(raise => input.PointerHeldDown += raise, AttackState);
        AttackState.On(raise => input.PointerReleased += raise, IdleState).AddTransition(enterBomb).AddTransition(death).AddTransition(victory);
        // Leaving this state calls Throw, which clears ThrowRequested even if no bomb can be
        // thrown, so idle does not come back here for the same request.
        BombState.Always(IdleState);
        SignsState.On(raise => signs.DrawingResolved += raise, IdleState).AddTransition(death).AddTransition(victory);
    }

    public PlayerCharacter Player { get; }

    /// <summary>Resolves dependencies of patches.</summary>
    public Container Container { get; }

    public IScreenTimeProvider Time { get; }

    public Node StartNode => StalledState;

    /// <summary>The player waits in this state until the monster's entrance animation is nearly over.</summary>
    public TaskNode StalledState { get; } = new("stalled");

    public TaskNode EngageState { get; }

    public TaskNode IdleState { get; }

    public TaskNode AttackState { get; }

    public TaskNode BombState { get; }

    public TaskNode SignsState { get; }

    /// <summary>
    /// The constructor adds no transition out of this state or VictoryState.
    /// </summary>
    public TaskNode DeathState { get; } = new("death");

    public TaskNode VictoryState { get; } = new("victory");

    /// <summary>
    /// The OnPlayerEngaged signal also starts the bomb cooldown in Bomb3DModule.
    /// </summary>
    private StateAction PlayerEngageAction() =>
        StateAction.Of(Player.SwordModule.PlayerEngage, Player.SwordModule.UpdateBrain, () => signalBus.SafeFire(new OnPlayerEngaged()));

    /// <summary>
    /// Needs no counterpart for leaving, because PlayerIdleAction sets the input module back to
    /// null on entering idle.
    /// </summary>
    private StateAction AttackAction() => StateAction.Of(enter: () => Player.Input.CurrentInputModule = Player.SwordModule);

    /// <summary>
    /// Without an enemy the comparison is null == false, which is false, so a missing enemy is no
    /// victory.
    /// </summary>
    private bool PlayerVictoryDecision() => Player.Enemy?.HealthModule.IsAlive() == false;

    private bool PlayerDeathDecision() => !Player.HealthModule.IsAlive();

    private bool SignsCastingStartedDecision() => Player.SignsModule.IsEnabled;
}
