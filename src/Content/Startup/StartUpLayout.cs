namespace MorvaneWorld.Content.Startup;

/// <summary>The arrangement that the start-up screens share.</summary>
internal static class StartUpLayout
{
    private const float NarrowWidth = 985;

    /// <summary>Texts and bars in front of the picture.</summary>
    public static UiCanvas Words(int order, params ReadOnlySpan<Part> parts)
    {
        var canvas = Canvas("Words", order, parts);
        canvas.Area = CanvasArea.Window;
        return canvas;
    }

    /// <summary>Places a progress bar and its texts above the lower edge, along which they extend in a wide window.</summary>
    /// <param name="bottom">The distance from the lower edge in a narrow window.</param>
    /// <param name="wideBottom">The same in a wide one.</param>
    public static Column AlongLowerEdge(this Column progress, float bottom, float wideBottom) =>
        progress.With(new WidthListener(isWide =>
        {
            progress.Width(isWide ? ScreenMetrics.WIDTH * Host.Current.Screen.Widening - 2 * ScreenSide : NarrowWidth)
                .Pin(Anchor.Bottom, 0, isWide ? wideBottom : bottom);
        }));
}
