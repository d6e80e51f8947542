namespace MorvaneWorld.Data;

/// <summary>Fallback statistics for monsters without difficulty data, for beginners and for advanced players.</summary>
public sealed record DefaultMonsterDifficulties(
    MonsterStrength Plain, MonsterStrength Seasoned, MonsterStrength Expert, MonsterStrength Master)
{
    public int RecommendPotionCount { get; init; } = 1;

    public int RecommendOilCount { get; init; } = 1;

    public int Level { get; init; } = 1;

    public MonsterStrength For(MorvaneRankType rank) => rank switch
    {
        MorvaneRankType.Seasoned => Seasoned,
        MorvaneRankType.Expert => Expert,
        MorvaneRankType.Master or MorvaneRankType.Legend => Master,
        _ => Plain,
    };
}

/// <summary>The last two values are the minimum and maximum seconds between attacks.</summary>
public sealed record MonsterStrength(int Health, int Defense, int Attack, float MinAttackCooldown, float MaxAttackCooldown);
