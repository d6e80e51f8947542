using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// The renderer's settings for each value of <see cref="RenderScene.QualityLevel"/>. The resolution is separate: see <see
/// cref="RenderScene.RenderScale"/>.
/// </summary>
/// <param name="IsSimple">
/// The picture has one sample a pixel and a pass that smooths its edges, and shaders read fewer texels. Where the processor draws it, it
/// has one sample a pixel in any quality: more would double the cost of a frame.
/// </param>
/// <param name="ShadowPixels">Side of the shadow map.</param>
internal sealed record DrawingQuality(bool IsSimple, int ShadowPixels)
{
    /// <summary>
    /// Fewest pixels of the 3D picture where the processor draws it. With fewer, everything is blurred. Width and height are rounded, which can
    /// take a few hundred off.
    /// </summary>
    public const int MinSoftwarePixels = 401_000;

    /// <summary>Samples per pixel with multisampling.</summary>
    public const int Samples = 4;

    private static readonly DrawingQuality[] Levels = [new(true, 1024), new(false, 1536), new(false, 2048)];

    /// <summary>
    /// Pixels with which <see cref="PixelBudget"/> starts. About one core is busy with what does not depend on them. The map starts with few,
    /// because a dense town allows no more, and a decrease would be seen.
    /// </summary>
    public static int FirstSoftwarePixels => Math.Max(MinSoftwarePixels, (Environment.ProcessorCount - 1) * 190_000);

    /// <summary>
    /// Fewest pixels on the map, where <see cref="GlSupersampling"/> makes one sharp picture of several coarse ones. With many cores, fewer would not
    /// make it faster, because one thread prepares all triangles. More than eight may be shared with other programs.
    /// </summary>
    public static int MinMapPixels => 190_000 + (Math.Clamp(Environment.ProcessorCount, 4, 8) - 4) * 30_000;

    /// <summary>
    /// Pixels of the map's picture where the processor draws it and <see cref="GlSupersampling"/> makes it sharp. During a walk, all pixels of a
    /// large window would take four cores almost half of a frame's time. The number must not depend on the speed of frames, because the picture
    /// would get softer or sharper when a walk begins or ends.
    /// </summary>
    private static int SharpMapPixels => Math.Max(1, Environment.ProcessorCount - 2) * 600_000;

    /// <summary>Pixels of the picture of monsters and people on the map, which <see cref="GlMapFigures"/> draws. It is mostly empty.</summary>
    private static int MapFiguresPixels => Math.Max(1, Environment.ProcessorCount - 2) * 1_000_000;

    /// <summary>The size of the map's picture.</summary>
    public static SKSizeI SharpMapSize(SKSizeI window) => Fitting(window, SharpMapPixels);

    /// <summary>The size of that of the figures.</summary>
    public static SKSizeI MapFiguresSize(SKSizeI window) => Fitting(window, MapFiguresPixels);

    /// <summary>The size of a picture that has the shape of the window and at most about so many pixels.</summary>
    private static SKSizeI Fitting(SKSizeI window, int pixels)
    {
        var part = MathF.Sqrt((float)pixels / (window.Width * window.Height));
        // Enlarging it by less would only blur it.
        return part > 0.9f ? window : new((int)(part * window.Width), (int)(part * window.Height));
    }

    public static DrawingQuality High => Levels[^1];

    public static DrawingQuality Of(int level) => Levels[Math.Clamp(level, 0, Levels.Length - 1)];
}
