/*
 * Plays fights at one rank and prints for each kind of player how often, how fast and with how
 * much health they are won. Run prints the single monsters, the table of levels, at rank 1 the
 * story fights, and then the nests; rank 0 prints the table of levels alone. The fights of this
 * class go through Play, which turns a contender and a monster into a setup for the shared
 * FightSimulation. That simulation counts finishers across all tables, so the closing line has to
 * come last. PlayerLevels borrows Cell and StartingSword.
 */
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Encounter;
using MorvaneWorld.Graphs;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Bench.Balance;

/// <summary>Prints the balance table: three kinds of players fight every monster and some nests.</summary>
internal sealed class Fights
{
    private const int SteelSword = 1;
    private const int SilverSword = 2;
    private const int StoryLevel = 2;
    private const int NestsPerRound = 3;
    /// <summary>
    /// Has to match the length of the array that PlayNest builds: two guardians and a boss.
    /// </summary>
    private const int MonstersInNest = 3;

    private static readonly Contender[] Contenders =
    [
        new(PlayStyle.Flailing, IsNewcomer: true, RightSword: 0),
        new(PlayStyle.Average, RightSword: 0.75f),
        new(PlayStyle.Skilled, RightSword: 1, UsesOil: true),
    ];

    private readonly FightSimulation simulation;
    private readonly MorvaneRankType rank;
    private readonly int rounds;

    private Fights(MorvaneRankType rank, int rounds, int framesASecond)
    {
        this.rank = rank;
        this.rounds = rounds;
        simulation = new FightSimulation(framesASecond);
    }

    /// <summary>
    /// The query runs anew on each use and asks Strength about each monster, so one without a
    /// strength at this rank stops the run. PlayNest picks by index, so the order also decides
    /// which monsters a seed gives.
    /// </summary>
    private IEnumerable<Monster> Monsters =>
        simulation.Catalogues.Monsters.Records.OrderBy(monster => monster.Rarity).ThenBy(monster => Strength(monster).Level);

    public static void Run(int rank, int rounds, int framesASecond)
    {
        if (rank == 0)
        {
            new PlayerLevels(new FightSimulation(framesASecond), rounds).Print();
            return;
        }

        var fights = new Fights((MorvaneRankType)rank, rounds, framesASecond);
        Console.WriteLine($"Rank {rank}, {rounds} fights each, {framesASecond} frames a second.");
        Console.WriteLine("Each cell: won, seconds, health left after a win.\n");
        Console.WriteLine($"{"",-31}" + string.Concat(Contenders.Select(contender => $"{contender.Style.Name,-22}")));
        fights.PrintMonsters();
        // Uses the same simulation, so the finishers of these fights are in the total at the end.
        new PlayerLevels(fights.simulation, rounds).Print(rank);
        if (rank == 1)
            fights.PrintStory();
        fights.PrintNests();
        var simulation = fights.simulation;
        Console.WriteLine($"\n{simulation.Finishers} finishers; the monster landed {simulation.HitsInFinishers} hits during them.");
    }

    /// <summary>
    /// Seconds and health are averaged over wins alone, so defeats do not blur them. Wins with 0.5
    /// and 0.7 health left and two defeats give 50 % won and 60 % health. Without a win only the
    /// share is shown, padded to the same width.
    /// </summary>
    internal static string Cell(IReadOnlyCollection<FightOutcome> outcomes)
    {
        var won = outcomes.Where(outcome => outcome.Won).ToList();
        var share = $"{100.0 * won.Count / outcomes.Count,3:0} %";
        if (won.Count > 0)
            share += $" {won.Average(win => win.Seconds),3:0} s {won.Average(win => win.Health) * 100,3:0} %";
        return share.PadRight(22);
    }

    /// <summary>The first sword of the metal to which the monster is vulnerable, or of the other one.</summary>
    internal static int StartingSword(Monster monster, bool isRight) =>
        monster.IsVulnerableTo(Vulnerability.Type.Silver) == isRight ? SilverSword : SteelSword;

    private void PrintMonsters()
    {
        foreach (var rarity in Monsters.GroupBy(monster => monster.RaritySettings.Slug))
        {
            // Collects the single fights, not the cells, so in the last row a monster that is
            // beaten more often weighs more in seconds and health.
            var all = Contenders.ToDictionary(contender => contender, _ => new List<FightOutcome>());
            foreach (var monster in rarity)
            {
                var level = Strength(monster).Level;
                Console.Write($"{rarity.Key,-10}{monster.Slug,-18}{level,2} ");
                foreach (var contender in Contenders)
                {
                    var outcomes = Enumerable.Range(0, rounds).Select(seed => Play(monster, contender, seed, level)).ToList();
                    all[contender].AddRange(outcomes);
                    Console.Write(Cell(outcomes));
                }

                Console.WriteLine();
            }

            Console.WriteLine($"{rarity.Key,-10}{"all",-21}" + string.Concat(Contenders.Select(contender => Cell(all[contender]))) + "\n");
        }
    }

    /// <summary>The largest fights of the story, which a new player reaches right after the prologue, with what the quest lends them.</summary>
    private void PrintStory()
    {
        var bread = new Potion { PlayerModifier = simulation.Catalogues.PlayerModifiers.Get(Hill.StonebarkLoaf) };
        // The last two differ only in the loaf, so their rows show what it adds.
        StoryFight[] fights =
        [
            new("toll_keeper", TollHouseSteps.KeeperFight),
            new("grandfather_hill", HillSteps.HillFight, HillSteps.GrandmothersSword),
            new("grandfather_hill", HillSteps.HillFight, HillSteps.GrandmothersSword, bread),
        ];
        foreach (var fight in fights)
        {
            var monster = Monsters.Single(known => known.Slug == fight.Monster);
            Console.Write($"{(fight.Lent is null ? "story" : "helped"),-10}{fight.Monster,-18}{StoryLevel,2} ");
            foreach (var contender in Contenders)
                Console.Write(Cell([.. Enumerable.Range(0, rounds).Select(seed => Play(monster, contender, seed, StoryLevel, story: fight))]));
            Console.WriteLine();
        }

        Console.WriteLine();
    }

    /// <summary>
    /// The guardians and the boss have the rarities of the rank. The player has the boss's level, and their health carries over.
    /// </summary>
    private void PrintNests()
    {
        var row = new GameData(GameData.DefaultFolder).Spawns.Nests.Single(nest => nest.PlayerRank == (int)rank);
        var count = rounds * NestsPerRound;
        // The lists are needed because two rows read the nests; a lazy query would fight them
        // twice.
        var nests = Contenders.Select(Play).ToList();
        var results = nests.Select(outcomes => Cell([.. outcomes.Select(nest => nest.Last)]));
        Console.WriteLine($"{$"nests, {count} each",-31}" + string.Concat(results));
        Console.WriteLine($"{"monsters beaten in lost nests",-31}" + string.Concat(nests.Select(BeatenBeforeDefeat)));

        List<NestOutcome> Play(Contender contender) => [.. Enumerable.Range(0, count).Select(seed => PlayNest(row, contender, seed))];
    }

    private static string BeatenBeforeDefeat(IEnumerable<NestOutcome> nests)
    {
        // A lost nest has at most two beaten monsters. Two lost nests with 1 and 2 beaten give 1.5
        // / 3 = 50 %; without a lost nest there is a dash.
        var lost = nests.Where(nest => !nest.Last.Won).ToList();
        return (lost.Count > 0 ? $"{lost.Average(nest => nest.Beaten) / MonstersInNest * 100,3:0} %" : "  -").PadRight(22);
    }

    private NestOutcome PlayNest(NestGuests row, Contender contender, int seed)
    {
        // The nest depends on the seed and not on the contender, so the columns compare the same
        // nests.
        var chance = new Chance(seed);
        var bossRarity = chance.Range(0, 100) < row.LegendaryBossChance ? 3 : row.BossRarity;
        Monster[] nest = [Any(row.GuardianRarity), Any(row.GuardianRarity), Any(bossRarity)];
        // Stands for the time before the first fight: won, so that the loop starts, and with full
        // health to carry over.
        var last = new FightOutcome(true, 0, 1, []);
        var beaten = 0;
        // TakeWhile asks before each monster and sees the value set in the loop, so a defeat ends
        // the nest.
        foreach (var monster in nest.TakeWhile(_ => last.Won))
        {
            var next = Play(monster, contender, seed, Strength(nest[^1]).Level, last.Health, StandardGraphs.NestFight);
            // Only the seconds add up: fights of 30, 40 and 50 s give 120. Health and details are
            // those of the last fight.
            last = next with { Seconds = last.Seconds + next.Seconds };
            beaten += next.Won ? 1 : 0;
        }

        return new(last, beaten);

        // Both guardians may be of the same kind. The rarity needs at least one monster, since the
        // list is indexed.
        Monster Any(int rarity)
        {
            var kinds = Monsters.Where(monster => monster.Rarity == rarity).ToList();
            return kinds[chance.Range(0, kinds.Count)];
        }
    }

    private FightOutcome Play(
        Monster monster, Contender contender, int seed, int level, float health = 1, FightOptions? options = null, StoryFight? story = null)
    {
        options ??= story?.Options;
        // One sequence serves the choice of the sword and then the scripted player. The monster's
        // numbers come from the plain seed.
        var chance = new Chance(seed + 1000);
        var oils = simulation.Catalogues.Oils.Records.Where(oil => oil.IsForFamily(monster.Family));
        // A newcomer ignores the level passed in and gets the lowest of the rank. A sword lent by
        // a quest comes first, then the newcomer's steel one; only after these does RightSword
        // matter. Health is a fraction: 0.5 starts the player at half of MaxHP.
        var setup = new FightSetup(monster.Slug, contender.IsNewcomer ? Monsters.Min(known => Strength(known).Level) : level)
        {
            Sword = story?.Sword is { } lent ? lent
                : contender.IsNewcomer ? SteelSword
                : StartingSword(monster, isRight: chance.Happens(contender.RightSword)),
            Consumed = [.. contender.UsesOil ? oils.Take(1) : [], .. story?.Lent is { } potion ? [potion] : Array.Empty<TimedItem>()],
            Adjust = player => player with { StartHP = player.MaxHP * health },
            AdjustEnemy = options is null ? null : options.StrengthOf,
        };
        return simulation.Play(setup, contender.Style, seed, chance);
    }

    private MonsterDifficulty Strength(Monster monster) => monster.TryGetMonsterDifficulty(rank, out var strength)
        ? strength
        : throw new InvalidOperationException($"{monster.Slug} has no strength.");

    /// <param name="IsNewcomer">Fights with the first level of the rank and always with the steel sword.</param>
    /// <param name="RightSword">Fraction of the fights with the sword that the monster is vulnerable to.</param>
    private sealed record Contender(PlayStyle Style, float RightSword, bool IsNewcomer = false, bool UsesOil = false);

    /// <param name="Sword">The only sword that the quest allows.</param>
    /// <param name="Lent">A potion, or something that works like one, that the quest gives to the player.</param>
    private sealed record StoryFight(string Monster, FightOptions Options, int? Sword = null, Potion? Lent = null);

    /// <param name="Last">The last fight, with the duration of all.</param>
    private sealed record NestOutcome(FightOutcome Last, int Beaten);
}
