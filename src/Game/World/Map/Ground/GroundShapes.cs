namespace MorvaneWorld.World;

/// <summary>Point-in-polygon tests on the ground, independent of the corners' order.</summary>
public static class GroundShapes
{
    /// <summary>Whether both points are on the same side of the line through a and b.</summary>
    public static bool SameSide(Vector3 p1, Vector3 p2, Vector3 a, Vector3 b) =>
        Vector3.Dot(Vector3.Cross(b - a, p1 - a), Vector3.Cross(b - a, p2 - a)) >= 0;

    public static bool PointInTriangle(Vector3 p, Vector3 a, Vector3 b, Vector3 c) =>
        SameSide(p, a, b, c) && SameSide(p, b, a, c) && SameSide(p, c, a, b);

    /// <summary>Corners are given row by row, like those of a viewport.</summary>
    public static bool IsInQuad(Vector3 p, Vector3 a, Vector3 b, Vector3 c, Vector3 d) =>
        PointInTriangle(p, a, b, c) || PointInTriangle(p, b, c, d);
}
