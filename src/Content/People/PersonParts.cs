using System.Collections.Concurrent;
using MorvaneWorld.People;

namespace MorvaneWorld.Content.People;

/// <summary>
/// Generates the meshes of heads and outfits, each once. The methods are slow and can be called from any thread. The returned templates are
/// fast, and their renderers are not yet bound to a skeleton.
/// </summary>
internal static class PersonParts
{
    private static readonly ConcurrentDictionary<(HeadPlan, bool), Lazy<HeadMeshes>> Heads = new();
    private static readonly ConcurrentDictionary<(Outfit, bool), Lazy<OutlinedMesh>> Outfits = new();
    private static readonly Material Outline = new("PersonOutline") { RenderQueue = DrawOrder.OutlineQueue };

    /// <summary>The root's renderer is the face. Hair, ears and neck are a child object.</summary>
    public static Template Head(HeadPlan plan, bool isCoarse)
    {
        var meshes = Heads.GetOrAdd((plan, isCoarse), _ => new(() => HeadShaper.Shape(plan, isCoarse))).Value;
        return () =>
        {
            var head = new SceneObject("Face");
            var face = head.Add(Skinned(meshes.Face, FaceMaterial(plan), isCoarse));
            new SceneObject("Hair", head).Add(Skinned(meshes.Rest, NewMaterial(), isCoarse));
            if (!isCoarse)
                head.Add(new PersonFace(face, plan.Rest));
            return head;
        };
    }

    public static Template Clothes(Outfit outfit, bool isCoarse, SkinTone skin = SkinTone.Warm)
    {
        var mesh = MeshOf(outfit, isCoarse);
        return () =>
        {
            var material = NewMaterial();
            material.SetTextureOffset("_Diffuse", SkinTones.OffsetOf(skin));
            var clothes = new SceneObject("Clothes");
            clothes.Add(Skinned(mesh, material, isCoarse));
            return clothes;
        };
    }

    public static OutlinedMesh MeshOf(Outfit outfit, bool isCoarse) =>
        Outfits.GetOrAdd((outfit, isCoarse), _ => new(() => outfit.Shape(isCoarse))).Value;

    public static MeshRenderer Rigid(OutlinedMesh mesh) =>
        new() { Mesh = mesh.Surface, SharedMaterial = NewMaterial(), Passes = [new(mesh.Outline, Outline)] };

    private static SkinnedMeshRenderer Skinned(OutlinedMesh mesh, Material material, bool isCoarse)
    {
        // Disables the map's cloud shadows for faces indoors and in close-ups.
        if (!isCoarse)
            material.SetFloat("_CloudShadows", 0);
        return new(mesh.Surface) { SharedMaterial = material, Passes = isCoarse ? [] : [new(mesh.Outline, Outline)] };
    }

    private static Material NewMaterial(string shader = "Person")
    {
        // Drawn early, because a person in a close-up hides most of the background.
        var material = new Material(shader) { RenderQueue = 1900 };
        material.SetTexture("_Diffuse", SkinTones.Texture);
        // Effects only set these properties if the material contains them.
        material.SetFloat("_Amount", 0);
        material.SetFloat("_diffuseBlendAmount", 0);
        material.SetColor("_FadeColor", Color.Clear);
        return material;
    }

    private static Material FaceMaterial(HeadPlan plan)
    {
        var material = NewMaterial("Face");
        var rest = plan.Rest;
        // Drawn after the hair, which hides a part of this expensive surface.
        material.RenderQueue++;
        material.SetColor("_IrisColor", Color.FromHex(plan.Iris));
        material.SetColor("_BrowColor", Color.FromHex(plan.BrowColor ?? plan.HairColor) * 0.85f);
        Set("_EyeShape", plan.EyeSize, plan.EyeSlope, plan.Lid, plan.IsFemale ? 1 : 0);
        Set("_Features", plan.BrowThickness, plan.Lips, plan.NoseWidth, plan.Age);
        Set("_Marks", plan.Stubble, plan.Freckles, plan.Scar, plan.Tattoo);
        Set("_Mood", rest.Brows, rest.Frown, rest.Smile, rest.Open);
        Set("_Eyes", 0, 0, rest.Lids, rest.Smirk);
        return material;

        void Set(string name, float x, float y, float z, float w) => material.Set(ShaderProperty.Id(name), new(x, y, z, w));
    }
}
