using System.Globalization;
using System.Text.Json;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.World;

/// <summary>A recorded track, oldest reading first, as stored in its file.</summary>
public sealed record GpsLocationHistory(List<LocationData> Records);

/// <summary>Developer tool: records the player's track for later playback.</summary>
public sealed class GpsDataTracking(ILocationProvider locationProvider, DataFolder folder, TimeProvider? clock = null)
{
    private readonly Queue<LocationData> records = new();

    public int DebugTrackingRecordsCount { get; init; } = 50_000;

    public void Initialize() => locationProvider.LocationUpdated += UpdateGpsData;

    public void UpdateGpsData(LocationData data)
    {
        records.Enqueue(data);
        if (records.Count > DebugTrackingRecordsCount)
            records.Dequeue();
    }

    /// <summary>Returns the path of the file, which is named by the current time (UTC).</summary>
    public string SaveGpsDataRecordsToFileAsJson()
    {
        var now = (clock ?? TimeProvider.System).GetUtcNow();
        var path = folder.File(now.ToString("HH-mm-ss_dd-MM-yyyy", CultureInfo.InvariantCulture) + ".json");
        SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(new GpsLocationHistory([.. records])));
        return path;
    }
}
