/*
 * Keeps the player's daily contracts in step with the server. Public methods such as ClaimContract
 * only send requests; the list changes when a response arrives, through Track, which creates and
 * inserts a tracker, and Drop, which dissolves and removes one. Events then tell the daily page
 * and its cards what has changed. InitializeModule subscribes the handlers before it asks for the
 * first list, and Tick sends the second request after a new day.
 */
using MorvaneWorld.Story;

namespace MorvaneWorld.Contracts;

/// <summary>The player's daily contracts. The list is changed only by responses of the server.</summary>
public sealed class DailyContractsModule(
    IIntStorage<DailyQuest> catalogue,
    Func<DailyQuest, QuestProgress> createTracker,
    ContractBanners banners,
    IClientWorker client,
    ISynchronizer synchronizer,
    ISyncedTimeSource time,
    SignalBus signalBus) : IModule, ITickable
{
    /// <summary>
    /// Add ignores ids beyond this number, and the daily page requests more contracts while it has
    /// fewer cards.
    /// </summary>
    public const int CONTRACTS_CAP = 3;

    /// <summary>The server's day may start slightly later than the game's, so new contracts are requested a second time.</summary>
    private static readonly TimeSpan RetryDelay = TimeSpan.FromSeconds(30);

    private readonly List<QuestProgress> contracts = [];
    /// <summary>
    /// The last claim, exchange or drop that was sent. Act sends no other one while this is
    /// waiting.
    /// </summary>
    private PendingRequest? action;
    /// <summary>
    /// Null if no second request is due. A comparison with null is false, so Tick then does
    /// nothing.
    /// </summary>
    private DateTimeOffset? retryAt;

    public event Action<bool>? OnReshuffleStateChange;

    /// <summary>Arguments: the removed contract and the new one.</summary>
    public event Action<QuestProgress, QuestProgress>? OnDailyContractReplace;

    /// <summary>
    /// Raised when the player drops a contract. A claim raises OnDailyContractClaim instead, so the
    /// card can play its animation before it goes.
    /// </summary>
    public event Action<QuestProgress>? OnDailyContractRemove;

    public event Action<QuestProgress>? OnDailyContractAdd;

    public event Action<QuestProgress>? OnDailyContractCompletion;

    public event Action<QuestProgress>? OnDailyContractClaim;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.DailyContractModule;

    public bool Interruptable => false;

    public string InitializationText => "";

    public bool CanReshuffleContract { get; private set; }

    public IReadOnlyList<QuestProgress> DailyContractProgresses => contracts;

    private static IReadOnlyList<string> BadgePath => Keys.Preset.ContractDailyNotifiContainerIds;

    public void InitializeModule()
    {
        signalBus.Subscribe<MethodMessage<GetDailyContractsResponse>>(OnList);
        // A failed response becomes an empty list, so Add has nothing to do.
        signalBus.Subscribe<MethodMessage<AddDailyContractResponse>>(added => Add(added.Data.Success ? added.Data.Contract : []));
        signalBus.Subscribe<MethodMessage<AddSpecifiedDailyContractResponse>>(added => Add(added.Data.Success ? [added.Data.Contract] : []));
        signalBus.Subscribe<MethodMessage<DailyContractCompletedResponse>>(completed => Find(completed.Data.Contract)?.Complete());
        signalBus.Subscribe<TutorialFinishedSignal>(RefreshDailyContracts);
        signalBus.Subscribe<NewDaySignal>(OnNewDay);
        synchronizer.Synchronize<GetDailyContractsResponse>(Method.GetDailyContracts, list =>
        {
            OnList(list);
            // Set after the list is read, so a contract that completes during the reading shows
            // its banner but sends no analytics event.
            Initialized = true;
        });
    }

    public void Tick()
    {
        if (time.Now >= retryAt)
        {
            // Cleared first, so the request is sent once and not on each later tick.
            retryAt = null;
            SyncDailyContracts();
        }
    }

    public void RefreshDailyContracts() => client.Send(new GetDailyContractsRequest());

    /// <summary>Requests new contracts for the free slots.</summary>
    public void SyncDailyContracts() => client.Send(new AddDailyContractRequest());

    [Command("addContract", "Add contract with id")]
    public void AddContract(int id) => client.Send(new AddSpecifiedContractRequest(id));

    public void ClaimContract(QuestProgress contract) =>
        Act<ClaimDailyContractResponse>(new ClaimDailyContractRequest(contract.QuestId), response =>
        {
            if (!response.Success)
                banners.ShowClaimRefused();
            // The server has counted less than the client, so the card gets the server's count and
            // the contract can be continued.
            if (response.ResultCode == (int)ErrorCode.DAILY_QUEST_NOT_COMPLETED)
                Recount(contract.QuestId);
            // Drop returns null if the contract has already left the list. Then there is no
            // banner, event or animation.
            if (!response.Success || Drop(response.DailyQuestId) is not { } claimed)
                return;
            banners.ShowPaid(claimed.DailyQuestReward);
            signalBus.SafeFire(new DailyContractDoneAnalyticsEvent(claimed));
            OnDailyContractClaim?.Invoke(claimed);
        });

    public void ReshuffleContract(QuestProgress contract) =>
        Act<ReshuffleDailyContractResponse>(new ReshuffleDailyContractRequest(contract.QuestId), response =>
        {
            // Param is the id of the new contract. It is checked here because Replace drops the
            // old contract before it tracks the new one, and an unknown id would leave the slot
            // empty without a replace event.
            if (!response.Result || !catalogue.TryGetValue(response.Param, out _))
                return;
            SetReshuffleState(false);
            Replace(contract.QuestId, new DailyContract(response.Param, []));
        });

    public void RemoveDailyContract(QuestProgress contract) =>
        Act<RemoveDailyContractResponse>(new RemoveDailyContractRequest(contract.QuestId), response =>
        {
            if (!response.Result)
                return;
            if (Drop(response.Param) is { } removed)
                OnDailyContractRemove?.Invoke(removed);
            // Asks for a contract for the slot that has become free.
            SyncDailyContracts();
        });

    /// <summary>Allows one action at a time. Ignores further clicks until the response.</summary>
    private void Act<T>(IMethodMessageRequest request, Action<T> onResponse)
        where T : IMethodMessageResponse
    {
        // The pattern also matches null, so the first action passes.
        if (action is not { IsWaiting: true })
            action = client.Send(request, signalBus, onResponse, blockInput: true);
    }

    /// <summary>Replaces the local progress by the server's, which may be lower, for example if it rejected a fight.</summary>
    private void Recount(int id) => client.Send<GetDailyContractsResponse>(new GetDailyContractsRequest(), signalBus, list =>
    {
        // If the server no longer lists the contract, the local one stays as it is.
        if (list.Contracts.FirstOrDefault(contract => contract.DailyContractId == id) is { } counted)
            Replace(id, counted);
    });

    private void OnList(MethodMessage<GetDailyContractsResponse>? message)
    {
        if (message?.Data is not { Success: true } list)
            return;
        MWLogger.Log(MWLoggerGroup.DailyContract, $"{list.Contracts.Count} contracts from the server");
        CanReshuffleContract = list.CanReshuffle;
        foreach (var contract in list.Contracts)
        {
            // Track returns null for a contract that is already in the list, so a repeated
            // response neither doubles it nor resets its progress.
            if (Track(contract, contracts.Count) is { } tracker)
                OnDailyContractAdd?.Invoke(tracker);
        }

        if (list.CanAdd)
            SyncDailyContracts();
    }

    private void Add(IReadOnlyList<int> ids)
    {
        foreach (var id in ids)
        {
            // The limit is checked for each id. With two contracts and the ids 7 and 8, 7 takes
            // the third slot and 8 is skipped.
            if (contracts.Count >= CONTRACTS_CAP || Track(new DailyContract(id, []), contracts.Count) is not { } tracker)
                continue;
            OnDailyContractAdd?.Invoke(tracker);
            banners.ShowNewContract(() => contracts.Contains(tracker));
            signalBus.SafeFire(new RegisterUnreadNotificationEvent<string>(BadgePath, tracker.ContractSlug));
        }
    }

    private void Replace(int id, DailyContract replacement)
    {
        // The place must be found before Drop shortens the list. To replace 7 in 4, 7, 9, place is
        // 1, Drop leaves 4, 9, and the new contract goes in between. If the id is missing, place
        // is -1, but Drop returns null and Track is not reached.
        var place = contracts.FindIndex(contract => contract.QuestId == id);
        if (Drop(id) is { } old && Track(replacement, place) is { } tracker)
            OnDailyContractReplace?.Invoke(old, tracker);
    }

    private QuestProgress? Find(int id) => contracts.Find(contract => contract.QuestId == id);

    /// <summary>
    /// Returns null, and changes nothing, if the contract is already in the list or not in the
    /// catalogue.
    /// </summary>
    private QuestProgress? Track(DailyContract contract, int place)
    {
        if (Find(contract.DailyContractId) is not null || !catalogue.TryGetValue(contract.DailyContractId, out var quest))
            return null;
        var tracker = createTracker(quest);
        // Subscribed before the progress is set, so a completion raised by SetProgress is not
        // missed. The tracker is not in the list yet at that moment.
        tracker.ContractCompleted += OnCompleted;
        tracker.SetProgress(contract.Progress);
        contracts.Insert(place, tracker);
        return tracker;
    }

    /// <summary>
    /// Returns the removed tracker, so that callers can still pass it to events, or null if the id
    /// is not in the list. Both kinds of marks are removed, whether the contract was unread,
    /// finished or neither.
    /// </summary>
    private QuestProgress? Drop(int id)
    {
        if (Find(id) is not { } tracker)
            return null;
        tracker.Dissolve();
        contracts.Remove(tracker);
        signalBus.SafeFire(new UnregisterUnreadNotificationEvent<string>(BadgePath, tracker.ContractSlug));
        signalBus.SafeFire(new UnregisterClaimNotificationEvent<string>(BadgePath, tracker.ContractSlug));
        return tracker;
    }

    private void OnCompleted(QuestProgress tracker)
    {
        banners.ShowContractCompleted(tracker.ContractName);
        if (Initialized)
            signalBus.SafeFire(new DailyContractDoneNotClaimedAnalyticsEvent(tracker));
        signalBus.SafeFire(new RegisterClaimNotificationEvent<string>(BadgePath, tracker.ContractSlug));
        OnDailyContractCompletion?.Invoke(tracker);
    }

    private void OnNewDay()
    {
        // Requests at once and again after the delay: for a new day at 00:00:00, the second
        // request goes out with the first tick from 00:00:30 on. The exchange becomes available
        // without waiting for a response.
        SyncDailyContracts();
        retryAt = time.Now + RetryDelay;
        SetReshuffleState(true);
    }

    private void SetReshuffleState(bool canReshuffle)
    {
        CanReshuffleContract = canReshuffle;
        OnReshuffleStateChange?.Invoke(canReshuffle);
    }
}
