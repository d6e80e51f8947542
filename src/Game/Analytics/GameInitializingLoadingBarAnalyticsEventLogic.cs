/*
 * Sends one event for each new step of the loading bar while the start number is at most ten.
 * Initialize settles that number once per session, and OnProgress is subscribed only if a report
 * is due.
 */
namespace MorvaneWorld.Analytics;

/// <summary>Reports each step of the loading bar during the first starts of the program.</summary>
public sealed class GameInitializingLoadingBarAnalyticsEventLogic(
    Clock clock, GameSession session, IPersistentDataController preferences, SignalBus signalBus) : IInitializable
{
    public const string StartCountKey = "StartCount";

    private const int MaxSessionCount = 10;

    private string step = "";

    public void Initialize()
    {
        // Zero means that this session is not counted yet. A stored 0 gives 1 and a stored 9 gives
        // 10, the last start reported; a stored 10 or 11 gives 11.
        if (session.StartNumber == 0)
        {
            // Counting stops at the first number that needs no report.
            session.StartNumber = Math.Min(preferences.GetInt(StartCountKey), MaxSessionCount) + 1;
            preferences.SaveKey(StartCountKey, session.StartNumber);
        }

        if (session.StartNumber <= MaxSessionCount)
            signalBus.Subscribe<OnGameInitializing>(OnProgress);
    }

    private void OnProgress(OnGameInitializing progress)
    {
        // Progress within the same step is skipped, whatever its casing.
        if (string.IsNullOrEmpty(progress.SlugDisplayInfo) || progress.SlugDisplayInfo.Equals(step, StringComparison.OrdinalIgnoreCase))
            return;
        step = progress.SlugDisplayInfo.ToLowerInvariant();
        signalBus.SafeFire(new UniversalEvent(
            EventNames.GameInitializingLoadingBar,
            new Dictionary<string, string> { ["step"] = step },
            DoubleMap: new Dictionary<string, double>
            {
                ["time"] = clock.RealTime,
                ["percentage_complete"] = (float)progress.JobNumber / progress.JobsCount,
            },
            FireBaseOnly: true));
    }
}
