/*
 * Plays the server for the map. SendApiRequest picks a response by the type of the request, and
 * Answer posts it to the main thread as a signal with the same request id. Fill gives each street
 * place of the requested cells a use and puts monsters, herbs, quest givers and nests there, while
 * Summon invents a group of monsters. Both draw from seeded generators and share one counter for
 * instance ids.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Poi;

/// <summary>
/// Responds to the map's requests with constant monsters at the real places of each cell. Each kind stands once near the player, before any
/// stands there twice.
/// </summary>
internal sealed class StagedServer(
    IMapSource streets, Catalogues catalogues, LocationModule location, ISyncedTimeSource time, SignalBus signalBus)
    : IClientWorker, ISynchronizer
{
    private const int Lifetime = 3600;

    /// <summary>
    /// Separate from kindOrder, so that drawing spawn times or herbs does not shift the order of
    /// the kinds.
    /// </summary>
    private readonly Random random = new(7);

    // With this seed, the page "map-monsters" shows all kinds.
    private readonly Random kindOrder = new(14812);

    /// <summary>
    /// Raised before each use, so ids start at 1 and are shared by monsters, herbs, quest givers,
    /// nests and summoned monsters.
    /// </summary>
    private long lastId;

    /// <summary>
    /// Calls back at once with null, so a caller gets no message but is not left waiting.
    /// </summary>
    public void Synchronize<T>(Method methodId, Action<MethodMessage<T>?> onResponse)
        where T : IMethodMessageResponse => onResponse(null);

    public void SendApiRequest(long requestId, IMethodMessageRequest request, bool sendAnalytics = true)
    {
        switch (request)
        {
            case GetLocationsByCellRequest cells:
                Answer(requestId, Fill(cells.CellIds));
                break;
            case SummonLocalMonstersRequest summoning:
                Answer(requestId, Summon(summoning));
                break;
            case UseSensesRequest:
                Answer(requestId, new UseSensesResponse(success: true));
                break;
        }
    }

    private void Answer<T>(long requestId, T response)
        where T : IMethodMessageResponse => Host.Current.MainThread.Post(
            _ => signalBus.SafeFire(new MethodMessage<T>(requestId, (int)response.GetMethodId(), response)), null);

    /// <summary>
    /// The number is the place's index within its cell: 1 is a quest, 3 and 13 are nests, 0, 5 and
    /// 10 are herbs, and 2 and 4 are monsters.
    /// </summary>
    private static POIType UseOf(int place) =>
        place switch { 1 => POIType.Quest, 3 or 13 => POIType.Nest, _ => place % 5 == 0 ? POIType.Herb : POIType.Monster };

    private int AnyMonster() => catalogues.Monsters.GetKeys()[random.Next(catalogues.Monsters.GetKeys().Count)];

    private GetLocationsByCellResponse Fill(IReadOnlyList<ulong> cellIds)
    {
        var places = cellIds.ToDictionary(cell => cell, IReadOnlyList<Location> (cell) =>
        [
            .. new StreetPlaces(streets).In(new S2CellId(cell)).Select(place => StagedStory.LocationOf(place.Id, place.Position)),
        ]);
        // Sorts by distance before grouping. A lookup keeps that order within each use, so the
        // nearest places are filled first, and it yields an empty sequence for a use that has no
        // places.
        var byUse = places.Values.SelectMany(cell => cell.Index())
            .OrderBy(place => S2LatLng.FromDegrees(place.Item.Latitude, place.Item.Longitude).DistanceTo(location.PlayerLocation))
            .ToLookup(place => UseOf(place.Index), place => place.Item.PlaceId);
        // Starts empty for each request, so every response begins with a new round of kinds.
        var kinds = new Queue<int>();
        var herbs = catalogues.Herbs.GetKeys();
        return new GetLocationsByCellResponse
        {
            Success = true,
            LocationMap = places,
            MonsterPlacements = At(POIType.Monster, () => new MapMonster
            {
                InstanceId = ++lastId,
                Type = NextKind(),
                SpawnTime = time.LinuxSeconds - random.Next(1, Lifetime),
                Ttl = Lifetime,
            }),
            HerbPlacements = At(POIType.Herb, () => new MapHerb { InstanceId = ++lastId, Type = herbs[random.Next(herbs.Count)] }),
            QuestNodeInstancePlacements = [.. byUse[POIType.Quest].Select(placeId => StagedStory.Giver(++lastId, placeId))],
            // Every second nest is cleared.
            NestPlacements = At(POIType.Nest, () => new Nest
            {
                InstanceId = ++lastId,
                BossType = AnyMonster(),
                NestState = lastId % 2 == 0 ? NestState.DefaultClear : NestState.Default,
            }),
        };

        // Deals the kinds like a shuffled pack: none repeats until all have been used, then a new
        // order is drawn.
        int NextKind()
        {
            if (kinds.Count == 0)
                kinds = new(catalogues.Monsters.GetKeys().OrderBy(_ => kindOrder.Next()));
            return kinds.Dequeue();
        }

        // Calls make once per place, immediately and from near to far. The ids of nests are
        // therefore consecutive, which the alternation of their states relies on.
        List<Placement<T>> At<T>(POIType use, Func<T> make)
            where T : WireRecord, IMapEntity, new() => [.. byUse[use].Select(placeId => new Placement<T>(0, placeId, make()))];
    }

    private SummonLocalMonstersResponse Summon(SummonLocalMonstersRequest request)
    {
        // Starts one second in the past, so the group is already active, and lasts an hour. The
        // seven kinds are drawn independently and can repeat.
        var summoning = new LocalMonstersEntity
        {
            SummoningItemType = request.ItemTypeId,
            SummoningItemId = request.ItemId,
            StartTime = (int)time.LinuxSeconds - 1,
            DespawnTime = (int)time.LinuxSeconds + Lifetime,
            Latitude = request.Latitude,
            Longitude = request.Longitude,
            SummonedMonsterEntities =
                [.. Enumerable.Range(0, 7).Select(
                    _ => new SummonedMonsterEntity { InstanceId = ++lastId, MonsterId = AnyMonster(), Alive = true })],
        };
        return new SummonLocalMonstersResponse { Result = true, LocalMonstersEntities = [summoning] };
    }
}
