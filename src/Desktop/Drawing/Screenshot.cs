using Silk.NET.OpenGL;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

internal static class Screenshot
{
    /// <summary>Reads the content of the back buffer.</summary>
    public static unsafe SKImage Take(GL gl, int width, int height)
    {
        var rows = new byte[width * height * 4];
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 4);
        fixed (byte* start = rows)
            gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, start);
        // OpenGL returns the bottom row first.
        var turned = new byte[rows.Length];
        var length = width * 4;
        for (var y = 0; y < height; y++)
            rows.AsSpan(y * length, length).CopyTo(turned.AsSpan((height - 1 - y) * length));
        return SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), turned);
    }

    public static void Save(SKImage image, string file)
    {
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }
}
