using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Data;

public enum PassInterval
{
    None = 0,
    OneTime = 1,
    Weekly = 2,
    Monthly = 3,
}

/// <summary>How the player's value is compared with that of a condition.</summary>
public enum PassConditionsRequirementsType
{
    None = 0,
    Equal = 1,
    Greater = 2,
    Lower = 3,
    EqualsGreater = 4,
    EqualsLower = 5,
}

public enum PassRewardType
{
    None = 0,

    /// <summary>Granted automatically.</summary>
    Passive = 1,

    /// <summary>Must be claimed by the player.</summary>
    Claimable = 2,
}

/// <summary>A sequence of conditions with rewards. The player's levels are one pass.</summary>
public sealed class Pass(IEnumerable<PassCondition> conditions, ItemIcons? icons = null) : Item(icons)
{
    public PassInterval PassInterval { get; init; }

    /// <summary>By type, then by order number.</summary>
    public IReadOnlyDictionary<PassConditionType, IReadOnlyDictionary<int, PassCondition>> PassConditions { get; } =
        conditions.GroupBy(condition => condition.ConditionType).ToDictionary(
            group => group.Key,
            group => (IReadOnlyDictionary<int, PassCondition>)group.ToDictionary(condition => condition.PassOrder));

    public bool TryGetConditionsDictionary(
        PassConditionType conditionType, [NotNullWhen(true)] out IReadOnlyDictionary<int, PassCondition>? dictionary) =>
        PassConditions.TryGetValue(conditionType, out dictionary);

    public bool TryGetSpecificCondition(
        PassConditionType conditionType, int order, [NotNullWhen(true)] out PassCondition? condition)
    {
        condition = null;
        return PassConditions.TryGetValue(conditionType, out var steps) && steps.TryGetValue(order, out condition);
    }

    public bool TryGetRewardsList(
        PassConditionType conditionType, int order, PassRewardType rewardType, [NotNullWhen(true)] out IReadOnlyList<PassReward>? rewardsList)
    {
        rewardsList = null;
        return TryGetSpecificCondition(conditionType, order, out var condition)
            && condition.TryGetRewardsList(rewardType, out rewardsList);
    }

    /// <summary>Returns the rewards of one item type. False with an empty list if there are none.</summary>
    public bool TryGetItemTypeRewards(
        PassConditionType conditionType, int order, PassRewardType rewardType, ItemTypeIds itemTypeId, out List<PassReward>? rewardsList)
    {
        rewardsList = null;
        return TryGetSpecificCondition(conditionType, order, out var condition)
            && condition.TryGetItemTypeRewards(rewardType, itemTypeId, out rewardsList);
    }
}

/// <summary>
/// A step of a pass. For experience, the order number is the level and the value is the experience required from the previous level.
/// </summary>
public sealed class PassCondition(IEnumerable<PassReward> rewards)
{
    public int Id { get; init; }

    public int PassOrder { get; init; }

    public PassConditionType ConditionType { get; init; }

    public PassConditionsRequirementsType ConditionRequirementsType { get; init; }

    public int ConditionValue { get; init; }

    public IReadOnlyDictionary<PassRewardType, IReadOnlyList<PassReward>> Rewards { get; } =
        rewards.GroupBy(reward => reward.PassRewardType)
            .ToDictionary(group => group.Key, group => (IReadOnlyList<PassReward>)[.. group]);

    public bool TryGetRewardsList(PassRewardType rewardType, [NotNullWhen(true)] out IReadOnlyList<PassReward>? rewardsList) =>
        Rewards.TryGetValue(rewardType, out rewardsList);

    public bool TryGetItemTypeRewards(PassRewardType rewardType, ItemTypeIds itemTypeId, out List<PassReward> rewardsList)
    {
        rewardsList = [.. Rewards.GetValueOrDefault(rewardType, []).Where(reward => reward.ItemTypeId == itemTypeId)];
        return rewardsList.Count > 0;
    }
}

public sealed record PassReward(int ItemId, ItemTypeIds ItemTypeId, int Amount, PassRewardType PassRewardType);
