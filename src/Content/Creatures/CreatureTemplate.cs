/*
 * Turns bodies from CreatureLibrary into scene objects. Build creates the bones, hangs the skin on
 * them and adds an animator; a creature that is not coarse also gets shadow settings and a
 * MonsterLook. AddSkin and BuildRigid take material and passes from the same helpers, so monsters
 * and swords are drawn alike. Meshes are generated on first use, so calling Prepare beforehand
 * keeps that delay out of Build. Clips and animator plans are cached per body name and shared by
 * its creatures.
 */
using System.Collections.Concurrent;
using MorvaneWorld.Content.Creatures.Moving;
using MorvaneWorld.Content.Creatures.Shaping;
using MorvaneWorld.Enviro;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Creatures;

/// <summary>Builds a creature: skeleton, skinned mesh and animator.</summary>
public static class CreatureTemplate
{
    /// <summary>Early, because creatures hide much of what is behind them.</summary>
    public const int BodyQueue = 1900;

    /// <summary>Icons of the map hide the eyes of a creature behind them.</summary>
    private const int EyesQueue = MapIcon.RenderQueue - 1;

    private static readonly ConcurrentDictionary<string, (CreatureClips Clips, AnimatorPlan Plan)> Plans = new(StringComparer.Ordinal);

    public static Template Of(string name, bool coarse = false) => () => Build(name, coarse);

    public static SceneObject Build(string name, bool coarse = false)
    {
        var body = CreatureLibrary.Find(name);
        var creature = new SceneObject(body.Name);
        BuildSkeleton(body, creature);
        var skin = AddSkin(name, creature, coarse);
        var animator = creature.Add(new Animator(PlanOf(body).Plan));
        // Coarse creatures end here without a MonsterLook, so the wind-up glow and the closing of
        // the eyes are not driven for them.
        if (coarse)
            return creature;
        // Mist above 0 switches the shadow off. Other bodies cast it with the coarse mesh,
        // although the visible skin is the fine one.
        skin.ShadowMesh = body.Mist > 0 ? null : CreatureLibrary.Mesh(name, coarse: true);
        skin.CastsShadow = body.Mist <= 0;
        // PlanOf returns the cached pair again, so MonsterLook reads its event times from the same
        // clips that the animator's plan was built with.
        creature.Add(new MonsterLook(animator, skin, PlanOf(body).Clips));
        return creature;
    }

    /// <summary>Generates all meshes that <see cref="Build"/> needs. Slow; can be called from any thread.</summary>
    public static void Prepare(string name, bool coarse = false)
    {
        // A fine creature needs the coarse mesh too, for its shadow. If coarse is set, the second
        // call finds the mesh already made.
        CreatureLibrary.Shaped(name, coarse: true);
        CreatureLibrary.Shaped(name, coarse: coarse);
    }

    /// <summary>Adds a body's skin, outline and eyes to an existing skeleton.</summary>
    public static SkinnedMeshRenderer AddSkin(string name, SceneObject skeleton, bool coarse = false)
    {
        var shaped = CreatureLibrary.Shaped(name, coarse: coarse);
        var skin = new SkinnedMeshRenderer { SharedMaterial = MaterialOf(CreatureLibrary.Find(name)), Passes = PassesOf(shaped) };
        new SceneObject("Skin", skeleton).Add(skin).Bind(shaped.Skin, skeleton.Transform);
        return skin;
    }

    /// <summary>Builds a body without a skeleton, such as a sword.</summary>
    public static SceneObject BuildRigid(string name, bool coarse = false)
    {
        var shaped = CreatureLibrary.Shaped(name, coarse: coarse);
        var made = new SceneObject(name);
        made.Add(new MeshRenderer { Mesh = shaped.Skin, SharedMaterial = MaterialOf(CreatureLibrary.Find(name)), Passes = PassesOf(shaped) });
        return made;
    }

    public static Material MaterialOf(Body body)
    {
        var material = new Material(body.Shader) { RenderQueue = BodyQueue };
        material.SetFloat("_Fur", body.Fur);
        // The highest bone end, for bodies with at least four bones. Smaller ones get 0, and Max
        // never meets an empty list, on which it would throw.
        material.SetFloat("_Height", body.Bones.Count > 3 ? body.Bones.Max(bone => bone.Tail.Y) : 0);
        material.SetFloat("_MistHeight", body.Mist);
        material.SetKeyword("GHOST", body.Mist > 0);
        material.SetColor("_BellyColor", body.BellyColor ?? Color.Clear);
        material.SetColor("_PatternColor", body.Pattern?.Color.WithAlpha(body.Pattern.Strength) ?? Color.Clear);
        // Fights and the map only set these properties if the material contains them.
        foreach (var value in (string[])["_Outline", "_Pointed", "_EmissiveBlink", "_Amount", "_Burning", "_diffuseBlendAmount"])
            material.SetFloat(value, 0);
        material.SetColor("_OutlineColor", Color.Black);
        material.SetColor("_FadeColor", Color.Clear);
        return material;
    }

    public static (CreatureClips Clips, AnimatorPlan Plan) PlanOf(Body body) => Plans.GetOrAdd(body.Name, _ =>
    {
        var clips = new CreatureClips(body);
        return (clips, MonsterPlan.Of(clips));
    });

    /// <summary>Creates an object per bone, below its parent bone.</summary>
    public static void BuildSkeleton(Body body, SceneObject root)
    {
        var made = new SceneObject[body.Bones.Count];
        for (var i = 0; i < made.Length; i++)
        {
            var bone = body.Bones[i];
            // A parent has to precede its children in Bones, because its entry in the array is
            // still null otherwise.
            made[i] = new(bone.Name, bone.Parent < 0 ? root : made[bone.Parent]);
            // Heads share one body space, but local positions count from the parent: a head at
            // height 1.4 under a parent at 1.0 gets 0.4.
            made[i].Transform.LocalPosition = bone.Parent < 0 ? bone.Head : bone.Head - body.Bones[bone.Parent].Head;
        }

        // Runs after all bones exist, so a follower may come before its source in the list.
        foreach (var (bone, source, weight) in body.Followers)
            made[body.IndexOf(bone)].Add(new ConstraintRotation(made[body.IndexOf(source)].Transform, weight));
    }

    private static RenderPass[] PassesOf(ShapedBody shaped)
    {
        var outline = new RenderPass(shaped.Outline, new("CreatureOutline") { RenderQueue = DrawOrder.OutlineQueue });
        var glow = new Material("CreatureEyes") { Blending = Blending.Alpha, DoubleSided = true, RenderQueue = EyesQueue };
        return shaped.Eyes is { } eyes ? [outline, new(eyes, glow)] : [outline];
    }
}
