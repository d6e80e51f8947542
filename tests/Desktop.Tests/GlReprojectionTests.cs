/*
 * Checks the matrix that leads from a place in the current picture to the same place in the last
 * one. Look builds the camera for a player's position, At projects a place with it, and the test
 * compares the reprojected place with the one projected directly by the last camera.
 */
using System.Numerics;
using MorvaneWorld.Desktop.Drawing;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Tests.Desktop;

public class GlReprojectionTests
{
    private static readonly Vector2 Window = new(1920, 1080);

    /// <summary>The map's origin follows a player only after ten kilometres.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(9900)]
    public void Places_are_found_in_the_last_picture(float fromOrigin)
    {
        var player = new Vector3(fromOrigin, 3, -fromOrigin);
        var last = Look(player);
        var now = Look(player + new Vector3(0.25f, 0, 0.5f));
        var toLast = GlReprojection.ToLast(now, last);
        foreach (var away in (Vector3[])[Vector3.Zero, new(20, 0, 0), new(-15, 0, 30), new(0, 9, -20)])
        {
            var moved = Vector4.Transform(At(player + away, now), toLast);
            var expected = At(player + away, last);
            // The matrix is projective, so its result is divided by W first. Both places are then
            // scaled to pixels and may be 0.2 pixels apart.
            Assert.InRange(Vector2.Distance(new Vector2(expected.X, expected.Y) * Window, new Vector2(moved.X, moved.Y) / moved.W * Window), 0, 0.2f);
        }
    }

    private static GlReprojection.SeenFrom Look(Vector3 player)
    {
        var eye = player + new Vector3(20, 70, -60);
        return GlReprojection.SeenFrom.Of(new CameraView
        {
            Position = eye,
            View = Matrix4x4.CreateLookAtLeftHanded(eye, player, Vector3.UnitY),
            Projection = Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(0.87f, Window.X / Window.Y, 0.5f, 1400),
        });
    }

    /// <summary>Position in the picture, from 0 to 1, and depth.</summary>
    private static Vector4 At(Vector3 place, in GlReprojection.SeenFrom camera)
    {
        // Subtracting the eye first keeps the numbers small, so precision does not suffer 9900
        // metres from the origin.
        var seen = Vector4.Transform(place - camera.Eye, camera.View);
        return new(seen.X / seen.W / 2 + 0.5f, seen.Y / seen.W / 2 + 0.5f, seen.Z / seen.W, 1);
    }
}
