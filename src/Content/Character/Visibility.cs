namespace MorvaneWorld.Content.Character;

/// <summary>Keeps the avatar visible between buildings, by a light outline, and a bright silhouette where walls cover it.</summary>
internal static class Visibility
{
    private const int AfterHouses = 2590;

    private static readonly Material Halo = NewHalo();

    /// <summary>One pass draws both outline and silhouette. Then the renderer covers the silhouette where it is visible.</summary>
    public static void AddHalo(Renderer seen)
    {
        var mesh = seen is SkinnedMeshRenderer skinned ? skinned.Mesh : ((MeshRenderer)seen).Mesh;
        seen.Passes = [new(mesh!, Halo)];
        seen.Material.RenderQueue = AfterHouses + 5;
        seen.Material.SetFloat("_MinLight", 0.4f);
    }

    private static Material NewHalo()
    {
        var halo = new Material("PersonOutline") { DepthTest = false, DepthWrite = false, RenderQueue = AfterHouses + 1 };
        halo.EnableKeyword("HALO");
        halo.SetColor("_HaloColor", Color.FromHex("FFE2B0"));
        return halo;
    }
}
