namespace MorvaneWorld.Content.Scenery;

/// <summary>Particles around the camera: dust, rain or snow.</summary>
internal static class Motes
{
    private const int Count = 900;

    private static readonly Color Pollen = Color.FromHex("FFCF78");
    private static readonly Lazy<Mesh> SharedMesh = new(BuildMesh);

    public static Renderer Create(SceneObject parent)
    {
        var material = new Material("PlaceMotes") { Blending = Blending.Alpha, DoubleSided = true };
        material.SetColor("_FadeColor", Color.Clear);
        return new SceneObject("Motes", parent).Add(new MeshRenderer { Mesh = SharedMesh.Value, Material = material, CastsShadow = false });
    }

    /// <param name="light">Colour of the sky, which is blended with their own by half.</param>
    /// <param name="night">From 0 by day to 1, when dust is brighter.</param>
    public static void Show(Renderer motes, PlaceWeather.Motes falling, Color light, float night = 0)
    {
        var material = motes.SharedMaterial;
        material.SetVector("_Drift", falling.Drift);
        material.SetVector("_Shape", new(falling.Radius, falling.Stretch, falling.Share, falling.Twinkle));
        // By day, white dust would look like snow.
        var isDust = falling.Twinkle > 0;
        material.Color = Color.Lerp(light, isDust ? Pollen : Color.White, 0.5f)
            .WithAlpha(falling.Alpha * (isDust ? 0.45f + 0.55f * night : 1));
    }

    private static Mesh BuildMesh()
    {
        var builder = new MeshBuilder();
        var random = new Random(1);
        for (var i = 0; i < Count; i++)
        {
            var at = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle());
            foreach (var uv in (ReadOnlySpan<Vector2>)[new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)])
                builder.Add(at, Vector3.UnitY, uv);
            builder.Triangle(i * 4, i * 4 + 1, i * 4 + 2);
            builder.Triangle(i * 4, i * 4 + 2, i * 4 + 3);
        }

        var mesh = builder.Build("Motes");
        mesh.Bounds = mesh.Bounds.Grow(SkyMask.Radius);
        return mesh;
    }
}
