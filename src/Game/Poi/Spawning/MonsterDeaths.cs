namespace MorvaneWorld.Poi;

/// <summary>Removes defeated monsters from the map, and plays their death when the map is visible again.</summary>
public sealed class MonsterDeaths(PoiSettings settings, PoiRegistry registry, PoiControllerFactory factory, IIntStorage<Monster> catalogue)
{
    private const long NoInstance = -1;

    private readonly List<MonsterInstance> dying = [];

    /// <summary>The monster of the current fight.</summary>
    public long EncounteredInstanceId { get; set; } = NoInstance;

    /// <summary>Kept in the registry until its death is shown, because the result windows still need it.</summary>
    public long? RecentlyDefeatedMonster { get; private set; }

    public void OnFightFinished(bool isWin)
    {
        if (isWin && EncounteredInstanceId != NoInstance)
            Defeat(EncounteredInstanceId);
        EncounteredInstanceId = NoInstance;
    }

    public void OnStoryMonsterDefeated(StoryMonsterDefeatedSignal defeated)
    {
        var monster = new MonsterInstance
        {
            Id = RandomLong.Get(),
            SpawnTime = long.MinValue,
            Type = defeated.MonsterType,
            Position = defeated.Position,
        };
        if (catalogue.ContainsKey(monster.Type) && registry.TryAdd(monster))
            Defeat(monster.Id);
    }

    public void TryToRemoveInstanceOfRecentlyDefeatedMonster()
    {
        if (RecentlyDefeatedMonster is not { } id)
            return;
        RecentlyDefeatedMonster = null;
        if (registry.Instances.GetValueOrDefault(id) is not MonsterInstance monster)
            return;
        registry.RemoveInstance(id);
        if (catalogue.Get(monster.Type).Settings is { DespawnOnDefeated: true })
            return;
        dying.RemoveAll(earlier => earlier.State == POIState.None);
        dying.Add(monster);
        factory.Create(
            monster,
            [new LoadDefaultViewPOIControllerBehaviour(), new MonsterDeathPOIControllerBehaviour(settings.DestroyDelayTime)],
            overrideDefaultBehaviour: true);
    }

    public void RemoveViews()
    {
        dying.ForEach(monster => monster.Despawn());
        dying.Clear();
    }

    private void Defeat(long id)
    {
        // After two wins without returning to the map, only the last monster's death is shown.
        if (RecentlyDefeatedMonster is { } earlier && earlier != id)
            registry.RemoveInstance(earlier);
        registry.DefeatedMonsters.Add(id);
        RecentlyDefeatedMonster = id;
    }
}
