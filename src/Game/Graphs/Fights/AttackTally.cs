using MorvaneWorld.Combat;

namespace MorvaneWorld.Graphs;

/// <summary>Counts the monster's attacks that hit the player without a defence. Each hit of a combined attack counts as a fraction.</summary>
public sealed class AttackTally
{
    /// <param name="previous">The count of the previous fight, if the player's health carries over from it.</param>
    public AttackTally(PlayerCharacter player, Enemy enemy, AttackTally? previous)
    {
        Heavy = previous?.Heavy ?? 0;
        Fast = previous?.Fast ?? 0;
        player.HealthModule.OnReceivingUnblockedDamage += (_, _, _, share) =>
        {
            if (enemy.AttackModule.CurrentAttack == AttackType.Heavy)
                Heavy += share;
            else
                Fast += share;
        };
    }

    public float Heavy { get; private set; }

    public float Fast { get; private set; }
}
