namespace MorvaneWorld.Geo;

/// <summary>Builds flat meshes for areas. Texture coordinates are in metres.</summary>
public static class AreaMesher
{
    public static void Add(MapMeshBuilder mesh, Polygon polygon, float height = 0)
    {
        var triangles = new List<int>();
        Triangulation.Triangulate(polygon, triangles);
        if (triangles.Count == 0)
            return;

        var first = mesh.VertexCount;
        AddPoints(polygon.Outline);
        foreach (var hole in polygon.Holes)
            AddPoints(hole);

        // Reverses the order, because triangles of the mesh are clockwise seen from above.
        for (var i = 0; i < triangles.Count; i += 3)
            mesh.Triangle(first + triangles[i], first + triangles[i + 2], first + triangles[i + 1]);

        void AddPoints(Vector2[] points)
        {
            foreach (var p in points)
                mesh.Add(new(p.X, height, p.Y), Vector3.UnitY, p);
        }
    }
}
