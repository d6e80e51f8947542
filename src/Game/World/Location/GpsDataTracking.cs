using System.Globalization;
using System.Text.Json;
using MorvaneWorld.Core;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.World;

/// <summary>A recorded walk, oldest reading first, as it lies in its file.</summary>
public sealed record GpsLocationHistory(List<LocationData> Records);

/// <summary>Records the player's way for developers, to be walked again later.</summary>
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

    /// <summary>Returns the file, which is named after the moment (UTC).</summary>
    public string SaveGpsDataRecordsToFileAsJson()
    {
        var now = (clock ?? TimeProvider.System).GetUtcNow();
        var path = folder.File(now.ToString("HH-mm-ss_dd-MM-yyyy", CultureInfo.InvariantCulture) + ".json");
        SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(new GpsLocationHistory([.. records])));
        return path;
    }
}
