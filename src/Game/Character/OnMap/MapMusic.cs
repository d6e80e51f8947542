using MorvaneWorld.Audio;
using MorvaneWorld.World;

namespace MorvaneWorld.Character;

/// <summary>Selects music and soundscape by time of day, weather, curse and nearby water.</summary>
internal sealed class MapMusic(SignalBus signalBus)
{
    private static readonly TrackCategory[] Water = [TrackCategory.Map, TrackCategory.Water];

    private TimeOfDay? timeOfDay;
    private WeatherControl.SelWeather weather;
    private bool isByWater;

    public bool IsCursed { get; set; }

    /// <summary>Returns whether anything has changed.</summary>
    public bool SetWeather(TimeOfDay time, WeatherControl.SelWeather kind)
    {
        var isNew = timeOfDay != time || weather != kind;
        timeOfDay = time;
        weather = kind;
        return isNew;
    }

    public void SetByWater(bool isNear)
    {
        if (isNear == isByWater)
            return;
        isByWater = isNear;
        if (isNear)
            signalBus.Fire(new PlayAmbientTrackSignal(Water, null));
        else
            signalBus.Fire(new StopAmbientTrackSignal(Water));
    }

    /// <summary>Restarts the music. Does nothing before the weather is known.</summary>
    public void Refresh()
    {
        if (timeOfDay is not { } time)
            return;
        TrackCategory[] required = IsCursed ? [TrackCategory.Map, TrackCategory.Cursed] : [TrackCategory.Map];
        var isDay = time is TimeOfDay.Day or TimeOfDay.Sunrise;
        var sky = WeatherConstants.SelWeatherToCategory.GetValueOrDefault(weather) ?? [];
        signalBus.Fire(new StopAmbientSignal());
        signalBus.Fire(new PlayAmbientTrackSignal(required, [isDay ? TrackCategory.Day : TrackCategory.Night, .. sky]));
        signalBus.Fire(new PlayAmbientTrackSignal(sky, null));
        if (isByWater)
            signalBus.Fire(new PlayAmbientTrackSignal(Water, null));
    }
}
