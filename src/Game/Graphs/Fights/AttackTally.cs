using MorvaneWorld.Combat;

namespace MorvaneWorld.Graphs;

/// <summary>Counts the monster's attacks that hit the player without a defence. Each hit of a combined attack counts as a fraction.</summary>
public sealed class AttackTally
{
    public AttackTally(PlayerCharacter player, Enemy enemy) =>
        player.HealthModule.OnReceivingUnblockedDamage += (_, _, _, share) =>
        {
            if (enemy.AttackModule.CurrentAttack == AttackType.Heavy)
                Heavy += share;
            else
                Fast += share;
        };

    public float Heavy { get; private set; }

    public float Fast { get; private set; }
}
