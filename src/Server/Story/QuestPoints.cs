using MorvaneWorld.Geo;
using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Requests;

namespace MorvaneWorld.Server.Story;

/// <summary>Puts the steps of quests on the map. Every cell has its quest givers, so nobody has to travel for a story.</summary>
internal static class QuestPoints
{
    private const int FirstPlace = 1;
    private const int LastPlace = 3;

    /// <summary>The quest giver at one of a cell's places for them; the game shows those whose quest can begin.</summary>
    public static QuestNodeInstance? GiverAt(Turn turn, S2CellId cell, int place)
    {
        var beginnings = turn.Data.Story.Beginnings;
        var places = LastPlace - FirstPlace + 1;
        // Where there are more quests than places, neighbouring cells share them.
        var index = place - FirstPlace + (int)(Dice.Mix(cell.Id) % (ulong)Math.Max(1, (beginnings.Count + places - 1) / places)) * places;
        return index < beginnings.Count ? ToWire(turn, new InstanceId(PlaceUse.Quest, cell, place, beginnings[index].Id), beginnings[index]) : null;
    }

    /// <summary>A place for the next step, in the same cell but not where the player already is.</summary>
    public static QuestPoint Next(Turn turn, S2CellId cell, int notAt, int node)
    {
        var places = turn.World.PlacesIn(cell).Count;
        var free = Enumerable.Range(FirstPlace, LastPlace).Where(place => place != notAt && place < places).ToList();
        var place = free.Count > 0 ? free[turn.Random.Next(free.Count)] : 0;
        return new(new InstanceId(PlaceUse.Quest, cell, place, node).ToNumber(), node);
    }

    public static IReadOnlyList<QuestNodeInstance> Active(Turn turn) =>
        [.. Points(turn).Select(point => ToWire(turn, point.Id, point.Node))];

    /// <summary>The places of all active steps.</summary>
    public static IReadOnlyList<Location> Places(Turn turn) =>
        [.. Points(turn).Select(point => turn.World.Find(point.Id)).OfType<StreetPlace>().DistinctBy(place => place.Id).Select(MapRules.ToWire)];

    private static IEnumerable<(InstanceId Id, Container.QuestNode Node)> Points(Turn turn)
    {
        foreach (var point in turn.Player.Journal.Points)
            if (InstanceId.From(point.Instance) is { } id && turn.Data.Story.Node(point.Node) is { } node)
                yield return (id, node);
    }

    private static QuestNodeInstance ToWire(Turn turn, InstanceId id, Container.QuestNode node) => new()
    {
        InstanceId = id.ToNumber(),
        QuestNodeId = node.Id,
        PlaceId = turn.World.Find(id)?.Id ?? "",
        SettingsPath = $"assets/_bundledassets/story/points/{node.Name}.asset",
        BehaviourGraphName = node.Name,
        DisplayMode = PoiDisplayMode.Normal,
    };
}
