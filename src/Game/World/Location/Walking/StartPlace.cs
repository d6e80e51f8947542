using System.Globalization;
using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>
/// Determines the start position: the specified one, else the last one unless a new map file has no data there, else the one for new players:
/// that of a shared world, the centre of the map data, or a place where it is evening.
/// </summary>
public sealed class StartPlace(LocationSettings settings, IPersistentDataController data, IMapSource map, GameSession session)
{
    private const string Key = "LastPlace";

    /// <summary>Metres. If no street is closer, the position is used unchanged.</summary>
    private const float NearStreet = 150;

    /// <summary>Metres. An earlier version did not store the map file, so players this near to its middle are taken to have walked there.</summary>
    private const float Surroundings = 15_000;

    private Task<S2LatLng>? search;

    /// <summary>
    /// Identifies the last map file, also after an update of its data. Empty if there was none, null if an earlier version stored the position.
    /// </summary>
    private string? LastFile => data.GetString(Key)?.Split(',') is [_, _, var file] ? file : null;

    /// <summary>A start without the file does not forget it.</summary>
    private string MapFile => map.BusiestCell?.Id.ToString(CultureInfo.InvariantCulture) ?? LastFile ?? "";

    /// <summary>Returns null while the search is running. Call again in the next frame.</summary>
    public S2LatLng? TryGet()
    {
        search ??= Search();
        return search.IsCompleted ? search.Result : null;
    }

    /// <param name="now">Whether to save immediately, because the game is about to end.</param>
    public void Remember(S2LatLng place, bool now = false)
    {
        session.LastPlace = place;
        data.SaveKey(Key, FormattableString.Invariant($"{place.LatDegrees:R},{place.LngDegrees:R},{MapFile}"));
        data.SaveData(force: now);
    }

    /// <summary>Returns the stored last position, if there is one.</summary>
    public static S2LatLng? ReadLast(IPersistentDataController data) =>
        data.GetString(Key)?.Split(',') is [var lat, var lng, ..]
        && double.TryParse(lat, CultureInfo.InvariantCulture, out var latitude)
        && double.TryParse(lng, CultureInfo.InvariantCulture, out var longitude)
            ? S2LatLng.FromDegrees(latitude, longitude)
            : null;

    private Task<S2LatLng> Search()
    {
        // A start position from the command line is only used for the first session. Otherwise the player could never leave it.
        var told = session.Sessions == 0 ? settings.Start : null;
        // On the same map, the player went there. On another one, the position can be far from the data of this map.
        var isChosen = told is not null || session.Sessions > 0 || LastFile == MapFile;
        var isFromEarlierVersion = LastFile is null;
        var now = Host.Current.Clock.UtcNow;
        S2LatLng? known = (told ?? ReadLast(data) ?? session.LastPlace) is { IsValid: true } place ? place : null;
        return MapQuery.Find(
            "a place to begin",
            () => known is { } wanted && (isChosen || map.Covers(wanted) || isFromEarlierVersion && map.Middle?.DistanceTo(wanted) < Surroundings)
                ? MoveToStreet(wanted, isTold: told is not null)
                : settings.FirstStart is { } shared && map.Covers(shared) ? shared : map.Middle ?? EveningPlace.Find(map, now),
            otherwise: known ?? S2LatLng.FromDegrees(0, 0));
    }

    /// <summary>Specified positions are rarely exactly on a street, and stored ones can be inside a house of another map.</summary>
    private S2LatLng MoveToStreet(S2LatLng place, bool isTold)
    {
        var plane = new TangentPlane(place);
        var terrain = Terrain.Around(map, plane, place, NearStreet);
        var ground = terrain.At(default);
        return (ground == GroundType.Blocked || isTold && ground == GroundType.Open) && terrain.NearestStreet(default, NearStreet) is { } street
            ? plane.ToLatLng(street.X, street.Y)
            : place;
    }
}
