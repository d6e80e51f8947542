/*
 * Puts together the installers for the player's location, the map, the cameras and the weather,
 * and registers the weather window. Game selects them from a GameSetup and is the path for a full
 * game; the static members it uses are public and each yields one installer or its settings, so
 * other code can take one without the rest. Templates and materials come from the neighbouring
 * classes, and this one only connects them.
 */
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Geo;
using MorvaneWorld.World;
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.Content.World;

/// <summary>The map: ground, streets, light and cameras.</summary>
public sealed class WorldFeature : Feature
{
    /// <summary>
    /// Passes the method itself, not its result, so the window's parts are not built when this list
    /// is read.
    /// </summary>
    public override IEnumerable<WindowKind> Windows => [WindowKind.Of<WeatherDetailsWindowData>(WeatherDetailsTemplate.Build)];

    /// <summary>
    /// The list is filled at once, so every installer is constructed during the call. The credit is
    /// added only if the streets come from OpenStreetMap; invented streets get none. The cast gives
    /// the conditional a type, which two bare collection expressions lack. Credit is handed over as
    /// a method and builds its canvas when called.
    /// </summary>
    public override IEnumerable<Installer> Game(GameSetup setup) =>
    [
        Location(setup.Streets, setup.Place, setup.Track, setup.FirstPlace), Map, Cameras, Weather(setup.RemindsOfSafety),
        .. setup.Streets.IsOpenStreetMap ? (Installer[])[new MapCreditInstaller(Credit)] : [],
    ];

    /// <summary>Three times the real speeds. Real speeds would seem too slow, because the avatar is as tall as a house.</summary>
    public static LocationSettings Pace { get; } = new(UpdateDistance: 1, WalkingSpeed: 4.2f, RunningSpeed: 9, RidingSpeed: 16);

    /// <param name="start">Start position of the first session, if specified.</param>
    /// <param name="track">A recorded track to play back.</param>
    /// <param name="firstStart">Start position of new players, if specified.</param>
    public static Installer Location(IMapSource streets, S2LatLng? start, string? track = null, S2LatLng? firstStart = null) =>
        new LocationModuleInstaller(Pace with { Start = start, TrackFile = track, FirstStart = firstStart }, streets);

    /// <summary>
    /// Each read creates a new installer with newly made trees and fixtures, so keep the result
    /// instead of reading the property twice. Unlowered maps the wall and roof materials to their
    /// counterparts from WithoutLowering. Its keys have to be the same objects as BuildingMaterial
    /// and RoofMaterial, or a lookup by those would find nothing.
    /// </summary>
    public static Installer Map => new MapModuleInstaller(
        new MapSettings(MapTemplates.Ground, MapTemplates.Light, GlobalIlluminationTexture: ReflectionPicture.OfMap),
        new StreetMapSettings
        {
            Prefab = MapTemplates.Streets,
            // Objects beyond this distance are hidden by fog.
            MaxDistance = 1000,
            ParkMaterial = MapMaterials.Park,
            WoodMaterial = MapMaterials.Wood,
            MeadowMaterial = MapMaterials.Meadow,
            FieldMaterial = MapMaterials.Field,
            SquareMaterial = MapMaterials.Square,
            SandMaterial = MapMaterials.Sand,
            WetlandMaterial = MapMaterials.Wetland,
            WaterMaterial = MapMaterials.Water,
            BigRoadMaterial = MapMaterials.BigRoad,
            SmallRoadMaterial = MapMaterials.SmallRoad,
            RoofMaterial = MapMaterials.Roof,
            BuildingMaterial = MapMaterials.Wall,
            Unlowered = new[] { MapMaterials.Wall, MapMaterials.Roof }.ToDictionary(house => house, MapMaterials.WithoutLowering),
            SensesMaterial = MapMaterials.SensesHouse,
            Trees = MapScatters.Trees(),
            Fixtures = MapScatters.Fixtures(),
        });

    public static Installer Cameras => new CameraModuleInstaller(CameraSettings);

    /// <summary>
    /// Creates new settings on each read, unlike WeatherSettings, which is one shared object.
    /// Changing a returned instance does not affect the next one.
    /// </summary>
    public static CameraModuleSettings CameraSettings => new()
    {
        MainCamera = CameraTemplates.World,
        OnMapVirtualCamera = CameraTemplates.OnMap,
        OnMapMorvaneSensesVirtualCamera = CameraTemplates.InSenses,
        CombatPreparationVirtualCamera = CameraTemplates.BeforeFight,
        FadingCanvas = CameraTemplates.Fade,
        Encounter = CameraTemplates.Encounter,
        StartingZoom = 0.52f,
    };

    public static Installer Weather(bool remindsOfSafety) => new WeatherInstaller(WeatherSettings, remindsOfSafety);

    /// <summary>
    /// Built once, when the type is initialised, and shared by all weather installers. Each entry
    /// joins a value with its icon and a text key. Night is listed twice: among the times of day,
    /// and again by moon phase, where a regular moon repeats the same icon and text and a full moon
    /// has its own. Clear weather has a text but no icon, so code that reads the icon must accept
    /// null.
    /// </summary>
    public static WeatherSettings WeatherSettings { get; } = new()
    {
        TimeBasedLight = DayLight.OverDay(light => light.SunColor),
        TimeBasedEnviroColor = DayLight.TintOfPlaces,
        TimeOfDayIconData =
        [
            new(TimeOfDay.Sunrise, IconBook.Get("sky_sunrise"), "UI/WEATHER_INFO/SUNRISE"),
            new(TimeOfDay.Day, IconBook.Get("sky_day"), "UI/WEATHER_INFO/DAY"),
            new(TimeOfDay.Sunset, IconBook.Get("sky_sunset"), "UI/WEATHER_INFO/SUNSET"),
            new(TimeOfDay.Night, IconBook.Get("sky_night"), "UI/WEATHER_INFO/NIGHT"),
        ],
        NightIconData =
        [
            new(MoonPhase.RegularMoon, IconBook.Get("sky_night"), "UI/WEATHER_INFO/NIGHT"),
            new(MoonPhase.FullMoon, IconBook.Get("sky_full_moon"), "UI/WEATHER_INFO/FULL_MOON"),
        ],
        WeatherIconData =
        [
            new(WeatherCode.Thunderstorm, IconBook.Get("weather_thunderstorm"), "UI/WEATHER_INFO/THUNDERSTORM"),
            new(WeatherCode.Drizzle, IconBook.Get("weather_drizzle"), "UI/WEATHER_INFO/DRIZZLE"),
            new(WeatherCode.Rain, IconBook.Get("weather_rain"), "UI/WEATHER_INFO/RAIN"),
            new(WeatherCode.Snow, IconBook.Get("weather_snow"), "UI/WEATHER_INFO/SNOW"),
            new(WeatherCode.Atmosphere, IconBook.Get("weather_fog"), "UI/WEATHER_INFO/ATMOSPHERE"),
            new(WeatherCode.Clear, null, "UI/WEATHER_INFO/CLEAR"),
            new(WeatherCode.Clouds, IconBook.Get("weather_clouds"), "UI/WEATHER_INFO/CLOUDS"),
        ],
    };

    /// <summary>Above everything in the upper corner of the HUD. The menu and other screens over the map cover the lower edge.</summary>
    private static SceneObject Credit()
    {
        // The text is translated here, when the credit is built, and is not updated by this method
        // if the language changes afterwards.
        var text = Label(Texts.Translate("UI/MAP/STREETS_CREDIT"), (Lettering.Small with { Color = Palette.Bone }).Inked());
        // One step below the map panel in the canvas order. The offsets move the text 44 to the
        // left and 3 down from the top right corner.
        var canvas = Canvas("Map credit", CanvasOrder.MapPanel - 1, text.RightAligned().OneLine().Size(700, 50).Pin(Anchor.TopRight, -44, -3));
        canvas.Area = CanvasArea.Landscape;
        return canvas.With(new MapCredit { Canvas = canvas }).Object;
    }
}
