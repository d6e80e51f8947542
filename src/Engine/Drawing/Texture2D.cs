using SkiaSharp;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>A texture in memory: RGBA with 8 bits per channel, alpha not premultiplied, top row first.</summary>
public sealed class Texture2D : Texture
{
    /// <summary>The width of a picture that fills the game's screen on an upright 4K display.</summary>
    private const int MaxEncodedWidth = 2048;

    /// <summary>Larger images are refused, because some formats can only be decoded as a whole.</summary>
    private const int MaxEncodedPixels = 8192 * 8192;

    private SKImage? image;

    public byte[] Pixels => field ??= ReadPixels(image!);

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

    private Texture2D(string name, SKImage image)
    {
        Name = name;
        Width = image.Width;
        Height = image.Height;
        this.image = image;
    }

    /// <summary>Decodes a PNG or JPEG image, reduced to the size that the largest display shows. Null if the data is not an image.</summary>
    /// <param name="name">The name of the texture.</param>
    /// <param name="encoded">The content of the file.</param>
    /// <param name="maxPixels">Reduces the image further, if it has more pixels.</param>
    public static Texture2D? FromEncoded(string name, byte[] encoded, int maxPixels = 4 * MaxEncodedWidth * MaxEncodedWidth)
    {
        using var data = SKData.CreateCopy(encoded);
        using var codec = SKCodec.Create(data);
        if (codec is null || (long)codec.Info.Width * codec.Info.Height > MaxEncodedPixels)
            return null;
        var (width, height) = (codec.Info.Width, codec.Info.Height);
        var scale = MathF.Min(1, MathF.Min((float)MaxEncodedWidth / width, MathF.Sqrt((float)maxPixels / width / height)));
        // Some formats can be decoded in eighths of their size, which needs much less time and memory.
        var decoded = codec.GetScaledDimensions(MathF.Ceiling(scale * 8) / 8);
        using var bitmap = new SKBitmap(new SKImageInfo(decoded.Width, decoded.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
            return null;
        bitmap.SetImmutable();
        var shown = bitmap.Info.WithSize(Math.Max(1, (int)MathF.Round(width * scale)), Math.Max(1, (int)MathF.Round(height * scale)));
        if (shown.Size == bitmap.Info.Size)
            return new(name, SKImage.FromBitmap(bitmap));
        // Blending two mipmaps would take ten times as long.
        using var reduced = bitmap.Resize(shown, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest));
        reduced.SetImmutable();
        return new(name, SKImage.FromBitmap(reduced));
    }

    /// <summary>Creates a texture by drawing with Skia.</summary>
    public static Texture2D Paint(string name, int width, int height, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear();
        paint(surface.Canvas);
        using var image = surface.Snapshot();
        return new(name, width, height, ReadPixels(image));
    }

    /// <summary>The same image for the user interface. Owned by the texture.</summary>
    public SKImage Image => image ??= SKImage.FromPixelCopy(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), Pixels);

    public override void Destroy()
    {
        image?.Dispose();
        image = null;
        base.Destroy();
    }

    private static unsafe byte[] ReadPixels(SKImage image)
    {
        var info = new SKImageInfo(image.Width, image.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var pixels = new byte[info.BytesSize];
        fixed (byte* target = pixels)
            image.ReadPixels(info, (nint)target, info.RowBytes, 0, 0);
        return pixels;
    }
}
