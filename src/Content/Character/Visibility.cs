using MorvaneWorld.Content.World;

namespace MorvaneWorld.Content.Character;

/// <summary>Keeps the avatar visible between buildings, by a light outline, and a bright silhouette where houses cover it.</summary>
internal static class Visibility
{
    private const int AfterMap = 2590;

    /// <summary>Drawn over the houses. Everything else on the map is drawn later, and covers it.</summary>
    private static readonly Material Silhouette = NewHalo(MapMaterials.HouseQueue + 50, depthTest: false);

    private static readonly Material Outline = NewHalo(AfterMap + 1, depthTest: true);

    public static void AddHalo(Renderer seen)
    {
        var mesh = seen is SkinnedMeshRenderer skinned ? skinned.Mesh : ((MeshRenderer)seen).Mesh;
        seen.Passes = [new(mesh!, Silhouette), new(mesh!, Outline)];
        seen.Material.RenderQueue = AfterMap + 5;
        seen.Material.SetFloat("_MinLight", 0.4f);
    }

    private static Material NewHalo(int queue, bool depthTest)
    {
        var halo = new Material("PersonOutline") { DepthTest = depthTest, DepthWrite = false, RenderQueue = queue };
        halo.EnableKeyword("HALO");
        halo.SetColor("_HaloColor", Color.FromHex("FFE2B0"));
        return halo;
    }
}
