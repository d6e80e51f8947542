/*
 * Builds one square noise tile on first use and keeps it for all later callers. Make adds up
 * layers of smoothed random values from coarse to fine, then turns each height into a black or
 * white pixel whose opacity grows with its distance from zero.
 */
using SkiaSharp;

namespace MorvaneWorld.Engine.Ui;

/// <summary>A seamless noise texture that gives plates a rough surface.</summary>
internal static class GrainTile
{
    private const int Size = 256;

    public static SKImage Image => Made.Value;

    private static readonly Lazy<SKImage> Made = new(Make);

    private static SKImage Make()
    {
        // The fixed seed gives the same sequence of numbers each time.
        var random = new Random(7);
        var heights = new float[Size * Size];
        for (var step = 64; step >= 2; step /= 2)
            AddNoise(heights, step, step / 100f + 0.14f, random);
        var pixels = new byte[Size * Size * 4];
        for (var i = 0; i < heights.Length; i++)
        {
            var value = heights[i] + (random.NextSingle() - 0.5f) * 0.7f;
            var shade = (byte)(value > 0f ? 255 : 0);
            // A value of -0.5 gives black with an opacity of 75.
            var alpha = (byte)Math.Clamp(Math.Abs(value) * 150f, 0f, 255f);
            pixels[i * 4] = pixels[i * 4 + 1] = pixels[i * 4 + 2] = shade;
            pixels[i * 4 + 3] = alpha;
        }

        return SKImage.FromPixelCopy(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul), pixels);
    }

    private static void AddNoise(float[] heights, int step, float strength, Random random)
    {
        // The step must divide the size evenly, or the tile would show a seam.
        var cells = Size / step;
        var corners = new float[cells * cells];
        for (var i = 0; i < corners.Length; i++)
            corners[i] = (random.NextSingle() - 0.5f) * strength;
        for (var y = 0; y < Size; y++)
        {
            for (var x = 0; x < Size; x++)
            {
                int cellX = x / step, cellY = y / step;
                float partX = Smooth(x % step / (float)step), partY = Smooth(y % step / (float)step);
                var upper = Mix(At(cellX, cellY), At(cellX + 1, cellY), partX);
                var lower = Mix(At(cellX, cellY + 1), At(cellX + 1, cellY + 1), partX);
                heights[y * Size + x] += Mix(upper, lower, partY);
            }
        }

        // Wraps around at the edges: with 4 cells, corner 4 is corner 0 again, so opposite borders
        // match.
        float At(int x, int y) => corners[y % cells * cells + x % cells];
        static float Smooth(float t) => t * t * (3 - 2 * t);
        static float Mix(float a, float b, float t) => a + (b - a) * t;
    }
}
