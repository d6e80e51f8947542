namespace MorvaneWorld.Geo;

/// <summary>
/// Encodes details of the ground in vertex colours, which are multiplied with the material in the ground's mask. MapGround.glsl decodes
/// them: alpha contains the crop of a field and whether a road is paved, green the direction of furrows.
/// </summary>
internal static class GroundCode
{
    /// <summary>Difference of alpha between two crops.</summary>
    private const float CropStep = 0.0625f;

    /// <summary>Green still counts as vegetation above this value.</summary>
    private const float MinGreen = 0.75f;

    public const uint Plain = uint.MaxValue;

    public static uint Unpaved { get; } = Code(green: 1, alpha: 0.85f);

    /// <param name="angle">Direction of the furrows, see <see cref="Rows.Angle"/>.</param>
    public static uint Of(Crop crop, float angle) =>
        Code(green: MinGreen + (1 - MinGreen) * angle / MathF.PI, alpha: 1 - (int)crop * CropStep);

    private static uint Code(float green, float alpha) =>
        0xFF00FF | (uint)MathF.Round(green * 255) << 8 | (uint)MathF.Round(alpha * 255) << 24;
}
