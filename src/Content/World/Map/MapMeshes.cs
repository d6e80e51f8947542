using System.Runtime.InteropServices;
using MorvaneWorld.Geo;

namespace MorvaneWorld.Content.World;

/// <summary>Meshes of the map that are not generated from map data.</summary>
internal static class MapMeshes
{
    /// <summary>A flat square around the origin, facing up.</summary>
    /// <param name="cells">Number of cells along each side, for shaders that calculate something per vertex.</param>
    public static Mesh Plane(float size, int cells = 1)
    {
        var builder = new MeshBuilder();
        for (var x = 0; x <= cells; x++)
            for (var z = 0; z <= cells; z++)
            {
                var share = new Vector2(x, z) / cells;
                var corner = builder.Add(new((share.X - 0.5f) * size, 0, (share.Y - 0.5f) * size), Vector3.UnitY, share);
                if (x == cells || z == cells)
                    continue;
                builder.Triangle(corner, corner + 1, corner + cells + 2);
                builder.Triangle(corner, corner + cells + 2, corner + cells + 1);
            }

        return builder.Build("Plane");
    }

    /// <summary>Both kinds of vertex have the same layout.</summary>
    /// <param name="plainer">See <see cref="Mesh.Plainer"/>.</param>
    public static Mesh From(string name, MapMesh made, Mesh? plainer = null) =>
        new(name, MemoryMarshal.Cast<MapVertex, Vertex>(made.Vertices).ToArray(), made.Indices) { Plainer = plainer };

    /// <summary>
    /// Blades of grass on a square slightly larger than the patches' grid. Uv is the position of each blade's root, in patch widths.
    /// </summary>
    public static Mesh GrassPatch(int strands, float width, float patchSize, float spacing)
    {
        var chance = new Random(strands);
        var vertices = new List<Vertex>();
        var indices = new List<int>();
        var reach = spacing / patchSize;
        for (var i = 0; i < strands; i++)
        {
            var foot = new Vector2(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f) * reach;
            var color = (Color.White * (0.82f + chance.NextSingle() * 0.36f)).ToBytes();
            for (var blade = 0; blade < 2; blade++)
            {
                var (sin, cos) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
                var side = new Vector3(cos, 0, sin) * (width * (0.7f + chance.NextSingle() * 0.6f) / patchSize);
                var tip = new Vector3(sin * 0.35f, 0.7f + chance.NextSingle() * 0.8f, cos * 0.35f) / patchSize;
                var at = new Vector3(foot.X, 0, foot.Y);
                var first = vertices.Count;
                vertices.Add(new(at - side, Vector3.UnitY, foot, color));
                vertices.Add(new(at + tip, Vector3.UnitY, foot, color));
                vertices.Add(new(at + side, Vector3.UnitY, foot, color));
                indices.AddRange([first, first + 1, first + 2]);
            }
        }

        return new Mesh($"Grass of {strands}", [.. vertices], [.. indices]);
    }

    /// <summary>Flat rings around the origin, defined by radii with their alpha. Uv.x is the radius.</summary>
    public static Mesh Ring(params (float Radius, float Alpha)[] steps)
    {
        var sides = Math.Clamp((int)(steps[^1].Radius * 10), 14, 128);
        const float height = 0.25f;
        var builder = new MeshBuilder();
        for (var side = 0; side <= sides; side++)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
            foreach (var (radius, alpha) in steps)
            {
                builder.Color = Color.White.WithAlpha(alpha);
                builder.Add(new(sin * radius, height, cos * radius), Vector3.UnitY, new(radius, 0));
            }
        }

        for (var side = 0; side < sides; side++)
        {
            for (var step = 0; step + 1 < steps.Length; step++)
            {
                var first = side * steps.Length + step;
                builder.Triangle(first, first + 1, first + 1 + steps.Length);
                builder.Triangle(first, first + 1 + steps.Length, first + steps.Length);
            }
        }

        return builder.Build("Ring");
    }
}
