namespace MorvaneWorld.Protocol.StaticData;

// Contracts, their conditions and rewards.
public sealed partial class Container
{
    /// <summary>A goal. The meaning of the four values depends on its type.</summary>
    public sealed class Contract
    {
        public int Id;
        public int ContractTypeId;
        public int Value1;
        public int Value2;
        public int Value3;
        public int Value4;
    }

    /// <summary>A combat action that a contract counts.</summary>
    public sealed class ContractAction
    {
        public int ContractId;
        public int ActionType;
    }

    /// <summary>An item that a contract counts.</summary>
    public sealed class ContractItem
    {
        public int ContractId;
        public int ItemId;
    }

    /// <summary>A sword that a contract allows.</summary>
    public sealed class ContractSwordUsage
    {
        public int ContractId;
        public int SwordId;
    }

    /// <summary>A monster that a contract counts.</summary>
    public sealed class ContractMonster
    {
        public int ContractId;
        public int MonsterId;
    }

    /// <summary>A quest that a contract counts.</summary>
    public sealed class ContractQuest
    {
        public int ContractId;
        public int QuestId;
    }

    /// <summary>A skill that a contract counts.</summary>
    public sealed class ContractSkill
    {
        public int ContractId;
        public int SkillId;
    }

    /// <summary>An ingredient that a contract counts.</summary>
    public sealed class ContractIngredient
    {
        public int ContractId;
        public int ItemId;
    }

    /// <summary>A bomb that a contract counts.</summary>
    public sealed class ContractBomb
    {
        public int ContractId;
        public int BombId;
    }

    /// <summary>A daily contract.</summary>
    public sealed class DailyQuest : StandardItem
    {
        public int ContractId;
        public int DailyQuestTypeId;
    }

    /// <summary>The reward of a daily contract for players of one rank.</summary>
    public sealed class DailyQuestReward
    {
        public int Id;
        public int DailyQuestId;
        public int RewardTypeId;
        public int RewardId;
        public int Amount;
        public int MorvaneRankId;
    }

    /// <summary>An additional condition of a daily contract.</summary>
    public sealed class DailyQuestContract
    {
        public int ContractId;
        public int DailyQuestId;
    }

    /// <summary>A reward of the weekly stamp card.</summary>
    public sealed class WeeklyQuestReward
    {
        public int Id;
        public int WeeklyQuestTierId;
        public int ItemTypeId;
        public int Amount;
        public int Gold;
        public int ItemId;
    }

    /// <summary>A season event. Start and end are Unix seconds, or -1 if unlimited.</summary>
    public sealed class Event
    {
        public int Id;
        public string Name = "";
        public int OrderValue;
        public int Tutorial;
        public long AvailableSinceTimestamp;
        public long AvailableToTimestamp;
        public int EventTypeId;
    }

    /// <summary>A reward of a season event for players of one rank.</summary>
    public sealed class EventReward
    {
        public int Id;
        public int EventId;
        public int RewardTypeId;
        public int RewardId;
        public int Amount;
        public int MorvaneRankId;
    }
}
