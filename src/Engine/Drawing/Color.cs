/*
 * Holds a colour as four floats and converts it to and from hex text, packed bytes and Vector4.
 * Neither the constructor nor the operators clamp, so components can leave the range from 0 to 1
 * until ToBytes limits them. Hex text puts red in the highest byte, but the packed form puts it in
 * the lowest, so their numbers are not interchangeable.
 */
using System.Globalization;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>An sRGB colour with components from 0 to 1 (not linear light).</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color Lerp(Color from, Color to, float t)
    {
        // Keeps the result between both colours, without extrapolation.
        t = Math.Clamp(t, 0, 1);
        return new(from.R + (to.R - from.R) * t, from.G + (to.G - from.G) * t, from.B + (to.B - from.B) * t, from.A + (to.A - from.A) * t);
    }

    /// <summary>Reads "RRGGBB" or "RRGGBBAA", with or without "#".</summary>
    public static Color FromHex(string text) =>
        TryFromHex(text, out var color) ? color : throw new FormatException($"\"{text}\" is not a colour.");

    public static bool TryFromHex(ReadOnlySpan<char> text, out Color color)
    {
        text = text.TrimStart('#');
        color = default;
        // Eight hex digits just fill a uint, so parsing can't overflow. On failure the colour
        // stays transparent black.
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
            return false;
        // Appends full alpha: "FF8000" becomes 0xFF8000FF, which gives R 1, G 128/255, B 0 and A
        // 1.
        if (text.Length == 6)
            bits = bits << 8 | 0xFF;
        color = new((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
        return true;
    }

    /// <summary>Packed as R, G, B, A from the lowest byte, the format of vertices and textures.</summary>
    public uint ToBytes() => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    public static Color FromBytes(uint rgba) =>
        new((rgba & 255) / 255f, (rgba >> 8 & 255) / 255f, (rgba >> 16 & 255) / 255f, (rgba >> 24) / 255f);

    /// <summary>
    /// Scales brightness only; alpha stays, unlike in the product of two colours.
    /// </summary>
    public static Color operator *(Color color, float factor) => new(color.R * factor, color.G * factor, color.B * factor, color.A);

    public static Color operator *(Color color, Color tint) => new(color.R * tint.R, color.G * tint.G, color.B * tint.B, color.A * tint.A);

    public static implicit operator Vector4(Color color) => new(color.R, color.G, color.B, color.A);
    public static implicit operator Color(Vector4 value) => new(value.X, value.Y, value.Z, value.W);

    /// <summary>
    /// The cast truncates, so adding 0.5 rounds to the nearest: 0.5 gives 128, and 1 gives 255.
    /// </summary>
    private static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}
