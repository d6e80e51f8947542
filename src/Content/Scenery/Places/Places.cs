using MorvaneWorld.Enviro;

namespace MorvaneWorld.Content.Scenery;

/// <summary>
/// The scenes for fights and dialogues, by name. The root has a <see cref="PlaceLook"/>; below it are "Sun" and "Background", and below
/// that "Details".
/// </summary>
public static class Places
{
    private sealed record PlaceAssets(Mesh[] Land, Mesh[] Details, Mesh[] Lights, Vector3[] Lamps, Texture2D Sky);

    /// <summary>Each copy is generated again, which takes some frames. The game uses <see cref="Prepare"/>.</summary>
    public static IReadOnlyDictionary<string, Template> All { get; } =
        PlacePlans.All.Keys.ToDictionary(name => name, name => (Template)(() => Prepare(name)()), StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Generates the meshes and textures of a location, about 15 MB, which its template keeps. Slow; can be called from any thread.
    /// </summary>
    public static Template Prepare(string name)
    {
        var plan = PlacePlans.All[name];
        var builder = new PlaceBuilder(plan);
        Texture2D sky = null!;
        Parallel.Invoke(() => plan.Furnish(builder), () => sky = SkyMask.Paint(plan.Skyline, plan.Seed), () => _ = GroundTile.Texture);
        var made = new PlaceAssets(builder.Land.Build(), builder.Details.Build(), builder.Lights.Build(), [.. builder.Lamps], sky);
        return () => Build(name, plan, made);
    }

    private static SceneObject Build(string name, PlacePlan plan, PlaceAssets made)
    {
        var root = new SceneObject(name);
        var land = new SceneObject("Background", root) { Tag = "Background" };
        // Near objects are drawn first, ground and sky last, so that hidden pixels are not shaded.
        var details = Add("Details", new SectorRenderer(made.Details), new("PlaceProp") { RenderQueue = 2010 });
        // Reeds stand out against water and sky.
        details.SharedMaterial.SetKeyword("TIPS", plan.HasWater);
        Add("Land", new SectorRenderer(made.Land), new("PlaceProp") { RenderQueue = 2020 });
        var shadow = Add("Shadow", new FlatShadow(), GroundMaterial(plan, 2030));
        shadow.SharedMaterial.EnableKeyword("ACTOR_SHADOW");
        Add("Ground", new MeshRenderer { Mesh = Shapes.Disc }, GroundMaterial(plan, 2040)).Transform.LocalScale = new(SkyMask.Radius * 2.4f);
        var sky = Add("Sky", new MeshRenderer { Mesh = SkyMask.Dome },
            new("PlaceSky") { RenderQueue = 2050, DoubleSided = true, MainTexture = made.Sky });
        var clouds = sky.Object.Add(new ScrollingTexture(sky) { ScrollSpeedY = 0 });
        Add("Lights", new SectorRenderer(made.Lights),
            new("PlaceLight") { Blending = Blending.Additive, RenderQueue = 2900, DoubleSided = true });
        var motes = Motes.Create(land);
        var sun = new SceneObject("Sun", root) { Tag = "Sun" }.Add(new Light());
        root.Add(new PlaceLook(plan, made.Lamps, sun, motes, shadow, clouds));
        return root;

        T Add<T>(string part, T renderer, Material material)
            where T : Renderer
        {
            material.SetColor("_FadeColor", Color.Clear);
            renderer.Material = material;
            renderer.CastsShadow = false;
            return new SceneObject(part, land).Add(renderer);
        }
    }

    private static Material GroundMaterial(PlacePlan plan, int queue)
    {
        var material = new Material("PlaceGround") { RenderQueue = queue, MainTexture = GroundTile.Texture };
        material.SetColor("_Path", plan.Path.WithAlpha(plan.PathWidth));
        material.SetColor("_Turf", plan.Turf.WithAlpha(plan.IsUnderTrees ? 3 : 1));
        material.SetFloat("_Crossing", plan.Crossing);
        material.SetKeyword("COBBLES", plan.PathWidth == 0);
        material.SetKeyword("WATER", plan.HasWater);
        return material;
    }
}
