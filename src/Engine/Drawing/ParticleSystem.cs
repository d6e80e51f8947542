/*
 * Simulates particles in a fixed array whose first count entries are the living ones; their order
 * changes when one dies. Each update goes through Advance, which first moves and removes particles
 * and then emits new ones, so a new particle is not moved in the step that creates it. Play only
 * prepares the emission: particles appear with the next Advance of a positive time. Draw turns the
 * living entries into instances for the draw list.
 */
namespace MorvaneWorld.Engine.Drawing;

/// <summary>
/// Emits and simulates particles in world space. Play, stop and similar calls include the emitters below it unless told otherwise.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    private struct Particle
    {
        public Vector3 Position, Velocity;
        public float Age, Life, Size, Turn, Spin;
    }

    private readonly Particle[] particles;
    private readonly ParticleInstance[] drawn;
    private readonly Random chance;
    private int count;
    private float particlesToEmit;
    private float time;
    private bool isEmitting;

    public ParticleSystem(ParticlePlan plan, int seed = 0)
    {
        Plan = plan;
        particles = new Particle[plan.MaxParticles];
        drawn = new ParticleInstance[plan.MaxParticles];
        // A seed of 0 gives an unpredictable sequence, any other seed a repeatable one.
        chance = seed == 0 ? new Random() : new Random(seed);
        SharedMaterial = plan.Material;
        CastsShadow = false;
    }

    public ParticlePlan Plan { get; }

    /// <summary>Multiplied with the colours of the plan.</summary>
    public Color StartColor { get; set; } = Color.White;

    /// <summary>Scales the size, speed and emission area of the particles.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Starts when the component is enabled.</summary>
    public bool PlaysAtOnce { get; set; } = true;

    /// <summary>Runs at normal speed while the game is in slow motion.</summary>
    public bool IsUnscaled { get; set; }

    public int Count => count;
    public bool IsPlaying => isEmitting || count > 0;

    public override Bounds Bounds
    {
        get
        {
            var bounds = Bounds.Empty;
            for (var i = 0; i < count; i++)
                bounds = bounds.Join(particles[i].Position);
            // The joined positions ignore the particles' extent, so the box is widened by twice
            // the plan's largest size.
            return bounds.Grow(Plan.Size.Max * Scale * 2);
        }
    }

    public void Play(bool withChildren = true) => All(withChildren, static system =>
    {
        if (system.isEmitting)
            return;
        system.isEmitting = true;
        system.time = 0;
        system.particlesToEmit = system.Plan.Burst;
    });

    /// <summary>Stops emitting. Existing particles live on to their end.</summary>
    public void StopEmitting(bool withChildren = true) => All(withChildren, static system => system.isEmitting = false);

    public void StopAndClear(bool withChildren = true) => All(withChildren, static system =>
    {
        system.isEmitting = false;
        system.count = 0;
    });

    public void Restart(bool withChildren = true)
    {
        StopAndClear(withChildren);
        Play(withChildren);
    }

    /// <summary>Simulates some seconds at once.</summary>
    public void SkipAhead(float seconds, bool withChildren = true) => All(withChildren, system =>
    {
        // Small steps spread the births over the skipped time: 0.12 seconds run as 0.05, 0.05 and
        // 0.02. In a single step, all new particles would have age 0.
        for (var left = seconds; left > 0; left -= 0.05f)
            system.Advance(Math.Min(left, 0.05f));
    });

    /// <summary>Moves all existing particles, for example after the world's origin has been shifted.</summary>
    public void Shift(Vector3 offset)
    {
        foreach (ref var particle in particles.AsSpan(0, count))
            particle.Position += offset;
    }

    /// <summary>
    /// Living particles keep the size and velocity they got at emission, while gravity and
    /// turbulence follow the new scale at once.
    /// </summary>
    public void ScaleAll(float factor) => All(true, system => system.Scale = factor);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        // Children are left out, since one with PlaysAtOnce off must not be started from here.
        if (PlaysAtOnce)
            Play(withChildren: false);
    }

    protected internal override void OnUpdate()
    {
        var clock = Host.Current.Clock;
        Advance(IsUnscaled ? clock.UnscaledFrameTime : clock.FrameTime);
    }

    private void All(bool withChildren, Action<ParticleSystem> action)
    {
        action(this);
        if (!withChildren)
            return;
        foreach (var child in Transform.Children)
            Below(child, action);

        static void Below(Transform at, Action<ParticleSystem> action)
        {
            if (at.Object.GetComponent<ParticleSystem>() is { } system)
                action(system);
            foreach (var child in at.Children)
                Below(child, action);
        }
    }

    private void Advance(float seconds)
    {
        if (seconds <= 0)
            return;
        Move(seconds);
        if (!isEmitting)
            return;
        time += seconds;
        // The fraction carries over between frames: at a rate of 10 and frames of 0.016 seconds,
        // 0.16 is added each time, so from zero the seventh frame emits one particle and keeps
        // 0.12.
        particlesToEmit += Plan.Rate * seconds;
        for (; particlesToEmit >= 1 && count < particles.Length; particlesToEmit--)
            Emit();
        // When the array is full, the rest is cut to one, so that no backlog bursts out once
        // places become free. The next loop's burst is added after this cut and so survives it.
        particlesToEmit = Math.Min(particlesToEmit, 1);
        if (time < Plan.Duration)
            return;
        if (Plan.Loops)
        {
            // Keeps the time beyond the end, so that loops do not drift: 5.01 of 5 seconds leaves
            // 0.01.
            time -= Plan.Duration;
            particlesToEmit += Plan.Burst;
        }
        else
            isEmitting = false;
    }

    private void Move(float seconds)
    {
        // A drag of 2 over 0.05 seconds keeps 0.9 of the velocity. The lower limit of 0 stops a
        // long step from reversing it.
        var kept = MathF.Max(0, 1 - Plan.Drag * seconds);
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                // Replace the dead particle by the last one.
                particles[i--] = particles[--count];
                // The index was stepped back, so the next pass handles the particle just moved
                // here, which has not been advanced yet.
                continue;
            }

            particle.Velocity = (particle.Velocity + Plan.Gravity * seconds * Scale) * kept;
            var push = Vector3.Zero;
            if (Plan.Turbulence > 0)
            {
                // Dividing by the scale lets the pattern grow with the effect. The push only
                // shifts the position, so it neither builds up in the velocity nor stretches the
                // particle.
                var p = particle.Position / Scale;
                push = new Vector3(MathF.Sin(p.Y * 2.1f + particle.Turn), MathF.Sin(p.X * 1.7f + particle.Age * 1.3f) * 0.5f,
                    MathF.Cos(p.Y * 1.9f + particle.Turn * 1.7f)) * Plan.Turbulence * Scale;
            }

            particle.Position += (particle.Velocity + push) * seconds;
            particle.Turn += particle.Spin * seconds;
        }
    }

    private void Emit()
    {
        var (place, direction) = Start();
        var turn = Transform.Rotation;
        var spread = Plan.Spread * Rotation.Radians;
        var stray = new Vector3(Either(), Either(), Either()) * MathF.Sin(Math.Min(spread, MathF.PI / 2));
        direction = Vector3.Normalize(Vector3.Transform(direction, turn) + stray + new Vector3(0, 1e-5f, 0));
        var velocity = direction * Between(Plan.Speed) * Scale;
        particles[count++] = new()
        {
            Position = Transform.Position + Vector3.Transform(place * Scale, turn) + velocity * Between((0, Plan.HeadStart)),
            Velocity = velocity,
            Life = Between(Plan.Life),
            Size = Between(Plan.Size) * Scale,
            Turn = chance.NextSingle() * MathF.Tau,
            Spin = Either() * Plan.Spin * Rotation.Radians,
        };
    }

    /// <summary>
    /// Place and direction are in the emitter's own axes; Emit turns both and scales the place.
    /// </summary>
    private (Vector3 Place, Vector3 Direction) Start()
    {
        var area = Plan.Area;
        var (sin, cos) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
        // The square root spreads points evenly over the disc: a quarter of them fall within half
        // the radius. The cube root does the same for the ball's volume.
        var away = MathF.Sqrt(chance.NextSingle());
        switch (Plan.Shape)
        {
            case EmitterShape.Ball:
                var way = Vector3.Normalize(new Vector3(Either(), Either(), Either()) + new Vector3(1e-4f));
                return (way * area * MathF.Cbrt(chance.NextSingle()), way);
            case EmitterShape.Disc:
                return (new(sin * away * area.X, 0, cos * away * area.Z), Vector3.UnitY);
            case EmitterShape.Ring:
                return (new(sin * area.X, 0, cos * area.Z), new(sin, 0, cos));
            case EmitterShape.Box:
                return (new Vector3(Either(), Either(), Either()) * area / 2, Vector3.UnitY);
            default:
                return (Vector3.Zero, Vector3.UnitY);
        }
    }

    private float Between((float Min, float Max) range) => range.Min + (range.Max - range.Min) * chance.NextSingle();

    private float Either() => chance.NextSingle() * 2 - 1;

    /// <summary>
    /// WarmUp needs something to draw even when no particle is alive, so this passes one default
    /// instance.
    /// </summary>
    protected internal override void DrawSample(DrawList list) => list.DrawParticles(SharedMaterial, [default], Bounds.Empty);

    protected internal override void Draw(DrawList list)
    {
        if (count == 0)
            return;
        for (var i = 0; i < count; i++)
        {
            ref readonly var particle = ref particles[i];
            // Move removes a particle once its age reaches its life, so with a positive life this
            // stays below 1; 0.5 of 2 seconds gives 0.25.
            var part = particle.Age / particle.Life;
            var color = Plan.Color.Evaluate(part);
            drawn[i] = new()
            {
                Position = particle.Position,
                Size = particle.Size * Plan.SizeOverLife.Evaluate(part),
                Stretch = particle.Velocity * Plan.Stretch,
                Rotation = particle.Turn,
                Color = new(color.R * StartColor.R, color.G * StartColor.G, color.B * StartColor.B, color.A * StartColor.A),
            };
        }

        list.DrawParticles(SharedMaterial, drawn.AsSpan(0, count), Bounds, Object.Layer);
    }
}
