namespace MorvaneWorld.Player;

public sealed record PlayerNameUpdatedSignal(string NewName);

public sealed record PlayerGenderChangedSignal(Gender Gender);

/// <summary>Requests the reward for a knowledge level of a monster.</summary>
public sealed record ClaimMonsterKnowledgeRewardSignal(int MonsterId, int RewardTier)
{
    public override string ToString() => $"MonsterId={MonsterId}, RewardTier={RewardTier}";
}
