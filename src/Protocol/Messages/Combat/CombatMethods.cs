/*
 * Lists the combat calls as pairs of request and response factories, all entered through Of. A
 * lambda creates a new message with default values each time it runs, so a listed message needs a
 * constructor that works without arguments.
 */
namespace MorvaneWorld.Protocol;

internal static class CombatMethods
{
    public static readonly MethodEntry[] All =
    [
        MethodEntry.Of(() => new CombatEndRequest(), () => new CombatEndResponse()),
        MethodEntry.Of(() => new CombatEndSummonedMonsterRequest(), () => new CombatEndSummonedMonsterResponse()),
        MethodEntry.Of(() => new EndNestCombatRequest(), () => new EndNestCombatResponse()),
        MethodEntry.Of(() => new IncreaseKilledMonsterCountRequest(), () => new IncreaseKilledMonsterCountResponse()),
        MethodEntry.Of(() => new PrepareToCombatRequest(), () => new PrepareToCombatResponse()),
        MethodEntry.Of(() => new ThrowBombRequest(), () => new ThrowBombResponse()),
        MethodEntry.Of(() => new UseOilPotionsRequest(), () => new UseOilPotionsResponse()),
    ];
}
