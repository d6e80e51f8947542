using System.Numerics;

namespace MorvaneWorld.Engine.Physics;

/// <summary>
/// A sphere that flies, bounces and comes to rest, simulated in fixed steps of game time. Collisions are swept, so that it never tunnels.
/// There is no gravity but <see cref="Force"/>.
/// </summary>
public sealed class ThrownBody : Component
{
    /// <summary>Slower than this, it no longer bounces off.</summary>
    private const float Resting = 0.4f;

    private const float Gap = 0.001f;

    private SphereCollider? ball;

    public float Mass { get; set; } = 1f;

    /// <summary>Stands where its object stands: at rest, or stopped in flight and to be let go again.</summary>
    public bool IsKinematic { get; set; } = true;

    public Vector3 Velocity { get; set; }

    /// <summary>Pulls at every step: gravity, for example.</summary>
    public Vector3 Force { get; set; }

    public bool ForceIsOn { get; set; } = true;

    /// <summary>Part of its speed that is left after a bounce.</summary>
    public float Bounciness { get; set; } = 0.35f;

    /// <summary>Part of its speed along the ground that each contact takes.</summary>
    public float Friction { get; set; } = 0.12f;

    /// <summary>What it bounces off, one bit a layer.</summary>
    public uint Layers { get; set; } = PhysicsWorld.AllLayers;

    /// <summary>It has met something, again at every bounce.</summary>
    public event Action<RayHit>? Touched;

    protected internal override void OnFixedUpdate()
    {
        if (IsKinematic)
            return;
        if (ForceIsOn)
            Velocity += Force / Mass * Clock.FixedStep;
        ball ??= GetComponent<SphereCollider>();
        var radius = ball?.Reach ?? 0.1f;
        var left = Clock.FixedStep;
        // A corner may throw it from one wall to the next within a step.
        for (var bounces = 0; bounces < 4 && left > 0f && !IsKinematic && Velocity != Vector3.Zero; bounces++)
        {
            var from = ball?.WorldCenter ?? Transform.Position;
            var way = Velocity * left;
            if (Host.Current.Physics.SweepBall(from, way, radius, Layers, ball) is not { } hit)
            {
                Transform.Position += way;
                return;
            }

            left -= hit.Distance / Velocity.Length();
            Transform.Position += Vector3.Normalize(way) * hit.Distance + hit.Normal * Gap;
            Bounce(hit.Normal);
            Touched?.Invoke(hit);
        }
    }

    private void Bounce(Vector3 normal)
    {
        var into = Vector3.Dot(Velocity, normal);
        var along = Velocity - normal * into;
        var back = -into * Bounciness;
        Velocity = along * (1f - Friction) + normal * (back < Resting ? 0f : back);
    }
}
