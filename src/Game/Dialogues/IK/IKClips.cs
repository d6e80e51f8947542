using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Dialogues;

/// <summary>Attaches an IK target to its original parent.</summary>
public sealed class Attach(string childName) : ActorClip<IKReferences>
{
    protected override void OnEnter() => Actor.Attach(childName);
}

/// <summary>Attaches an IK target to another part of the character, or to an object attached to the character.</summary>
public sealed class AttachToAnother(string childName, string targetName) : ActorClip<IKReferences>
{
    protected override void OnEnter() => Actor.Attach(childName, targetName);
}

/// <summary>Detaches an IK target from its original parent during the clip, or permanently if the clip has no length.</summary>
public sealed class Detach(string childName) : ActorClip<IKReferences>
{
    public override float Length { get; set; } = 1;

    protected override void OnEnter() => Actor.Detach(childName);

    protected override void OnExit()
    {
        if (Length > 0)
            Actor.Attach(childName);
    }
}

/// <summary>Resets the local pose of an IK target.</summary>
public sealed class ResetTransform(string childName) : ActorClip<IKReferences>
{
    protected override void OnEnter()
    {
        if (Actor.Get(childName) is { } target)
        {
            target.LocalPosition = Vector3.Zero;
            target.LocalRotation = Quaternion.Identity;
        }
    }
}

/// <summary>Moves an IK target to a local pose during the blend-in, and back during the blend-out.</summary>
public sealed class Move : ActorClip<IKReferences>
{
    private readonly string childName;
    private readonly (Vector3 Position, Quaternion Rotation) goal;
    private (Vector3 Position, Quaternion Rotation) start;
    private Transform? target;

    public Move(string childName, Vector3 targetPosition, Vector3 targetRotation = default)
    {
        this.childName = childName;
        goal = (targetPosition, Rotation.Euler(targetRotation));
        Length = 1;
        BlendIn = 0.1f;
        BlendOut = 0.1f;
    }

    protected override void OnEnter()
    {
        target = Actor.Get(childName);
        if (target is not null)
            start = (target.LocalPosition, target.LocalRotation);
    }

    protected override void OnUpdate(float time, float previousTime)
    {
        target?.LocalPosition = Vector3.Lerp(start.Position, goal.Position, GetClipWeight(time));
        target?.LocalRotation = Quaternion.Slerp(start.Rotation, goal.Rotation, GetClipWeight(time));
    }
}

/// <summary>Changes the solver's weights during the clip, and restores them afterwards.</summary>
public sealed class IKPropertiesClip : ActorClip<BipedIK>
{
    private readonly (Limb Limb, LimbWeights Weights)[] targets;
    private LimbWeights[] initial = [];

    /// <param name="targets">Other limbs are not changed, so that each limb can have its own clip.</param>
    public IKPropertiesClip(params (Limb Limb, LimbWeights Weights)[] targets)
    {
        this.targets = targets;
        Length = 1;
        BlendIn = 0.1f;
        BlendOut = 0.1f;
    }

    /// <summary>Whether to replace the previous weights instead of adding to them.</summary>
    public bool OverrideWeight { get; init; } = true;

    protected override void OnEnter() => initial = [.. Actor.Weights];

    protected override void OnUpdate(float time, float previousTime)
    {
        foreach (var (limb, target) in targets)
        {
            var blended = LimbWeights.Lerp(initial[(int)limb], target, GetClipWeight(time));
            Actor.Weights[(int)limb] = OverrideWeight ? blended : initial[(int)limb] + blended;
        }
    }

    protected override void OnExit()
    {
        foreach (var (limb, _) in targets)
            Actor.Weights[(int)limb] = initial[(int)limb];
    }
}
