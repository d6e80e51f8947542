using MorvaneWorld.Geo;
using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.StaticData;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Requests;

namespace MorvaneWorld.Server.Story;

/// <summary>Puts the steps of quests on the map. Every cell has its quest givers, so nobody has to travel for a story.</summary>
internal static class QuestPoints
{
    /// <summary>The quest giver at one of a cell's places for them; the game shows those whose quest can begin.</summary>
    public static QuestNodeInstance? GiverAt(Turn turn, S2CellId cell, int place)
    {
        var beginnings = turn.Data.Story.Beginnings;
        // Where there are more quests than places, neighbouring cells share them.
        var shares = Math.Max(1, (beginnings.Count + World.QuestPlaces - 1) / World.QuestPlaces);
        var index = place - World.FirstQuestPlace + (int)(Dice.Mix(cell.Id) % (ulong)shares) * World.QuestPlaces;
        return index < beginnings.Count
            ? ToWire(new InstanceId(PlaceUse.Quest, cell, place, beginnings[index].Id).ToNumber(), beginnings[index], turn.World.PlacesIn(cell)[place].Id)
            : null;
    }

    /// <summary>A place for the next step, in the same cell but not where the player already is.</summary>
    public static QuestPoint Next(Turn turn, S2CellId cell, int notAt, int node)
    {
        var free = Enumerable.Range(World.FirstQuestPlace, World.QuestPlaces).Where(place => place != notAt).ToList();
        var id = new InstanceId(PlaceUse.Quest, cell, free[turn.Random.Next(free.Count)], node);
        var place = turn.World.Find(id) ?? turn.World.PlacesIn(cell)[0];
        return new(
            id.ToNumber(), node, place.Id, (float)place.Position.LatDegrees, (float)place.Position.LngDegrees, [.. place.Biomes.Select(biome => (int)biome)]);
    }

    public static IReadOnlyList<QuestNodeInstance> Active(Turn turn) =>
        [.. turn.Player.Journal.Points.Select(point => turn.Data.Story.Node(point.Node) is { } node ? ToWire(point.Instance, node, point.Place) : null).OfType<QuestNodeInstance>()];

    /// <summary>The places of all active steps.</summary>
    public static IReadOnlyList<Location> Places(Turn turn) =>
    [
        .. turn.Player.Journal.Points.DistinctBy(point => point.Place)
            .Select(point => new Location { PlaceId = point.Place, Latitude = point.Latitude, Longitude = point.Longitude, Biomes = point.Biomes }),
    ];

    private static QuestNodeInstance ToWire(long instance, Container.QuestNode node, string place) => new()
    {
        InstanceId = instance,
        QuestNodeId = node.Id,
        PlaceId = place,
        SettingsPath = $"assets/_bundledassets/story/points/{node.Name}.asset",
        BehaviourGraphName = node.Name,
        DisplayMode = PoiDisplayMode.Normal,
    };
}
