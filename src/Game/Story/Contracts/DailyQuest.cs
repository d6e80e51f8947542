using MorvaneWorld.Data;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Story;

/// <summary>A daily contract: a goal, further conditions, and a reward for players of each rank.</summary>
/// <param name="contract">Nothing when the goal is of a kind that cannot be counted.</param>
/// <param name="rewards">By rank.</param>
public sealed class DailyQuest(BaseContract? contract, DailyQuestReward[] rewards, ItemIcons? icons = null) : Item(icons)
{
    /// <summary>What a rank without a reward gets.</summary>
    public static readonly DailyQuestReward NoReward = new(ItemTypeIds.Unspecified, -1, -1);

    private readonly List<BaseContract> linkedContract = [];

    public BaseContract? Contract => contract;

    public IReadOnlyList<BaseContract> LinkedContract => linkedContract;

    public void AddLinkedContract(BaseContract linked) => linkedContract.Add(linked);

    public DailyQuestReward GetReward(MorvaneRankType rank) => rewards[(int)rank];

    public int GetContractTypeId() => contract?.ContractTypeId ?? 0;

    public int GetContractProgressArraySize() => contract?.GetContractProgressArraySize() ?? 0;

    public string TryApplyTags(string text) => contract?.TryApplyTags(text) ?? text;
}

/// <summary>A reward of the weekly card of stamps.</summary>
public sealed record WeeklyQuestReward(
    int Id, int WeeklyQuestTierId, ItemTypeIds ItemTypeId, int Amount, int ItemId, CurrencyType CurrencyType, int CurrencyAmount);
