/*
 * Passes on the latest place from MyCustomNative's event, which overwrites the one before, so
 * places arriving between two calls of Update are reduced to the last. Update does nothing while
 * stopped or before the first place; otherwise it raises HeadingUpdated first and LocationUpdated
 * second.
 */
using System.Collections;
using MorvaneWorld.Core;
using MorvaneWorld.Platform;

namespace MorvaneWorld.World;

/// <summary>Sends the last simulated position and the walker's heading to the game.</summary>
public sealed class SimulatedLocationProvider : ILocationProvider
{
    private readonly Walker walker;
    private LocationData? reading;

    public SimulatedLocationProvider(Walker walker, MyCustomNative native, ISyncedTimeSource time)
    {
        this.walker = walker;
        // The time stamp is that of arrival and stays the same when Update sends the reading
        // again.
        native.LocationUpdateEvent += place => reading = new(time.LinuxSeconds, place.LatDegrees, place.LngDegrees);
    }

    public event Action<LocationData>? LocationUpdated;

    public event Action<float>? HeadingUpdated;

    public bool IsStopped { get; private set; } = true;

    public void Start() => IsStopped = false;

    public void Stop() => IsStopped = true;

    public void GetInitialReading(Action<LocationData> onReading) => RoutineRunner.PlayRoutine(WaitForFirstReading(onReading));

    public void Update()
    {
        if (IsStopped || reading is not { } newest)
            return;
        HeadingUpdated?.Invoke(walker.Heading);
        LocationUpdated?.Invoke(newest);
    }

    private IEnumerator WaitForFirstReading(Action<LocationData> onReading)
    {
        // Null does not match the inner pattern either, so the reading has a value after the loop.
        while (reading is not { Place.IsValid: true })
            yield return null;
        onReading(reading.Value);
    }
}
