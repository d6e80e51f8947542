using System.Numerics;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Physics;

/// <summary>A shape for ray casts and thrown bodies. Active while it is enabled and its object is active.</summary>
public abstract class Collider : Component
{
    /// <summary>Only told of by queries; thrown things fly through.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>Middle of the shape, in the object's own space.</summary>
    public Vector3 Center { get; set; }

    public Vector3 WorldCenter => Transform.ToWorld(Center);

    /// <summary>Of a ball in the world that holds the whole shape.</summary>
    protected internal abstract float Reach { get; }

    /// <summary>Where a ray enters; none when it misses or begins inside.</summary>
    protected internal abstract (float Distance, Vector3 Normal)? Meet(Ray ray);

    /// <summary>The point of the shape nearest to another in the world; that point itself when it lies inside.</summary>
    public abstract Vector3 ClosestPoint(Vector3 to);

    protected internal override void OnEnabled() => Host.Current.Physics.Add(this);

    protected internal override void OnDisabled() => Host.Current.Physics.Remove(this);

    /// <summary>The object's scale, without a sign.</summary>
    protected Vector3 Scale => Vector3.Abs(Transform.WorldScale);

    protected static float Largest(Vector3 of) => MathF.Max(of.X, MathF.Max(of.Y, of.Z));

    protected static (float Distance, Vector3 Normal)? MeetBall(Ray ray, Vector3 center, float radius)
    {
        var away = ray.Origin - center;
        var along = Vector3.Dot(away, ray.Direction);
        // From the nearest point of the ray: far shorter numbers than the square of a long way.
        var aside = (away - ray.Direction * along).LengthSquared();
        var half = radius * radius - aside;
        if (half < 0f)
            return null;
        var distance = -along - MathF.Sqrt(half);
        return distance < 0f ? null : (distance, Vector3.Normalize(ray.At(distance) - center));
    }
}
