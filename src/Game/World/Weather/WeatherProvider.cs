/*
 * Forwards requests to the real or the debug source and passes on only answers from the one
 * selected at that moment. Both stay subscribed, and IsChosen is read anew each time, so the
 * override can be switched at run time.
 */
namespace MorvaneWorld.World;

/// <summary>Provides the real weather, unless a developer has overridden it.</summary>
public sealed class WeatherProvider : IWeatherProvider
{
    private readonly RealWeatherProvider real;
    private readonly DebugWeatherProvider? chosen;
    private readonly IDebugSettingsProvider? settings;

    public WeatherProvider(RealWeatherProvider real, IDebugSettingsProvider? settings = null)
    {
        this.real = real;
        this.settings = settings;
        real.ConditionsUpdated += conditions => Report(conditions, isChosen: false);
        if (settings is null)
            return;
        chosen = new DebugWeatherProvider(settings);
        chosen.ConditionsUpdated += conditions => Report(conditions, isChosen: true);
    }

    public event Action<WeatherConditions>? ConditionsUpdated;

    private bool IsChosen => settings?.Weather.Get() ?? false;

    public void UpdateWeather()
    {
        // IsChosen is true only with settings, and then the constructor has created chosen.
        if (IsChosen)
            chosen!.UpdateWeather();
        else
            real.UpdateWeather();
    }

    private void Report(WeatherConditions conditions, bool isChosen)
    {
        // Drops a real answer that arrives after the override was switched on, and the reverse.
        if (isChosen == IsChosen)
            ConditionsUpdated?.Invoke(conditions);
    }
}
