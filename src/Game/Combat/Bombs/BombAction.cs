using MorvaneWorld.Combat.Fsm;

namespace MorvaneWorld.Combat;

/// <summary>The player's bomb state. It lasts one step, and throws when it is left.</summary>
public sealed class BombAction(PlayerCharacter player) : StateAction
{
    public override void OnExit()
    {
        // A brain that is cleaned up has no current state any more: the fight is over, and the bomb stays in the bag.
        if (player.Brain?.CurrentState is not null)
            player.BombModule?.Throw();
    }
}
