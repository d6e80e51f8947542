using System.Diagnostics.CodeAnalysis;
using MorvaneWorld.Data;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Player;

/// <summary>The player's way along the passes, above all along the path of levels.</summary>
public interface IPassesManager
{
    void Initialize();

    void ClaimMorvanePathConditionRewards(int slotOrder);

    PassProgressData? GetPassData(int passId, PassConditionType type);

    bool TryGetPass(int passId, [NotNullWhen(true)] out Pass? pass);

    bool TryGetMorvanePathPass([NotNullWhen(true)] out Pass? pass);

    // The next three look at the path of levels, whatever pass is named.

    bool TryGetConditionsDictionary(int passId, PassConditionType type,
        [NotNullWhen(true)] out IReadOnlyDictionary<int, PassCondition>? conditions);

    bool TryGetSpecificCondition(int passId, PassConditionType type, int conditionOrder, [NotNullWhen(true)] out PassCondition? condition);

    bool TryGetPassRewardsTable(
        int passId, PassConditionType type, int conditionOrder, PassRewardType rewardType,
        [NotNullWhen(true)] out IReadOnlyList<PassReward>? rewards);

    /// <param name="newProgress">The experience gathered inside the new level.</param>
    void OnLevelUp(int newLevel, int newProgress);

    /// <summary>The level that brings a skill.</summary>
    bool TryGetMorvanePathLevelForSkill(int skillId, out int level);
}
