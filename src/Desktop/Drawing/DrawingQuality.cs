namespace MorvaneWorld.Desktop.Drawing;

/// <summary>What the machine is fit for. How many pixels are drawn is the player's choice, see Picture.RenderScale.</summary>
/// <param name="IsSoftware">
/// The processor draws. The screen then has one sample a pixel and a pass that smooths its edges, and shaders see the switch SOFTWARE.
/// </param>
/// <param name="ShadowPixels">Side of the shadow map.</param>
public sealed record DrawingQuality(bool IsSoftware, int ShadowPixels)
{
    /// <summary>Samples a pixel where multisampling is used.</summary>
    public const int Samples = 4;

    public static readonly DrawingQuality High = new(false, 2048);
    public static readonly DrawingQuality Software = new(true, 1024);
}
