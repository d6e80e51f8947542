/*
 * Provides weather and time that are fixed when the object is created.
 */
using MorvaneWorld.Platform;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Gallery;

/// <summary>Weather that somebody has chosen, and that stays.</summary>
internal sealed class PaintedWeather(WeatherConditions conditions) : IWeatherProvider
{
    public event Action<WeatherConditions>? ConditionsUpdated;

    /// <summary>
    /// Announces the same conditions at each call. They are not replayed on subscription, so a
    /// listener must subscribe before the call.
    /// </summary>
    public void UpdateWeather() => ConditionsUpdated?.Invoke(conditions);
}

/// <summary>One moment for ever.</summary>
internal sealed class StillTime(DateTimeOffset now) : ISyncedTimeSource
{
    public event EventHandler<TimeUpdatedEventArgs>? TimeUpdatedEvent
    {
        add { }
        remove { }
    }

    public DateTimeOffset Now => now;
}
