/*
 * Builds a catapult from beams, a half-circle of stones and an arm that throws a clay pot in each
 * round of a looping clip. The clip turns the arm and calls Thrower's methods by name: Load hangs
 * a new pot on the arm, Release detaches it and gives it a velocity. From then on the pot moves as
 * a physics body against the colliders of floor and stones.
 */
using MorvaneWorld.Content.Scenery;

namespace MorvaneWorld.Content.Gallery;

/// <summary>Demonstrates clip events: the arm's animation loads and releases the pots.</summary>
public sealed class Catapult : GalleryEntry
{
    private static readonly Material Wood = new("Lit", Color.FromHex("574636"));

    public override string Name => "catapult";

    public override string About => "An arm whose movement lets go of pots; they bounce and roll";

    public override void Open()
    {
        var camera = Stage.Build(9, 1.1f);
        camera.Transform.Position = new(-8.6f, 4.1f, -3.4f);
        camera.Transform.LookAt(new(0.4f, 0.7f, 0.35f));

        new SceneObject("Floor").Add<BoxCollider>().Size = new(60, 0, 60);
        for (int i = 0; i < 9; i++)
        {
            // An uneven half-circle of stones that reflects the pots.
            float angle = MathF.PI * (i * 0.1f - 0.4f);
            var stone = new SceneObject("Stone")
                .Add(new MeshRenderer { Mesh = Props.Stones[i % Props.Stones.Count], SharedMaterial = Props.Stone });
            stone.Transform.Position = new(0.6f + MathF.Cos(angle) * 4.4f, 0, MathF.Sin(angle) * 3.4f - 0.4f);
            stone.Transform.EulerAngles = new(0, i * 77, 0);
            // Three sizes take turns: 0.9, 1.15 and 1.4.
            stone.Transform.LocalScale = new(0.9f + i % 3 * 0.25f);
            stone.Object.Add<BoxCollider>().Fit(stone.Mesh!.Bounds);
        }

        Beam(null, new(-2.6f, 0.1f, -1.05f), new(1.6f, 0.16f, 0.16f));
        Beam(null, new(-2.6f, 0.1f, -0.35f), new(1.6f, 0.16f, 0.16f));
        Beam(null, new(-2.4f, 0.5f, -1.05f), new(0.14f, 0.95f, 0.14f));
        Beam(null, new(-2.4f, 0.5f, -0.35f), new(0.14f, 0.95f, 0.14f));
        Beam(null, new(-2.4f, 0.85f, -0.7f), new(0.12f, 0.12f, 0.9f));

        var arm = new SceneObject("Arm");
        // The arm's origin lies at the centre of the crossbeam above, so the arm turns about it.
        arm.Transform.Position = new(-2.4f, 0.85f, -0.7f);
        Beam(arm, new(-0.55f, 0, 0), new(1.5f, 0.1f, 0.1f));
        Beam(arm, new(-1.3f, 0.06f, 0), new(0.3f, 0.05f, 0.3f));
        // Thrower sits on the same object as the Animator, where the clip's calls can find its
        // methods.
        arm.Add<Thrower>();
        var plan = new AnimatorPlan();
        // At 24 degrees the bowl end is down, at -70 it is up. The arm sinks until 0.9, where the
        // pot is loaded, rests until 1.5 and snaps up by 1.66; the release at 1.6 falls within
        // that swing. First and last angle are equal, so the loop has no jump.
        plan.Layer("base").State("throw", new Clip("throw", 2.2f, loops: true)
            .Along(() => 0, angle => arm.Transform.EulerAngles = new(0, 0, angle),
                Curve.Smooth((0, -70), (0.9f, 24), (1.5f, 24), (1.66f, -70), (2.2f, -70)))
            .Call(0.9f, nameof(Thrower.Load))
            .Call(1.6f, nameof(Thrower.Release)));
        arm.Add(new Animator(plan));
    }

    /// <summary>
    /// Position and size are relative to the parent; without one they are world values.
    /// </summary>
    private static void Beam(SceneObject? parent, Vector3 at, Vector3 size)
    {
        var beam = new SceneObject("Beam", parent).Add(new MeshRenderer { Mesh = Shapes.Box, SharedMaterial = Wood });
        beam.Transform.LocalPosition = at;
        beam.Transform.LocalScale = size;
    }

    private sealed class Thrower : Component
    {
        private static readonly Material Clay = new("Lit", Color.FromHex("8A5A44"));
        private readonly Chance chance = new();
        /// <summary>
        /// The pot on the arm, or null from a release until the next load.
        /// </summary>
        private ThrownBody? pot;

        /// <summary>
        /// The pot is a child of the arm, just above the bowl at x -1.3, and so follows the swing
        /// without physics.
        /// </summary>
        public void Load()
        {
            var ball = new SceneObject("Pot", Object).Add(new MeshRenderer { Mesh = Shapes.Sphere, SharedMaterial = Clay });
            ball.Transform.LocalPosition = new(-1.3f, 0.24f, 0);
            ball.Transform.LocalScale = new(0.32f);
            ball.Object.Add<SphereCollider>();
            pot = ball.Object.Add<ThrownBody>();
        }

        public void Release()
        {
            // Without a loaded pot there is nothing to throw. Clearing the field hands each pot
            // over once.
            if (pot is not { } flying)
                return;
            pot = null;
            // Detached before it gets its velocity, or the arm would go on carrying it.
            flying.Transform.SetParent(null);
            flying.Bounciness = 0.62f;
            flying.Force = PhysicsWorld.Gravity;
            flying.Velocity = new(chance.Range(3f, 4.4f), chance.Range(3.4f, 5f), chance.Range(-1.1f, 1.3f));
            flying.IsKinematic = false;
            // A pot is thrown every 2.2 seconds and stays for 5, so no more than three thrown ones
            // exist at a time.
            flying.Object.Destroy(5);
        }
    }
}
