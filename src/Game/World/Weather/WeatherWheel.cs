/*
 * Arranges four WeatherDecor segments and moves the highlight and the pin between them. Initialize
 * must run first: it hands out the icons, makes all segments inactive and resets currentTimeOfDay,
 * so that the next SetWeather counts as the first. SetWeather then refreshes the icons of one
 * segment, and moves highlight and pin only if the time of day differs from currentTimeOfDay.
 */
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.World;

/// <summary>The times of day as a wheel: noon on top, midnight at the bottom, and a pin that points to the current time.</summary>
public sealed class WeatherWheel : Component
{
    private const float TRANSITION_ANIMATION_DURATION = 1;

    private TimeOfDay currentTimeOfDay;

    public required WeatherDecor Dusk { get; init; }

    public required WeatherDecor Dawn { get; init; }

    public required WeatherDecor Noon { get; init; }

    public required WeatherDecor Midnight { get; init; }

    public required RectTransform Pin { get; init; }

    public void Initialize(WeatherSettings settings)
    {
        currentTimeOfDay = TimeOfDay.None;
        foreach (var decor in (WeatherDecor[])[Dusk, Dawn, Noon, Midnight])
        {
            decor.SetWeatherData(settings.WeatherIconData);
            decor.Toggle(enable: false, duration: 0);
        }

        foreach (var entry in settings.TimeOfDayIconData)
        {
            // None would fall through to Noon and replace the Day icon. Night is left out because
            // Midnight gets its icons from the moon phases.
            if (entry.TimeOfDay is TimeOfDay.Sunset or TimeOfDay.Sunrise or TimeOfDay.Day)
                GetWeatherDecor(entry.TimeOfDay).SetTimeOfDayData(entry);
        }

        Midnight.SetNightData(settings.NightIconData);
    }

    public void SetWeather(TimeOfDay timeOfDay, WeatherCode weather, MoonPhase moon)
    {
        var decor = GetWeatherDecor(timeOfDay);
        // Comes before the early return, because weather and moon can change while the time of day
        // stays the same.
        decor.SetWeather(weather);
        decor.SetMoonPhase(moon);
        if (timeOfDay == currentTimeOfDay)
            return;
        // Set without an animation the first time.
        var duration = currentTimeOfDay == TimeOfDay.None ? 0 : TRANSITION_ANIMATION_DURATION;
        // The first time no segment is active yet, and None would select Noon here.
        if (duration > 0)
            GetWeatherDecor(currentTimeOfDay).Toggle(enable: false, duration);
        decor.Toggle(enable: true, duration);
        Pin.TurnLocallyTo(Rotation.Euler(0, 0, GetPinRotation(timeOfDay)), duration).Unscaled();
        currentTimeOfDay = timeOfDay;
    }

    public WeatherDecor GetWeatherDecor(TimeOfDay timeOfDay) => timeOfDay switch
    {
        TimeOfDay.Night => Midnight,
        TimeOfDay.Sunrise => Dawn,
        TimeOfDay.Sunset => Dusk,
        _ => Noon,
    };

    /// <summary>Degrees, counter-clockwise from the top.</summary>
    public static float GetPinRotation(TimeOfDay timeOfDay) => timeOfDay switch
    {
        TimeOfDay.Night => 180,
        TimeOfDay.Sunrise => 90,
        TimeOfDay.Sunset => 270,
        _ => 0,
    };
}
