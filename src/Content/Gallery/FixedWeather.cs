/*
 * Supplies weather and time that stay as given to the constructor.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Gallery;

/// <summary>Fixed weather, chosen by the page.</summary>
internal sealed class FixedWeather(WeatherConditions conditions) : IWeatherProvider
{
    public event Action<WeatherConditions>? ConditionsUpdated;

    /// <summary>
    /// Subscribers hear the conditions during this call alone, so they must subscribe before it.
    /// </summary>
    public void UpdateWeather() => ConditionsUpdated?.Invoke(conditions);
}

/// <summary>A fixed time.</summary>
internal sealed class FixedTime(DateTimeOffset now) : ISyncedTimeSource
{
    /// <summary>
    /// The time never changes, so handlers are not kept.
    /// </summary>
    public event EventHandler<TimeUpdatedEventArgs>? TimeUpdatedEvent
    {
        add { }
        remove { }
    }

    public DateTimeOffset Now => now;
}
