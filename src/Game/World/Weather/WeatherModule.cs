/*
 * Asks the provider for weather on a timer and passes each answer on as signals. InitializeModule
 * subscribes, sends the first request and starts the timer, and Tick repeats the request. An
 * answer reaches OnConditionsUpdated, which derives the solar hour and fires
 * UpdateMapWeatherSignal; the map replies with WeatherSetSignal, and only that sets Initialized
 * and switches to the configured refresh rate.
 */
namespace MorvaneWorld.World;

/// <summary>Keeps the map's weather and sky up to date, and fires signals about changes.</summary>
public class WeatherModule(IWeatherProvider provider, WeatherSettings settings, SignalBus signalBus) : IModule, ITickable
{
    private const float HoursADay = 24;

    /// <summary>Seconds between requests until the first response.</summary>
    private const float FirstAnswerTimeout = 15;

    private float timeToNextRequest;
    private float sunTime;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.WeatherModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/WEATHER_MODULE";

    /// <summary>Null before the first response.</summary>
    public WeatherConditions? CurrentWeatherConditions { get; private set; }

    private bool IsAsking { get; set; }

    public virtual Color GetCurrentLightColor() => settings.TimeBasedLight.Evaluate(sunTime / HoursADay);

    /// <summary>Tint of the places where fights and dialogues happen.</summary>
    public virtual Color GetCurrentEnviroColor() => settings.TimeBasedEnviroColor.Evaluate(sunTime / HoursADay);

    public void InitializeModule()
    {
        signalBus.Subscribe<WeatherSetSignal>(OnWeatherSet);
        // After a clock jump the next Tick asks again instead of waiting out the interval.
        signalBus.Subscribe<ClockJumped>(() => timeToNextRequest = 0);
        // Attached before the first request, so an answer given during that call is not lost.
        provider.ConditionsUpdated += OnConditionsUpdated;
        provider.UpdateWeather();
        IsAsking = true;
        timeToNextRequest = FirstAnswerTimeout;
    }

    public virtual void Tick()
    {
        if (!IsAsking)
            return;
        timeToNextRequest -= Host.Current.Clock.FrameTime;
        if (timeToNextRequest >= 0)
            return;
        provider.UpdateWeather();
        timeToNextRequest = Initialized ? settings.WeatherConditionsRefreshRate : FirstAnswerTimeout;
    }

    private void OnWeatherSet()
    {
        // The first time, the 15-second wait is cut short, and the request that follows starts the
        // regular interval.
        if (!Initialized)
            timeToNextRequest = 0;
        Initialized = true;
    }

    private void OnConditionsUpdated(WeatherConditions conditions)
    {
        CurrentWeatherConditions = conditions;
        // The sun passes the same altitude twice a day: with the default curves, −6 degrees is
        // hour 5 while rising and hour 19 while falling.
        var curve = conditions.SunRising ? settings.AltitudeToSunTimeRising : settings.AltitudeToSunTimeFalling;
        sunTime = curve.Evaluate(conditions.SunAltitude);
        signalBus.SafeFire(new UpdateMapWeatherSignal(
            conditions.Code,
            WeatherConstants.SelWeather.GetValueOrDefault(conditions.Code),
            sunTime,
            conditions.TimeOfDay,
            conditions.MoonPhase,
            conditions.NextDayPhaseDateTime));
        signalBus.SafeFire(new WeatherConditionsUpdated(conditions));
    }
}
