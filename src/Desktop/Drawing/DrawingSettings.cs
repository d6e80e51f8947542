using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>What the game, the window and the machine's speed decide about the next frame.</summary>
internal sealed class DrawingSettings(bool isSoftware)
{
    /// <summary>
    /// How many times longer a frame takes if samples are added up, as in fights while the camera rests. The map always adds them up. There, a walk
    /// takes as much longer than a rest, because the last samples must be moved first.
    /// </summary>
    public const double SharpeningFactor = 1.25;

    /// <summary>Whether the processor draws, because there is no graphics card.</summary>
    public bool IsSoftware => isSoftware;

    /// <summary>Size of the window in real pixels. The picture fills it.</summary>
    public SKSizeI Window { get; set; }

    /// <summary>Real pixels per pixel of the game's screen.</summary>
    public float Scale { get; set; } = 1;

    public DrawingQuality Quality { get; set; } = DrawingQuality.High;

    /// <summary>Resolution of most render textures relative to the window.</summary>
    public float RenderScale { get; set; } = 1;

    /// <summary>Resolution of the window's picture relative to the window.</summary>
    public float PictureScale { get; set; } = 1;

    /// <summary>
    /// Whether pixels of the window's picture have several samples. Otherwise a pass smooths its edges. Where the processor draws, this
    /// also applies to most render textures.
    /// </summary>
    public bool IsMultisampled { get; set; } = true;

    /// <summary>
    /// Whether the processor draws the map, which is expensive. Its figures are many and small, so they are drawn with <see
    /// cref="Engine.Drawing.Mesh.Simplified"/>, and their outlines once instead of three times.
    /// </summary>
    public bool IsExpensive { get; set; }

    public bool HasShadows { get; set; } = true;

    public bool IsBlurred { get; set; }

    /// <summary>While true, a blurred copy of the last picture is shown instead of a new one.</summary>
    public bool IsFrozen { get; set; }

    /// <summary>Whether that copy is also used the next time.</summary>
    public bool KeepsFrozenPicture { get; set; }

    /// <summary>Size of the window's picture.</summary>
    public SKSizeI PictureSize => new(Scaled(Window.Width, PictureScale), Scaled(Window.Height, PictureScale));

    /// <summary>The size of the sharper picture that the processor makes from several ones.</summary>
    public SKSizeI SharpSize => IsExpensive ? DrawingQuality.SharpMapSize(Window) : Window;

    public static int Scaled(int length, float scale) => Math.Max(1, (int)MathF.Round(length * scale));
}
