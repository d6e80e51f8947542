/*
 * Collects the counters of a fight in an array whose positions are the numeric values of the
 * protocol's Counter enum. Code reads and writes them through the indexer, while Details exposes
 * the array itself.
 */
using MorvaneWorld.Protocol.Contracts;

namespace MorvaneWorld.Graphs;

/// <summary>Statistics of one fight, as they are sent to the server.</summary>
public sealed class CombatDetails
{
    public enum Index
    {
        /// <summary>In seconds.</summary>
        Duration = (int)Counter.Duration,
        PerfectAttacks = (int)Counter.PerfectAttacks,
        Parries = (int)Counter.Parries,
        Deflects = (int)Counter.Deflects,
        VorthCasts = (int)Counter.VorthCasts,
        PyrraCasts = (int)Counter.PyrraCasts,
        TesselCasts = (int)Counter.TesselCasts,
        StrongAttacks = (int)Counter.StrongAttacks,
        FastAttacks = (int)Counter.FastAttacks,
        CriticalHits = (int)Counter.CriticalHits,
        UsedProperOil = (int)Counter.UsedProperOil,
        PerfectParries = (int)Counter.PerfectParries,
        BombsUsed = (int)Counter.BombsUsed,

        /// <summary>Number of counters; not an index.</summary>
        RequiredDetailsCount = 13,
    }

    /// <summary>
    /// Counters start at 0. Writes made directly to this array bypass the indexer's range check.
    /// </summary>
    public int[] Details { get; } = new int[(int)Index.RequiredDetailsCount];

    /// <summary>
    /// Stays -1 until an enemy is set.
    /// </summary>
    public int EnemyId { get; set; } = -1;

    /// <summary>Invalid indices read 0 and ignore writes.</summary>
    public int this[Index index]
    {
        get => Exists(index) ? Details[(int)index] : 0;
        set
        {
            if (Exists(index))
                Details[(int)index] = value;
        }
    }

    /// <summary>
    /// Accepts 0 to 12. RequiredDetailsCount, 13, is rejected, so reading it gives 0.
    /// </summary>
    private static bool Exists(Index index) => index is >= 0 and < Index.RequiredDetailsCount;
}
