/*
 * Compares the count of finished season tasks with the last reported one, which is kept in the
 * preferences, and fires a user property when it must change. The game's start triggers the first
 * comparison and task signals the later ones.
 */
using System.Globalization;
using MorvaneWorld.Analytics;
using MorvaneWorld.Contracts;
using MorvaneWorld.Player;

namespace MorvaneWorld.GameplayAnalytics;

/// <summary>Reports the number of completed season tasks as a user property. Resets it to 0 for a new season.</summary>
public sealed class TimedTasksStatusAnalyticsEventLogic(
    IFeaturesProvider features,
    SeasonContractsModule season,
    IPersistentDataController preferences,
    AnalyticsModule analytics,
    SignalBus signalBus) : IInitializable
{
    private const string PropertyName = "timed_tasks_status";
    /// <summary>
    /// Lower than any count, so the first update after unlocking reports even 0 tasks.
    /// </summary>
    private const int Locked = -1;

    private bool isStarted;

    private int Reported => preferences.GetInt(SettingsProperty.TimedTasksStatus);

    public void Initialize()
    {
        signalBus.Subscribe<OnGameStarted>(OnGameStarted);
        signalBus.Subscribe<TimedTasksStatusAnalyticsEvent>(Update);
    }

    private void OnGameStarted()
    {
        // Must be set before Update, which reports nothing until then.
        isStarted = true;
        if (features.IsUnlocked(FeatureType.TimedTasks))
            Update();
        else if (Reported != Locked)
            Report(Locked);
    }

    private void Update()
    {
        var done = season.SubContractProgresses.Count(task => task.IsDone);
        // After a reported 3, a count of 4 is sent, 2 is not, and 0 is taken as a new season.
        if (isStarted && (done > Reported || (done == 0 && Reported > 0)))
            Report(done);
    }

    private void Report(int count)
    {
        // Returning before the save leaves the old value stored, so a later update can still
        // report the change.
        if (!analytics.IsCollecting)
            return;
        preferences.SaveKey(SettingsProperty.TimedTasksStatus, count);
        preferences.SaveData(force: count == Locked);
        signalBus.SafeFire(new UserPropertyEvent(PropertyName, count.ToString(CultureInfo.InvariantCulture)));
        Log.Info($"Send {PropertyName} property user with value {count}");
    }
}
