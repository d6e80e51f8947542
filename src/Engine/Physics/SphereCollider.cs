/*
 * Uses one world radius, BoundingRadius, for all its queries. The largest axis scale sets it, so
 * the shape stays a sphere: scale (1, 3, 2) turns radius 0.5 into 1.5.
 */
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Physics;

public sealed class SphereCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    protected internal override float BoundingRadius => Radius * Largest(Scale);

    public override Vector3 ClosestPoint(Vector3 to)
    {
        var away = to - WorldCenter;
        var distance = away.Length();
        // The inside case also catches a distance of 0 before the division.
        return distance <= BoundingRadius ? to : WorldCenter + away * (BoundingRadius / distance);
    }

    protected internal override (float Distance, Vector3 Normal)? Raycast(Ray ray) => RaycastSphere(ray, WorldCenter, BoundingRadius);
}
