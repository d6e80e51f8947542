namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// What a camera shows of places relative to it. Some kilometres from the world's origin, rounding would shift the picture by several pixels.
/// </summary>
/// <param name="FarDepth">The depth of what is infinitely far away.</param>
internal readonly record struct SeenFrom(Vector3 Eye, Matrix4x4 View, float FarDepth)
{
    /// <summary>From 0 to 1 in a picture to -1 to 1 in what the camera sees, and back.</summary>
    private static readonly Matrix4x4 ToClip = Matrix4x4.CreateScale(2, 2, 1) * Matrix4x4.CreateTranslation(-1, -1, 0);
    private static readonly Matrix4x4 FromClip = Matrix4x4.CreateScale(0.5f, 0.5f, 1) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0);

    public static SeenFrom Of(CameraView camera)
    {
        var view = camera.View;
        view.Translation = Vector3.Zero;
        return new(camera.Position, view * camera.Projection, camera.Projection.M33);
    }

    /// <summary>From positions in this picture, from 0 to 1, and their depth, to where the same places are in another one.</summary>
    public Matrix4x4 To(in SeenFrom other) => ToPlaces() * Matrix4x4.CreateTranslation(Eye - other.Eye) * other.View * FromClip;

    /// <summary>The column of a matrix from positions in the picture and their depth to their height above the ground.</summary>
    public Vector4 ToHeight()
    {
        var places = ToPlaces();
        var scale = new Vector4(places.M14, places.M24, places.M34, places.M44);
        return new Vector4(places.M12, places.M22, places.M32, places.M42) + Eye.Y * scale;
    }

    /// <summary>What to add to a position in the picture for one metre upwards: x, y, depth and what all are divided by.</summary>
    public Vector4 Up()
    {
        var toPicture = View * FromClip;
        return new(toPicture.M21, toPicture.M22, toPicture.M23, toPicture.M24);
    }

    /// <summary>How far what a camera looks at now has moved since in its picture, as a part of the picture's height.</summary>
    public float MovementTo(CameraView camera)
    {
        // That is about twice as far away as the ground: 3 metres in a talk, and far more on the map. The focus can lie behind the camera.
        var distance = Math.Max(1, 2 * Math.Abs(camera.Position.Y));
        var view = camera.View;
        var ahead = distance * new Vector3(view.M13, view.M23, view.M33);
        var right = distance / 2 * new Vector3(view.M11, view.M21, view.M31);
        var up = distance / 2 * new Vector3(view.M12, view.M22, view.M32);
        var now = Of(camera);
        var most = 0f;
        foreach (var point in (ReadOnlySpan<Vector3>)[ahead, ahead + right, ahead + up])
        {
            var from = Vector4.Transform(point + now.Eye - Eye, View);
            var to = Vector4.Transform(point, now.View);
            most = Math.Max(most, (new Vector2(to.X, to.Y) / to.W - new Vector2(from.X, from.Y) / from.W).Length() / 2);
        }

        return most;
    }

    /// <summary>From positions in the picture and their depth to places relative to the camera.</summary>
    private Matrix4x4 ToPlaces()
    {
        Matrix4x4.Invert(View, out var places);
        return ToClip * places;
    }
}
