using System.Collections.Concurrent;
using MorvaneWorld.Content.Creatures.Moving;

namespace MorvaneWorld.Content.Creatures;

/// <summary>Builds a living creature: its skeleton as objects, its skin on them, and an animator that moves them.</summary>
public static class CreatureTemplate
{
    private static readonly ConcurrentDictionary<string, (CreatureClips Clips, AnimatorPlan Plan)> Plans = new(StringComparer.Ordinal);

    public static Template Of(string name, bool coarse = false) => () => Build(name, coarse);

    public static SceneObject Build(string name, bool coarse = false)
    {
        var body = CreatureLibrary.Find(name);
        var mesh = CreatureLibrary.Mesh(name, coarse: coarse);
        var creature = new SceneObject(body.Name);
        BuildSkeleton(body, creature);
        var skin = new SceneObject("Skin", creature).Add(new SkinnedMeshRenderer { SharedMaterial = MaterialOf(body) });
        skin.Bind(mesh, creature.Transform);
        creature.Add(new Animator(PlanOf(body).Plan));
        return creature;
    }

    public static Material MaterialOf(Body body)
    {
        var material = new Material(body.Shader);
        material.SetFloat("_Fur", body.Fur);
        // Fights and the map ask a material whether it has these before they change them.
        material.SetFloat("_Outline", 0);
        material.SetColor("_OutlineColor", Color.Black);
        material.SetFloat("_EmissiveBlink", 0);
        material.SetFloat("_Amount", 0);
        material.SetColor("_FadeColor", Color.Clear);
        if (body.Mist <= 0)
            return material;
        material.Blending = Blending.Cutout;
        material.EnableKeyword("MIST");
        material.SetFloat("_MistHeight", body.Mist);
        return material;
    }

    public static (CreatureClips Clips, AnimatorPlan Plan) PlanOf(Body body) => Plans.GetOrAdd(body.Name, _ =>
    {
        var clips = new CreatureClips(body);
        return (clips, MonsterPlan.Of(clips));
    });

    /// <summary>One object a bone, each below the one it hangs on.</summary>
    public static void BuildSkeleton(Body body, SceneObject root)
    {
        var made = new SceneObject[body.Bones.Count];
        for (var i = 0; i < made.Length; i++)
        {
            var bone = body.Bones[i];
            made[i] = new(bone.Name, bone.Parent < 0 ? root : made[bone.Parent]);
            made[i].Transform.LocalPosition = bone.Parent < 0 ? bone.Head : bone.Head - body.Bones[bone.Parent].Head;
        }
    }
}
