/*
 * Shows the weather window with a fixed clock and fixed weather, so that the countdown to the next
 * light does not depend on when the page is opened.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.World;
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.Content.World;

public sealed class WeatherWindowPage : WindowPage
{
    private static readonly DateTimeOffset Now = new(2026, 6, 21, 19, 40, 0, TimeSpan.Zero);

    public override string Name => "weather";

    public override string About => "Hour and weather, and when the light changes";

    protected override IWindowContent Content => new WeatherDetailsWindowData();

    protected override void Install(Container container)
    {
        base.Install(container);
        var sky = new WeatherConditions(WeatherCode.Drizzle, TimeOfDay.Sunset, MoonPhase.RegularMoon, -2, sunRising: false);
        // The fixed clock says 19:40:00, so the change comes at 20:17:05.
        sky.UpdateNextDayPhaseDateTime(Now.AddMinutes(37).AddSeconds(5));
        container.BindInstance<ISyncedTimeSource>(new FixedTime(Now));
        container.BindInstance<IWeatherProvider>(new FixedWeather(sky));
        container.BindInstance(WorldFeature.WeatherSettings);
        container.Bind<WeatherModule>();
        // Comes last, after the clock, weather and settings are bound, so that the module can be
        // given them when it is resolved.
        container.Resolve<WeatherModule>().InitializeModule();
    }
}
