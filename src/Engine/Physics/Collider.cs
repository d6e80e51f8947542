using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Physics;

/// <summary>A shape for ray casts and thrown bodies. Active while it is enabled and its object is active.</summary>
public abstract class Collider : Component
{
    /// <summary>Found by queries, but does not stop thrown bodies.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>Centre of the shape in object space.</summary>
    public Vector3 Center { get; set; }

    public Vector3 WorldCenter => Transform.ToWorld(Center);

    /// <summary>Radius of a bounding sphere in world space.</summary>
    protected internal abstract float BoundingRadius { get; }

    /// <summary>The entry point of a ray. Null if it misses or starts inside.</summary>
    protected internal abstract (float Distance, Vector3 Normal)? Raycast(Ray ray);

    /// <summary>The point of the shape nearest to a world position; the position itself if it lies inside.</summary>
    public abstract Vector3 ClosestPoint(Vector3 to);

    protected internal override void OnEnabled() => Host.Current.Physics.Add(this);

    protected internal override void OnDisabled() => Host.Current.Physics.Remove(this);

    /// <summary>The absolute scale of the object.</summary>
    protected Vector3 Scale => Vector3.Abs(Transform.WorldScale);

    protected static float Largest(Vector3 of) => MathF.Max(of.X, MathF.Max(of.Y, of.Z));

    protected static (float Distance, Vector3 Normal)? RaycastSphere(Ray ray, Vector3 center, float radius)
    {
        var away = ray.Origin - center;
        var along = Vector3.Dot(away, ray.Direction);
        // Computed from the nearest point of the ray, which loses less precision than squaring the full distance.
        var aside = (away - ray.Direction * along).LengthSquared();
        var half = radius * radius - aside;
        if (half < 0f)
            return null;
        var distance = -along - MathF.Sqrt(half);
        return distance < 0f ? null : (distance, Vector3.Normalize(ray.At(distance) - center));
    }
}
