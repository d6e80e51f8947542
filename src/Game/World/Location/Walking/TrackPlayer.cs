using System.Text.Json;
using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>Plays back a recorded track at its original speed.</summary>
public sealed class TrackPlayer(GpsLocationHistory track)
{
    private double elapsed;
    private int next;

    public S2LatLng Start => track.Records[0].Place;

    /// <summary>Returns null and logs an error when the file cannot be read or contains no track.</summary>
    public static TrackPlayer? Open(string path)
    {
        try
        {
            var track = JsonSerializer.Deserialize<GpsLocationHistory>(File.ReadAllBytes(path));
            if (track?.Records?.Any(r => r.Place.IsValid) == true)
                return new(new([.. track.Records.Where(r => r.Place.IsValid)]));
            Log.Warning($"The track in {path} contains no valid coordinates.");
        }
        catch (Exception exception) when (exception is IOException or JsonException or UnauthorizedAccessException)
        {
            Log.Warning($"The track in {path} cannot be read: {exception.Message}");
        }

        return null;
    }

    /// <summary>Advances the playback by this many seconds. Returns null when it has ended.</summary>
    public S2LatLng? Advance(float seconds)
    {
        if (next >= track.Records.Count)
            return null;
        elapsed += seconds;

        // Time stamps are whole seconds; positions between them are interpolated.
        var begin = track.Records[0].TimeStamp;
        while (next + 1 < track.Records.Count && track.Records[next + 1].TimeStamp - begin <= elapsed)
            next++;
        var from = track.Records[next];
        if (next + 1 >= track.Records.Count)
        {
            next++;
            return from.Place;
        }

        var to = track.Records[next + 1];
        var share = (elapsed - (from.TimeStamp - begin)) / (to.TimeStamp - from.TimeStamp);
        var plane = new TangentPlane(from.Place);
        var (east, north) = plane.FromLatLng(to.Place);
        return plane.ToLatLng(east * share, north * share);
    }
}
