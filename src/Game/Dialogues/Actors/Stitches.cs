namespace MorvaneWorld.Dialogues;

/// <summary>Binds the meshes of a separate limb to a character's skeleton by bone names.</summary>
public sealed class Stitches(SceneObject root, SceneObject limb) : Component
{
    public static void AddLimb(SceneObject root, SceneObject limb)
    {
        foreach (var renderer in limb.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true))
            renderer.Bind(renderer.Mesh!, root.Transform);
    }

    protected override void OnCreated() => AddLimb(root, limb);
}
