/*
 * Checks scene components by putting them on scene objects, changing a transform or setting, and
 * reading the result. Components such as the height trigger, the clipping plane and the map mover
 * act during a frame, so their tests call Frame between the change and the assertion. The
 * wireframe and the quad test are called directly and need no frame. xUnit creates a new instance
 * for each test case, so no TestGame is shared between cases.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.World;

public sealed class SceneryTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Effect_is_triggered_only_when_falling_below_the_height()
    {
        var stone = new SceneObject("Stone");
        var dust = stone.Add(
            new ParticleSystem(
                new ParticlePlan { Burst = 3, Rate = 0, Duration = 0.1f, Loops = false, Life = (0.1f, 0.1f) })
            { PlaysAtOnce = false });
        stone.Add(new TriggerFxOnHeight(triggerHeight: 1));
        // The heights are applied in order to one stone, with the threshold at 1. At 0.5 it is
        // below without having fallen, 1.2 is a rise, 0.8 crosses downwards and starts the dust,
        // and the last 1.2 is a rise again.
        Assert.Equal([false, false, true, false], new[] { 0.5f, 1.2f, 0.8f, 1.2f }.Select(height =>
        {
            stone.Transform.Position = Vector3.UnitY * height;
            game.Frame();
            var isFlying = dust.IsPlaying;
            // The burst has to die out here, or the dust started at 0.8 would still be playing at
            // the next height.
            game.Frames(30);
            return isFlying;
        }));
    }

    [Fact]
    public void Twenty_seven_points_form_a_cube_around_the_middle_one()
    {
        var middle = new SceneObject("Middle");
        middle.Transform.Position = new(7, 8, 9);
        var points = Enumerable.Range(0, 27).Select(_ => new SceneObject("Point").Transform).ToList();
        middle.Add(new CubicLookAtWireframe(2, points)).ResizeCube();
        // The size of 2 is the distance from the middle to a face, so X takes 5, 7 and 9. The
        // query varies z fastest, which matches the sorting below.
        var expected = from x in (float[])[5, 7, 9] from y in (float[])[6, 8, 10] from z in (float[])[7, 9, 11] select new Vector3(x, y, z);
        Assert.Equal(expected, points.Select(point => point.Position).OrderBy(at => at.X).ThenBy(at => at.Y).ThenBy(at => at.Z));
    }

    [Fact]
    public void Clipping_follows_its_plane()
    {
        var body = new SceneObject("Body").Add(new MeshRenderer());
        var plane = new SceneObject("Plane");
        plane.Transform.Position = new(5, 2, 0);
        plane.Add(new ClippingPlaneController(body));
        game.Frame();
        Assert.Contains("PLANE_CLIPPING", body.Material.Keywords);
        // The vector is the normal, then minus its dot product with the position: (0, 1, 0) and
        // (5, 2, 0) give -2.
        Assert.Equal(new Vector4(0, 1, 0, -2), body.Material.GetVector("_Plane"));

        var revision = body.Material.Revision;
        game.Frame();
        Assert.Equal(revision, body.Material.Revision);
        // A quarter turn about Z takes the normal to (-1, 0, 0), so the last number becomes 5.
        plane.Transform.EulerAngles = new(0, 0, 90);
        game.Frame();
        Assert.Equal(0, Vector4.Distance(new Vector4(-1, 0, 0, 5), body.Material.GetVector("_Plane")), 4);
    }

    [Fact]
    public void Simple_ground_follows_the_view_in_steps_and_is_rendered_only_then()
    {
        var view = new SceneObject("View");
        var eye = view.Add(new Camera());
        view.Transform.Position = Vector3.UnitY * 50;
        view.Transform.EulerAngles = new(90, 0, 0);
        var ground = new SceneObject("Ground");
        var map = ground.Add(new Camera());
        ground.Add(new MapMover(map, eye));
        game.Frames(2);

        view.Transform.Position = new(150, 50, 0);
        game.Frame();
        Assert.Equal((0f, false), (ground.Transform.Position.X, map.Enabled));
        // A view at 150 left the ground at 0, while 205 takes it to 200, not 205.
        view.Transform.Position = new(205, 50, 0);
        game.Frame();
        Assert.Equal((200f, true), (ground.Transform.Position.X, map.Enabled));
        game.Frame();
        Assert.False(map.Enabled);
    }

    [Fact]
    public void Distance_field_uses_halving_steps_and_ends_with_its_component()
    {
        var camera = new SceneObject("Eye").Add(new Camera());
        var own = new ColorGradingPass();
        camera.PostPasses.Add(own);
        var field = camera.Object.Add(new GenerateDistanceField(distancePower: 3));
        game.Frame();
        // A power of 3 gives steps from 8, which is two cubed, down to 1. The first material pass
        // is left out of the comparison.
        var steps = camera.PostPasses.OfType<MaterialPass>().Skip(1)
            .Select(pass => (pass.Material.GetFloat("_step"), pass.Material.GetFloat("_maxstep")));
        Assert.Equal([(8f, 16f), (4f, 16f), (2f, 16f), (1f, 16f)], steps);
        field.Enabled = false;
        game.Frame();
        Assert.Equal([own], camera.PostPasses);
    }

    /// <summary>
    /// The quad spans 0 to 4 on X and Z. Its corner (4, 0) counts as inside.
    /// </summary>
    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(3, 3, true)]
    [InlineData(4, 0, true)]
    [InlineData(4.1f, 2, false)]
    [InlineData(-1, 2, false)]
    public void Point_in_quad_test_is_correct(float x, float z, bool isInside) =>
        Assert.Equal(isInside, GroundShapes.IsInQuad(new(x, 0, z), default, new(4, 0, 0), new(0, 0, 4), new(4, 0, 4)));

    [Theory]
    [InlineData(0, 10)]
    [InlineData(80, 90)]
    public void Layout_padding_includes_the_gesture_bar_once(int bar, float padding)
    {
        game.Host.Screen.GestureBar = bar;
        var column = Elements.Column(0);
        column.Padding = 10;
        var safe = column.Object.Add(new SafeGroupLayout { ChangeBottomPadding = true });
        game.Frame();
        // Refreshing after a frame must not add the bar to a padding that already has it: 10 + 80
        // stays 90 and does not become 170.
        safe.RefreshPadding();
        Assert.Equal(new Edges(10, 10, 10, padding), column.Padding);
    }
}
