namespace MorvaneWorld.Combat;

/// <summary>Normalises drawings for comparison: closes strokes, scales to the unit square and resamples at equal distances.</summary>
public static class GestureNormalizer
{
    /// <summary>Number of segments per resampled stroke. A stroke has one more point.</summary>
    public const int DETAIL = 100;

    public static GestureData NormalizeData(GestureData data, bool normalizeScale)
    {
        data = NormalizeClosedLines(data);
        return Map(normalizeScale ? NormalizeScale(data) : data, line => NormalizeDistribution(line.Points, DETAIL));
    }

    /// <summary>Returns the bounding box. Its size is negative when there are no points.</summary>
    public static (Vector2 Min, Vector2 Max) CalcRect(IEnumerable<Vector2> points)
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        foreach (var point in points)
        {
            min = Vector2.Min(min, point);
            max = Vector2.Max(max, point);
        }

        return (min, max);
    }

    private static GestureData NormalizeClosedLines(GestureData data) =>
        Map(data, line => line.ClosedLine ? [.. line.Points, Vector2.Lerp(line.Points[^1], line.Points[0], 0.99f)] : line.Points);

    /// <summary>Scales the longer side to 0 to 1 and centres the shorter one. The aspect ratio is kept.</summary>
    private static GestureData NormalizeScale(GestureData data)
    {
        var (min, max) = CalcRect(data.Lines.SelectMany(line => line.Points));
        var side = MathF.Max(max.X - min.X, max.Y - min.Y);
        var corner = (min + max - new Vector2(side)) / 2;
        return Map(data, line => [.. line.Points.Select(point => side > 0 ? (point - corner) / side : Vector2.Zero)]);
    }

    private static Vector2[] NormalizeDistribution(IReadOnlyList<Vector2> points, int steps)
    {
        var lengths = new float[points.Count];
        for (var i = 1; i < points.Count; i++)
            lengths[i] = lengths[i - 1] + Vector2.Distance(points[i - 1], points[i]);

        var resampled = new Vector2[steps + 1];
        if (lengths[^1] <= 0)
        {
            Array.Fill(resampled, points[0]);
            return resampled;
        }

        for (int i = 0, segment = 0; i <= steps; i++)
        {
            var along = lengths[^1] * i / steps;
            while (segment < points.Count - 2 && lengths[segment + 1] < along)
                segment++;
            var length = lengths[segment + 1] - lengths[segment];
            resampled[i] = Vector2.Lerp(points[segment], points[segment + 1], length > 0 ? (along - lengths[segment]) / length : 0);
        }

        return resampled;
    }

    private static GestureData Map(GestureData data, Func<GestureLine, IReadOnlyList<Vector2>> points) =>
        new([.. data.Lines.Select(line => line with { Points = points(line) })]);
}
