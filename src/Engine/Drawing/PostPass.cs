namespace MorvaneWorld.Engine.Drawing;

/// <summary>A post-processing pass over a camera's finished image. Passes run in the order of their list.</summary>
public abstract class PostPass
{
    public bool Enabled { get; set; } = true;

    /// <summary>Shader parameters, filled in by the renderer.</summary>
    public ShaderValues Values { get; } = new();
}

/// <summary>
/// Maps colours through a lookup table of 32 × 32 × 32 entries, stored as 32 tiles side by side: red increases to the right, green
/// downwards, blue from tile to tile.
/// </summary>
public sealed class ColorGradingPass : PostPass
{
    public Texture2D? Table { get; set; }
}

/// <summary>Draws the image through a material, whose shader reads it as "_MainTex".</summary>
public sealed class MaterialPass(Material material) : PostPass
{
    public Material Material { get; set; } = material;
}

/// <summary>Draws the image through a material into a texture of its own. The image itself passes on unchanged.</summary>
public sealed class TexturePass(Material material, RenderTexture target) : PostPass
{
    public Material Material => material;
    public RenderTexture Target => target;
    /// <summary>Receives the pixels of each image, for use by code. Must have the size of the target.</summary>
    public Texture2D? Copy { get; init; }
}
