/*
 * Converts a colour temperature in kelvin to a light colour by blending between fixed key colours.
 */
namespace MorvaneWorld.Ar;

public static class ColorTemperature
{
    private const float Warmest = 1000;
    private const float Coldest = 12000;

    /// <summary>Colours of a black body by temperature; white at 6500 K.</summary>
    private static readonly Gradient Colors = new(
        Key(1000, "FF3800"), Key(2000, "FF8912"), Key(3000, "FFB46B"), Key(4000, "FFD1A3"), Key(5000, "FFE4CE"),
        Key(6500, "FFFFFF"), Key(8000, "E3E9FF"), Key(12000, "BFD3FF"));

    public static Color ToColor(float kelvin) => Colors.Evaluate(ShareOfRange(kelvin));

    /// <summary>
    /// Maps 1000 to 12000 K onto 0 to 1, for the keys and lookups alike. 6500 K gives 5500 / 11000
    /// = 0.5; values outside take the end colours.
    /// </summary>
    private static float ShareOfRange(float kelvin) => Math.Clamp((kelvin - Warmest) / (Coldest - Warmest), 0, 1);

    private static (float, Color) Key(float kelvin, string color) => (ShareOfRange(kelvin), Color.FromHex(color));
}
