using MorvaneWorld.Engine.Drawing;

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
/// <param name="SoftwarePixels">Most pixels of the 3D picture where the processor draws it. Larger windows show it enlarged.</param>
internal sealed record DrawingQuality(bool IsSimple, int ShadowPixels, int SoftwarePixels)
{
    /// <summary>Fewest pixels of the 3D picture where the processor draws it. With fewer, figures in fights are blurred.</summary>
    public const int MinSoftwarePixels = 400_000;

    /// <summary>The same for an expensive scene.</summary>
    public const int MinExpensivePixels = 350_000;

    /// <summary>Part of <see cref="SoftwarePixels"/> that an expensive scene gets.</summary>
    public const float ExpensivePart = 0.6f;

    /// <summary>Samples per pixel with multisampling.</summary>
    public const int Samples = 4;

    private static readonly DrawingQuality[] Levels = [new(true, 1024, 1_000_000), new(false, 1536, 1_600_000), new(false, 2048, 2_100_000)];

    public static DrawingQuality High => Levels[^1];

    public static DrawingQuality Of(int level) => Levels[Math.Clamp(level, 0, Levels.Length - 1)];
}
