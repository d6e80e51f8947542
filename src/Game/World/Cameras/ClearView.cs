namespace MorvaneWorld.World;

/// <summary>Finds a camera position from which a figure on the map is not hidden by houses, trees or lanterns.</summary>
public static class ClearView
{
    private const int Samples = 16;

    /// <summary>Angles around the figure in degrees, in order of preference.</summary>
    private static readonly float[] Turns = [0, -30, 30, -60, -90, 60, 90, -120, 120, 180];

    /// <summary>Returns the rotation of the offset around the figure that gives the camera position with the least occlusion.</summary>
    /// <param name="topAt">Returns the height of the highest object at a point.</param>
    public static Quaternion FindTurn(Bounds figure, Vector3 offset, Func<Vector3, float> topAt)
    {
        var knees = figure.Center - Vector3.UnitY * figure.Size.Y / 4;
        return Turns
            .Select(degrees => Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(degrees)))
            .MinBy(turn => Enumerable.Range(1, Samples)
                .Select(step => Vector3.Lerp(knees, figure.Center + Vector3.Transform(offset, turn), (float)step / Samples))
                .Sum(point => MathF.Max(0, topAt(point) - point.Y)));
    }
}
