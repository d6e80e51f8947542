using System.Globalization;
using MorvaneWorld.Analytics;
using MorvaneWorld.Core;
using MorvaneWorld.Data;
using MorvaneWorld.GlobalSignals;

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
    private int count;
    private int size;
    private int parameters;
    private DateTime nextReport;
    private DateTime windowEnd;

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
        nextReport = Now + ReportInterval;
        if (preferences.GetString(SettingsProperty.BenchmarkAnalytics).Split('#') is { Length: 5 } stored)
        {
            count = Number(stored[0]);
            size = Number(stored[1]);
            parameters = Number(stored[2]);
            nextReport = Date(stored[3]) ?? nextReport;
            windowEnd = Date(stored[4]) ?? default;
        }

        isStarted = true;
        if (lastBeforeStart is not null)
            Count(lastBeforeStart);
    }

    private void Count(BenchmarkAnalyticsEvent sent)
    {
        count++;
        parameters += (sent.StringMap?.Count ?? 0) + (sent.LongMap?.Count ?? 0);
        size += sent.StringMap?.Sum(entry => entry.Key.Length + entry.Value.Length) ?? 0;
        size += sent.LongMap?.Sum(entry => entry.Key.Length + sizeof(long)) ?? 0;
        var now = Now;
        // Only the days of the month are compared, so the first installation waits until a 2nd if it starts on a 1st.
        if (windowEnd <= now && windowEnd.Day != now.Day)
            windowEnd = now.AddHours(config.BenchmarkAnalyticsEventsHoursDayActive);
        SaveBenchmarkAnalytics();
        if (now < nextReport || now > windowEnd)
            return;

        // Reset first, because the report itself is counted as the first event of the next period.
        var period = (count, parameters, size, nextReport);
        count = 0;
        parameters = 0;
        size = 0;
        nextReport = now + ReportInterval;
        try
        {
            sender.SendEvent(
                EventNames.BenchmarkAnalytics, CoreParameters.MorvaneId,
                ("events_count", period.count), ("events_parameters_count", period.parameters), ("events_size", period.size));
        }
        catch
        {
            (count, parameters, size, nextReport) = period;
            throw;
        }

        SaveBenchmarkAnalytics();
        preferences.SaveData(force: true);
    }

    private void SaveBenchmarkAnalytics() => preferences.SaveKey(
        SettingsProperty.BenchmarkAnalytics,
        string.Create(CultureInfo.InvariantCulture, $"{count}#{size}#{parameters}#{nextReport.ToBinary()}#{windowEnd.ToBinary()}"));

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
