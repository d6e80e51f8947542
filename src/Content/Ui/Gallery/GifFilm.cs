using SkiaSharp;

namespace MorvaneWorld.Content.Ui;

/// <summary>Draws a small grey animation, as an uncompressed GIF.</summary>
internal static class GifFilm
{
    private const int Greys = 128;

    /// <param name="draw">Receives the canvas and the time, from 0 to 1.</param>
    public static byte[] Make(int size, int frames, Action<SKCanvas, float> draw)
    {
        using var file = new MemoryStream();
        file.Write("GIF89a"u8);
        Write(file, size, size);
        file.Write([0xF6, 0, 0]);
        for (var grey = 0; grey < Greys; grey++)
            file.Write([(byte)(grey * 2), (byte)(grey * 2), (byte)(grey * 2)]);

        using var picture = new SKBitmap(new SKImageInfo(size, size, SKColorType.Gray8, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(picture);
        for (var frame = 0; frame < frames; frame++)
        {
            canvas.Clear(SKColors.Black);
            draw(canvas, (float)frame / frames);
            // Eight hundredths of a second for each frame.
            file.Write([0x21, 0xF9, 4, 0, 8, 0, 0, 0, 0x2C, 0, 0, 0, 0]);
            Write(file, size, size);
            file.Write([0, 7]);
            WritePixels(file, picture.GetPixelSpan(), picture.RowBytes, size);
        }

        file.WriteByte(0x3B);
        return file.ToArray();
    }

    /// <summary>Each code has 8 bits as long as the dictionary is cleared often enough.</summary>
    private static void WritePixels(Stream file, ReadOnlySpan<byte> pixels, int rowBytes, int size)
    {
        const byte clear = Greys, end = Greys + 1;
        const int run = 120;
        for (var start = 0; start < size * size; start += run)
        {
            var count = Math.Min(run, size * size - start);
            file.WriteByte((byte)(count + 1));
            file.WriteByte(clear);
            for (var i = start; i < start + count; i++)
                file.WriteByte((byte)(pixels[i / size * rowBytes + i % size] / 2));
        }

        file.Write([1, end, 0]);
    }

    private static void Write(Stream file, int width, int height) =>
        file.Write([(byte)width, (byte)(width >> 8), (byte)height, (byte)(height >> 8)]);
}
