using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Dialogues;

/// <summary>Puts an IK target back under its home parent.</summary>
public sealed class Attach(string childName) : ActorClip<IKReferences>
{
    protected override void OnEnter() => Actor.Attach(childName);
}

/// <summary>Hangs an IK target on another part of the character, or on something that they carry.</summary>
public sealed class AttachToAnother(string childName, string targetName) : ActorClip<IKReferences>
{
    protected override void OnEnter() => Actor.Attach(childName, targetName);
}

/// <summary>Frees an IK target from its home parent while the clip lasts; for good when it has no length.</summary>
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

/// <summary>Moves an IK target onto its parent.</summary>
public sealed class ResetTransform(string childName) : ActorClip<IKReferences>
{
    protected override void OnEnter()
    {
        if (Actor.Get(childName) is { } target)
            (target.LocalPosition, target.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }
}

/// <summary>Moves an IK target to a local pose over the blend-in, and back over the blend-out.</summary>
public sealed class Move : ActorClip<IKReferences>
{
    private readonly string childName;
    private readonly (Vector3 Position, Quaternion Rotation) goal;
    private (Vector3 Position, Quaternion Rotation) start;
    private Transform? target;

    public Move(string childName, Vector3 targetPosition, Vector3 targetRotation = default)
    {
        (this.childName, goal) = (childName, (targetPosition, Rotation.Euler(targetRotation)));
        (Length, BlendIn, BlendOut) = (1, 0.1f, 0.1f);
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

/// <summary>Blends the solver's twelve weights while it lasts, and restores them afterwards.</summary>
public sealed class IKPropertiesClip : ActorClip<BipedIK>
{
    private readonly (Limb Limb, LimbWeights Weights)[] targets;
    private LimbWeights[] initial = [];

    /// <param name="targets">Limbs that are left out stay as they are, so that each limb can have a clip of its own.</param>
    public IKPropertiesClip(params (Limb Limb, LimbWeights Weights)[] targets) =>
        (this.targets, Length, BlendIn, BlendOut) = (targets, 1, 0.1f, 0.1f);

    /// <summary>False adds the blend to what the weights were.</summary>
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
