/*
 * Builds the goals of contracts first and then the records that use them, sharing one dictionary
 * from contract id to goal. A null in it means that the contract exists but has no goal on the
 * client, which differs from a missing key. Daily quests take their main and linked goals from the
 * dictionary, while trophies and events do not need it. Rewards of daily quests and events are
 * stored in arrays indexed by rank number.
 */
using MorvaneWorld.Protocol.Contracts;
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Data;

/// <summary>Loads contracts, trophies, season events and the weekly card.</summary>
internal static class ContractSteps
{
    /// <summary>
    /// The length of the reward arrays. Indexing by rank works as long as the ranks are numbered
    /// from 0 without gaps: with 5 ranks, the indexes are 0 to 4.
    /// </summary>
    private static readonly int Ranks = Enum.GetValues<MorvaneRankType>().Length;

    public static void LoadContracts(CatalogueLoad load)
    {
        var contracts = new Dictionary<int, Goal?>();
        // Contracts without a goal are stored as null too, so that LoadDailyQuests can tell them
        // from ids that the table lacks.
        foreach (var row in load.Rows.Contracts)
            contracts[row.Id] = BuildContract(load.Rows, row);

        load.Each(load.Rows.Achievements, row => load.Catalogues.Trophies.Add(row.Id, new Trophy(load.Icons)
        {
            Id = row.Id,
            Name = load.Translate("ACHIEVEMENTS/NAMES/", row),
            Description = load.Translate("ACHIEVEMENTS/DESCRIPTIONS/", row),
            Slug = row.Slug,
            Rewards =
            [
                .. load.Rows.AchievementRewards.Where(reward => reward.AchievementId == row.Id)
                    .Select(reward => ((ItemTypeIds)reward.RewardTypeId, reward.RewardId, reward.Amount)),
            ],
        }));
        LoadDailyQuests(load, contracts);
        LoadEvents(load);
    }

    /// <summary>
    /// The Gold column has no currency of its own, so it is paired with SoftCurrency here.
    /// </summary>
    public static void LoadWeeklyQuestsRewards(CatalogueLoad load) => load.Each(load.Rows.WeeklyQuestRewards, row =>
        load.Catalogues.WeeklyQuestRewards.Add(row.Id, new WeeklyQuestReward(
            row.Id, row.WeeklyQuestTierId, (ItemTypeIds)row.ItemTypeId, row.Amount, row.ItemId, CurrencyType.SoftCurrency, row.Gold)));

    private static void LoadDailyQuests(CatalogueLoad load, Dictionary<int, Goal?> contracts)
    {
        var rewardRows = load.Rows.DailyQuestRewards.ToLookup(row => row.DailyQuestId);
        load.Each(load.Rows.DailyQuests, row =>
        {
            // The pattern fails both for a missing contract and for a null goal. The return leaves
            // only the lambda, so the next daily quest is still processed.
            if (contracts.GetValueOrDefault(row.ContractId) is not { } contract)
            {
                Log.Error($"The catalogue omits DailyQuests {row.Id}: its contract {row.ContractId} is missing or cannot be counted.");
                return;
            }

            var rewards = new DailyQuestReward[Ranks];
            // Ranks without a reward row keep NoReward, so the array has no null entries.
            Array.Fill(rewards, DailyQuest.NoReward);
            // Rows with a rank outside the array are ignored instead of failing the whole quest.
            // There is one reward per rank here, so of two rows with the same rank the later one
            // counts.
            foreach (var reward in rewardRows[row.Id].Where(reward => IsRank(reward.MorvaneRankId)))
                rewards[reward.MorvaneRankId] = new DailyQuestReward((ItemTypeIds)reward.RewardTypeId, reward.RewardId, reward.Amount);
            load.Catalogues.DailyQuests.Add(row.Id, new DailyQuest(contract, rewards, load.Icons)
            {
                Id = row.Id,
                Name = load.Translate("CONTRACTS/NAMES/DAILY_CONTRACTS/", row),
                Description = load.Translate("CONTRACTS/DESCRIPTIONS/DAILY_CONTRACTS/", row),
                Slug = row.Slug,
            });
        });

        // Runs after the loop above, because the daily quests must exist before goals can be
        // linked to them. Links to a quest that was omitted are passed over.
        foreach (var row in load.Rows.DailyQuestContracts)
        {
            if (!load.Catalogues.DailyQuests.TryGetValue(row.DailyQuestId, out var daily))
                continue;
            // Only an unknown id is logged here. A null goal is skipped quietly, since
            // BuildContract has already reported it where that was needed.
            if (!contracts.TryGetValue(row.ContractId, out var linked))
                Log.Error($"Failed to add linked contract(id:{row.ContractId} for main contract (id:{row.DailyQuestId})");
            else if (linked is not null)
                daily.AddLinkedContract(linked);
        }
    }

    private static void LoadEvents(CatalogueLoad load)
    {
        var rewardRows = load.Rows.EventRewards.ToLookup(row => row.EventId);
        load.Each(load.Rows.Events, row =>
        {
            var rewards = new IReadOnlyList<DailyQuestReward>[Ranks];
            for (var rank = 0; rank < Ranks; rank++)
            {
                // Unlike daily quests, an event can give several rewards for one rank, so each
                // rank gets a list, which is empty if no row matches.
                rewards[rank] = [.. rewardRows[row.Id].Where(reward => reward.MorvaneRankId == rank)
                    .Select(reward => new DailyQuestReward((ItemTypeIds)reward.RewardTypeId, reward.RewardId, reward.Amount))];
            }

            // The cast accepts any number, so the check with IsDefined below maps unknown types to
            // NotDefined. A timestamp of -1 means no limit on that side: the event has then always
            // begun, or never ends.
            var type = (SeasonEventData.EventType)row.EventTypeId;
            load.Catalogues.SeasonEvents.Add(new SeasonEventData.Event(
                row.Id,
                Enum.IsDefined(type) ? type : SeasonEventData.EventType.NotDefined,
                row.Name,
                row.AvailableSinceTimestamp == -1 ? DateTime.MinValue : TimeUtilities.UnixTimeStampToDateTime(row.AvailableSinceTimestamp),
                row.AvailableToTimestamp == -1 ? DateTime.MaxValue : TimeUtilities.UnixTimeStampToDateTime(row.AvailableToTimestamp),
                rewards));
        });
    }

    /// <summary>Returns null for types that are not counted by the client.</summary>
    private static Goal? BuildContract(Rows rows, Rows.Contract row)
    {
        // Contracts of this type are expected to have no goal, so they return null without an
        // error in the log.
        const int questNodeOutputArchived = 13;
        var goal = Goal.Of(rows, row.Id);
        if (goal is null && row.ContractTypeId != questNodeOutputArchived)
            Log.Error($"Unsupported contract.ContractTypeId:{row.ContractTypeId}");
        return goal;
    }

    private static bool IsRank(int number) => number >= 0 && number < Ranks;
}
