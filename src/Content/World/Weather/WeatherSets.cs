/*
 * Describes how the map looks in each weather, as one WeatherSet per SelWeather value in All. Make
 * supplies the materials and clear air that the sets have in common, and each entry replaces what
 * differs through a with expression. The grading textures are computed while All is initialised,
 * but particles are only referenced as templates and are created later.
 */
using MorvaneWorld.World;
using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Content.World;

/// <summary>The seven weather types, with light, colour grading and ground settings.</summary>
internal static class WeatherSets
{
    private static readonly DistanceFogDistanceSet ClearAir = new(170, 950, 420, 1500);
    private static readonly DistanceFogDistanceSet RainyAir = new(60, 560, 300, 1150);

    /// <summary>
    /// This field and the two fog sets must stay above All. Static fields are initialised in the
    /// order of the text, so below it they would still be null when All reads them.
    /// </summary>
    public static readonly IReadOnlyList<Material> Clouds = [Cloud("Low clouds", 0.9f), Cloud("High clouds", 0.6f)];

    /// <summary>
    /// The second argument of ColorTable.Make is the saturation. At 0.62, pure red with its grey of
    /// 0.3 becomes 0.3 + 0.62 * 0.7 = 0.734 in the red channel, before contrast and tint. Each call
    /// fills 32 * 32 * 32 = 32768 pixels, so the list should be built once and kept. Default has no
    /// table.
    /// </summary>
    public static readonly IReadOnlyList<WeatherSet> All =
    [
        Make(SelWeather.Default) with { CloudMaterials = Clouds },
        Make(SelWeather.Clouds) with
        {
            LUTTexture = ColorTable.Make("Clouds", 0.86f, "7C8086", "82827E"),
            Sunlight = 0.62f, Overcast = 0.6f, CloudShadows = 0.9f, WindStrength = 1.3f,
            FogDistanceSet = new(130, 850, 380, 1400),
        },
        Make(SelWeather.RainLight) with
        {
            Particle = Precipitation.LightRain,
            LUTTexture = ColorTable.Make("Light rain", 0.8f, "787F8A", "80828A"),
            Sunlight = 0.45f, Overcast = 0.75f, CloudShadows = 0.5f, Wetness = 0.6f, WindStrength = 1.2f,
            FogDistanceSet = new(90, 700, 340, 1250),
        },
        Make(SelWeather.RainHeavy) with
        {
            Particle = Precipitation.HeavyRain,
            LUTTexture = ColorTable.Make("Heavy rain", 0.66f, "727C8C", "7C828E"),
            Sunlight = 0.34f, Overcast = 1, CloudShadows = 0.3f, Wetness = 1, WindStrength = 1.9f,
            FogDistanceSet = RainyAir,
        },
        Make(SelWeather.Thunderstorm) with
        {
            Particle = Precipitation.Thunderstorm,
            LUTTexture = ColorTable.Make("Thunderstorm", 0.62f, "70788C", "7E849A", 1.08f),
            Sunlight = 0.28f, Overcast = 1, CloudShadows = 0.3f, Wetness = 1, WindStrength = 2.8f,
            FogDistanceSet = RainyAir,
        },
        Make(SelWeather.Snow) with
        {
            Particle = Precipitation.Snow, ShouldDisableDecorations = true,
            LUTTexture = ColorTable.Make("Snow", 0.8f, "7C8492", "84868C"),
            Sunlight = 0.6f, Overcast = 0.7f, CloudShadows = 0.2f, SnowCover = 1, WindStrength = 0.6f,
            FogDistanceSet = new(80, 620, 320, 1200),
        },
        Make(SelWeather.Atmosphere) with
        {
            LUTTexture = ColorTable.Make("Fog", 0.8f, "82848A", "84848A", 0.96f),
            Sunlight = 0.42f, Overcast = 0.9f, CloudShadows = 0, Wetness = 0.25f, WindStrength = 0.3f,
            FogDistanceSet = new(45, 330, 190, 760),
        },
    ];

    /// <summary>
    /// What an entry of All does not replace stays as set here; Default, for example, keeps
    /// ClearAir. The map and grass materials are the same objects in each set.
    /// </summary>
    private static WeatherSet Make(SelWeather kind) => new(kind)
    {
        MapMaterialOverride = MapMaterials.Land,
        GrassMaterial = MapMaterials.Grass,
        FogDistanceSet = ClearAir,
    };

    /// <summary>
    /// Each layer needs a material of its own, because the density is stored in it. With a shared
    /// one, the second call would overwrite the first layer's value.
    /// </summary>
    private static Material Cloud(string name, float density)
    {
        var cloud = new Material("Clouds") { Name = name, Blending = Blending.Alpha, DoubleSided = true, MapPart = MapPart.Cloud };
        cloud.SetFloat("_Density", density);
        return cloud;
    }
}
