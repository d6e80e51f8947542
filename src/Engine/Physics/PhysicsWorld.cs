/*
 * Holds the enabled colliders and answers each query by going through them. Colliders enter and
 * leave by Add and Remove, which Collider calls when it is enabled or disabled. Ray queries filter
 * by layer and trigger, reject by bounding sphere, and only then ask the shape itself; SweepSphere
 * filters likewise but traces with ClosestPoint. The arithmetic takes ray directions to have unit
 * length, so that distances along them are world distances.
 */
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Physics;

/// <summary>
/// Ray and sphere casts against all active colliders. Layer masks have one bit per layer; triggers are included by default.
/// </summary>
public sealed class PhysicsWorld
{
    public const uint AllLayers = uint.MaxValue;

    /// <summary>Acceleration in metres per second squared.</summary>
    public static readonly Vector3 Gravity = new(0f, -9.81f, 0f);

    private readonly LiveList<Collider> colliders = new();

    /// <summary>The nearest hit.</summary>
    public RayHit? Raycast(Ray ray, float length = float.PositiveInfinity, uint layers = AllLayers, bool triggers = true)
    {
        RayHit? nearest = null;
        foreach (var collider in colliders)
        {
            // The nearest hit so far becomes the length limit, so colliders beyond it are rejected
            // early. At equal distance the later collider replaces the earlier one.
            if (Raycast(collider, ray, nearest?.Distance ?? length, layers, triggers) is { } hit)
                nearest = hit;
        }

        return nearest;
    }

    /// <summary>All hits, from near to far.</summary>
    public List<RayHit> RaycastAll(Ray ray, float length = float.PositiveInfinity, uint layers = AllLayers, bool triggers = true)
    {
        var hits = new List<RayHit>();
        foreach (var collider in colliders)
        {
            if (Raycast(collider, ray, length, layers, triggers) is { } hit)
                hits.Add(hit);
        }

        // List.Sort is not stable, so hits at the same distance come in no fixed order.
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return hits;
    }

    /// <summary>The colliders whose bounding spheres a ray meets, for models that stick out of theirs.</summary>
    public List<Collider> FindAround(Ray ray, uint layers)
    {
        var found = new List<Collider>();
        foreach (var collider in colliders)
        {
            // The infinite length switches off the far limit; only colliders behind the ray or too
            // far to its side drop out.
            if (IsAsked(collider, layers, triggers: true) && !IsFarAside(collider, ray, float.PositiveInfinity, 0f))
                found.Add(collider);
        }

        return found;
    }

    /// <summary>Whether a sphere touches any collider.</summary>
    public bool TouchesAny(Vector3 center, float radius, uint layers = AllLayers, bool triggers = true)
    {
        foreach (var collider in colliders)
        {
            // ClosestPoint returns the centre itself when it lies inside, giving a distance of 0,
            // so a sphere wholly within a collider counts too.
            if (IsAsked(collider, layers, triggers) && Vector3.DistanceSquared(collider.ClosestPoint(center), center) <= radius * radius)
                return true;
        }

        return false;
    }

    /// <summary>The first hit of a moving sphere. A collider that it already touches counts only if it moves towards it.</summary>
    public RayHit? SweepSphere(Vector3 from, Vector3 way, float radius, uint layers = AllLayers, Collider? except = null)
    {
        var length = way.Length();
        // Too short to give a reliable direction. The result is null even if the sphere already
        // overlaps something.
        if (length < 1e-7f)
            return null;
        var ray = new Ray(from, way / length);
        RayHit? first = null;
        foreach (var collider in colliders)
        {
            // The exception lets a body ignore its own collider, which would otherwise be in
            // contact from the start.
            if (collider == except || !IsAsked(collider, layers, triggers: false))
                continue;
            if (Sweep(collider, ray, first?.Distance ?? length, radius) is { } hit)
                first = hit;
        }

        return first;
    }

    internal void Add(Collider collider) => colliders.Add(collider);

    internal void Remove(Collider collider) => colliders.Remove(collider);

    /// <summary>
    /// Shifting binds tighter than the bitwise and, so layer 3 tests the mask against 8. Layers
    /// must be 0 to 31: a uint shift uses only the low five bits, so 32 would test the bit of layer
    /// 0.
    /// </summary>
    private static bool IsAsked(Collider collider, uint layers, bool triggers) =>
        (layers & 1u << collider.Object.Layer) != 0 && (triggers || !collider.IsTrigger);

    private static RayHit? Raycast(Collider collider, Ray ray, float length, uint layers, bool triggers)
    {
        if (!IsAsked(collider, layers, triggers) || IsFarAside(collider, ray, length, 0f))
            return null;
        // The bounding sphere may be within reach while the surface is not, so the exact distance
        // is checked again.
        return collider.Raycast(ray) is { } met && met.Distance <= length
            ? new RayHit(collider, met.Distance, ray.At(met.Distance), met.Normal)
            : null;
    }

    /// <summary>
    /// Cheap test before the exact one. For a centre 10 ahead and a reach of 1, a length of 8 is
    /// rejected (10 &gt; 9), while 9.5 passes. The factor 1.001 leaves room for rounding, so that
    /// grazing rays still get the exact test.
    /// </summary>
    private static bool IsFarAside(Collider collider, Ray ray, float length, float radius)
    {
        var away = collider.WorldCenter - ray.Origin;
        var along = Vector3.Dot(away, ray.Direction);
        var reach = collider.BoundingRadius + radius;
        return along < -reach || along > length + reach
            || (away - ray.Direction * along).LengthSquared() > reach * reach * 1.001f;
    }

    /// <summary>Sphere tracing: repeatedly advances by the distance to the collider.</summary>
    private static RayHit? Sweep(Collider collider, Ray ray, float length, float radius)
    {
        // Smaller than the gap that ThrownBody leaves after a hit; otherwise the body would still
        // count as touching when its next sweep begins.
        const float touching = 0.0005f;
        if (IsFarAside(collider, ray, length, radius))
            return null;
        var distance = 0f;
        // The free room is how far the sphere can move in any direction without contact, so no
        // step can jump over the collider. Straight towards a wall 5 away with radius 0.5, it
        // advances 4.5 and touches on the second pass.
        for (var i = 0; i < 64 && distance <= length; i++)
        {
            var at = ray.At(distance);
            var away = at - collider.ClosestPoint(at);
            var room = away.Length() - radius;
            if (room <= touching)
            {
                // A centre inside the collider has no outward direction. The reverse of the motion
                // stands in for it, which makes this a hit.
                var normal = away == Vector3.Zero ? -ray.Direction : Vector3.Normalize(away);
                // Contact while moving away or along the surface is no hit, which lets a resting
                // or sliding body leave.
                return Vector3.Dot(normal, ray.Direction) < 0f
                    ? new RayHit(collider, distance, at - normal * radius, normal)
                    : null;
            }

            distance += room;
        }

        return null;
    }
}
