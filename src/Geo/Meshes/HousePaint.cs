namespace MorvaneWorld.Geo;

/// <summary>
/// The colours of houses, in the byte order of vertices. The alpha of a wall selects its material in the shader: about 1 for plaster, about
/// one half for half-timber, about 0 for stone.
/// </summary>
internal static class HousePaint
{
    private const uint Plastered = 0xFF;
    private const uint Timbered = 0x80;
    private const uint Bare = 0;

    // Warm plaster and brick colours, mixed with cool slate colours.
    private static readonly uint[] Plasters = [0xEBDCC0, 0xE6CE9E, 0xDDB98C, 0xD6CBB4, 0xE9D3B0, 0xD2A283, 0xC9CDB0, 0xE0BC78];
    private static readonly uint[] Limes = [0xF0E6CE, 0xEADBB8, 0xE8D2A8];
    private static readonly uint[] Roofs = [0x566C80, 0x627886, 0x4C6074, 0x6E8290, 0x587274, 0x9A5C44, 0xA86E4C, 0x546478];

    /// <summary>Felt, gravel, copper, rust and zinc, for roofs that are too large for slates.</summary>
    private static readonly uint[] LargeRoofs = [0x5C5E60, 0x8C8474, 0x6A9482, 0x8E5F48, 0x8A969C];

    /// <summary>Ground plan in square metres above which a roof is large.</summary>
    private const float LargeRoof = 420;

    public static uint Stone { get; } = Paint(0xB8AC98, 0x80, Bare);

    public static uint Glass { get; } = Paint(0xC4D8DE, 0x80, Bare);

    public static uint Brick { get; } = Paint(0xA5745C, 0x80, Plastered);

    public static uint WallOf(House house)
    {
        var chance = Dice.Mix(house.Id);
        return house.Roof == RoofKind.Spire || house.IsStone ? Stone
            : house is { Roof: RoofKind.Gabled, Height: < 11.5f } && (chance >> 32) % 5 < 3 ? Pick(Limes, chance, Timbered)
            : Pick(Plasters, chance, Plastered);
    }

    public static uint RoofOf(House house)
    {
        var isLarge = MathF.Abs(PlaneGeometry.SignedArea(house.Ground.Outline)) > LargeRoof;
        return Pick(isLarge ? LargeRoofs : Roofs, Dice.Mix(house.Id) >> 8, Plastered);
    }

    /// <summary>Converts an RGB value to a vertex colour, slightly lighter or darker by a shade of 0 to 255.</summary>
    public static uint Paint(uint color, ulong shade = 0x94, uint alpha = 0xFF)
    {
        var light = 0.93f + 0.12f * shade / 255;
        return Part(16) | Part(8) << 8 | Part(0) << 16 | alpha << 24;

        uint Part(int shift) => (uint)MathF.Min(255, (color >> shift & 0xFF) * light);
    }

    /// <summary>Multiplies a vertex colour, without its alpha.</summary>
    public static uint Shade(uint color, float light)
    {
        return Part(0) | Part(8) | Part(16) | color & 0xFF000000;

        uint Part(int shift) => (uint)MathF.Min(255, (color >> shift & 0xFF) * light) << shift;
    }

    private static uint Pick(uint[] palette, ulong chance, uint build) =>
        Paint(palette[chance % (ulong)palette.Length], chance >> 16 & 0xFF, build);
}
