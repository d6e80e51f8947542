using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Effects;
using MorvaneWorld.Content.People;
using MorvaneWorld.ShopKeeper;
using MorvaneWorld.World;
using SelWeather = MorvaneWorld.World.WeatherControl.SelWeather;

namespace MorvaneWorld.Content.ShopKeeper;

/// <summary>The shopkeeper Orvik: model, camera and background.</summary>
public sealed class ShopKeeperFeature : Feature
{
    /// <summary>Position of the camera relative to his feet. He faces +z.</summary>
    private static readonly Vector3 Viewer = new(0.35f, 1.56f, 3.2f);

    public static ShopKeeperSettings Settings { get; } = new(KeeperCamera,
    [
        Backdrops(SelWeather.Default, grey: 0), Backdrops(SelWeather.Clouds, 0.35f),
        Backdrops(SelWeather.RainLight, 0.55f, Falling(ParticleEffects.Rain)),
        Backdrops(SelWeather.RainHeavy, 0.75f, Falling(ParticleEffects.Rain)), Backdrops(SelWeather.Snow, 0.5f, Falling(ParticleEffects.Snow)),
        Backdrops(SelWeather.Thunderstorm, 0.85f, Falling(ParticleEffects.Rain)),
    ]);

    public static Installer Installer => new ShopKeeperModuleInstaller(Settings, ShopKeeperTalks.Lines);

    public override IEnumerable<Installer> Game(GameSetup setup) => [Installer];

    public override void Assets(AssetTable table)
    {
        table.AddSlow(AssetsPaths.ORVIK_IN_SHOP_PATH, () => DialogCast.Rigged(Cast.Orvik, Viewer));
        foreach (var details in ShopKeeperTalks.Lines.Story.Select(line => line.DetailsDialog))
        {
            if (details is not null)
                table.Add(AssetsPaths.GetBehaviourGraphPath(details.Name), details);
        }
    }

    /// <summary>Shows him from the waist up. The panel sets the camera's target texture.</summary>
    private static SceneObject KeeperCamera()
    {
        var camera = new SceneObject("Shopkeeper camera").Add(new Camera
        {
            Far = 12,
            Clear = ClearMode.Color,
            ClearColor = Color.Clear,
            Lighting = PortraitLight.For(186, 1.4f),
        });
        camera.Transform.Position = Viewer;
        // In a wide window, with air between his hat and the awning.
        return camera.With(new WidthListener(isWide =>
        {
            camera.FieldOfView = isWide ? 18.6f : 18;
            // The panel has moved the camera together with him.
            var feet = camera.Transform.Position - Viewer;
            camera.Transform.LookAt(feet + new Vector3(0, Cast.Orvik.EyeHeight - (isWide ? 0.17f : 0.27f), 0));
        })).Object;
    }

    /// <summary>Places the weather's particles in the street behind him.</summary>
    private static Template Falling(Template particles) => () =>
    {
        var weather = particles();
        weather.Transform.LocalPosition = new(0, 3, -7.5f);
        return weather;
    };

    private static ShopKeeperWeatherSet Backdrops(SelWeather weather, float grey, Template? particles = null) => new(weather,
    [
        .. ((TimeOfDay[])[TimeOfDay.Day, TimeOfDay.Night, TimeOfDay.Sunrise, TimeOfDay.Sunset])
            .Select(time => new ShopKeeperWeatherVariant(time, ShopStreet.At(time, grey), particles)),
    ]);
}
