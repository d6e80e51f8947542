using MorvaneWorld.Combat;
using static MorvaneWorld.Graphs.CombatDetails.Index;

namespace MorvaneWorld.Graphs;

/// <summary>Collects the counters of a fight from the player's modules. Missing modules count as 0.</summary>
public static class CombatDetailsReader
{
    public static CombatDetails Read(PlayerCharacter player, int enemyId, int duration)
    {
        var sword = player.GetModule<SwordModule>()?.Statistics ?? new();
        var signs = player.GetModule<SignsModule>();
        return new()
        {
            EnemyId = enemyId,
            [Duration] = duration,
            [PerfectAttacks] = sword.PerfectCriticalHits,
            [Parries] = sword.Parries,
            [Deflects] = sword.Deflects,
            [VorthCasts] = signs?.VorthCasts ?? 0,
            [PyrraCasts] = signs?.PyrraCasts ?? 0,
            [TesselCasts] = signs?.TesselCasts ?? 0,
            [StrongAttacks] = sword.StrongAttacks,
            [FastAttacks] = sword.FastAttacks,
            [CriticalHits] = sword.CriticalAttacks,
            [UsedProperOil] = player.GrantOilXP() ? 1 : 0,
            [PerfectParries] = sword.PerfectParries,
            [BombsUsed] = player.GetModule<Bomb3DModule>()?.BombsUsed ?? 0,
        };
    }
}
