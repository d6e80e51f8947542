/*
 * Holds the quest state of the current season and derives from it, together with the facts and the
 * story graph, the quest givers, journal pages and objective. State arrives from two
 * synchronizations, from pushed messages and from local calls such as AddStartedQuest and
 * FinishQuest. Results leave through the map module and the signal bus. Initialize has to run
 * before InitializeModule, which uses any message that was pushed in between. Wherever both are
 * refreshed, givers come before journal pages, because the locked pages are computed from
 * AvailableQuestNodeIds.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using MorvaneWorld.Analytics;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Story;

/// <summary>Manages the player's progress through the quests, and updates the map, the journal and the objective.</summary>
public sealed class StoryModule(
    IClientWorker client,
    IFactDatabaseModule facts,
    IPoiModule poiModule,
    QuestRelocation relocation,
    StoryGraph storyGraph,
    StoryModuleSettings settings,
    ISynchronizer synchronizer,
    SignalBus signalBus) : IStoryModule, IModule, IInitializable, ITickable
{
    /// <summary>Added to a quest's id, this is the id of the fact that holds the quest's current objective.</summary>
    public const int OBJECTIVE_FACT_PREFIX = 10000;

    /// <summary>
    /// Counted in calls of Tick, not in seconds, so the real interval depends on how often Tick is
    /// called.
    /// </summary>
    private const int RELOCATION_CHECK_TICKS = 100;

    private List<int> startedQuests = [];
    private HashSet<int> finishedQuests = [];
    private IReadOnlyList<QuestNodeInstance> currentActiveQuestNodeInstances = [];
    private IReadOnlyList<Location> activeLocations = [];
    /// <summary>
    /// The last pushed message. It takes precedence over the answer to the synchronization in
    /// InitializeModule.
    /// </summary>
    private GetActiveQuestNodeInstancesResponse? newQuestNodes;
    /// <summary>
    /// False until the first season state arrives, so that quests started in earlier sessions are
    /// not marked as unread.
    /// </summary>
    private bool hasSeasonState;
    private int currentSeason;
    private int tick;
    private (int Quest, int Objective) lastObjective;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.StoryModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/STORY_MODULE";

    public int TrackedQuestId { get; private set; } = TrackQuestRequest.NONE;

    public string TrackedObjective { get; private set; } = "";

    public IReadOnlySet<int> AvailableQuestNodeIds { get; private set; } = new HashSet<int>();

    public IReadOnlyList<int> StartedQuestIdList => startedQuests;

    /// <summary>Includes all seasons.</summary>
    public IReadOnlySet<int> FinishedQuestIdList => finishedQuests;

    public IReadOnlyDictionary<int, string> ActiveJournalLogs { get; private set; } = new Dictionary<int, string>();

    public IReadOnlyDictionary<int, string> FinishedJournalLogs { get; private set; } = new Dictionary<int, string>();

    public IReadOnlyDictionary<int, string> LockedJournalLogs { get; private set; } = new Dictionary<int, string>();

    public bool HasFinishedAll => storyGraph.HasFinishedAll(currentSeason, finishedQuests);

    /// <summary>
    /// For quest 12, fact 10012 holds the objective id that is looked up in the storage. An unknown
    /// quest or objective gives an empty string.
    /// </summary>
    private string CurrentObjective =>
        settings.ObjectivesStorage.GetTerm(TrackedQuestId, facts.GetFact(OBJECTIVE_FACT_PREFIX + TrackedQuestId), facts);

    /// <summary>
    /// Ids that the story graph does not know are left out, since their season cannot be
    /// determined.
    /// </summary>
    private HashSet<int> FinishedInSeason =>
        [.. finishedQuests.Where(id => storyGraph.TryGetQuest(id, out var quest) && quest.SeasonId == currentSeason)];

    /// <summary>Subscribes before the module starts, because the server may place a quest giver while other modules are starting.</summary>
    public void Initialize() => signalBus.Subscribe<MethodMessage<GetActiveQuestNodeInstancesResponse>>(message =>
    {
        newQuestNodes = message.Data;
        // Before initialization the message is only stored. The synchronization callback shows it
        // later.
        if (Initialized)
            ShowQuestNodes(newQuestNodes);
    });

    /// <summary>
    /// Subscribes to the signals before requesting state. Initialized becomes true once both
    /// requests have been issued, and is not set by their callbacks.
    /// </summary>
    public void InitializeModule()
    {
        Initialized = false;
        signalBus.Subscribe<MethodMessage<TrackQuestResponse>>(OnQuestTracked);
        signalBus.Subscribe<FactDatabaseUpdatedSignal>(UpdateQuestObjectives);
        signalBus.Subscribe<QuestCompletedSignal>(OnQuestCompleted);
        synchronizer.Synchronize<GetFinishedSeasonQuestsResponse>(Method.GetFinishedSeasonQuests, OnSeasonState);
        // A message that was pushed earlier wins over this answer. If both are null, the map is
        // left as it is.
        synchronizer.Synchronize<GetActiveQuestNodeInstancesResponse>(
            Method.GetActiveQuestNodeInstances, message => ShowQuestNodes(newQuestNodes ?? message?.Data));
        Initialized = true;
    }

    public void Tick()
    {
        // The order of the conditions matters: without a tracked quest the counter stands still,
        // while before initialization it keeps counting. A check that falls due during startup
        // therefore runs on the first tick afterwards.
        if (TrackedQuestId < 0 || ++tick < RELOCATION_CHECK_TICKS || !Initialized)
            return;
        tick = 0;
        // The first quest has no journal page, so there is no button to move it.
        if (storyGraph.GetJournalLog(currentSeason, TrackedQuestId) is { Length: > 0 })
            relocation.NotifyIfAvailable(TrackedQuestId);
        else
            relocation.MoveAutomatically(TrackedQuestId, OnQuestMoved);
    }

    public bool TryGetCurrentQuest([NotNullWhen(true)] out StoryGraph.Quest? quest) => storyGraph.TryGetQuest(TrackedQuestId, out quest);

    public bool TryGetQuestIdByQuestNodeId(int questNodeId, out int questId) =>
        storyGraph.TryGetQuestIdByQuestNodeId(questNodeId, out questId);

    public bool TryGetQuestNodeByQuestNodeId(int questNodeId, [NotNullWhen(true)] out StoryGraph.QuestNode? node) =>
        storyGraph.TryGetQuestNode(questNodeId, out node);

    /// <summary>
    /// Searches only the nodes from the latest server data, and returns null if the step is not
    /// active.
    /// </summary>
    public QuestNodeInstance? GetQuestNodeInstanceByQuestNodeId(int questNodeId) =>
        currentActiveQuestNodeInstances.FirstOrDefault(node => node.QuestNodeId == questNodeId);

    /// <summary>
    /// Changes local state only. The journal lists follow with the next UpdateJournalLogs, for
    /// example when the response to the end of the step is handled.
    /// </summary>
    public void AddStartedQuest(int questId, long questGiverInstanceId)
    {
        if (startedQuests.Contains(questId))
            return;
        MWLogger.Log(MWLoggerGroup.Story, $"Quest {questId} starts");
        startedQuests.Add(questId);
        // Saves the giver's cell, so that QuestRelocation does not offer a move to the place where
        // the quest began.
        relocation.RememberGiver(questId, questGiverInstanceId);
        if (storyGraph.GetJournalLog(currentSeason, questId) is { Length: > 0 })
            signalBus.SafeFire(new RegisterUnreadNotificationEvent<string>(Keys.Preset.JournalQuestNotifiContainerIds, Decimal(questId)));
    }

    /// <summary>
    /// The quest must be in finishedQuests before TryToResetTrackedQuest runs, because that method
    /// checks this set. Givers and journal pages are not refreshed here.
    /// </summary>
    public void FinishQuest(int questId)
    {
        MWLogger.Log(MWLoggerGroup.Story, $"Quest {questId} ends");
        finishedQuests.Add(questId);
        startedQuests.Remove(questId);
        relocation.ForgetGiver(questId);
        TryToResetTrackedQuest();
    }

    /// <summary>
    /// Applies the change at once, without waiting for the server's answer. lastObjective is left
    /// alone, so the next UpdateQuestObjectives reports the new quest's objective as new, not
    /// restated.
    /// </summary>
    public void SetTrackedQuest(int questId, bool manualToggle)
    {
        client.Send(new TrackQuestRequest(questId));
        TrackedQuestId = questId;
        ShowQuestNodes();
        var objective = CurrentObjective;
        // An unchanged term is not announced again. An empty one always is, so switching to a
        // quest without an objective still reaches the listeners.
        if (objective.Length > 0 && objective == TrackedObjective)
            return;
        TrackedObjective = objective;
        signalBus.SafeFire(new TrackingUpdate(objective, manualToggle));
    }

    public void HandleEndBehaviourGraphResponse(EndBehaviourGraphResponse response)
    {
        if (!response.Success)
            return;
        // Quests that were started or finished locally before this call now reach the map and the
        // journal.
        RefreshQuestGivers();
        UpdateJournalLogs();
        SetQuestNodes(response.Locations, response.QuestNodeInstances, response.ExpiringQuestNodeInstances);
    }

    public RelocationStatus CheckTrackedQuestForRelocation(int questId) =>
        questId == TrackedQuestId ? relocation.GetStatus(questId) : RelocationStatus.Unavailable;

    /// <summary>
    /// The callback runs only for a successful response, so a refusal leaves the current points in
    /// place.
    /// </summary>
    public void RelocateQuest() => relocation.Move(TrackedQuestId, OnQuestMoved);

    private void OnSeasonState(MethodMessage<GetFinishedSeasonQuestsResponse>? message)
    {
        // Without data, the previous state stays in force.
        if (message?.Data is not { } state)
            return;
        if (hasSeasonState)
        {
            // Must run before startedQuests is replaced below. With 3 and 5 known and 3, 5 and 8
            // received, only 8 is marked as unread.
            foreach (var questId in state.ActiveQuestIdList.Except(startedQuests))
                signalBus.Fire(new RegisterUnreadNotificationEvent<string>(Keys.Preset.JournalQuestNotifiContainerIds, Decimal(questId)));
        }

        hasSeasonState = true;
        currentSeason = state.CurrentSeason;
        TrackedQuestId = state.TrackedQuestId;
        // Copied into new collections, because AddStartedQuest and FinishQuest modify them later.
        startedQuests = [.. state.ActiveQuestIdList];
        finishedQuests = [.. state.FinishedQuests];
        // Needs the new tracked id and the new finished set, and comes before the journal and
        // objective updates so that they no longer see a finished quest as tracked.
        TryToResetTrackedQuest();
        RefreshQuestGivers();
        UpdateJournalLogs();
        UpdateQuestObjectives();
    }

    private void OnQuestMoved(RelocateQuestResponse response) =>
        SetQuestNodes(response.Locations, response.QuestNodeInstances, response.ExpiringQuestNodeInstances);

    private void ShowQuestNodes(GetActiveQuestNodeInstancesResponse? points)
    {
        if (points is not null)
            SetQuestNodes(points.Locations, points.QuestNodeInstances, points.ExpiringQuestNodeInstances);
    }

    /// <summary>
    /// Replaces the previous points entirely instead of merging them, so a caller must pass the
    /// complete lists.
    /// </summary>
    private void SetQuestNodes(
        IReadOnlyList<Location> locations, IReadOnlyList<QuestNodeInstance> nodes, IReadOnlyDictionary<long, int> expiring)
    {
        // An instance listed in expiring takes its Ttl from there. The others keep the value they
        // came with.
        foreach (var node in nodes)
            node.Ttl = expiring.GetValueOrDefault(node.InstanceId, node.Ttl);
        activeLocations = locations;
        currentActiveQuestNodeInstances = nodes;
        ShowQuestNodes();
    }

    /// <summary>Sends the locations each time, because the map removes those of cells that the player has left.</summary>
    private void ShowQuestNodes()
    {
        poiModule.UpdateLocations(activeLocations);
        poiModule.SetActiveQuestNodes(currentActiveQuestNodeInstances, TrackedQuestId);
    }

    /// <summary>
    /// The result can still contain first steps of started quests, because the graph passes over
    /// only finished ones.
    /// </summary>
    private void RefreshQuestGivers()
    {
        AvailableQuestNodeIds = storyGraph.GetAvailableQuestNodeIds(currentSeason, facts, FinishedInSeason);
        poiModule.SetActiveQuestGivers(AvailableQuestNodeIds);
    }

    private void UpdateJournalLogs()
    {
        // An unknown node becomes -1, for which PagesOf finds no page. If the available steps
        // belong to quests 4 and 6 and 4 has been started, only 6 is listed as locked.
        var available = AvailableQuestNodeIds.Select(node => TryGetQuestIdByQuestNodeId(node, out var questId) ? questId : -1);
        LockedJournalLogs = PagesOf(available.Except(startedQuests));
        ActiveJournalLogs = PagesOf(startedQuests);
        FinishedJournalLogs = PagesOf(FinishedInSeason);
        signalBus.Fire(new SetQuestsLogsSignal(ActiveJournalLogs, FinishedJournalLogs, LockedJournalLogs, TrackedQuestId));
    }

    /// <summary>
    /// Drops quests without a page, including the season's first quest, since GetJournalLog
    /// searches only its direct successors. A repeated id gives one entry.
    /// </summary>
    private Dictionary<int, string> PagesOf(IEnumerable<int> questIds)
    {
        var pages = new Dictionary<int, string>();
        foreach (var questId in questIds)
        {
            if (storyGraph.GetJournalLog(currentSeason, questId) is { Length: > 0 } address)
                pages[questId] = address;
        }

        return pages;
    }

    private void UpdateQuestObjectives()
    {
        TrackedObjective = CurrentObjective;
        // Compares ids rather than text, because the text can depend on other facts. If quest 12
        // stays at objective 3 while another fact changes, the pair (12, 3) repeats and the signal
        // is marked as restated. Objective 4 would count as new.
        var objective = (TrackedQuestId, facts.GetFact(OBJECTIVE_FACT_PREFIX + TrackedQuestId));
        var isRestated = objective == lastObjective;
        lastObjective = objective;
        signalBus.SafeFire(new UpdateQuestObjective(TrackedObjective, isRestated));
    }

    /// <summary>
    /// Does nothing unless the tracked quest is finished. The reset is local: no TrackQuestRequest
    /// is sent, and the map gets the new id with the next ShowQuestNodes.
    /// </summary>
    private void TryToResetTrackedQuest()
    {
        if (!finishedQuests.Contains(TrackedQuestId))
            return;
        TrackedQuestId = TrackQuestRequest.NONE;
        TrackedObjective = "";
        signalBus.SafeFire(new CompleteQuestObjective());
        signalBus.SafeFire(new TrackingUpdate("", ManualToggle: true));
    }

    private void OnQuestTracked(MethodMessage<TrackQuestResponse> message)
    {
        // The notification flag is shared by all quests, so it is cleared here to let the newly
        // tracked quest show its own.
        if (message.Data.Result)
            relocation.AllowNotification();
    }

    /// <summary>
    /// Reacts to QuestCompletedSignal. FinishQuest alone does not send this event.
    /// </summary>
    private void OnQuestCompleted(QuestCompletedSignal completed) => signalBus.SafeFire(
        new AFDedicatedEvent("quest_finished", new Dictionary<string, string> { ["af_param_1"] = Decimal(completed.Quest.Id) }));

    /// <summary>
    /// The invariant culture keeps notification keys and event parameters independent of the
    /// device's regional settings.
    /// </summary>
    private static string Decimal(int questId) => questId.ToString(CultureInfo.InvariantCulture);
}
