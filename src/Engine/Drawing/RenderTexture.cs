namespace MorvaneWorld.Engine.Drawing;

public enum TextureFormat
{
    /// <summary>RGBA with 8 bits per channel.</summary>
    Color32,
    /// <summary>RGB as small floats in 32 bits, without alpha.</summary>
    PackedFloat,
}

/// <summary>A texture that a camera renders into, for use on surfaces and in the user interface.</summary>
public sealed class RenderTexture : Texture
{
    public RenderTexture(string name, int width, int height, int depthBits = 16, TextureFormat format = TextureFormat.Color32)
    {
        Name = name;
        Width = Math.Max(1, width);
        Height = Math.Max(1, height);
        DepthBits = depthBits;
        Format = format;
    }

    /// <summary>0 for no depth buffer.</summary>
    public int DepthBits { get; }
    public TextureFormat Format { get; }

    /// <summary>
    /// By default, the size is scaled to the window's real pixels. Set this for textures that are read as data, such as ground masks.
    /// </summary>
    public bool ExactSize { get; set; }

    /// <summary>
    /// How many of the window's pixels it gets for each of its own, in each direction. Null for <see cref="RenderScene.RenderScale"/>.
    /// </summary>
    public float? Density { get; set; }

    /// <summary>
    /// Where the processor draws, each frame only adds some rows to a large texture, until <see cref="IsComplete"/>. For one without depth whose
    /// size is exact. Other machines draw it at once.
    /// </summary>
    public bool IsGradual { get; set; }

    /// <summary>The number of rows that have been drawn. Only the renderer sets it.</summary>
    public int DrawnRows { get; set; }

    public bool IsComplete => DrawnRows >= Height;

    /// <summary>Smooths edges. Drawing then takes five times the texture's memory, which is much for a large one.</summary>
    public bool IsMultisampled { get; set; } = true;
}
