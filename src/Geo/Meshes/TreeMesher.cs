/*
 * Builds tree meshes from a few simple shapes, each appended to a builder by its own method. Make
 * picks the shapes by kind and detail, and gives the finest level a trunk as well. Every shape
 * sets the builder's colour before it adds a vertex, because the builder stores the current colour
 * with each one. Irregularities come from sines of position and index instead of random numbers,
 * so the same input gives the same mesh. Heights double as texture coordinates, which holds only
 * while a tree is one metre high.
 */
namespace MorvaneWorld.Geo;

/// <summary>
/// Ordered from fine to coarse. The order matters, because levels are compared with Distant to tell
/// near trees from far ones.
/// </summary>
public enum TreeDetail
{
    /// <summary>With trunk and side branches.</summary>
    Whole,

    /// <summary>For trees that stand close together.</summary>
    Crown,
    Distant,

    /// <summary>For trees that are a few pixels high, and for shadows.</summary>
    Farthest,
}

/// <summary>
/// Builds a mesh for each kind of tree, one metre high and standing on the origin. Texture coordinate Y is the relative height, which the
/// shader uses for movement by wind.
/// </summary>
public static class TreeMesher
{
    /// <summary>
    /// Red is in the lowest byte: 0x5E, then green 0x4A and blue 0x3A. The alpha is 0, as for
    /// leaves that keep their colour.
    /// </summary>
    private const uint Bark = 0x003A4A5E;

    /// <summary>Broadleaf, conifer and poplar. An alpha of 0 marks leaves that stay green in autumn.</summary>
    private static readonly (uint Low, uint High)[] Leaves =
    [
        (0xFF305C38, 0xFF52A484),
        (0x00384C28, 0x00587E4C),
        (0xFF305E3C, 0xFF529C84),
    ];

    public static MapMesh Make(TreeKind kind, TreeDetail detail = TreeDetail.Whole)
    {
        var mesh = new MapMeshBuilder();
        // The kind is the index, so the table needs one entry per kind in the order of the enum.
        var leaves = Leaves[(int)kind];
        if (detail == TreeDetail.Whole)
            AddCone(mesh, 0, 0.4f, 0.035f, 0.02f, 5, (Bark, Bark));
        // Cones: bottom, top, lower radius, upper radius, sides. Clumps of leaves: middle, radii, number of tips.
        switch (kind, detail)
        {
            // Each tier starts below the top of the one before, for example at 0.28 under 0.46, so
            // that no gap shows the trunk between them.
            case (TreeKind.Conifer, TreeDetail.Whole):
                AddBranches(mesh, 0.12f, 0.46f, 0.24f, 9, leaves);
                AddBranches(mesh, 0.28f, 0.62f, 0.21f, 8, leaves);
                AddBranches(mesh, 0.45f, 0.8f, 0.165f, 8, leaves);
                AddBranches(mesh, 0.64f, 1, 0.115f, 7, leaves);
                break;
            case (TreeKind.Conifer, TreeDetail.Farthest):
                AddCone(mesh, 0.12f, 1, 0.25f, 0, 4, leaves);
                break;
            // Only Crown and Distant get here, as the cases above take the other two levels.
            case (TreeKind.Conifer, _):
                var sides = detail == TreeDetail.Crown ? 6 : 4;
                AddCone(mesh, 0.12f, 0.66f, 0.24f, 0.05f, sides, leaves);
                AddCone(mesh, 0.46f, 1, 0.16f, 0, sides, leaves);
                break;
            case (TreeKind.Poplar, TreeDetail.Whole):
                // The clumps overlap so far that the outline stays smooth, as it is from a distance. Steps would make it a conifer.
                AddClump(mesh, new(0, 0.79f, 0), new(0.092f, 0.21f, 0.092f), 5, leaves);
                AddClump(mesh, new(0.008f, 0.67f, 0.008f), new(0.112f, 0.27f, 0.112f), 6, leaves);
                AddClump(mesh, new(-0.01f, 0.54f, -0.008f), new(0.122f, 0.31f, 0.122f), 6, leaves);
                AddClump(mesh, new(0.008f, 0.41f, -0.008f), new(0.118f, 0.31f, 0.118f), 6, leaves);
                AddClump(mesh, new(0, 0.28f, 0.008f), new(0.094f, 0.3f, 0.094f), 6, leaves);
                break;
            case (TreeKind.Poplar, _):
                // Spans 0.14 to 1 in height. Whole is handled above, so only Crown is ridged.
                AddCrown(mesh, new(0, 0.57f, 0), new(0.13f, 0.43f, 0.13f), detail, leaves, isRidged: detail < TreeDetail.Distant);
                break;
            // The highest clump comes first, because it hides the others from above.
            case (_, TreeDetail.Whole):
                // A clump ends at its middle plus its height radius, here 0.8 + 0.2 = 1, the full
                // height of the tree. Together these clumps have 50 tips, or 300 triangles.
                AddClump(mesh, new(0.01f, 0.8f, 0.02f), new(0.2f, 0.2f, 0.2f), 8, leaves);
                AddClump(mesh, new(0.17f, 0.65f, 0.13f), new(0.17f, 0.17f, 0.17f), 7, leaves);
                AddClump(mesh, new(-0.16f, 0.67f, 0.1f), new(0.17f, 0.17f, 0.17f), 7, leaves);
                AddClump(mesh, new(0.02f, 0.64f, -0.2f), new(0.18f, 0.17f, 0.18f), 7, leaves);
                AddClump(mesh, new(-0.24f, 0.48f, -0.07f), new(0.16f, 0.14f, 0.16f), 7, leaves);
                AddClump(mesh, new(0.23f, 0.47f, -0.08f), new(0.16f, 0.14f, 0.16f), 7, leaves);
                AddClump(mesh, new(0.02f, 0.46f, 0.22f), new(0.18f, 0.15f, 0.18f), 7, leaves);
                break;
            case (_, TreeDetail.Crown):
                // The top is again at 0.74 + 0.26 = 1, so the tree keeps its height when the
                // detail changes. 15 tips make 90 triangles.
                AddClump(mesh, new(0.01f, 0.74f, 0.02f), new(0.26f, 0.26f, 0.26f), 5, leaves);
                AddClump(mesh, new(-0.17f, 0.56f, 0.14f), new(0.25f, 0.24f, 0.25f), 5, leaves);
                AddClump(mesh, new(0.18f, 0.54f, -0.12f), new(0.25f, 0.24f, 0.25f), 5, leaves);
                break;
            default:
                // Takes Distant and Farthest, with 30 and 24 triangles.
                AddCrown(mesh, new(0, 0.61f, 0), new(0.33f, 0.39f, 0.33f), detail, leaves);
                break;
        }

        return mesh.Take();
    }

    /// <summary>A round clump of leaves for trees beside the player: a dome whose lower edge has tips.</summary>
    /// <param name="tips">Each costs six triangles.</param>
    internal static void AddClump(MapMeshBuilder mesh, Vector3 middle, Vector3 size, int tips, (uint Low, uint High) colors)
    {
        // Derived from the place of the clump, so that neighbouring clumps are turned and shaped
        // differently.
        var turn = middle.X * 40 + middle.Y * 9;
        var top = Corner(0, 0, 1, 1);
        var shoulder = mesh.VertexCount;
        // The upper ring has one corner per tip. A step is half the angle between two tips, hence
        // the doubled index.
        for (var i = 0; i < tips; i++)
            Corner(i * 2, 0.66f + 0.07f * MathF.Sin(i * 2.3f + turn), 0.68f, 0.74f);
        var edge = mesh.VertexCount;
        for (var i = 0; i < tips * 2; i++)
        {
            // A positive wave makes a tip both longer and lower: 0.09 moves it from 1.1 to 1.19
            // outwards and from -0.36 to -0.45 in height.
            var wave = 0.09f * MathF.Sin(i * 1.3f + turn * 2);
            // Even corners are tips, which hang down; odd ones are the notches between them,
            // farther in, higher and darker.
            if (i % 2 == 0)
                Corner(i, 1.1f + wave, -0.36f - wave, 0.4f);
            else
                Corner(i, 0.9f + wave, 0.04f, 0.22f);
        }

        // Closes the dome from below, in the darkest colour.
        var bottom = Corner(0, 0, -0.3f, 0);
        for (var i = 0; i < tips; i++)
        {
            int a = shoulder + i, b = shoulder + (i + 1) % tips;
            // The remainder joins the last tip to the first. With 7 tips and i = 6, next is edge +
            // 14 % 14, the first tip again.
            int tip = edge + i * 2, notch = tip + 1, next = edge + (i * 2 + 2) % (tips * 2);
            // One triangle from the top to the upper ring, three from there to the jagged edge,
            // and two for the underside. All run clockwise seen from outside, which makes that
            // their front.
            mesh.Triangle(top, b, a);
            mesh.Triangle(a, notch, tip);
            mesh.Triangle(a, b, notch);
            mesh.Triangle(b, next, notch);
            mesh.Triangle(bottom, tip, notch);
            mesh.Triangle(bottom, notch, next);
        }

        int Corner(int step, float wide, float height, float light)
        {
            var (sin, cos) = MathF.SinCos(turn + step * MathF.PI / tips);
            var direction = new Vector3(cos * wide, height, sin * wide);
            var at = middle + direction * size;
            mesh.Color = Mix(colors.Low, colors.High, light);
            // Dividing by the size gives the normal of an ellipsoid. The added 0.45 tilts it
            // upwards, so that the clump is lit more from above. The bottom corner is excepted:
            // -0.3 + 0.45 would turn its normal from down to up.
            return mesh.Add(at, Vector3.Normalize((direction + new Vector3(0, height < 0 && wide == 0 ? 0 : 0.45f, 0)) / size), new(0, at.Y));
        }
    }

    /// <summary>Branches of a conifer, which hang down around its trunk.</summary>
    private static void AddBranches(MapMeshBuilder mesh, float low, float high, float wide, int tips, (uint Low, uint High) colors)
    {
        // Turns each tier differently, so that the tips don't line up.
        var turn = low * 20;
        // Upward part of a cone's normal for an outward part of 1. A wide, low tier has a steeper
        // normal: 0.24 / 0.34 is about 0.7.
        var slope = wide / (high - low);
        mesh.Color = colors.High;
        var top = mesh.Add(new(0, high, 0), Vector3.UnitY, new(0, high));
        for (var i = 0; i < tips * 2; i++)
        {
            var (sin, cos) = MathF.SinCos(turn + i * MathF.PI / tips);
            var isTip = i % 2 == 0;
            // Tips reach a little beyond the given radius and vary in length. The notches between
            // them stay at 0.72 of it and a fifth of the way up, which gives the hanging look.
            var reach = wide * (isTip ? 1.08f + 0.08f * MathF.Sin(i * 1.7f + turn) : 0.72f);
            var at = new Vector3(cos * reach, isTip ? low : low + 0.2f * (high - low), sin * reach);
            mesh.Color = Mix(colors.Low, colors.High, isTip ? 0.3f : 0);
            mesh.Add(at, Vector3.Normalize(new(cos, slope, sin)), new(0, at.Y));
        }

        // A fan around the top, whose corners follow it directly in the builder. The remainder
        // closes the circle. There is no underside.
        for (var i = 0; i < tips * 2; i++)
            mesh.Triangle(top, top + 1 + (i + 1) % (tips * 2), top + 1 + i);
    }

    /// <summary>A clump of leaves: a dark star whose tips hang down, and a smaller, lighter one on top.</summary>
    /// <param name="points">Number of tips. Each costs four triangles.</param>
    /// <param name="isRound">Whether there are no gaps between the tips. For clumps of a few pixels, with half of the triangles.</param>
    internal static void AddLeaves(MapMeshBuilder mesh, Vector3 middle, Vector3 size, int points, (uint Low, uint High) colors,
        bool isRound)
    {
        var turn = middle.X * 40 + middle.Y * 9;
        // The upper star is smaller and lighter. Its edge height also enters the waves and the
        // rotation below, so the two stars differ in outline and are turned by one radian against
        // each other.
        AddStar(0.8f, 0.1f, 1, (0.58f, 1));
        AddStar(1, -0.4f, 0.6f, (0.1f, 0.5f));

        void AddStar(float reach, float edge, float hub, (float Edge, float Hub) light)
        {
            var first = Corner(0, 0, hub, light.Hub);
            var corners = isRound ? points : points * 2;
            for (var i = 0; i < corners; i++)
            {
                var wave = 0.1f * MathF.Sin(i * 1.9f + turn + edge * 5) + 0.12f * MathF.Sin(i * 0.9f + turn * 2);
                // Without gaps, all corners lie on one ring. Otherwise even corners are the
                // notches, farther in and higher, and odd ones the tips.
                var (wide, height) = isRound ? (1.09f, -0.03f) : i % 2 == 0 ? (0.84f, 0.1f) : (1.15f, -0.16f);
                // A step is half the angle between two tips. A round star has half as many corners
                // and takes double steps, so that it still goes all the way around.
                Corner(isRound ? i * 2 : i, reach * (wide + wave), edge + height - wave, light.Edge);
            }

            for (var i = 0; i < corners; i++)
                mesh.Triangle(first, first + 1 + (i + 1) % corners, first + 1 + i);

            int Corner(int step, float wide, float height, float share)
            {
                var (sin, cos) = MathF.SinCos(turn + edge * 2 + step * MathF.PI / points);
                var at = middle + new Vector3(cos * wide, height, sin * wide) * size;
                mesh.Color = Mix(colors.Low, colors.High, share);
                // The upward part is positive at every corner, and at the hub the normal points
                // straight up.
                return mesh.Add(at, Vector3.Normalize(new(cos * wide / size.X, 0.8f / size.Y, sin * wide / size.Z)), new(0, at.Y));
            }
        }
    }

    /// <summary>An irregular sphere, dark at the bottom and light at the top.</summary>
    /// <param name="isRidged">Whether light tufts alternate with dark gaps.</param>
    internal static void AddCrown(MapMeshBuilder mesh, Vector3 middle, Vector3 size, TreeDetail detail, (uint Low, uint High) colors,
        bool isRidged = false)
    {
        var isNear = detail < TreeDetail.Distant;
        var (rings, sides) = detail switch
        {
            TreeDetail.Farthest => (3, 4),
            TreeDetail.Distant => (3, 5),
            TreeDetail.Whole when size.Y >= 0.2f => (6, 8),
            _ => (4, 7),
        };
        // The mesh may already contain other shapes, so indices count from here.
        var first = mesh.VertexCount;
        for (var ring = 0; ring <= rings; ring++)
        {
            // The angle runs from -90 to 90 degrees, its sine being the height and its cosine the
            // radius. Four rings give heights of about -1, -0.71, 0, 0.71 and 1.
            var (height, reach) = MathF.SinCos((ring / (float)rings - 0.5f) * MathF.PI);
            // The last corner of a ring repeats the first, so the triangles below need no
            // wrap-around.
            for (var side = 0; side <= sides; side++)
            {
                // Every other ring is turned by half a side, which staggers the corners.
                var (sin, cos) = MathF.SinCos((side + ring % 2 * 0.5f) * MathF.Tau / sides);
                var direction = new Vector3(cos * reach, height, sin * reach);
                // The remainder gives the repeated corner the same lump as the first, or the seam
                // would open. The factor reach lets the lumps fade out towards the poles.
                var lump = isNear ? 1 + 0.09f * MathF.Sin(side % sides * 2.4f + ring * 1.7f) * reach : 1;
                var light = (height + 1) / 2;
                if (isRidged)
                {
                    var isTuft = (side % sides + ring) % 2 == 0;
                    lump = isTuft ? 1.12f : 0.84f;
                    // Tufts range from 0.35 to 1 and gaps from 0 to 0.4, so that they contrast at
                    // any height while both get lighter upwards.
                    light = isTuft ? 0.35f + 0.65f * light : 0.4f * light;
                }

                // The top isn't displaced, so the crown ends exactly at its middle plus its height
                // radius.
                var at = middle + direction * size * (ring == rings ? 1 : lump);
                mesh.Color = Mix(colors.Low, colors.High, light);
                mesh.Add(at, Vector3.Normalize(direction / size), new(0, at.Y));
            }
        }

        for (var ring = 0; ring < rings; ring++)
            for (var side = 0; side < sides; side++)
            {
                // A ring takes sides + 1 vertices. With 7 sides, side 2 of ring 1 is vertex 8 + 2
                // = 10, and the one above it is 18.
                var low = first + ring * (sides + 1) + side;
                var high = low + sides + 1;
                mesh.Triangle(low, high, high + 1);
                mesh.Triangle(low, high + 1, low + 1);
            }
    }

    private static void AddCone(MapMeshBuilder mesh, float low, float high, float wide, float narrow, int sides, (uint Low, uint High) colors)
    {
        // Upward part of the normal for an outward part of 1. It needs high to be above low.
        var slope = (wide - narrow) / (high - low);
        var first = mesh.VertexCount;
        // Adds pairs of a lower and an upper corner. The last pair repeats the first, so the
        // triangles don't have to wrap around.
        for (var i = 0; i <= sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            var normal = Vector3.Normalize(new(cos, slope, sin));
            mesh.Color = colors.Low;
            mesh.Add(new(cos * wide, low, sin * wide), normal, new(0, low));
            mesh.Color = colors.High;
            mesh.Add(new(cos * narrow, high, sin * narrow), normal, new(0, high));
        }

        // Two vertices per side, so i is the lower corner, i + 1 the upper one, and i + 2 and i +
        // 3 are the next pair. The ends stay open.
        for (var i = first; i < first + sides * 2; i += 2)
        {
            mesh.Triangle(i, i + 1, i + 3);
            mesh.Triangle(i, i + 3, i + 2);
        }
    }

    private static uint Mix(uint low, uint high, float share)
    {
        // Mixes each colour channel on its own. The alpha comes from low alone, so the mark for
        // autumn isn't blended.
        return Part(0) | Part(8) | Part(16) | low & 0xFF000000;

        // The share must lie within 0 and 1, or a channel could spill into its neighbour. A red of
        // 0x38 and 0x84 with a share of 0.5 gives 94, halfway between 56 and 132.
        uint Part(int shift) => (uint)float.Lerp(low >> shift & 0xFF, high >> shift & 0xFF, share) << shift;
    }
}
