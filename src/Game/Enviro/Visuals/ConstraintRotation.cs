/*
 * Records its own and the source's local rotation once, at creation, and computes its rotation
 * from them and the source's current one in each late update. The source must therefore exist at
 * creation. Once it is destroyed, the last rotation stays.
 */
namespace MorvaneWorld.Enviro;

/// <summary>Copies another transform's local rotation with a weight, and keeps the initial offset between them.</summary>
public sealed class ConstraintRotation(Transform source, float weight = 1, ConstraintRotation.Constraint constraint = default) : Component
{
    public enum Constraint
    {
        None = 0,

        /// <summary>Around the x axis only.</summary>
        X = 1,
    }

    private Quaternion offset;
    private Quaternion sourceAtRest;

    protected override void OnCreated()
    {
        offset = InverseIfNegative(Transform.LocalRotation * Quaternion.Inverse(source.LocalRotation));
        sourceAtRest = InverseIfNegative(source.LocalRotation);
    }

    protected override void OnLateUpdate()
    {
        if (source.Object.IsDestroyed)
            return;
        // Weight 0 holds sourceAtRest and 1 follows the source fully. At 0.5, a source turned 40
        // degrees away from sourceAtRest counts as turned by 20.
        var rotation = offset * Quaternion.Slerp(sourceAtRest, source.LocalRotation, weight);
        // With X, only the x angle is taken over, and y and z keep this transform's present
        // values.
        Transform.LocalRotation = constraint == Constraint.X
            ? Rotation.Euler(Transform.LocalEulerAngles with { X = rotation.ToEuler().X })
            : rotation;
    }

    private static Quaternion InverseIfNegative(Quaternion rotation) => rotation.W < 0 ? Quaternion.Inverse(rotation) : rotation;
}
