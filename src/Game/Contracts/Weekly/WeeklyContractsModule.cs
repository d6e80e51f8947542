/*
 * Keeps the stamp card in step with the server and gives each slot the state that the panel draws.
 * Server answers, won fights, the new-day signal and claims change the dates, the unlock flag and
 * the reward. UpdateStates then derives the slot states from the dates, the flag and the saved
 * preferences, and raises OnStampsStateUpdate. When an animation ends, OnAnimationEnded saves the
 * result, so that it is not shown again. InitializeModule must run first, because it sizes the
 * array that defines the cap.
 */
using MorvaneWorld.Player;
using MorvaneWorld.Protocol.Contracts;

namespace MorvaneWorld.Contracts;

/// <summary>The stamp card: one stamp per day for the first won fight, and a reward for the full card.</summary>
public sealed class WeeklyContractsModule(
    Catalogues catalogues,
    IGameConfigData config,
    IPlayerInventory inventory,
    NewItemMarker newItems,
    ContractBanners banners,
    IPersistentDataController preferences,
    ISyncedTimeSource time,
    IClientWorker client,
    ISynchronizer synchronizer,
    SignalBus signalBus) : IModule, ITickable
{
    private const string WEEKLY_SLUG = "weekly";
    /// <summary>
    /// The slot index is appended, so slot 0 is stored under a key ending in STAMP0. A changed
    /// prefix loses the saved states, and animations play again.
    /// </summary>
    private const string STAMP_PROPERTY_NAME_PREFIX = "MorvaneWorld.Modules.GUI.DailyContracts.STAMP";
    private const int NEW_DAY_RESYNC_TICKS_THRESHOLD = 1500;

    /// <summary>The server's day may start slightly later than the game's, so the card is requested several times.</summary>
    private const int ResyncsAfterNewDay = 4;

    /// <summary>The server chooses the number, and each stamp is drawn.</summary>
    private const int MaxStamps = 100;

    private readonly List<DateTime> dates = [];
    private StampState[] states = [];
    private PendingRequest? claim;
    private int resyncsLeft;
    private int ticksToResync;

    public event Action? OnStampsStateUpdate;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.WeeklyContractModule;

    public bool Interruptable => false;

    public string InitializationText => "";

    /// <summary>Whether a stamp can be earned today.</summary>
    public bool NewStampUnlocked { get; private set; }

    public int StampsCap => states.Length;

    public int StampsCollected => dates.Count;

    /// <summary>The server's day of each collected stamp.</summary>
    public IReadOnlyList<DateTime> StampsCollectionDates => dates;

    public IReadOnlyList<StampState> StampStates => states;

    public WeeklyQuestReward? WeeklyQuestReward { get; private set; }

    public Item? RewardItem =>
        WeeklyQuestReward is { } reward && inventory.TryGetItem(reward.ItemTypeId, out var item, reward.ItemId) ? item : null;

    private static IReadOnlyList<string> BadgePath => Keys.Preset.ContractDailyNotifiContainerIds;

    private bool IsFull => StampsCollected >= StampsCap;

    public void InitializeModule()
    {
        // Sized before the subscriptions, because the handlers use its length as the cap.
        states = new StampState[Math.Clamp(config.WeeklyStampsMaxCount, 0, MaxStamps)];
        signalBus.Subscribe<OnGameStarted>(UpdateStates);
        signalBus.Subscribe<NewDaySignal>(OnNewDay);
        signalBus.Subscribe<StampAnimationEndedSignal>(OnAnimationEnded);
        signalBus.Subscribe<ContractEventOccurred>(OnContractEvent);
        signalBus.Subscribe<MethodMessage<GetWeeklyContractProgressResponse>>(OnProgress);
        signalBus.Subscribe<MethodMessage<AddWeeklyStampsResponse>>(added =>
        {
            if (added.Data.Result && !IsFull)
                AddStamp();
        });
        synchronizer.Synchronize<GetWeeklyContractProgressResponse>(Method.GetWeeklyContractProgress, progress =>
        {
            OnProgress(progress);
            // Set even if OnProgress ignored an unsuccessful answer, so the start-up goes on with
            // an empty card.
            Initialized = true;
        });
    }

    public void Tick()
    {
        // While no resync is left, the counter stands still. OnNewDay sets it to 0, so the next
        // tick sends at once; then 1500 ticks pass between requests. The four requests go out on
        // ticks 1, 1502, 3003 and 4504.
        if (resyncsLeft == 0 || ticksToResync-- > 0)
            return;
        resyncsLeft--;
        ticksToResync = NEW_DAY_RESYNC_TICKS_THRESHOLD;
        client.Send(new GetWeeklyContractProgressRequest());
    }

    public void SendWeeklyClaimRequest()
    {
        if (claim is not { IsWaiting: true })
            claim = client.Send<ClaimWeeklyContractResponse>(new ClaimWeeklyContractRequest(), signalBus, OnClaimed, blockInput: true);
    }

    private static DateTime DateOf(int unixDay) => DateTime.UnixEpoch.AddDays(unixDay);

    private void OnProgress(MethodMessage<GetWeeklyContractProgressResponse>? message)
    {
        if (message?.Data is not { Success: true } card)
            return;
        dates.Clear();
        dates.AddRange(card.Stamps.Take(StampsCap).Select(DateOf));
        // With a last stamp on day 20000, the flag is false on day 20000 and true on day 20001. An
        // empty card has no last stamp, so the separate date keeps a day that was already used
        // from counting again.
        NewStampUnlocked = time.UnixDays > (card.Stamps is [.., var last] ? last : card.LastStampAcquiredDate);
        SetReward(card.RewardId);
        UpdateStates();
    }

    private void SetReward(int id)
    {
        // An unknown id keeps the previous reward.
        if (catalogues.WeeklyQuestRewards.TryGetValue(id, out var reward))
            WeeklyQuestReward = reward;
    }

    /// <summary>No request is needed: the server adds the stamp for the same fight itself.</summary>
    private void OnContractEvent(ContractEventOccurred done)
    {
        if (done.ContractEvent is not FightFinished { Won: true } || !NewStampUnlocked || IsFull)
            return;
        AddStamp();
        signalBus.SafeFire(new StampAddedLocallySignal());
    }

    private void AddStamp()
    {
        // Cleared before UpdateStates, so that the slot after the new stamp becomes Locked, not
        // ReadyToUnlock.
        NewStampUnlocked = false;
        dates.Add(DateOf(time.UnixDays));
        UpdateStates();
    }

    private void OnNewDay()
    {
        // Unlocks without waiting for the server; a later answer recomputes the flag. On a full
        // card this changes no slot, as none is left to unlock.
        NewStampUnlocked = true;
        resyncsLeft = ResyncsAfterNewDay;
        ticksToResync = 0;
        UpdateStates();
    }

    private void OnClaimed(ClaimWeeklyContractResponse response)
    {
        // Removed whatever the answer is. After a refusal, the requested progress registers it
        // again through UpdateStates if the card is still full.
        signalBus.SafeFire(new UnregisterClaimNotificationEvent<string>(BadgePath, WEEKLY_SLUG));
        if (!response.Result)
        {
            banners.ShowClaimRefused();
            client.Send(new GetWeeklyContractProgressRequest());
            return;
        }

        dates.Clear();
        SetReward(response.NewRewardId);
        // The old card's saved states would skip the new card's animations.
        Array.Clear(states);
        // Must come before UpdateStates, which reads the states back from the preferences.
        SaveStates();
        UpdateStates();

        // A null result from Pay does not match the pattern, so an unknown or unpaid reward leads
        // to a full inventory request instead.
        if (catalogues.WeeklyQuestRewards.TryGetValue(response.ClaimedRewardId, out var reward) && Pay(reward) is var (item, amount))
            signalBus.ShowClaimed(catalogues, [(item, amount)], bigOpenSfx: true);
        else
            inventory.RequestInventorySynchronization();
    }

    private (Item Item, int Amount)? Pay(WeeklyQuestReward reward)
    {
        if (inventory.TryAddItem(reward.ItemTypeId, reward.ItemId, reward.Amount, out var item))
        {
            newItems.Mark(item);
            return (item, reward.Amount);
        }

        // Only armors and swords that could not be added are replaced by currency; other rewards
        // give null.
        var isCompensated = reward.ItemTypeId is ItemTypeIds.Armors or ItemTypeIds.Swords;
        return isCompensated && inventory.TryAddItem(ItemTypeIds.Currencies, (int)reward.CurrencyType, reward.CurrencyAmount, out item)
            ? (item, reward.CurrencyAmount)
            : null;
    }

    private void UpdateStates()
    {
        for (var i = 0; i < states.Length; i++)
            states[i] = StateOf(i, saved: (StampState)preferences.GetInt(STAMP_PROPERTY_NAME_PREFIX + i));
        if (IsFull)
            signalBus.SafeFire(new RegisterClaimNotificationEvent<string>(BadgePath, WEEKLY_SLUG));
        OnStampsStateUpdate?.Invoke();
    }

    /// <summary>
    /// With 3 stamps, slots 0 and 1 are Claimed. Slot 2, the newest, is ReadyToClaim until Claimed
    /// has been saved for it. Slot 3 can be unlocked if today's stamp is open, and later slots are
    /// Locked.
    /// </summary>
    private StampState StateOf(int index, StampState saved) => (index - StampsCollected) switch
    {
        -1 when saved != StampState.Claimed => StampState.ReadyToClaim,
        < 0 => StampState.Claimed,
        0 when NewStampUnlocked => saved == StampState.Unlocked ? StampState.Unlocked : StampState.ReadyToUnlock,
        _ => StampState.Locked,
    };

    private void OnAnimationEnded(StampAnimationEndedSignal ended)
    {
        // The index must lie within the card. No update event is raised here, so listeners must
        // handle the end of the animation themselves.
        states[ended.StampIndex] = ended.StampStateBeforeAnimation switch
        {
            StampState.ReadyToUnlock => StampState.Unlocked,
            StampState.ReadyToClaim => StampState.Claimed,
            _ => states[ended.StampIndex],
        };
        SaveStates();
    }

    private void SaveStates()
    {
        for (var i = 0; i < states.Length; i++)
            preferences.SaveKey(STAMP_PROPERTY_NAME_PREFIX + i, (int)states[i]);
    }
}
