namespace MorvaneWorld.Protocol.StaticData;

// Skills, levels, statistics and passes.
public sealed partial class Container
{
    /// <summary>A skill: 0 none, 1 combat, 2 signs, 3 alchemy, 4 features.</summary>
    public sealed class Skill : StandardItem
    {
        public string Icon = "";
        public int SkillCategoryId;
    }

    /// <summary>A skill that is required for another one.</summary>
    public sealed class SkillRequirement
    {
        public int SkillId;
        public int RequiredSkillId;
    }

    /// <summary>A level and the experience it requires.</summary>
    public sealed class LevelUp
    {
        public int Id;
        public int ExpThreshold;
        public int SkillPoints;
    }

    /// <summary>The increase of one statistic by a bundle.</summary>
    public sealed class BasicStatBundleConfiguration
    {
        public int BasicStatBundleId;
        public int BasicStatId;
        public int Amount;
    }

    /// <summary>A series of conditions with rewards: 0 none, 1 one-time, 2 weekly, 3 monthly. Pass 1 contains the levels.</summary>
    public sealed class Pass : StandardItem
    {
        public int PassIntervalId;
    }

    /// <summary>
    /// A step of a pass. For experience (type 2), the order is the level and the value the experience from the previous level.
    /// </summary>
    public sealed class PassCondition
    {
        public int Id;
        public int PassId;
        public int PassOrder;
        public int PassConditionTypeId;
        public int PassConditionRequirementTypeId;
        public int PassConditionValue;
    }

    /// <summary>A reward of a step: type 1 is granted automatically, type 2 has to be claimed.</summary>
    public sealed class PassReward
    {
        public int PassConditionId;
        public int PassRewardTypeId;
        public int ItemTypeId;
        public int ItemId;
        public int Amount;
    }

    /// <summary>A trophy.</summary>
    public sealed class Achievement : StandardItem
    {
        public int ContractId;
    }

    /// <summary>A reward for a trophy.</summary>
    public sealed class AchievementReward
    {
        public int Id;
        public int AchievementId;
        public int RewardTypeId;
        public int RewardId;
        public int Amount;
    }
}
