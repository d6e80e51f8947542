namespace MorvaneWorld.World;

/// <summary>Provides the weather and the position of the sun.</summary>
public interface IWeatherProvider
{
    event Action<WeatherConditions>? ConditionsUpdated;

    /// <summary>Requests an update. The result is passed by the event.</summary>
    void UpdateWeather();
}
