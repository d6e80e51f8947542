namespace MorvaneWorld.Combat;

/// <summary>How far a drawing is from a pattern, by three measures; smaller is better for each.</summary>
public readonly record struct Score(float PositionDistance, float CurvatureDistance, float AngleDistance)
{
    /// <summary>A distance of this much or more adds nothing to the value.</summary>
    private const float Worst = 50f;

    public static Score MaxDistance => new(float.MaxValue, float.MaxValue, float.MaxValue);

    /// <summary>From 0 to 1; larger is better. Position weighs four times as much as each of the others.</summary>
    public float ScoreValue => (4 * Closeness(PositionDistance) + Closeness(CurvatureDistance) + Closeness(AngleDistance)) / 6;

    public static bool operator >(Score a, Score b) => a.ScoreValue > b.ScoreValue;

    public static bool operator <(Score a, Score b) => a.ScoreValue < b.ScoreValue;

    private static float Closeness(float distance) => Math.Clamp(1 - distance / Worst, 0, 1);
}
