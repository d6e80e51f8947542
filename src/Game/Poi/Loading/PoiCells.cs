using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>
/// Loads the S2 cells around the player from the server, creates instances for their contents, and unloads distant cells.
/// </summary>
public sealed class PoiCells(
    PoiSettings settings,
    PoiRegistry registry,
    MonsterPlacer monsters,
    MonsterRespawner respawner,
    QuestPoints quests,
    LocationModule location,
    IMapModule map,
    IClientWorker client,
    SignalBus signalBus)
{
    /// <summary>Minimum seconds between a response and the next request.</summary>
    private const double GetLocationsRequestMinTime = 3;

    /// <summary>
    /// Number of loads after which a distant cell is unloaded. Above 1, so that walking along a border causes no additional requests.
    /// </summary>
    private const int KeepCount = 2;

    /// <summary>The server's day may start slightly later than the game's, so the nests are requested a second time after some seconds.</summary>
    private const int RefillsAfterNewDay = 2;
    private const double RefillInterval = 10;

    private readonly Dictionary<ulong, int> loadedCells = [];
    private ulong playerLastCell;
    private double lastResponseTime = double.NegativeInfinity;
    private bool isLoadingCells;
    private bool isOutdated;
    private int refillsLeft;
    private double nextRefill;

    /// <summary>Raised when a response was applied.</summary>
    public event Action? Loaded;

    public void CheckPosition()
    {
        var now = Host.Current.Clock.GameTime;
        var cell = location.GetPlayerS2CellId(settings.S2CellLevel);
        var isRefill = refillsLeft > 0 && now >= nextRefill;
        if (cell == playerLastCell && !isOutdated && !isRefill || isLoadingCells || now - lastResponseTime <= GetLocationsRequestMinTime)
            return;
        if (isOutdated)
            loadedCells.Keys.ToList().ForEach(UnloadCell);
        isOutdated = false;
        if (isRefill)
        {
            refillsLeft--;
            nextRefill = now + RefillInterval;
        }

        playerLastCell = cell;
        LoadCells(location.GetPlayerCellAndNeighborsIds(settings.S2CellLevel), isRefill);
    }

    /// <summary>
    /// Replaces the contents of all cells once the map is shown. After the clock was set back, they would not appear before their time.
    /// </summary>
    public void LoadAgain() => isOutdated = true;

    /// <summary>On a new day, cleared nests have guardians again. Everything else stays as it is.</summary>
    public void RefillNests()
    {
        refillsLeft = RefillsAfterNewDay;
        nextRefill = 0;
    }

    /// <summary>Adds the contents of a response. The server also sends some without a request, for cells that are loaded already.</summary>
    public void AddContents(GetLocationsByCellResponse response)
    {
        foreach (var (cellId, places) in response.LocationMap)
        {
            foreach (var place in places)
                registry.AddPlace(place, cellId);
        }

        if (map.MapsService!.HasMapFeatures)
            AddInstances(response);
    }

    /// <param name="isRefill">Whether loaded cells are requested again. Distant ones are unloaded, or they would keep the nests of yesterday.</param>
    private void LoadCells(IReadOnlyList<ulong> cellIds, bool isRefill)
    {
        List<ulong> requested = [.. cellIds.Where(cell => isRefill || !loadedCells.ContainsKey(cell))];
        // The server uses these requests to track the player's position, so they are also sent when the player returns from a jump.
        if (requested.Count == 0)
            requested.Add(playerLastCell);
        foreach (var cell in loadedCells.Keys.Except(cellIds).ToList())
        {
            if (--loadedCells[cell] < 1 || isRefill)
                UnloadCell(cell);
        }

        foreach (var cell in cellIds)
            loadedCells[cell] = KeepCount;
        isLoadingCells = true;
        client.Send<GetLocationsByCellResponse>(
            new GetLocationsByCellRequest(requested), signalBus, response => HandleGetLocationsByCellResponse(requested, response));
    }

    private void UnloadCell(ulong cellId)
    {
        foreach (var instance in registry.Snapshot)
        {
            // The story manages the points of this player, independent of cells.
            if (instance is not QuestPoiInstance { IsOfCell: false } && registry.GetPlaceById(instance.PlaceId)?.CellId == cellId)
                registry.RemoveInstance(instance.Id);
        }

        registry.RemovePlacesOf(cellId);
        loadedCells.Remove(cellId);
    }

    private void HandleGetLocationsByCellResponse(List<ulong> requested, GetLocationsByCellResponse response)
    {
        isLoadingCells = false;
        lastResponseTime = Host.Current.Clock.GameTime;
        if (!response.Success)
        {
            Log.Warning("GetLocation request failed.");
            requested.ForEach(UnloadCell);
            playerLastCell = 0;
            return;
        }

        Loaded?.Invoke();
    }

    private void AddInstances(GetLocationsByCellResponse response)
    {
        foreach (var (placement, monster, place) in InLoadedCells(response.MonsterPlacements))
        {
            respawner.UpdateRespawnQueue(placement);
            monsters.SpawnMonster<MonsterInstance>(monster, placement.PlaceId, place.Coords);
        }

        foreach (var (placement, herb, place) in InLoadedCells(response.HerbPlacements))
            Add(new HerbInstance { Id = herb.InstanceId, Type = herb.Type, SpawnTime = herb.SpawnTime }, placement.PlaceId, place);
        foreach (var (placement, nest, place) in InLoadedCells(response.NestPlacements))
        {
            if (registry.Instances.GetValueOrDefault(nest.InstanceId) is NestInstance known)
            {
                known.NestState = nest.NestState;
                known.BossType = nest.BossType;
                continue;
            }

            var instance = new NestInstance
            {
                Id = nest.InstanceId,
                Type = placement.Type,
                Ttl = int.MaxValue,
                NestState = nest.NestState,
                BossType = nest.BossType,
            };
            Add(instance, placement.PlaceId, place);
        }

        quests.AddGivers(InLoadedCells(response.QuestNodeInstancePlacements).Select(giver => giver.Entity));
    }

    private void Add(PoiInstance instance, string placeId, PoiLocation place)
    {
        instance.PlaceId = placeId;
        instance.Position = location.CoordsToWorldSpace(place.Coords);
        registry.TryAdd(instance);
    }

    private IEnumerable<(Placement<T> Placement, T Entity, PoiLocation Place)> InLoadedCells<T>(IReadOnlyList<Placement<T>> placements)
        where T : WireRecord, IMapEntity, new()
    {
        foreach (var placement in placements)
        {
            if (placement.Entity is { } entity && registry.GetPlaceById(placement.PlaceId) is { } place
                && loadedCells.ContainsKey(place.CellId))
                yield return (placement, entity, place);
        }
    }
}
