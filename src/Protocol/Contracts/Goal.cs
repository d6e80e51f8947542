using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Protocol.Contracts;

/// <summary>
/// What a contract counts. The meaning of the values depends on the kind, so read them through the named properties where there is one.
/// </summary>
public sealed record Goal(GoalKind Kind, int Value1, int Value2, int Value3, int Value4, int[] List, int[] Swords)
{
    private const int MaxCounters = 1000;

    public int Target => Kind switch
    {
        GoalKind.BombsThrownType or GoalKind.ItemsCrafting or GoalKind.CombatPreparing => Value2,
        GoalKind.CombatActions => Value3,
        _ => Value1,
    };

    /// <summary>Of crafted and prepared items.</summary>
    public ItemTypeIds ItemTypeId => (ItemTypeIds)Value1;

    /// <summary>Combat actions are summed over this many fights. 0 for all.</summary>
    public int NumberOfFights => Value1;

    /// <summary>Whether kills count only if they are close enough in time, or if a single one is fast enough.</summary>
    public bool ShouldConsiderTimeLimit => SlayTimeLimit > 0;

    /// <summary>In seconds.</summary>
    public int SlayTimeLimit => Value2;

    /// <summary>For kills: a <see cref="Daylight"/>, or -1 or 0 for any time of day.</summary>
    public int ValidKillTime => Value4;

    /// <summary>For combat actions. Unspecified for any sword.</summary>
    public SwordType RequiredSwordType => (SwordType)Value4;

    /// <summary>Number of counters sent to the client.</summary>
    public int GetContractProgressArraySize() => Kind switch
    {
        GoalKind.MonsterSlayingType => Math.Max(0, Value1),
        GoalKind.CombatActions => Math.Max(1, Value1),
        _ => 1,
    };

    /// <summary>Null for a kind that is not counted, and for one that needs too many counters.</summary>
    public static Goal? Of(Container data, int contract)
    {
        if (data.Contracts.FindLast(row => row.Id == contract) is not { } row || !Enum.IsDefined((GoalKind)row.ContractTypeId))
            return null;
        var kind = (GoalKind)row.ContractTypeId;
        int[] list = kind switch
        {
            GoalKind.MonsterSlayingType => [.. data.ContractMonsters.Where(it => it.ContractId == contract).Select(it => it.MonsterId)],
            GoalKind.BombsThrownType => [.. data.ContractBombs.Where(it => it.ContractId == contract).Select(it => it.BombId)],
            GoalKind.ItemsCrafting => [.. data.ContractCrafts.Where(it => it.ContractId == contract).Select(it => it.ItemId)],
            GoalKind.SkillAcquiring => [.. data.ContractSkills.Where(it => it.ContractId == contract).Select(it => it.SkillId)],
            GoalKind.QuestCompleting => [.. data.ContractQuests.Where(it => it.ContractId == contract).Select(it => it.QuestId)],
            GoalKind.CombatPreparing => [.. data.ContractCombatPreparationItems.Where(it => it.ContractId == contract).Select(it => it.ItemId)],
            GoalKind.CombatActions => [.. data.ContractActions.Where(it => it.ContractId == contract).Select(it => it.ActionType)],
            GoalKind.Gathering => [.. data.ContractIngredients.Where(it => it.ContractId == contract).Select(it => it.ItemId)],
            _ => [],
        };
        int[] swords = [.. data.ContractSwordUsages.Where(it => it.ContractId == contract).Select(it => it.SwordId)];
        var goal = new Goal(kind, row.Value1, row.Value2, row.Value3, row.Value4, list, swords);
        return goal.GetContractProgressArraySize() <= MaxCounters ? goal : null;
    }
}

/// <summary>The contract types of the catalogue that can be counted.</summary>
public enum GoalKind
{
    MonsterSlayingType = 1,
    NestClearingType = 2,
    DistanceTraveledType = 3,
    BombsThrownType = 4,
    ItemsCrafting = 6,
    LevelUp = 7,
    SkillAcquiring = 8,
    QuestCompleting = 9,
    CombatPreparing = 10,
    CombatActions = 11,
    Gathering = 12,
}
