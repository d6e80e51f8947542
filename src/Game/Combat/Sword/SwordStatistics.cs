namespace MorvaneWorld.Combat;

/// <summary>Sword statistics of one fight, for the server and analytics.</summary>
public sealed class SwordStatistics
{
    public int Parries { get; private set; }

    public int PerfectParries { get; private set; }

    public int Deflects { get; private set; }

    /// <summary>First attacks, attacks in the perfect window and late attacks.</summary>
    public int StrongAttacks { get; private set; }

    public int FastAttacks { get; private set; }

    /// <summary>Finishers whose tap was inside the timing window.</summary>
    public int PerfectCriticalHits { get; private set; }

    /// <summary>All finishers.</summary>
    public int CriticalAttacks { get; private set; }

    public void IncreaseParriesCounter() => Parries++;

    public void IncreasePerfectParriesCounter() => PerfectParries++;

    public void IncreaseDeflectsCounter() => Deflects++;

    public void IncreaseStrongHitCounter() => StrongAttacks++;

    public void IncreaseFastHitCounter() => FastAttacks++;

    public void IncreasePerfectCriticalHitCounter() => PerfectCriticalHits++;

    public void IncreaseCriticalHitCount() => CriticalAttacks++;
}
