/*
 * Answers what a client asks about the map around the player, and records movement, weather and
 * developer spawns. Map contents come from the shared World, by cell and by index within the cell;
 * the player's own Surroundings are then laid over them, such as regrowth times, late arrivals and
 * a private herb. Places sends whole cells, and Refill later replaces single expired monsters.
 * Requests about cells pass through ReadCells, and the player's Whereabouts follow from them and
 * limit what Refill and GetWeather will do.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Story;

namespace MorvaneWorld.Server.Map;

/// <summary>Requests about the map: places, monsters, herbs, nests and quest givers.</summary>
internal static class MapRules
{
    private const int MaxCells = 9;

    /// <summary>
    /// Refill ignores the ids beyond this number instead of rejecting the request.
    /// </summary>
    public const int MaxPlaces = 500;

    public static void AddTo(MethodTable methods)
    {
        methods.Repeatable<LoadCellsRequest>(LoadCells);
        methods.Repeatable<GetLocationsByCellRequest>(Places);
        methods.Query<GetMonsterInstancesRequest>(Refill);
        methods.Query<GetKilledMonsterInstancesRequest>((context, _) => Killed(context));
        methods.Command<GetWeatherRequest>(GetWeather);
        methods.Command<SpawnMonsterRequest>(Spawn);
        methods.Command<DistanceTraveledRequest>(Walk);
    }

    /// <summary>
    /// These are kills whose monster would still be on the map. Once it would have expired, the
    /// place has a new monster and the entry no longer matters.
    /// </summary>
    public static GetKilledMonsterInstancesResponse Killed(RequestContext context) => new()
    {
        KilledMonsterInstances = [.. context.Player.Surroundings.Killed.Where(monster => monster.Value > context.Now).Select(monster => monster.Key)],
    };

    public static DistanceTraveledResponse Distance(RequestContext context) => new(true, context.Player.Character.Distance);

    public static Location ToWire(StreetPlace place) => new()
    {
        PlaceId = place.Id,
        Latitude = (float)place.Position.LatDegrees,
        Longitude = (float)place.Position.LngDegrees,
        Biomes = [.. place.Biomes.Select(biome => (int)biome)],
    };

    /// <summary>The cells of a request, or null for those that no game asks for.</summary>
    public static List<S2CellId>? ReadCells(IReadOnlyList<ulong> ids)
    {
        // The count is taken before duplicates are removed, so ten ids are too many even if they
        // name one cell.
        if (ids.Count > MaxCells || !ids.All(World.IsMapCell))
            return null;
        var cells = ids.Distinct().Select(id => new S2CellId(id)).ToList();
        // Cells that are valid one by one are still rejected together if they do not surround one
        // place.
        return Whereabouts.AreAroundOnePlace(cells) ? cells : null;
    }

    private static GetWeatherResponse GetWeather(RequestContext context, GetWeatherRequest request)
    {
        var position = S2LatLng.FromDegrees(request.Latitude, request.Longitude);
        // Weather.ReportChange uses this position later to find out whether the weather has
        // changed there.
        context.Player.LastPosition = position;
        // No other request contains the player's exact position.
        if (position.IsValid && context.Player.Whereabouts.IsInSight(S2CellId.FromLatLng(position).ParentForLevel(MapTile.Level)))
            StoryRules.OfferNextQuestAt(context, position);
        // This also stores the reported code as the player's last weather, with which later
        // changes are compared.
        return Weather.Report(context, position);
    }

    private static LoadCellsResponse LoadCells(RequestContext context, LoadCellsRequest request)
    {
        // Only a head start: Places prepares its own cells again and does not depend on this
        // request.
        if (ReadCells(request.CellIds) is { } cells)
            context.World.Prepare(cells, context.Now);
        // The client sends the neighbouring cells first and the player's own cell last.
        if (request.CellIds.Count > 0)
            context.Player.Whereabouts.MoveTo(new S2CellId(request.CellIds[^1]));
        return new(true);
    }

    /// <summary>
    /// Builds one response for all cells. Each object is sent as a placement that refers to a place
    /// id, and the location map supplies the position for that id.
    /// </summary>
    private static GetLocationsByCellResponse? Places(RequestContext context, GetLocationsByCellRequest request)
    {
        if (ReadCells(request.CellIds) is not { } cells)
            return null;
        context.World.Prepare(cells, context.Now);
        context.Player.Whereabouts.InferFromNewCells(cells);
        var monsters = new List<Placement<MapMonster>>();
        var herbs = new List<Placement<MapHerb>>();
        var quests = new List<Placement<QuestNodeInstance>>();
        var nests = new List<Placement<Nest>>();
        var locations = new Dictionary<ulong, IReadOnlyList<Location>>();
        foreach (var cell in cells)
        {
            var places = context.World.PlacesIn(cell);
            // The index alone decides the use of a place and is also part of its objects' instance
            // ids. The order of the places in a cell therefore has to stay the same between
            // requests.
            for (var i = 0; i < places.Count; i++)
                switch (World.UseOf(i))
                {
                    case PlaceUse.Monster:
                        monsters.Add(new((byte)PlaceUse.Monster, places[i].Id, MonsterAt(context, cell, i)));
                        break;
                    case PlaceUse.Herb:
                        herbs.Add(new((byte)PlaceUse.Herb, places[i].Id, HerbAt(context, cell, i)));
                        break;
                    case PlaceUse.Nest:
                        nests.Add(new((byte)PlaceUse.Nest, places[i].Id, Fight.Nests.At(context, cell, i)));
                        break;
                    // Quest givers depend on the player. A place without one gets no placement,
                    // but its location is still sent.
                    case PlaceUse.Quest when QuestPoints.GiverAt(context, cell, i) is { } giver:
                        quests.Add(new((byte)PlaceUse.Quest, places[i].Id, giver));
                        break;
                }
            // The private herb has a place of its own that is not among the World's places, so its
            // location must be added along with its placement.
            List<Location> inCell = [.. places.Select(ToWire)];
            if (FirstSight.HerbIn(context, cell) is var (place, herb))
            {
                inCell.Add(place);
                herbs.Add(herb);
            }

            // A cell without places still gets an entry, with an empty list.
            locations[cell.Id] = inCell;
        }

        return new()
        {
            Success = true,
            LocationMap = locations,
            MonsterPlacements = monsters,
            HerbPlacements = herbs,
            QuestNodeInstancePlacements = quests,
            NestPlacements = nests,
        };
    }

    /// <summary>
    /// May be one that the player has killed, see <see cref="Killed"/>. The client does not show it, but asks for the next one when its time is
    /// over.
    /// </summary>
    private static MapMonster MonsterAt(RequestContext context, S2CellId cell, int place) =>
        GradualArrival.Of(context.World.MonsterAt(cell, place, context.Now), place, context.Player.Surroundings.PrologueStart);

    /// <summary>
    /// The World knows the herb but not who gathered it, so the player's regrowth time is added
    /// here.
    /// </summary>
    private static MapHerb HerbAt(RequestContext context, S2CellId cell, int place)
    {
        var herb = context.World.HerbAt(cell, place, context.Now);
        // The key is the id under which GatheringRules stored the time. A herb without an entry
        // gets 0, and a time in the past means that it has regrown.
        herb.SpawnTime = context.Player.Surroundings.Gathered.GetValueOrDefault(herb.InstanceId);
        return herb;
    }

    /// <summary>Returns the current monsters of places whose previous monsters have expired.</summary>
    private static GetMonsterInstancesResponse Refill(RequestContext context, GetMonsterInstancesRequest request)
    {
        var monsters = new List<Placement<MapMonster>>();
        foreach (var id in request.PlaceIdList.Take(MaxPlaces))
        {
            // Unknown places and those out of sight are left out without an error, so the response
            // can be shorter than the request.
            if (StreetPlace.Find(id) is not { } position)
                continue;
            var cell = S2CellId.FromLatLng(position).ParentForLevel(MapTile.Level);
            if (!context.Player.Whereabouts.IsInSight(cell))
                continue;
            var places = context.World.PlacesIn(cell);
            // A place id does not contain its index, which the monster is computed from, so the
            // cell is searched for it.
            for (var i = 0; i < places.Count; i++)
                if (places[i].Id == id && World.UseOf(i) == PlaceUse.Monster)
                    monsters.Add(new((byte)PlaceUse.Monster, id, MonsterAt(context, cell, i)));
        }

        return new() { ErrorCode = ErrorCode.NO_ERROR, MonsterInstanceList = monsters };
    }

    private static SpawnMonsterResponse? Spawn(RequestContext context, SpawnMonsterRequest request)
    {
        // Works only on developer servers, for known monster types and a lifetime of at least one
        // second.
        if (!context.Data.IsDeveloper || context.Data.Monster(request.Type) is null || request.Ttl < 1)
            return null;
        var id = context.Random.NextInt64(1, long.MaxValue);
        // The lifetime is capped at one day: a Ttl of 200,000 ends after 86,400 seconds.
        context.Player.Surroundings.Spawned.AddNewest(id, new(request.Type, context.Now + Math.Min(request.Ttl, 86_400)), Surroundings.MaxOfKind);
        return new() { Success = true, InstanceId = id };
    }

    private static DistanceTraveledResponse Walk(RequestContext context, DistanceTraveledRequest request)
    {
        // The claim is cut to 30 metres for each second not yet used up. Ten seconds after the
        // last counted walk, a claim of 500 becomes 300. At most 300 seconds are saved, which
        // allows 9,000 metres. Developer servers only raise negative claims to 0.
        var metres = WalkLimit.LimitToPlausible(context, request.Param);
        var character = context.Player.Character;
        // The sum is computed as a long, so a total near the int limit stops there instead of
        // turning negative.
        character.Distance = (int)Math.Min((long)character.Distance + metres, int.MaxValue);
        // Contracts count the limited distance, not the claimed one.
        ContractEvents.Count(context, new DistanceWalked(metres));
        return Distance(context);
    }
}
