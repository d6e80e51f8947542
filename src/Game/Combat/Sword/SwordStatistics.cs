namespace MorvaneWorld.Combat;

/// <summary>Sword statistics of one fight, for the server and analytics.</summary>
public sealed class SwordStatistics
{
    private int performedParries;
    private int performedPerfectParries;
    private int performedDeflects;
    private int performedStrongAttacks;
    private int performedFastAttacks;
    private int performedCriticalHits;
    private int criticalAttackCount;

    public int GetParriesCount() => performedParries;

    public int GetPerfectParriesCount() => performedPerfectParries;

    public int GetDeflectsCount() => performedDeflects;

    /// <summary>First attacks, attacks in the perfect window and late attacks.</summary>
    public int GetStrongAttacksCount() => performedStrongAttacks;

    public int GetFastAttacksCount() => performedFastAttacks;

    /// <summary>Finishers whose tap was inside the timing window.</summary>
    public int GetPerfectCriticalHitsCount() => performedCriticalHits;

    /// <summary>All finishers.</summary>
    public int GetCriticalAttacksCount() => criticalAttackCount;

    public void IncreaseParriesCounter() => performedParries++;

    public void IncreasePerfectParriesCounter() => performedPerfectParries++;

    public void IncreaseDeflectsCounter() => performedDeflects++;

    public void IncreaseStrongHitCounter() => performedStrongAttacks++;

    public void IncreaseFastHitCounter() => performedFastAttacks++;

    public void IncreasePerfectCriticalHitCounter() => performedCriticalHits++;

    public void IncreaseCriticalHitCount() => criticalAttackCount++;
}
