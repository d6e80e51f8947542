using MorvaneWorld.World;
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.Combat;

/// <summary>The weather and time of day at the player's location, for effects that depend on them.</summary>
public sealed class FightWeather
{
    private WeatherConditions? conditions;

    public FightWeather(SignalBus signalBus) => signalBus.Subscribe<WeatherConditionsUpdated>(update => conditions = update.CurrentConditions);

    public bool IsNight => conditions?.TimeOfDay == TimeOfDay.Night;

    public bool IsWet => conditions?.Code is WeatherCode.Thunderstorm or WeatherCode.Drizzle or WeatherCode.Rain or WeatherCode.Snow;
}
