/*
 * Checks how weather from the server and the time of day become reported conditions. The provider
 * asks through a stub client that records requests and answers none, so a test supplies a response
 * by firing the message itself. Conditions arrive through the event and collect in a list in the
 * order in which they were reported. The constructor prepares this for each test.
 */
using MorvaneWorld.Tests.Game.World.Map;
using MorvaneWorld.World;
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.Tests.Game.World.Weather;

public sealed class RealWeatherTests : IDisposable
{
    private readonly MapGame game = new();
    private readonly StubClient server = new();
    private readonly List<(WeatherCode Code, TimeOfDay Time)> heard = [];
    private readonly RealWeatherProvider provider;

    public RealWeatherTests()
    {
        // The client and the settings are bound before the provider is created from the same
        // scope. The provider is then bound itself, so that a WeatherModule created later works
        // with it.
        game.Scope.BindInstance<IClientWorker>(server);
        game.Scope.BindInstance(new WeatherSettings { TimeBasedLight = new Gradient(), TimeBasedEnviroColor = new Gradient() });
        provider = game.Scope.Create<RealWeatherProvider>();
        game.Scope.BindInstance<IWeatherProvider>(provider);
        provider.ConditionsUpdated += conditions => heard.Add((conditions.Code, conditions.TimeOfDay));
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Conditions_are_reported_when_weather_and_sun_are_known()
    {
        provider.Tick();
        // A tick without any weather must not report conditions.
        Assert.Empty(heard);
        provider.UpdateWeather();
        Assert.Equal(50, Assert.Single(server.Asked).Latitude, 3);
        game.Scope.Signals.Fire(new MethodMessage<GetWeatherResponse>(1, (int)Method.GetWeather, new GetWeatherResponse { Code = WeatherCode.Snow }));
        // The test clock starts at 18:00 UTC on 1 June, an hour before sunset in Prague.
        Assert.Equal((WeatherCode.Snow, TimeOfDay.Day), Assert.Single(heard));
    }

    [Fact]
    public void Weather_is_requested_again_when_the_clock_has_jumped()
    {
        var module = game.Scope.Create<WeatherModule>();
        module.InitializeModule();
        module.Tick();
        Assert.Single(server.Asked);

        game.Scope.Signals.Fire(new ClockJumped(IsBack: false));
        // The signal alone is not what the test relies on: a frame and another tick follow before
        // the second request is expected.
        game.Frames();
        module.Tick();
        Assert.Equal(2, server.Asked.Count);
    }

    [Fact]
    public void Weather_is_clear_without_a_response()
    {
        provider.UpdateWeather();
        // Nobody answers during these 300 frames, so the provider has to fall back to clear
        // weather by itself.
        for (var i = 0; i < 5 * 60; i++)
        {
            game.Frames();
            provider.Tick();
        }

        Assert.Equal((WeatherCode.Clear, TimeOfDay.Day), heard[0]);
    }

    [Fact]
    public void Weather_code_determines_the_appearance()
    {
        var conditions = new WeatherConditions(WeatherCode.Rain, TimeOfDay.Day, MoonPhase.None, 0, false);
        Assert.Equal(WeatherControl.SelWeather.RainHeavy, conditions.Weather);
        // A code without an appearance of its own gives the default one and does not leave the
        // heavy rain in place.
        conditions.UpdateWeather((WeatherCode)99);
        Assert.Equal(WeatherControl.SelWeather.Default, conditions.Weather);
    }

    private sealed class StubClient : IClientWorker
    {
        public List<GetWeatherRequest> Asked { get; } = [];

        /// <summary>
        /// The cast makes a test fail if anything but a weather request is sent.
        /// </summary>
        public void SendApiRequest(long requestId, IMethodMessageRequest request, bool sendAnalytics = true) => Asked.Add((GetWeatherRequest)request);
    }
}
