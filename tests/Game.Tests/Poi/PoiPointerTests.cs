/*
 * Checks which target a pointer picks when several lie on one line of sight. Each test places
 * targets before a camera at (0, 40, -40) that looks at the origin. Under then projects the centre
 * of one target's collider to the screen and asks FindTarget what is there. The target aimed at
 * lies behind the others, so another result means that something in front of it won.
 */
using MorvaneWorld.Engine.Physics;
using MorvaneWorld.Poi;
using MorvaneWorld.Tests.Game.World;

namespace MorvaneWorld.Tests.Poi;

public sealed class PoiPointerTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Camera camera;
    private readonly PoiPointer pointer;

    public PoiPointerTests()
    {
        camera = new SceneObject("Camera").Add(new Camera());
        camera.Transform.Position = new Vector3(0, 40, -40);
        camera.Transform.LookAt(Vector3.Zero);
        pointer = new PoiPointer(null!, new FixedCamera { CurrentCamera = camera });
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Icon_wins_against_figures_and_lower_icons()
    {
        // The ray to the herb passes z = 0 at height 10 and z = -1 at height 10.75, so it crosses
        // both icons. The second is nearer to the camera, yet the star wins by its higher queue.
        var star = Icon(new(0, 10, 0), MapIcon.RenderQueue + 1);
        Icon(new(0, 11, -1), MapIcon.RenderQueue);
        var herb = Figure(new(0.5f, 1, 12), radius: 1);
        Figure(new(0, 6, -4), radius: 3);

        Assert.Same(star, Under(herb));
        star.Object.ActiveSelf = false;
        Assert.NotSame(herb, Under(herb));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(2.7f, false)]
    public void Nearer_figure_wins_except_at_its_edge(float aside, bool isNearer)
    {
        // With 2.7 aside, the ray passes the near axis at about 2.35, still within the radius of
        // 3, and the far figure has to win all the same.
        var near = Figure(new(0, 6, 0), radius: 3);
        var far = Figure(new(aside, 6, 6), radius: 3);

        Assert.Same(isNearer ? near : far, Under(far));
    }

    [Fact]
    public void Limb_that_sticks_out_of_the_collider_wins_against_a_distant_target_behind_it()
    {
        var near = Figure(new(0, 6, 0), radius: 3);
        var hand = new Vector3(4.5f, 6, 0);
        var behind = Vector3.Lerp(camera.Transform.Position, hand, 1.2f);
        var far = Target(behind, new SphereCollider { Radius = 1 }, isInRange: false);
        Assert.Same(far, Under(far));

        // The hand is 1.5 outside the capsule and the arm has no collider, so only the mesh of
        // this child can lead to the near figure.
        var arm = new SceneObject("Arm", near.Object);
        arm.Transform.Position = hand;
        arm.Add(new MeshRenderer { Mesh = new("Arm", [Corner(-1, -1), Corner(1, -1), Corner(0, 1)], [0, 1, 2]) });
        Assert.Same(near, Under(far));

        static Vertex Corner(float x, float y) => new(new(x, y, 0), default, default);
    }

    private OnTriggered? Under(OnTriggered target) =>
        pointer.FindTarget(camera.WorldToScreen(target.Object.Require<Collider>().WorldCenter).AsVector2());

    /// <summary>
    /// A height of twice the centre's Y stands the capsule on the ground: a centre at 6 gives a
    /// height of 12.
    /// </summary>
    private static OnTriggered Figure(Vector3 center, float radius) =>
        Target(center, new CapsuleCollider { Radius = radius, Height = center.Y * 2 });

    private static OnTriggered Icon(Vector3 center, int queue)
    {
        var icon = Target(center, new SphereCollider { Radius = 2 });
        icon.Object.Add(new SpriteRenderer { SharedMaterial = new("Unlit") { DepthTest = false, RenderQueue = queue } });
        return icon;
    }

    private static OnTriggered Target(Vector3 center, Collider collider, bool isInRange = true)
    {
        var target = new SceneObject("Target");
        target.Transform.Position = center;
        target.Add(collider);
        return target.Add(new OnTriggered(null!, static () => { }) { IsInRange = () => isInRange });
    }
}
