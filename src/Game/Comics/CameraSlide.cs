namespace MorvaneWorld.Comics;

/// <summary>
/// The movement of an orthographic camera from one edge of a picture to the opposite one. The picture's centre is the origin.
/// </summary>
public readonly record struct CameraSlide(float OrthographicSize, Vector2 Start, Vector2 Way)
{
    /// <summary>The part of the picture that is not visible at the sides, in world units.</summary>
    private const float Overlap = 0.1f;

    /// <param name="aspect">Width divided by height of what the camera shows. It never sees more than the picture.</param>
    public static CameraSlide Over(Vector2 pictureSize, SlidingDirection direction, float aspect)
    {
        var half = pictureSize / 2;
        var way = direction switch
        {
            SlidingDirection.UpToDown => -Vector2.UnitY,
            SlidingDirection.RightToLeft => -Vector2.UnitX,
            SlidingDirection.DownToUp => Vector2.UnitY,
            _ => Vector2.UnitX,
        };
        var size = MathF.Min(half.Y, half.X / aspect) - Overlap;
        var spare = half - new Vector2(aspect * size, size);
        return new(size, -way * spare, way * spare * 2);
    }

    public Vector2 At(float progress) => Start + Way * progress;
}
