/*
 * Offers console commands that spawn a monster through the server, push waiting quest steps, and
 * pass aura requests on to the summoning and aura classes.
 */
using MorvaneWorld.Geo;

namespace MorvaneWorld.Poi;

/// <summary>Console commands for the points of interest.</summary>
public sealed class PoiCommands(
    IClientWorker client,
    SignalBus signalBus,
    ISyncedTimeSource time,
    PoiRegistry registry,
    MonsterPlacer monsters,
    Summoning summoning,
    MorvaneAuraController aura)
{
    [Command("Spawn", "Spawn monster")]
    public void Spawn(float lat, float lng, int type, int level, int ttl) =>
        client.Send<SpawnMonsterResponse>(new SpawnMonsterRequest(lat, lng, type, level, ttl), signalBus, response =>
        {
            if (!response.Success)
            {
                Log.Warning("The server refused to spawn the monster.");
                return;
            }

            // Built when the server answers, so the spawn time is that of the answer, not of the
            // request. The id is the server's: 42 gives the name customspawnedmonster-42.
            var record =
                new MapMonster { InstanceId = response.InstanceId, SpawnTime = time.LinuxSeconds, Ttl = ttl, Type = type, Level = level };
            monsters.SpawnMonster<MonsterInstance>(record, $"customspawnedmonster-{record.InstanceId}", S2LatLng.FromDegrees(lat, lng));
        });

    [Command("ForceTriggerAutoNode", "Starts the quest steps that wait for their time")]
    public void StartWaitingSteps()
    {
        // Fires for each quest point without checking whether it waits. The snapshot stays stable
        // if a started graph adds or removes instances.
        foreach (var point in registry.Snapshot.OfType<QuestPoiInstance>())
            signalBus.SafeFire(new ForceTriggerAutoNode(point.Id));
    }

    [Command("RefreshAura")]
    public void RefreshAura() => summoning.RefreshAura();

    [Command("TriggerMorvaneAura", "Triggers Morvane Aura")]
    public void ConsoleTriggerMorvaneAura() => aura.CreateNextSpawn();
}
