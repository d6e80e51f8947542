/*
 * Checks which commands of a DrawList a camera gets to draw and in what order. Tests record boxes
 * with Put and then fill a DrawOrder, which culls and sorts them and divides the result into
 * ranges around the sky and the outlines. The last test deals with the list alone and its reuse
 * after Clear.
 */
namespace MorvaneWorld.Tests.Engine.Drawing;

public class DrawOrderTests
{
    private readonly DrawList list = new();
    private readonly CameraView camera = new();

    public DrawOrderTests()
    {
        // The camera stands at the origin and looks along +Z, so the z given to Put is the
        // distance from it.
        camera.LookAt(Vector3.Zero, Vector3.UnitZ);
        camera.SetPerspective(60, 1, 0.1f, 100);
    }

    private void Put(Material material, float z, float x = 0, int layer = 0, bool castsShadow = true) =>
        list.Draw(Shapes.Box, material, Matrix4x4.CreateTranslation(x, 0, z), layer, castsShadow);

    /// <summary>
    /// Gives the places of the commands in the list, in drawing order, so the numbers follow the
    /// order of the calls to Put.
    /// </summary>
    private int[] Seen()
    {
        var order = new DrawOrder();
        order.Fill(list, camera);
        return [.. Enumerable.Range(0, order.Count).Select(place => order[place])];
    }

    [Fact]
    public void Opaque_objects_are_drawn_front_to_back_before_transparent_ones_back_to_front()
    {
        var solid = new Material("Lit");
        var glass = new Material("Lit") { Blending = Blending.Alpha };
        Put(glass, 5);
        Put(solid, 20);
        Put(glass, 30);
        Put(solid, 10);
        // The solid boxes at 10 and 20 come first, then the glass at 30 and at 5.
        Assert.Equal([3, 1, 2, 0], Seen());
    }

    [Fact]
    public void The_sky_is_drawn_after_what_hides_it_and_before_what_it_is_seen_through()
    {
        Put(new("Wall") { RenderQueue = 1800 }, 5);
        Put(new("Silhouette") { RenderQueue = 1850, DepthTest = false, DepthWrite = false }, 5);
        Put(new("Ground") { RenderQueue = 2100 }, 5);
        Put(new("Mark") { RenderQueue = 2200, DepthWrite = false }, 5);
        Put(new("Roof") { RenderQueue = 2300 }, 5);
        Put(new("Outline") { RenderQueue = DrawOrder.OutlineQueue }, 5);
        Put(new("Smoke") { Blending = Blending.Alpha }, 5);
        var order = new DrawOrder();

        order.Fill(list, camera);
        // Ranges end before their second number, so this one holds three commands. In queue order
        // they are Wall, Silhouette and Ground. Mark at 2200 writes no depth, so a sky drawn after
        // it would cover it.
        Assert.Equal(new DrawRange(0, 3), order.BeforeSky);
        Assert.Equal(new DrawRange(3, 5), order.AfterSky);
        Assert.Equal(new DrawRange(5, 6), order.Outlines);
        Assert.Equal(new DrawRange(6, 7), order.AfterOutlines);

        order.FillShadows(list, camera, camera.ViewProjection);
        // Filling again replaces the earlier result; six of the seven commands are left for the
        // shadows.
        Assert.Equal(new DrawRange(0, 6), order.All);
    }

    /// <summary>
    /// At distance 5 a view of 60 degrees reaches about 2.9 to each side, so x = 50 is far outside.
    /// The others lie behind the camera, beyond its far plane at 100 or on the excluded layer 7.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 0, true)]
    [InlineData(-5, 0, 0, false)]
    [InlineData(5, 50, 0, false)]
    [InlineData(200, 0, 0, false)]
    [InlineData(5, 0, 7, false)]
    public void Objects_outside_the_view_or_its_layers_are_culled(float z, float x, int layer, bool seen)
    {
        camera.Layers = ~(1u << 7);
        Put(new("Lit"), z, x, layer);
        Assert.Equal(seen, Seen().Length == 1);
    }

    [Fact]
    public void Reused_draw_list_is_cleared_but_keeps_its_globals()
    {
        list.Globals.SetFloat("_WindStrength", 2);
        list.DrawInstanced(Shapes.Quad, new("Lit"), Matrix4x4.Identity, [Matrix4x4.Identity, Matrix4x4.Identity], new(Vector3.Zero, Vector3.One));
        list.Clear();
        list.DrawInstanced(Shapes.Quad, new("Lit"), Matrix4x4.Identity, [Matrix4x4.Identity], new(Vector3.Zero, Vector3.One));
        // Without clearing, the new instances would start at 2, behind the first two matrices, and
        // there would be three in the list.
        Assert.Equal(0, list.Commands[0].First);
        Assert.Equal(1, list.Matrices.Length);
        Assert.Equal(2, list.Globals.GetFloat("_WindStrength"));
    }
}
