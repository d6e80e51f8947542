/*
 * Turns weather signals into light, fog, particles, materials and shader values. Construct
 * subscribes to the signals; OnStarted looks up the scene objects, and until then SetWeather
 * returns at once while OnWeather still stores the type for OnStarted to apply. OnWeather and
 * OnSensesToggled both go through SetWeather and Apply, which rebuild the look from the WeatherSet
 * and the flags for senses and hidden map. Colour grading is held back while the map is hidden,
 * and OnShowMap sends it afterwards.
 */
using MorvaneWorld.Poi;

namespace MorvaneWorld.World;

/// <summary>Applies the light of the time of day and the weather's graphics to the map. Placed next to the ground.</summary>
public sealed class WeatherControl(
    IReadOnlyList<WeatherSet> weatherSets, Gradient lightColorInTime, Gradient globalFogColorInTime, Material sensesMaterial) : Component
{
    public enum SelWeather
    {
        Default = 0,
        RainLight = 1,
        Snow = 2,
        RainHeavy = 3,
        Thunderstorm = 4,
        Atmosphere = 5,
        Clouds = 6,
    }

    private const float HoursADay = 24;

    /// <summary>Seconds in which snow falls or melts and streets get wet or dry, when the weather changes in sight of the player.</summary>
    private const float GroundChangeTime = 20;

    /// <summary>
    /// Filled in OnStarted, so CurrentSet is null before that, and also for a type without a set.
    /// </summary>
    private readonly Dictionary<SelWeather, WeatherSet> weatherSetsByType = [];
    [Inject] private SignalBus signalBus = null!;
    [Inject] private Container container = null!;
    private Light? mainLight;
    private CloudCover? cloudCover;
    private GridSpawn gridSpawn = null!;
    private Renderer mapPlaneRenderer = null!;
    private SceneObject? currentParticle;
    private bool isInitialized;
    private bool isInSenses;
    private bool isMapHidden;
    /// <summary>
    /// Lets the first weather through even if it is Default, which CurrentWeather equals from the
    /// start.
    /// </summary>
    private bool isFirstSet = true;

    // Wetness and snow cover. Null until the first weather.
    private Vector2? ground;
    private Tween? groundChange;

    /// <summary>Hours of the solar day.</summary>
    public float Time { get; private set; } = 18;

    public SelWeather CurrentWeather { get; private set; }

    public WeatherSet? CurrentSet => weatherSetsByType.GetValueOrDefault(CurrentWeather);

    public Color FogColor => globalFogColorInTime.Evaluate(Time / HoursADay);

    private void Construct()
    {
        signalBus.Subscribe<HideMap>(() => isMapHidden = true);
        signalBus.Subscribe<ShowMap>(OnShowMap);
        signalBus.Subscribe<MorvaneSensesToggledSignal>(OnSensesToggled);
        signalBus.Subscribe<UpdateMapWeatherSignal>(OnWeather);
        signalBus.Subscribe<ToggleCloudsSignal>(clouds => cloudCover?.ToggleClouds(clouds.Enable));
    }

    protected override void OnStarted()
    {
        mainLight = Host.Current.Scenes.FindByTag(MapSettings.LightTag)?.GetComponent<Light>();
        // Depends on the child order: the second child must carry the map plane's renderer.
        mapPlaneRenderer = Transform.Children[1].Object.Require<Renderer>();
        gridSpawn = Object.Require<GridSpawn>();
        cloudCover = Object.GetComponentInChildren<CloudCover>(includeInactive: true);
        // With two sets of the same type, the first one stays.
        foreach (var set in weatherSets)
            weatherSetsByType.TryAdd(set.WeatherType, set);
        SetTime(Time);
        cloudCover?.ToggleClouds(false);
        isInitialized = true;
        // Earlier weather changes were only stored.
        if (!isFirstSet)
            SetWeather(CurrentWeather);
    }

    /// <summary>
    /// Hours from 0 to 24 become a gradient position from 0 to 1: the initial 18 gives 0.75.
    /// FogColor reads Time, so Time is assigned first.
    /// </summary>
    public void SetTime(float t)
    {
        Time = t;
        if (mainLight is not null)
            mainLight.Color = lightColorInTime.Evaluate(t / HoursADay);
        Host.Current.RenderScene.Globals.SetColor("_globalFogColor", FogColor);
    }

    /// <summary>
    /// Redraws the given type without changing CurrentWeather. For a type without a set, the
    /// particle goes and colour grading is switched off, but materials, fog and ground keep their
    /// last state.
    /// </summary>
    public void SetWeather(SelWeather kind)
    {
        if (!isInitialized)
            return;
        currentParticle?.Destroy();
        currentParticle = null;
        if (weatherSetsByType.TryGetValue(kind, out var set))
            Apply(set);
        // Another place has its own colours.
        if (!isMapHidden)
            signalBus.SafeFire(new ToggleLUTSignal(set?.LUTTexture is not null && !isInSenses));
    }

    public void SwapCloudMaterials(WeatherSet set)
    {
        // A set without cloud materials borrows those of Default; without a Default set the list
        // is empty and the clouds stay as they are.
        var materials = set.CloudMaterials.Count > 0
            ? set.CloudMaterials
            : weatherSetsByType.GetValueOrDefault(SelWeather.Default)?.CloudMaterials ?? [];
        for (var i = 0; i < materials.Count; i++)
            cloudCover?.SwapMaterial(i, materials[i]);
    }

    private void Apply(WeatherSet set)
    {
        SwapCloudMaterials(set);
        if (set.Particle is { } particle && !isInSenses)
            currentParticle = particle.Copy(Host.Current.Scenes.FindByTag("Player", includeInactive: true)?.Transform, container);
        if (set.LUTTexture is { } table && !isMapHidden)
            signalBus.SafeFire(new ChangeLUTSignal(table));
        signalBus.SafeFire(new UpdateDistanceFogSignal(set.FogDistanceSet));
        mapPlaneRenderer.SharedMaterial = isInSenses ? sensesMaterial : set.MapMaterialOverride;
        gridSpawn.WeatherHideDecorations = set.ShouldDisableDecorations;
        gridSpawn.GrassMaterial = set.GrassMaterial;
        gridSpawn.PrepareLODFadeData();
        var globals = Host.Current.RenderScene.Globals;
        globals.SetFloat(ShaderHashes.WindStrength, set.WindStrength);
        globals.SetFloat("_CloudShadows", isInSenses ? 0 : set.CloudShadows);
        ChangeGround(new(set.Wetness, set.SnowCover));
    }

    private void ChangeGround(Vector2 next)
    {
        groundChange?.Kill();
        // SetGround stores each step, so a change cut off at wetness 0.4 continues from 0.4. The
        // first weather, an unchanged target and a hidden map skip the animation.
        if (ground is { } last && last != next && !isMapHidden)
            groundChange = Tween.To(() => last, SetGround, next, GroundChangeTime).Of(this);
        else
            SetGround(next);
    }

    private void SetGround(Vector2 now)
    {
        ground = now;
        var globals = Host.Current.RenderScene.Globals;
        globals.SetFloat("_Wet", now.X);
        globals.SetFloat("_Snow", now.Y);
    }

    private void OnWeather(UpdateMapWeatherSignal weather)
    {
        SetTime(weather.SunTime);
        // A repeated report of the same type only moves the time, so particles are not destroyed
        // and created again on each refresh.
        if (!isFirstSet && weather.Weather == CurrentWeather)
            return;
        // Stored before SetWeather, which may return early; OnStarted then applies this value.
        CurrentWeather = weather.Weather;
        SetWeather(weather.Weather);
        isFirstSet = false;
        // WeatherModule takes this as the sign that weather has arrived, even if the map has not
        // started yet.
        signalBus.SafeFire(new WeatherSetSignal());
    }

    private void OnSensesToggled(MorvaneSensesToggledSignal senses)
    {
        isInSenses = senses.IsEnabled;
        // The type is the same, but Apply now reads the new isInSenses, which decides on
        // particles, cloud shadows and ground material.
        SetWeather(CurrentWeather);
        // The camera then moves down through the clouds. Before, they would hide the senses in a flash of white.
        if (isInSenses || !senses.EnableBlend)
            return;
        cloudCover?.ToggleClouds(true);
        cloudCover?.FadeIn();
    }

    private void OnShowMap()
    {
        isMapHidden = false;
        var table = CurrentSet?.LUTTexture;
        if (table is not null)
            signalBus.SafeFire(new ChangeLUTSignal(table));
        signalBus.SafeFire(new ToggleLUTSignal(table is not null));
    }
}
