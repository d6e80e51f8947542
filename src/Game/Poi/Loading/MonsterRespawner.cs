/*
 * Keeps a queue of monster placements and works through it in batches when polled. PoiCells pushes
 * the placements it loads; a pass of TryToRespawnMonsters removes expired instances, then pops the
 * due placements and asks the server about their places. The response pushes the successors into
 * the same queue, which keeps the cycle going.
 */
namespace MorvaneWorld.Poi;

/// <summary>Removes expired monsters, and requests their successors from the server in batches.</summary>
public sealed class MonsterRespawner(
    PoiRegistry registry, MonsterPlacer monsters, ISyncedTimeSource time, IClientWorker client, SignalBus signalBus)
{
    private const int MonsterRespawnIntervalSeconds = 300;

    private readonly BinaryHeap<Placement<MapMonster>> monsterRespawnQueue = new(MapMonster.RespawnComparer);
    private long lastRespawnTime;

    public void UpdateRespawnQueue(Placement<MapMonster> placement) => monsterRespawnQueue.Push(placement);

    public void TryToRespawnMonsters()
    {
        // With the last pass at 1000, calls up to 1300 return and 1301 starts the next. The
        // initial 0 lets the first call through.
        var now = time.LinuxSeconds;
        // Negative after the clock was set back.
        if (now - lastRespawnTime is >= 0 and <= MonsterRespawnIntervalSeconds)
            return;
        lastRespawnTime = now;
        RespawnMonsters(now);
    }

    private void RespawnMonsters(long now)
    {
        // Includes summoned monsters, which belong to no cell and would otherwise accumulate.
        foreach (var instance in registry.Snapshot.Where(instance => instance.IsExpired(now)))
            registry.RemoveInstance(instance.Id);

        HashSet<string> places = [];
        // Stops at the first placement that is not yet due, so the comparer has to put the
        // earliest respawn time on top.
        while (monsterRespawnQueue.Peek() is { Entity: { } monster } next && monster.GetRespawnTime() < now)
        {
            monsterRespawnQueue.Pop();
            // Places of unloaded cells are ignored.
            if (registry.Locations.ContainsKey(next.PlaceId))
                places.Add(next.PlaceId);
        }

        if (places.Count > 0)
            client.Send<GetMonsterInstancesResponse>(new GetMonsterInstancesRequest([.. places]), signalBus, OnResponse);
    }

    private void OnResponse(GetMonsterInstancesResponse response)
    {
        if (!response.Success)
            return;
        foreach (var placement in response.MonsterInstanceList)
        {
            if (placement.Entity is not { } monster || registry.GetPlaceById(placement.PlaceId) is not { } place)
                continue;
            // Queued even if its respawn time has already passed, so that the next pass requests
            // the place again.
            UpdateRespawnQueue(placement);
            if (monster.GetRespawnTime() >= time.LinuxSeconds)
                monsters.SpawnMonster<MonsterInstance>(monster, placement.PlaceId, place.Coords);
        }
    }
}
