namespace MorvaneWorld.Protocol;

public sealed class GetKilledMonstersRequest() : MethodMessageRequestBase(Method.GetKilledMonsters);

/// <summary>The player's kills and knowledge by monster id. Has no success flag.</summary>
public sealed class GetKilledMonstersResponse() : MethodMessageResponseBase(Method.GetKilledMonsters)
{
    public IReadOnlyDictionary<int, int> KilledMonsters { get; set; } = new Dictionary<int, int>();

    /// <summary>The last tier of knowledge whose reward was claimed. Monsters without a claim are missing.</summary>
    public IReadOnlyDictionary<int, int> ClaimedMonsterKnowledgeTiers { get; set; } = new Dictionary<int, int>();

    public override void Describe(Wire wire)
    {
        KilledMonsters = wire.Map(KilledMonsters, WireType.Int, WireType.Int);
        ClaimedMonsterKnowledgeTiers = wire.Map(ClaimedMonsterKnowledgeTiers, WireType.Int, WireType.Int);
    }
}

public sealed class ClaimMonsterKnowledgeRewardRequest(int monsterId = 0) : MethodMessageRequestBase(Method.ClaimMonsterKnowledgeReward)
{
    public int MonsterId { get; private set; } = monsterId;

    public override void Describe(Wire wire) => MonsterId = wire.Int(MonsterId);
}

public sealed class ClaimMonsterKnowledgeRewardResponse() : MethodMessageResponseBase(Method.ClaimMonsterKnowledgeReward)
{
    public bool Success { get; set; }
    public int MonsterId { get; set; }

    /// <summary>The amount of the currency below.</summary>
    public int Reward { get; set; }

    public int RewardCurrencyTypeId { get; set; }

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        MonsterId = wire.Int(MonsterId);
        Reward = wire.Int(Reward);
        RewardCurrencyTypeId = wire.Int(RewardCurrencyTypeId);
    }
}
