using SkiaSharp;

namespace MorvaneWorld.Desktop.Window;

/// <summary>The size of the game's portrait screen for a window, and its place in the middle of it.</summary>
/// <param name="Size">In pixels of the game's screen.</param>
/// <param name="Widening">Width of the window relative to the screen.</param>
/// <param name="View">The area of the screen in the window, in real pixels from the upper left corner.</param>
/// <param name="Scale">Real pixels per pixel of the screen.</param>
internal readonly record struct ScreenFit(Vector2 Size, float Widening, SKRectI View, float Scale)
{
    /// <summary>Lower windows have a lower screen, on which everything is larger. In pixels of a plain display.</summary>
    private const int LowWindow = 900;

    private const int LowHeight = 2000;

    /// <summary>A low window of 16:10 has a slightly higher screen, so that three of them fit side by side.</summary>
    private const int MaxLowHeight = 2110;

    /// <summary>Narrower areas beside the screen are left out, in real pixels.</summary>
    private const float MinBeside = 2;

    /// <param name="displayScale">How much larger the display's scale makes everything.</param>
    public static ScreenFit Of(int width, int height, float displayScale = 1)
    {
        var usualHeight = height / displayScale < LowWindow ? LowHeightFor((float)width / height) : Screen.DefaultHeight;
        var scale = (float)height / usualHeight;
        var exactWidth = Screen.DefaultWidth * scale;
        if (width - exactWidth < MinBeside)
        {
            // In a narrow window the screen is higher instead.
            scale = (float)width / Screen.DefaultWidth;
            var fullHeight = Math.Max(usualHeight, MathF.Ceiling(height / scale));
            return new(new(Screen.DefaultWidth, fullHeight), 1, new(0, 0, width, height), scale);
        }

        // Rounded down, so that the last column of pixels is fully covered by what covers the screen.
        var whole = (int)exactWidth;
        var left = (width - whole) / 2;
        return new(new(Screen.DefaultWidth, usualHeight), width / exactWidth, new(left, 0, left + whole, height), scale);
    }

    /// <summary>
    /// Converts real pixels (from the upper left corner of the window) to pixels of the game's screen (from its lower left corner).
    /// </summary>
    public Vector2 ToScreen(float x, float y) => new((x - View.Left) / Scale, (View.Bottom - y) / Scale);

    private static int LowHeightFor(float aspect) =>
        (int)MathF.Ceiling(3 * Screen.DefaultWidth / aspect) is > LowHeight and <= MaxLowHeight and var height ? height : LowHeight;
}
