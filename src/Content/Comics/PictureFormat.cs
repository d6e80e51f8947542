namespace MorvaneWorld.Content.Comics;

/// <summary>The size of a comic's picture: larger than the window along the movement of the camera.</summary>
/// <param name="Plain">Size in pixels for the portrait screen. The camera moves across almost three widths, or one and a half heights.</param>
/// <param name="Spare">What a wide window does not show of its picture at a time, in heights of the window.</param>
internal sealed record PictureFormat((int Width, int Height) Plain, Vector2 Spare)
{
    /// <summary>In pixels, for what a wide window shows at a time. Drawing takes seven times the memory of the picture.</summary>
    private const int WideHeight = 1260;

    private const int MaxSide = 6000;

    public static PictureFormat SidewaysSlide { get; } = new((1800, 1440), new(1.5f, 0));

    public static PictureFormat VerticalSlide { get; } = new((720, 2400), new(0, 0.54f));

    public static PictureFormat Zoom { get; } = new((860, 1840), Vector2.Zero);

    /// <param name="aspect">Width divided by height of a wide window, or 0 for the portrait screen.</param>
    public (int Width, int Height) SizeFor(float aspect)
    {
        if (aspect == 0)
            return Plain;
        var size = new Vector2(aspect, 1) + Spare;
        size *= MathF.Min(WideHeight, MaxSide / size.X);
        return ((int)size.X, (int)size.Y);
    }
}
