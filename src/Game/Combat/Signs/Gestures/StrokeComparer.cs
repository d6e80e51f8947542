/*
 * Measures how far a drawn stroke is from a pattern's stroke, point by point. The constructor
 * computes the drawn side once, since one stroke is compared with many patterns, directions and
 * start points. CalcScore tries the allowed directions, and for closed patterns each start point,
 * and keeps the best score. Both strokes must be resampled to the same number of points first,
 * because points are paired by index.
 */
namespace MorvaneWorld.Combat;

/// <summary>Compares one normalised stroke of a drawing with strokes of patterns, by position, curvature and direction.</summary>
internal sealed class StrokeComparer
{
    /// <summary>Number of points over which directions are measured. Smooths out jitter.</summary>
    private const int Chord = 10;

    private readonly Vector2[] points;
    private readonly float[] curvatures;
    private readonly float[] angles;

    public StrokeComparer(GestureLine drawn)
    {
        points = [.. drawn.Points];
        curvatures = [.. points.Select((_, i) => CalcCurvature(points, i))];
        angles = [.. points.Select((_, i) => CalcAngle(points, i))];
    }

    public Score CalcScore(GestureLine pattern, bool useDirection)
    {
        // A copy, because it is reversed in place below and the pattern's line may be compared
        // again for another stroke order.
        Vector2[] line = [.. pattern.Points];
        var forwards = CalcListScore(line, pattern.ClosedLine);
        if (useDirection)
            return forwards;
        Array.Reverse(line);
        var backwards = CalcListScore(line, pattern.ClosedLine);
        return forwards > backwards ? forwards : backwards;
    }

    private static float Heading(Vector2 chord) => MathF.Atan2(chord.Y, chord.X) / Rotation.Radians;

    /// <summary>
    /// The turn between the chord before the point and the chord after it. It is 0 where either
    /// chord would leave the line: with 101 points, at 0 to 9 and 91 to 100.
    /// </summary>
    private static float CalcCurvature(ReadOnlySpan<Vector2> line, int i) => i < Chord || i >= line.Length - Chord
        ? 0
        : Angles.Difference(Heading(line[i] - line[i - Chord]), Heading(line[i + Chord] - line[i]));

    /// <summary>
    /// The chord is cut short at the ends instead: point 50 uses points 40 to 60, point 0 uses 0 to
    /// 10.
    /// </summary>
    private static float CalcAngle(ReadOnlySpan<Vector2> line, int i) =>
        Heading(line[Math.Min(i + Chord, line.Length - 1)] - line[Math.Max(i - Chord, 0)]);

    private Score CalcListScore(Vector2[] line, bool isClosed) => isClosed ? CalcCircularListScore(line) : CalcLinearListScore(line);

    /// <summary>Compares a closed stroke from every possible start point.</summary>
    private Score CalcCircularListScore(Vector2[] line)
    {
        // Doubled so that a slice from any start point runs on past the end without wrapping. With
        // 101 points the last slice covers 100 to 201, exactly the end.
        Vector2[] twice = [.. line, .. line];
        var best = Score.MaxDistance;
        for (var shift = 0; shift < line.Length; shift++)
        {
            var score = CalcLinearListScore(twice.AsSpan(shift, line.Length + 1));
            // The first result is taken unconditionally, since a score of 0 would not beat
            // MaxDistance, which also scores 0.
            if (shift == 0 || score > best)
                best = score;
        }

        return best;
    }

    private Score CalcLinearListScore(ReadOnlySpan<Vector2> line) =>
        new(CalcPositionDistance(line), CalcCurvatureDistance(line), CalcAngleDistance(line));

    /// <summary>In diagonals of the unit square, summed over all points.</summary>
    private float CalcPositionDistance(ReadOnlySpan<Vector2> line)
    {
        var distance = 0f;
        for (var i = 0; i < points.Length; i++)
            distance += Vector2.Distance(points[i], line[i]);
        // If each of 101 points is off by 0.1, this gives 10.1 / 1.414 = 7.1, which Score turns
        // into a closeness of 0.86.
        return distance / MathF.Sqrt(2);
    }

    /// <summary>In full turns, summed over all points.</summary>
    private float CalcCurvatureDistance(ReadOnlySpan<Vector2> line)
    {
        var distance = 0f;
        for (var i = 0; i < points.Length; i++)
            distance += MathF.Abs(curvatures[i] - CalcCurvature(line, i));
        return distance / 360;
    }

    /// <summary>In full turns, summed over all points.</summary>
    private float CalcAngleDistance(ReadOnlySpan<Vector2> line)
    {
        var distance = 0f;
        for (var i = 0; i < points.Length; i++)
            distance += MathF.Abs(Angles.Difference(angles[i], CalcAngle(line, i)));
        return distance / 360;
    }
}
