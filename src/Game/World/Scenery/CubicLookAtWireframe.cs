namespace MorvaneWorld.World;

/// <summary>Arranges points on the lattice of a cube, in layers of nine, with the middle point at this object.</summary>
public sealed class CubicLookAtWireframe(float cubeSize, IReadOnlyList<Transform> points) : Component
{
    private const int Side = 3;

    /// <summary>Distance between neighbouring points.</summary>
    public float CubeSize { get; set; } = cubeSize;

    public void ResizeCube()
    {
        for (var i = 0; i < points.Count; i++)
            points[i].Position = PlaceOf(i);
        if (points.Count == 0)
            return;
        var shift = Transform.Position - points[(points.Count - 1) / 2].Position;
        foreach (var point in points)
            point.Position += shift;
    }

    private Vector3 PlaceOf(int index) =>
        new Vector3(index % Side, index / (Side * Side), -(index / Side % Side)) * CubeSize;
}
