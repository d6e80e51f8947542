using MorvaneWorld.Geo;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Poi;

/// <summary>Everything that is known about the map around the player, whether or not it has a view.</summary>
public sealed class PoiRegistry(PoiSettings settings)
{
    private readonly Dictionary<long, IPoiInstance> instances = [];
    private readonly Dictionary<string, PoiLocation> locations = [];
    private IPoiInstance[]? snapshot;

    public IReadOnlyDictionary<long, IPoiInstance> Instances => instances;

    /// <summary>The instances in an array that stays as it is when some are added or removed.</summary>
    public IPoiInstance[] Snapshot => snapshot ??= [.. instances.Values];

    public IReadOnlyDictionary<string, PoiLocation> Locations => locations;

    /// <summary>Instance ids that never become instances again.</summary>
    public HashSet<long> DefeatedMonsters { get; } = [];

    /// <summary>Instance ids that a senses potion has revealed, including those of cells that are not loaded.</summary>
    public HashSet<long> SensedMonsters { get; } = [];

    /// <returns>False when the id is taken or belongs to a defeated monster.</returns>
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

    /// <summary>Removes its view too.</summary>
    public void RemoveInstance(long id)
    {
        if (!instances.Remove(id, out var instance))
            return;
        snapshot = null;
        instance.Despawn();
    }

    public PoiLocation? GetPlaceById(string placeId) => locations.GetValueOrDefault(placeId);

    /// <summary>A known place keeps its record.</summary>
    /// <param name="cellId">Derived from the coordinates if the server named none.</param>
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
