/*
 * Generates the yard's geometry in code, in four mesh builders, one for each shader keyword. Build
 * lays the paving, then adds the house and the three walls, and returns the finished meshes. Parts
 * are modelled as if they stood at the +z side, and Walls turns the builders to place them on the
 * other sides. All variation comes from one random sequence with a fixed seed, so each build gives
 * the same yard. The position of the lamp and the main sizes are also read by YardLook for the
 * shader.
 */
namespace MorvaneWorld.Content.Ar;

/// <summary>
/// The surroundings of the simulated phone: a paved yard with a low house along +z and brick walls on the other sides. The player is in the
/// centre. Each piece is drawn by "Yard.glsl" with its keyword.
/// </summary>
internal sealed class YardModel
{
    /// <summary>Distance from the centre to each wall, in metres. The largest monster must fit in any direction.</summary>
    public const float Half = 7.5f;
    public const float WallHeight = 2.1f;
    public const float HouseHeight = 3.5f;

    /// <summary>
    /// Used for the lamp's glass here and for the light in the shader, so both move together. It
    /// hangs 0.25 m in front of the house wall.
    /// </summary>
    public static readonly Vector3 Lamp = new(-0.05f, 2.35f, Half - 0.25f);

    private readonly MeshBuilder paving = new();
    private readonly MeshBuilder bricks = new();
    private readonly MeshBuilder things = new();
    private readonly MeshBuilder leaves = new();
    /// <summary>
    /// Every random detail draws from this sequence in turn. An added or removed draw changes
    /// everything built after it.
    /// </summary>
    private readonly Random random = new(11);

    public sealed record Piece(string Keyword, Mesh Mesh);

    /// <summary>Can be called from any thread.</summary>
    public static IReadOnlyList<Piece> Build()
    {
        var yard = new YardModel();
        yard.paving.Quad(new(-Half, 0, -Half), new(-Half, 0, Half), new(Half, 0, Half), new(Half, 0, -Half));
        // Must come before Walls, which leaves the builders turned by 270°. The house would
        // otherwise land on the wrong side.
        yard.House();
        yard.Walls();
        return
        [
            new("PAVING", yard.paving.Build("Paving")), new("BRICKS", yard.bricks.Build("Bricks")),
            new("THINGS", yard.things.Build("Things")), new("LEAVES", yard.leaves.Build("Leaves")),
        ];
    }

    private void House()
    {
        const float eaves = 3.2f;
        // The box is 1 m deep and its centre lies 0.5 m behind Half, so its front face is exactly
        // at Half. Doors and windows are centred on that plane and stand out by half their depth.
        Box("D8CBB0", 0, eaves / 2, Half + 0.5f, 2 * Half + 1, eaves, 1);
        Box("857E74", 0, 0.2f, Half, 2 * Half, 0.4f, 0.08f);
        Box("4A4C50", 0, eaves, Half - 0.3f, 2 * Half + 1, 0.1f, 0.12f);
        Box("55585C", 2.3f, eaves / 2, Half - 0.08f, 0.09f, eaves, 0.09f);
        // Roof tiles: each row lies 0.17 m higher and 0.24 m further back, and odd rows are
        // shifted by half a tile. The colour is set directly, not through Box, to give each tile a
        // random brightness between 0.8 and 1.15.
        for (var row = 0; row < 9; row++)
        {
            for (var x = -Half - 0.5f + row % 2 * 0.15f; x < Half + 0.5f; x += 0.3f)
            {
                things.Color = Color.FromHex("8E4E38") * (0.8f + 0.35f * random.NextSingle());
                things.Box(new(x, eaves + 0.12f + row * 0.17f, Half - 0.1f + row * 0.24f), new(0.285f, 0.16f, 0.3f));
            }
        }

        Box("3A2620", 0, eaves + 0.7f, Half + 2.2f, 2 * Half + 1, 1.4f, 0.1f);
        Door(-0.95f);
        // The range lights the windows at -3.1 and 1.15, the two nearest to the door. The others
        // get dark panes that do not glow.
        foreach (var x in (float[])[-5.6f, -3.1f, 1.15f, 3.7f, 6])
            Window(x, isLit: x is > -4 and < 2);

        Box("2A2A2E", Lamp.X, Lamp.Y + 0.16f, Half - 0.15f, 0.22f, 0.05f, 0.3f);
        Box("FFE2A8", Lamp.X, Lamp.Y, Lamp.Z + 0.05f, 0.15f, 0.24f, 0.15f, glows: true);
        Bench(1.15f, Half - 0.45f);
        Pot(-2, Half - 0.5f, 1);
        Pot(-2.5f, Half - 0.7f, 0.65f);
        Pot(2.8f, Half - 0.6f, 1.2f);
        // A climbing plant of nine overlapping clumps, from 0.3 m up to about 3 m. The sine moves
        // them up to 0.4 m sideways, so that they do not form a straight column.
        for (var i = 0; i < 9; i++)
            Foliage(new(-4.3f + 0.4f * MathF.Sin(i * 2.1f), 0.3f + i * 0.34f, Half - 0.05f), new(0.55f, 0.35f, 0.14f), 110, 0.07f);
    }

    private void Door(float x)
    {
        // Frame, door leaf and panels share the centre plane but get deeper, from 0.1 to 0.13 and
        // 0.15 m. Each layer therefore stands in front of the last, and no faces coincide.
        Box("EDE6D6", x, 1.2f, Half, 1.2f, 2.3f, 0.1f);
        Box("35564E", x, 1.17f, Half, 0.98f, 2.1f, 0.13f);
        foreach (var side in (float[])[-0.22f, 0.22f])
        {
            Box("29443E", x + side, 0.68f, Half, 0.3f, 0.7f, 0.15f);
            Box("F0C880", x + side, 1.65f, Half, 0.3f, 0.7f, 0.15f, glows: true);
        }

        Box("C8A85C", x + 0.41f, 1.15f, Half - 0.1f, 0.05f, 0.14f, 0.05f);
        Box("9A958A", x, 0.07f, Half - 0.3f, 1.5f, 0.14f, 0.6f);
    }

    private void Window(float x, bool isLit)
    {
        Box("EDE6D6", x, 1.8f, Half, 1.1f, 1.25f, 0.08f);
        Box("9A958A", x, 1.14f, Half - 0.06f, 1.25f, 0.07f, 0.2f);
        foreach (var side in (float[])[-1, 1])
        {
            // One shutter on each side, then two panes above each other, which makes four panes
            // per window.
            Box("35564E", x + side * 0.78f, 1.8f, Half, 0.42f, 1.25f, 0.07f);
            foreach (var height in (float[])[1.52f, 2.08f])
                Box(isLit ? "F0C880" : "303C48", x + side * 0.25f, height, Half, 0.43f, 0.5f, 0.1f, glows: isLit);
        }
    }

    private void Walls()
    {
        // The turns put the parts built at +z on the +x, -z and -x sides, in this order. Three
        // builders must be turned together, or the plants and stones would part from their wall.
        foreach (var turn in (float[])[90, 180, 270])
        {
            bricks.Transform = things.Transform = leaves.Transform = Matrix4x4.CreateRotationY(turn * Rotation.Radians);
            bricks.Box(new(0, WallHeight / 2, Half + 0.15f), new(2 * Half, WallHeight, 0.3f));
            Box("9A958A", 0, WallHeight + 0.04f, Half + 0.15f, 2 * Half, 0.08f, 0.42f);
            foreach (var x in (float[])[-5, -1.3f, 1.3f, 5])
            {
                bricks.Box(new(x, WallHeight / 2 + 0.1f, Half + 0.1f), new(0.45f, WallHeight + 0.2f, 0.45f));
                Box("9A958A", x, WallHeight + 0.25f, Half + 0.1f, 0.56f, 0.1f, 0.56f);
            }

            // Trees stand 2 to 4 m behind the wall's inner face. Steps between 3.4 and 4.9 m give
            // three or four of them per side.
            for (var x = -6f; x < Half; x += 3.4f + 1.5f * random.NextSingle())
                Tree(x, Half + 2 + 2 * random.NextSingle(), 3.6f + 1.8f * random.NextSingle());
            Foliage(new(-3.1f, 0.5f, Half - 0.5f), new(1.1f, 0.65f, 0.5f), 600, 0.08f);
            Pot(5.8f, Half - 0.6f, 1.1f);
            Bins(2.4f, turn == 90 ? 3 : 0);
            if (turn == 180)
                Gate();
            else
                Bench(0, Half - 0.45f);
        }
    }

    private void Gate()
    {
        // Twelve planks, 0.18 m apart and 0.165 m wide, which leaves a narrow gap between them.
        for (var x = -0.99f; x < 1; x += 0.18f)
            Box("6A5640", x, 1, Half - 0.03f, 0.165f, 1.9f, 0.05f);
        foreach (var height in (float[])[0.45f, 1.55f])
            Box("2A2A2E", 0, height, Half - 0.06f, 2.1f, 0.07f, 0.03f);
    }

    /// <summary>
    /// A count of 0 builds nothing, so Walls can call this for each side. The second bin gets a lid
    /// of another colour.
    /// </summary>
    private void Bins(float x, int count)
    {
        for (var i = 0; i < count; i++)
        {
            Box("3C4248", x + i * 0.7f, 0.5f, Half - 0.45f, 0.55f, 1, 0.65f);
            Box(i == 1 ? "C8A838" : "35608C", x + i * 0.7f, 1.03f, Half - 0.45f, 0.6f, 0.07f, 0.7f);
        }
    }

    /// <summary>
    /// Each turn adds one slat to the seat and one to the back. The back is on the +z side, so the
    /// bench faces the middle of the yard.
    /// </summary>
    private void Bench(float x, float z)
    {
        for (var i = 0; i < 3; i++)
        {
            Box("8A6844", x, 0.45f, z - 0.14f + i * 0.14f, 1.5f, 0.04f, 0.12f);
            Box("8A6844", x, 0.6f + i * 0.13f, z + 0.22f, 1.5f, 0.1f, 0.04f);
        }

        foreach (var side in (float[])[-0.62f, 0.62f])
            Box("2A2A2E", x + side, 0.22f, z, 0.05f, 0.44f, 0.42f);
    }

    private void Pot(float x, float z, float size)
    {
        var before = things.Transform;
        things.Color = Color.FromHex("A85E3C");
        // Scales the pot first, then moves it, then applies the turn of the current wall. The old
        // transform is put back afterwards because later boxes use the same builder.
        things.Transform = Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(x, 0, z) * before;
        things.Lathe([new(0.16f, 0), new(0.24f, 0.36f), new(0.27f, 0.36f), new(0.27f, 0.42f), new(0, 0.42f)], 12);
        things.Transform = before;
        // The plant goes into the other builder, which lacks the pot's transform, so position and
        // radii are scaled here by hand. The leaves keep their size, whatever the size of the pot.
        Foliage(new(x, 0.75f * size, z), new Vector3(0.34f, 0.4f, 0.34f) * size, 260, 0.055f);
    }

    private void Tree(float x, float z, float height)
    {
        Box("4A3C30", x, height / 2, z, 0.25f, height, 0.25f);
        for (var i = 0; i < 6; i++)
            Foliage(new Vector3(x, height, z) + InBall() * 1.3f, new(1.1f, 0.85f, 1.1f), 190, 0.2f);
    }

    /// <summary>Leaves in an ellipsoid, facing outwards and lighter at the top.</summary>
    private void Foliage(Vector3 center, Vector3 radii, int count, float size)
    {
        // Each leaf is a rhombus of two triangles with one shared normal. It points in a random
        // direction, while the normal follows its place in the ellipsoid, so that the clump is
        // shaded like one round body.
        for (var i = 0; i < count; i++)
        {
            var offset = InBall();
            var at = center + offset * radii;
            var along = Vector3.Normalize(InBall()) * size;
            // The cross product is at a right angle to the leaf's length, and 0.6 makes the leaf
            // narrower than it is long.
            var across = Vector3.Normalize(Vector3.Cross(along, InBall())) * size * 0.6f;
            var normal = Vector3.Normalize(offset + InBall() * 0.5f + Vector3.UnitY * 0.3f);
            // The weight runs from 0 for the lowest and darkest leaf to nearly 1 at the top, so
            // the colour stays between the two greens.
            leaves.Color = Color.Lerp(Color.FromHex("2C4424"), Color.FromHex("7C9848"), 0.35f + 0.35f * offset.Y + 0.3f * random.NextSingle());
            var first = leaves.Add(at - along, normal);
            foreach (var corner in (Vector3[])[at + across, at + along, at - across])
                leaves.Add(corner, normal);
            // Relies on the four corners having consecutive indices, so nothing else may be added
            // to the builder between them.
            leaves.Triangle(first, first + 1, first + 2);
            leaves.Triangle(first, first + 2, first + 3);
        }
    }

    /// <summary>
    /// Draws points in a cube until one lies in the unit ball, which takes about two tries on
    /// average. Points within 0.1 of the centre are also rejected, so the result can be normalised
    /// without dividing by almost zero.
    /// </summary>
    private Vector3 InBall()
    {
        var point = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * 2 - Vector3.One;
        return point.LengthSquared() is > 0.01f and <= 1 ? point : InBall();
    }

    /// <param name="glows">Whether it is glass: dark by day, and lit in its colour at night.</param>
    private void Box(string color, float x, float y, float z, float width, float height, float depth, bool glows = false)
    {
        // Alpha does not mean transparency here: 0 marks glass for the shader, and 1 marks all
        // other surfaces.
        things.Color = Color.FromHex(color).WithAlpha(glows ? 0 : 1);
        things.Box(new(x, y, z), new(width, height, depth));
    }
}
