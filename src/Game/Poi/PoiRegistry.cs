using MorvaneWorld.Geo;

namespace MorvaneWorld.Poi;

/// <summary>All known points of interest around the player, with or without a view.</summary>
public sealed class PoiRegistry(PoiSettings settings)
{
    private readonly Dictionary<long, IPoiInstance> instances = [];
    private readonly Dictionary<string, PoiLocation> locations = [];
    private IPoiInstance[]? snapshot;

    public IReadOnlyDictionary<long, IPoiInstance> Instances => instances;

    /// <summary>An immutable copy of the instances, safe for enumeration while instances are added or removed.</summary>
    public IPoiInstance[] Snapshot => snapshot ??= [.. instances.Values];

    public IReadOnlyDictionary<string, PoiLocation> Locations => locations;

    /// <summary>Ids of monsters that must not be created again.</summary>
    public HashSet<long> DefeatedMonsters { get; } = [];

    /// <summary>Ids revealed by senses potions, including those of cells that are not loaded.</summary>
    public HashSet<long> SensedMonsters { get; } = [];

    /// <returns>False when the id exists already or belongs to a defeated monster.</returns>
    public bool TryAdd(PoiInstance instance)
    {
        if (DefeatedMonsters.Contains(instance.Id) || !instances.TryAdd(instance.Id, instance))
            return false;
        instance.Settings = settings;
        if (instance is MonsterInstance monster)
            monster.Discovered |= SensedMonsters.Contains(monster.Id);
        snapshot = null;
        return true;
    }

    /// <summary>Replaces the snapshot, so that those who compare it see that instances have changed.</summary>
    public void ReportChange() => snapshot = null;

    /// <summary>Also removes its view.</summary>
    public void RemoveInstance(long id)
    {
        if (!instances.Remove(id, out var instance))
            return;
        snapshot = null;
        instance.Despawn();
    }

    public PoiLocation? GetPlaceById(string placeId) => locations.GetValueOrDefault(placeId);

    /// <summary>Existing places are not replaced.</summary>
    /// <param name="cellId">Calculated from the coordinates if null.</param>
    public void AddPlace(Location location, ulong? cellId = null)
    {
        var coords = S2LatLng.FromDegrees(location.Latitude, location.Longitude);
        cellId ??= S2CellId.FromLatLng(coords).ParentForLevel(Location.CELL_LEVEL).Id;
        locations.TryAdd(location.PlaceId, new PoiLocation(cellId.Value, coords, location.Biomes.Count > 0 ? location.Biomes : [0]));
    }

    public void RemovePlacesOf(ulong cellId)
    {
        foreach (var (placeId, place) in locations)
        {
            if (place.CellId == cellId)
                locations.Remove(placeId);
        }
    }
}
