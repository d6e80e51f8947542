/*
 * Holds the state of the current season and keeps it in line with the server. Each successful
 * progress response goes through OnProgress, which replaces the event and all trackers and then
 * raises OnActiveEventChanged. Tick compares the season with the catalogue at intervals and starts
 * a resynchronization when it has begun or ended. Claims go through Act, which lets one run at a
 * time and resynchronizes after a refusal. The rank at each claim is stored in the preferences,
 * since the rewards shown afterwards depend on it.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Contracts;

/// <summary>The current season: its tasks, and the final reward after all of them have been claimed.</summary>
public sealed class SeasonContractsModule(
    Catalogues catalogues,
    Func<DailyQuest, QuestProgress> createTracker,
    ContractBanners banners,
    IPlayerInventory inventory,
    IWorldProgress worldProgress,
    NewItemMarker newItems,
    IPersistentDataController preferences,
    ISyncedTimeSource time,
    IClientWorker client,
    ISynchronizer synchronizer,
    SignalBus signalBus) : IModule, ITickable
{
    private const string SEASON_COMPLETION_TAG = "season_completion";
    private const string SEASON_NOTIFICATION_KEY = "last_shown_season_notification";
    private const string CLAIM_RANK_KEY = "season_claim_rank";
    private const string ANNOUNCED_KEY = "season_announced";

    /// <summary>Interval in seconds for checking whether the season has changed.</summary>
    private const float REFRESH_TICK = 180;

    private readonly List<QuestProgress> tasks = [];
    private PendingRequest? claim;
    /// <summary>
    /// Holds first the event synchronization and then the progress request that follows it, so Tick
    /// starts no second round while either is waiting.
    /// </summary>
    private PendingRequest? resync;
    /// <summary>
    /// A reading of the real-time clock, not a countdown. Zero makes the check due at the next
    /// tick.
    /// </summary>
    private double nextCheck = REFRESH_TICK;

    /// <summary>The event and all trackers have been replaced by the server's current data.</summary>
    public event Action<SeasonEventData.Event?>? OnActiveEventChanged;

    public event Action? OnContractClaimed;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.SeasonContractModule;

    public bool Interruptable => false;

    public string InitializationText => "";

    public SeasonEventData.Event? ActiveEvent { get; private set; }

    public int EventId { get; private set; }

    /// <summary>Whether the final reward has been claimed.</summary>
    public bool MonsterEventClaimed { get; private set; }

    /// <summary>The player's rank when they claimed the final reward, or else their current one. It decides what the reward is.</summary>
    public MorvaneRankType RewardRank =>
        (MonsterEventClaimed ? RecallRank(SEASON_COMPLETION_TAG) : null) ?? worldProgress.CurrentMorvaneRank?.Type ?? MorvaneRankType.Zero;

    /// <summary>All tasks by id, including claimed ones.</summary>
    public IReadOnlyList<QuestProgress> SubContractProgresses => tasks;

    public int ClaimedContracts => tasks.Count(task => task.IsClaimed);

    /// <summary>
    /// A season without tasks does not count as finished, otherwise its final reward would be due
    /// at once.
    /// </summary>
    public bool AreAllTasksClaimed => tasks.Count > 0 && ClaimedContracts == tasks.Count;

    private static IReadOnlyList<string> BadgePath => Keys.Preset.ContractSeasonNotifiContainerIds;

    private bool IsLastRewardDue => ActiveEvent is not null && AreAllTasksClaimed && !MonsterEventClaimed;

    public void InitializeModule()
    {
        signalBus.Subscribe<MethodMessage<GetMonsterEventProgressResponse>>(OnProgress);
        signalBus.Subscribe<ClockJumped>(RequestRefresh);
        signalBus.Subscribe<FeatureUnlockedSignal>(unlocked =>
        {
            if (unlocked.FeatureType == FeatureType.TimedTasks)
                RequestRefresh();
        });
        synchronizer.Synchronize<GetMonsterEventProgressResponse>(Method.GetMonsterEventProgress, progress =>
        {
            OnProgress(progress);
            // Set after the first load, so that Restore sends no analytics event for tasks that
            // were already waiting to be claimed.
            Initialized = true;
        });
    }

    /// <summary>Makes the next tick check whether the season has changed.</summary>
    public void RequestRefresh() => nextCheck = 0;

    public void Tick()
    {
        if (!Initialized || resync is { IsWaiting: true } || Host.Current.Clock.RealTime < nextCheck)
            return;
        nextCheck = Host.Current.Clock.RealTime + REFRESH_TICK;
        var now = time.Now.UtcDateTime;
        // Without a season, the state is outdated once the catalogue has an active one; with a
        // season, once that one is no longer active.
        var isOutdated = ActiveEvent is null
            ? catalogues.SeasonEvents.TryGetCurrentActiveEvent(SeasonEventData.EventType.Monster, now, out _)
            : !ActiveEvent.IsActive(now);
        if (isOutdated)
            Resynchronize();
    }

    /// <summary>Claims the final reward.</summary>
    public void Claim(Action<bool> callback) => Act<ClaimMonsterEventResponse>(new ClaimMonsterEventRequest(), callback, response =>
    {
        if (!response.Success)
            return false;
        // RewardRank reads this value as soon as the reward counts as claimed. Without it, a later
        // rank change would alter the reward that is shown.
        SaveRank(SEASON_COMPLETION_TAG);
        MonsterEventClaimed = true;
        signalBus.SafeFire(new UnregisterClaimNotificationEvent<string>(BadgePath, SEASON_COMPLETION_TAG));
        return true;
    });

    public void ClaimSubContract(QuestProgress task, Action<bool> callback)
    {
        // OnProgress replaces the trackers, so one from before a reload is no longer in the list
        // and is refused without a request.
        if (tasks.Contains(task))
            Act<ClaimDailyContractResponse>(new ClaimDailyContractRequest(task.QuestId), callback, response => OnTaskClaimed(task, response));
        else
            callback(false);
    }

    /// <summary>Allows one claim at a time. If the server refuses it, the local state is outdated and is requested again.</summary>
    private void Act<T>(IMethodMessageRequest request, Action<bool> callback, Func<T, bool> apply)
        where T : IMethodMessageResponse
    {
        if (claim is { IsWaiting: true })
        {
            // A claim made while another is waiting fails quietly, without a banner or a
            // resynchronization.
            callback(false);
            return;
        }

        claim = client.Send<T>(request, signalBus, response =>
        {
            // Local state is updated before the callback runs, so a card that redraws itself there
            // already shows the claim.
            var succeeded = apply(response);
            callback(succeeded);
            if (succeeded)
                return;
            banners.ShowClaimRefused();
            Resynchronize();
        }, blockInput: true);
    }

    private bool OnTaskClaimed(QuestProgress task, ClaimDailyContractResponse response)
    {
        // The response must name the same task, or the claim is treated as refused.
        if (!response.Success || response.DailyQuestId != task.QuestId)
            return false;
        SaveRank(task.ContractSlug);
        task.Claim(RecallRank(task.ContractSlug));
        signalBus.SafeFire(new UnregisterClaimNotificationEvent<string>(BadgePath, task.ContractSlug));
        signalBus.SafeFire(new SeasonContractStepAnalyticsEvent(task));
        // True when this was the last unclaimed task, which makes the final reward claimable.
        if (IsLastRewardDue)
            Announce(SEASON_COMPLETION_TAG);
        if (inventory.TryGetItem(task.DailyQuestReward.ItemTypeId, out var item, task.DailyQuestReward.ItemId))
            newItems.Mark(item);
        // Raised after the task is marked as claimed, so that listeners read the new count.
        OnContractClaimed?.Invoke();
        return true;
    }

    /// <summary>The server only knows that a reward was claimed, but it differs by rank.</summary>
    private void SaveRank(string reward)
    {
        // The key includes the event: for event 7 and reward "abc" it is
        // "season_claim_rank_7_abc". An unknown rank is saved as Zero.
        preferences.SaveKey(KeyOf(CLAIM_RANK_KEY, reward), (int)(worldProgress.CurrentMorvaneRank?.Type ?? MorvaneRankType.Zero));
        preferences.SaveData();
    }

    /// <summary>Returns null if the reward was claimed on another device.</summary>
    private MorvaneRankType? RecallRank(string reward) =>
        preferences.GetKey<int>(KeyOf(CLAIM_RANK_KEY, reward), out var rank) ? (MorvaneRankType)rank : null;

    /// <summary>A task can return in a later season.</summary>
    private string KeyOf(string kind, string reward) => $"{kind}_{EventId}_{reward}";

    private void Resynchronize() => resync = client.Send<SynchronizeEventsResponse>(new SynchronizeEventsRequest(), signalBus, response =>
    {
        // The second request has an empty callback because its answer is handled by the OnProgress
        // subscription made in InitializeModule. If the first one fails, the state stays as it is
        // and a later tick tries again while it is still outdated.
        if (response.Result)
            resync = client.Send<GetMonsterEventProgressResponse>(new GetMonsterEventProgressRequest(), signalBus, _ => { });
    });

    private void OnProgress(MethodMessage<GetMonsterEventProgressResponse>? message)
    {
        // A missing or unsuccessful response leaves the current season untouched.
        if (message?.Data is not { Success: true } progress)
            return;
        MWLogger.Log(MWLoggerGroup.SeasonContract, $"Event {progress.EventId}: {progress.QuestsInProgress.Count} tasks in progress");
        // Must be set before the tasks are restored, because the preference keys for ranks and
        // announcements contain it.
        EventId = progress.EventId;
        ActiveEvent = catalogues.SeasonEvents.TryGetEvent(EventId, out var found) ? found : null;
        MonsterEventClaimed = ActiveEvent is not null && progress.IsEventClaimed;
        AnnounceNewSeason();
        // The old trackers must go first, or they would keep counting beside the new ones and the
        // tasks would be listed twice.
        DropTasks();

        foreach (var id in progress.CompletedQuests)
        {
            // A claimed task never gets SetProgress here, so its tracker does not listen for
            // contract events.
            if (Track(id) is { } task)
                task.Claim(RecallRank(task.ContractSlug));
        }

        foreach (var contract in progress.QuestsInProgress)
            Restore(contract);
        // Claimed tasks were added first; sorting by id keeps each task in its place on the page
        // after it is claimed.
        tasks.Sort((one, other) => one.QuestId.CompareTo(other.QuestId));

        if (tasks.Exists(task => task is { IsDone: true, IsClaimed: false }))
            signalBus.SafeFire(new TimedTasksStatusAnalyticsEvent());

        // Has to wait for both loops, since it depends on the complete list of tasks.
        if (IsLastRewardDue)
            Announce(SEASON_COMPLETION_TAG);
        // Raised last, because the page builds its cards from the finished list.
        OnActiveEventChanged?.Invoke(ActiveEvent);
    }

    private void AnnounceNewSeason()
    {
        // Shows the banner once per season. Without a season -1 is stored, so the next one differs
        // from it and is announced.
        if (ActiveEvent is not null && preferences.GetInt(SEASON_NOTIFICATION_KEY) != ActiveEvent.EventId)
            banners.ShowNewSeason();
        preferences.SaveKey(SEASON_NOTIFICATION_KEY, ActiveEvent?.EventId ?? -1);
    }

    private void DropTasks()
    {
        foreach (var task in tasks)
        {
            // Ends the tracker's subscription to contract events and removes its listeners.
            task.Dissolve();
            signalBus.SafeFire(new UnregisterClaimNotificationEvent<string>(BadgePath, task.ContractSlug));
        }

        tasks.Clear();
        signalBus.SafeFire(new UnregisterClaimNotificationEvent<string>(BadgePath, SEASON_COMPLETION_TAG));
    }

    private QuestProgress? Track(int id)
    {
        // A task that the catalogue does not know is left out, and so does not count towards the
        // total either.
        if (!catalogues.DailyQuests.TryGetValue(id, out var quest))
            return null;
        tasks.Add(createTracker(quest));
        return tasks[^1];
    }

    private void Restore(DailyContract contract)
    {
        if (Track(contract.DailyContractId) is not { } task)
            return;
        task.SetProgress(contract.Progress);
        // Attached after SetProgress, so counters that are already complete do not run
        // OnCompleted. That case is handled below, with a different analytics event.
        task.ContractCompleted += OnCompleted;
        if (!task.IsDone)
            return;
        Announce(task.ContractSlug);
        if (Initialized)
            signalBus.SafeFire(new SeasonContractStepNotClaimedAnalyticsEvent(task, EventId));
    }

    private void OnCompleted(QuestProgress task)
    {
        signalBus.SafeFire(new SeasonContractDoneNotClaimedAnalyticsEvent(EventId));
        Announce(task.ContractSlug);
    }

    private void Announce(string badge)
    {
        // The badge is registered on each call, since DropTasks removes it at every reload. The
        // banner appears once per event and badge, because the key saved below outlasts the
        // reload.
        signalBus.SafeFire(new RegisterClaimNotificationEvent<string>(BadgePath, badge));
        if (!preferences.HasKey(KeyOf(ANNOUNCED_KEY, badge)))
            banners.ShowTaskCompleted();
        preferences.SaveKey(KeyOf(ANNOUNCED_KEY, badge), true);
    }
}
