using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.World;

/// <param name="SunTime">Hour of a day on which the sun rises at 6 and sets at 18.</param>
public sealed record UpdateMapWeatherSignal(
    WeatherCode WeatherCode,
    WeatherControl.SelWeather Weather,
    float SunTime,
    TimeOfDay TimeOfDay,
    MoonPhase MoonPhase,
    DateTimeOffset NextTimeOfDayDateTime);

public sealed record WeatherConditionsUpdated(WeatherConditions CurrentConditions);

/// <summary>Fired when the map displays the new weather.</summary>
public sealed record WeatherSetSignal;
