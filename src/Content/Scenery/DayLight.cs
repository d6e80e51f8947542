namespace MorvaneWorld.Content.Scenery;

/// <summary>Light, sky and fog of the map by the sun's altitude: golden evenings, blue moonlit nights, and neutral days.</summary>
public static class DayLight
{
    /// <summary>Minimum altitude of the light in degrees. Below it, houses would shade the streets completely.</summary>
    private const float MinAltitude = 27;

    private sealed record Hour(
        float SunHeight, Color Sun, float Intensity, Color Sky, Color Ground, Color Horizon, Color Zenith, Color Fog, float Night);

    private static readonly Hour[] Hours =
    [
        // Altitude of the sun, its colour and intensity; then sky, ground, horizon, zenith, fog, and darkness of the night.
        Make(-18, "8CA4D8", 0.80f, "43598A", "262C40", "24324E", "0A1020", "1E2A44", 1),
        Make(-7, "8C9CCC", 0.66f, "4C6090", "332F40", "4A4660", "141C34", "3A3E58", 1),
        Make(-2, "D08A70", 0.40f, "55618A", "40343A", "B0705A", "2E3A5C", "86605C", 0.75f),
        Make(3, "FFB070", 1.05f, "62749E", "4E3E38", "E09A62", "44557C", "B88460", 0.25f),
        Make(12, "FFD6A0", 1.55f, "7088AC", "5A4C3C", "E0B888", "567AA4", "C8A684", 0),
        Make(35, "FFEED2", 1.36f, "84A0BC", "645C48", "C6D0CC", "5C8CBC", "BCC4BC", 0),
        Make(90, "FFF4E0", 1.26f, "8CA8C0", "68604C", "C4D4D8", "5C90C4", "BCCACC", 0),
    ];

    /// <summary>
    /// Places have one set of colours for the whole day and one for the whole night. This tints them by the hour: golden mornings and late
    /// afternoons, and blue midnights. From 0 to 1, with sunrise at 0.25 and sunset at 0.75.
    /// </summary>
    public static Gradient TintOfPlaces { get; } = new(
        (0, Color.FromHex("B8C8F0")), (0.17f, Color.FromHex("F0F2FF")), (0.21f, Color.White), (0.25f, Color.White),
        (0.255f, Color.FromHex("FFD8AC")), (0.34f, Color.FromHex("FFF2E0")), (0.5f, Color.White), (0.64f, Color.FromHex("FFF0D4")),
        (0.745f, Color.FromHex("FFC88C")), (0.75f, Color.White), (0.79f, Color.White), (0.83f, Color.FromHex("F0F2FF")),
        (1, Color.FromHex("B8C8F0")));

    /// <param name="altitude">Altitude of the sun in degrees above the horizon.</param>
    /// <param name="azimuth">Azimuth of the sun in degrees: 0 is north, 90 is east.</param>
    /// <returns>How dark it is, from 0 to 1 (night). Controls the light of windows.</returns>
    public static float Apply(Lighting light, float altitude, float azimuth)
    {
        var next = Math.Clamp(Array.FindIndex(Hours, hour => hour.SunHeight >= altitude), 1, Hours.Length - 1);
        if (altitude > Hours[^1].SunHeight)
            next = Hours.Length - 1;
        var a = Hours[next - 1];
        var b = Hours[next];
        var t = Math.Clamp((altitude - a.SunHeight) / (b.SunHeight - a.SunHeight), 0, 1);

        light.SunColor = Color.Lerp(a.Sun, b.Sun, t);
        light.SunIntensity = float.Lerp(a.Intensity, b.Intensity, t);
        light.SkyColor = Color.Lerp(a.Sky, b.Sky, t);
        light.GroundColor = Color.Lerp(a.Ground, b.Ground, t);
        light.HorizonColor = Color.Lerp(a.Horizon, b.Horizon, t);
        light.ZenithColor = Color.Lerp(a.Zenith, b.Zenith, t);
        light.FogColor = Color.Lerp(a.Fog, b.Fog, t);

        // The altitude is limited to avoid extremely long shadows. At night the light comes from the moon, opposite the sun.
        var isMoon = altitude < -4;
        var height = isMoon ? 42 : Math.Clamp(altitude, MinAltitude, 62);
        var toSun = Vector3.Transform(Vector3.UnitZ, Rotation.Euler(-height, isMoon ? azimuth + 180 : azimuth, 0));
        light.SunDirection = -toSun;
        light.ShadowStrength = isMoon ? 0.7f : 0.88f;
        return float.Lerp(a.Night, b.Night, t);
    }

    /// <summary>Returns a light colour over a day from 0 to 1, with sunrise at 6 and sunset at 18.</summary>
    public static Gradient OverDay(Func<Lighting, Color> pick)
    {
        var light = new Lighting();
        return new([.. Enumerable.Range(0, 49).Select(half =>
        {
            Apply(light, AltitudeAt(half / 2f), 180);
            return (half / 48f, pick(light));
        })]);
    }

    private static float AltitudeAt(float hour) => Math.Abs(hour - 12) switch
    {
        var fromNoon when fromNoon <= 6 => 60 - fromNoon * 10,
        var fromNoon when fromNoon <= 7 => (6 - fromNoon) * 6,
        var fromNoon => -6 - (fromNoon - 7) * 16.8f,
    };

    private static Hour Make(
        float height, string sun, float intensity, string sky, string ground, string horizon, string zenith, string fog, float night) =>
        new(height, Color.FromHex(sun), intensity, Color.FromHex(sky), Color.FromHex(ground), Color.FromHex(horizon), Color.FromHex(zenith),
            Color.FromHex(fog), night);
}
