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

    /// <summary>A screen of this shape is 5.5 inches high in the hand.</summary>
    private const float Inches = 5.5f;

    public int Width { get; private set; } = DefaultWidth;

    public int Height { get; private set; } = DefaultHeight;

    public Vector2 Size => new(Width, Height);

    public float DotsPerInch => Height / Inches;

    /// <summary>Pixels at the upper edge that something covers, as the camera of a phone does. None in a window.</summary>
    public int Notch { get; set; }

    /// <summary>Pixels at the lower edge that belong to the system's gestures. None in a window.</summary>
    public int GestureBar { get; set; }

    public event Action? Resized;

    /// <summary>Another shape of screen, for tests and the gallery.</summary>
    public void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0)
            throw new ArgumentOutOfRangeException(nameof(width), $"A screen of {width} × {height} shows nothing.");
        (Width, Height) = (width, height);
        Resized?.Invoke();
    }
}
