using MorvaneWorld.World;

namespace MorvaneWorld.Character;

/// <summary>Selects music and soundscape by time of day, weather, curse and nearby water.</summary>
internal sealed class MapMusic(SignalBus signalBus)
{
    /// <summary>Under the drums of a starting fight, the music has no time for its ending.</summary>
    private const float FadeTime = 0.8f;

    private static readonly TrackCategory[] Water = [TrackCategory.Map, TrackCategory.Water];

    private TimeOfDay? timeOfDay;
    private WeatherControl.SelWeather weather;
    private bool isByWater;
    private bool hasFadedOut;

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

    /// <summary>A fight is about to begin.</summary>
    public void FadeOut()
    {
        hasFadedOut = true;
        signalBus.SafeFire(new StopAllAmbientTracksContainingCategories([TrackCategory.Map], FadeTime));
    }

    /// <summary>The fight does not begin.</summary>
    public void Return()
    {
        if (hasFadedOut)
            Refresh();
    }

    /// <summary>Restarts the music. Does nothing before the weather is known.</summary>
    public void Refresh()
    {
        hasFadedOut = false;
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
