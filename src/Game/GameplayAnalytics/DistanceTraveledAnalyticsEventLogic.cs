/*
 * Adds up the distance between successive locations and sends the total as one event per session.
 * OnLocationUpdated does the adding and saves progress, OnFocus decides whether an absence ended
 * the session, and SendEventAndReset reports and clears. The first start reports what the previous
 * run had saved, because nothing has been walked yet.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Geo;
using MorvaneWorld.World;

namespace MorvaneWorld.GameplayAnalytics;

/// <summary>Sums the metres walked, and reports them at the next start or after two minutes in the background.</summary>
public sealed class DistanceTraveledAnalyticsEventLogic(
    Clock clock, IPersistentDataController preferences, EventSender sender, Lazy<MovementSpeedAnalyzer> speed, SignalBus signalBus)
    : IDistanceTraveledAnalyticsEventLogic, IInitializable
{
    private const int MetersBetweenSaves = 25;

    private static readonly TimeSpan AbsenceThatEndsASession = TimeSpan.FromMinutes(2);

    /// <summary>
    /// While this is null, the next location only becomes a starting point and adds nothing.
    /// </summary>
    private S2LatLng? previousLocation;
    private double metersTraveled;
    private int savedMeters;
    private bool isStarted;

    /// <summary>A return to the game after this time begins a new session.</summary>
    private DateTimeOffset timeToResetOnLostFocus;

    public void Initialize()
    {
        signalBus.Subscribe<OnGameStarted>(() =>
        {
            if (!isStarted)
                SendEventAndReset();
            isStarted = true;
        });
        signalBus.Subscribe<ApplicationFocus>(focus => OnFocus(focus.Value));
    }

    public void OnLocationUpdated(S2LatLng location)
    {
        var previous = previousLocation;
        previousLocation = isStarted && sender.IsCollecting ? location : null;
        // The starting point has already moved on, so a stretch above the speed limit is dropped
        // and not added to the next step.
        if (previous is not { } from || previousLocation is null || speed.Value.SpeedOverLimit)
            return;
        // With steps of 0.4 m in a line, the starting point stays until the third measures 1.2 m,
        // which is added whole.
        var step = LocationUtils.LatLngDistance(from, location);
        // A desktop's position moves by centimetres per update, so small steps and fractions must add up.
        if (step < 1)
            previousLocation = from;
        else
            metersTraveled += step;
        // A total of 25.3 saves 25, and the next save comes at 50.
        if (metersTraveled - savedMeters >= MetersBetweenSaves)
            preferences.SaveKey(SettingsProperty.DistanceTraveled, savedMeters = (int)metersTraveled);
    }

    private void OnFocus(bool hasFocus)
    {
        if (!isStarted)
            return;
        if (hasFocus && clock.UtcNow >= timeToResetOnLostFocus)
            SendEventAndReset();
        else
            timeToResetOnLostFocus = clock.UtcNow + AbsenceThatEndsASession;
    }

    private void SendEventAndReset()
    {
        var distance = metersTraveled > 0 ? (int)metersTraveled : preferences.GetInt(SettingsProperty.DistanceTraveled);
        if (distance < 1)
            return;
        // Cleared and saved before sending, so an exception from the sender can't cause the same
        // metres to be reported twice.
        metersTraveled = 0;
        savedMeters = 0;
        previousLocation = null;
        preferences.SaveKey(SettingsProperty.DistanceTraveled, 0);
        preferences.SaveData(force: true);
        sender.SendEvent(EventNames.DistanceTraveled, ("distance", distance));
    }
}
