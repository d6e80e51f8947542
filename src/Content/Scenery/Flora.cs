namespace MorvaneWorld.Content.Scenery;

/// <summary>Trees and bushes to stand beside, leaf by leaf. The map has plainer ones.</summary>
public static class Flora
{
    private static readonly Lazy<Mesh[]> Trees = new(() => [Oak(1), Oak(5), Birch(2)]);
    private static readonly Lazy<Mesh> GrownBush = new(() => Bush(3));
    private static readonly Lazy<Mesh> DeadTree = new(() => Snag(7));

    public static Material Leaves { get; } = new("Leaves") { DoubleSided = true };

    public static IReadOnlyList<Mesh> Kinds => Trees.Value;

    public static Mesh Undergrowth => GrownBush.Value;

    /// <summary>A tree that has given up.</summary>
    public static Mesh Bare => DeadTree.Value;

    /// <summary>A wood in the background, between two distances from the camera's side of the scene.</summary>
    public static void Wood(int trees, float near, float far, int seed = 4)
    {
        var chance = new Random(seed);
        var wood = new SceneObject("Wood");
        for (var kind = 0; kind < Kinds.Count; kind++)
        {
            var places = new Matrix4x4[trees / Kinds.Count + 1];
            for (var i = 0; i < places.Length; i++)
            {
                var away = near + (far - near) * chance.NextSingle();
                places[i] = Place(chance, new((chance.NextSingle() - 0.5f) * away * 1.5f, 0, away), 6, 11);
            }

            Show(wood, Kinds[kind], places);
        }

        var bushes = new Matrix4x4[trees];
        for (var i = 0; i < bushes.Length; i++)
            bushes[i] = Place(chance, new((chance.NextSingle() - 0.5f) * far, 0, near * 0.9f + (far - near) * 0.4f * chance.NextSingle()), 0.8f, 2);
        Show(wood, GrownBush.Value, bushes);
    }

    public static void Show(SceneObject place, Mesh mesh, Matrix4x4[] places) =>
        place.Add(new InstancedRenderer { Mesh = mesh, SharedMaterial = Leaves, CastsShadow = true }).SetPlaces(places);

    public static Matrix4x4 Place(Random chance, Vector3 at, float least, float most)
    {
        var size = least + (most - least) * chance.NextSingle();
        return Matrix4x4.CreateScale(size * (0.85f + 0.3f * chance.NextSingle()), size, size * (0.85f + 0.3f * chance.NextSingle()))
            * Matrix4x4.CreateRotationY(chance.NextSingle() * MathF.Tau) * Matrix4x4.CreateTranslation(at);
    }

    /// <summary>One metre high, to be scaled.</summary>
    private static Mesh Oak(int seed)
    {
        var chance = new Random(seed);
        var builder = new MeshBuilder();
        Trunk(builder, chance, Color.FromHex("5A4632"), 0.5f, 0.045f, 5);
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + chance.NextSingle());
            var away = i == 5 ? 0 : 0.2f + 0.06f * chance.NextSingle();
            LeafMesh.AddCrown(builder, chance, new(sin * away, i == 5 ? 0.8f : 0.54f + 0.16f * chance.NextSingle(), cos * away), new(0.2f, 0.16f, 0.2f), 300, 0.036f,
                Color.FromHex("3E4A22"), Color.FromHex("8A9444"));
        }

        return builder.Build("Oak");
    }

    private static Mesh Birch(int seed)
    {
        var chance = new Random(seed);
        var builder = new MeshBuilder();
        Trunk(builder, chance, Color.FromHex("C8C0B0"), 0.8f, 0.022f, 4);
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var high = 0.42f + i * 0.08f;
            LeafMesh.AddCrown(builder, chance, new(sin * 0.1f, high, cos * 0.1f), new(0.13f, 0.11f, 0.13f), 170, 0.026f, Color.FromHex("6A6A28"), Color.FromHex("D0A840"));
        }

        return builder.Build("Birch");
    }

    private static Mesh Bush(int seed)
    {
        var chance = new Random(seed);
        var builder = new MeshBuilder();
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 1.7f);
            LeafMesh.AddCrown(builder, chance, new(sin * 0.28f, 0.38f + 0.14f * (i % 2), cos * 0.28f), new(0.36f, 0.34f, 0.36f), 130, 0.13f, Color.FromHex("38401E"), Color.FromHex("7E8440"));
        }

        return builder.Build("Bush");
    }

    private static Mesh Snag(int seed)
    {
        var plant = new PlantBuilder(seed);
        var chance = new Random(seed);
        Grow(Vector3.Zero, new(0.02f, 0.36f, 0.01f), 0.04f, 0);
        return plant.Build("Dead tree");

        void Grow(Vector3 from, Vector3 way, float radius, int level)
        {
            var to = from + way;
            plant.Branch(from, to, radius, "5A5048");
            if (level == 5)
                return;
            for (var i = 0; i < (level == 0 ? 4 : 2); i++)
            {
                var aside = new Vector3(chance.NextSingle() - 0.5f, chance.NextSingle() * 0.5f, chance.NextSingle() - 0.5f);
                Grow(to, (Vector3.Normalize(way) * 0.55f + aside) * way.Length() * 0.86f, radius * 0.62f, level + 1);
            }
        }
    }

    private static void Trunk(MeshBuilder builder, Random chance, Color bark, float height, float radius, int branches)
    {
        // A clear alpha tells the shader that this is bark.
        builder.Color = bark.WithAlpha(0);
        builder.Lathe([new(radius * 1.9f, 0), new(radius * 1.15f, 0.05f), new(radius, height * 0.5f), new(radius * 0.5f, height), new(0, height * 1.3f)], 8);
        for (var i = 0; i < branches; i++)
        {
            builder.Transform = Matrix4x4.CreateRotationX(0.75f + 0.3f * chance.NextSingle()) * Matrix4x4.CreateRotationY(i * 2.4f) * Matrix4x4.CreateTranslation(0, height * (0.55f + 0.08f * i), 0);
            builder.Lathe([new(radius * 0.5f, 0), new(radius * 0.3f, 0.14f), new(0, 0.3f)], 5);
        }

        builder.Transform = Matrix4x4.Identity;
    }
}
