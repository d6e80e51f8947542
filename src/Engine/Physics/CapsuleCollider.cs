/*
 * Treats a capsule as the points within WorldRadius of a segment, whose ends are computed from the
 * transform for each query. ClosestPoint finds the nearest point of the segment and goes outwards
 * by the radius. Raycast tests the cylinder wall and a sphere at each end, keeps the nearest hit,
 * and then uses ClosestPoint to reject rays that start inside.
 */
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Physics;

/// <summary>A capsule along one of the object's axes.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    /// <summary>Total height, including the hemispheres.</summary>
    public float Height { get; set; } = 2f;

    /// <summary>0 = x, 1 = y, 2 = z.</summary>
    public int Axis { get; set; } = 1;

    /// <summary>
    /// When the height is less than the diameter, the segment shrinks to a point and the shape is a
    /// sphere, so the radius is then the larger reach.
    /// </summary>
    protected internal override float BoundingRadius => MathF.Max(Height * Scale[Axis] / 2f, WorldRadius);

    private float WorldRadius
    {
        get
        {
            var across = Scale;
            // Leaves out the scale along the axis, so that stretching the capsule lengthens it
            // without making it thicker.
            across[Axis] = 0f;
            return Radius * Largest(across);
        }
    }

    public override Vector3 ClosestPoint(Vector3 to)
    {
        var (a, b) = Ends();
        var way = b - a;
        var length = way.LengthSquared();
        // Both ends coincide when the capsule is only a sphere; the check avoids dividing by zero.
        var nearest = length == 0f ? a : a + way * Math.Clamp(Vector3.Dot(to - a, way) / length, 0f, 1f);
        var away = to - nearest;
        var distance = away.Length();
        return distance <= WorldRadius ? to : nearest + away * (WorldRadius / distance);
    }

    protected internal override (float Distance, Vector3 Normal)? Raycast(Ray ray)
    {
        var (a, b) = Ends();
        var radius = WorldRadius;
        var way = b - a;
        var length = way.Length();
        (float Distance, Vector3 Normal)? best = null;
        if (length > 1e-6f)
        {
            // Intersection with the cylinder, in terms of the components perpendicular to its axis.
            var along = way / length;
            var origin = ray.Origin - a;
            var flatDirection = ray.Direction - along * Vector3.Dot(ray.Direction, along);
            var flatOrigin = origin - along * Vector3.Dot(origin, along);
            var speed = flatDirection.LengthSquared();
            if (speed > 1e-12f)
            {
                var nearest = -Vector3.Dot(flatOrigin, flatDirection) / speed;
                var aside = (flatOrigin + flatDirection * nearest).LengthSquared();
                // Goes back from the point nearest to the axis by half the chord. With radius 1,
                // aside 0.36, speed 1 and nearest 5, that is 5 − 0.8 = 4.2. Max keeps the root
                // real for a ray that passes outside, which the condition below rejects.
                var distance = nearest - MathF.Sqrt(MathF.Max(0f, (radius * radius - aside) / speed));
                // Position along the segment. Hits beyond either end are left to the end spheres.
                var height = Vector3.Dot(origin + ray.Direction * distance, along);
                if (aside <= radius * radius && distance >= 0f && height >= 0f && height <= length)
                    best = (distance, Vector3.Normalize(flatOrigin + flatDirection * distance));
            }
        }

        foreach (var end in (ReadOnlySpan<Vector3>)[a, b])
        {
            if (RaycastSphere(ray, end, radius) is { } met && (best is null || met.Distance < best.Value.Distance))
                best = met;
        }

        // A ray that starts inside does not hit.
        return best is null || ClosestPoint(ray.Origin) == ray.Origin ? null : best;
    }

    private (Vector3 A, Vector3 B) Ends()
    {
        var half = Vector3.Zero;
        // The height includes the hemispheres, so the radius is taken off: height 2 and radius 0.5
        // put each end 0.5 from the centre.
        half[Axis] = MathF.Max(0f, Height * Scale[Axis] / 2f - WorldRadius);
        half = Vector3.Transform(half, Transform.Rotation);
        return (WorldCenter - half, WorldCenter + half);
    }
}
