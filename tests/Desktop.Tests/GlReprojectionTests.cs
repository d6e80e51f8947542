using System.Numerics;
using MorvaneWorld.Desktop.Drawing;

namespace MorvaneWorld.Tests.Desktop;

public class GlReprojectionTests
{
    private static readonly Vector2 Window = new(1920, 1080);

    /// <summary>The map's origin follows a player only after ten kilometres.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(9900)]
    public void Places_on_the_ground_are_found_in_the_last_picture(float fromOrigin)
    {
        var player = new Vector3(fromOrigin, 3, -fromOrigin);
        var (last, _) = Look(player);
        var (view, eye) = Look(player + new Vector3(0.25f, 0, 0.5f));
        var toLast = GlReprojection.ToLast(view, eye, last);
        foreach (var away in (Vector3[])[Vector3.Zero, new(20, 0, 0), new(-15, 0, 30), new(0, 0, -20)])
            Assert.InRange(Vector2.Distance(At(player + away, last), Moved(At(player + away, view), toLast)), 0, 0.2f);
    }

    private static (Matrix4x4 View, Vector3 Eye) Look(Vector3 player)
    {
        var eye = player + new Vector3(20, 70, -60);
        return (Matrix4x4.CreateLookAtLeftHanded(eye, player, Vector3.UnitY)
            * Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(0.87f, Window.X / Window.Y, 0.5f, 1400), eye);
    }

    private static Vector2 At(Vector3 place, in Matrix4x4 view)
    {
        var seen = Vector4.Transform(place, view);
        return (new Vector2(seen.X, seen.Y) / seen.W / 2 + new Vector2(0.5f)) * Window;
    }

    private static Vector2 Moved(Vector2 pixel, in Matrix4x4 toLast)
    {
        var moved = Vector4.Transform(new Vector4(pixel / Window, 0, 1), toLast);
        return new Vector2(moved.X, moved.Y) / moved.W * Window;
    }
}
