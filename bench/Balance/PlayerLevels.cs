using MorvaneWorld.Content.Combat;
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Bench.Balance;

/// <summary>
/// Prints how average players of different levels do against the monsters that they meet. These change only with the player's rank, so the
/// table shows whether a promotion makes the player weaker. Compares timed blows with blows as fast as possible, too.
/// </summary>
internal sealed class PlayerLevels(FightSimulation simulation, int rounds)
{
    private const int MinCommonWins = 90;
    private const float RightSword = 0.75f;

    /// <summary>The first, middle and last level of each rank.</summary>
    private static readonly int[] Levels = [1, 5, 9, 10, 14, 19, 20, 24, 29, 30, 34, 39, 40];

    private static readonly PlayStyle Hasty = PlayStyle.Average with { BlowInterval = PlayStyle.Flailing.BlowInterval };

    /// <param name="rank">Only the levels of this rank and the first one after it. All levels for rank 0.</param>
    public void Print(int rank = 0)
    {
        Console.WriteLine($"{"Average players by level",-31}{"common",-22}{"rare",-22}{"rare, hasty blows",-22}"
            + $"{"weak to fast blows",-22}{"the same, hasty blows",-22}");
        var worst = 100.0;
        foreach (var level in Levels.Where(level => rank == 0 || level / 10 == rank - 1 || level == rank * 10))
        {
            var common = Fight(level, PlayStyle.Average, monster => monster.Rarity == 1);
            worst = Math.Min(worst, 100.0 * common.Count(outcome => outcome.Won) / common.Count);
            Console.WriteLine($"{$"level {level}",-31}" + Fights.Cell(common)
                + Fights.Cell(Fight(level, PlayStyle.Average, monster => monster.Rarity == 2 && !IsWeakToFastBlows(monster)))
                + Fights.Cell(Fight(level, Hasty, monster => monster.Rarity == 2 && !IsWeakToFastBlows(monster)))
                + Fights.Cell(Fight(level, PlayStyle.Average, IsWeakToFastBlows)) + Fights.Cell(Fight(level, Hasty, IsWeakToFastBlows)));
        }

        var verdict = worst >= MinCommonWins ? "ok" : "FAILED";
        Console.WriteLine($"{verdict,-7}fewest wins against common monsters: {worst:0} % (at least {MinCommonWins} %)\n");
    }

    private static bool IsWeakToFastBlows(Monster monster) => monster.Rarity < 3 && monster.IsVulnerableTo(Vulnerability.Type.Fast);

    private List<FightOutcome> Fight(int level, PlayStyle style, Func<Monster, bool> isOpponent) =>
    [
        .. from monster in simulation.Catalogues.Monsters.Records
           where isOpponent(monster)
           from seed in Enumerable.Range(0, rounds)
           select Fight(monster, level, style, seed),
    ];

    private FightOutcome Fight(Monster monster, int level, PlayStyle style, int seed)
    {
        var chance = new Chance(seed + 1000);
        var sword = Fights.StartingSword(monster, isRight: chance.Happens(RightSword));
        return simulation.Play(new(monster.Slug, level) { Sword = sword }, style, seed, chance);
    }
}
