using MorvaneWorld.Character;

namespace MorvaneWorld.Poi;

/// <summary>Decides which instances have a view. Views are created one at a time, to avoid frame drops.</summary>
public sealed class PoiSpawnQueue(
    PoiSettings settings,
    PoiRegistry registry,
    PoiControllerFactory factory,
    QuestClearance questClearance,
    PlayerModule player,
    ISyncedTimeSource time)
{
    private readonly List<IPoiInstance> instancesToSpawn = [];
    private readonly POIInstanceComparer sorter = new(player.Transform);
    private int tick = settings.PoiModuleTickRate;
    private int spawnTick = settings.PoiModuleSpawnTickRate;
    private bool isInTutorial = true;

    /// <summary>Runs one fixed step.</summary>
    /// <returns>Whether the instances were evaluated in this step.</returns>
    public bool Step()
    {
        if (instancesToSpawn.Count > 0 && ++spawnTick >= settings.PoiModuleSpawnTickRate && TryToSpawnNextPoi())
            spawnTick = 0;
        if (++tick < settings.PoiModuleTickRate)
            return false;
        tick = 0;
        questClearance.MoveMonstersAway();
        CalculateInstancesToSpawn();
        return true;
    }

    /// <summary>Evaluates the instances in the next fixed step.</summary>
    public void EvaluateSoon() => tick = settings.PoiModuleTickRate;

    /// <summary>During the tutorial only quest points have views.</summary>
    public void SetTutorialMode(ToggleTutorialModeSignal mode)
    {
        isInTutorial = mode.InTutorial;
        EvaluateSoon();
    }

    public void DespawnAll()
    {
        instancesToSpawn.Clear();
        factory.CancelCreate();
        foreach (var instance in registry.Snapshot)
            instance.Despawn();
    }

    private void CalculateInstancesToSpawn()
    {
        var position = player.Transform.Position;
        var now = time.LinuxSeconds;
        instancesToSpawn.Clear();
        foreach (var instance in registry.Snapshot)
        {
            if (!instance.ShouldBeInstantiated(position, now))
            {
                if (instance.State == POIState.Instantiated)
                    instance.Despawn();
            }
            else if (instance.State == POIState.None && (!isInTutorial || instance is QuestPoiInstance))
            {
                instancesToSpawn.Add(instance);
            }
        }
    }

    private bool TryToSpawnNextPoi()
    {
        if (factory.IsBusy)
            return false;
        var next = instancesToSpawn.Max(sorter)!;
        instancesToSpawn.Remove(next);
        // The instance may have been removed or replaced since the evaluation.
        if (registry.Instances.GetValueOrDefault(next.Id) != next)
            return false;
        factory.Create((PoiInstance)next);
        return true;
    }
}
