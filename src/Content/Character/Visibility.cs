namespace MorvaneWorld.Content.Character;

/// <summary>
/// Lets the player find himself in any street: a warm rim keeps him apart from roofs and shadows, and behind walls he is
/// seen as a shape of light.
/// </summary>
internal static class Visibility
{
    private const int AfterHouses = 2590;

    private static readonly Material Shape = new("Unlit", Color.FromHex("C98A50")) { Name = "Behind walls", DepthTest = false, DepthWrite = false, RenderQueue = AfterHouses };

    private static readonly Material Halo = NewHalo();

    /// <summary>For a person: one pass that is both the rim around them and their shape behind walls.</summary>
    public static void AddHalo(SkinnedMeshRenderer person)
    {
        person.Passes = [new(person.Mesh!, Halo)];
        person.SharedMaterial.RenderQueue = AfterHouses + 5;
        person.SharedMaterial.SetFloat("_MinLight", 0.4f);
    }

    /// <summary>For a look of his own: it is drawn after his shape, and covers it wherever he is in sight.</summary>
    public static Material Outlined(this Material material)
    {
        material.SetFloat("_Outline", 0.14f);
        material.SetColor("_OutlineColor", Color.FromHex("FFCF96"));
        material.RenderQueue = AfterHouses + 5;
        return material;
    }

    public static void AddShape(SkinnedMeshRenderer seen) =>
        new SceneObject("Shape", seen.Object).Add(new SkinnedMeshRenderer(seen.Mesh!) { SharedMaterial = Shape, CastsShadow = false });

    public static void AddShape(MeshRenderer seen) =>
        new SceneObject("Shape", seen.Object).Add(new MeshRenderer { Mesh = seen.Mesh, SharedMaterial = Shape, CastsShadow = false });

    private static Material NewHalo()
    {
        var halo = new Material("PersonOutline") { DepthTest = false, DepthWrite = false, RenderQueue = AfterHouses + 1 };
        halo.EnableKeyword("HALO");
        halo.SetColor("_HaloColor", Color.FromHex("FFE2B0"));
        return halo;
    }
}
