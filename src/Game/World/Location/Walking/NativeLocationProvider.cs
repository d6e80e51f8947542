/*
 * Keeps only the latest position from LocationUpdateEvent, stamped on arrival with the synced time
 * in seconds. Unless stopped, Update raises the heading and then that position, again on each call
 * even if nothing new came. GetInitialReading waits in a routine for the first valid position.
 */
using System.Collections;

namespace MorvaneWorld.World;

/// <summary>Provides the last position that <see cref="MyCustomNative"/> has reported, with the walker's heading.</summary>
public sealed class NativeLocationProvider : ILocationProvider
{
    private readonly Walker walker;
    private LocationData? reading;

    public NativeLocationProvider(Walker walker, MyCustomNative native, ISyncedTimeSource time)
    {
        this.walker = walker;
        native.LocationUpdateEvent += place => reading = new(time.LinuxSeconds, place.LatDegrees, place.LngDegrees);
    }

    public event Action<LocationData>? LocationUpdated;

    public event Action<float>? HeadingUpdated;

    public bool IsStopped { get; private set; } = true;

    public void Start() => IsStopped = false;

    public void Stop() => IsStopped = true;

    public void GetInitialReading(Action<LocationData> onReading) => RoutineRunner.PlayRoutine(WaitForFirstGpsReading(onReading));

    public void Update()
    {
        if (IsStopped || reading is not { } newest)
            return;
        HeadingUpdated?.Invoke(walker.Heading);
        LocationUpdated?.Invoke(newest);
    }

    private IEnumerator WaitForFirstGpsReading(Action<LocationData> onReading)
    {
        // Continues for null and for an invalid place alike. The event fills the reading even
        // while stopped, so this can finish before Start.
        while (reading is not { Place.IsValid: true })
            yield return null;
        onReading(reading.Value);
    }
}
