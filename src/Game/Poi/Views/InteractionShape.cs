/*
 * Reduces a collider to circles, so that a range check only compares distances on the ground. The
 * centres stay in local space and are converted in each call of Touches, so they follow the
 * object, while the radius is fixed with the scale at creation.
 */
namespace MorvaneWorld.Poi;

/// <summary>One or two circles on the ground that approximate a view's collider for range checks.</summary>
/// <param name="Centers">In the local space of the collider's object.</param>
/// <param name="Size">Total radius in metres.</param>
public sealed record InteractionShape(Transform? Space, Vector3[] Centers, float Radius, float Size)
{
    private const float BoxSize = 7;

    /// <summary>Never in range.</summary>
    public static InteractionShape None { get; } = new(null, [], 0, 0);

    /// <summary>
    /// A box has a size but no centres, so it is never in range.
    /// </summary>
    public static InteractionShape Of(Collider? collider) => collider switch
    {
        SphereCollider sphere => Round(sphere, sphere.Radius * Largest(sphere.Transform.WorldScale)),
        CapsuleCollider capsule => Of(capsule),
        BoxCollider => None with { Size = BoxSize },
        _ => None,
    };

    /// <summary>Ignores heights.</summary>
    public bool Touches(Vector3 point, float reach)
    {
        foreach (var center in Centers)
        {
            // Space is only null in shapes without centres, for which this loop does not run.
            if ((Space!.ToWorld(center) - point).Flat().LengthSquared() < (Radius + reach) * (Radius + reach))
                return true;
        }

        return false;
    }

    private static InteractionShape Of(CapsuleCollider capsule)
    {
        // The scale along the axis is used for the length and then set to 0, so that only the
        // other two determine the radius. With scale (2, 3, 4), axis 0, height 5 and radius 1, the
        // length is 10 and the radius 4.
        var across = capsule.Transform.WorldScale;
        var toEnd = Vector3.Zero;
        var length = across[capsule.Axis] * capsule.Height;
        across[capsule.Axis] = 0;
        toEnd[capsule.Axis] = capsule.Height / 2 - capsule.Radius;
        var radius = Largest(across) * capsule.Radius;
        // An upright capsule is a single circle from above, and one no longer than its diameter is
        // a sphere.
        return capsule.Axis == 1 || toEnd[capsule.Axis] <= 0
            ? Round(capsule, radius)
            : new(capsule.Transform, [capsule.Center - toEnd, capsule.Center + toEnd], radius, length / 2);
    }

    private static InteractionShape Round(Collider collider, float radius) => new(collider.Transform, [collider.Center], radius, radius);

    private static float Largest(Vector3 of) => MathF.Max(of.X, MathF.Max(of.Y, of.Z));
}
