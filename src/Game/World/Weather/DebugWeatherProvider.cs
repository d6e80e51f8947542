/*
 * Builds weather conditions from three debug settings instead of real data. Each change of a
 * setting is stored in its field and goes through UpdateWeather, which raises the event with a new
 * object made from all three fields.
 */
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.World;

/// <summary>Weather that developers can set.</summary>
public sealed class DebugWeatherProvider : IWeatherProvider
{
    private WeatherCode weatherCode = WeatherCode.Clear;
    private MoonPhase moonPhase = MoonPhase.RegularMoon;
    private TimeOfDay timeOfDay = TimeOfDay.Day;

    /// <summary>
    /// Reads the current values after subscribing, as Changed only reports later ones. These first
    /// updates reach nobody, because the event has no subscribers during construction.
    /// </summary>
    public DebugWeatherProvider(IDebugSettingsProvider settings)
    {
        settings.WeatherType.Changed += SetWeather;
        settings.FullMoon.Changed += SetFullMoon;
        settings.TimeOfDay.Changed += SetTimeOfDay;
        SetWeather(settings.WeatherType.Get());
        SetFullMoon(settings.FullMoon.Get());
        SetTimeOfDay(settings.TimeOfDay.Get());
    }

    public event Action<WeatherConditions>? ConditionsUpdated;

    /// <summary>
    /// The sun's altitude is a fixed value for each time of day; an unlisted one throws if there is
    /// a subscriber.
    /// </summary>
    public void UpdateWeather() => ConditionsUpdated?.Invoke(new WeatherConditions(
        weatherCode,
        timeOfDay,
        moonPhase,
        sunAltitude: timeOfDay switch
        {
            TimeOfDay.Day => 45,
            TimeOfDay.Night => -45,
            TimeOfDay.Sunrise or TimeOfDay.Sunset => 0,
            _ => throw new ArgumentOutOfRangeException(nameof(timeOfDay), timeOfDay, null),
        },
        sunRising: timeOfDay == TimeOfDay.Sunrise));

    private void SetWeather(int type)
    {
        weatherCode = (WeatherCode)type;
        UpdateWeather();
    }

    private void SetFullMoon(bool isFull)
    {
        moonPhase = isFull ? MoonPhase.FullMoon : MoonPhase.RegularMoon;
        UpdateWeather();
    }

    /// <summary>Numbered from 0 for day.</summary>
    private void SetTimeOfDay(int time)
    {
        // The setting starts one lower than the enum, so 0 becomes the enum value 1.
        timeOfDay = (TimeOfDay)(time + 1);
        UpdateWeather();
    }
}
