/*
 * Lists the request and response types of the encounter messages as pairs of factories. The
 * entries whose requests only get data are made with Fetch, the others with Of.
 */
namespace MorvaneWorld.Protocol;

internal static class EncounterMethods
{
    /// <summary>
    /// Each lambda creates a new instance without arguments, so a message added here needs a
    /// constructor whose parameters all have defaults. Both halves of an entry should carry the
    /// same Method.
    /// </summary>
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Of(() => new EncounterMonsterRequest(), () => new EncounterMonsterResponse()),
        MethodEntry.Of(() => new EncounterNestRequest(), () => new EncounterNestResponse()),
        MethodEntry.Of(() => new EncounterSummonedMonsterRequest(), () => new EncounterSummonedMonsterResponse()),
        MethodEntry.Of(() => new GatherHerbRequest(), () => new GatherHerbResponse()),
        MethodEntry.Fetch(() => new GetLastSummoningSkillUsageTimeRequest(), () => new GetLastSummoningSkillUsageTimeResponse()),
        MethodEntry.Fetch(() => new GetSensedMonstersRequest(), () => new GetSensedMonstersResponse()),
        MethodEntry.Fetch(() => new GetSummonedMonstersRequest(), () => new GetSummonedMonstersResponse()),
        MethodEntry.Of(() => new SummonLocalMonstersRequest(), () => new SummonLocalMonstersResponse()),
        MethodEntry.Of(() => new UseLureRequest(), () => new UseLureResponse()),
        MethodEntry.Of(() => new UseSensesRequest(), () => new UseSensesResponse()),
    ];
}
