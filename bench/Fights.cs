/*
 * Simulates fights without a window or real waiting and prints win rates, durations and remaining
 * health. Run creates one host and arena and then prints the sections one after another; each goes
 * through Play, which sets up a single fight and steps frames until it has a result. Cell turns a
 * list of outcomes into a column. The finisher counters are shared by all sections, so their total
 * is printed last.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Data;
using MorvaneWorld.Engine;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Bench;

/// <summary>Prints the balance table: three kinds of players fight every monster and some nests, with the real fight logic.</summary>
internal sealed class Fights
{
    private const int SteelSword = 1;
    private const int SilverSword = 2;
    /// <summary>
    /// Level for the fights of the story, used by all contenders except the newcomer.
    /// </summary>
    private const int StoryLevel = 2;

    /// <summary>The states of the sword in which the player cannot parry, until the finisher has landed.</summary>
    private static readonly string[] UnguardedStates = ["Finisher", "Finisher proper attack", "Finisher improper attack"];

    /// <summary>
    /// The order here is the order of the columns. The first contender's RightSword has no effect,
    /// because Play gives a newcomer the steel sword before looking at it.
    /// </summary>
    private static readonly Contender[] Contenders =
    [
        new(PlayStyle.Flailing, IsNewcomer: true, RightSword: 0),
        new(PlayStyle.Average, RightSword: 0.75f),
        new(PlayStyle.Skilled, RightSword: 1, UsesOil: true),
    ];

    private readonly ManualTime time = new();
    private readonly Host host;
    private readonly FightArena arena;
    private readonly MorvaneRankType rank;
    private readonly int rounds;
    private readonly int framesASecond;
    private int finishers;
    private int hitsInFinishers;

    /// <summary>
    /// The order matters: Until steps the host, and the catalogues and signals of the arena are
    /// used only once it has loaded.
    /// </summary>
    private Fights(MorvaneRankType rank, int rounds, int framesASecond)
    {
        this.rank = rank;
        this.rounds = rounds;
        this.framesASecond = framesASecond;
        host = new Host(time);
        arena = new FightArena();
        Until(() => arena.IsLoaded);
        WatchFinishers();
    }

    /// <summary>
    /// Sorted anew on each use. The order decides the sequence of the printed rows and, in
    /// PrintNests, which monsters meet for a given seed.
    /// </summary>
    private IEnumerable<Monster> Monsters =>
        arena.Catalogues.Monsters.Records.OrderBy(monster => monster.Rarity).ThenBy(monster => Strength(monster).Level);

    public static void Run(int rank, int rounds, int framesASecond)
    {
        var fights = new Fights((MorvaneRankType)rank, rounds, framesASecond);
        Console.WriteLine($"Rank {rank}, {rounds} fights each, {framesASecond} frames a second. Each cell: won, seconds, health left after a win.\n");
        // The 31 blank characters match the start of a row: 10 for the rarity, 18 for the slug, 2
        // for the level and a space.
        Console.WriteLine($"{"",-31}" + string.Concat(Contenders.Select(contender => $"{contender.Style.Name,-22}")));
        fights.PrintMonsters();
        if (rank == 1)
            fights.PrintStory();
        fights.PrintNests();
        Console.WriteLine($"\n{fights.finishers} finishers; the monster landed {fights.hitsInFinishers} hits during them.");
    }

    private void PrintMonsters()
    {
        foreach (var rarity in Monsters.GroupBy(monster => monster.RaritySettings.Slug))
        {
            var all = Contenders.ToDictionary(contender => contender, _ => new List<Outcome>());
            foreach (var monster in rarity)
            {
                Console.Write($"{rarity.Key,-10}{monster.Slug,-18}{Strength(monster).Level,2} ");
                foreach (var contender in Contenders)
                {
                    // Every pairing gets the seeds from 0 to rounds - 1. ToList is needed because
                    // the outcomes are read twice, and a lazy query would fight everything again.
                    var outcomes = Enumerable.Range(0, rounds).Select(seed => Play(monster, contender, seed)).ToList();
                    all[contender].AddRange(outcomes);
                    Console.Write(Cell(outcomes));
                }

                Console.WriteLine();
            }

            Console.WriteLine($"{rarity.Key,-10}{"all",-21}" + string.Concat(Contenders.Select(contender => Cell(all[contender]))) + "\n");
        }
    }

    /// <summary>The largest fights of the story, which a new player reaches right after the prologue.</summary>
    private void PrintStory()
    {
        foreach (var (slug, options) in ((string, FightOptions)[])[("toll_keeper", TollHouseSteps.KeeperFight), ("grandfather_hill", HillSteps.HillFight)])
        {
            var monster = Monsters.Single(known => known.Slug == slug);
            Console.Write($"{"story",-10}{slug,-18}{StoryLevel,2} ");
            foreach (var contender in Contenders)
                Console.Write(Cell([.. Enumerable.Range(0, rounds).Select(seed => Play(monster, contender, seed, options: options))]));
            Console.WriteLine();
        }

        Console.WriteLine();
    }

    /// <summary>A nest has two guardians and a boss of the next rarity. The player's health carries over.</summary>
    private void PrintNests()
    {
        // Guardians have rarity 1 below the Expert rank and 2 from there on, so bosses have 2 or
        // 3.
        var guardianRarity = rank >= MorvaneRankType.Expert ? 2 : 1;
        var guardians = Monsters.Where(monster => monster.Rarity == guardianRarity).ToList();
        var bosses = Monsters.Where(monster => monster.Rarity == guardianRarity + 1).ToList();
        Console.Write($"{"nests, and monsters beaten",-31}");
        foreach (var contender in Contenders)
        {
            var beaten = 0;
            // Runs at once because of ToList; the count of beaten monsters would otherwise still
            // be 0 when it is printed.
            var outcomes = Enumerable.Range(0, rounds * 3).Select(seed =>
            {
                var outcome = new Outcome(true, 0, 1);
                // With 5 guardians, seed 4 picks those at 4 and (4 + 2) % 5 = 1. With only one or
                // two guardians, both picks are the same monster.
                Monster[] nest = [guardians[seed % guardians.Count], guardians[(seed + 2) % guardians.Count], bosses[seed % bosses.Count]];
                foreach (var monster in nest)
                {
                    var next = Play(monster, contender, seed, outcome.Health);
                    // Victory and health come from the latest fight, while the seconds add up over
                    // the nest. A lost fight ends the nest, and its monster is not counted as
                    // beaten.
                    outcome = next with { Seconds = outcome.Seconds + next.Seconds };
                    if (!outcome.Won)
                        break;
                    beaten++;
                }

                return outcome;
            }).ToList();
            // The added number is the average of monsters beaten in a nest, from 0 to 3: 45 beaten
            // in 30 nests give 1.5. Trimming and padding again keeps the column at 22 characters.
            Console.Write($"{Cell(outcomes).TrimEnd()}, {(double)beaten / outcomes.Count:0.0}".PadRight(22));
        }

        Console.WriteLine();
    }

    /// <summary>
    /// Seconds and health are averaged over wins only. Without a win the cell shows just the share,
    /// since Average throws on an empty list. Three wins out of four give 75 %.
    /// </summary>
    private static string Cell(IReadOnlyCollection<Outcome> outcomes)
    {
        var won = outcomes.Where(outcome => outcome.Won).ToList();
        var share = $"{100.0 * won.Count / outcomes.Count,3:0} %";
        return (won.Count > 0 ? $"{share} {won.Average(win => win.Seconds),3:0} s {won.Average(win => win.Health) * 100,3:0} %" : share).PadRight(22);
    }

    /// <summary>
    /// Plays one fight to its end and returns the result. The health is the fraction of the maximum
    /// that the player starts with, and options replace the usual strength of the enemy and the
    /// level.
    /// </summary>
    private Outcome Play(Monster monster, Contender contender, int seed, float health = 1, FightOptions? options = null)
    {
        host.Chance = new Chance(seed);
        // A separate generator for the choice of sword and the scripted player, so that their
        // draws do not shift those of the host.
        var chance = new Chance(seed + 1000);
        var fearsSilver = monster.Vulnerabilities.Any(weakness => weakness.DamageType == Vulnerability.Type.Silver);
        var rightSword = fearsSilver ? SilverSword : SteelSword;
        // The newcomer is checked first and so keeps the lowest level of the rank in story fights
        // too.
        var level = contender.IsNewcomer ? Monsters.Min(known => Strength(known).Level) : options is null ? Strength(monster).Level : StoryLevel;
        // Adding both swords and subtracting the right one gives the other: 1 + 2 - 2 = 1, so
        // steel where silver is right.
        arena.Begin(new FightSetup(monster.Slug, level)
        {
            Sword = contender.IsNewcomer ? SteelSword : chance.Happens(contender.RightSword) ? rightSword : SteelSword + SilverSword - rightSword,
            Consumed = contender.UsesOil ? [.. arena.Catalogues.Oils.Records.Where(oil => oil.IsForFamily(monster.Family)).Take(1)] : [],
            Adjust = player => player with { StartHP = player.MaxHP * health },
            AdjustEnemy = options is null ? null : options.StrengthOf,
        });
        Until(() => arena.Fight is not null);
        var fight = arena.Fight!;
        // Taken once the fight exists, so the frames spent on setting it up do not count. The
        // clock follows the simulated time.
        var start = host.Clock.RealTime;
        _ = new ScriptedPlayer(arena, contender.Style, chance);
        Until(() => fight.Result is not null);
        return new(fight.Result is Win, host.Clock.RealTime - start, fight.GetPlayer()!.HealthModule.GetHealthPercentage());
    }

    /// <summary>
    /// Called once from the constructor, so one subscription counts through all fights.
    /// </summary>
    private void WatchFinishers()
    {
        var signalBus = arena.Services.Signals;
        signalBus.Subscribe<FinisherStarted>(() => finishers++);
        signalBus.Subscribe<OnHit>(hit =>
        {
            // Counts hits on the player alone, and compares the state by its text, so renaming a
            // sword state would silently stop the count.
            if (hit.Character is PlayerCharacter { SwordModule.CurrentState: { } state } && UnguardedStates.Contains(state.ToString()))
                hitsInFinishers++;
        });
    }

    private MonsterDifficulty Strength(Monster monster) =>
        monster.TryGetMonsterDifficulty(rank, out var strength) ? strength : throw new InvalidOperationException($"{monster.Slug} has no strength.");

    /// <summary>
    /// Steps whole frames until the condition holds, and no frame if it already does. At 50 frames
    /// a second each step is 0.02 simulated seconds, so the frame rate also sets how finely fights
    /// are timed.
    /// </summary>
    private void Until(Func<bool> condition)
    {
        while (!condition())
        {
            time.Advance(1.0 / framesASecond);
            host.Frame();
        }
    }

    /// <param name="IsNewcomer">Fights with the first level of the rank and always with the steel sword.</param>
    /// <param name="RightSword">Fraction of the fights with the sword that the monster is vulnerable to.</param>
    private sealed record Contender(PlayStyle Style, float RightSword, bool IsNewcomer = false, bool UsesOil = false);

    /// <summary>
    /// Health is a fraction, which Cell multiplies by 100 and a nest hands to its next fight.
    /// </summary>
    private sealed record Outcome(bool Won, double Seconds, float Health);
}
