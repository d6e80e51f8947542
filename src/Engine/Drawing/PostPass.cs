namespace MorvaneWorld.Engine.Drawing;

/// <summary>A post-processing pass over a camera's finished image. Passes run in the order of their list.</summary>
public abstract class PostPass
{
    public bool Enabled { get; set; } = true;

    /// <summary>What its shader reads; the renderer fills it.</summary>
    public ShaderValues Values { get; } = new();
}

/// <summary>
/// Maps every colour through a lookup table of 32 tiles side by side: red to the right, green down, blue from tile to tile.
/// </summary>
public sealed class ColorGrading : PostPass
{
    public Texture2D? Table { get; set; }
    public float Amount { get; set; } = 1;
}

/// <summary>Fog over the whole image, by distance and by height above the ground.</summary>
public sealed class DistanceFog : PostPass
{
    public Color Color { get; set; } = Color.FromHex("A88B74");
    public float Strength { get; set; } = 1;
    public float Start { get; set; } = 50;
    public float End { get; set; } = 400;
    public float HeightStart { get; set; }
    /// <summary>Above this height the haze has gone; equal to the start = it knows no height.</summary>
    public float HeightEnd { get; set; }
}

/// <summary>Draws the image through a material, whose shader reads it as "_MainTex".</summary>
public sealed class MaterialPass(Material material) : PostPass
{
    public Material Material { get; set; } = material;
}
