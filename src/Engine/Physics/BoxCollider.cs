/*
 * Answers nearest-point and ray queries for a turned box by moving the query into the box's own
 * frame, where the box is centred on the origin and aligned with the axes, and turning the result
 * back. Only position and rotation are undone; scale goes into the half extents, so distances stay
 * in world units.
 */
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Physics;

/// <summary>A box along the object's axes. With a size of 0 on one axis it is a plate that can be hit from both sides.</summary>
public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>
    /// Half the diagonal reaches the corners: a size of (3, 4, 0) at scale 1 gives 2.5.
    /// </summary>
    protected internal override float BoundingRadius => (Size * Scale).Length() / 2f;

    /// <summary>Sets centre and size to bounds in the object's space, such as those of its mesh.</summary>
    public BoxCollider Fit(Bounds bounds)
    {
        Center = bounds.Center;
        Size = bounds.Size;
        return this;
    }

    public override Vector3 ClosestPoint(Vector3 to)
    {
        var rotation = Transform.Rotation;
        var local = Vector3.Transform(to - WorldCenter, Quaternion.Conjugate(rotation));
        var half = Vector3.Abs(Size) * Scale / 2f;
        var inside = Vector3.Clamp(local, -half, half);
        // Clamping leaves an inside point unchanged, so exact equality is the inside test.
        // Returning the argument itself avoids rounding from turning it there and back.
        return inside == local ? to : WorldCenter + Vector3.Transform(inside, rotation);
    }

    protected internal override (float Distance, Vector3 Normal)? Raycast(Ray ray)
    {
        var rotation = Transform.Rotation;
        var back = Quaternion.Conjugate(rotation);
        var origin = Vector3.Transform(ray.Origin - WorldCenter, back);
        var direction = Vector3.Transform(ray.Direction, back);
        var half = Vector3.Abs(Size) * Scale / 2f;
        var enter = float.NegativeInfinity;
        var leave = float.PositiveInfinity;
        var side = 0;
        for (var axis = 0; axis < 3; axis++)
        {
            // A ray parallel to a pair of faces never crosses them, and dividing would give
            // infinity or NaN. It misses if it starts outside them; otherwise this axis sets no
            // limit.
            if (MathF.Abs(direction[axis]) < 1e-9f)
            {
                if (MathF.Abs(origin[axis]) > half[axis])
                    return null;
                continue;
            }

            var one = (-half[axis] - origin[axis]) / direction[axis];
            var other = (half[axis] - origin[axis]) / direction[axis];
            // The ray is inside only while it is between all three pairs of faces, so the latest
            // entry counts, and its axis tells which face was hit.
            if (MathF.Min(one, other) > enter)
            {
                enter = MathF.Min(one, other);
                side = axis;
            }

            leave = MathF.Min(leave, MathF.Max(one, other));
        }

        // With half extents of 1, a ray from z = −5 along +z enters at 4 and leaves at 6. A
        // negative entry means that the ray starts inside or the box lies behind.
        if (enter < 0f || enter > leave)
            return null;
        var normal = Vector3.Zero;
        normal[side] = -MathF.Sign(direction[side]);
        return (enter, Vector3.Transform(normal, rotation));
    }
}
