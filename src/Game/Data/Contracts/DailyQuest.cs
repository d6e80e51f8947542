using MorvaneWorld.Protocol.Contracts;

namespace MorvaneWorld.Data;

/// <summary>A daily contract or a season task: a goal, further conditions, and a reward for players of each rank.</summary>
/// <param name="rewards">By rank.</param>
public sealed class DailyQuest(Goal contract, DailyQuestReward[] rewards, ItemIcons? icons = null) : Item(icons)
{
    /// <summary>For ranks without a reward.</summary>
    public static readonly DailyQuestReward NoReward = new(ItemTypeIds.Unspecified, -1, -1);

    private readonly List<Goal> linkedContract = [];

    public Goal Contract => contract;

    /// <summary>Additional conditions that an action must meet to count.</summary>
    public IReadOnlyList<Goal> LinkedContract => linkedContract;

    public void AddLinkedContract(Goal linked) => linkedContract.Add(linked);

    public DailyQuestReward GetReward(MorvaneRankType rank) => rewards[(int)rank];

    /// <summary>Inserts the goal's numbers into its description.</summary>
    public string TryApplyTags(string description)
    {
        float[] values = contract.Kind switch
        {
            GoalKind.DistanceTraveledType => [contract.Target / 1000f],
            GoalKind.BombsThrownType or GoalKind.ItemsCrafting or GoalKind.CombatPreparing => [contract.Target],
            GoalKind.CombatActions => [contract.Target, contract.NumberOfFights],
            _ => [contract.Value1, contract.Value2, contract.Value3],
        };
        foreach (var (index, value) in values.Index())
            description = LocalizationHelper.ReplaceTag(description, index, value);
        return LocalizationHelper.TranslateNestedTerms(description, resolvePlurals: true);
    }
}

/// <summary>A reward of the stamp card.</summary>
/// <param name="CurrencyAmount">Paid instead of an armour or sword that the player already owns.</param>
public sealed record WeeklyQuestReward(
    int Id, int WeeklyQuestTierId, ItemTypeIds ItemTypeId, int Amount, int ItemId, CurrencyType CurrencyType, int CurrencyAmount);
