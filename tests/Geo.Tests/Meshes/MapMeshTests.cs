/*
 * Checks the triangles made for roads, houses, trees and whole tiles. Each test runs a mesher,
 * takes the mesh and compares it with the plan it was made from. AssertFacesAgreeWithNormals
 * checks the direction of the triangles, and IsCovered looks at a mesh from above, to find gaps or
 * surplus area. In meshes Y is the height, so the X and Y of a plan become X and Z.
 */
namespace MorvaneWorld.Tests.Geo;

public class MapMeshTests
{
    private static readonly Vector2[] Rectangle = [new(0, 0), new(12, 0), new(12, 8), new(0, 8)];

    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    [InlineData(80)]
    [InlineData(150)]
    [InlineData(-60)]
    [InlineData(-135)]
    public void Road_has_its_full_width_at_every_bend(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        // The bend point occurs twice, so the mesher also has to cope with a segment of no length.
        Vector2[] line = [new(0, 0), new(40, 0), new(40, 0), new Vector2(40, 0) + new Vector2(cos, sin) * 40];
        var builder = new MapMeshBuilder();
        RoadMesher.Add(builder, line, 8);
        var mesh = builder.Take();
        AssertFacesAgreeWithNormals(mesh);

        for (var i = 0; i < 400; i++)
        {
            // A grid of 20 by 20 spots, 5 metres apart, from (-8,-50) to (87,45).
            var spot = new Vector2(i % 20 * 5 - 8, i / 20 * 5 - 50);
            var distance = MapChecks.Distance(line, [spot]);
            // Half the width is 4 metres. Spots between 3.6 and 6.1 metres are left open, because
            // the edge and the outer corner of a bend lie there.
            if (distance < 3.6f)
                Assert.True(IsCovered(mesh, spot), $"{spot}");
            if (distance > 6.1f)
                Assert.False(IsCovered(mesh, spot), $"{spot}");
        }
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(45, 64)]
    [InlineData(-45, 192)]
    [InlineData(180, 0)]
    [InlineData(270, 128)]
    public void Lot_is_aligned_with_a_long_block_at_any_rotation(float degrees, int direction)
    {
        // Rotates around the origin first and moves afterwards, so the centre of the block is at
        // (30,-20) for every angle.
        var placed = Matrix3x2.CreateRotation(float.DegreesToRadians(degrees)) * Matrix3x2.CreateTranslation(30, -20);
        Vector2[] block = [new(-50, -6), new(50, -6), new(50, 6), new(-50, 6)];

        var lot = HouseLot.Of([.. block.Select(corner => Vector2.Transform(corner, placed))], 9).Packed;

        Assert.InRange(Vector2.Distance(new(30, -20), new(lot.X, lot.Y)), 0, 0.01f);
        // Z packs three whole numbers: bits 0 to 7, bits 8 to 15, and the direction above them.
        // The direction divides half a turn into 256 steps, as a block looks the same after 180
        // degrees: 45 gives 64, -45 equals 135 and gives 192, and 270 equals 90 and gives 128.
        Assert.Equal((14, 44, direction), ((int)lot.Z & 255, (int)lot.Z >> 8 & 255, (int)lot.Z >> 16));
    }

    /// <summary>
    /// Includes an outline in the opposite direction, an L shape and a block with a courtyard, so
    /// the result may not depend on the order of the corners or on a convex plan.
    /// </summary>
    public static TheoryData<RoofKind, Vector2[], Vector2[][]> Houses => new()
    {
        { RoofKind.Gabled, Rectangle, [] },
        { RoofKind.Hipped, Rectangle, [] },
        { RoofKind.Spire, Rectangle, [] },
        { RoofKind.Flat, Rectangle, [] },
        { RoofKind.Flat, [.. Rectangle.Reverse()], [] },
        { RoofKind.Gabled, [new(0, 0), new(20, 0), new(20, 8), new(8, 8), new(8, 20), new(0, 20)], [] },
        { RoofKind.Flat, [new(0, 0), new(40, 0), new(40, 40), new(0, 40)], [[new(10, 10), new(10, 30), new(30, 30), new(30, 10)]] },
    };

    [Theory]
    [MemberData(nameof(Houses))]
    public void House_has_a_complete_roof_and_walls_facing_outwards(RoofKind roof, Vector2[] outline, Vector2[][] holes)
    {
        var walls = new MapMeshBuilder();
        var roofs = new MapMeshBuilder();
        var house = new House(1, new(outline, holes), 6, roof);
        HouseMesher.Add(walls, roofs, house);
        var wallMesh = walls.Take();
        var roofMesh = roofs.Take();
        AssertFacesAgreeWithNormals(wallMesh);
        AssertFacesAgreeWithNormals(roofMesh);

        // A step away from a wall leads out of the house, a step in the opposite direction into it.
        for (var i = 0; i < wallMesh.Indices.Length; i += 3)
        {
            var vertex = wallMesh.Vertices[wallMesh.Indices[i]];
            var middle = (vertex.Position + wallMesh.Vertices[wallMesh.Indices[i + 1]].Position + wallMesh.Vertices[wallMesh.Indices[i + 2]].Position) / 3;
            var at = new Vector2(middle.X, middle.Z);
            // A tenth of a metre along the normal, seen from above. It is short enough to stay
            // beside the wall that it starts from.
            var out1 = new Vector2(vertex.Normal.X, vertex.Normal.Z) * 0.1f;

            // Chimneys, dormers and skylights are on the roof, regardless of their orientation.
            if (vertex.Position.Y > house.Height + 0.1f || house.Roof == RoofKind.Flat && middle.Y > house.Height)
            {
                // These parts have no inside to step into, so they only have to stand above the
                // house's plan.
                Assert.True(IsIn(at));
                continue;
            }

            Assert.False(IsIn(at + out1));
            Assert.True(IsIn(at - out1));
        }

        // Samples every 1.7 metres over 40 by 40 metres, the size of the largest plan. Spots
        // outside the house or in its courtyard are skipped.
        for (var x = 0.53f; x < 40; x += 1.7f)
            for (var y = 0.5f; y < 40; y += 1.7f)
                if (IsIn(new(x, y)))
                    Assert.True(IsCovered(roofMesh, new(x, y)), $"{x} {y}");

        bool IsIn(Vector2 p) => MapChecks.Inside(outline, p) && !holes.Any(h => MapChecks.Inside(h, p));
    }

    [Theory]
    [InlineData(TreeKind.Broadleaf)]
    [InlineData(TreeKind.Conifer)]
    [InlineData(TreeKind.Poplar)]
    public void Tree_mesh_is_one_metre_high_and_simpler_for_distant_trees(TreeKind kind)
    {
        var near = TreeMesher.Make(kind);
        var far = TreeMesher.Make(kind, TreeDetail.Distant);
        // Tree normals may lean further from their faces: a cosine of 0.2 allows about 78 degrees,
        // the usual 0.6 about 53.
        Assert.All([near, far], mesh => AssertFacesAgreeWithNormals(mesh, least: 0.2f));
        Assert.All([near, far], mesh => Assert.Equal(1, mesh.Vertices.Max(v => v.Position.Y), 0.03f));
        Assert.Equal(0, near.Vertices.Min(v => v.Position.Y));
        // The distant tree must have less than a third of the triangles.
        Assert.True(far.Indices.Length * 3 < near.Indices.Length);
    }

    [Fact]
    public void Tile_is_meshed_completely_in_small_pieces()
    {
        // The place is just before 180 degrees of longitude, where coordinates jump to the
        // negative side.
        var tile = new GeneratedTown(3).Load(S2CellId.FromLatLng(S2LatLng.FromDegrees(-17.5, 179.9999)));
        var pieces = new TileMesher().Mesh(tile).ToList();
        Assert.All(pieces, p => Assert.InRange(p.Mesh.Vertices.Length, 3, 12_000));
        Assert.All(pieces, p => AssertFacesAgreeWithNormals(p.Mesh));
        // Only the tile's usages are made distinct, not those of the pieces, so each usage must
        // have exactly one road piece.
        Assert.Equal(tile.Roads.Select(r => r.Usage).Distinct().Order(), pieces.Where(p => p.Surface == Surface.Road).Select(p => p.Usage).Order());
        Assert.Contains(pieces, p => p.Surface == Surface.Wall);
        Assert.Contains(pieces, p => p.Surface == Surface.Roof);

        // A width of 0 leaves a road out of the mesh.
        var withoutLanes = new TileMesher { WidthOf = r => r.Usage == RoadUsage.LocalRoad ? 0 : r.Width }.Mesh(tile);
        Assert.DoesNotContain(withoutLanes, p => p.Surface == Surface.Road && p.Usage == RoadUsage.LocalRoad);
    }

    /// <summary>Clockwise seen from the front, because the coordinate system is left-handed.</summary>
    private static void AssertFacesAgreeWithNormals(MapMesh mesh, float least = 0.6f)
    {
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var a = mesh.Vertices[mesh.Indices[i]];
            var b = mesh.Vertices[mesh.Indices[i + 1]];
            var c = mesh.Vertices[mesh.Indices[i + 2]];
            var face = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
            // Comes before the comparison below, because a length that is not a number would fail
            // that condition and the triangle would be skipped unnoticed.
            Assert.True(float.IsFinite(a.Normal.Length()) && float.IsFinite(face.Length()));
            // The length of the cross product is twice the area. The direction of tiny triangles
            // is mostly rounding error, so they are not judged.
            if (face.Length() > 0.01f)
                Assert.True(Vector3.Dot(Vector3.Normalize(face), a.Normal) > least, $"{a.Position} {b.Position} {c.Position} {a.Normal}");
        }
    }

    /// <summary>
    /// Drops the height and tests each triangle on the ground plane, so it does not matter how high
    /// a surface lies or which way it faces.
    /// </summary>
    private static bool IsCovered(MapMesh mesh, Vector2 spot)
    {
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var triangle = new Vector2[3];
            for (var k = 0; k < 3; k++)
                triangle[k] = new(mesh.Vertices[mesh.Indices[i + k]].Position.X, mesh.Vertices[mesh.Indices[i + k]].Position.Z);
            if (MapChecks.Inside(triangle, spot))
                return true;
        }

        return false;
    }
}
