namespace MorvaneWorld.Engine.Drawing;

public enum TextureFormat
{
    /// <summary>Four bytes a pixel.</summary>
    Color32,
    /// <summary>Three small floats in 32 bits, without alpha.</summary>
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

    /// <summary>0 = without depth.</summary>
    public int DepthBits { get; }
    public TextureFormat Format { get; }

    /// <summary>
    /// Sizes are view pixels; what people look at is drawn with the window's real pixels. Tables that shaders look things
    /// up in, such as ground masks, keep their exact size.
    /// </summary>
    public bool ExactSize { get; set; }
}
