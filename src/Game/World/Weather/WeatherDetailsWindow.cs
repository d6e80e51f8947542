/*
 * Fills the window from the module's last conditions and then from each weather signal. Both go
 * through Show, which sets the title, the wheel, and the name and moment of the next phase;
 * CountDown formats the remaining time from these stored values and runs again on every time
 * event. LoadData attaches the two handlers, and CleanUp and OnDestroyed detach them.
 */
using static MorvaneWorld.Protocol.GetWeatherResponse;

namespace MorvaneWorld.World;

/// <summary>Shows the time of day, the weather and a countdown to the next light phase.</summary>
public sealed class WeatherDetailsWindow : AnimatedWindow<WeatherDetailsWindowData>
{
    private static readonly TimeSpan NextPhaseTimerLowerBreakpoint = TimeSpan.FromSeconds(60);
    private static readonly TimeSpan NextPhaseTimerUpperBreakpoint = TimeSpan.FromHours(24);

    [Inject] private ISyncedTimeSource time = null!;
    [Inject] private WeatherModule weather = null!;
    [Inject] private WeatherSettings settings = null!;
    private DateTimeOffset nextTimeOfDayDateTime;
    private string nextTimeOfDayText = "";

    public required WeatherWheel WeatherWheel { get; init; }

    public required Label Title { get; init; }

    public required Label NextDayPhaseTimer { get; init; }

    /// <summary>
    /// The wheel needs its icons before Show first calls SetWeather on it.
    /// </summary>
    protected override void OnInitialized() => WeatherWheel.Initialize(settings);

    protected override void LoadData(WeatherDetailsWindowData data)
    {
        SignalBus.Subscribe<UpdateMapWeatherSignal>(OnWeather);
        time.TimeUpdatedEvent += OnTime;
        // The signal reports only later updates, so the last known conditions fill the window at
        // once. Before the first response there are none, and the window waits for the signal.
        if (weather.CurrentWeatherConditions is { } now)
            Show(now.Code, now.TimeOfDay, now.MoonPhase, now.NextDayPhaseDateTime);
        base.LoadData(data);
    }

    protected override void CleanUp()
    {
        Unsubscribe();
        base.CleanUp();
    }

    protected override void OnDestroyed() => Unsubscribe();

    /// <summary>
    /// A handler left on the time source would keep this window reachable and go on updating its
    /// label.
    /// </summary>
    private void Unsubscribe()
    {
        time.TimeUpdatedEvent -= OnTime;
        SignalBus.Unsubscribe<UpdateMapWeatherSignal>(OnWeather);
    }

    private void OnWeather(UpdateMapWeatherSignal now) => Show(now.WeatherCode, now.TimeOfDay, now.MoonPhase, now.NextTimeOfDayDateTime);

    private void Show(WeatherCode code, TimeOfDay timeOfDay, MoonPhase moon, DateTimeOffset nextPhase)
    {
        nextTimeOfDayDateTime = nextPhase;
        var phase = NameOf(timeOfDay, moon) is { } name ? $"{name}{Texts.Translate("COMMON/WORD_SEPARATOR")} " : "";
        // A code without an entry adds nothing to the title.
        Title.Text = phase + string.Concat(settings.WeatherIconData
            .Where(entry => entry.WeatherCode == code).Select(entry => Texts.Translate(entry.TranslationKey)));
        WeatherWheel.SetWeather(timeOfDay, code, moon);
        // The moon matters only after Sunset, when the next phase is Night. If no name is found,
        // the earlier text stays.
        nextTimeOfDayText = NameOf(After(timeOfDay), moon) ?? nextTimeOfDayText;
        CountDown();
    }

    private void OnTime(object? sender, TimeUpdatedEventArgs now) => CountDown();

    private void CountDown()
    {
        var left = nextTimeOfDayDateTime - time.Now;
        // A moment 59 seconds away or already past counts as under a minute, 25 hours as over 24,
        // and 3 h 5 min 9 s gives 3:05:09.
        var text = left < NextPhaseTimerLowerBreakpoint ? $"<1{Texts.Translate("COMMON/MINUTES_ABBREVATION")}"
            : left > NextPhaseTimerUpperBreakpoint ? $">24{Texts.Translate("COMMON/HOURS_ABBREVATION")}"
            : $"{left.Hours}:{left.Minutes:00}:{left.Seconds:00}";
        NextDayPhaseTimer.Text =
            $"{LocalizationHelper.ReplaceTag(Texts.Translate("UI/WEATHER_INFO/BEGINS_IN"), 0, nextTimeOfDayText)} <b>{text}</b>";
    }

    /// <summary>At night the name of the moon phase is shown.</summary>
    private string? NameOf(TimeOfDay timeOfDay, MoonPhase moon)
    {
        var key = timeOfDay == TimeOfDay.Night
            ? settings.NightIconData.FirstOrDefault(entry => entry.MoonPhase == moon)?.TranslationKey
            : settings.TimeOfDayIconData.FirstOrDefault(entry => entry.TimeOfDay == timeOfDay)?.TranslationKey;
        return key is null ? null : Texts.Translate(key);
    }

    /// <summary>
    /// The cycle is Day, Sunset, Night, Sunrise and Day again; None also leads to Day.
    /// </summary>
    private static TimeOfDay After(TimeOfDay timeOfDay) => timeOfDay switch
    {
        TimeOfDay.Day => TimeOfDay.Sunset,
        TimeOfDay.Night => TimeOfDay.Sunrise,
        TimeOfDay.Sunset => TimeOfDay.Night,
        _ => TimeOfDay.Day,
    };
}
