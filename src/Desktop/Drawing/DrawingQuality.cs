namespace MorvaneWorld.Desktop.Drawing;

/// <summary>What the machine is fit for. How many pixels are drawn is the player's choice, see Picture.RenderScale.</summary>
/// <param name="Samples">Samples a pixel, for smooth edges.</param>
/// <param name="ShadowPixels">Side of the sun's picture; 0 = no shadows.</param>
public sealed record DrawingQuality(int Samples, int ShadowPixels)
{
    public static readonly DrawingQuality High = new(4, 2048);

    /// <summary>For machines that draw with their processor.</summary>
    public static readonly DrawingQuality Software = new(4, 1024);
}
