/*
 * Checks the path from a DrawList through DrawOrder to VisibleCopies, which gathers the places of
 * the instances in view. The order must be filled from the list before the copies are filled from
 * both. The group stands at x = 500, as does the camera, so culling works only if the group's own
 * matrix is applied.
 */
namespace MorvaneWorld.Tests.Engine.Drawing;

public class VisibleCopiesTests
{
    [Fact]
    public void Instances_out_of_view_are_culled_and_the_nearest_is_first()
    {
        var camera = new CameraView();
        camera.LookAt(new(500, 0, 0), new(500, 0, 1));
        camera.SetPerspective(90, aspect: 1, near: 0.1f, far: 100);
        // With 90 degrees the view is as wide to each side as it is deep: 20 at depth 20. A centre
        // at x = 24 is outside, but the box that is scaled by ten reaches in.
        Matrix4x4 far = At(0, 50), near = At(0, 5), reachingIn = Matrix4x4.CreateScale(10) * At(24, 20), second = At(0, 9);
        var list = new DrawList();
        var world = At(500, 0);
        var everywhere = Bounds.Around(new(500, 0, 0), new(1000));
        list.DrawInstanced(Shapes.Box, new("Lit") { RenderQueue = 1 }, world, [far, At(0, -5), near, At(24, 20), reachingIn, At(0, 120)], everywhere);
        list.Draw(Shapes.Box, new("Lit") { RenderQueue = 2 }, At(500, 3));
        list.DrawInstanced(Shapes.Box, new("Lit") { RenderQueue = 3 }, world, [At(-30, 9), second], everywhere);
        var order = new DrawOrder();
        var copies = new VisibleCopies();
        order.Fill(list, camera);

        copies.Fill(list, order, camera.ViewProjection);

        Assert.Equal([near, reachingIn, far, second], copies.Places.ToArray());
        // Each pair is the start and count within Places, in drawing order. The plain draw has no
        // instances, hence (3, 0).
        Assert.Equal([(0, 3), (3, 0), (3, 1)], Enumerable.Range(0, order.Count).Select(place => copies[place]));
    }

    private static Matrix4x4 At(float x, float z) => Matrix4x4.CreateTranslation(x, 0, z);
}
