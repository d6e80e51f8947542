/*
 * Answers requests about the player's identity, money, experience, skills, bestiary and level
 * path. AddTo registers the handlers; those that only read are queries, and most of them also
 * build sections of the initial player data in StartRules. Commands that can refuse make their
 * checks first and return null before anything has changed. Levels.Gain fills Progress.Unclaimed,
 * from which ClaimLevel later takes one level per request, while HandOut empties Progress.Pending
 * at once.
 */
using MorvaneWorld.Server.Inventory;

namespace MorvaneWorld.Server.Profile;

/// <summary>Requests about the player's profile, bestiary and level path.</summary>
internal static class ProfileRules
{
    private const int PathPass = 1;

    /// <summary>
    /// HandOut and ClaimLevel have to be commands: run a second time, they would find Pending empty
    /// or the level already removed, and a repeat would get another answer than the first request.
    /// </summary>
    public static void AddTo(MethodTable methods)
    {
        methods.Query<GetPlayerInfoRequest>((context, _) => Info(context));
        methods.Query<GetKilledMonstersRequest>((context, _) => Kills(context));
        methods.Query<GetSkillsRequest>((context, _) => Skills(context));
        methods.Query<GetAchievementsRequest>((context, _) => Trophies(context));
        methods.Query<GetPassProgressRequest>((context, request) => request.PassId == PathPass ? Path(context) : null);
        methods.Command<SetCustomizationHeadRequest>(SetHead);
        methods.Command<SetGenderRequest>(SetGender);
        methods.Command<SetNameRequest>(SetName);
        methods.Command<AddGoldRequest>(AddGold);
        methods.Command<AddExpRequest>(AddExperience);
        methods.Command<ClaimMonsterKnowledgeRewardRequest>(ClaimKnowledge);
        methods.Command<IncreaseKilledMonsterCountRequest>(AddToBestiary);
        methods.Command<ResolveRewardsRequest>((context, _) => HandOut(context));
        methods.Command<ClaimPassSlotRewardsRequest>(ClaimLevel);
    }

    public static GetPlayerInfoResponse Info(RequestContext context)
    {
        var player = context.Player;
        return new()
        {
            Success = true,
            Name = player.Character.Name,
            SoftCurrency = player.Wallet.Soft,
            HardCurrency = player.Wallet.Hard,
            Exp = player.Progress.Experience,
            Head = player.Character.Head,
            Gender = player.Character.Gender,
            TutorialFinished = player.Journal.IsTutorialFinished,
            PlayerStats = player.Character.Stats,
        };
    }

    public static GetKilledMonstersResponse Kills(RequestContext context) => new()
    {
        KilledMonsters = context.Player.Bestiary.Kills,
        ClaimedMonsterKnowledgeTiers = context.Player.Bestiary.ClaimedTiers,
    };

    public static GetSkillsResponse Skills(RequestContext context) => new() { Skills = [.. context.Player.Progress.Skills] };

    public static GetAchievementsResponse Trophies(RequestContext context) =>
        new() { Success = true, Achievements = context.Player.Bestiary.Trophies };

    /// <summary>
    /// The slot is the level reached, and the progress counts only from that level on: a player of
    /// level 4 with 30 experience since then gets 4 and 30, not the total. The last entry lists the
    /// levels that still wait for ClaimLevel.
    /// </summary>
    public static GetPassProgressResponse Path(RequestContext context)
    {
        var progress = context.Player.Progress;
        return new()
        {
            Result = true,
            PassId = PathPass,
            AchievedSlots = new Dictionary<PassConditionType, int> { [PassConditionType.Experience] = progress.Level },
            ConditionTypeCurrentProgress = new Dictionary<PassConditionType, int> { [PassConditionType.Experience] = progress.LevelExperience },
            ConditionTypeNotAcquiredConsumables = new Dictionary<PassConditionType, IReadOnlySet<int>>
            {
                [PassConditionType.Experience] = progress.Unclaimed,
            },
        };
    }

    private static SetCustomizationHeadResponse? SetHead(RequestContext context, SetCustomizationHeadRequest request)
    {
        if (!context.Data.Static.CustomizationHeads.Exists(head => head.Id == request.Param))
            return null;
        context.Player.Character.Head = request.Param;
        return new(true, request.Param);
    }

    private static SetGenderResponse? SetGender(RequestContext context, SetGenderRequest request)
    {
        // The cast accepts any number, so without this check an undefined value would be stored
        // and passed on by Info.
        if (!Enum.IsDefined((Gender)request.Param))
            return null;
        context.Player.Character.Gender = (Gender)request.Param;
        return new(true, request.Param);
    }

    private static SetNameResponse? SetName(RequestContext context, SetNameRequest request)
    {
        if (!Character.IsValidName(request.Name))
            return null;
        context.Player.Character.Name = request.Name;
        return new(true);
    }

    private static AddGoldResponse? AddGold(RequestContext context, AddGoldRequest request)
    {
        if (!context.Data.IsDeveloper)
            return null;
        context.Player.Wallet.Add(CurrencyType.SoftCurrency, request.Param);
        return new(true, context.Player.Wallet.Soft);
    }

    private static AddExpResponse? AddExperience(RequestContext context, AddExpRequest request)
    {
        // Levels.Gain returns silently for amounts below 1. Refusing them here keeps the answer
        // from reporting a success that changed nothing.
        if (!context.Data.IsDeveloper || request.Param < 1)
            return null;
        Levels.Gain(context, request.Param);
        return new(true, context.Player.Progress.Experience);
    }

    /// <summary>Stores a monster that was met in a story fight. The game cannot report kills: these follow from the exits of quest steps.</summary>
    private static IncreaseKilledMonsterCountResponse? AddToBestiary(RequestContext context, IncreaseKilledMonsterCountRequest request)
    {
        if (request.KillCount != 0 || context.Data.Monster(request.MonsterId) is null)
            return null;
        // Adding 0 creates a missing entry and leaves an existing count, such as 7, as it is. The
        // next line relies on the entry, since the indexer throws for a missing key.
        context.Player.Bestiary.Add(request.MonsterId, kills: 0);
        return new(true, request.MonsterId, context.Player.Bestiary.Kills[request.MonsterId]);
    }

    /// <summary>Kills add up: a tier requires its own kills in addition to those of the previous tiers.</summary>
    private static ClaimMonsterKnowledgeRewardResponse? ClaimKnowledge(RequestContext context, ClaimMonsterKnowledgeRewardRequest request)
    {
        var bestiary = context.Player.Bestiary;
        var tiers = context.Data.KnowledgeTiers(request.MonsterId);
        var claimed = bestiary.ClaimedTiers.GetValueOrDefault(request.MonsterId);
        // The number of claimed tiers is also the index of the next one, so the first test keeps
        // that index in range. With thresholds 5, 10 and 20 and one tier claimed, the second needs
        // 5 + 10 = 15 kills.
        if (claimed >= tiers.Count || bestiary.Kills.GetValueOrDefault(request.MonsterId) < tiers.Take(claimed + 1).Sum(tier => tier.Threshold))
            return null;
        var tier = tiers[claimed];
        bestiary.ClaimedTiers[request.MonsterId] = claimed + 1;
        context.Player.Wallet.Add((CurrencyType)tier.RewardCurrencyTypeId, tier.Reward);
        return new() { Success = true, MonsterId = request.MonsterId, Reward = tier.Reward, RewardCurrencyTypeId = tier.RewardCurrencyTypeId };
    }

    private static ResolveRewardsResponse HandOut(RequestContext context)
    {
        var pending = context.Player.Progress.Pending;
        var items = new List<AlchemyItem>();
        foreach (var thing in pending)
        {
            ItemGrants.Give(context, thing.Type, thing.Id, thing.Amount);
            // One entry per piece: an amount of 3 becomes three items with the same id.
            items.AddRange(Enumerable.Range(0, thing.Amount).Select(_ => new AlchemyItem { Type = thing.Type, ItemId = thing.Id }));
        }

        // Emptied only after the loop, since a list must not change while it is enumerated. A
        // later request with nothing pending still succeeds, with no items.
        pending.Clear();
        return new() { Success = true, Items = items };
    }

    private static ClaimPassSlotRewardsResponse? ClaimLevel(RequestContext context, ClaimPassSlotRewardsRequest request)
    {
        // Remove is both the test and the mark: it returns false for a level that was not reached,
        // has nothing to claim or was claimed before. It stands last, so that a wrong pass id or
        // type does not use up the level.
        if (request.PassId != PathPass || request.PassTypeId != (int)PassConditionType.Experience
            || !context.Player.Progress.Unclaimed.Remove(request.PassSlotOrder))
            return null;
        // ToList is needed because Unpack rolls random amounts whenever it is enumerated: without
        // it, the loop below and the answer would roll separately, and the player could be told
        // other amounts than were given. Equal items are merged, so 2 and 3 of the same type and
        // id become one gift of 5.
        var gifts = context.Data.LevelRewards(request.PassSlotOrder).Claimable.SelectMany(gift => Unpack(context, gift))
            .SelectMany(gift => ItemGrants.PayForOwned(context, gift))
            .GroupBy(gift => (gift.Type, gift.Id), (item, parts) => new ItemAmount(item.Type, item.Id, parts.Sum(part => part.Amount))).ToList();
        foreach (var gift in gifts)
            ItemGrants.Give(context, gift.Type, gift.Id, gift.Amount);
        return new()
        {
            Result = true,
            PassId = request.PassId,
            PassConditionTypeId = request.PassTypeId,
            PassOrder = request.PassSlotOrder,
            Rewards = [.. gifts.Select(gift => new DailyQuestReward(gift.Type, gift.Id, gift.Amount))],
        };
    }

    /// <summary>The pack of a level is opened when it is claimed. Packs from other sources are kept, to be sent to friends.</summary>
    private static IEnumerable<ItemAmount> Unpack(RequestContext context, ItemAmount gift)
    {
        if (gift.Type != ItemTypeIds.Pack)
            return [gift];
        var contents = context.Data.Tables.Packs.Contents.Where(row => row.PackId == gift.Id);
        // The rows are rolled anew for each pack: two packs of three rows make six rolls. Rows
        // that roll 0 are dropped, so they appear neither in the grants nor in the answer. A pack
        // among the contents stays closed.
        return Enumerable.Repeat(contents, gift.Amount).SelectMany(rows => rows)
            .Select(row => new ItemAmount(row.ItemTypeId, row.ItemId, row.Roll(context.Random)))
            .Where(item => item.Amount > 0);
    }
}
