using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.World;

/// <summary>What the map's weather button shows, and the term that names it.</summary>
public sealed record TimeOfDayIconData(TimeOfDay TimeOfDay, Sprite Icon, string TranslationKey);

public sealed record NightIconData(MoonPhase MoonPhase, Sprite Icon, string TranslationKey);

public sealed record WeatherIconData(WeatherCode WeatherCode, Sprite? Icon, string TranslationKey);

public sealed record WeatherSettings
{
    public IReadOnlyList<TimeOfDayIconData> TimeOfDayIconData { get; init; } = [];

    public IReadOnlyList<NightIconData> NightIconData { get; init; } = [];

    public IReadOnlyList<WeatherIconData> WeatherIconData { get; init; } = [];

    /// <summary>Seconds between two questions for the weather.</summary>
    public float WeatherConditionsRefreshRate { get; init; } = 600;

    /// <summary>Seconds between two looks at the sun.</summary>
    public float TimeOfDayRefreshRate { get; init; } = 5;

    /// <summary>Light over a day, 0 to 1.</summary>
    public required Gradient TimeBasedLight { get; init; }

    /// <summary>The same for scenes away from the map.</summary>
    public required Gradient TimeBasedEnviroColor { get; init; }

    /// <summary>From the sun's height in degrees to hours of the day, before noon and after.</summary>
    public Curve AltitudeToSunTimeRising { get; init; } = Curve.Linear((-90, 0), (-6, 5), (0, 6), (60, 12));

    public Curve AltitudeToSunTimeFalling { get; init; } = Curve.Linear((-90, 24), (-6, 19), (0, 18), (60, 12));
}
