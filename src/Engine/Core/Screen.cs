using System.Numerics;

namespace MorvaneWorld.Engine;

/// <summary>
/// The virtual portrait screen of the game, independent of the window's size. All game coordinates are in its pixels, from the lower left
/// corner; only rendering uses real pixels.
/// </summary>
public sealed class Screen
{
    public const int DefaultWidth = 1125;
    public const int DefaultHeight = 2436;

    /// <summary>Height in inches of a phone with this resolution, for converting to physical sizes.</summary>
    private const float Inches = 5.5f;

    public int Width { get; private set; } = DefaultWidth;

    public int Height { get; private set; } = DefaultHeight;

    public Vector2 Size => new(Width, Height);

    public float DotsPerInch => Height / Inches;

    /// <summary>Height in pixels of a camera notch at the upper edge; 0 on the desktop.</summary>
    public int Notch { get; set; }

    /// <summary>Height in pixels of the system's gesture area at the lower edge; 0 on the desktop.</summary>
    public int GestureBar { get; set; }

    /// <summary>Frames per second of the display that shows the window.</summary>
    public int RefreshRate { get; set; } = 60;

    public event Action? Resized;

    /// <summary>Sets another resolution, for tests and the gallery.</summary>
    public void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0)
            throw new ArgumentOutOfRangeException(nameof(width), $"A screen of {width} × {height} shows nothing.");
        Width = width;
        Height = height;
        Resized?.Invoke();
    }
}
