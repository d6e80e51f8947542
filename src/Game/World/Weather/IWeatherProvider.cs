namespace MorvaneWorld.World;

/// <summary>Knows weather and sky.</summary>
public interface IWeatherProvider
{
    event Action<WeatherConditions>? ConditionsUpdated;

    /// <summary>Asks anew; the answer comes by the event.</summary>
    void UpdateWeather();
}
