namespace MorvaneWorld.World;

/// <summary>Opens the window with details of the weather and the sky.</summary>
public sealed record WeatherDetailsWindowData : IWindowContent
{
    public int Priority => 0;
}

/// <summary>The map's weather button. Shows the time of day or moon phase, and the weather.</summary>
public sealed class WeatherIcon : Component
{
    [Inject] private WeatherSettings settings = null!;

    public required Image MainIconImage { get; init; }

    public required Image AddonIconImage { get; init; }

    public required Button BackgroundButton { get; init; }

    private void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<UpdateMapWeatherSignal>(Show);
        BackgroundButton.OnClick(() => signalBus.Fire(new ShowWindow(new WeatherDetailsWindowData(), hideCurrentWindow: true)));
    }

    private void Show(UpdateMapWeatherSignal weather)
    {
        var main = weather.TimeOfDay == TimeOfDay.Night
            ? settings.NightIconData.FirstOrDefault(entry => entry.MoonPhase == weather.MoonPhase)?.Icon
            : settings.TimeOfDayIconData.FirstOrDefault(entry => entry.TimeOfDay == weather.TimeOfDay)?.Icon;
        if (main is null)
            return;
        MainIconImage.Sprite = main;
        AddonIconImage.SetAndEnable(settings.WeatherIconData.FirstOrDefault(entry => entry.WeatherCode == weather.WeatherCode)?.Icon);
    }
}
