using System.Globalization;
using MorvaneWorld.Analytics;

namespace MorvaneWorld.GameplayAnalytics;

/// <summary>
/// Counts the gameplay events, their parameters and their size, if the server's configuration asks for it. Reports the totals at most
/// every half hour, inside one window per day. Times are local.
/// </summary>
public sealed class BenchmarkAnalyticsEventLogic(
    Clock clock, EventSender sender, IGameConfigData config, IPersistentDataController preferences, SignalBus signalBus) : IInitializable
{
    private static readonly TimeSpan ReportInterval = TimeSpan.FromMinutes(30);

    private BenchmarkAnalyticsEvent? lastBeforeStart;
    private bool isStarted;
    private int eventsCount;
    private int eventsSize;
    private int eventsParametersCount;
    private DateTime timeToSendEvent;

    /// <summary>The end of the day's window.</summary>
    private DateTime maxTimeToSendEvent;

    private DateTime Now => clock.UtcNow.LocalDateTime;

    public void Initialize()
    {
        signalBus.Subscribe<OnGameStarted>(Start);
        signalBus.Subscribe<BenchmarkAnalyticsEvent>(sent =>
        {
            if (isStarted)
                Count(sent);
            else
                lastBeforeStart = sent;
        });
    }

    private void Start()
    {
        if (!config.BenchmarkAnalyticsEventsActive)
            return;
        timeToSendEvent = Now + ReportInterval;
        if (preferences.GetString(SettingsProperty.BenchmarkAnalytics).Split('#') is { Length: 5 } stored)
        {
            eventsCount = Number(stored[0]);
            eventsSize = Number(stored[1]);
            eventsParametersCount = Number(stored[2]);
            timeToSendEvent = Date(stored[3]) ?? timeToSendEvent;
            maxTimeToSendEvent = Date(stored[4]) ?? default;
        }

        isStarted = true;
        if (lastBeforeStart is not null)
            Count(lastBeforeStart);
    }

    private void Count(BenchmarkAnalyticsEvent sent)
    {
        eventsCount++;
        eventsParametersCount += (sent.StringMap?.Count ?? 0) + (sent.LongMap?.Count ?? 0);
        eventsSize += sent.StringMap?.Sum(entry => entry.Key.Length + entry.Value.Length) ?? 0;
        eventsSize += sent.LongMap?.Sum(entry => entry.Key.Length + sizeof(long)) ?? 0;
        var now = Now;
        // Only the days of the month are compared, so the first installation waits until a 2nd if it starts on a 1st.
        if (maxTimeToSendEvent <= now && maxTimeToSendEvent.Day != now.Day)
            maxTimeToSendEvent = now.AddHours(config.BenchmarkAnalyticsEventsHoursDayActive);
        SaveBenchmarkAnalytics();
        if (now < timeToSendEvent || now > maxTimeToSendEvent)
            return;

        // Reset first, because the report itself is counted as the first event of the next period.
        var period = (eventsCount, eventsParametersCount, eventsSize, timeToSendEvent);
        eventsCount = 0;
        eventsParametersCount = 0;
        eventsSize = 0;
        timeToSendEvent = now + ReportInterval;
        try
        {
            sender.SendEvent(
                EventNames.BenchmarkAnalytics, CoreParameters.MorvaneId,
                ("events_count", period.eventsCount),
                ("events_parameters_count", period.eventsParametersCount),
                ("events_size", period.eventsSize));
        }
        catch
        {
            (eventsCount, eventsParametersCount, eventsSize, timeToSendEvent) = period;
            throw;
        }

        SaveBenchmarkAnalytics();
        preferences.SaveData(force: true);
    }

    private void SaveBenchmarkAnalytics() => preferences.SaveKey(
        SettingsProperty.BenchmarkAnalytics,
        string.Create(
            CultureInfo.InvariantCulture,
            $"{eventsCount}#{eventsSize}#{eventsParametersCount}#{timeToSendEvent.ToBinary()}#{maxTimeToSendEvent.ToBinary()}"));

    private static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private static DateTime? Date(string text)
    {
        try
        {
            return long.TryParse(text, CultureInfo.InvariantCulture, out var packed) ? DateTime.FromBinary(packed) : null;
        }
        catch (ArgumentException)
        {
            return null;
        }
    }
}
