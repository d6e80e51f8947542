namespace MorvaneWorld.Protocol;

/// <summary>
/// The result of a nest: two guardians and the boss, each with its counters, or empty for a fight that did not take place.
/// </summary>
public sealed class EndNestCombatRequest(
    bool win = false,
    long instanceId = 0,
    int bombId = EndNestCombatRequest.NoBomb,
    IReadOnlyList<int>? detailsFirst = null,
    IReadOnlyList<int>? detailsSecond = null,
    IReadOnlyList<int>? detailsBoss = null) : MethodMessageRequestBase(Method.EndNestCombat)
{
    public const int NoBomb = -1;

    public bool Win { get; private set; } = win;
    public long InstanceId { get; private set; } = instanceId;
    public int BombId { get; private set; } = bombId;
    public IReadOnlyList<int> DetailsFirst { get; private set; } = detailsFirst ?? [];
    public IReadOnlyList<int> DetailsSecond { get; private set; } = detailsSecond ?? [];
    public IReadOnlyList<int> DetailsBoss { get; private set; } = detailsBoss ?? [];

    public override void Describe(Wire wire)
    {
        Win = wire.Bool(Win);
        InstanceId = wire.Long(InstanceId);
        BombId = wire.Int(BombId);
        DetailsFirst = wire.List(DetailsFirst);
        DetailsSecond = wire.List(DetailsSecond);
        DetailsBoss = wire.List(DetailsBoss);
    }
}

/// <summary>If it failed, only the flag is sent, and every amount is -1.</summary>
public sealed class EndNestCombatResponse() : MethodMessageResponseBase(Method.EndNestCombat)
{
    private const int Nothing = -1;

    public bool Success { get; set; }

    /// <summary>Ingredient ids, one entry per piece.</summary>
    public IReadOnlyList<int> Loot { get; set; } = [];

    public CurrencyType RewardCurrencyType => Success ? CurrencyType.SoftCurrency : CurrencyType.None;
    public int RewardValue { get; set; } = Nothing;
    public int EntireRarityMonsterExp { get; set; } = Nothing;
    public int EntireFirstTimeSlayedMonstersExp { get; set; } = Nothing;
    public int PerfectAttacksExp { get; set; } = Nothing;
    public int ProperOilUsageExp { get; set; } = Nothing;
    public int DurationExp { get; set; } = Nothing;
    public int PerfectParriesExp { get; set; } = Nothing;
    public int NestClearingExp { get; set; } = Nothing;
    public int BoostedExp { get; set; } = Nothing;

    public override void Describe(Wire wire)
    {
        if (!(Success = wire.Bool(Success)))
            return;
        Loot = wire.List(Loot);
        RewardValue = wire.Int(RewardValue);
        EntireRarityMonsterExp = wire.Int(EntireRarityMonsterExp);
        EntireFirstTimeSlayedMonstersExp = wire.Int(EntireFirstTimeSlayedMonstersExp);
        PerfectAttacksExp = wire.Int(PerfectAttacksExp);
        ProperOilUsageExp = wire.Int(ProperOilUsageExp);
        DurationExp = wire.Int(DurationExp);
        PerfectParriesExp = wire.Int(PerfectParriesExp);
        NestClearingExp = wire.Int(NestClearingExp);
        BoostedExp = wire.Int(BoostedExp);
    }
}

// Legacy response for a single fight of a nest. It has no entry in the method table, so it is never read.

public class EndNestMonsterCombatResponse(Method method = Method.EndNestMonsterCombat) : MethodMessageResponseBase(method)
{
    /// <summary>Ingredient ids, one entry per piece.</summary>
    public IReadOnlyList<int> Loot { get; set; } = [];

    public override void Describe(Wire wire) => Loot = wire.List(Loot);
}

public sealed class EndNestBossCombatResponse() : EndNestMonsterCombatResponse(Method.EndNestBossCombat)
{
    public bool Success { get; set; }

    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        base.Describe(wire);
    }
}
