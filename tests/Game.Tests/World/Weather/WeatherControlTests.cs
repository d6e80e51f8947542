/*
 * Checks what WeatherControl shows on a small ground built in code: the land's material, the
 * falling particles and the signals for fog and colour grading. Report fires a weather signal in
 * the test's own container, and the signals that follow are written to a list of words, so their
 * order can be compared. Some effects come at once and others with the next frame, which is why
 * the tests place their Frame calls with care.
 */
using MorvaneWorld.Poi;
using MorvaneWorld.World;
using static MorvaneWorld.Protocol.GetWeatherResponse;
using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Tests.Game.World.Weather;

public sealed class WeatherControlTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Container scope = new();
    private readonly List<string> heard = [];
    private readonly Material plainLand = new("plain");
    private readonly Material snowyLand = new("snow");
    private readonly Material sensesLand = new("senses");
    private readonly SceneObject ground;

    public WeatherControlTests()
    {
        // The subscriptions come before the ground is made, so that no signal from its creation or
        // first frame is missed.
        scope.Signals.Subscribe<WeatherSetSignal>(_ => heard.Add("set"));
        scope.Signals.Subscribe<UpdateDistanceFogSignal>(_ => heard.Add("fog"));
        scope.Signals.Subscribe<ToggleLUTSignal>(toggle => heard.Add(toggle.Value ? "graded" : "plain"));
        ground = new Template(Ground).Copy(container: scope);
    }

    public void Dispose()
    {
        scope.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Weather_received_early_is_shown_at_the_start()
    {
        Report(WeatherCode.Snow);
        Assert.Equal(["set"], heard);
        // The signal came before the first frame. Until then only "set" has been heard, while the
        // material, the fog and the grading follow here.
        game.Frame();
        Assert.Same(snowyLand, Land);
        Assert.Equal(["set", "fog", "graded"], heard);
        Assert.NotNull(Falling);
    }

    [Fact]
    public void Repeated_weather_changes_only_the_light()
    {
        game.Frame();
        Report(WeatherCode.Snow);
        var snow = Falling;
        heard.Clear();
        Report(WeatherCode.Snow);
        Assert.Empty(heard);
        game.Frame();
        // The same object must still be there, or the snowfall would visibly start afresh with
        // each report.
        Assert.Same(snow, Falling);
        Report(WeatherCode.Clear);
        game.Frame();
        // On a running ground the appearance changes first and "set" comes last, the reverse of
        // the start.
        Assert.Equal(["fog", "plain", "set"], heard);
        Assert.Null(Falling);
        Assert.Same(plainLand, Land);
    }

    [Fact]
    public void Senses_mode_hides_the_weather()
    {
        game.Frame();
        Report(WeatherCode.Snow);
        heard.Clear();
        scope.Signals.Fire(new MorvaneSensesToggledSignal(true, false));
        game.Frame();
        Assert.Null(Falling);
        Assert.Same(sensesLand, Land);
        Assert.Equal("plain", heard[^1]);
        scope.Signals.Fire(new MorvaneSensesToggledSignal(false, false));
        // No frame is needed here: the snow is back as soon as the signal has been handled.
        Assert.NotNull(Falling);
        Assert.Same(snowyLand, Land);
        Assert.Equal("graded", heard[^1]);
    }

    /// <summary>
    /// Index 1 depends on the order in which Ground adds its children, where the first is a mask.
    /// </summary>
    private Material Land => ground.Transform.Children[1].Object.Require<MeshRenderer>().SharedMaterial;

    /// <summary>
    /// Copies of a template carry the suffix "(Clone)", so this finds the particles in the scene,
    /// or null when none are falling.
    /// </summary>
    private static SceneObject? Falling => Host.Current.Scenes.AllObjects().FirstOrDefault(found => found.Name == "Flakes(Clone)");

    private void Report(WeatherCode code) => scope.Signals.Fire(new UpdateMapWeatherSignal(
        code, WeatherConstants.SelWeather[code], 17, TimeOfDay.Day, MoonPhase.None, default));

    private SceneObject Ground()
    {
        var root = new SceneObject("Ground");
        new SceneObject("Mask 1", root).Add(new Camera());
        new SceneObject("Land", root).Add(new MeshRenderer());
        new SceneObject("Water", root).Add(new MeshRenderer());
        new SceneObject("Mask 2", root).Add(new Camera());
        root.Add(new GridSpawn(new GrassSettings(Shapes.Quad, Shapes.Quad, Shapes.Quad, new("grass"))));
        // Snow alone has particles and a grading table. That is why it is heard as "graded" and
        // the default weather as "plain".
        root.Add(new WeatherControl([Set(SelWeather.Default, plainLand), Set(SelWeather.Snow, snowyLand) with
        {
            Particle = () => new SceneObject("Flakes"),
            LUTTexture = new Texture2D("table", 1024, 32),
        }], new Gradient(), new Gradient(), sensesLand));
        return root;
    }

    private static WeatherSet Set(SelWeather kind, Material land) =>
        new(kind) { MapMaterialOverride = land, GrassMaterial = new("grass"), FogDistanceSet = default };
}
