/*
 * Copies the counters that the player's sword, sign and bomb modules hold into one CombatDetails,
 * the type whose counters DefeatReport sums over several fights.
 */
using MorvaneWorld.Combat;
using static MorvaneWorld.Graphs.CombatDetails.Index;

namespace MorvaneWorld.Graphs;

/// <summary>Collects the counters of a fight from the player's modules. Missing modules count as 0.</summary>
public static class CombatDetailsReader
{
    public static CombatDetails Read(PlayerCharacter player, int enemyId, int duration)
    {
        // The fallback covers both a missing module and one whose Statistics are null, so the
        // sword counters below need no null checks.
        var sword = player.GetModule<SwordModule>()?.Statistics ?? new();
        var signs = player.GetModule<SignsModule>();
        // EnemyId is a property, while the names in brackets are CombatDetails.Index values that
        // each select a counter.
        return new()
        {
            EnemyId = enemyId,
            [Duration] = duration,
            [PerfectAttacks] = sword.GetPerfectCriticalHitsCount(),
            [Parries] = sword.GetParriesCount(),
            [Deflects] = sword.GetDeflectsCount(),
            [VorthCasts] = signs?.GetVorthCastsCount() ?? 0,
            [PyrraCasts] = signs?.GetPyrraCastsCount() ?? 0,
            [TesselCasts] = signs?.GetTesselCastsCount() ?? 0,
            [StrongAttacks] = sword.GetStrongAttacksCount(),
            [FastAttacks] = sword.GetFastAttacksCount(),
            [CriticalHits] = sword.GetCriticalAttacksCount(),
            [UsedProperOil] = player.GrantOilXP() ? 1 : 0,
            [PerfectParries] = sword.GetPerfectParriesCount(),
            [BombsUsed] = player.GetModule<Bomb3DModule>()?.GetBombsUsedCount() ?? 0,
        };
    }
}
