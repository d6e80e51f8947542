namespace MorvaneWorld.Combat;

/// <summary>The distance between a drawing and a pattern in three measures. Smaller is better.</summary>
public readonly record struct Score(float PositionDistance, float CurvatureDistance, float AngleDistance)
{
    /// <summary>Distances from this value on add nothing to the score.</summary>
    private const float Worst = 50f;

    public static Score MaxDistance => new(float.MaxValue, float.MaxValue, float.MaxValue);

    /// <summary>The combined score from 0 to 1; larger is better. Position has four times the weight of each other measure.</summary>
    public float ScoreValue => (4 * Closeness(PositionDistance) + Closeness(CurvatureDistance) + Closeness(AngleDistance)) / 6;

    public static bool operator >(Score a, Score b) => a.ScoreValue > b.ScoreValue;

    public static bool operator <(Score a, Score b) => a.ScoreValue < b.ScoreValue;

    private static float Closeness(float distance) => Math.Clamp(1 - distance / Worst, 0, 1);
}
