/*
 * Turns a fixture kind into a small model, assembled from blocks, triangles and the foliage shapes
 * of TreeMesher. Make hands the groves over to GroveMesher; for the other kinds it fills one new
 * builder, which its local functions share, and returns what was collected. X is east, Y is up and
 * Z is north. A shape takes the colour that the builder has at that moment, so the colour must be
 * assigned before the shape is added. Two further methods make bushes for a near and a distant
 * view.
 */
namespace MorvaneWorld.Geo;

/// <summary>
/// Builds a mesh for each kind of fixture, standing on the origin and facing north. Fixtures are slightly larger than in reality. A vertex
/// alpha of 0 marks glass that is lit at night, an alpha of one half cloth that is tinted per instance.
/// </summary>
public static class FixtureMesher
{
    private static readonly uint Iron = HousePaint.Paint(0x34323A);
    private static readonly uint Glass = HousePaint.Paint(0xF0DCA8, alpha: 0);
    private static readonly uint Oak = HousePaint.Paint(0x74502F);
    private static readonly uint Planks = HousePaint.Paint(0xB08A58);
    private static readonly uint Linen = HousePaint.Paint(0xEEE2C6);
    private static readonly uint Dyed = HousePaint.Paint(0xFFFFFF, alpha: 0x80);
    private static readonly (uint Low, uint High) Straw = (HousePaint.Paint(0xA8843C), HousePaint.Paint(0xE2C470));
    private static readonly (uint Low, uint High) Rushes = (HousePaint.Paint(0x4E6234, alpha: 0), HousePaint.Paint(0xB4A860, alpha: 0));
    private static readonly (uint Low, uint High) Leaves = (HousePaint.Paint(0x36562E), HousePaint.Paint(0x7E9E4E));

    /// <summary>A bush beside the player. There are too many to draw all of them like this.</summary>
    public static MapMesh MakeNearBush()
    {
        // The clumps stand almost where AddBush puts its leaves, so a bush keeps roughly the same
        // outline when another of its meshes is drawn.
        var mesh = new MapMeshBuilder();
        TreeMesher.AddClump(mesh, new(-0.55f, 0.75f, 0.1f), new(1.05f, 1.05f, 1.05f), 7, Leaves);
        TreeMesher.AddClump(mesh, new(0.7f, 0.5f, 0.35f), new(0.9f, 0.85f, 0.9f), 7, Leaves);
        TreeMesher.AddClump(mesh, new(0.2f, 0.45f, -0.7f), new(0.85f, 0.8f, 0.85f), 7, Leaves);
        return mesh.Take();
    }

    /// <summary>A bush of a few pixels.</summary>
    public static MapMesh MakeSmallBush()
    {
        var mesh = new MapMeshBuilder();
        AddBush(mesh, isRound: true);
        return mesh.Take();
    }

    public static MapMesh Make(FixtureKind kind)
    {
        // Groves come back as finished meshes and need no builder. A new kind needs a branch here
        // or a case below, otherwise nothing is added for it.
        if (kind is FixtureKind.ConiferGrove or FixtureKind.BroadleafGrove)
            return GroveMesher.Make(kind == FixtureKind.ConiferGrove ? TreeKind.Conifer : TreeKind.Broadleaf);
        var mesh = new MapMeshBuilder();
        // Blocks: colour, east, north, half width, half depth, bottom, top, and width of the top relative to the bottom.
        switch (kind)
        {
            case FixtureKind.Lantern:
                // The OR sets the highest byte, so the stone has full alpha whatever its colour
                // contains. The four parts are stacked without gaps: each begins where the one
                // before it ends, at 0.6, 4.2 and 5.2.
                Block(HousePaint.Stone | 0xFF000000, 0, 0, 0.4f, 0.4f, 0, 0.6f, 0.7f);
                Block(Iron, 0, 0, 0.14f, 0.14f, 0.6f, 4.2f);
                // A taper above 1 widens the glass upwards, from a half width of 0.3 to 0.48. The
                // roof on it has a taper of 0 and ends in a point.
                Block(Glass, 0, 0, 0.3f, 0.3f, 4.2f, 5.2f, 1.6f);
                Block(Iron, 0, 0, 0.56f, 0.56f, 5.2f, 5.8f, 0);
                break;
            case FixtureKind.Bush:
                AddBush(mesh, isRound: false);
                break;
            case FixtureKind.Barrels:
                TreeMesher.AddCrown(mesh, new(-0.7f, 0.7f, 0), new(0.62f, 0.9f, 0.62f), TreeDetail.Distant, (Oak, Planks));
                Block(Planks, 0.6f, 0, 0.6f, 0.55f, 0, 1.1f);
                Block(Oak, 0.7f, 0, 0.4f, 0.4f, 1.1f, 1.8f);
                break;
            case FixtureKind.Stall:
                Block(Oak, 0, 0, 1.9f, 1.1f, 0, 1.1f);
                Block(Straw.High, -0.9f, 0.3f, 0.7f, 0.6f, 1.1f, 1.5f, 0.7f);
                Block(Leaves.High, 0.9f, 0.3f, 0.7f, 0.6f, 1.1f, 1.5f, 0.7f);
                Block(Oak, -2, 0, 0.1f, 0.1f, 0, 3.6f);
                Block(Oak, 2, 0, 0.1f, 0.1f, 0, 3.6f);
                // Five stripes of 0.9 reach from −2.25 to 2.25, slightly beyond the posts at −2
                // and 2. The even ones are tinted per instance, which gives three dyed stripes and
                // two of linen.
                for (var stripe = 0; stripe < 5; stripe++)
                    Awning(stripe % 2 == 0 ? Dyed : Linen, -2.25f + stripe * 0.9f, -1.35f + stripe * 0.9f);
                break;
            case FixtureKind.Haystack:
                TreeMesher.AddCrown(mesh, new(0, 0.7f, 0), new(1.9f, 2.7f, 1.9f), TreeDetail.Whole, Straw);
                Block(Oak, 0, 0, 0.08f, 0.08f, 3, 4.3f);
                break;
            case FixtureKind.Boat:
                Hull();
                Block(Oak, 0, 0.6f, 0.1f, 0.1f, 0, 7);
                mesh.Color = Linen;
                // The free corners of both sails are shifted east, by 1.1 and 0.6. In the plane of
                // the mast, the sails would be invisible from straight ahead or behind.
                mesh.Triangle(new(0, 1.2f, 0.5f), new(0, 6.8f, 0.5f), new(1.1f, 1.3f, -3.2f), default, default, default);
                mesh.Color = Dyed;
                mesh.Triangle(new(0, 0.7f, 3.8f), new(0, 6.2f, 0.7f), new(0.6f, 1.1f, 0.9f), default, default, default);
                break;
            case FixtureKind.Reeds:
                // Steps of 2.4 radians, nearly the golden angle, spread the blades evenly around
                // the origin. Distances repeat after four blades and heights after three, so no
                // two of the nine share both. Blade 5 stands 0.25 + 1 × 0.36 = 0.61 away and is
                // 1.5 + 2 × 0.55 = 2.6 high.
                for (var blade = 0; blade < 9; blade++)
                    Blade(blade * 2.4f, 0.25f + blade % 4 * 0.36f, 1.5f + blade % 3 * 0.55f);
                break;
        }

        return mesh.Take();

        void Blade(float angle, float distance, float height)
        {
            var (sin, cos) = MathF.SinCos(angle);
            var foot = new Vector3(cos, 0, sin) * distance;
            // Perpendicular to the direction from the origin, so the flat side of the blade faces
            // outwards.
            var side = new Vector3(-sin, 0, cos) * 0.28f;
            mesh.Color = Rushes.Low;
            var first = mesh.Add(foot - side, Vector3.UnitY, default);
            mesh.Add(foot + side, Vector3.UnitY, default);
            mesh.Color = Rushes.High;
            // The tip is 30% farther out than the foot, so the blades lean apart. Its lighter
            // colour blends into that of the foot.
            mesh.Add(foot * 1.3f + Vector3.UnitY * height, Vector3.UnitY, default);
            mesh.Triangle(first, first + 1, first + 2);
        }

        void Block(uint paint, float east, float north, float halfWidth, float halfDepth, float low, float high, float taper = 1)
        {
            mesh.Color = paint;
            mesh.Block(new(east, north), Vector2.UnitX, new(halfWidth, halfDepth), low, high, taper);
        }

        void Awning(uint paint, float west, float east)
        {
            mesh.Color = paint;
            mesh.Quad(new(west, 2.7f, -1.7f), new(west, 3.7f, 0), new(east, 3.7f, 0), new(east, 2.7f, -1.7f), default, default);
            mesh.Quad(new(east, 2.7f, 1.7f), new(east, 3.7f, 0), new(west, 3.7f, 0), new(west, 2.7f, 1.7f), default, default);
        }

        void Hull()
        {
            // Starts at the bow and runs clockwise seen from above. The faces below depend on this
            // order; reversed, they would point inwards.
            Vector3[] rim = [new(0, 0.7f, 4.2f), new(1.3f, 0.3f, 1.6f), new(1.4f, 0.25f, -1.2f), new(0.8f, 0.45f, -3.5f),
                new(-0.8f, 0.45f, -3.5f), new(-1.4f, 0.25f, -1.2f), new(-1.3f, 0.3f, 1.6f)];
            for (var i = 0; i < rim.Length; i++)
            {
                var a = rim[i];
                var b = rim[(i + 1) % rim.Length];
                mesh.Color = Oak;
                // The lower edge is the rim drawn in to 70% and sunk to 1 below the origin, so the
                // sides continue under the water.
                mesh.Quad((b * 0.7f) with { Y = -1 }, b, a, (a * 0.7f) with { Y = -1 }, default, default);
                mesh.Color = Planks;
                // The planks form a fan around a point lower than the rim, which makes the boat
                // look hollow.
                mesh.Triangle(new(0, -0.1f, 0), a, b, default, default, default);
            }
        }
    }

    private static void AddBush(MapMeshBuilder mesh, bool isRound)
    {
        TreeMesher.AddLeaves(mesh, new(-0.55f, 1, 0.1f), new(1.2f, 0.85f, 1.2f), 5, Leaves, isRound: isRound);
        TreeMesher.AddLeaves(mesh, new(0.75f, 0.7f, 0.35f), new(1, 0.7f, 1), 5, Leaves, isRound: isRound);
        TreeMesher.AddLeaves(mesh, new(0.2f, 0.62f, -0.75f), new(0.95f, 0.65f, 0.95f), 5, Leaves, isRound: isRound);
    }
}
