using System.Globalization;
using MorvaneWorld.Core;
using MorvaneWorld.Engine;
using MorvaneWorld.Geo;

namespace MorvaneWorld.World;

/// <summary>
/// Where the game begins: where it was told to, else where it ended last time, else in the middle of a real map, else
/// somewhere on earth where it is evening.
/// </summary>
public sealed class StartPlace(LocationSettings settings, IPersistentDataController data, IMapSource map, GameSession session)
{
    private const string Key = "LastPlace";

    private Task<S2LatLng>? search;

    /// <summary>None while it is still being looked for; ask again in the next frame.</summary>
    public S2LatLng? TryGet()
    {
        // What was said at the program's start holds for its first game only, or nobody could ever leave that place.
        var told = session.Sessions == 0 ? settings.Start : null;
        if (search == null && (told ?? ReadLast() ?? session.LastPlace ?? map.Middle) is { IsValid: true } known)
            return known;
        var now = Host.Current.Clock.UtcNow;
        search ??= Task.Run(() => EveningPlace.Find(map, now));
        return search.IsCompletedSuccessfully ? search.Result : search.IsFaulted ? S2LatLng.FromDegrees(0, 0) : null;
    }

    /// <param name="now">The game is about to end: write it at once.</param>
    public void Remember(S2LatLng place, bool now = false)
    {
        session.LastPlace = place;
        data.SaveKey(Key, FormattableString.Invariant($"{place.LatDegrees:R},{place.LngDegrees:R}"));
        data.SaveData(force: now);
    }

    private S2LatLng? ReadLast() =>
        data.GetString(Key)?.Split(',') is [var lat, var lng]
        && double.TryParse(lat, CultureInfo.InvariantCulture, out var latitude)
        && double.TryParse(lng, CultureInfo.InvariantCulture, out var longitude)
            ? S2LatLng.FromDegrees(latitude, longitude)
            : null;
}
