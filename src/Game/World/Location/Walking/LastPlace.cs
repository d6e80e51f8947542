using System.Globalization;
using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>The player's last position on a map file, stored in the preferences.</summary>
/// <param name="MapId">Empty without a file.</param>
public sealed record LastPlace(S2LatLng Place, string MapId)
{
    private const string Key = "LastPlace";
    private const int MaxPlaces = 10;

    /// <summary>The latest one first.</summary>
    public static IEnumerable<LastPlace> ReadAll(IPersistentDataController data)
    {
        foreach (var entry in (data.GetString(Key) ?? "").Split(';'))
        {
            if (entry.Split(',') is [var lat, var lng, var mapId, ..]
                && double.TryParse(lat, CultureInfo.InvariantCulture, out var latitude)
                && double.TryParse(lng, CultureInfo.InvariantCulture, out var longitude)
                && S2LatLng.FromDegrees(latitude, longitude) is { IsValid: true } place)
                yield return new(place, mapId);
        }
    }

    /// <summary>Replaces the last position on the same map file.</summary>
    public void Store(IPersistentDataController data)
    {
        var others = ReadAll(data).Where(last => last.MapId != MapId);
        data.SaveKey(Key, string.Concat(others.Prepend(this).Take(MaxPlaces).Select(last =>
            FormattableString.Invariant($"{last.Place.LatDegrees:R},{last.Place.LngDegrees:R},{last.MapId};"))));
    }
}
