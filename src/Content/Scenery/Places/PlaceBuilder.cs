namespace MorvaneWorld.Content.Scenery;

/// <summary>Builds the contents of a location. Extension methods add plants, props and houses.</summary>
internal sealed class PlaceBuilder(PlacePlan plan)
{
    private Random random = new(plan.Seed);

    public SceneryMesh Land { get; } = new();

    /// <summary>Small objects that a scene can hide.</summary>
    public SceneryMesh Details { get; } = new();

    public SceneryMesh Lights { get; } = new();

    /// <summary>Only the first three light their surroundings.</summary>
    public List<Vector3> Lamps { get; } = [];

    private MeshBuilder Solid { get; } = new();

    public float Range(float from, float to) => float.Lerp(from, to, random.NextSingle());

    public T Pick<T>(params ReadOnlySpan<T> from) => from[random.Next(from.Length)];

    /// <summary>Adds something without changing the random numbers of all that follows.</summary>
    public void WithOwnDice(int seed, Action add)
    {
        var shared = random;
        random = new(seed);
        add();
        random = shared;
    }

    /// <summary>Returns random positions in a ring around the centre, excluding paths and water.</summary>
    /// <param name="clearance">Minimum distance from a path, in metres.</param>
    /// <param name="keepsViewOpen">Whether the bright area behind the monster is kept free.</param>
    public IEnumerable<Vector3> Scatter(int count, float near, float far, float clearance = 0, bool keepsViewOpen = false)
    {
        for (var i = 0; i < count; i++)
        {
            var at = Angles.Direction((i + Range(0, 1)) * 360 / count) * float.Lerp(near, far, MathF.Pow(Range(0, 1), 0.75f));
            var isInView = at.Z > 0 && MathF.Abs(at.X) < at.Z * 0.3f + 2;
            if (plan.DistanceFromPath(at) >= clearance && !(plan.HasWater && at.Z > 5.4f) && !(keepsViewOpen && isInView))
                yield return at;
        }
    }

    /// <summary>Sets the transform of the solids that are added next.</summary>
    /// <param name="lean">Sideways rotation in degrees.</param>
    public PlaceBuilder At(Vector3 position, float turn = 0, float scale = 1, float lean = 0)
    {
        Solid.Transform = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateRotationZ(lean * Rotation.Radians)
            * Matrix4x4.CreateRotationY(turn * Rotation.Radians) * Matrix4x4.CreateTranslation(position);
        return this;
    }

    public Vector3 ToPlace(Vector3 local) => Vector3.Transform(local, Solid.Transform);

    public void Add(Color color, Action<MeshBuilder> shape, float glow = 0, SceneryMesh? into = null)
    {
        Solid.Color = color;
        shape(Solid);
        (into ?? Land).Solid(Solid, glow);
    }

    public void Box(Color color, Vector3 center, Vector3 size, float glow = 0) => Add(color, solid => solid.Box(center, size), glow);

    /// <summary>A tube through points, with the radius of each in w. Four sides create a beam.</summary>
    public void Tube(Color color, int sides, params Vector4[] points) => Add(color, solid =>
    {
        var side = Vector3.Cross((points[1] - points[0]).AsVector3(), new(0.01f, 0.02f, 1));
        for (var ring = 0; ring < points.Length; ring++)
        {
            var along = Vector3.Normalize((points[Math.Min(ring + 1, points.Length - 1)] - points[Math.Max(ring - 1, 0)]).AsVector3());
            side = Vector3.Normalize(side.Across(along));
            for (var i = 0; i < sides; i++)
            {
                var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / sides);
                var outward = side * cos + Vector3.Cross(along, side) * sin;
                solid.Add(points[ring].AsVector3() + outward * points[ring].W, outward);
                if (ring == 0)
                    continue;
                int a = (ring - 1) * sides + i, b = (ring - 1) * sides + (i + 1) % sides;
                solid.Triangle(a, b, a + sides);
                solid.Triangle(b, b + sides, a + sides);
            }
        }
    });

    public void Beam(Color color, Vector3 from, Vector3 to, float radius) => Tube(color, 4, new Vector4(from, radius), new Vector4(to, radius));

    /// <summary>
    /// Extrudes an outline in x and y along z. Points are clockwise from the front, and all must be visible from the centre.
    /// </summary>
    public void Board(Color color, float z, float thickness, params Vector2[] outline) => Add(color, solid =>
    {
        var middle = outline.Aggregate(Vector2.Add) / outline.Length;
        float front = z - thickness / 2, back = z + thickness / 2;
        for (var i = 0; i < outline.Length; i++)
        {
            Vector2 a = outline[i], b = outline[(i + 1) % outline.Length];
            solid.Triangle(new Vector3(middle, front), new(a, front), new(b, front));
            solid.Triangle(new Vector3(middle, back), new(b, back), new(a, back));
            solid.Quad(new(a, front), new(a, back), new(b, back), new(b, front));
        }
    });
}
