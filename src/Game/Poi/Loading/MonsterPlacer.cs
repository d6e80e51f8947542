using MorvaneWorld.Geo;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>Creates monster instances from the server's data.</summary>
public sealed class MonsterPlacer(PoiRegistry registry, IIntStorage<Monster> catalogue, LocationModule location)
{
    public T? SpawnMonster<T>(MapMonster record, string placeId, S2LatLng coords)
        where T : MonsterInstance, new() => SpawnMonster<T>(record, placeId, location.CoordsToWorldSpace(coords));

    /// <returns>Null when the monster is already known, was defeated, or is not in the catalogue.</returns>
    public T? SpawnMonster<T>(MapMonster record, string placeId, Vector3 position)
        where T : MonsterInstance, new()
    {
        if (!catalogue.TryGetValue(record.Type, out var kind))
            return null;
        var monster = new T
        {
            Id = record.InstanceId,
            SpawnTime = record.SpawnTime,
            Ttl = record.Ttl,
            Type = record.Type,
            Level = record.Level,
            Slug = kind.Slug,
            PlaceId = placeId,
            Position = position,
        };
        return registry.TryAdd(monster) ? monster : null;
    }
}
