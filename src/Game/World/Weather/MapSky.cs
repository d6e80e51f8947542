using MorvaneWorld.Geo;
using MorvaneWorld.Player;

namespace MorvaneWorld.World;

/// <summary>Sets sun, sky and fog for the sun's altitude and azimuth in degrees. Returns how dark it is, from 0 to 1 (night).</summary>
public delegate float PaintSky(Lighting lighting, float altitude, float azimuth);

/// <summary>
/// Places sun and moon at their real positions, and draws the weather's clouds. Placed next to the <see cref="WeatherControl"/>.
/// </summary>
public sealed class MapSky(PaintSky paint) : Component
{
    /// <summary>Time in which the light follows a change of the weather.</summary>
    private const float WeatherChangeSeconds = 3;

    /// <summary>Part of the colours that disappears under a closed cloud cover.</summary>
    private const float MaxOvercastGrey = 0.75f;

    /// <summary>Degrees between the direction away from the sun and the initial view.</summary>
    private const float FirstLookAside = 35;
    private static readonly Color LanternColor = Color.FromHex("FFC07A");
    private static readonly Vector3 LanternPlace = new(2, 9, 0);

    private readonly Lighting clear = new();
    [Inject] private LocationModule location = null!;
    [Inject] private WeatherModule weather = null!;
    [Inject] private ISyncedTimeSource time = null!;
    private WeatherControl control = null!;
    private Light? light;
    private Transform? player;
    private float sunlight = 1;
    private float overcast;
    private PointLight lantern;

    /// <summary>Current brightness of lightning.</summary>
    public float Flash { get; set; }

    private void Construct(SignalBus signalBus, CameraModule cameras)
    {
        signalBus.Subscribe<PlayerCreated>(created =>
        {
            player = created.Transform;
            // The initial view is away from the sun, so that visible walls are lit and the player is not blinded.
            cameras.LookAlong(FindSun().Y + 180 - FirstLookAside);
        });
    }

    protected override void OnStarted()
    {
        control = Object.Require<WeatherControl>();
        light = Host.Current.Scenes.FindByTag(MapSettings.LightTag)?.GetComponent<Light>();
    }

    protected override void OnDisabled() => Host.Current.RenderScene.Lighting.PointLights.Remove(lantern);

    protected override void OnUpdate()
    {
        // Also while another place is shown, so that the map returns in the light of its current weather.
        FollowWeather();
        if (light is not { Enabled: true })
            return;
        var sun = FindSun();
        var altitude = weather.CurrentWeatherConditions?.SunAltitude ?? sun.X;
        var night = paint(clear, altitude, sun.Y);

        light.Transform.Rotation = Rotation.Look(clear.SunDirection);
        light.Intensity = clear.SunIntensity * sunlight * float.Lerp(1, Moonlight, night) + Flash * 2;
        light.ShadowStrength = clear.ShadowStrength * float.Lerp(1, 0.45f, overcast);

        var lighting = Host.Current.RenderScene.Lighting;
        ColorSky(lighting);

        // In bad weather lamps are switched on earlier.
        var darkness = MathF.Max(night, (1 - sunlight) * 0.6f);
        Host.Current.RenderScene.Globals.SetFloat("_Night", MathF.Max(night, Smooth.Part(0.25f, 0.5f, darkness)));
        CarryLantern(lighting, darkness);
    }

    /// <summary>Relative to a full moon. The minimum keeps streets visible at new moon.</summary>
    private float Moonlight => float.Lerp(0.5f, 1, (float)Astro.MoonPhase(time.Now) / 100);

    /// <summary>Returns altitude and azimuth.</summary>
    private Vector2 FindSun() =>
        Astro.CalculateSunPosition(time.Now, location.PlayerLocation.LatDegrees, location.PlayerLocation.LngDegrees);

    private void FollowWeather()
    {
        var share = Smooth.Share(WeatherChangeSeconds, Host.Current.Clock.FrameTime);
        sunlight = float.Lerp(sunlight, control.CurrentSet?.Sunlight ?? 1, share);
        overcast = float.Lerp(overcast, control.CurrentSet?.Overcast ?? 0, share);
    }

    /// <summary>Clouds take the colour from the sky, and make the zenith as bright as the horizon.</summary>
    private void ColorSky(Lighting lighting)
    {
        lighting.SkyColor = Grey(clear.SkyColor, 1 + 0.1f * overcast + Flash);
        lighting.GroundColor = Grey(clear.GroundColor, 1 + Flash);
        lighting.HorizonColor = Grey(clear.HorizonColor, 1 - 0.12f * overcast + Flash);
        lighting.ZenithColor = Color.Lerp(Grey(clear.ZenithColor, 1), lighting.HorizonColor, overcast * 0.6f);
        lighting.FogColor = Color.Lerp(Grey(control.FogColor, 1 + Flash), lighting.HorizonColor, 0.35f);
    }

    /// <summary>Adds a light at the avatar when it is dark.</summary>
    private void CarryLantern(Lighting lighting, float darkness)
    {
        lighting.PointLights.Remove(lantern);
        if (darkness <= 0.05f || player is not { Object.IsDestroyed: false })
            return;
        lantern = new PointLight(player.Position + LanternPlace, LanternColor, Range: 46, Intensity: darkness * 2.2f);
        lighting.PointLights.Add(lantern);
    }

    private Color Grey(Color color, float light)
    {
        var grey = color.R * 0.3f + color.G * 0.55f + color.B * 0.15f;
        return Color.Lerp(color, new Color(grey * 0.96f, grey, grey * 1.05f), overcast * MaxOvercastGrey) * light;
    }
}
