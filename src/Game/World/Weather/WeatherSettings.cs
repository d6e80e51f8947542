using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.World;

/// <summary>Icon and text key of the map's weather button.</summary>
public sealed record TimeOfDayIconData(TimeOfDay TimeOfDay, Sprite Icon, string TranslationKey);

public sealed record NightIconData(MoonPhase MoonPhase, Sprite Icon, string TranslationKey);

public sealed record WeatherIconData(WeatherCode WeatherCode, Sprite? Icon, string TranslationKey);

public sealed record WeatherSettings
{
    public IReadOnlyList<TimeOfDayIconData> TimeOfDayIconData { get; init; } = [];

    public IReadOnlyList<NightIconData> NightIconData { get; init; } = [];

    public IReadOnlyList<WeatherIconData> WeatherIconData { get; init; } = [];

    /// <summary>Seconds between weather requests.</summary>
    public float WeatherConditionsRefreshRate { get; init; } = 600;

    /// <summary>Seconds between updates of the sun's position.</summary>
    public float TimeOfDayRefreshRate { get; init; } = 5;

    /// <summary>Light over the day, from 0 to 1.</summary>
    public required Gradient TimeBasedLight { get; init; }

    /// <summary>Tint over the day for places away from the map, whose other colours depend only on the <see cref="TimeOfDay"/>.</summary>
    public required Gradient TimeBasedEnviroColor { get; init; }

    /// <summary>Maps the sun's altitude in degrees to the hour of the solar day, before and after noon.</summary>
    public Curve AltitudeToSunTimeRising { get; init; } = Curve.Linear((-90, 0), (-6, 5), (0, 6), (60, 12));

    public Curve AltitudeToSunTimeFalling { get; init; } = Curve.Linear((-90, 24), (-6, 19), (0, 18), (60, 12));
}
