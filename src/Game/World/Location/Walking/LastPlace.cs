using System.Globalization;
using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>The player's last position on a map file, stored in the preferences.</summary>
/// <param name="MapId">Empty without a file. Null if an earlier version stored the position.</param>
public sealed record LastPlace(S2LatLng Place, string? MapId)
{
    private const string Key = "LastPlace";
    private const int MaxPlaces = 10;

    /// <summary>Stored instead of the id of a map file where it is null.</summary>
    private const string UnknownMap = "?";

    /// <summary>The latest one first.</summary>
    public static IEnumerable<LastPlace> ReadAll(IPersistentDataController data)
    {
        var text = data.GetString(Key) ?? "";
        // Earlier versions stored a single position, and the map file, if at all, also where it was not used.
        var isFromEarlierVersion = !text.Contains(';', StringComparison.Ordinal);
        foreach (var entry in text.Split(';'))
        {
            if (entry.Split(',') is [var lat, var lng, .. var rest]
                && double.TryParse(lat, CultureInfo.InvariantCulture, out var latitude)
                && double.TryParse(lng, CultureInfo.InvariantCulture, out var longitude)
                && S2LatLng.FromDegrees(latitude, longitude) is { IsValid: true } place)
                yield return new(place, isFromEarlierVersion && rest is not [""] || rest is [UnknownMap, ..] ? null : rest.FirstOrDefault());
        }
    }

    /// <summary>Replaces the last position on the same map file.</summary>
    public void Store(IPersistentDataController data)
    {
        var others = ReadAll(data).Where(last => last.MapId != MapId);
        // If there were three fields, an earlier version would take the last one for the map file, and keep it on a journey without that.
        data.SaveKey(Key, string.Concat(others.Prepend(this).Take(MaxPlaces).Select(last =>
            FormattableString.Invariant($"{last.Place.LatDegrees:R},{last.Place.LngDegrees:R},{last.MapId ?? UnknownMap},;"))));
    }
}
