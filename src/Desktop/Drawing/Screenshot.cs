/*
 * Copies rendered pixels from OpenGL into memory and writes images as PNG files. Take allocates
 * the buffer and fills it through ReadRows, which also serves other framebuffers; Save encodes a
 * finished image.
 */
using Silk.NET.OpenGL;
using SkiaSharp;

namespace MorvaneWorld.Desktop.Drawing;

internal static class Screenshot
{
    /// <summary>Reads the content of the back buffer.</summary>
    public static SKImage Take(GL gl, int width, int height)
    {
        var rows = new byte[width * height * 4];
        // It stays bound afterwards, so drawing elsewhere needs another bind.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        ReadRows(gl, width, height, rows);
        return SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), rows);
    }

    /// <summary>Reads the bound framebuffer, the top row first.</summary>
    public static unsafe void ReadRows(GL gl, int width, int height, byte[] pixels)
    {
        var length = width * 4;
        // A row of four-byte pixels is always a multiple of 4, so no padding shifts the rows.
        gl.PixelStore(PixelStoreParameter.PackAlignment, 4);
        fixed (byte* start = pixels)
            gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, start);
        // OpenGL returns the bottom row first.
        var row = new byte[length];
        // Of 5 rows, 0 and 4 are swapped, then 1 and 3; row 2 stays.
        for (var y = 0; y < height / 2; y++)
        {
            var upper = pixels.AsSpan(y * length, length);
            var lower = pixels.AsSpan((height - 1 - y) * length, length);
            upper.CopyTo(row);
            lower.CopyTo(upper);
            row.CopyTo(lower);
        }
    }

    public static void Save(SKImage image, string file)
    {
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        // Replaces an existing file.
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }
}
