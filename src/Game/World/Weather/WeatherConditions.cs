/*
 * Holds weather, sun and moon as one mutable object and declares the enums for time of day and
 * moon phase. The constructor and later updates both set the weather through UpdateWeather, so the
 * code and the map's weather type change together. The update methods raise no event, so whoever
 * holds the instance sees new values only by reading them again.
 */
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.World;

public enum TimeOfDay
{
    None = 0,
    Day = 1,
    Night = 2,
    Sunrise = 3,
    Sunset = 4,
}

public enum MoonPhase
{
    None = 0,
    FullMoon = 1,
    RegularMoon = 2,
}

/// <summary>Weather and sky at the player's position. An instance can be updated and reported again.</summary>
public sealed class WeatherConditions
{
    public WeatherConditions(WeatherCode code, TimeOfDay timeOfDay, MoonPhase moonPhase, float sunAltitude, bool sunRising)
    {
        UpdateWeather(code);
        TimeOfDay = timeOfDay;
        MoonPhase = moonPhase;
        SunAltitude = sunAltitude;
        SunRising = sunRising;
    }

    /// <summary>In degrees above the horizon.</summary>
    public float SunAltitude { get; private set; }

    public MoonPhase MoonPhase { get; private set; }

    public TimeOfDay TimeOfDay { get; private set; }

    /// <summary>
    /// Not a constructor argument: it stays at the default, in year 1, until
    /// UpdateNextDayPhaseDateTime is called.
    /// </summary>
    public DateTimeOffset NextDayPhaseDateTime { get; private set; }

    public WeatherCode Code { get; private set; }

    /// <summary>The weather type that the map displays.</summary>
    public WeatherControl.SelWeather Weather { get; private set; }

    public bool SunRising { get; private set; }

    public void UpdateWeather(WeatherCode code)
    {
        Code = code;
        // A code missing from the table gives enum value 0, Default, instead of an exception.
        Weather = WeatherConstants.SelWeather.GetValueOrDefault(code);
    }

    public void UpdateMoonPhase(MoonPhase phase) => MoonPhase = phase;

    public void UpdateTimeOfDay(TimeOfDay time) => TimeOfDay = time;

    public void UpdateSunPosition(float altitude, bool rising)
    {
        SunAltitude = altitude;
        SunRising = rising;
    }

    public void UpdateNextDayPhaseDateTime(DateTimeOffset time) => NextDayPhaseDateTime = time;
}
