namespace MorvaneWorld.Protocol;

/// <summary>The result of a fight. The details are its thirteen counters, or empty if the fight did not take place.</summary>
public abstract class CombatEndRequestBase(Method method, bool win, IReadOnlyList<int>? details, bool playerSurrendered)
    : MethodMessageRequestBase(method)
{
    public bool Win { get; private set; } = win;
    public IReadOnlyList<int> Details { get; private set; } = details ?? [];
    public bool PlayerSurrendered { get; private set; } = playerSurrendered;

    public override void Describe(Wire wire)
    {
        Win = wire.Bool(Win);
        Details = wire.List(Details);
        PlayerSurrendered = wire.Bool(PlayerSurrendered);
    }
}

/// <summary>The rewards of a fight. Has no success flag; a lost fight has no rewards.</summary>
public abstract class CombatEndResponseBase(Method method) : MethodMessageResponseBase(method)
{
    private const int NotWon = -1;

    /// <summary>The response has no success flag, but only won fights have experience or a pack type.</summary>
    public bool IsWon => BaseExp > 0 || PackType != NotWon;

    /// <summary>Ingredient ids, one entry per piece.</summary>
    public IReadOnlyList<int> Loot { get; set; } = [];

    public int BaseExp { get; set; }

    /// <summary>For critical hits.</summary>
    public int ComboExp { get; set; }

    public int OilExp { get; set; }
    public int TimeExp { get; set; }
    public int PerfectParryExp { get; set; }

    /// <summary>For the first kill of this monster kind.</summary>
    public int FirstTimeExp { get; set; }

    public int BoostedExp { get; set; }

    /// <summary>The pack that the player gets; ignored if the catalogue does not contain it. Negative if the fight was not won.</summary>
    public int PackType { get; set; } = NotWon;

    public override void Describe(Wire wire)
    {
        Loot = wire.List(Loot);
        BaseExp = wire.Int(BaseExp);
        ComboExp = wire.Int(ComboExp);
        OilExp = wire.Int(OilExp);
        TimeExp = wire.Int(TimeExp);
        PerfectParryExp = wire.Int(PerfectParryExp);
        FirstTimeExp = wire.Int(FirstTimeExp);
        BoostedExp = wire.Int(BoostedExp);
        PackType = wire.Int(PackType);
    }
}

public sealed class CombatEndRequest(bool win = false, IReadOnlyList<int>? details = null, bool playerSurrendered = false)
    : CombatEndRequestBase(Method.CombatEnd, win, details, playerSurrendered);

public sealed class CombatEndResponse() : CombatEndResponseBase(Method.CombatEnd);

public sealed class CombatEndSummonedMonsterRequest(bool win = false, IReadOnlyList<int>? details = null, bool playerSurrendered = false)
    : CombatEndRequestBase(Method.CombatEndSummonedMonster, win, details, playerSurrendered);

public sealed class CombatEndSummonedMonsterResponse() : CombatEndResponseBase(Method.CombatEndSummonedMonster);
