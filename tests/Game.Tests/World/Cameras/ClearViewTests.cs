/*
 * Checks that the encounter camera turns aside when something stands between it and the monster,
 * and keeps its place when nothing does.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.World.Cameras;

public sealed class ClearViewTests
{
    private static readonly Bounds Monster = new(new(-1, 0, -1), new(1, 4, 1));
    private static readonly Vector3 InFront = new(0, 2, 12);

    /// <summary>A thin post, 8 m high. The tests place its instances.</summary>
    private static readonly ScatterLook Post =
        new(new Mesh { Bounds = new(new(-0.2f, 0, -0.2f), new(0.2f, 1, 0.2f)) }, new Material("Post"), Reach: 100);

    [Fact]
    public void Camera_avoids_objects_in_front_of_the_monster()
    {
        Assert.Equal(Quaternion.Identity, ClearView.FindTurn(Monster, InFront, _ => 0));

        // The first post stands almost on the line to the camera at z = 12, the second far behind
        // the camera.
        var posts = new Scatter(Post, [PostAt(0.5f, 6), PostAt(-4, 40)]);
        var eye = Monster.Center + Vector3.Transform(InFront, ClearView.FindTurn(Monster, InFront, point => posts.TopAt(point, margin: 1)));
        var toPost = Vector2.Normalize(new(0.5f, 6));
        var toEye = Vector2.Normalize(new(eye.X, eye.Z));
        // A product below 0.95 means more than 18 degrees between post and camera; without a turn
        // it would be about 0.997.
        Assert.True(Vector2.Dot(toPost, toEye) < 0.95f, $"The post hides the monster from {eye}.");
    }

    private static Matrix4x4 PostAt(float x, float z) => Matrix4x4.CreateScale(1, 8, 1) * Matrix4x4.CreateTranslation(x, 0, z);
}
