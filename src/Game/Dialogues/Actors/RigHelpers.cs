namespace MorvaneWorld.Dialogues;

/// <summary>Copies one bone's rotation to another, after the animation.</summary>
/// <param name="offset">Euler angles.</param>
public sealed class RotationMirror(Transform source, Transform target, Vector3 offset = default) : Component
{
    protected override void OnLateUpdate() => target.Rotation = source.Rotation * Rotation.Euler(offset);
}

/// <summary>Binds a separately modelled limb to a character's skeleton, by the names of the bones.</summary>
public sealed class Stitches(SceneObject root, SceneObject limb) : Component
{
    public static void AddLimb(SceneObject root, SceneObject limb)
    {
        foreach (var renderer in limb.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true))
            renderer.Bind(renderer.Mesh!, root.Transform);
    }

    protected override void OnCreated() => AddLimb(root, limb);
}
