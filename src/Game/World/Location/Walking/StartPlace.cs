using System.Globalization;
using MorvaneWorld.Core;
using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>
/// Where the game begins: where it was told to, else where it ended last time, else in the middle of a real map, else
/// somewhere on earth where it is evening.
/// </summary>
public sealed class StartPlace(LocationSettings settings, IPersistentDataController data, IMapSource map, GameSession session)
{
    private const string Key = "LastPlace";

    /// <summary>Metres. Farther from any street, the player has meant the open land.</summary>
    private const float NearStreet = 150;

    private Task<S2LatLng>? search;

    /// <summary>None while it is still being looked for; ask again in the next frame.</summary>
    public S2LatLng? TryGet()
    {
        search ??= Search();
        return search.IsCompleted ? search.Result : null;
    }

    /// <param name="now">The game is about to end: write it at once.</param>
    public void Remember(S2LatLng place, bool now = false)
    {
        session.LastPlace = place;
        data.SaveKey(Key, FormattableString.Invariant($"{place.LatDegrees:R},{place.LngDegrees:R}"));
        data.SaveData(force: now);
    }

    private Task<S2LatLng> Search()
    {
        // What was said at the program's start holds for its first game only, or nobody could ever leave that place.
        var told = session.Sessions == 0 ? settings.Start : null;
        // The last place of an earlier run may be far from the extract that this run was started with.
        var isChosen = told is not null || session.Sessions > 0;
        var now = Host.Current.Clock.UtcNow;
        S2LatLng? known = (told ?? ReadLast(data) ?? session.LastPlace) is { IsValid: true } place ? place : null;
        return MapReading.Find(
            "a place to begin",
            () => known is { } wanted && (isChosen || map.Covers(wanted))
                ? Settle(wanted, isTold: told is not null)
                : map.Middle ?? EveningPlace.Find(map, now),
            otherwise: known ?? S2LatLng.FromDegrees(0, 0));
    }

    /// <summary>A place that was typed is seldom exactly on a street; one that was walked to may lie in a house of another map.</summary>
    private S2LatLng Settle(S2LatLng place, bool isTold)
    {
        var plane = new TangentPlane(place);
        var terrain = Terrain.Around(map, plane, place, NearStreet);
        var footing = terrain.At(default);
        return (footing == Footing.Blocked || isTold && footing == Footing.Open) && terrain.NearestStreet(default, NearStreet) is { } street
            ? plane.ToLatLng(street.X, street.Y)
            : place;
    }

    /// <summary>Where the last game ended, if that is stored.</summary>
    public static S2LatLng? ReadLast(IPersistentDataController data) =>
        data.GetString(Key)?.Split(',') is [var lat, var lng]
        && double.TryParse(lat, CultureInfo.InvariantCulture, out var latitude)
        && double.TryParse(lng, CultureInfo.InvariantCulture, out var longitude)
            ? S2LatLng.FromDegrees(latitude, longitude)
            : null;
}
