using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Profile;

/// <summary>Requests about the player's profile, bestiary and level path.</summary>
internal static class ProfileRules
{
    private const int PathPass = 1;

    public static void AddTo(MethodTable methods)
    {
        methods.Tell<GetPlayerInfoRequest>((turn, _) => Info(turn));
        methods.Tell<GetKilledMonstersRequest>((turn, _) => Kills(turn));
        methods.Tell<GetSkillsRequest>((turn, _) => Skills(turn));
        methods.Tell<GetAchievementsRequest>((turn, _) => Trophies(turn));
        methods.Tell<GetPassProgressRequest>((turn, request) => request.PassId == PathPass ? Path(turn) : null);
        methods.Do<SetCustomizationHeadRequest>(SetHead);
        methods.Do<SetGenderRequest>(SetGender);
        methods.Do<SetNameRequest>(SetName);
        methods.Do<AddGoldRequest>(AddGold);
        methods.Do<AddExpRequest>(AddExperience);
        methods.Do<ClaimMonsterKnowledgeRewardRequest>(ClaimKnowledge);
        methods.Do<ResolveRewardsRequest>((turn, _) => HandOut(turn));
        methods.Do<ClaimPassSlotRewardsRequest>(ClaimLevel);
    }

    public static GetPlayerInfoResponse Info(Turn turn)
    {
        var player = turn.Player;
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

    public static GetKilledMonstersResponse Kills(Turn turn) => new()
    {
        KilledMonsters = turn.Player.Bestiary.Kills,
        ClaimedMonsterKnowledgeTiers = turn.Player.Bestiary.ClaimedTiers,
    };

    public static GetSkillsResponse Skills(Turn turn) => new() { Skills = [.. turn.Player.Progress.Skills] };

    public static GetAchievementsResponse Trophies(Turn turn) => new() { Success = true, Achievements = turn.Player.Bestiary.Trophies };

    public static GetPassProgressResponse Path(Turn turn)
    {
        var progress = turn.Player.Progress;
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

    private static SetCustomizationHeadResponse? SetHead(Turn turn, SetCustomizationHeadRequest request)
    {
        if (!turn.Data.Static.CustomizationHeads.Exists(head => head.Id == request.Param))
            return null;
        turn.Player.Character.Head = request.Param;
        return new(true, request.Param);
    }

    private static SetGenderResponse? SetGender(Turn turn, SetGenderRequest request)
    {
        if (!Enum.IsDefined((Gender)request.Param))
            return null;
        turn.Player.Character.Gender = (Gender)request.Param;
        return new(true, request.Param);
    }

    private static SetNameResponse? SetName(Turn turn, SetNameRequest request)
    {
        if (!Character.IsValidName(request.Name))
            return null;
        turn.Player.Character.Name = request.Name;
        return new(true);
    }

    private static AddGoldResponse? AddGold(Turn turn, AddGoldRequest request)
    {
        if (!turn.Data.IsDeveloper)
            return null;
        turn.Player.Wallet.Add(CurrencyType.SoftCurrency, request.Param);
        return new(true, turn.Player.Wallet.Soft);
    }

    private static AddExpResponse? AddExperience(Turn turn, AddExpRequest request)
    {
        if (!turn.Data.IsDeveloper || request.Param < 1)
            return null;
        Levels.Gain(turn, request.Param);
        return new(true, turn.Player.Progress.Experience);
    }

    /// <summary>Thresholds add up: the second tier takes the kills of the first and its own.</summary>
    private static ClaimMonsterKnowledgeRewardResponse? ClaimKnowledge(Turn turn, ClaimMonsterKnowledgeRewardRequest request)
    {
        var bestiary = turn.Player.Bestiary;
        var tiers = turn.Data.KnowledgeTiers(request.MonsterId);
        var claimed = bestiary.ClaimedTiers.GetValueOrDefault(request.MonsterId);
        if (claimed >= tiers.Count || bestiary.Kills.GetValueOrDefault(request.MonsterId) < tiers.Take(claimed + 1).Sum(tier => tier.Threshold))
            return null;
        var tier = tiers[claimed];
        bestiary.ClaimedTiers[request.MonsterId] = claimed + 1;
        turn.Player.Wallet.Add((CurrencyType)tier.RewardCurrencyTypeId, tier.Reward);
        return new() { Success = true, MonsterId = request.MonsterId, Reward = tier.Reward, RewardCurrencyTypeId = tier.RewardCurrencyTypeId };
    }

    private static ResolveRewardsResponse HandOut(Turn turn)
    {
        var pending = turn.Player.Progress.Pending;
        var items = new List<AlchemyItem>();
        foreach (var thing in pending)
        {
            Gifts.Give(turn, thing.Type, thing.Id, thing.Amount);
            items.AddRange(Enumerable.Range(0, thing.Amount).Select(_ => new AlchemyItem { Type = thing.Type, ItemId = thing.Id }));
        }

        pending.Clear();
        return new() { Success = true, Items = items };
    }

    private static ClaimPassSlotRewardsResponse? ClaimLevel(Turn turn, ClaimPassSlotRewardsRequest request)
    {
        if (request.PassId != PathPass || request.PassTypeId != (int)PassConditionType.Experience
            || !turn.Player.Progress.Unclaimed.Remove(request.PassSlotOrder))
            return null;
        var gifts = turn.Data.LevelRewards(request.PassSlotOrder).Claimable;
        foreach (var gift in gifts)
            Gifts.Give(turn, gift.Type, gift.Id, gift.Amount);
        return new()
        {
            Result = true,
            PassId = request.PassId,
            PassConditionTypeId = request.PassTypeId,
            PassOrder = request.PassSlotOrder,
            Rewards = [.. gifts.Select(gift => new DailyQuestReward(gift.Type, gift.Id, gift.Amount))],
        };
    }
}
