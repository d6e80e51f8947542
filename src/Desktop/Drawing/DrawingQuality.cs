namespace MorvaneWorld.Desktop.Drawing;

/// <param name="Samples">Samples a pixel, for smooth edges.</param>
/// <param name="ShadowPixels">Side of the sun's picture; 0 = no shadows.</param>
/// <param name="RenderScale">Real pixels of the 3D picture for one of the window.</param>
public sealed record DrawingQuality(int Samples, int ShadowPixels, float RenderScale)
{
    public static readonly DrawingQuality High = new(4, 2048, 1);

    /// <summary>For machines that draw with their processor: every pixel counts, and the interface stays sharp anyway.</summary>
    public static readonly DrawingQuality Software = new(4, 1024, 0.6f);
}
