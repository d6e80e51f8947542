using MorvaneWorld.Geo;
using MorvaneWorld.Server.Story;

namespace MorvaneWorld.Server.Map;

/// <summary>A herb that only one player sees, at a place of its own.</summary>
internal sealed record PrivateHerb(long Instance, string Place);

/// <summary>
/// Places the first quest giver and a herb in sight of a player whose prologue has just ended. Monsters appear there by the scroll that the
/// prologue gives.
/// </summary>
internal static class FirstSight
{
    /// <summary>Detail in the instance id of a private herb. That of all other herbs is 0.</summary>
    private const int PrivateHerbDetail = 1;

    /// <summary>Distance from the player to the herb in metres: near enough for a narrow window, and nearer than the summoned monsters.</summary>
    private static readonly (int Min, int Max) HerbDistance = (12, 26);

    public static void Prepare(RequestContext context, S2LatLng position)
    {
        context.Player.LastPosition = position;
        StoryRules.OfferNextQuest(context, position, longestWay: 0);
        if (PlaceHerb(context, position) is { } herb)
            context.Notifications.Add(herb);
    }

    /// <summary>Whether the player can gather a herb with this id.</summary>
    public static bool HasHerb(RequestContext context, InstanceId id) =>
        id.Detail == 0 || context.Player.Surroundings.FirstHerb?.Instance == id.ToNumber();

    /// <summary>The player's private herb, if it is in the cell.</summary>
    public static (Location Place, Placement<MapHerb> Herb)? HerbIn(RequestContext context, S2CellId cell)
    {
        if (context.Player.Surroundings.FirstHerb is not { } herb || InstanceId.From(herb.Instance) is not { } id || id.Cell != cell
            || StreetPlace.Find(herb.Place) is not { } position || context.World.Find(id) is not { } model)
            return null;
        var entity = context.World.HerbAt(cell, id.Place, context.Now);
        entity.InstanceId = herb.Instance;
        entity.SpawnTime = context.Player.Surroundings.Gathered.GetValueOrDefault(herb.Instance);
        return (MapRules.ToWire(model with { Id = herb.Place, Position = position }), new((byte)PlaceUse.Herb, herb.Place, entity));
    }

    private static GetLocationsByCellResponse? PlaceHerb(RequestContext context, S2LatLng position)
    {
        var taken = context.Player.Journal.Points.ConvertAll(point => point.Position);
        if (context.FreeSpotAround(position, HerbDistance, taken) is not { } spot)
            return null;
        var cell = S2CellId.FromLatLng(spot.Position).ParentForLevel(MapTile.Level);
        // It is of the kind that grows nearest.
        var places = context.World.PlacesIn(cell);
        var herbs = Enumerable.Range(0, places.Count).Where(place => World.UseOf(place) == PlaceUse.Herb).ToList();
        if (herbs.Count == 0)
            return null;
        var nearest = herbs.MinBy(place => places[place].Position.DistanceTo(spot.Position));
        context.Player.Surroundings.FirstHerb = new(new InstanceId(PlaceUse.Herb, cell, nearest, PrivateHerbDetail).ToNumber(), spot.Id);
        return HerbIn(context, cell) is var (place, herb)
            ? new()
            {
                Success = true,
                LocationMap = new Dictionary<ulong, IReadOnlyList<Location>> { [cell.Id] = [place] },
                HerbPlacements = [herb],
            }
            : null;
    }
}
