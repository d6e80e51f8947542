/*
 * Reacts to the server's answers about claimed weekly, seasonal and daily contracts. Each handler
 * leaves on a failed answer, finds the contract or reward in the catalogues and reports it to
 * analytics. Seasonal and daily rewards depend on the player's rank and are added to the inventory
 * here, whereas a weekly one is only reported. Money from all three goes through ReportMoney. The
 * constructor does all the subscribing, so an instance only has to exist.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Contracts;
using MorvaneWorld.Graphs;
using static MorvaneWorld.Analytics.EarnVirtualCurrencyAnalyticsEventModel;

namespace MorvaneWorld.Player;

/// <summary>Grants claimed contract rewards to the player.</summary>
public sealed class ContractRewards
{
    private readonly Catalogues catalogues;
    private readonly IPlayerInventory inventory;
    private readonly IWorldProgress worldProgress;
    private readonly IBehaviourGraphModule graphs;
    private readonly NewItemMarker newItems;
    private readonly SignalBus signalBus;

    public ContractRewards(
        Catalogues catalogues,
        IPlayerInventory inventory,
        IWorldProgress worldProgress,
        IBehaviourGraphModule graphs,
        NewItemMarker newItems,
        SignalBus signalBus)
    {
        this.catalogues = catalogues;
        this.inventory = inventory;
        this.worldProgress = worldProgress;
        this.graphs = graphs;
        this.newItems = newItems;
        this.signalBus = signalBus;
        signalBus.Subscribe<MethodMessage<ClaimWeeklyContractResponse>>(OnWeekly);
        signalBus.Subscribe<MethodMessage<ClaimMonsterEventResponse>>(OnSeasonEvent);
        signalBus.Subscribe<MethodMessage<ClaimDailyContractResponse>>(OnDaily);
        // A stamp has no reward of its own, so the event carries no data.
        signalBus.Subscribe<StampAddedLocallySignal>(() =>
            signalBus.SafeFire(new UniversalEvent(EventNames.WeeklyStampReceived, FireBaseOnly: true)));
    }

    /// <summary>
    /// The rank as a number, with a missing rank counted as Zero. Seasonal rewards use it as an
    /// index, and daily ones turn it back into the enum.
    /// </summary>
    private int Rank => (int)(worldProgress.CurrentMorvaneRank?.Type ?? MorvaneRankType.Zero);

    /// <summary>Only reported. The class that sent the request refreshes the player's possessions.</summary>
    private void OnWeekly(MethodMessage<ClaimWeeklyContractResponse> response)
    {
        if (!response.Data.Result || !catalogues.WeeklyQuestRewards.TryGetValue(response.Data.ClaimedRewardId, out var reward))
            return;
        // All reports about this claim carry the same id, so that they can be matched. Without a
        // tracked main event, a new one is made.
        var guid = graphs.MainEventTracker?.Guid.ToString() ?? NewGuid();
        // A reward may hold a currency amount of its own, which then takes precedence: 50 in
        // currency and an item amount of 1 are reported as 50.
        var amount = reward.CurrencyAmount >= 1 ? reward.CurrencyAmount : reward.Amount;
        signalBus.SafeFire(new UniversalEvent(
            EventNames.WeeklyContractDone,
            StringMap: new Dictionary<string, string> { ["guid"] = guid },
            LongMap: new Dictionary<string, long> { ["reward_type"] = reward.Id, ["reward_amount"] = amount },
            FireBaseOnly: true));
        // Looked up only for its slug. The result is ignored, because the report also goes out
        // without one.
        inventory.TryGetItem(reward.ItemTypeId, out var item, reward.ItemId);
        signalBus.SafeFire(new ItemEarnedAnalyticsEvent(
            new ItemEarnedAnalyticsEventModel(guid, item?.Slug, ItemEarnedAnalyticsEventModel.SourceType.WeeklyContract, amount)));
        // If the item is itself a currency, its id is the currency type and Amount the sum.
        // Otherwise the separate currency fields apply, if they hold anything. At most one of the
        // two is reported.
        if (reward.ItemTypeId == ItemTypeIds.Currencies)
            ReportMoney(guid, (CurrencyType)reward.ItemId, reward.Amount, EventSourceType.WeeklyContract);
        else if (reward.CurrencyAmount >= 1)
            ReportMoney(guid, reward.CurrencyType, reward.CurrencyAmount, EventSourceType.WeeklyContract);
    }

    private void OnSeasonEvent(MethodMessage<ClaimMonsterEventResponse> response)
    {
        if (!response.Data.Success)
            return;
        signalBus.SafeFire(new SeasonContractDoneAnalyticsEvent(response.Data.EventId));
        // The rank must be a valid index: a map with 3 entries serves ranks 0 to 2, and a rank of
        // 3 gets nothing. The completed contract has already been reported by then.
        if (!catalogues.SeasonEvents.TryGetEvent(response.Data.EventId, out var seasonEvent) || Rank >= seasonEvent.RewardMapByRank.Length)
            return;
        foreach (var reward in seasonEvent.RewardMapByRank[Rank])
        {
            // Only an item that was really added is marked as new. A failure does not stop the
            // remaining rewards.
            if (inventory.TryAddItem(reward.ItemTypeId, reward.ItemId, reward.Amount, out var item))
                newItems.Mark(item);
            if (reward.ItemTypeId == ItemTypeIds.Currencies)
                ReportMoney(NewGuid(), (CurrencyType)reward.ItemId, reward.Amount, EventSourceType.SeasonContract);
        }
    }

    private void OnDaily(MethodMessage<ClaimDailyContractResponse> response)
    {
        if (!response.Data.Success || !catalogues.DailyQuests.TryGetValue(response.Data.DailyQuestId, out var contract))
            return;
        // A daily contract gives a single reward for the rank, unlike the list of a seasonal one.
        var reward = contract.GetReward((MorvaneRankType)Rank);
        if (inventory.TryAddItem(reward.ItemTypeId, reward.ItemId, reward.Amount, out _) && reward.ItemTypeId == ItemTypeIds.Currencies)
            ReportMoney(NewGuid(), (CurrencyType)reward.ItemId, reward.Amount, EventSourceType.DailyContract);
    }

    private static string NewGuid() => Guid.NewGuid().ToString();

    private void ReportMoney(string guid, CurrencyType currency, int amount, EventSourceType source)
    {
        // A cast from an item id to the enum succeeds for any number. Without this check, an
        // unknown one would be reported as bare digits instead of a name.
        if (Enum.IsDefined(currency))
        {
            signalBus.SafeFire(new EarnVirtualCurrencyAnalyticsEvent(
                new EarnVirtualCurrencyAnalyticsEventModel(guid, currency.ToString(), amount, source)));
        }
    }
}
