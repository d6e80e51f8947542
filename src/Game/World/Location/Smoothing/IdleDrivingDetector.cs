/*
 * Keeps a short window of position readings and checks every half second whether they lie far
 * enough apart to mean a vehicle. LocationDataAnalyzer passes readings to AddEntry, calls Tick,
 * and may take over Entries as targets when StartedIdleDrive is raised. Positions are relative to
 * the map origin, so Offset must follow each shift of it.
 */
namespace MorvaneWorld.World;

/// <summary>A position reading in world coordinates.</summary>
public readonly record struct GameWorldLocationData(Vector3 Position, long TimeStamp);

/// <summary>Detects readings that move steadily while the device does not: the player is in a vehicle.</summary>
public sealed class IdleDrivingDetector(IMapModule mapModule)
{
    private const float PointsRefreshRate = 0.5f;
    private const int MaxPointsCountInBuffer = 5;
    private const float SamplePointsLifetime = 1;
    private const float DistanceBetweenPointsToDetectMovement = 3.5f;

    private readonly List<GameWorldLocationData> entries = new(MaxPointsCountInBuffer + 1);
    private float timeToCheck;

    public event Action? StartedIdleDrive;

    public bool IsIdlyDriving { get; private set; }

    /// <summary>At most five entries, oldest first.</summary>
    public IReadOnlyList<GameWorldLocationData> Entries => entries;

    public LocationData? LastUniqueGpsDataReceived { get; private set; }

    public void AddEntry(LocationData data)
    {
        // Clear does not reset this reading, so a repeat of the same place is skipped even after
        // it.
        if (LastUniqueGpsDataReceived is { } last && last.IsSamePlace(data))
            return;
        entries.Add(new(mapModule.MapsService!.FromLatLngToVector3(data.Place), data.TimeStamp));
        LastUniqueGpsDataReceived = data;
        if (entries.Count > MaxPointsCountInBuffer)
            entries.RemoveAt(0);
    }

    public void Tick()
    {
        if (entries.Count < 3)
        {
            // Too few readings end an idle drive, also after Clear or the trimming below. The
            // timer restarts, so the first check comes half a second after the third reading.
            IsIdlyDriving = false;
            timeToCheck = PointsRefreshRate;
            return;
        }

        timeToCheck -= Host.Current.Clock.FrameTime;
        if (timeToCheck > 0)
            return;
        // Must come before the trimming, because the event's subscriber copies Entries and would
        // otherwise miss the older ones.
        SetIdleDrive(HasMovedSteadily());
        var newest = entries[^1].TimeStamp;
        // With the stamps 10, 11 and 12, only 10 is removed, since 2 > 1.
        entries.RemoveAll(entry => newest - entry.TimeStamp > SamplePointsLifetime);
        timeToCheck = PointsRefreshRate;
    }

    public void SetIdleDrive(bool isDriving)
    {
        // Raised only on the change from false to true, while IsIdlyDriving is still false.
        if (isDriving && !IsIdlyDriving)
            StartedIdleDrive?.Invoke();
        IsIdlyDriving = isDriving;
    }

    public void Clear() => entries.Clear();

    public void Offset(Vector3 shift)
    {
        for (var i = 0; i < entries.Count; i++)
            entries[i] = entries[i] with { Position = entries[i].Position + shift };
    }

    /// <summary>The newest reading is ignored, because it may not be final.</summary>
    private bool HasMovedSteadily()
    {
        // Five entries give three pairs, three give one. A single gap below 3.5 is enough for
        // false.
        for (var i = 0; i <= entries.Count - 3; i++)
        {
            if (Vector3.Distance(entries[i].Position, entries[i + 1].Position) < DistanceBetweenPointsToDetectMovement)
                return false;
        }

        return true;
    }
}
