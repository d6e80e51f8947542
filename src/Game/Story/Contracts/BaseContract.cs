using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Story;

/// <summary>One goal that can be counted. What its four values mean depends on its kind.</summary>
public abstract class BaseContract(Rows.Contract row)
{
    public int Id => row.Id;

    public int ContractTypeId => row.ContractTypeId;

    public int Value1 => row.Value1;

    public int Value2 => row.Value2;

    public int Value3 => row.Value3;

    public int Value4 => row.Value4;

    /// <summary>Into how many parts the progress is divided.</summary>
    public virtual int GetContractProgressArraySize() => 1;

    /// <summary>Puts the numbers of the goal into its description.</summary>
    public virtual string TryApplyTags(string description) => Fill(description, Value1, Value2, Value3);

    protected static string Fill(string description, params ReadOnlySpan<float> values)
    {
        for (var i = 0; i < values.Length; i++)
            description = LocalizationHelper.ReplaceTag(description, i, values[i]);
        return LocalizationHelper.TranslateNestedTerms(description, resolvePlurals: true);
    }
}

/// <summary>Slay so many monsters, perhaps only some kinds, in a limited time or at one time of day.</summary>
public sealed class MonsterSlayingContract(Rows.Contract row, IReadOnlyList<int> monstersToSlay) : BaseContract(row)
{
    /// <summary>Empty for all.</summary>
    public IReadOnlyList<int> MonstersToSlay => monstersToSlay;

    public int TargetMonsterSlayCount => Value1;

    /// <summary>In seconds.</summary>
    public int SlayTimeLimit => Value2;

    public bool ShouldConsiderTimeLimit => SlayTimeLimit > 0;

    public ValidKillTime ValidKillTime => (ValidKillTime)Value4;

    public override int GetContractProgressArraySize() => TargetMonsterSlayCount;
}

/// <summary>The time of day at which a monster has to be slain.</summary>
public enum ValidKillTime
{
    Any = -1,
    Any2 = 0,
    Dawn = 1,
    Day = 2,
    Dusk = 3,
    Night = 4,
}

public sealed class NestsClearedContract(Rows.Contract row) : BaseContract(row)
{
    public int TargetNestClearCount => Value1;
}

public sealed class DistanceTraveledContract(Rows.Contract row) : BaseContract(row)
{
    /// <summary>In metres.</summary>
    public int TravelDistance => Value1;

    public override string TryApplyTags(string description) => Fill(description, TravelDistance / 1000f);
}

public sealed class BombsThrownContract(Rows.Contract row, IReadOnlyList<int> bombList) : BaseContract(row)
{
    public IReadOnlyList<int> BombList => bombList;

    public int BombThrowCountTarget => Value2;

    public override string TryApplyTags(string description) => Fill(description, BombThrowCountTarget);
}

public sealed class ItemCraftingContract(Rows.Contract row, IReadOnlyList<int> itemsToCraft) : BaseContract(row)
{
    public IReadOnlyList<int> ItemsToCraft => itemsToCraft;

    public ItemTypeIds ItemTypeId => (ItemTypeIds)Value1;

    public int ItemCraftCount => Value2;

    public override string TryApplyTags(string description) => Fill(description, ItemCraftCount);
}

public sealed class LevelUpContract(Rows.Contract row) : BaseContract(row)
{
    public int RequiredLevel => Value1;
}

public sealed class SkillAcquiringContract(Rows.Contract row, IReadOnlyList<int> skillList) : BaseContract(row)
{
    public IReadOnlyList<int> SkillList => skillList;

    public int TargetAcquiringCount => Value1;
}

public sealed class QuestCompletingContract(Rows.Contract row, IReadOnlyList<int> questList) : BaseContract(row)
{
    public IReadOnlyList<int> QuestList => questList;

    public int TargetQuestCompleteCount => Value1;
}

/// <summary>Use so many items of one type while preparing for fights.</summary>
public sealed class CombatPreparationUsageContract(Rows.Contract row, IReadOnlyList<int> itemList) : BaseContract(row)
{
    public IReadOnlyList<int> ItemList => itemList;

    public ItemTypeIds ItemTypeId => (ItemTypeIds)Value1;

    public int ItemCount => Value2;

    public override string TryApplyTags(string description) => Fill(description, ItemCount);
}

/// <summary>Do something so many times in a fight, and that in several fights.</summary>
public sealed class CombatActionContract(Rows.Contract row, IReadOnlyList<int> actions, IReadOnlyList<int> swords) : BaseContract(row)
{
    public IReadOnlyList<int> Actions => actions;

    /// <summary>Empty for all.</summary>
    public IReadOnlyList<int> Swords => swords;

    public int NumberOfFights => Value1;

    public int ActionsCount => Value3;

    public Data.SwordType RequiredSwordType => (Data.SwordType)Value4;

    public override int GetContractProgressArraySize() => Math.Max(NumberOfFights, 1);

    public override string TryApplyTags(string description) => Fill(description, ActionsCount, NumberOfFights);
}

public sealed class GatheringContract(Rows.Contract row, IReadOnlyList<int> itemList) : BaseContract(row)
{
    /// <summary>Empty for all.</summary>
    public IReadOnlyList<int> ItemList => itemList;

    public int GatherCount => Value1;
}
