using MorvaneWorld.World;
using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Content.Scenery;

/// <summary>Colours of a location for one time of day and weather.</summary>
/// <param name="Glow">Colour of the air in the centre of the view. It blends into <paramref name="Haze"/>.</param>
/// <param name="Far">Colour of distant objects.</param>
/// <param name="Dark">Colour at the edges of the image.</param>
/// <param name="Key">Light on actors, which are bright at every time of day.</param>
public sealed record PlacePalette(Color Zenith, Color Haze, Color Glow, Color Far, Color Dark, Color Sun, Color Shade, Color Key)
{
    private static readonly PlacePalette Day = Read("3474B8 8CBCD4 FFF6D8 4C7C98 485878 FFF4D0 8090B4 FFF4DC") with { Disc = new(12, 21, 2.4f) };
    private static readonly PlacePalette ForestDay = Read("1F4A48 4C8E74 F0F6B4 1F4C4C 1C3C48 FFF4B0 50747F FFF0C8") with { Disc = Day.Disc };
    private static readonly PlacePalette Gold = Read("286090 EC9864 FFF0B8 585C84 343860 FFE4A8 686C98 FFECD0") with
    {
        Disc = new(11, 15, 3.2f),
        Lamps = 0.3f,
        SwordLightColor = Color.FromHex("F0F4FF"),
    };
    private static readonly PlacePalette Dusk = Read("261E54 94487C FFC488 3C2C64 302858 FFBC88 5C548C FFDCB8") with
    {
        Disc = new(11, 12, 4),
        Lamps = 0.9f,
        Stars = 0.3f,
        SwordLightColor = Color.FromHex("DCE6FF") * 1.08f,
    };
    private static readonly PlacePalette Moon = Read("0C1434 2C4C80 A8DCE8 182850 1C2450 A0CCE4 445288 E8ECF8") with
    {
        Disc = new(7.5f, 24, 4.4f),
        Lamps = 1,
        Stars = 1,
        SwordLightColor = Color.FromHex("D4ECFF") * 1.1f,
    };

    /// <summary>Sun or moon: degrees to the left, degrees up, and radius.</summary>
    public Vector3 Disc { get; init; }

    /// <summary>Brightness of lamps and windows, from 0 to 1.</summary>
    public float Lamps { get; init; }

    public float Stars { get; init; }

    /// <summary>Factor for additional light on the player's sword.</summary>
    public Color SwordLightColor { get; init; } = Color.White;

    public static PlacePalette Of(TimeOfDay time, SelWeather weather, bool isUnderTrees = false)
    {
        var hour = time switch
        {
            TimeOfDay.Night => Moon,
            TimeOfDay.Sunrise => Gold,
            TimeOfDay.Sunset => Dusk,
            _ => isUnderTrees ? ForestDay : Day,
        };
        // Between tree trunks only fragments of the disc would be visible. At this height the leaves hide it.
        if (isUnderTrees)
            hour = hour with { Disc = hour.Disc with { Y = 42 } };
        return hour.In(PlaceWeather.Of(weather));
    }

    /// <summary>Applies the palette's light to actors. Also used by scenes without a location.</summary>
    public void Apply(Lighting light)
    {
        light.SunColor = Key;
        light.SunIntensity = 1;
        light.ShadowStrength = 0;
        light.SunDirection = Vector3.Normalize(new(0.62f, -0.56f, 0.55f));
        light.SkyColor = Color.Lerp(Shade, Key, 0.2f);
        light.GroundColor = Dark;
        light.AmbientIntensity = 1;
        light.HorizonColor = Glow;
        light.ZenithColor = Zenith;
        light.FogColor = Haze;
        light.FogEnd = 0;
    }

    /// <summary>Returns the palette during a lightning flash.</summary>
    public PlacePalette Flashed(float flash)
    {
        var bolt = Color.FromHex("E8ECFF");
        return this with
        {
            Zenith = Color.Lerp(Zenith, bolt, flash * 0.5f),
            Haze = Color.Lerp(Haze, bolt, flash * 0.6f),
            Glow = Color.Lerp(Glow, Color.White, flash),
            Sun = Color.Lerp(Sun, bolt, flash),
        };
    }

    /// <summary>
    /// Returns the palette with light of another colour. The light on actors changes less. Warm light colours the air, because a blue sky that
    /// is multiplied by it turns grey.
    /// </summary>
    public PlacePalette Tinted(Color tint)
    {
        var warmth = Math.Clamp((tint.R - tint.B) * 1.4f, 0, 1);
        return this with
        {
            Zenith = Zenith * Color.Lerp(tint, Color.White, warmth),
            Haze = Color.Lerp(Haze, Glow, warmth) * tint,
            Glow = Glow * tint,
            Far = Color.Lerp(Far, Glow * 0.5f, warmth * 0.5f) * tint,
            Sun = Sun * tint,
            Shade = Shade * tint,
            Key = Key * Color.Lerp(Color.White, tint, 0.6f),
        };
    }

    /// <summary>Returns the palette with a low sun of this colour. The upper sky and the edges of the image keep the colours of the hour.</summary>
    public PlacePalette WithLowSun(Color sun) => this with
    {
        Haze = Color.Lerp(Haze, sun, 0.75f),
        Glow = Color.Lerp(sun, Color.White, 0.45f),
        Far = Color.Lerp(Far, sun * 0.5f, 0.5f),
        Sun = sun,
        Key = Color.Lerp(sun, Color.White, 0.5f),
        Disc = Gold.Disc,
        Stars = Stars * 0.4f,
    };

    private PlacePalette In(PlaceWeather weather)
    {
        Color Veiled(Color color, float share, float darkening)
        {
            var grey = 0.3f * color.R + 0.55f * color.G + 0.15f * color.B;
            var veil = new Color(grey * weather.Tint.X, grey * weather.Tint.Y, grey * weather.Tint.Z);
            return Color.Lerp(color, veil, weather.Overcast * share) * (1 - weather.Gloom * darkening);
        }

        return this with
        {
            Zenith = Color.Lerp(Veiled(Zenith, 1, 1), Veiled(Haze, 1, 1), weather.Fog * 0.6f),
            Haze = Color.Lerp(Veiled(Haze, 0.9f, 1), Veiled(Glow, 1, 1), weather.Fog * 0.3f),
            Glow = Veiled(Glow, 0.75f, 0.2f),
            Far = Veiled(Far, 0.6f, 0.8f),
            Sun = Veiled(Sun, 0.65f, 0.2f),
            Shade = Veiled(Shade, 0.4f, 0.3f),
            Key = Veiled(Key, 0.35f, 0),
            Lamps = Math.Max(Lamps, weather.Gloom * 2),
            Stars = Stars * (1 - weather.Overcast),
        };
    }

    private static PlacePalette Read(string colors)
    {
        var c = Array.ConvertAll(colors.Split(' '), Color.FromHex);
        return new(c[0], c[1], c[2], c[3], c[4], c[5], c[6], c[7]);
    }
}
