using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Tables;

/// <summary>What the story pays.</summary>
public sealed record QuestTables(IReadOnlyList<QuestReward> Rewards, IReadOnlyList<QuestModifier> Modifiers);

/// <summary>A timed effect that the steps of a running quest may ask for.</summary>
public sealed record QuestModifier(int QuestId, int PlayerModifierId, int MaxSeconds);

/// <summary>A reward for leaving a step of a quest by this exit.</summary>
public sealed record QuestReward(int QuestNodeOutputId, ItemTypeIds ItemTypeId, int ItemId, int Amount, int Experience = 0)
    : Reward(ItemTypeId, ItemId, Amount);
