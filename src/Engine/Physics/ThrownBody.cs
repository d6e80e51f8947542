namespace MorvaneWorld.Engine.Physics;

/// <summary>
/// A sphere that flies, bounces and comes to rest, simulated in fixed steps of game time. Collisions are swept, so that it never tunnels.
/// There is no gravity but <see cref="Force"/>.
/// </summary>
public sealed class ThrownBody : Component
{
    /// <summary>Minimum speed in metres per second for a bounce.</summary>
    private const float Resting = 0.4f;

    private const float Gap = 0.001f;

    private SphereCollider? ball;

    public float Mass { get; set; } = 1f;

    /// <summary>While set, the body does not move by itself.</summary>
    public bool IsKinematic { get; set; } = true;

    public Vector3 Velocity { get; set; }

    /// <summary>Applied in every step while <see cref="ForceIsOn"/> is set, for example gravity.</summary>
    public Vector3 Force { get; set; }

    public bool ForceIsOn { get; set; } = true;

    /// <summary>Fraction of the speed kept after a bounce.</summary>
    public float Bounciness { get; set; } = 0.35f;

    /// <summary>Fraction of the tangential speed lost at each contact.</summary>
    public float Friction { get; set; } = 0.12f;

    /// <summary>Layer mask of the colliders that it hits.</summary>
    public uint Layers { get; set; } = PhysicsWorld.AllLayers;

    /// <summary>Raised at each hit.</summary>
    public event Action<RayHit>? Touched;

    protected internal override void OnFixedUpdate()
    {
        if (IsKinematic)
            return;
        if (ForceIsOn)
            Velocity += Force / Mass * Clock.FixedStep;
        ball ??= GetComponent<SphereCollider>();
        var radius = ball?.BoundingRadius ?? 0.1f;
        var left = Clock.FixedStep;
        // Near a corner the body may bounce several times within one step.
        for (var bounces = 0; bounces < 4 && left > 0f && !IsKinematic && Velocity != Vector3.Zero; bounces++)
        {
            var from = ball?.WorldCenter ?? Transform.Position;
            var way = Velocity * left;
            if (Host.Current.Physics.SweepSphere(from, way, radius, Layers, ball) is not { } hit)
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
