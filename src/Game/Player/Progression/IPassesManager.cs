using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Player;

/// <summary>The player's progress in passes, such as the level path.</summary>
public interface IPassesManager
{
    void Initialize();

    void ClaimMorvanePathConditionRewards(int slotOrder);

    PassProgressData? GetPassData(int passId, PassConditionType type);

    bool TryGetPass(int passId, [NotNullWhen(true)] out Pass? pass);

    bool TryGetMorvanePathPass([NotNullWhen(true)] out Pass? pass);

    // The next three methods always use the level path and ignore the pass id.

    bool TryGetConditionsDictionary(int passId, PassConditionType type,
        [NotNullWhen(true)] out IReadOnlyDictionary<int, PassCondition>? conditions);

    bool TryGetSpecificCondition(int passId, PassConditionType type, int conditionOrder, [NotNullWhen(true)] out PassCondition? condition);

    bool TryGetPassRewardsTable(
        int passId, PassConditionType type, int conditionOrder, PassRewardType rewardType,
        [NotNullWhen(true)] out IReadOnlyList<PassReward>? rewards);

    /// <param name="newProgress">The experience within the new level.</param>
    void OnLevelUp(int newLevel, int newProgress);

    /// <summary>Returns the level that grants a skill.</summary>
    bool TryGetMorvanePathLevelForSkill(int skillId, out int level);
}
