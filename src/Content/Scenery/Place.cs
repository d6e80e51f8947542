namespace MorvaneWorld.Content.Scenery;

/// <summary>
/// A place where a fight or a talk happens. One stands in its middle and looks along z; what one meets is four metres away.
/// The root's children are the sun, the land ("Background") and small things that may be left out ("Details").
/// </summary>
public sealed class Place
{
    private readonly Random chance;

    private Place(string name, int seed)
    {
        chance = new(seed);
        Root = new(name);
        Land = new("Background", Root) { Tag = "Background" };
        Details = new("Details", Land);
        Sun = new SceneObject("Sun", Root) { Tag = "Sun" };
        Sun.Add(new Light());
    }

    public SceneObject Root { get; }
    public SceneObject Land { get; }
    public SceneObject Details { get; }
    public SceneObject Sun { get; }

    public static Template Of(string name, int seed, Action<Place> build) => () =>
    {
        var place = new Place(name, seed);
        build(place);
        return place.Root;
    };

    public void Ground(string earth, string moss, string dust)
    {
        var material = new Material("Ground", Color.FromHex(earth));
        material.SetColor("_Moss", Color.FromHex(moss));
        material.SetColor("_Dust", Color.FromHex(dust));
        Put(Land, Shapes.Disc, material, Vector3.Zero, new(260, 1, 260), castsShadow: false);
    }

    public void Hills(string near, string far)
    {
        Put(Land, Props.Hills(62, 11, chance.Next(), near), new("Lit"), Vector3.Zero, Vector3.One, castsShadow: false);
        Put(Land, Props.Hills(98, 26, chance.Next(), far), new("Lit"), Vector3.Zero, Vector3.One, castsShadow: false);
    }

    /// <summary>Grass all round, short where one stands.</summary>
    public void Grass(int tufts, float height, string color = "7C7A3E") =>
        new SceneObject("Grass", Land).Add(new GrassField(26, tufts, height) { Clearing = 2.2f, Blades = Color.FromHex(color) });

    /// <summary>Copies of one thing in a ring around the middle; none in the way of the eye.</summary>
    public void Scatter(Mesh mesh, Material material, int count, float near, float far, float least, float most, SceneObject? under = null)
    {
        var places = new Matrix4x4[count];
        for (var i = 0; i < count; i++)
        {
            float turn, away = near + (far - near) * MathF.Sqrt(chance.NextSingle());
            // The way ahead stays open for ten metres.
            do
                turn = chance.NextSingle() * MathF.Tau;
            while (away < 10 && MathF.Cos(turn) > 0.55f);
            places[i] = Flora.Place(chance, new(MathF.Sin(turn) * away, 0, MathF.Cos(turn) * away), least, most);
        }

        new SceneObject(mesh.Name, under ?? Land).Add(new InstancedRenderer { Mesh = mesh, SharedMaterial = material, CastsShadow = true }).SetPlaces(places);
    }

    public void Put(Mesh mesh, Material material, Vector3 at, float turn = 0, float scale = 1) => Put(Land, mesh, material, at, new(scale), turn);

    private static void Put(SceneObject under, Mesh mesh, Material material, Vector3 at, Vector3 scale, float turn = 0, bool castsShadow = true)
    {
        var thing = new SceneObject(mesh.Name, under);
        thing.Transform.LocalPosition = at;
        thing.Transform.LocalScale = scale;
        thing.Transform.LocalEulerAngles = new(0, turn, 0);
        thing.Add(new MeshRenderer { Mesh = mesh, SharedMaterial = material, CastsShadow = castsShadow });
    }
}
