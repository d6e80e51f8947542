/*
 * Chains lookup tables: a weather code leads to a map weather type, and that type or the time of
 * day leads to track categories. The first step merges codes, so the category follows from the
 * merged type. Each SelWeather and TimeOfDay value has an entry; a new value needs one too, or an
 * indexer lookup throws.
 */
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.World;

/// <summary>Maps weather and time of day to graphics and sound.</summary>
public static class WeatherConstants
{
    /// <summary>
    /// None and Clear both become Default and cannot be told apart afterwards.
    /// </summary>
    public static readonly IReadOnlyDictionary<WeatherCode, WeatherControl.SelWeather> SelWeather =
        new Dictionary<WeatherCode, WeatherControl.SelWeather>
        {
            [WeatherCode.None] = WeatherControl.SelWeather.Default,
            [WeatherCode.Thunderstorm] = WeatherControl.SelWeather.Thunderstorm,
            [WeatherCode.Drizzle] = WeatherControl.SelWeather.RainLight,
            [WeatherCode.Rain] = WeatherControl.SelWeather.RainHeavy,
            [WeatherCode.Snow] = WeatherControl.SelWeather.Snow,
            [WeatherCode.Atmosphere] = WeatherControl.SelWeather.Atmosphere,
            [WeatherCode.Clear] = WeatherControl.SelWeather.Default,
            [WeatherCode.Clouds] = WeatherControl.SelWeather.Clouds,
        };

    /// <summary>
    /// Rain, for example, becomes RainHeavy above and then the category Rain, while None goes
    /// through Default to Clear.
    /// </summary>
    public static readonly IReadOnlyDictionary<WeatherControl.SelWeather, IReadOnlyList<TrackCategory>> SelWeatherToCategory =
        new Dictionary<WeatherControl.SelWeather, IReadOnlyList<TrackCategory>>
        {
            [WeatherControl.SelWeather.RainLight] = [TrackCategory.Drizzle],
            [WeatherControl.SelWeather.Snow] = [TrackCategory.Snow],
            [WeatherControl.SelWeather.RainHeavy] = [TrackCategory.Rain],
            [WeatherControl.SelWeather.Thunderstorm] = [TrackCategory.Thunderstorm],
            [WeatherControl.SelWeather.Default] = [TrackCategory.Clear],
            [WeatherControl.SelWeather.Clouds] = [TrackCategory.Clouds],
            [WeatherControl.SelWeather.Atmosphere] = [TrackCategory.Atmosphere],
        };

    /// <summary>
    /// Five times fold into two categories: Sunrise and None count as Day, Sunset as Night.
    /// </summary>
    public static readonly IReadOnlyDictionary<TimeOfDay, IReadOnlyList<TrackCategory>> TimeToCategory =
        new Dictionary<TimeOfDay, IReadOnlyList<TrackCategory>>
        {
            [TimeOfDay.None] = [TrackCategory.Day],
            [TimeOfDay.Sunrise] = [TrackCategory.Day],
            [TimeOfDay.Day] = [TrackCategory.Day],
            [TimeOfDay.Sunset] = [TrackCategory.Night],
            [TimeOfDay.Night] = [TrackCategory.Night],
        };
}
