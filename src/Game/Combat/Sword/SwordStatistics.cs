namespace MorvaneWorld.Combat;

/// <summary>What the player did with the sword in one fight, for the server's report and the analytics.</summary>
public sealed class SwordStatistics
{
    public int Parries { get; private set; }

    public int PerfectParries { get; private set; }

    public int Deflects { get; private set; }

    /// <summary>First, perfect-window and late swings.</summary>
    public int StrongAttacks { get; private set; }

    public int FastAttacks { get; private set; }

    /// <summary>Finishers in their window.</summary>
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
