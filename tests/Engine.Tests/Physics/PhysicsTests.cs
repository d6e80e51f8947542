/*
 * Checks ray casts, sphere queries and thrown bodies against a real game that each test creates
 * and disposes. Colliders are put on new scene objects, then the physics world is either queried
 * directly or moved on by running frames. The query tests run no frames, so they also show that
 * new, moved, disabled and destroyed colliders count at once. The body tests depend on frame count
 * and frame length, because these decide how much time has been simulated.
 */
using MorvaneWorld.Engine.Physics;

namespace MorvaneWorld.Tests.Engine.Physics;

public sealed class PhysicsTests : IDisposable
{
    /// <summary>
    /// Starts at the origin and runs along +Z, so the distance of a hit equals the Z of the point
    /// that was hit.
    /// </summary>
    private static readonly Ray Forward = new(Vector3.Zero, Vector3.UnitZ);

    private readonly TestGame game = new();

    private PhysicsWorld World => game.Host.Physics;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Needs a running game, although none is passed in: the new object is found through the
    /// physics world of the test's game. The position is set before the collider is added. Layer 0
    /// matches the mask 1, and layer 10 matches 1 &lt;&lt; 10.
    /// </summary>
    private static T Put<T>(Vector3 at, int layer = 0)
        where T : Collider, new()
    {
        var sceneObject = new SceneObject(typeof(T).Name) { Layer = layer };
        sceneObject.Transform.Position = at;
        return sceneObject.Add<T>();
    }

    /// <summary>
    /// Only three of the six colliders can be hit. The others lie 3 units beside the ray, behind
    /// its start, or are disabled.
    /// </summary>
    [Fact]
    public void Raycast_returns_hits_by_distance_filtered_by_layer_and_trigger()
    {
        // Added before the nearer ones, so the expected order can only come from sorting by
        // distance.
        var far = Put<SphereCollider>(new(0, 0, 20_000));
        var near = Put<BoxCollider>(new(0, 0, 5), layer: 10);
        var trigger = Put<CapsuleCollider>(new(0, 0, 9));
        trigger.IsTrigger = true;
        Put<SphereCollider>(new(0, 3, 7));
        Put<SphereCollider>(new(0, 0, -7));
        Put<SphereCollider>(new(0, 0, 6)).Enabled = false;

        Assert.Equal([near, trigger, far], World.RaycastAll(Forward, 30_000).Select(hit => hit.Collider));
        // Mask 1 leaves out the box on layer 10, and the range of 3000 leaves out the sphere at
        // 20,000.
        Assert.Equal([trigger], World.RaycastAll(Forward, 3000, layers: 1).Select(hit => hit.Collider));
        Assert.Equal(far, World.Raycast(Forward, 30_000, layers: 1, triggers: false)?.Collider);
        // The unit box at Z 5 has its front at 5 - 0.5 = 4.5, which is why a range of 4 in the
        // next check finds nothing.
        Assert.Equal(4.5f, World.Raycast(Forward)!.Value.Distance, 3);
        Assert.Null(World.Raycast(Forward, 4f));

        // Takes effect without a frame: the next ray already passes through to the trigger at Z 9.
        near.Object.DestroyNow();
        Assert.Equal(trigger, World.Raycast(Forward)?.Collider);
    }

    /// <summary>
    /// Holds functions rather than colliders because this static data has no test game to put them
    /// in; the test calls them once its own game exists. A null distance means a miss, and a
    /// default normal is not checked, as for the turned box, which is hit on an edge. Distances
    /// follow from the sizes: a sphere of radius 0.5 scaled by 4 is hit at 10 - 2 = 8, a box turned
    /// by 45 degrees at 10 - 0.7071. A ray that starts inside a shape does not hit it.
    /// </summary>
    public static TheoryData<string, Func<Collider>, float?, Vector3> Shapes => new()
    {
        { "scaled sphere", () => Scaled(Put<SphereCollider>(new(0, 0, 10)), 4f), 8f, -Vector3.UnitZ },
        { "turned box", () => Turned(Put<BoxCollider>(new(0, 0, 10)), 0, 45, 0), 10f - 0.7071f, default },
        { "plate facing", () => { var box = Put<BoxCollider>(new(0, 0, 10)); box.Size = new(1, 1, 0); return box; }, 10f, -Vector3.UnitZ },
        { "plate edge on", () => { var box = Turned(Put<BoxCollider>(new(0, 0.1f, 10)), 90, 0, 0); ((BoxCollider)box).Size = new(1, 1, 0); return box; }, null, default },
        { "rod across", () => { var rod = Put<CapsuleCollider>(new(0.4f, 0, 10)); rod.Axis = 0; return rod; }, 9.5f, -Vector3.UnitZ },
        { "rod along", () => { var rod = Put<CapsuleCollider>(new(0, 0, 10)); rod.Axis = 2; return rod; }, 9f, -Vector3.UnitZ },
        { "rod beside", () => Put<CapsuleCollider>(new(0.6f, 0, 10)), null, default },
        { "around the start", () => Put<CapsuleCollider>(new(0, 0, 0.2f)), null, default },
    };

    [Theory]
    [MemberData(nameof(Shapes))]
    public void Raycast_hits_every_shape(string name, Func<Collider> make, float? distance, Vector3 normal)
    {
        make();
        var hit = World.Raycast(Forward);
        // Hit and miss must agree before the value is read; an expected miss ends the test just
        // below.
        Assert.Equal(distance is null, hit is null);
        if (hit is not { } met)
            return;
        Assert.True(MathF.Abs(distance!.Value - met.Distance) < 1e-3f, $"{name}: {met}");
        if (normal != default)
            Assert.True(Vector3.Distance(normal, met.Normal) < 1e-3f, $"{name}: {met}");
    }

    /// <summary>
    /// The box is centred at X 100 and its bounds are relative to that, so it begins at X 60. A
    /// sphere of radius 20 reaches 59 from X 39 and 61 from X 41.
    /// </summary>
    [Fact]
    public void Sphere_query_finds_triggers()
    {
        var lake = Put<BoxCollider>(new(100, 0, 0), layer: 10).Fit(new Bounds(new(-40, -1, -40), new(40, 1, 40)));
        lake.IsTrigger = true;
        Assert.False(World.TouchesAny(new(39, 0, 0), 20, 1 << 10));
        Assert.True(World.TouchesAny(new(41, 0, 0), 20, 1 << 10));
        Assert.False(World.TouchesAny(new(41, 0, 0), 20, 1 << 10, triggers: false));
    }

    /// <summary>
    /// At speed 400 the body covers about 6.7 units in a frame of 1/60 second, far more than the
    /// wall's 0.01, so testing only the end positions would miss the wall.
    /// </summary>
    [Theory]
    [InlineData(1f)]
    [InlineData(400f)]
    public void Thrown_body_hits_obstacles_at_any_speed(float speed)
    {
        game.Frame();
        var wall = Put<BoxCollider>(new(0, 0, 3));
        wall.Size = new(10, 10, 0.01f);
        var body = Put<SphereCollider>(default).Object.Add<ThrownBody>();
        var touched = new List<Collider>();
        body.Touched += hit => touched.Add(hit.Collider);
        body.IsKinematic = false;
        body.Velocity = new(0, 0, speed);
        // Gives the slow body 220 frames, about 3.7 seconds for a way of 2.5 units, and the fast
        // one 40.
        game.Frames((int)(200 / MathF.Min(speed, 10f)) + 20);

        // One contact only: neither resting against the wall nor bouncing off may report it again.
        Assert.Equal([wall], touched);
        // The wall's front is at 2.995 and the radius is 0.5, so the centre must stay near 2.495
        // or before it.
        Assert.True(body.Transform.Position.Z < 2.51f);
        // The fast body bounces back, while the slow one must not return at more than 1 unit per
        // second.
        Assert.Equal(speed > 2f, body.Velocity.Z < -1f);
    }

    [Fact]
    public void Thrown_body_follows_its_force_comes_to_rest_and_can_be_frozen()
    {
        game.Frame();
        var floor = Put<BoxCollider>(default);
        // Lays the plate flat: its size in Y now extends along Z, and its zero thickness points
        // up.
        floor.Transform.Rotation = Rotation.Euler(90, 0, 0);
        floor.Size = new(125, 125, 0);
        var ball = Put<SphereCollider>(new(0, 1, 0));
        ball.Radius = 0.2f;
        var body = ball.Object.Add<ThrownBody>();
        // Gravity has to be set as a force here; the test above sets none and its body flies
        // straight.
        body.Force = PhysicsWorld.Gravity;
        body.IsKinematic = false;
        body.Velocity = new(0, 5, 4);
        game.Frames(50, 0.02);
        // After one second: 1 + 5 - 9.81 / 2, with a small error of the fixed steps.
        Assert.InRange(body.Transform.Position.Y, 0.95f, 1.15f);
        // No force acts along Z, so one second at speed 4 gives about 4.
        Assert.InRange(body.Transform.Position.Z, 3.9f, 4.05f);

        body.IsKinematic = true;
        var frozen = body.Transform.Position;
        game.Frames(20);
        Assert.Equal(frozen, body.Transform.Position);

        body.IsKinematic = false;
        // More than 8 seconds, enough for the bounces to die down until the centre rests one
        // radius, 0.2, above the floor.
        game.Frames(500);
        Assert.Equal(0.2f, body.Transform.Position.Y, 0.01f);
        Assert.True(body.Velocity.Length() < 0.3f, $"{body.Velocity}");
    }

    private static Collider Scaled(Collider collider, float by)
    {
        collider.Transform.LocalScale = new(by);
        return collider;
    }

    private static Collider Turned(Collider collider, float x, float y, float z)
    {
        collider.Transform.Rotation = Rotation.Euler(x, y, z);
        return collider;
    }
}
