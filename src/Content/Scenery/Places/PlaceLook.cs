using MorvaneWorld.Enviro;
using MorvaneWorld.World;
using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Content.Scenery;

/// <summary>Applies the time of day and weather to a location. Placed on its root. While enabled, its lighting is used.</summary>
public sealed class PlaceLook : Component
{
    /// <summary>Centre of the brightly lit area, relative to the root.</summary>
    public static readonly Vector3 Pool = new(0, 0, 3.3f);

    /// <summary>Increases the contrast on faces in dialogues.</summary>
    private const float KeyLightOnPeople = 1.5f;

    private const float SecondsToFirstBolt = 2;
    private const float SecondsBetweenBolts = 6.5f;
    private const string SwordLight = "_SwordLight";
    private const string CameraFeed = "_CameraFeed";

    /// <summary>In light wind, in half horizons per ten seconds.</summary>
    private const float CloudSpeed = 0.03f;

    /// <summary>The brightness of lightning. It stays so bright between its two peaks that they are one flash.</summary>
    private static readonly Curve Bolt = Curve.Linear((0, 0), (0.07f, 0.6f), (0.12f, 0.4f), (0.3f, 1), (0.48f, 0));

    private static readonly string[] LampNames = ["_LampA", "_LampB", "_LampC"];

    private readonly PlacePlan plan;
    private readonly IReadOnlyList<Vector3> lamps;
    private readonly Light sun;
    private readonly Renderer motes;
    private readonly FlatShadow shadow;
    private readonly ScrollingTexture clouds;
    private readonly Lighting lighting = new();
    private Lighting? lightingBefore;
    private PlaceWeather weather = PlaceWeather.Of(SelWeather.Default);
    private PlacePalette palette;
    private float flash;
    private double lastBolt = double.NegativeInfinity;
    private double nextBolt;

    internal PlaceLook(
        PlacePlan plan, IReadOnlyList<Vector3> lamps, Light sun, Renderer motes, FlatShadow shadow, ScrollingTexture clouds)
    {
        this.plan = plan;
        this.lamps = lamps;
        this.sun = sun;
        this.motes = motes;
        this.shadow = shadow;
        this.clouds = clouds;
        sun.Lighting = lighting;
        palette = PlacePalette.Of(TimeOfDay.Day, SelWeather.Default, plan.IsUnderTrees);
    }

    /// <summary>The actor whose shadow is drawn on the ground. The location darkens when it prepares an attack.</summary>
    public Transform? ShadowTarget
    {
        get => shadow.Target;
        set => shadow.Target = value;
    }

    /// <summary>Lamps that people carry, relative to the scenery. Together with its own, only the first three shine.</summary>
    public IReadOnlyList<Vector3> CarriedLamps { get; set; } = [];

    /// <summary>Distance from the actor at which its shadow has faded, in metres.</summary>
    public float ShadowSize
    {
        set => shadow.Size = value;
    }

    /// <summary>The light that casts this shadow. Without one the shadow points towards the viewer.</summary>
    public Transform? ShadowLight
    {
        set => shadow.LightSource = value;
    }

    private static ShaderValues Globals => Host.Current.RenderScene.Globals;

    /// <summary>Enabled while the light comes from a scene. Disabled for the map and for portraits.</summary>
    internal static void SetPeopleLight(bool inScene) => Globals.SetFloat("_PersonKey", inScene ? KeyLightOnPeople : 1);

    /// <summary>Sets how much actors shine in the rain, from 0 to 1.</summary>
    internal static void SetWetness(float value) => Globals.SetFloat("_Wetness", value);

    public void Set(TimeOfDay time, SelWeather kind) => Set(time, kind, Color.White);

    /// <summary>Moves the sun or moon.</summary>
    /// <param name="disc">Degrees to the left, degrees up, and radius.</param>
    public void SetDisc(Vector3 disc)
    {
        palette = palette with { Disc = disc };
        Show();
    }

    public void Set(TimeOfDay time, SelWeather kind, Color tint)
    {
        weather = PlaceWeather.Of(kind);
        // Clouds and fog hide the sun, whose height causes the tint.
        palette = PlacePalette.Of(time, kind, plan.IsUnderTrees).Tinted(Color.Lerp(tint, Color.White, MathF.Min(1, weather.Overcast * 1.3f)));
        Show();
    }

    /// <summary>Replaces the sun by a low one of this colour, also at noon and at night.</summary>
    public void SetSun(Color color)
    {
        palette = palette.WithLowSun(color);
        Show();
    }

    protected override void OnEnabled()
    {
        var picture = Host.Current.RenderScene;
        lightingBefore = picture.Lighting;
        picture.Lighting = lighting;
        SetPeopleLight(true);
        nextBolt = Host.Current.Clock.GameTime + SecondsToFirstBolt;
        Show();
    }

    protected override void OnDisabled()
    {
        if (Host.Current.RenderScene.Lighting != lighting)
            return;
        Host.Current.RenderScene.Lighting = lightingBefore!;
        SetPeopleLight(false);
        Globals.SetColor(SwordLight, Color.White);
        SetWetness(0);
    }

    protected override void OnLateUpdate()
    {
        ShowPose();
        Globals.SetFloat("_PlaceAlarm", shadow.TargetValue("_WindUp"));
        ShowLightning();
    }

    private void ShowLightning()
    {
        var time = Host.Current.Clock.GameTime;
        if (weather.HasLightning && time >= nextBolt && Host.Current.Flashes.TryFlash())
        {
            lastBolt = time;
            nextBolt = time + SecondsBetweenBolts;
        }

        var now = weather.HasLightning ? Bolt.Evaluate((float)(time - lastBolt)) : 0;
        if (now == flash)
            return;
        flash = now;
        ShowColors(palette.Flashed(flash));
    }

    private void Show()
    {
        palette.Apply(lighting);
        sun.Color = lighting.SunColor;
        sun.Intensity = lighting.SunIntensity;
        sun.ShadowStrength = lighting.ShadowStrength;
        sun.Transform.Rotation = Rotation.Look(lighting.SunDirection);
        ShowColors(palette);
        Globals.SetColor(SwordLight, palette.SwordLightColor);

        var toDisc = Vector3.Transform(Vector3.UnitZ, Rotation.Euler(-palette.Disc.Y, -palette.Disc.X, 0));
        Globals.SetVector("_PlaceDisc", new(toDisc, palette.Disc.Z * Rotation.Radians));
        Globals.SetVector("_PlaceSky",
            new(palette.Stars, 0.55f + 0.5f * weather.Overcast, Math.Max(0, 1 - weather.Overcast * 1.3f), 1 - 0.6f * weather.Fog));
        Globals.SetVector("_PlaceWeather", new((1 + 2.6f * weather.Fog) / plan.HazeDepth, weather.Wet, weather.Snow, palette.Lamps));
        Globals.SetFloat("_PlaceWind", weather.Wind);
        SetWetness(weather.Wet);
        shadow.SetWeather(weather);
        Globals.SetTexture(CameraFeed, ReflectionPicture.Paint(palette, plan.Path));
        clouds.ScrollSpeedX = CloudSpeed * weather.Wind;
        ShowPose();
        Motes.Show(motes, weather.Falling, palette.Glow, palette.Lamps);
    }

    /// <summary>Updates path, shore and lamplight when a scene rotates or moves the scenery. The brightly lit area does not move.</summary>
    private void ShowPose()
    {
        var scenery = shadow.Transform;
        Globals.SetVector("_PlacePool", new(Transform.ToWorld(Pool), 0));
        Globals.SetVector("_PlacePose", new(scenery.Right.X, scenery.Right.Z, scenery.Position.X, scenery.Position.Z));
        for (var i = 0; i < LampNames.Length; i++)
        {
            Globals.SetVector(LampNames[i], i < lamps.Count ? new(scenery.ToWorld(lamps[i]), 1)
                : i - lamps.Count < CarriedLamps.Count ? new(scenery.ToWorld(CarriedLamps[i - lamps.Count]), 1) : default);
        }
    }

    private static void ShowColors(PlacePalette colors)
    {
        Globals.SetColor("_PlaceZenith", colors.Zenith);
        Globals.SetColor("_PlaceHaze", colors.Haze);
        Globals.SetColor("_PlaceGlow", colors.Glow);
        Globals.SetColor("_PlaceFar", colors.Far);
        Globals.SetColor("_PlaceDark", colors.Dark);
        Globals.SetColor("_PlaceSun", colors.Sun);
        Globals.SetColor("_PlaceShade", colors.Shade);
    }
}
