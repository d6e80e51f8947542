namespace MorvaneWorld.World;

/// <summary>Finds a side from which neither houses nor trees and lanterns hide a figure on the map.</summary>
public static class ClearView
{
    private const int Samples = 16;

    /// <summary>Degrees around the figure, the preferred ones first.</summary>
    private static readonly float[] Turns = [0, -30, 30, -60, -90, 60, 90, -120, 120, 180];

    /// <summary>The least hidden of the eye positions that turning the offset around the figure gives.</summary>
    /// <param name="topAt">Height of the highest thing over a point.</param>
    public static Vector3 FindEye(Bounds figure, Vector3 offset, Func<Vector3, float> topAt)
    {
        var knees = figure.Center - Vector3.UnitY * figure.Size.Y / 4;
        return Turns
            .Select(turn =>
                figure.Center + Vector3.Transform(offset, Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(turn))))
            .MinBy(eye => Enumerable.Range(1, Samples)
                .Select(step => Vector3.Lerp(knees, eye, (float)step / Samples))
                .Sum(point => MathF.Max(0, topAt(point) - point.Y)));
    }
}
