using MorvaneWorld.Backend;
using MorvaneWorld.Core;
using MorvaneWorld.Platform;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Poi;

/// <summary>Removes monsters whose time is over and asks the server, in batches, who stands at their places now.</summary>
public sealed class MonsterRespawner(
    PoiRegistry registry, MonsterPlacer monsters, ISyncedTimeSource time, IClientWorker client, SignalBus signalBus)
{
    private const int MonsterRespawnIntervalSeconds = 300;

    private readonly BinaryHeap<Placement<MapMonster>> monsterRespawnQueue = new(MapMonster.RespawnComparer);
    private long lastRespawnTime;

    public void UpdateRespawnQueue(Placement<MapMonster> placement) => monsterRespawnQueue.Push(placement);

    public void TryToRespawnMonsters()
    {
        var now = time.LinuxSeconds;
        if (now - lastRespawnTime <= MonsterRespawnIntervalSeconds)
            return;
        lastRespawnTime = now;
        RespawnMonsters(now);
    }

    private void RespawnMonsters(long now)
    {
        // Summoned monsters too, which belong to no cell and would otherwise pile up.
        foreach (var instance in registry.Snapshot.Where(instance => instance.IsExpired(now)))
            registry.RemoveInstance(instance.Id);

        HashSet<string> places = [];
        while (monsterRespawnQueue.Peek() is { Entity: { } monster } next && monster.GetRespawnTime() < now)
        {
            monsterRespawnQueue.Pop();
            // The places of unloaded cells are forgotten.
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
            UpdateRespawnQueue(placement);
            if (monster.GetRespawnTime() >= time.LinuxSeconds)
                monsters.SpawnMonster<MonsterInstance>(monster, placement.PlaceId, place.Coords);
        }
    }
}
