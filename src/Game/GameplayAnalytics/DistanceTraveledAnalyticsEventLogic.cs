using MorvaneWorld.Analytics;
using MorvaneWorld.Core;
using MorvaneWorld.Geo;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.World;

namespace MorvaneWorld.GameplayAnalytics;

/// <summary>Sums the metres walked, and reports them at the next start or after two minutes in the background.</summary>
public sealed class DistanceTraveledAnalyticsEventLogic(Clock clock, IPersistentDataController preferences, SignalBus signalBus)
    : IDistanceTraveledAnalyticsEventLogic, IInitializable
{
    private const int MetersBetweenSaves = 25;

    private static readonly TimeSpan AbsenceThatEndsASession = TimeSpan.FromMinutes(2);

    private EventSender sender = null!;
    private MovementSpeedAnalyzer speed = null!;
    private S2LatLng? previousLocation;
    private double meters;
    private int savedMeters;
    private bool isStarted;
    private DateTimeOffset sessionEnd;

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
        if (previous is not { } from || previousLocation is null || speed.SpeedOverLimit)
            return;
        var step = LocationUtils.LatLngDistance(from, location);
        // A desktop's position moves by centimetres per update, so small steps and fractions must add up.
        if (step < 1)
            previousLocation = from;
        else
            meters += step;
        if (meters - savedMeters >= MetersBetweenSaves)
            preferences.SaveKey(SettingsProperty.DistanceTraveled, savedMeters = (int)meters);
    }

    /// <summary>Injected later, because both need the location module, which needs this class.</summary>
    private void Construct(EventSender eventSender, MovementSpeedAnalyzer analyzer)
    {
        sender = eventSender;
        speed = analyzer;
    }

    private void OnFocus(bool hasFocus)
    {
        if (!isStarted)
            return;
        if (hasFocus && clock.UtcNow >= sessionEnd)
            SendEventAndReset();
        else
            sessionEnd = clock.UtcNow + AbsenceThatEndsASession;
    }

    private void SendEventAndReset()
    {
        var distance = meters > 0 ? (int)meters : preferences.GetInt(SettingsProperty.DistanceTraveled);
        if (distance < 1)
            return;
        meters = 0;
        savedMeters = 0;
        previousLocation = null;
        preferences.SaveKey(SettingsProperty.DistanceTraveled, 0);
        preferences.SaveData(force: true);
        sender.SendEvent(EventNames.DistanceTraveled, ("distance", distance));
    }
}
