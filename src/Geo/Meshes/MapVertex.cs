using System.Runtime.InteropServices;

namespace MorvaneWorld.Geo;

/// <summary>A vertex: X east, Y up, Z north, in metres. 36 bytes without padding, as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct MapVertex(Vector3 position, Vector3 normal, Vector2 uv, uint color)
{
    public Vector3 Position = position;
    public Vector3 Normal = normal;
    public Vector2 Uv = uv;

    /// <summary>Red, green, blue, alpha from the lowest byte on.</summary>
    public uint Color = color;
}

/// <summary>Triangles, three indices each, clockwise seen from their front.</summary>
public sealed record MapMesh(MapVertex[] Vertices, int[] Indices)
{
    /// <summary>For houses, one entry per vertex, see <see cref="MapMeshBuilder.Lot"/>.</summary>
    public Vector4[] Lots { get; init; } = [];

    public bool IsEmpty => Indices.Length == 0;
}
