/*
 * Opens the game's map in a container of its own, with a fixed time and weather, so that a page
 * looks the same each time. Open picks a place, derives the time from the wanted height of the
 * sun, binds the services and starts a routine. That routine, Start, loads the modules, announces
 * the start of the game, sets the zoom and stores the streets, on which IsReady depends. The
 * entries differ in sun, weather, zoom, place or a special state, and other pages can build on the
 * map through the internal constructor and the init properties.
 */
using System.Collections;
using MorvaneWorld.Content.Account;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Options;
using MorvaneWorld.Enviro;
using MorvaneWorld.Geo;
using MorvaneWorld.Poi;
using MorvaneWorld.Startup;
using MorvaneWorld.Story;
using MorvaneWorld.World;
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.Content.World;

/// <summary>The map at a selectable time of day and weather. The mouse rotates it, and keys walk.</summary>
public sealed class MapPages : GalleryEntry
{
    /// <summary>Heights of the sun in degrees.</summary>
    internal const float Night = -25;
    internal const float Afternoon = 20;
    private const float Evening = 9;
    private const float Noon = 52;
    private const float Dusk = -2.5f;

    private readonly float sunHeight;
    private readonly WeatherCode weather;
    private readonly float zoom;
    /// <summary>
    /// Set by the constructor for other pages. It makes FindPlace take the first starting place
    /// instead of searching for a particular view.
    /// </summary>
    private readonly bool startsClear;
    private bool inSenses;
    private bool isCursed;
    /// <summary>
    /// Finds the point of a tile where the player shall stand, or null if the tile lacks what the
    /// page shows. FindPlace calls it twice for the chosen tile, so it must give the same answer
    /// both times.
    /// </summary>
    private Func<MapTile, Vector2?>? spot;
    /// <summary>
    /// Null until Start has loaded the modules, so the page is not ready before that.
    /// </summary>
    private StreetMap? streets;

    public MapPages()
        : this("map", "A low evening sun over the streets", Evening)
    {
    }

    /// <summary>For pages that add objects to the map.</summary>
    internal MapPages(float zoom, float sunHeight = Afternoon, WeatherCode weather = WeatherCode.Clear)
        : this("", "", sunHeight, weather, zoom) => startsClear = true;

    private MapPages(string name, string about, float sunHeight, WeatherCode weather = WeatherCode.Clear, float zoom = 0.4f)
    {
        Name = name;
        About = about;
        this.sunHeight = sunHeight;
        this.weather = weather;
        this.zoom = zoom;
    }

    public override string Name { get; }

    public override string About { get; }

    /// <summary>Replaces the generated streets.</summary>
    public IMapSource? Source { get; init; }

    /// <summary>Where the player stands on the generated map. By default the page searches a place.</summary>
    internal S2LatLng? Place { get; init; }

    /// <summary>Installed after the map's own services, which it can replace.</summary>
    internal Installer? Extras { get; init; }

    /// <summary>
    /// Returns true for modules that Start shall not load. It filters only the loading, and the
    /// container keeps their bindings.
    /// </summary>
    internal Func<IModule, bool> SkipsModule { get; init; } = static _ => false;

    /// <summary>
    /// Called by Start when the modules are loaded and the zoom is set, but before the signals for
    /// a curse or the senses.
    /// </summary>
    internal Action<Container>? Started { get; init; }

    /// <summary>The page's container. Available once the page is open.</summary>
    public Container Scope { get; private set; } = null!;

    public override bool IsReady => streets is { IsComplete: true };

    protected override IEnumerable<GalleryEntry> Entries =>
    [
        this,
        new MapPages("map-near", "The same from beside the player", Evening, zoom: 0),
        new MapPages("map-far", "The same from high above", Evening, zoom: 0.7f),
        new MapPages("map-day", "The same at noon", Noon),
        new MapPages("map-dusk", "The sun has just set", Dusk),
        new MapPages("map-night", "Moonlight and lit windows", Night),
        new MapPages("map-clouds", "Clouds drift over the land", Noon, WeatherCode.Clouds),
        new MapPages("map-drizzle", "Light rain", Evening, WeatherCode.Drizzle),
        new MapPages("map-rain", "Heavy rain", Evening, WeatherCode.Rain),
        new MapPages("map-thunder", "A thunderstorm", Dusk, WeatherCode.Thunderstorm),
        new MapPages("map-snow", "Snow", Evening, WeatherCode.Snow),
        new MapPages("map-senses", "What the player's senses see", Evening) { inSenses = true },
        new MapPages("map-market", "A church on its square", Evening) { spot = tile => CornerOf(tile, AreaKind.Square) },
        new MapPages("map-country", "Where the town ends", Evening) { spot = tile => CornerOf(tile, AreaKind.Field) },
        new MapPages("map-wood", "At the edge of a wood", Evening) { spot = tile => CornerOf(tile, AreaKind.Wood) },
        new MapPages("map-bridge", "Over the river", Evening) { spot = tile => tile.Roads.FirstOrDefault(road => road.IsBridge)?.Line[0] },
        new MapPages("map-cursed", "As somebody sees it who is cursed", Dusk) { isCursed = true },
        new MapPages("map-fog", "Fog", Evening, WeatherCode.Atmosphere),
    ];

    public override void Open()
    {
        var map = Source ?? WorldMap.Open();
        // The middle that the map source names comes first, then the place that the page was
        // given. The search, which may load many tiles, runs only if both are null.
        var place = map.FindMiddle() ?? Place ?? FindPlace(map);
        // The time depends on the place, because the sun reaches a given height at a different
        // moment elsewhere.
        var time = new FixedTime(TimeOf(place, sunHeight));
        var scope = Scope = new Container(name: "gallery");
        scope.BindInstance(GameSession.Of(Host.Current));
        scope.Bind<IPersistentDataController, FakeDataController>();
        scope.Bind<SynchronizationStatus>();
        scope.Bind<TouchController>().AndInterfaces();
        scope.BindInstance<ISyncedTimeSource>(time);
        scope.Bind<ISystemBridge, FakeSystemBridge>();
        scope.Bind<PreGamePopup>().FromCopyOf(ConsentTemplates.Popup).As<IPreGamePopup>();
        // A sun on or below the horizon counts as night, so Evening with 9 degrees is day and Dusk
        // with -2.5 is night. The sun is never rising here, which agrees with TimeOf, as that
        // searches only the hours after noon.
        scope.BindInstance<IWeatherProvider>(new FixedWeather(new WeatherConditions(
            weather, sunHeight > 0 ? TimeOfDay.Day : TimeOfDay.Night, MoonPhase.FullMoon, sunHeight, sunRising: false)));
        scope.BindInstance(WorldFeature.WeatherSettings);
        scope.BindModule<WeatherModule>().As<ITickable>();
        foreach (var installer in (Installer[])
                 [
                     OptionsFeature.Settings,
                     new PermissionsInstaller(new LocationPermissionIcons(IconBook.Get("location"), IconBook.Get("warning"))),
                     WorldFeature.Location(map, place),
                     WorldFeature.Map,
                     WorldFeature.Cameras,
                     new GalleryPlayer("head_grey_temple", "armor_travellers_wool", "sword_plain_answer"),
                     new ScreenSpaceFXInstaller(),
                 ])
            scope.Install(installer);
        scope.Install(new StubFeatures());
        Extras?.Install(scope);
        scope.Complete();
        // Open returns while the modules are still loading. Whoever needs the finished map has to
        // wait for IsReady, or pass a Started callback.
        RoutineRunner.PlayRoutine(Start(scope));
    }

    private IEnumerator Start(Container scope)
    {
        var signalBus = scope.Resolve<SignalBus>();
        var modules = scope.ResolveAll<IModule>(IModule.InitializeOnStart).Where(module => !SkipsModule(module));
        // The routine continues only when the loader is done. The steps below rely on that: they
        // use the loaded map and send signals to which modules may listen.
        yield return new ModuleLoader(modules, scope.Resolve<AssetStore>(), signalBus).Load((_, _) => { });
        scope.Resolve<IGameSettingsProvider>().Quality().Set(2);
        signalBus.SafeFire(new OnGameStarted());
        signalBus.SafeFire(new MapToggled(IsOn: true));
        // Most objects have no CameraController, so the query yields null for them and the loop
        // passes over these.
        foreach (var camera in Host.Current.Scenes.AllObjects().Select(rig => rig.GetComponent<CameraController>()))
            camera?.SetZoomInstantly(zoom);
        // Read only after loading. From here on IsReady depends on whether the streets are
        // complete.
        streets = scope.Resolve<MapModule>().Streets;
        Started?.Invoke(scope);
        if (isCursed)
            signalBus.SafeFire(new FactDatabaseUpdatedSignal(new Dictionary<int, int> { [FactDatabaseKeys.IS_CURSED] = 1 }));
        if (inSenses)
            signalBus.SafeFire(new MorvaneSensesToggledSignal(IsEnabled: true, EnableBlend: false));
    }

    /// <summary>
    /// Chooses a place near a fixed home point in one of three ways: the first starting place for
    /// pages that add objects, a place with both town and water if the page has no spot, or else
    /// the spot in a suitable tile. Each way expects a match and throws if there is none.
    /// </summary>
    private S2LatLng FindPlace(IMapSource map)
    {
        var home = S2LatLng.FromDegrees(47.5035, 9.7135);
        if (startsClear)
            return new StreetPlaces(map).StartsIn(S2CellId.FromLatLng(home))[0].Position;
        // Inside the lambda below, spot is a street place and hides the field of the same name.
        if (spot is null)
            return new StreetPlaces(map).In(S2CellId.FromLatLng(home))
                .First(spot => spot.Biomes.Contains(Biome.Urban) && spot.Biomes.Contains(Biome.Water)).Position;
        // Select is lazy, so tiles are loaded one after another and only until one fits. A tile
        // needs more than 30 houses, which keeps the view from being empty, and the feature that
        // the page shows.
        var tile = S2CellId.Around(home, MapTile.Level, 8000).Select(map.Load).First(tile => tile.Houses.Count > 30 && spot(tile) is not null);
        return tile.ToLatLng(spot(tile)!.Value);
    }

    /// <summary>
    /// Takes the first area of this kind and returns the corner of its first part with the smallest
    /// sum of x and y. Of (0, 5), (2, 1) and (4, 4) that is (2, 1). Without such an area the result
    /// is null, and FindPlace tries the next tile.
    /// </summary>
    private static Vector2? CornerOf(MapTile tile, AreaKind kind) =>
        tile.Areas.FirstOrDefault(area => area.Kind == kind)?.Parts[0].Outline.MinBy(corner => corner.X + corner.Y);

    /// <summary>Returns the time of a summer evening at which the sun has this altitude.</summary>
    private static DateTimeOffset TimeOf(S2LatLng place, float altitude)
    {
        // Approximates solar noon in UTC: the sun moves 15 degrees an hour, so noon comes earlier
        // in the east. A longitude of 9.7135 gives about 39 minutes, thus 11:21.
        var noon = new DateTimeOffset(2026, 6, 21, 12, 0, 0, TimeSpan.Zero).AddHours(-place.LngDegrees / 15);
        // Tries the 720 minutes from noon on and keeps the one whose sun is closest to the wanted
        // altitude. Starting at noon excludes the morning, when the sun passes the same heights.
        // An altitude that is not reached gives the nearest one instead of an error.
        return Enumerable.Range(0, 12 * 60).Select(minute => noon.AddMinutes(minute))
            .MinBy(at => Math.Abs(Astro.CalculateSunPosition(at, place.LatDegrees, place.LngDegrees).X - altitude));
    }
}
