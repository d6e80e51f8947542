namespace MorvaneWorld.Dialogues;

/// <summary>Copies the rotation of a bone to another one after the animation.</summary>
/// <param name="offset">Euler angles.</param>
public sealed class RotationMirror(Transform source, Transform target, Vector3 offset = default) : Component
{
    protected override void OnLateUpdate() => target.Rotation = source.Rotation * Rotation.Euler(offset);
}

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
