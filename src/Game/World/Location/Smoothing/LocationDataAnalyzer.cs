using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>
/// Converts position readings into target points for the avatar. Changes while the device is at rest are ignored as noise, unless they are
/// as steady as in a vehicle.
/// </summary>
public sealed class LocationDataAnalyzer : ITickable
{
    private const int RecentDestinationDataBufferSize = 5;
    private const float MinGyroForceToAcceptGpsPoint = 0.005f;
    private const float TimeToFetchLateData = 0.5f;

    private readonly IMapModule mapModule;
    private readonly IGyroscopeSensor gyroscopeSensor;
    private readonly IdleDrivingDetector idleDrivingDetector;
    private readonly Vector3Buffer recentDestinations = new(RecentDestinationDataBufferSize);
    private bool hasEnoughDataInBuffer;
    private float timeLeftToDisableTrackingData;
    private LocationData? lastUniqueGpsDataReceived;

    public LocationDataAnalyzer(IMapModule mapModule, IGyroscopeSensor gyroscopeSensor)
    {
        this.mapModule = mapModule;
        this.gyroscopeSensor = gyroscopeSensor;
        mapModule.MapOriginChanged += OnMapOriginChanged;
        idleDrivingDetector = new IdleDrivingDetector(mapModule);
        idleDrivingDetector.StartedIdleDrive += OnIdleDriveDetected;
    }

    /// <summary>Raised when the avatar should be moved directly to its target instead of walking.</summary>
    public event Action? ForceImmediatePositionUpdate;

    public Vector3 AverageTargetPosition { get; private set; }

    public Vector3 MostRecentTargetPosition { get; private set; }

    /// <summary>Distance between the two newest readings; 0 if there are fewer.</summary>
    public float DistanceBetweenClosestToPlayerPoints { get; private set; }

    /// <summary>Number of readings required before the avatar moves.</summary>
    public int MinRecentDestinationDataBufferSize => 2;

    /// <summary>1 when exactly the required number is available.</summary>
    public float BufferFill => (float)recentDestinations.Count / MinRecentDestinationDataBufferSize;

    public void AddEntry(LocationData data)
    {
        idleDrivingDetector.AddEntry(data);
        if (!idleDrivingDetector.IsIdlyDriving
            && gyroscopeSensor.ForwardSpeed < MinGyroForceToAcceptGpsPoint && timeLeftToDisableTrackingData <= 0)
            return;
        if (lastUniqueGpsDataReceived is { } last && last.IsSamePlace(data))
            return;

        timeLeftToDisableTrackingData = TimeToFetchLateData;
        lastUniqueGpsDataReceived = data;
        recentDestinations.AddEntry(mapModule.MapsService!.FromLatLngToVector3(data.Place));
        if (recentDestinations.Count >= MinRecentDestinationDataBufferSize)
            PublishTargets();
    }

    public void Tick()
    {
        idleDrivingDetector.Tick();
        var entries = recentDestinations.Entries;
        DistanceBetweenClosestToPlayerPoints = entries.Count >= 2 ? Vector3.Distance(entries[^1], entries[^2]) : 0;
        timeLeftToDisableTrackingData -= Host.Current.Clock.FrameTime;
    }

    public void SetTargetPositionWithoutSmoothing(S2LatLng place) =>
        SetTargetPositionWithoutSmoothing(mapModule.MapsService!.FromLatLngToVector3(place));

    public void SetTargetPositionWithoutSmoothing(Vector3 position)
    {
        recentDestinations.Clear();
        idleDrivingDetector.Clear();
        AverageTargetPosition = MostRecentTargetPosition = position;
        ForceImmediatePositionUpdate?.Invoke();
    }

    /// <summary>Called when the avatar has reached its target. Returns false if there is no next target yet.</summary>
    public bool TryToMoveToTheNextPoint()
    {
        if (!hasEnoughDataInBuffer)
            return false;
        recentDestinations.Pop();
        if (recentDestinations.Empty)
            return hasEnoughDataInBuffer = false;
        PublishTargets();
        return true;
    }

    private void PublishTargets()
    {
        MostRecentTargetPosition = recentDestinations.Last;
        AverageTargetPosition = recentDestinations.Entries.Average();
        hasEnoughDataInBuffer = true;
    }

    private void OnIdleDriveDetected()
    {
        if (!recentDestinations.Empty)
            return;
        timeLeftToDisableTrackingData = TimeToFetchLateData;
        lastUniqueGpsDataReceived = idleDrivingDetector.LastUniqueGpsDataReceived;
        foreach (var entry in idleDrivingDetector.Entries)
            recentDestinations.AddEntry(entry.Position);
    }

    private void OnMapOriginChanged(Vector3 shift)
    {
        recentDestinations.OffsetEntries(shift);
        AverageTargetPosition += shift;
        MostRecentTargetPosition += shift;

        // These readings can become targets later. Without the offset they would send the avatar back across the old origin.
        idleDrivingDetector.Offset(shift);
    }
}
