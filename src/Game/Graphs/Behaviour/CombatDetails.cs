namespace MorvaneWorld.Graphs;

/// <summary>Statistics of one fight. The order of the counters is part of the protocol shared with the server.</summary>
public sealed class CombatDetails
{
    public enum Index
    {
        /// <summary>In seconds.</summary>
        Duration = 0,
        PerfectAttacks = 1,
        Parries = 2,
        Deflects = 3,
        VorthCasts = 4,
        PyrraCasts = 5,
        TesselCasts = 6,
        StrongAttacks = 7,
        FastAttacks = 8,
        CriticalHits = 9,
        UsedProperOil = 10,
        PerfectParries = 11,
        BombsUsed = 12,

        /// <summary>Number of counters; not an index.</summary>
        RequiredDetailsCount = 13,
    }

    public int[] Details { get; } = new int[(int)Index.RequiredDetailsCount];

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

    private static bool Exists(Index index) => index is >= 0 and < Index.RequiredDetailsCount;
}
