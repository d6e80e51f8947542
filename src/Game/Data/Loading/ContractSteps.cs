using MorvaneWorld.Protocol;
using MorvaneWorld.Story;
using MorvaneWorld.Ui;
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Data;

/// <summary>Contracts, trophies, season events and the weekly card.</summary>
internal static class ContractSteps
{
    private static readonly int Ranks = Enum.GetValues<MorvaneRankType>().Length;

    public static void LoadContracts(CatalogueLoad load)
    {
        var details = new ContractData(load.Rows);
        var contracts = new Dictionary<int, BaseContract?>();
        foreach (var row in load.Rows.Contracts)
            contracts[row.Id] = BuildContract(row, details);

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

    public static void LoadWeeklyQuestsRewards(CatalogueLoad load) => load.Each(load.Rows.WeeklyQuestRewards, row =>
        load.Catalogues.WeeklyQuestRewards.Add(row.Id, new WeeklyQuestReward(
            row.Id, row.WeeklyQuestTierId, (ItemTypeIds)row.ItemTypeId, row.Amount, row.ItemId, CurrencyType.SoftCurrency, row.Gold)));

    private static void LoadDailyQuests(CatalogueLoad load, Dictionary<int, BaseContract?> contracts)
    {
        var rewardRows = load.Rows.DailyQuestRewards.ToLookup(row => row.DailyQuestId);
        load.Each(load.Rows.DailyQuests, row =>
        {
            var rewards = new DailyQuestReward[Ranks];
            Array.Fill(rewards, DailyQuest.NoReward);
            foreach (var reward in rewardRows[row.Id].Where(reward => IsRank(reward.MorvaneRankId)))
                rewards[reward.MorvaneRankId] = new DailyQuestReward((ItemTypeIds)reward.RewardTypeId, reward.RewardId, reward.Amount);
            load.Catalogues.DailyQuests.Add(row.Id, new DailyQuest(contracts[row.ContractId], rewards, load.Icons)
            {
                Id = row.Id,
                Name = load.Translate("CONTRACTS/NAMES/DAILY_CONTRACTS/", row),
                Description = load.Translate("CONTRACTS/DESCRIPTIONS/DAILY_CONTRACTS/", row),
                Slug = row.Slug,
            });
        });

        foreach (var row in load.Rows.DailyQuestContracts)
        {
            if (!load.Catalogues.DailyQuests.TryGetValue(row.DailyQuestId, out var daily))
                continue;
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
                rewards[rank] = [.. rewardRows[row.Id].Where(reward => reward.MorvaneRankId == rank)
                    .Select(reward => new DailyQuestReward((ItemTypeIds)reward.RewardTypeId, reward.RewardId, reward.Amount))];
            }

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

    /// <summary>Nothing for a kind that is not counted here.</summary>
    private static BaseContract? BuildContract(Rows.Contract row, ContractData details)
    {
        switch (row.ContractTypeId)
        {
            case 1: return new MonsterSlayingContract(row, [.. details.Monsters[row.Id]]);
            case 2: return new NestsClearedContract(row);
            case 3: return new DistanceTraveledContract(row);
            case 4: return new BombsThrownContract(row, [.. details.Bombs[row.Id]]);
            case 6: return new ItemCraftingContract(row, [.. details.Crafts[row.Id]]);
            case 7: return new LevelUpContract(row);
            case 8: return new SkillAcquiringContract(row, [.. details.Skills[row.Id]]);
            case 9: return new QuestCompletingContract(row, [.. details.Quests[row.Id]]);
            case 10: return new CombatPreparationUsageContract(row, [.. details.CombatPreparationItems[row.Id]]);
            case 11: return new CombatActionContract(row, [.. details.Actions[row.Id]], [.. details.Swords[row.Id]]);
            case 12: return new GatheringContract(row, [.. details.Ingredients[row.Id]]);
            case 13: return null;
            default:
                Log.Error($"Unsupported contract.ContractTypeId:{row.ContractTypeId}");
                return null;
        }
    }

    private static bool IsRank(int number) => number >= 0 && number < Ranks;

    /// <summary>What each contract counts, by its number.</summary>
    private sealed class ContractData(Rows rows)
    {
        public ILookup<int, int> Monsters { get; } = rows.ContractMonsters.ToLookup(row => row.ContractId, row => row.MonsterId);
        public ILookup<int, int> Actions { get; } = rows.ContractActions.ToLookup(row => row.ContractId, row => row.ActionType);
        public ILookup<int, int> Crafts { get; } = rows.ContractCrafts.ToLookup(row => row.ContractId, row => row.ItemId);
        public ILookup<int, int> Quests { get; } = rows.ContractQuests.ToLookup(row => row.ContractId, row => row.QuestId);
        public ILookup<int, int> Skills { get; } = rows.ContractSkills.ToLookup(row => row.ContractId, row => row.SkillId);
        public ILookup<int, int> Ingredients { get; } = rows.ContractIngredients.ToLookup(row => row.ContractId, row => row.ItemId);
        public ILookup<int, int> Bombs { get; } = rows.ContractBombs.ToLookup(row => row.ContractId, row => row.BombId);
        public ILookup<int, int> Swords { get; } = rows.ContractSwordUsages.ToLookup(row => row.ContractId, row => row.SwordId);

        public ILookup<int, int> CombatPreparationItems { get; } =
            rows.ContractCombatPreparationItems.ToLookup(row => row.ContractId, row => row.ItemId);
    }
}
