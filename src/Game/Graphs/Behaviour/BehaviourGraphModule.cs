/*
 * Starts the scripted graph of each encounter and decides what happens once it is over. A start
 * method checks that nothing is running, Begin stores the encounter's tracker and context, and a
 * single GraphRunner runs the graph. RunChain links several graphs by callbacks, each of which
 * starts the next one. When the runner is idle again, OnIdle closes a preparation that is still
 * open, shows a waiting message and starts a queued story graph. Signals for preparation,
 * surrender and queued graphs are handled only after InitializeModule has subscribed to them.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Graphs;

/// <summary>
/// Selects the graphs of each type of encounter. Fights and nests run three in a row: a pre-graph chosen by story facts, the standard
/// graph, and a post-graph that receives its result.
/// </summary>
public sealed class BehaviourGraphModule(
    BehaviurGraphSettings settings,
    IFactDatabaseModule facts,
    IBackgroundManager backgrounds,
    LocationModule location,
    IClientWorker client,
    FightEquipmentFactory equipment,
    Lazy<IPoiModule> pois,
    Lazy<IARState> arState,
    Func<GraphRunner> createRunner,
    SignalBus signalBus) : IBehaviourGraphModule, IModule
{
    /// <summary>Exit of a pre-graph that cancels the encounter.</summary>
    public const string Terminate = "Terminate";

    /// <summary>
    /// Stays null until the first graph is started, so IsBusy, CurrentGraph and InterruptGraph can
    /// be used earlier without creating a runner.
    /// </summary>
    private GraphRunner? runner;
    /// <summary>
    /// Kept after the chain has ended, because FireQueuedGraph takes its start position and map
    /// view from here.
    /// </summary>
    private EncounterContext context = new();
    /// <summary>
    /// Holds one request: a later signal replaces an earlier one, and OnIdle consumes it.
    /// </summary>
    private int? queuedStoryGraphId;
    private string? pendingMessageTerm;

    /// <summary>True while a preparation window is open, or hidden until the enviro is loaded.</summary>
    private bool isPreparing;

    /// <summary>
    /// Raised for each graph of a chain, while the module is still busy, so a listener cannot start
    /// a graph from here. The exit name is empty after an interruption.
    /// </summary>
    public event Action<string, string>? GraphEnded;

    /// <summary>
    /// Still describes the last encounter after its end. Null before the first one, or when
    /// StartGraph was given no tracker.
    /// </summary>
    public GraphMainEventTracker? MainEventTracker { get; private set; }

    /// <summary>
    /// Also true while a script is being loaded and while the enviro is being left, when
    /// CurrentGraph is null.
    /// </summary>
    public bool IsBusy => runner is { IsBusy: true };

    public BehaviourGraph? CurrentGraph => runner?.Current;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.BehaviourGraphModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/BEHAVIOUR_GRAPH_MODULE";

    private GraphRunner Runner => runner ??= CreateRunner();

    public void InitializeModule()
    {
        signalBus.Subscribe<CombatPreparationEndedSignal>(ended =>
        {
            // A preparation that was requested a second time must not interrupt the encounter that has started from the first.
            var isCancelled = isPreparing && ended.IsInterrupted;
            // Must be cleared before the interruption, which can reach OnIdle at once. OnIdle
            // would otherwise announce the end of the preparation again.
            isPreparing = false;
            if (isCancelled)
                InterruptGraph();
        });
        signalBus.Subscribe<EnviroReady>(() => isPreparing = false);
        signalBus.Subscribe<OnEncounterSurrender>(SurrenderFight);
        // Only stores the request. If nothing is running, it waits until the end of the next
        // chain.
        signalBus.Subscribe<QueueStoryGraph>(queued => queuedStoryGraphId = queued.QuestNodeId);
        arState.Value.ArModeChanged += RestartGraph;
        Initialized = true;
    }

    public void StartFightGraph(MonsterInstance monster, Transform? lookAtTransform, bool useBiome)
    {
        // Ignored without a log entry when busy, unlike the summoned fight.
        if (!IsBusy)
            StartFight(settings.StandardFightGraph, monster, lookAtTransform, useBiome);
    }

    public void StartSummonedFightGraph(MonsterInstance monster, Transform? lookAtTransform, bool useBiome)
    {
        if (!Refuses($"a fight graph for summoned monster {monster}"))
            StartFight(settings.StandardSummonedFightGraph, monster, lookAtTransform, useBiome);
    }

    public void StartNestGraph(
        NestInstance nestInstance,
        CombatPreparationCompletedSignal combatPrepData,
        IReadOnlyList<ScriptableSign> signs,
        IReadOnlyList<MonsterInstance> monsters,
        Vector3 position)
    {
        if (IsBusy)
            return;
        Begin(new(MainEventOrigin.NestFight), new() { OnMapStartPosition = position, InjectedPOIs = monsters, NestInstance = nestInstance });
        // Set before the chain runs, so that OnIdle closes the preparation if the pre-graph
        // cancels the nest.
        isPreparing = true;
        RunChain(settings.PreNestGraphs, settings.StandardNestGraph, settings.PostNestGraphs, () =>
        {
            // This callback runs only after the pre-graph has let the encounter continue. A
            // cancelled nest therefore sends no bombs to the server and fires no start signal.
            var chosen = equipment.FromInventory(combatPrepData, signs);
            client.Send(new PrepareToCombatRequest(combatPrepData.ServerIdBombs));
            signalBus.SafeFire(new NestFightStarted());
            return new NestInputs(monsters, Out.Of(chosen));
        });
    }

    public bool StartHerbGraph(HerbInstance herbInstance, Transform? lookAtTransform, Action<string, IResult?> onGraphEnded)
    {
        if (Refuses("a herb graph for"))
            return false;
        Begin(new(MainEventOrigin.Herb), new() { OnMapStartPosition = herbInstance.Position, LookAt = lookAtTransform });
        // The callback runs after the graph was closed, so it can start another graph. It is not
        // called if the graph is interrupted or cannot be built.
        Runner.Run(settings.PreHerbGraphs.GetGraph(facts.FactSource), new(), context, onGraphEnded);
        return true;
    }

    public bool StartFalconGraph(Action<string, IResult?> onGraphEnded)
    {
        if (Refuses("a falcon graph for"))
            return false;
        Begin(new(MainEventOrigin.Falcon), new());
        Runner.Run(settings.PreFalconGraphs.GetGraph(facts.FactSource), new(), context, onGraphEnded);
        return true;
    }

    public void StartPresentation(IPresentationData data)
    {
        if (IsBusy)
            return;
        Begin(new(MainEventOrigin.Presentation), new());
        Runner.Run(settings.StandardPresentationGraph, new(Out.Of(data), backgrounds.GetBackgroundForBiomes(null)), context);
    }

    public bool StartQuestGraph(
        string graphPath, Vector3 startPosition, int questNodeId, long questNodeInstanceId, Transform? lookAtTransform = null)
    {
        if (Refuses("a quest graph " + graphPath))
            return false;
        // True means only that loading has begun. The runner counts as busy from here on, and a
        // failed load is reported by GraphEnded with an empty exit name.
        Runner.Load(graphPath, graph => RunQuest(graph, startPosition, questNodeId, questNodeInstanceId, lookAtTransform));
        return true;
    }

    public bool StartQuestGraph(
        Script<QuestInputs> graph, Vector3 startPosition, int questNodeId, long questNodeInstanceId, Transform? lookAtTransform = null)
    {
        if (Refuses("a quest graph " + graph.Name))
            return false;
        RunQuest(graph, startPosition, questNodeId, questNodeInstanceId, lookAtTransform);
        return true;
    }

    public void StartGraph(string graphPath, Action? onGraphStarted, GraphMainEventTracker? tracker)
    {
        if (Refuses("a graph " + graphPath))
            return;
        signalBus.SafeFire(new LogSignal("starting graph " + graphPath));
        // Has to precede the load, because the callback reads the context field when the script
        // arrives.
        Begin(tracker, new());
        Runner.Load(graphPath, graph =>
        {
            Runner.Run(graph, new(null, ""), context);
            onGraphStarted?.Invoke();
        });
    }

    public void InterruptGraph() => runner?.Interrupt(null);

    public void RestartGraph()
    {
        // Stops the nodes and discards changed facts before the same graph starts over. The runner
        // is not involved, so the chain, its context and its tracker stay as they are.
        CurrentGraph?.Interrupt();
        CurrentGraph?.RestartGraph();
    }

    /// <summary>Called by nodes that open a preparation, so that it is closed if the chain ends before the enviro is loaded.</summary>
    internal void OnPreparationOpened() => isPreparing = true;

    /// <summary>Shows a message after the running chain has ended. Earlier it could cover the scene or be closed with it.</summary>
    internal void ShowMessageOnMap(string term)
    {
        if (IsBusy)
            pendingMessageTerm = term;
        else
            Show(term);
    }

    private GraphRunner CreateRunner()
    {
        // The handlers are attached once, as the Runner property keeps this instance for all later
        // chains.
        var created = createRunner();
        created.GraphEnded += (exitName, graphName) =>
        {
            Log.Info($"Script {graphName} ended{(exitName.Length > 0 ? $" with {exitName}" : "")}.");
            GraphEnded?.Invoke(exitName, graphName);
        };
        created.ChainEnding += isInterrupted => EndMainEvent(isInterrupted ? MainEventEndReason.Interuppted : MainEventEndReason.GraphEnd);
        created.BecameIdle += OnIdle;
        return created;
    }

    /// <summary>
    /// Returns true, after logging the running graph's name, when the caller must give up.
    /// </summary>
    private bool Refuses(string what)
    {
        if (IsBusy)
            signalBus.SafeFire(new LogSignal($"tried to start {what} but there's already a graph running: {Runner.CurrentGraphName}"));
        return IsBusy;
    }

    /// <summary>
    /// Call it only after the busy check, since it replaces the data of the encounter before.
    /// </summary>
    private void Begin(GraphMainEventTracker? tracker, EncounterContext encounter)
    {
        MainEventTracker = tracker;
        context = encounter;
    }

    private void StartFight(Script<FightInputs> script, MonsterInstance monster, Transform? lookAt, bool useBiome)
    {
        Begin(new(MainEventOrigin.MapFight), new() { OnMapStartPosition = monster.Position, LookAt = lookAt, InjectedPOIs = [monster] });
        RunChain(settings.PreFightGraphs, script, settings.PostFightGraphs, () =>
        {
            // Done here and not before the pre-graph, so that a cancelled fight marks no
            // encountered monster.
            pois.Value.SetEncounteredInstance(monster.Id);
            var biomes = useBiome ? pois.Value.GetBiomeByPlaceId(monster.PlaceId) : null;
            return new FightInputs(monster, lookAt, backgrounds.GetBackgroundForBiomes(biomes));
        });
    }

    /// <param name="beginMain">Called when the pre-graph allows the encounter to continue.</param>
    private void RunChain<TInputs>(InjectGraphsStorage pre, Script<TInputs> main, InjectGraphsStorage post, Func<TInputs> beginMain)
    {
        // When no pre-graphs are stored, an empty script runs and exits with "". That differs from
        // Terminate, so the main graph follows directly.
        Runner.Run(pre.GetGraph(facts.FactSource), new(), context, AfterPre);

        void AfterPre(string exitName, IResult? result)
        {
            // On Terminate nothing new is started, so the runner finds itself without a graph and
            // returns to the map. Otherwise the result travels in a copy of the context, and the
            // field keeps its value.
            if (exitName != Terminate)
                Runner.Run(main, beginMain(), context with { PreviousResult = result }, AfterMain);
        }

        void AfterMain(string exitName, IResult? result)
        {
            // Ends the analytics event before the post-graph, which does not count as part of it.
            // The second call, at the end of the chain, then has no effect.
            EndMainEvent(MainEventEndReason.GraphEnd);
            // The post-graph is selected only now, so it depends on the facts as they are after
            // the main graph. Without a callback it is the last of the chain.
            Runner.Run(post.GetGraph(facts.FactSource), new(), context with { PreviousResult = result });
        }
    }

    private void RunQuest(Script<QuestInputs> graph, Vector3 position, int questNodeId, long instanceId, Transform? lookAt)
    {
        Begin(
            new(MainEventOrigin.Quest, graph.Name),
            new() { OnMapStartPosition = position, LookAt = lookAt, QuestNodeId = questNodeId, QuestNodeInstanceId = instanceId });
        Runner.Run(graph, new(lookAt, location.WorldSpaceToCoords(position).ToString()), context);
    }

    private void EndMainEvent(MainEventEndReason reason)
    {
        // Skips a missing tracker and one that has already ended, so the end signal is sent once
        // per encounter.
        if (MainEventTracker is not { IsInProgress: true } tracker)
            return;
        tracker.SetEnd(reason);
        signalBus.SafeFire(new UniversalChainedEvent(tracker.Guid, ChainElementProperty.EndSignal));
    }

    private void OnIdle(string? messageTerm)
    {
        // This module receives the signal too: its handler clears isPreparing, and the
        // interruption finds no graph to stop.
        if (isPreparing)
            signalBus.SafeFire(new CombatPreparationEndedSignal(IsInterrupted: true));
        // A message from the runner, such as a failure, takes precedence, and the pending one is
        // then dropped.
        messageTerm ??= pendingMessageTerm;
        pendingMessageTerm = null;
        if (messageTerm is not null)
            Show(messageTerm);
        // Comes last because it can start a new chain, which makes the module busy again.
        FireQueuedGraph();
    }

    private void Show(string messageTerm)
    {
        var message = GraphTexts.Message(messageTerm);
        signalBus.SafeFire(message);
        if (messageTerm != GraphTexts.QuestEndRefused)
            return;
        // The server may have gone back to a copy, or the player has gone on at another computer. Only a new start loads where the quests are now.
        signalBus.Subscribe<WindowClosed>(closed =>
        {
            // Other windows may close first, so only the one with this message's content resets
            // the game.
            if (closed.Content == message.Content)
                signalBus.Fire(new ResetGame());
        });
    }

    private void FireQueuedGraph()
    {
        if (queuedStoryGraphId is not { } nodeId)
            return;
        // Cleared before the start, so that the request is not repeated at the next idle. It is
        // also lost if no matching point exists.
        queuedStoryGraphId = null;
        var player = location.PlayerWorldSpaceLocation;
        // MinBy returns the first of equal values, so after Reverse the last point wins a tie: of
        // the squared distances 9, 4, 4 the third is taken.
        var nearest = pois.Value.Instances.Values.OfType<QuestPoiInstance>().Where(point => point.QuestNodeId == nodeId)
            .Reverse().MinBy(point => Vector3.DistanceSquared(point.Position, player));
        if (nearest is not null)
        {
            var path = AssetsPaths.GetBehaviourGraphPath(nearest.BehaviourGraphName);
            StartQuestGraph(path, context.OnMapStartPosition, nodeId, nearest.Id, context.LookAt);
        }
    }

    /// <summary>
    /// The enviro is left automatically. If the server has opened the fight, the module stays busy until the server has answered its end.
    /// </summary>
    private void SurrenderFight()
    {
        if (CurrentGraph is not { CurrentNode: not null } graph)
        {
            signalBus.SafeFire(new LogSignal(CurrentGraph is null
                ? "Tried to surrender fight but _currentGraph was null"
                : $"Tried to surrender fight but CurrentNode of graph {CurrentGraph.Name} was null"));
            return;
        }

        // Recorded before any waiting, so that the event ends when the player gives up and not
        // when the server answers.
        EndMainEvent(MainEventEndReason.Interuppted);
        // True means that an answer is awaited: only the nodes are stopped, and the graph stays
        // current. False, or no surrenderable node, ends the chain at once.
        if (graph.CurrentNodeOfType<ISurrenderable>()?.Surrender(OnAnswered) == true)
            graph.Interrupt();
        else
            InterruptGraph();

        void OnAnswered()
        {
            // Another graph may be current when the answer arrives, and it must not be
            // interrupted.
            if (CurrentGraph == graph)
                InterruptGraph();
        }
    }
}

/// <summary>A node that must notify the server when the player gives up.</summary>
public interface ISurrenderable
{
    /// <returns>False when no notification is needed; the callback is not called then.</returns>
    bool Surrender(Action onResponseReceived);
}
