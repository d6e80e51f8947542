using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Effects;
using MorvaneWorld.Content.People;
using MorvaneWorld.Platform;
using MorvaneWorld.ShopKeeper;
using MorvaneWorld.World;
using SkiaSharp;
using SelWeather = MorvaneWorld.World.WeatherControl.SelWeather;

namespace MorvaneWorld.Content.ShopKeeper;

/// <summary>The shopkeeper Orvik: model, camera and background.</summary>
public sealed class ShopKeeperFeature : Feature
{
    /// <summary>Position of the camera relative to his feet. He faces +z.</summary>
    private static readonly Vector3 Viewer = new(0.35f, 1.56f, 3.2f);

    public static ShopKeeperSettings Settings { get; } = new(CameraRig,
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
    private static SceneObject CameraRig()
    {
        var rig = new SceneObject("Shop keeper rig");
        var camera = new SceneObject("Camera", rig).Add(new Camera
        {
            FieldOfView = 18,
            Far = 12,
            Clear = ClearMode.Color,
            ClearColor = Color.Clear,
            Lighting = PortraitLight.For(186, 1.4f),
        });
        camera.Transform.LocalPosition = Viewer;
        camera.Transform.LookAt(new(0, Cast.Orvik.EyeHeight - 0.27f, 0));
        return rig;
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
        new(TimeOfDay.Day, Street("7FA3C0", "D9D2B8", grey), particles), new(TimeOfDay.Night, Street("10162B", "2F3B5C", grey / 3), particles),
        new(TimeOfDay.Sunrise, Street("5B6C94", "F0B98A", grey), particles), new(TimeOfDay.Sunset, Street("3B3558", "E08A52", grey), particles),
    ]);

    /// <summary>The background: two rows of houses against the sky.</summary>
    private static VectorSprite Street(string zenith, string horizon, float grey) => new("shop street", new(300, 200), canvas =>
    {
        var (top, low) = (Color.Lerp(Color.FromHex(zenith), Palette.Steel, grey), Color.Lerp(Color.FromHex(horizon), Palette.Steel, grey));
        using var sky = SKShader.CreateLinearGradient(new(0, 0), new(0, 150), [top.ToSkia(), low.ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = sky, IsAntialias = true, IsDither = true };
        canvas.DrawRect(0, 0, 300, 200, paint);
        paint.Shader = null;
        for (var row = 0; row < 2; row++)
        {
            using var roofs = new SKPathBuilder();
            roofs.MoveTo(-20, 200);
            for (float x = -20 + row * 9, width = 34 + row * 18; x < 300; x += width)
            {
                var eaves = 118 + row * 24 + 12 * MathF.Sin(x * 1.7f);
                roofs.LineTo(x, eaves);
                roofs.LineTo(x + width / 2, eaves - width * 0.6f);
                roofs.LineTo(x + width, eaves);
            }

            roofs.LineTo(360, 200);
            using var path = roofs.Detach();
            paint.Color = Color.Lerp(low, Palette.Night, 0.45f + row * 0.3f).ToSkia();
            canvas.DrawPath(path, paint);
        }
    });
}
