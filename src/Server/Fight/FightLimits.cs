using MorvaneWorld.Protocol.Contracts;

namespace MorvaneWorld.Server.Fight;

/// <summary>
/// Plausibility limits for reported fights. The server does not replay fights, but caps their counters according to the time since the
/// fight was opened. Honest players never reach the limits. Disabled on developer servers.
/// </summary>
internal static class FightLimits
{
    /// <summary>A fight won within this many seconds earns a bonus.</summary>
    public const int QuickFight = 20;

    /// <summary>Maximum number of actions of each kind that give experience in one fight.</summary>
    public const int MaxFeats = 30;

    private const int MinWinSeconds = 3;
    private const int MaxFightSeconds = 600;

    /// <summary>Maximum increase of each counter per second.</summary>
    private static readonly Dictionary<Counter, float> Rates = new()
    {
        [Counter.PerfectAttacks] = 0.5f,
        [Counter.Parries] = 2,
        [Counter.Deflects] = 0.5f,
        [Counter.VorthCasts] = 0.5f,
        [Counter.PyrraCasts] = 0.5f,
        [Counter.TesselCasts] = 0.5f,
        [Counter.StrongAttacks] = 4,
        [Counter.FastAttacks] = 8,
        [Counter.CriticalHits] = 0.5f,
        [Counter.PerfectParries] = 0.5f,
        [Counter.BombsUsed] = 1,
    };

    public static bool CanBeWon(RequestContext context, int openedAt, int fights = 1) =>
        context.Data.IsDeveloper || context.Now - openedAt >= MinWinSeconds * fights;

    /// <summary>Whether enough time has passed for another fight, so that repeated preparations are not counted.</summary>
    public static bool CanPrepareAgain(RequestContext context) =>
        context.Data.IsDeveloper || context.Now - context.Player.Fights.PreparedAt >= MinWinSeconds;

    public static bool IsQuick(Foe foe) => foe[Counter.Duration] is > 0 and <= QuickFight;

    /// <summary>Perfect parries that give experience. A skill turns each of them into a deflect, which is counted instead.</summary>
    public static int PerfectParries(Foe foe) => Math.Clamp(Math.Max(foe[Counter.PerfectParries], foe[Counter.Deflects]), 0, MaxFeats);

    /// <summary>The monster with its counters capped at plausible values.</summary>
    public static Foe LimitToPlausible(RequestContext context, int openedAt, Foe claimed)
    {
        if (context.Data.IsDeveloper)
            return claimed;

        var duration = Math.Clamp(claimed[Counter.Duration], 0, Math.Clamp(context.Now - openedAt, 0, MaxFightSeconds));
        return claimed with { Counters = [.. claimed.Counters.Select((count, index) => Math.Clamp(count, 0, Max((Counter)index)))] };

        int Max(Counter counter) => counter switch
        {
            Counter.Duration => duration,
            Counter.UsedProperOil => 1,
            _ => (int)MathF.Ceiling(duration * Rates.GetValueOrDefault(counter)),
        };
    }
}
