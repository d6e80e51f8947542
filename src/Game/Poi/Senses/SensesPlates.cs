/*
 * Keeps one plate for each shown instance, keyed by its id. Build fills the set when senses mode
 * starts and Clear empties it. In between, spawn signals add monsters and quest points, and Update
 * drops outdated plates and adds distant ones when the registry's snapshot changes. Monster plates
 * also depend on distance and on the rarity filter, and after a detection they are handed to the
 * wave, which reveals them as the ring passes. Remove is the common way out, so that the wave and
 * the pool stay in step.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Poi;

/// <summary>Manages the plates of monsters, nests and quest points in senses mode, and applies the rarity filter.</summary>
public sealed class SensesPlates(
    PoiSettings settings,
    PoiRegistry registry,
    ObjectPool<MonsterMapIndicator, MonsterInstance> monsterPool,
    ObjectPool<NestMapIndicator, NestInstance> nestPool,
    ObjectPool<QuestMapIndicator, QuestPoiInstance> questPool,
    MorvaneSensesWave wave,
    PlayerModule player,
    IPlayerData playerData,
    IGameConfigData gameConfig,
    IStoryModule story,
    IIntStorage<Monster> catalogue,
    ISyncedTimeSource time,
    SignalBus signalBus)
{
    public const string EVERYTHING_SLUG = "everything";

    /// <summary>
    /// Hunts are missing here, because they get no plate.
    /// </summary>
    private readonly Dictionary<long, MapIndicator> plates = [];
    /// <summary>
    /// Null lets everything pass. It is kept after Clear and applies to the next Build.
    /// </summary>
    private RaritySettings? currentFilter;

    /// <summary>The snapshot of the registry at the last update of the plates.</summary>
    private IPoiInstance[]? shownInstances;

    /// <summary>True between <see cref="Build"/> and <see cref="Clear"/>.</summary>
    public bool AreShown { get; private set; }

    public IReadOnlyDictionary<long, MapIndicator> Plates => plates;

    public void Initialize()
    {
        signalBus.Subscribe<SetMorvaneSensesFilterSignal>(OnFilterSet);
        signalBus.Subscribe<PoiMonsterSpawnedSignal>(spawned => ShowMonsterPlate(spawned.ShownMonster.Instance));
        signalBus.Subscribe<PoiQuestSpawnedSignal>(spawned => ShowQuestPlate(spawned.SpawnedQuest.Instance));
        signalBus.Subscribe<ToggleCustomQuestPlate>(toggle =>
        {
            if (toggle.IsVisible)
                ShowQuestPlate(toggle.Controller.Instance);
            else
                Remove(toggle.Controller.Instance.Id, skipAnimation: false);
        });
    }

    public void Build()
    {
        // Set first, because the methods that show plates do nothing while it is false.
        AreShown = true;
        foreach (var monster in registry.Snapshot.OfType<MonsterInstance>())
            ShowMonsterPlate(monster);
        ShowDistantPlates();
    }

    public void Clear()
    {
        AreShown = false;
        shownInstances = null;
        // A dictionary in modern .NET allows removal during enumeration, whereas adding an entry
        // would make the loop throw.
        foreach (var id in plates.Keys)
            Remove(id, skipAnimation: true);
    }

    /// <summary>Removes plates of expired or removed instances, and adds new ones. Called once per frame.</summary>
    public void Update()
    {
        var now = time.LinuxSeconds;
        foreach (var (id, plate) in plates)
        {
            // The last comparison catches an instance that was replaced by another object with the
            // same id; its plate would keep following the old one.
            if (plate.Instance.IsExpired(now) || !registry.Instances.TryGetValue(id, out var instance) || instance != plate.Instance)
                Remove(id, skipAnimation: false);
        }

        // Compares references, so a change is noticed when the registry provides another array. It
        // follows the removal, because ids that still have a plate are skipped.
        if (AreShown && shownInstances != registry.Snapshot)
            ShowDistantPlates();
    }

    /// <summary>Shows the plate when the next wave reaches it.</summary>
    public void RevealByWave(MonsterInstance monster) => wave.AddMapIndicator(PlateOf(monster), shouldBeHidden: !PassesFilter(monster));

    /// <summary>Nests and quest points have plates at any distance, even without a view.</summary>
    private void ShowDistantPlates()
    {
        shownInstances = registry.Snapshot;
        if (playerData.GetLevel() >= gameConfig.NestPlayerMinimalLevel)
        {
            // The tooltip of a nest looks its boss up in the catalogue, so nests with an unknown
            // boss are left out.
            foreach (var nest in shownInstances.OfType<NestInstance>().Where(nest => catalogue.ContainsKey(nest.BossType)))
            {
                if (!plates.ContainsKey(nest.Id))
                    plates[nest.Id] = nestPool.Spawn(nest);
            }
        }

        var points = shownInstances.OfType<QuestPoiInstance>().Where(point => point.Activated).ToLookup(point => point.IsQuestGiver);
        // Of two givers of the same quest at distances 30 and 80, only the one at 30 gets a plate.
        // A lookup without givers yields an empty sequence.
        var nearestGivers = points[true].GroupBy(giver => giver.QuestNodeId)
            .Select(givers => givers.MinBy(giver => Vector3.DistanceSquared(giver.Position, player.Transform.Position))!);
        foreach (var point in points[false].Concat(nearestGivers))
            ShowQuestPlate(point);
    }

    /// <summary>
    /// An undiscovered monster fails each actual rarity filter, so filtering does not give its
    /// rarity away.
    /// </summary>
    private bool PassesFilter(MonsterInstance monster) =>
        currentFilter is null or { Slug: EVERYTHING_SLUG }
            || (monster.Discovered && catalogue.Get(monster.Type).IsWithinRarity(currentFilter));

    private void OnFilterSet(SetMorvaneSensesFilterSignal filter)
    {
        currentFilter = filter.SelectedFilter;
        // The filter is already stored, so the next Build respects it.
        if (!AreShown)
            return;
        foreach (var monster in registry.Snapshot.OfType<MonsterInstance>())
        {
            // Hide turns off only the face. An undiscovered monster therefore keeps its particle
            // effect under a filter.
            if (!PassesFilter(monster))
                plates.GetValueOrDefault(monster.Id)?.Hide();
            else if (plates.ContainsKey(monster.Id) || IsSensed(monster))
                PlateOf(monster).ShowWithPulse();
        }
    }

    /// <summary>
    /// The distance limit depends on whether the monster is discovered. It is checked before a
    /// plate is made and not in Update, so plates remain when the player walks away.
    /// </summary>
    private bool IsSensed(MonsterInstance monster) =>
        monster.IsAlive(time.LinuxSeconds)
        && !registry.DefeatedMonsters.Contains(monster.Id)
        && monster.IsWithin(
            monster.Discovered ? settings.MonsterDiscoveredDistance : settings.MonsterUndiscoveredDistance, player.Transform.Position);

    private void ShowMonsterPlate(MonsterInstance monster)
    {
        // Undiscovered monsters bypass the filter, since their plates show no rarity.
        if (AreShown && !plates.ContainsKey(monster.Id) && IsSensed(monster) && (!monster.Discovered || PassesFilter(monster)))
            PlateOf(monster).Show();
    }

    /// <summary>
    /// Returns the stored plate, or spawns and stores a hidden one. The caller decides whether it
    /// is shown.
    /// </summary>
    private MonsterMapIndicator PlateOf(MonsterInstance monster) =>
        (MonsterMapIndicator)(plates.GetValueOrDefault(monster.Id) ?? (plates[monster.Id] = monsterPool.Spawn(monster)));

    private void ShowQuestPlate(QuestPoiInstance point)
    {
        if (!AreShown || plates.ContainsKey(point.Id) || !HasPlate(point))
            return;
        // A hunt shows its circle instead of a plate, which would reveal the target's position.
        var target = point.DisplayMode == PoiDisplayMode.Hunt ? point.Controller?.Transform : (plates[point.Id] = questPool.Spawn(point))
            .Transform;
        // A hunt without a controller has no transform, so nothing is announced.
        if (target is not null)
            signalBus.SafeFire(new SensesQuestPlateCreatedSignal(target, point.IsQuestGiver));
    }

    /// <summary>
    /// The first matching case decides, so a hidden or disabled point has no plate even if its
    /// quest is available. A giver needs an available quest that is not the current one.
    /// </summary>
    private bool HasPlate(QuestPoiInstance point) => point switch
    {
        { DisplayMode: PoiDisplayMode.Auto or PoiDisplayMode.Hidden } or { Controller.Disabled: true } => false,
        CollectingQuestPoiInstance { IsVisible: false } => false,
        { IsQuestGiver: true } => story.AvailableQuestNodeIds.Contains(point.QuestNodeId)
            && !(story.TryGetCurrentQuest(out var tracked) && tracked.RootNodeId == point.QuestNodeId),
        _ => true,
    };

    private void Remove(long id, bool skipAnimation)
    {
        if (!plates.Remove(id, out var plate))
            return;
        // The wave must forget the plate before it returns to the pool. Otherwise the ring could
        // still show it, perhaps for another monster, and IsRevealing would stay true.
        if (plate is MonsterMapIndicator monster)
            wave.RemoveMapIndicator(monster);
        plate.Dispose(skipAnimation);
    }
}
