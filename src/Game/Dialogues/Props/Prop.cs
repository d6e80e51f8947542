using System.Collections;

namespace MorvaneWorld.Dialogues;

public readonly record struct PropReference(string Slug, string Address);

/// <summary>A local pose of a prop.</summary>
public sealed record PropTransformation
{
    public Vector3 Position { get; init; }

    /// <summary>As Euler angles in degrees.</summary>
    public Vector3 Rotation { get; init; }

    public Vector3 Scale { get; init; } = Vector3.One;

    public void ApplyTo(Transform transform)
    {
        transform.LocalPosition = Position;
        transform.LocalEulerAngles = Rotation;
        transform.LocalScale = Scale;
    }
}

/// <summary>An object that a character can hold. Belongs on its root.</summary>
public class Prop : Component
{
    private Routine? reparenting;

    public virtual Transform GetTransform() => Transform;

    /// <summary>Attaches it to a bone, with the identity as its local pose.</summary>
    public virtual void Apply(Transform bone)
    {
        reparenting?.Stop();
        Attach(Transform, bone);
    }

    /// <summary>Changes the parent at the end of the frame, when the hand has its final pose. The prop keeps its world pose.</summary>
    public void SetPropNewParent(Transform? bone)
    {
        reparenting?.Stop();
        reparenting = RoutineRunner.PlayRoutine(ReparentAtEndOfFrame(bone));
    }

    public void UpdateTransform(PropTransformation transformation) => transformation.ApplyTo(GetTransform());

    public void Toggle(bool isEnabled) => Object.ActiveSelf = GetTransform().Object.ActiveSelf = isEnabled;

    public void CleanUp()
    {
        GetTransform().Object.Destroy();
        Object.Destroy();
    }

    protected static void Attach(Transform part, Transform bone)
    {
        part.SetParent(bone, keepWorldPose: false);
        new PropTransformation().ApplyTo(part);
    }

    protected virtual void Reparent(Transform? bone) => Transform.SetParent(bone);

    private IEnumerator ReparentAtEndOfFrame(Transform? bone)
    {
        yield return Wait.EndOfFrame;
        if (!IsDestroyed && bone is not { Object.IsDestroyed: true })
            Reparent(bone);
    }
}

/// <summary>A prop with a separate rig. The rig is attached to the same bone and animated with the character.</summary>
public sealed class DynamicProp(Transform rig) : Prop
{
    public override Transform GetTransform() => rig;

    public override void Apply(Transform bone)
    {
        Attach(rig, bone);
        base.Apply(bone);
    }

    protected override void Reparent(Transform? bone)
    {
        base.Reparent(bone);
        rig.SetParent(Transform);
    }
}
