using System.Numerics;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Physics;

public sealed class SphereCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    protected internal override float Reach => Radius * Largest(Scale);

    public override Vector3 ClosestPoint(Vector3 to)
    {
        var away = to - WorldCenter;
        var distance = away.Length();
        return distance <= Reach ? to : WorldCenter + away * (Reach / distance);
    }

    protected internal override (float Distance, Vector3 Normal)? Meet(Ray ray) => MeetBall(ray, WorldCenter, Reach);
}
