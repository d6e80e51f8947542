using MorvaneWorld.Backend;
using MorvaneWorld.Core;
using MorvaneWorld.Data;
using MorvaneWorld.Enviro;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Protocol;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>
/// Owns the points of interest around the player, and updates the classes that load, spawn and remove them. These are resolved on first
/// use, because of circular dependencies with the story, the graphs and the inventory.
/// </summary>
public sealed class PoiModule(Container container, PoiRegistry registry, SignalBus signalBus)
    : IPoiModule, IHiddenWithMap, ITickable, IFixedTickable
{
    private bool isStarted;
    private bool isHidden;
    private bool isPaused;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.PoiModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/POI_MODULE";

    public IReadOnlyDictionary<long, IPoiInstance> Instances => registry.Instances;

    private PoiCells Cells => field ??= container.Resolve<PoiCells>();

    private PoiSpawnQueue SpawnQueue => field ??= container.Resolve<PoiSpawnQueue>();

    private MonsterRespawner Respawner => field ??= container.Resolve<MonsterRespawner>();

    private MonsterDeaths Deaths => field ??= container.Resolve<MonsterDeaths>();

    private QuestPoints Quests => field ??= container.Resolve<QuestPoints>();

    private Summoning Summoning => field ??= container.Resolve<Summoning>();

    private PoiPointer Pointer => field ??= container.Resolve<PoiPointer>();

    private PoiScene Scene => field ??= container.Resolve<PoiScene>();

    public void InitializeModule()
    {
        signalBus.Subscribe<ToggleModuleSignal>(OnToggleModule);
        signalBus.Subscribe<ToggleCombatPreparationCameraSignal>(camera => isPaused = camera.IsEnabled);
        signalBus.Subscribe<ToggleTutorialModeSignal>(SpawnQueue.SetTutorialMode);
        signalBus.Subscribe<MapFightFinished>(fight => Deaths.OnFightFinished(fight.IsWin));
        signalBus.Subscribe<StoryMonsterDefeatedSignal>(Deaths.OnStoryMonsterDefeated);
        container.Resolve<IMapModule>().MapOriginChanged += OnMapOriginChange;
        container.Resolve<ISynchronizer>().Synchronize<GetKilledMonsterInstancesResponse>(
            Method.GetKilledMonsterInstances, killed => registry.DefeatedMonsters.UnionWith(killed?.Data.KilledMonsterInstances ?? []));
        signalBus.Subscribe<MethodMessage<GetLocationsByCellResponse>>(cells => Cells.AddContents(cells.Data));
        Cells.Loaded += OnCellsLoaded;
        isStarted = true;
        Cells.CheckPosition();
    }

    public bool CanTick() => Initialized && !isHidden && !isPaused;

    public void FixedTick()
    {
        // Also updated during start-up, which waits for the first cells and may have to request them again.
        if (isStarted && !isHidden && !isPaused)
            Cells.CheckPosition();
        if (!CanTick())
            return;
        Deaths.TryToRemoveInstanceOfRecentlyDefeatedMonster();
        if (SpawnQueue.Step())
            Respawner.TryToRespawnMonsters();
    }

    public void Tick()
    {
        if (!CanTick())
        {
            Pointer.Release();
            return;
        }

        Pointer.UpdateInputCheck();
        // Uses a snapshot, because a view can start a graph that changes the instances.
        foreach (var instance in registry.Snapshot)
        {
            if (instance.State == POIState.Instantiated)
                instance.Update();
        }
    }

    public void Hide()
    {
        if (isHidden || !isStarted)
            return;
        isHidden = true;
        signalBus.SafeFire(new ClearMedallion());
        Scene.IsShown = false;
        Pointer.Release();
        Deaths.RemoveViews();
        SpawnQueue.DespawnAll();
    }

    public void Resume()
    {
        if (!isHidden)
            return;
        isHidden = false;
        Scene.IsShown = true;
        SpawnQueue.EvaluateSoon();
    }

    public void SetEncounteredInstance(long instanceId) => Deaths.EncounteredInstanceId = instanceId;

    public int[] GetBiomeByPlaceId(string placeId) => [.. registry.GetPlaceById(placeId)?.BiomeIds.Distinct() ?? []];

    public void UseSummoningScroll(SummoningScroll scroll) => Summoning.UseScroll(scroll.Id);

    public void UseTutorialSummoningScroll() => Summoning.UseTutorialScroll();

    public void UpdateLocations(IReadOnlyList<Location> locations)
    {
        foreach (var location in locations)
            registry.AddPlace(location);
        SpawnQueue.EvaluateSoon();
    }

    public void SetActiveQuestNodes(IReadOnlyList<QuestNodeInstance>? nodes, int trackedQuest)
    {
        Quests.SetActiveQuestNodes(nodes ?? [], trackedQuest);
        SpawnQueue.EvaluateSoon();
    }

    public void SetActiveQuestGivers(IReadOnlySet<int>? questNodeIds)
    {
        if (questNodeIds is not null)
            Quests.SetActiveQuestGivers(questNodeIds);
    }

    private void OnCellsLoaded()
    {
        SpawnQueue.EvaluateSoon();
        if (!Initialized)
            FinalizeInitialization();
    }

    private void FinalizeInitialization()
    {
        Summoning.Initialize();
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
        foreach (var instance in registry.Snapshot)
            instance.Position += offset;
        Scene.Shift(offset);
    }
}
