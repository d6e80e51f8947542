using MorvaneWorld.Content.Creatures;

namespace MorvaneWorld.Content.Character;

/// <summary>Keeps the avatar visible between buildings, by a light outline, and a dark silhouette where houses or monsters cover it.</summary>
internal static class Visibility
{
    /// <summary>For figures that the silhouette must not cover, such as people. Still before the ground.</summary>
    public const int AfterSilhouette = CreatureTemplate.BodyQueue + 52;

    private const int AfterMap = 2590;
    private const string Light = "FFE2B0";
    private const string Dark = "2E3A48";

    /// <summary>Drawn over the houses and monsters. Everything else on the map is drawn later, and covers it.</summary>
    private static readonly Material SilhouetteEdge = NewHalo(CreatureTemplate.BodyQueue + 50, Light, depthTest: false);

    private static readonly Material Silhouette = NewHalo(CreatureTemplate.BodyQueue + 51, Dark, depthTest: false, width: 0);

    private static readonly Material Outline = NewHalo(AfterMap + 1, Light, depthTest: true);

    public static void AddHalo(Renderer seen)
    {
        var mesh = seen is SkinnedMeshRenderer skinned ? skinned.Mesh : ((MeshRenderer)seen).Mesh;
        seen.Passes = [new(mesh!, SilhouetteEdge), new(mesh!, Silhouette), new(mesh!, Outline)];
        seen.Material.RenderQueue = AfterMap + 5;
        seen.Material.SetFloat("_MinLight", 0.4f);
        seen.Material.MapPart = MapPart.Figure;
    }

    /// <param name="width">As a fraction of the picture's height.</param>
    private static Material NewHalo(int queue, string color, bool depthTest, float width = 0.003f)
    {
        var halo = new Material("PersonOutline") { DepthTest = depthTest, DepthWrite = false, RenderQueue = queue, MapPart = MapPart.Figure };
        halo.EnableKeyword("HALO");
        halo.SetColor("_HaloColor", Color.FromHex(color));
        halo.SetFloat("_HaloWidth", width);
        return halo;
    }
}
