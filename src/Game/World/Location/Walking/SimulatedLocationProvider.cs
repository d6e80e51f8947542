using System.Collections;
using MorvaneWorld.Core;
using MorvaneWorld.Engine;
using MorvaneWorld.Platform;

namespace MorvaneWorld.World;

/// <summary>
/// Reads the walker's place as a phone would read its own: about once a second, more often on a fast way, and once more
/// when he stops. Finer steps would tell nothing and make every speed wrong.
/// </summary>
public sealed class SimulatedLocationProvider(
    Walker walker, LocationSettings settings, ISyncedTimeSource time, StartPlace start) : ILocationProvider
{
    private const double SecondsBetweenReadings = 1;
    private const double SmallestStep = 0.4;

    private LocationData reading;
    private double lastReadingTime;
    private bool hasReading;

    public event Action<LocationData>? LocationUpdated;

    public event Action<float>? HeadingUpdated;

    public bool IsStopped { get; private set; } = true;

    public void Start() => IsStopped = false;

    public void Stop() => IsStopped = true;

    public void GetInitialReading(Action<LocationData> onReading) => RoutineRunner.PlayRoutine(WaitForFirstReading(onReading));

    public void Update()
    {
        if (IsStopped || !walker.IsPlaced)
            return;
        HeadingUpdated?.Invoke(walker.Heading);
        if (IsDue())
            Read();
        LocationUpdated?.Invoke(reading);
    }

    private IEnumerator WaitForFirstReading(Action<LocationData> onReading)
    {
        while (!walker.IsPlaced)
            yield return null;
        Read();
        onReading(reading);
    }

    private bool IsDue()
    {
        if (!hasReading)
            return true;
        var moved = reading.Place.DistanceTo(walker.Place);
        var hasStopped = walker.ForwardPush == 0;
        return moved >= settings.UpdateDistance
            || moved >= SmallestStep && (hasStopped || Host.Current.Clock.RealTime - lastReadingTime >= SecondsBetweenReadings);
    }

    private void Read()
    {
        var place = walker.Place;
        reading = new(time.LinuxSeconds, place.LatDegrees, place.LngDegrees);
        (hasReading, lastReadingTime) = (true, Host.Current.Clock.RealTime);
        start.Remember(place);
    }
}
