using MorvaneWorld.Geo;
using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Story;

namespace MorvaneWorld.Server.Map;

/// <summary>What stands around the player: places, monsters, herbs, nests and quest givers.</summary>
internal static class MapRules
{
    /// <summary>Nobody sees farther at once.</summary>
    public const int MostCells = 25;

    public const int MostPlaces = 500;

    public static void AddTo(MethodTable methods)
    {
        methods.Do<LoadCellsRequest>(LoadCells);
        methods.Do<GetLocationsByCellRequest>(Places);
        methods.Tell<GetMonsterInstancesRequest>(Refill);
        methods.Tell<GetKilledMonsterInstancesRequest>((turn, _) => Killed(turn));
        methods.Tell<GetWeatherRequest>(TellWeather);
        methods.Do<SpawnMonsterRequest>(Spawn);
        methods.Do<DistanceTraveledRequest>(Walk);
    }

    public static GetKilledMonsterInstancesResponse Killed(Turn turn) => new()
    {
        KilledMonsterInstances = [.. turn.Player.Surroundings.Killed.Where(monster => monster.Value > turn.Now).Select(monster => monster.Key)],
    };

    public static DistanceTraveledResponse Distance(Turn turn) => new(true, turn.Player.Character.Distance);

    private static GetWeatherResponse TellWeather(Turn turn, GetWeatherRequest request)
    {
        turn.Player.Whereabouts.LastPosition = S2LatLng.FromDegrees(request.Latitude, request.Longitude);
        return new() { Code = Weather.At(turn, request.Latitude, request.Longitude) };
    }

    private static LoadCellsResponse LoadCells(Turn turn, LoadCellsRequest request)
    {
        // The game names the neighbours first and the player's own cell last.
        if (request.CellIds.Count > 0)
            turn.Player.Whereabouts.MoveTo(new S2CellId(request.CellIds[^1]));
        return new(true);
    }

    private static GetLocationsByCellResponse? Places(Turn turn, GetLocationsByCellRequest request)
    {
        if (request.CellIds.Count > MostCells || !request.CellIds.All(World.IsMapCell))
            return null;
        var cells = request.CellIds.Distinct().Select(id => new S2CellId(id)).ToList();
        turn.Player.Whereabouts.InferFromNewCells(cells);
        var monsters = new List<Placement<MapMonster>>();
        var herbs = new List<Placement<MapHerb>>();
        var quests = new List<Placement<QuestNodeInstance>>();
        var nests = new List<Placement<Nest>>();
        foreach (var cell in cells)
        {
            var places = turn.World.PlacesIn(cell);
            for (var i = 0; i < places.Count; i++)
                switch (World.UseOf(i))
                {
                    case PlaceUse.Monster when MonsterAt(turn, cell, i) is { } monster:
                        monsters.Add(new((byte)PlaceUse.Monster, places[i].Id, monster));
                        break;
                    case PlaceUse.Herb:
                        herbs.Add(new((byte)PlaceUse.Herb, places[i].Id, HerbAt(turn, cell, i)));
                        break;
                    case PlaceUse.Nest:
                        nests.Add(new((byte)PlaceUse.Nest, places[i].Id, Fight.Nests.At(turn, cell, i)));
                        break;
                    case PlaceUse.Quest when QuestPoints.GiverAt(turn, cell, i) is { } giver:
                        quests.Add(new((byte)PlaceUse.Quest, places[i].Id, giver));
                        break;
                }
        }

        return new()
        {
            Success = true,
            LocationMap = cells.ToDictionary(cell => cell.Id, IReadOnlyList<Location> (cell) => [.. turn.World.PlacesIn(cell).Select(ToWire)]),
            MonsterPlacements = monsters,
            HerbPlacements = herbs,
            QuestNodeInstancePlacements = quests,
            NestPlacements = nests,
        };
    }

    public static Location ToWire(StreetPlace place) => new()
    {
        PlaceId = place.Id,
        Latitude = (float)place.Position.LatDegrees,
        Longitude = (float)place.Position.LngDegrees,
        Biomes = [.. place.Biomes.Select(biome => (int)biome)],
    };

    /// <summary>Nothing where the player has killed the one that stands there.</summary>
    private static MapMonster? MonsterAt(Turn turn, S2CellId cell, int place)
    {
        var monster = turn.World.MonsterAt(cell, place, turn.Now);
        return turn.Player.Surroundings.Killed.ContainsKey(monster.InstanceId) ? null : monster;
    }

    private static MapHerb HerbAt(Turn turn, S2CellId cell, int place)
    {
        var herb = turn.World.HerbAt(cell, place, turn.Now);
        herb.SpawnTime = turn.Player.Surroundings.Gathered.GetValueOrDefault(herb.InstanceId);
        return herb;
    }

    /// <summary>The monsters that stand now at places whose earlier ones have gone.</summary>
    private static GetMonsterInstancesResponse Refill(Turn turn, GetMonsterInstancesRequest request)
    {
        var monsters = new List<Placement<MapMonster>>();
        foreach (var id in request.PlaceIdList.Take(MostPlaces))
        {
            if (StreetPlace.Find(id) is not { } position)
                continue;
            var cell = S2CellId.FromLatLng(position).ParentForLevel(MapTile.Level);
            if (!turn.Player.Whereabouts.IsInSight(cell))
                continue;
            var places = turn.World.PlacesIn(cell);
            for (var i = 0; i < places.Count; i++)
                if (places[i].Id == id && World.UseOf(i) == PlaceUse.Monster && MonsterAt(turn, cell, i) is { } monster)
                    monsters.Add(new((byte)PlaceUse.Monster, id, monster));
        }

        return new() { ErrorCode = ErrorCode.NO_ERROR, MonsterInstanceList = monsters };
    }

    private static SpawnMonsterResponse? Spawn(Turn turn, SpawnMonsterRequest request)
    {
        if (!turn.Data.IsDeveloper || turn.Data.Monster(request.Type) is null || request.Ttl < 1)
            return null;
        var id = turn.Random.NextInt64(1, long.MaxValue);
        turn.Player.Surroundings.Spawned[id] = new(request.Type, turn.Now + Math.Min(request.Ttl, 86_400));
        return new() { Success = true, InstanceId = id };
    }

    private static DistanceTraveledResponse Walk(Turn turn, DistanceTraveledRequest request)
    {
        var metres = WalkLimit.Believe(turn, request.Param);
        var character = turn.Player.Character;
        character.Distance = (int)Math.Min((long)character.Distance + metres, int.MaxValue);
        Deeds.Count(turn, new DistanceWalked(metres));
        return Distance(turn);
    }
}
