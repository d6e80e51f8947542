using MorvaneWorld.Combat;
using static MorvaneWorld.Graphs.CombatDetails.Index;

namespace MorvaneWorld.Graphs;

/// <summary>Collects the counters of a fight from the player's modules. A module that the player lacks counts 0.</summary>
internal static class CombatDetailsReader
{
    public static CombatDetails Read(PlayerCharacter player, int enemyId, int duration)
    {
        return new()
        {
            EnemyId = enemyId,
            [Duration] = duration,
            [UsedProperOil] = player.GrantOilXP() ? 1 : 0,
        };
    }
}
