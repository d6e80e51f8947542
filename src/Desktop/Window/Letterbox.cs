using System.Numerics;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Window;

/// <summary>The viewport of the game's portrait screen in the window: as large as possible and centred.</summary>
internal readonly record struct Letterbox(SKRectI View, float Scale, int WindowHeight)
{
    public static Letterbox Fit(int windowWidth, int windowHeight, Vector2 screen)
    {
        var scale = Math.Min(windowWidth / screen.X, windowHeight / screen.Y);
        var width = Math.Clamp((int)MathF.Round(screen.X * scale), 1, Math.Max(1, windowWidth));
        var height = Math.Clamp((int)MathF.Round(screen.Y * scale), 1, Math.Max(1, windowHeight));
        int left = (windowWidth - width) / 2, top = (windowHeight - height) / 2;
        return new(new(left, top, left + width, top + height), scale, windowHeight);
    }

    /// <summary>
    /// Converts real pixels (from the upper left corner of the window) to pixels of the game's screen (from its lower left corner).
    /// </summary>
    public Vector2 ToScreen(float x, float y) => new((x - View.Left) / Scale, (View.Bottom - y) / Scale);
}
