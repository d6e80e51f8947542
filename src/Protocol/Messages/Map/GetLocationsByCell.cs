/*
 * Fetches what is on the map in the given cells: places grouped by cell, and four lists of objects
 * that refer to those places by PlaceId. After reading, the response removes objects whose place
 * is not among the received locations, so each remaining placement can be resolved through
 * LocationMap. Writing sends the lists unfiltered.
 */
namespace MorvaneWorld.Protocol;

/// <summary>Requests the content of S2 cells of level <see cref="Location.CELL_LEVEL"/>.</summary>
public sealed class GetLocationsByCellRequest(IReadOnlyList<ulong>? cellIds = null) : MethodMessageRequestBase(Method.GetLocationsByCell)
{
    public IReadOnlyList<ulong> CellIds { get; private set; } = cellIds ?? [];

    public override void Describe(Wire wire) => CellIds = wire.List(CellIds);
}

/// <summary>The places of the cells and the objects at them.</summary>
public sealed class GetLocationsByCellResponse() : MethodMessageResponseBase(Method.GetLocationsByCell)
{
    public bool Success { get; set; }
    public IReadOnlyDictionary<ulong, IReadOnlyList<Location>> LocationMap { get; set; } = new Dictionary<ulong, IReadOnlyList<Location>>();
    public IReadOnlyList<Placement<MapMonster>> MonsterPlacements { get; set; } = [];
    public IReadOnlyList<Placement<MapHerb>> HerbPlacements { get; set; } = [];
    public IReadOnlyList<Placement<QuestNodeInstance>> QuestNodeInstancePlacements { get; set; } = [];
    public IReadOnlyList<Placement<Nest>> NestPlacements { get; set; } = [];

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        LocationMap = wire.Map(LocationMap, WireType.ULong, WireType.List<Location>());
        MonsterPlacements = wire.List(MonsterPlacements);
        HerbPlacements = wire.List(HerbPlacements);
        QuestNodeInstancePlacements = wire.List(QuestNodeInstancePlacements);
        NestPlacements = wire.List(NestPlacements);
        // Must come after all five collections are read, since it compares the placements with the
        // complete LocationMap.
        if (wire.IsReading)
            RemovePlacementsWithoutLocation();
    }

    private void RemovePlacementsWithoutLocation()
    {
        // Collects the ids across all cells, so a placement may refer to a place in any of them.
        // The comparison is case-sensitive.
        var places = new HashSet<string>();
        foreach (var locations in LocationMap.Values)
            foreach (var location in locations)
                places.Add(location.PlaceId);

        MonsterPlacements = WithLocation(MonsterPlacements);
        HerbPlacements = WithLocation(HerbPlacements);
        QuestNodeInstancePlacements = WithLocation(QuestNodeInstancePlacements);
        NestPlacements = WithLocation(NestPlacements);

        IReadOnlyList<Placement<T>> WithLocation<T>(IReadOnlyList<Placement<T>> placements) where T : WireRecord, IMapEntity, new()
        {
            // Returns the same list if every place is known. At the first unknown one it filters
            // the whole list, keeping the order: with places A and B, placements at A, C, B become
            // A, B.
            foreach (var placement in placements)
                if (!places.Contains(placement.PlaceId))
                    return [.. placements.Where(candidate => places.Contains(candidate.PlaceId))];
            return placements;
        }
    }
}
