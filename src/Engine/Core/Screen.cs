namespace MorvaneWorld.Engine;

/// <summary>
/// The virtual portrait screen of the game, independent of the window's size. All game coordinates are in its pixels, from the lower left
/// corner; only rendering uses real pixels.
/// </summary>
public sealed class Screen
{
    public const int DefaultWidth = 1125;
    public const int DefaultHeight = 2436;

    /// <summary>The width from which a window <see cref="IsWide"/>, while the screen in its middle has the <see cref="DefaultWidth"/>.</summary>
    public const float WideWidth = 2600;

    /// <summary>Height in inches of a phone with this resolution, for converting to physical sizes.</summary>
    private const float Inches = 5.5f;

    public int Width { get; private set; } = DefaultWidth;

    public int Height { get; private set; } = DefaultHeight;

    public Vector2 Size => new(Width, Height);

    /// <summary>
    /// Width of the window's picture relative to the screen, 1 or more. The 3D picture and some canvases also cover the area beside the
    /// screen, where coordinates run below 0 and above <see cref="Width"/>.
    /// </summary>
    public float Widening { get; private set; } = 1;

    /// <summary>
    /// Whether the window has room for something beside the screen in its middle. Half a display has not, a low window has it from 4:3.
    /// </summary>
    public bool IsWide => DefaultWidth * Widening >= WideWidth;

    /// <summary>Width in pixels of the window's area to the left, and to the right, of the screen.</summary>
    public float Beside => (Widening - 1) / 2 * Width;

    public float DotsPerInch => Height / Inches;

    /// <summary>Height in pixels of a camera notch at the upper edge; 0 on the desktop.</summary>
    public int Notch { get; set; }

    /// <summary>Height in pixels of the system's gesture area at the lower edge; 0 on the desktop.</summary>
    public int GestureBar { get; set; }

    /// <summary>Whether the window covers the display, without a frame.</summary>
    public bool IsFull { get; set; }

    /// <summary>
    /// How far the mouse moves on this screen while it crosses a pixel of a display without scaling. Further in a small window.
    /// </summary>
    public float MouseStep { get; set; } = DefaultHeight / 1080f;

    /// <summary>Frames per second of the display that shows the window.</summary>
    public int RefreshRate { get; set; } = 60;

    public event Action? Resized;

    public void Resize(int width, int height, float widening = 1)
    {
        if (width <= 0 || height <= 0)
            throw new ArgumentOutOfRangeException(nameof(width), $"A screen of {width} × {height} shows nothing.");
        Width = width;
        Height = height;
        Widening = Math.Max(1, widening);
        Resized?.Invoke();
    }
}
