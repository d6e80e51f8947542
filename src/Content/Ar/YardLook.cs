/*
 * Turns the mesh pieces of the yard into visible objects and tunes the shared Lighting to the time
 * of day and the weather. Show does the work in one pass: it applies daylight, brightens and greys
 * the colours, then creates a renderer per piece with a material that carries the same weather
 * values. PlaceLook holds settings outside this component, so enabling and disabling switch them
 * on and back.
 */
using MorvaneWorld.Ar;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Ar;

/// <summary>Renders the yard with the light of the current time and weather.</summary>
internal sealed class YardLook(IReadOnlyList<YardModel.Piece> pieces, Lighting lighting, Light sun, FlatShadow shadow) : Component
{
    [Inject] private SunPosition sunPosition = null!;

    /// <summary>
    /// Call it once per scene, after injection: it reads the sun position, and each call adds a new
    /// set of yard objects as children.
    /// </summary>
    public void Show(WeatherControl.SelWeather kind)
    {
        var weather = PlaceWeather.Of(kind);
        PlaceLook.SetWetness(weather.Wet);
        shadow.SetWeather(weather);
        var night = DayLight.Apply(lighting, sunPosition().X, azimuth: 0);

        // Brightens the night like a phone's camera. Actors use the same light values.
        lighting.SkyColor = Veiled(Color.Lerp(lighting.SkyColor, Color.FromHex("6C7CA4"), night * 0.6f));
        lighting.HorizonColor = Veiled(lighting.HorizonColor);
        lighting.ZenithColor = Veiled(lighting.ZenithColor);
        sun.Color = Veiled(lighting.SunColor);
        sun.Intensity = Math.Clamp(lighting.SunIntensity, 0.85f, 1.15f);

        foreach (var (keyword, mesh) in pieces)
            new SceneObject(keyword, Object).Add(new MeshRenderer { Mesh = mesh, SharedMaterial = MaterialOf(keyword), CastsShadow = false });
        // A material of its own, so that the shadow keyword does not also apply to the paving
        // mesh. The other values match, and the shadow blends with the ground around it.
        shadow.SharedMaterial = MaterialOf("PAVING");
        shadow.SharedMaterial.EnableKeyword("CAST_SHADOW");
        if (weather.Wet + weather.Snow > 0)
            Motes.Show(Motes.Create(Object), weather.Falling, lighting.HorizonColor);

        Material MaterialOf(string keyword)
        {
            var material = new Material("Yard") { DoubleSided = keyword == "LEAVES" };
            material.EnableKeyword(keyword);
            material.SetVector("_YardSize", new(YardModel.Half, YardModel.WallHeight, YardModel.HouseHeight, 0));
            material.SetVector("_YardLamp", new(YardModel.Lamp, night));
            material.SetVector("_YardWeather", new(weather.Overcast, weather.Wet, weather.Snow, 0));
            return material;
        }

        // Pulls a colour towards a slightly blue grey, by the share of overcast. The weights add
        // up to 1, so white keeps its brightness. Pure red under a full overcast becomes (0.288,
        // 0.3, 0.318).
        Color Veiled(Color color)
        {
            var grey = 0.3f * color.R + 0.55f * color.G + 0.15f * color.B;
            return Color.Lerp(color, new(grey * 0.96f, grey, grey * 1.06f), weather.Overcast);
        }
    }

    protected override void OnEnabled() => PlaceLook.SetPeopleLight(true);

    protected override void OnDisabled()
    {
        PlaceLook.SetPeopleLight(false);
        PlaceLook.SetWetness(0);
    }
}
