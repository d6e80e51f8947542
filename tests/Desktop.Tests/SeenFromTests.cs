/*
 * Checks the matrices that find a point of the current picture in the previous one, for a camera
 * that moves with the player. Look builds a camera, At projects a place with it, and the tests
 * carry the result from the new camera to the old one. AssertAreSame then compares it with the
 * direct projection of the same place by the old camera.
 */
using System.Numerics;
using MorvaneWorld.Desktop.Drawing;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Tests.Desktop;

public class SeenFromTests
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
        var toLast = now.To(last);
        foreach (var away in (Vector3[])[Vector3.Zero, new(20, 0, 0), new(-15, 0, 30), new(0, 9, -20)])
        {
            var moved = Vector4.Transform(At(player + away, now), toLast);
            AssertAreSame(At(player + away, last), moved, last);
        }
    }

    /// <summary>Houses are lowered while the player passes.</summary>
    [Fact]
    public void What_is_lowered_is_found_where_it_was_higher()
    {
        const float lowering = 0.1f;
        var last = Look(new(0, 3, 0));
        var now = Look(new(0.25f, 3, 0.5f));
        var roof = new Vector3(6, 9, 12);
        var at = At(roof, now);
        // The dot product yields the height of the point, and Up the shift in the last picture for
        // each metre. A roof now at 9 m was at 9.9 m, so it moves up by 0.9 m. The shift must be
        // added before the division by W, which AssertAreSame does.
        var up = lowering * Vector4.Dot(at, now.ToHeight()) * last.Up();
        var moved = Vector4.Transform(at, now.To(last));
        AssertAreSame(At(roof with { Y = roof.Y * (1 + lowering) }, last), moved + up, last);
    }

    private static SeenFrom Look(Vector3 player)
    {
        var eye = player + new Vector3(20, 70, -60);
        return SeenFrom.Of(new CameraView
        {
            Position = eye,
            View = Matrix4x4.CreateLookAtLeftHanded(eye, player, Vector3.UnitY),
            Projection = Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(0.87f, Window.X / Window.Y, 0.5f, 1400),
        });
    }

    private static void AssertAreSame(Vector4 expected, Vector4 found, in SeenFrom camera)
    {
        found /= found.W;
        // The difference may be a fifth of a pixel of the window at most.
        Assert.InRange(Vector2.Distance(new Vector2(expected.X, expected.Y) * Window, new Vector2(found.X, found.Y) * Window), 0, 0.2f);
        // The shader decides by differences of 3 % whether something else was in front.
        Assert.InRange((camera.FarDepth - found.Z) / (camera.FarDepth - expected.Z), 0.995f, 1.005f);
    }

    /// <summary>Position in the picture, from 0 to 1, and depth.</summary>
    private static Vector4 At(Vector3 place, in SeenFrom camera)
    {
        // The eye is subtracted first, so that the matrix works with small numbers. Almost 10 km
        // from the origin, floats are about a millimetre apart, and a matrix with such a
        // translation would lose more.
        var seen = Vector4.Transform(place - camera.Eye, camera.View);
        return new(seen.X / seen.W / 2 + 0.5f, seen.Y / seen.W / 2 + 0.5f, seen.Z / seen.W, 1);
    }
}
