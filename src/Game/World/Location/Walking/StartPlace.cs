using System.Globalization;
using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>
/// Determines the start position: the specified one, else the last one on this map, else the one for new players: that of a shared world, the
/// centre of the map data, or a place where it is evening.
/// </summary>
public sealed class StartPlace(LocationSettings settings, IPersistentDataController data, IMapSource map, GameSession session)
{
    /// <summary>Metres. If no street is closer, the position is used unchanged.</summary>
    private const float NearStreet = 150;

    /// <summary>Metres. A map file with data this near continues the game of another one. Forests and fields have gaps.</summary>
    private const double NearData = 2000;

    /// <summary>Metres. Nobody walks further away from the data of a map file.</summary>
    private const double Surroundings = 15_000;

    private Task<S2LatLng>? search;

    /// <summary>Identifies the map file, also after an update of its data or if it was moved. Empty without a file.</summary>
    private string mapId = "";

    /// <summary>The id of the map file that the player is on, or that they have left on foot.</summary>
    private string homeMap = "";

    /// <summary>Where the player was when <see cref="homeMap"/> was determined.</summary>
    private S2LatLng? checkedPlace;

    /// <summary>Returns null while the search is running. Call again in the next frame.</summary>
    public S2LatLng? TryGet()
    {
        search ??= Search();
        return search.IsCompleted ? search.Result : null;
    }

    /// <summary>Stores a position for each map file, so that a journey without the file does not replace the one at home.</summary>
    /// <param name="now">Whether to save immediately, because the game is about to end.</param>
    public void Remember(S2LatLng place, bool now = false)
    {
        // In a shared world, the map is on the network, for which this must not wait.
        if (settings.FirstStart is null && place.DistanceTo(checkedPlace ??= place) > Surroundings)
        {
            homeMap = HasOwnDataNear(place) ? mapId : "";
            checkedPlace = place;
        }

        session.LastPlace = place;
        new LastPlace(place, homeMap).Store(data);
        data.SaveData(force: now);
    }

    private Task<S2LatLng> Search()
    {
        // A start position from the command line is only used for the first session. Otherwise the player could never leave it.
        var told = session.Sessions == 0 && settings.Start is { IsValid: true } start ? settings.Start : null;
        List<LastPlace> places = [.. LastPlace.ReadAll(data)];
        var now = Host.Current.Clock.UtcNow;
        var known = told ?? places.FirstOrDefault()?.Place ?? settings.FirstStart;
        return MapQuery.Find("a place to begin", () => Find(told, places, now), otherwise: known ?? default);
    }

    private S2LatLng Find(S2LatLng? told, List<LastPlace> places, DateTimeOffset now)
    {
        mapId = FindMapId(places);
        // The first position on a map file is at home, even if that is a little beyond its data. Later ones there are visits.
        var last = told is { } wanted ? new(wanted, FindLast(places) is null ? mapId : "")
            : session.LastPlace is { } current ? new(current, places.FirstOrDefault()?.MapId ?? "")
            : FindLast(places);
        homeMap = last is null || HasOwnDataNear(last.Place) ? mapId : last.MapId;
        return last is not null ? MoveToStreet(last.Place, isTold: told is not null)
            : settings.FirstStart ?? map.FindMiddle() ?? EveningPlace.Find(map, now);
    }

    /// <summary>The files of a country and of its capital can have the same busiest cell. Each still needs its own position.</summary>
    private string FindMapId(List<LastPlace> places)
    {
        var id = map.BusiestCell?.Id.ToString(CultureInfo.InvariantCulture) ?? "";
        while (id.Length > 0 && places.Exists(last => last.MapId == id && !map.HasDataWithin(Surroundings, last.Place)))
            id += "*";
        return id;
    }

    /// <summary>
    /// With a map file, positions that were reached without it only count near its data. Without one, only those count: players who try real streets
    /// come back to their town, and those of a shared world still meet when it goes back to the generated one, where new ones begin.
    /// </summary>
    private LastPlace? FindLast(List<LastPlace> places)
    {
        if (map.BusiestCell is null)
            return places.Find(last => last.MapId.Length == 0);
        var home = places.Find(last => last.MapId == mapId);
        return places.Find(last => last == home
            || HasOwnDataNear(last.Place) && !(home?.Place.DistanceTo(last.Place) > Surroundings));
    }

    private bool HasOwnDataNear(S2LatLng place) => map.BusiestCell is not null && map.HasDataWithin(NearData, place);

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
