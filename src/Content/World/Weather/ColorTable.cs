namespace MorvaneWorld.Content.World;

/// <summary>
/// Generates lookup textures for colour grading: 32 squares in a row; red increases to the right, green downwards, blue from square to
/// square.
/// </summary>
internal static class ColorTable
{
    private const int Steps = 32;

    /// <summary>Changes saturation, tints shadows and highlights, and changes contrast around the mid-tones.</summary>
    public static Texture2D Make(string name, float saturation, string shades, string lights, float contrast = 1)
    {
        Vector4 dark = Color.FromHex(shades), bright = Color.FromHex(lights);
        var table = new Texture2D(name, Steps * Steps, Steps) { HasMipmaps = false };
        for (var blue = 0; blue < Steps; blue++)
        {
            for (var green = 0; green < Steps; green++)
            {
                for (var red = 0; red < Steps; red++)
                {
                    var color = new Vector4(red, green, blue, 0) / (Steps - 1);
                    var grey = color.X * 0.3f + color.Y * 0.59f + color.Z * 0.11f;
                    color = Vector4.Lerp(new Vector4(grey), color, saturation);
                    color = (color - new Vector4(0.45f)) * contrast + new Vector4(0.45f);
                    // The tint 808080 does not change the colour.
                    color += (Vector4.Lerp(dark, bright, grey) - new Vector4(0.502f)) * 0.5f;
                    Write(table.Pixels.AsSpan((green * Steps * Steps + blue * Steps + red) * 4, 4), color);
                }
            }
        }

        return table;
    }

    private static void Write(Span<byte> pixel, Vector4 color)
    {
        for (var part = 0; part < 3; part++)
            pixel[part] = (byte)(Math.Clamp(color[part], 0, 1) * 255 + 0.5f);
        pixel[3] = 255;
    }
}
