namespace MorvaneWorld.Dialogues;

/// <summary>
/// A chain of bones that bends towards a target, such as a spine or a neck. The bend is distributed over its bones. Angles are in degrees.
/// </summary>
public sealed class BendingSegment(Transform firstTransform, Transform lastTransform)
{
    private const float UpSmoothing = 5;

    /// <summary>Ordered from the last bone to the first.</summary>
    private Transform[] chain = [];
    private Quaternion[] originRotations = [];
    private Vector3 referenceLookDir;
    private Vector3 referenceUpDir;
    private Vector3 dirUp;
    private float angleH;
    private float angleV;

    /// <summary>Smaller differences are ignored.</summary>
    public float ThresholdAngleDifference { get; init; }

    /// <summary>The fraction of the difference that is applied. Negative values turn away from the target.</summary>
    public float BendingMultiplier { get; init; } = 0.6f;

    /// <summary>The remaining difference never exceeds this value, except by the limit of <see cref="MaxBendingAngle"/>.</summary>
    public float MaxAngleDifference { get; init; } = 30;

    public float MaxBendingAngle { get; init; } = 80;

    public float Responsiveness { get; init; } = 5;

    private Quaternion ParentRotation => firstTransform.Parent?.Rotation ?? Quaternion.Identity;

    /// <summary>Returns the bending angle for the angle between the reference direction and the target.</summary>
    public float BendFor(float difference)
    {
        var followed = MathF.Max(0, MathF.Abs(difference) - ThresholdAngleDifference) * MathF.Abs(BendingMultiplier);
        var bend = MathF.Max(followed, MathF.Abs(difference) - MaxAngleDifference) * MathF.Sign(difference) * MathF.Sign(BendingMultiplier);
        return Math.Clamp(bend, -MaxBendingAngle, MaxBendingAngle);
    }

    internal void Initialize(Vector3 forward, Vector3 up, bool restsUnrotated)
    {
        var intoParent = Quaternion.Conjugate(ParentRotation);
        referenceLookDir = Vector3.Transform(forward, intoParent);
        referenceUpDir = Vector3.Transform(up, intoParent);
        angleH = 0;
        angleV = 0;
        dirUp = referenceUpDir;
        var bones = new List<Transform> { lastTransform };
        while (bones[^1] != firstTransform && bones[^1].Parent is { } parent)
            bones.Add(parent);
        chain = [.. bones];
        originRotations = [.. bones.Select(bone => restsUnrotated ? Quaternion.Identity : bone.LocalRotation)];
    }

    internal void Bend(Vector3 target, LookAtSystem system, float seconds)
    {
        for (var i = 0; system.OverrideAnimation && i < chain.Length; i++)
            chain[i].LocalRotation = originRotations[i];

        var parent = ParentRotation;
        var goal = Vector3.Transform(target - lastTransform.Position, Quaternion.Conjugate(parent));
        var horizontal = LookAtSystem.AngleAroundAxis(referenceLookDir, goal, referenceUpDir);
        var vertical = LookAtSystem.AngleAroundAxis(goal.Across(referenceUpDir), goal, Vector3.Cross(referenceUpDir, goal));
        var step = Math.Clamp(system.Responsiveness * Responsiveness * seconds, 0, 1);
        angleH = float.Lerp(angleH, BendFor(horizontal), step);
        angleV = float.Lerp(angleV, BendFor(vertical), step);

        var turn = Rotation.About(referenceUpDir, angleH) * Rotation.About(Vector3.Cross(referenceUpDir, referenceLookDir), angleV);
        var look = Vector3.Transform(referenceLookDir, turn);
        var upGoal = referenceUpDir;
        Vectors.Orthonormalize(ref look, ref upGoal);
        dirUp = Vector3.Lerp(dirUp, upGoal, MathF.Min(1, seconds * UpSmoothing));
        Vectors.Orthonormalize(ref look, ref dirUp);

        var bend = parent * Rotation.Look(look, dirUp) * Quaternion.Conjugate(parent * Rotation.Look(referenceLookDir, referenceUpDir));
        var share = Quaternion.Slerp(Quaternion.Identity, bend, system.Effect / chain.Length);
        foreach (var bone in chain)
            bone.Rotation = share * bone.Rotation;
    }
}
