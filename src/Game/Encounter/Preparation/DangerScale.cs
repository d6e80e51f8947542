namespace MorvaneWorld.Encounter;

/// <summary>Rates how dangerous a monster is for the player, between the lowest and the highest difficulty of the catalogue.</summary>
public sealed class DangerScale(Catalogues catalogues)
{
    /// <summary>The number of levels above the player that makes a monster as dangerous as the next difficulty.</summary>
    private const float LevelsPerDifficulty = 3;

    private readonly Difficulty[] difficulties = [.. catalogues.Difficulties.Records.OrderBy(Ratio)];

    /// <param name="levelsAbove">How many levels the monster is above the player. Negative if it is below.</param>
    /// <returns>From 0 to 1.</returns>
    public float Rate(Difficulty difficulty, int levelsAbove = 0)
    {
        var shift = levelsAbove / LevelsPerDifficulty / Math.Max(1, difficulties.Length - 1);
        return Math.Clamp(FractionOf(difficulty) + shift, 0f, 1f);
    }

    public Difficulty? FindNearest(float rating) => difficulties.MinBy(known => Math.Abs(FractionOf(known) - rating));

    private static float Ratio(Difficulty difficulty) =>
        difficulty.EnemyAttackCount > 0f ? difficulty.PlayerAttackCount / difficulty.EnemyAttackCount : 0f;

    private float FractionOf(Difficulty difficulty) =>
        difficulties is [var lowest, .., var highest] && Ratio(highest) > Ratio(lowest)
            ? Math.Clamp((Ratio(difficulty) - Ratio(lowest)) / (Ratio(highest) - Ratio(lowest)), 0f, 1f)
            : 0f;
}
