using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.World;

/// <param name="SunTime">Hours of a day on which the sun rises at six and sets at eighteen.</param>
public sealed record UpdateMapWeatherSignal(
    WeatherCode WeatherCode,
    WeatherControl.SelWeather Weather,
    float SunTime,
    TimeOfDay TimeOfDay,
    MoonPhase MoonPhase,
    DateTimeOffset NextTimeOfDayDateTime);

public sealed record WeatherConditionsUpdated(WeatherConditions CurrentConditions);

/// <summary>The map shows the new weather.</summary>
public sealed record WeatherSetSignal;
