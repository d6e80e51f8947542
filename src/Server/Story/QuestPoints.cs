using MorvaneWorld.Geo;
using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Requests;

namespace MorvaneWorld.Server.Story;

/// <summary>Places quest steps on the map. Every cell has quest givers, so that no player has to travel for a quest.</summary>
internal static class QuestPoints
{
    /// <summary>
    /// Place number in the instance ids of quest steps. No cell has this many places, so the ids do not collide with those of quest givers.
    /// </summary>
    private const int StepPlace = 63;

    /// <summary>In metres.</summary>
    private const int NearMin = 20, NearMax = 60;

    /// <summary>The quest giver at one of a cell's places. The client shows only those whose quest can begin.</summary>
    public static QuestNodeInstance? GiverAt(RequestContext context, S2CellId cell, int place)
    {
        var beginnings = context.Data.Story.Beginnings;
        // If there are more quests than places in a cell, neighbouring cells offer different ones.
        var shares = Math.Max(1, (beginnings.Count + World.QuestPlaces - 1) / World.QuestPlaces);
        var index = place - World.FirstQuestPlace + (int)(Dice.Mix(cell.Id) % (ulong)shares) * World.QuestPlaces;
        if (index >= beginnings.Count)
            return null;
        var id = new InstanceId(PlaceUse.Quest, cell, place, beginnings[index].Id);
        return ToWire(context, id.ToNumber(), beginnings[index], context.World.PlacesIn(cell)[place].Id);
    }

    /// <summary>Places a quest step on the map and replaces its previous position.</summary>
    /// <param name="isNear">Places the step close to the origin, ignoring the distances of its settings.</param>
    public static void Place(RequestContext context, int node, S2LatLng origin, bool isNear = false)
    {
        var step = context.Data.Tables.Quests.StepOf(node);
        var (min, max) = isNear ? (NearMin, NearMax) : (step.MinDistance, step.MaxDistance);
        var spot = (step.IsFixed ? context.World.FreeSpotAround(origin, min, max, context.Random) : null)
            ?? new StreetPlace(StreetPlace.IdOf(origin), origin, [Biome.Neutral]);
        var id = new InstanceId(PlaceUse.Quest, S2CellId.FromLatLng(spot.Position).ParentForLevel(MapTile.Level), StepPlace, node);
        var points = context.Player.Journal.Points;
        points.RemoveAll(point => point.Node == node);
        points.Add(new(
            id.ToNumber(),
            node,
            spot.Id,
            (float)spot.Position.LatDegrees,
            (float)spot.Position.LngDegrees,
            [.. spot.Biomes.Select(biome => (int)biome)],
            step.DisplayMode == PoiDisplayMode.Auto ? context.Now + step.DelaySeconds : 0,
            context.Now,
            (int)origin.DistanceTo(spot.Position)));
    }

    public static IReadOnlyList<QuestNodeInstance> Active(RequestContext context) =>
    [
        .. from point in context.Player.Journal.Points
           let node = context.Data.Story.Node(point.Node)
           where node is not null
           select ToWire(context, point.Instance, node, point.Place),
    ];

    /// <summary>Start times of automatic steps, by instance id.</summary>
    public static Dictionary<long, int> StartTimes(RequestContext context) =>
        context.Player.Journal.Points.Where(point => point.StartsAt > 0).ToDictionary(point => point.Instance, point => point.StartsAt);

    /// <summary>The positions of all active steps.</summary>
    public static IReadOnlyList<Location> Places(RequestContext context) =>
    [
        .. context.Player.Journal.Points.DistinctBy(point => point.Place)
            .Select(point =>
                new Location { PlaceId = point.Place, Latitude = point.Latitude, Longitude = point.Longitude, Biomes = point.Biomes }),
    ];

    private static QuestNodeInstance ToWire(RequestContext context, long instance, Container.QuestNode node, string place) => new()
    {
        InstanceId = instance,
        QuestNodeId = node.Id,
        PlaceId = place,
        SettingsPath = $"assets/_bundledassets/story/points/{node.Name}.asset",
        BehaviourGraphName = node.Name,
        DisplayMode = context.Data.Tables.Quests.StepOf(node.Id).DisplayMode,
    };
}
