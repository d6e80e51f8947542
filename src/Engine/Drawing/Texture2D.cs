using SkiaSharp;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>A texture in memory: RGBA with 8 bits per channel, alpha not premultiplied, top row first.</summary>
public sealed class Texture2D : Texture
{
    private SKImage? image;

    public byte[] Pixels { get; }

    /// <summary>Generates mipmaps. Disable it for lookup tables.</summary>
    public bool HasMipmaps { get; init; } = true;

    public Texture2D(string name, int width, int height, byte[]? pixels = null)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        Name = name;
        Width = width;
        Height = height;
        Pixels = pixels ?? new byte[width * height * 4];
        if (Pixels.Length != width * height * 4)
            throw new ArgumentException($"{width} × {height} pixels need {width * height * 4} bytes, not {Pixels.Length}.");
    }

    /// <summary>Decodes a PNG or JPEG image. Null if the data is not an image.</summary>
    public static Texture2D? FromEncoded(string name, byte[] encoded)
    {
        using var data = SKData.CreateCopy(encoded);
        using var codec = SKCodec.Create(data);
        if (codec is null || (long)codec.Info.Width * codec.Info.Height > 8192 * 8192)
            return null;
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var pixels = new byte[info.BytesSize];
        unsafe
        {
            fixed (byte* target = pixels)
                if (codec.GetPixels(info, (nint)target) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
                    return null;
        }

        return new(name, info.Width, info.Height, pixels);
    }

    /// <summary>Creates a texture by drawing with Skia.</summary>
    public static Texture2D Paint(string name, int width, int height, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear();
        paint(surface.Canvas);
        var texture = new Texture2D(name, width, height);
        unsafe
        {
            fixed (byte* target = texture.Pixels)
                surface.ReadPixels(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)target, width * 4, 0, 0);
        }

        return texture;
    }

    /// <summary>The same image for the user interface. Owned by the texture.</summary>
    public SKImage Image => image ??= SKImage.FromPixelCopy(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), Pixels);

    public override void Destroy()
    {
        image?.Dispose();
        image = null;
        base.Destroy();
    }
}
