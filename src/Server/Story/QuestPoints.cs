using MorvaneWorld.Geo;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Server.Story;

/// <summary>Places quest steps on the map. Every cell has quest givers, so that no player has to travel for a quest.</summary>
internal static class QuestPoints
{
    /// <summary>
    /// Place number in the instance ids of quest steps. No cell has this many places, so the ids do not collide with those of quest givers.
    /// </summary>
    private const int StepPlace = 63;

    /// <summary>Distance from the player at which a quest goes on after it was moved, in metres.</summary>
    private static readonly (int Min, int Max) Near = (20, 60);

    /// <summary>Distance from the player at which they have a quest giver in sight, in metres.</summary>
    private static readonly (int Min, int Max) InSight = (24, 38);

    /// <summary>How far a step may leave the range of its distances to be in sight of a quest giver, in metres.</summary>
    private const int DetourToGiver = 40;

    /// <summary>The quest giver at one of a cell's places. The client shows only those whose quest can begin.</summary>
    public static QuestNodeInstance? GiverAt(RequestContext context, S2CellId cell, int place) =>
        BeginningAt(context, cell, place) is { } node
            ? ToWire(context, new InstanceId(PlaceUse.Quest, cell, place, node.Id).ToNumber(), node, context.World.PlacesIn(cell)[place].Id)
            : null;

    /// <summary>Places a quest step on the map and replaces its previous position.</summary>
    public static void Place(RequestContext context, int node, S2LatLng origin)
    {
        var step = context.Data.Tables.Quests.StepOf(node);
        Place(context, step, origin, SpotBesideGiver(context, step, origin) ?? SpotFor(context, step, origin, (step.MinDistance, step.MaxDistance)));
    }

    /// <summary>Like <see cref="Place(RequestContext, int, S2LatLng)"/>, but close to the origin, ignoring the distances of the step's settings.</summary>
    public static void PlaceNear(RequestContext context, int node, S2LatLng origin)
    {
        var step = context.Data.Tables.Quests.StepOf(node);
        Place(context, step, origin, SpotFor(context, step, origin, Near));
    }

    /// <summary>The first step of the quest that the player can begin next.</summary>
    public static Container.QuestNode? NextBeginning(RequestContext context) =>
        context.Data.Story.Beginnings.FirstOrDefault(node => context.Data.Story.CanBegin(node, context.Player.Journal));

    /// <summary>
    /// Places the person who gives the next quest in sight of the origin, for this player alone and until the quest has begun, unless one of
    /// them is within the tolerance already and can be reached without a long detour.
    /// </summary>
    /// <returns>Whether somebody was placed.</returns>
    public static bool PlaceNextGiver(RequestContext context, S2LatLng origin, double tolerance = 0)
    {
        tolerance = Math.Max(tolerance, InSight.Max);
        if (NextBeginning(context) is not { } next
            || GiversAround(context, next.QuestId, origin).Any(giver => IsNear(giver.Position))
            || context.Player.Journal.Points.Exists(point => point.Node == next.Id && IsNear(point.Position)))
            return false;
        var step = context.Data.Tables.Quests.StepOf(next.Id);
        Place(context, step, origin, SpotFor(context, step, origin, InSight));
        return true;

        // Somebody on the other bank of a river is not near, if the bridge is far away.
        bool IsNear(S2LatLng giver) => giver.DistanceTo(origin) <= tolerance && context.IsShortWalk(origin, giver);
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

    private static StreetPlace? SpotFor(RequestContext context, QuestStep step, S2LatLng origin, (int Min, int Max) distance) =>
        step.IsFixed ? context.FreeSpotAround(origin, distance) : null;

    /// <param name="spot">Null for the origin itself.</param>
    private static void Place(RequestContext context, QuestStep step, S2LatLng origin, StreetPlace? spot)
    {
        var node = step.QuestNodeId;
        spot ??= new StreetPlace(StreetPlace.IdOf(origin), origin, [Biome.Neutral]);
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

    /// <summary>The quest that begins at one of a cell's places, or null.</summary>
    private static Container.QuestNode? BeginningAt(RequestContext context, S2CellId cell, int place)
    {
        var beginnings = context.Data.Story.Beginnings;
        // If there are more quests than places in a cell, neighbouring cells offer different ones.
        var shares = Math.Max(1, (beginnings.Count + World.QuestPlaces - 1) / World.QuestPlaces);
        return beginnings.ElementAtOrDefault(place - World.FirstQuestPlace + (int)(Dice.Mix(cell.Id) % (ulong)shares) * World.QuestPlaces);
    }

    /// <summary>A free spot in sight of a quest giver, or null if none is at about the right distance from the origin.</summary>
    private static StreetPlace? SpotBesideGiver(RequestContext context, QuestStep step, S2LatLng origin)
    {
        if (step.BesideGiverOf == 0)
            return null;
        var givers = from giver in GiversAround(context, step.BesideGiverOf, origin)
                     let miss = Math.Abs(giver.Position.DistanceTo(origin) - (step.MinDistance + step.MaxDistance) / 2.0)
                     where miss <= DetourToGiver + (step.MaxDistance - step.MinDistance) / 2.0
                     orderby miss
                     select giver;
        foreach (var giver in givers)
        {
            if (context.FreeSpotAround(giver.Position, InSight) is { } spot
                && spot.Position.DistanceTo(giver.Position) <= InSight.Max && context.IsShortWalk(origin, spot.Position))
                return spot;
        }

        return null;
    }

    /// <summary>Where the client shows the people who give a quest, in the origin's cell and its neighbours.</summary>
    private static IEnumerable<StreetPlace> GiversAround(RequestContext context, int quest, S2LatLng origin)
    {
        var cells = new List<S2CellId> { S2CellId.FromLatLng(origin).ParentForLevel(MapTile.Level) };
        cells[0].GetAllNeighbors(MapTile.Level, cells);
        context.World.Prepare(cells, context.Now);
        // In the order of their instance ids.
        var givers = from cell in cells.OrderBy(cell => cell.Id)
                     from place in Enumerable.Range(World.FirstQuestPlace, World.QuestPlaces)
                     where BeginningAt(context, cell, place)?.QuestId == quest
                     let giver = context.World.PlacesIn(cell).ElementAtOrDefault(place)
                     where giver is not null
                     select giver;
        var all = givers.ToList();
        return all.Where((giver, index) =>
            !all.Take(index).Any(other => other.Position.DistanceTo(giver.Position) < QuestNodeInstance.GiverSpacing));
    }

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
