/*
 * Ties the points of interest to the game loop, to signals and to the map. InitializeModule
 * attaches the handlers and makes the first position check; the first load of cells then sets
 * Initialized, and until then FixedTick only repeats that check. Afterwards FixedTick drives
 * loading, deaths, spawning and respawning, while Tick handles the pointer and updates the
 * instances that have a view. The instances live in the shared registry and their views below the
 * scene. The hidden and paused flags stop the work of both ticks.
 */
using MorvaneWorld.Enviro;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>Owns the points of interest around the player, and updates the classes that load, spawn and remove them.</summary>
public sealed class PoiModule(
    PoiRegistry registry,
    MonsterRespawner respawner,
    MonsterDeaths deaths,
    PoiPointer pointer,
    IMapModule map,
    ISynchronizer synchronizer,
    PoiSpawnQueue spawnQueue,
    PoiScene scene,
    Lazy<PoiCells> cells,
    Lazy<QuestPoints> quests,
    Lazy<Summoning> summoning,
    SignalBus signalBus) : IPoiModule, IHiddenWithMap, ITickable, IFixedTickable
{
    private bool isStarted;
    private bool isHidden;
    private bool isPaused;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.PoiModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/POI_MODULE";

    public IReadOnlyDictionary<long, IPoiInstance> Instances => registry.Instances;

    public void InitializeModule()
    {
        signalBus.Subscribe<ToggleModuleSignal>(OnToggleModule);
        signalBus.Subscribe<ToggleCombatPreparationCameraSignal>(camera => isPaused = camera.IsEnabled);
        signalBus.Subscribe<ToggleTutorialModeSignal>(spawnQueue.SetTutorialMode);
        signalBus.Subscribe<MapFightFinished>(fight => deaths.OnFightFinished(fight.IsWin));
        signalBus.Subscribe<StoryMonsterDefeatedSignal>(deaths.OnStoryMonsterDefeated);
        map.MapOriginChanged += OnMapOriginChange;
        // Ids are added to the set, never taken out here, and TryAdd of the registry then refuses
        // these monsters. An answer of null adds nothing.
        synchronizer.Synchronize<GetKilledMonsterInstancesResponse>(
            Method.GetKilledMonsterInstances, killed => registry.DefeatedMonsters.UnionWith(killed?.Data.KilledMonsterInstances ?? []));
        signalBus.Subscribe<MethodMessage<GetLocationsByCellResponse>>(answer => cells.Value.AddContents(answer.Data));
        signalBus.Subscribe<ClockJumped>(jump =>
        {
            if (jump.IsBack)
                cells.Value.LoadAgain();
        });
        signalBus.Subscribe<NewDaySignal>(() => cells.Value.RefillNests());
        // Attached before the position check below, because a first load that ended without this
        // handler would leave Initialized false.
        cells.Value.Loaded += OnCellsLoaded;
        isStarted = true;
        cells.Value.CheckPosition();
    }

    /// <summary>
    /// Also gates clicks and hit tests, so these fail in the same states in which the ticks rest.
    /// </summary>
    public bool CanTick() => Initialized && !isHidden && !isPaused;

    public void FixedTick()
    {
        // Also updated during start-up, which waits for the first cells and may have to request them again.
        if (isStarted && !isHidden && !isPaused)
            cells.Value.CheckPosition();
        if (!CanTick())
            return;
        deaths.TryToRemoveInstanceOfRecentlyDefeatedMonster();
        // Respawning is tried in the steps for which the queue returns true, not in each fixed
        // step.
        if (spawnQueue.Step())
            respawner.TryToRespawnMonsters();
    }

    public void Tick()
    {
        if (!CanTick())
        {
            // Repeated in each frame without ticks, so a press that began before a pause cannot
            // turn into a click after it.
            pointer.Release();
            return;
        }

        pointer.UpdateInputCheck();
        // Uses a snapshot, because a view can start a graph that changes the instances.
        foreach (var instance in registry.Snapshot)
        {
            if (instance.State == POIState.Instantiated)
                instance.Update();
        }
    }

    public void Hide()
    {
        // A call before InitializeModule is ignored and not remembered, so the module would still
        // start visible.
        if (isHidden || !isStarted)
            return;
        isHidden = true;
        signalBus.SafeFire(new ClearMedallion());
        // The scene goes first: its ShowEffect does nothing while hidden, so the removals below
        // cannot start effects through it.
        scene.IsShown = false;
        pointer.Release();
        deaths.RemoveViews();
        spawnQueue.DespawnAll();
    }

    public void Resume()
    {
        if (!isHidden)
            return;
        isHidden = false;
        scene.IsShown = true;
        spawnQueue.EvaluateSoon();
    }

    public bool HasTargetAt(Vector2 position) => CanTick() && pointer.FindTarget(position)?.IsInRange() == true;

    public bool ClickTrackedQuest()
    {
        if (!CanTick())
            return false;
        foreach (var instance in registry.Snapshot)
        {
            // The first match in the snapshot wins. An instance without a view fails the
            // Controller pattern and is skipped.
            if (instance is QuestPoiInstance { Activated: true, IsQuestGiver: false, Controller: { IsVisible: true, IsInRange: true } view })
            {
                view.Click();
                return true;
            }
        }

        return false;
    }

    public void SetEncounteredInstance(long instanceId) => deaths.EncounteredInstanceId = instanceId;

    /// <summary>
    /// An unknown place gives an empty array. A known place that came without biomes gives [0],
    /// because the registry stores that for it.
    /// </summary>
    public int[] GetBiomeByPlaceId(string placeId) => [.. registry.GetPlaceById(placeId)?.BiomeIds.Distinct() ?? []];

    public void UseSummoningScroll(SummoningScroll scroll) => summoning.Value.UseScroll(scroll.Id);

    public void UseTutorialSummoningScroll() => summoning.Value.UseTutorialScroll();

    public void UpdateLocations(IReadOnlyList<Location> locations)
    {
        foreach (var location in locations)
            registry.AddPlace(location);
        spawnQueue.EvaluateSoon();
    }

    public void SetActiveQuestNodes(IReadOnlyList<QuestNodeInstance>? nodes, int trackedQuest)
    {
        // Null counts as an empty list here, whereas SetActiveQuestGivers ignores null and leaves
        // the givers as they are.
        quests.Value.SetActiveQuestNodes(nodes ?? [], trackedQuest);
        spawnQueue.EvaluateSoon();
    }

    public void SetActiveQuestGivers(IReadOnlySet<int>? questNodeIds)
    {
        if (questNodeIds is not null)
            quests.Value.SetActiveQuestGivers(questNodeIds);
    }

    private void OnCellsLoaded()
    {
        spawnQueue.EvaluateSoon();
        // Loaded can fire more than once, and the check keeps summoning from being initialized
        // again.
        if (!Initialized)
            FinalizeInitialization();
    }

    private void FinalizeInitialization()
    {
        summoning.Value.Initialize();
        Initialized = true;
    }

    private void OnToggleModule(ToggleModuleSignal toggle)
    {
        if (toggle.ModuleType != typeof(PoiModule))
            return;
        if (toggle.IsEnabled)
            Resume();
        else
            Hide();
    }

    private void OnMapOriginChange(Vector3 offset)
    {
        // Instances without a view must move too, or they would later appear at their old
        // coordinates. With an offset of (-1000, 0, 0), one at (1200, 0, 50) moves to (200, 0,
        // 50).
        foreach (var instance in registry.Snapshot)
            instance.Position += offset;
        scene.Shift(offset);
    }
}
