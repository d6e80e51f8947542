namespace MorvaneWorld.Content.World;

/// <summary>Tables for the picture's colours: 32 squares side by side, red to the right, green down, blue from square to square.</summary>
internal static class ColorTable
{
    private const int Steps = 32;

    /// <summary>Less or more colour, a tint in the shades and one in the lights, and contrast around the middle.</summary>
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
                    // Tints around 808080 leave the colour as it is.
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
