/*
 * Measures what the shop's swords and armours are worth by playing simulated fights and printing a
 * row for each piece. Run starts one instance for each level, and Print goes through steel swords,
 * silver swords and armour in turn. PrintGroup walks a group from cheap to dear, has PrintRow play
 * the fights and compares each row with those before it. The winners of the three groups are then
 * worn together and set against the starting gear. Result arrays follow the order of Habits, so
 * equal indexes mean the same way to fight.
 */
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Encounter;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Bench.Balance;

/// <summary>
/// Prints how much each sword and armour helps against common and rare monsters of the player's level. Armour is worth its price if it saves
/// more health or time than all cheaper pieces in at least one way to fight. A sword has to save more health than each cheaper one on average.
/// </summary>
internal sealed class Equipment
{
    private const int Bomb = 1001;

    private static readonly Gear First = new(SteelSword: 1, SilverSword: 2, Armor: 1);

    private static readonly (string Name, PlayStyle Style)[] Habits =
    [
        ("blade", PlayStyle.Average),
        ("signs", PlayStyle.Average with { CastsSigns = true }),
        ("bombs", PlayStyle.Average with { ThrowsBombs = true }),
    ];

    /// <summary>The levels at which players save for swords.</summary>
    private static readonly int[] Levels = [8, 14, 20];

    private readonly FightSimulation simulation = new();
    private readonly Protocol.StaticData.Container catalogue = new GameData(GameData.DefaultFolder).Catalogue;
    private readonly int level;
    private readonly int rounds;

    private Equipment(int level, int rounds)
    {
        this.level = level;
        this.rounds = rounds;
    }

    /// <param name="level">Zero for all <see cref="Levels"/>.</param>
    public static void Run(int level, int rounds)
    {
        // Zero calls the method again for each entry of Levels, so each level gets its own heading
        // and its own simulation.
        if (level == 0)
        {
            Array.ForEach(Levels, each => Run(each, rounds));
            return;
        }

        Console.WriteLine($"Level {level}, {rounds} fights against each monster. Each cell: won, seconds, health lost.\n");
        Console.WriteLine($"{"",-42}" + string.Concat(Habits.Select(habit => $"{habit.Name,-20}")));
        new Equipment(level, rounds).Print();
    }

    private void Print()
    {
        var swords = simulation.Catalogues.Swords;
        var best = First;
        // Candidates are worn with the first pieces in the other slots, not with the best found so
        // far, so the groups do not influence each other. Steel swords meet only monsters for
        // which Play hands out steel; elsewhere they would change nothing.
        best = best with { SteelSword = PrintGroup(SwordsOf(SwordType.Steel), id => First with { SteelSword = id }, NeedsSteel) };
        best = best with { SilverSword = PrintGroup(SwordsOf(SwordType.Silver), id => First with { SilverSword = id }, NeedsSilver) };
        best = best with
        {
            Armor = PrintGroup(
                catalogue.ShopArmors.Select(row => new Piece(row.ItemId, simulation.Catalogues.Armors.Get(row.ItemId).Slug, row.Price)),
                id => First with { Armor = id },
                _ => true,
                isSword: false),
        };
        var before = PrintRow("the first of each", 0, First, _ => true);
        var after = PrintRow("the best of each", 0, best, _ => true);
        // Health saved relative to the first gear: a loss of 0.40 before and 0.30 after gives (1 -
        // 0.75) * 100 = 25 %.
        Console.WriteLine($"\n{"less health lost",-42}"
            + string.Concat(before.Zip(after, (first, last) => $"{(1 - last.Lost / first.Lost) * 100,3:0} %".PadRight(20))));

        IEnumerable<Piece> SwordsOf(SwordType type) => catalogue.ShopSwords.Where(row => swords.Get(row.ItemId).SwordType == type)
            .Select(row => new Piece(row.ItemId, swords.Get(row.ItemId).Slug, row.Price));
    }

    /// <summary>Returns the piece with which the player loses the least health.</summary>
    private int PrintGroup(IEnumerable<Piece> pieces, Func<int, Gear> wear, Func<Monster, bool> isOpponent, bool isSword = true)
    {
        var cheaper = new List<(int Id, Result[] Results)>();
        foreach (var piece in pieces.OrderBy(piece => piece.Price))
        {
            var results = PrintRow(piece.Name, piece.Price, wear(piece.Id), isOpponent);
            // The cheapest piece passes, because All is true for an empty list. A sword is judged
            // by one average over the habits, an armour by any single habit in which it beats each
            // cheaper one.
            var isWorthIt = isSword
                ? cheaper.All(other => HealthLost(results) < HealthLost(other.Results))
                : results.Index().Any(result => cheaper.All(other => result.Item.IsBetterThan(other.Results[result.Index])));
            if (!isWorthIt)
                Console.WriteLine($"{"",-10}Nobody would buy this: a cheaper one is as good.");
            // Rejected pieces are added too, so dearer ones have to beat them as well.
            cheaper.Add((piece.Id, results));
        }

        Console.WriteLine();
        // On a tie MinBy keeps the earlier, cheaper piece. An empty group throws here.
        return cheaper.MinBy(piece => HealthLost(piece.Results)).Id;

        static double HealthLost(Result[] results) => results.Average(result => result.Lost);
    }

    private Result[] PrintRow(string name, int price, Gear gear, Func<Monster, bool> isOpponent)
    {
        Console.Write($"{name,-33}{(price > 0 ? price : null),6}   ");
        var results = new List<Result>();
        foreach (var (_, style) in Habits)
        {
            // Every piece of a group meets the same monsters with the same seeds, so its rows can
            // be compared.
            var outcomes = simulation.Catalogues.Monsters.Records.Where(monster => monster.Rarity < 3 && isOpponent(monster))
                .SelectMany(monster => Enumerable.Range(0, rounds).Select(seed => Play(monster, gear, style, seed))).ToList();
            // A defeat costs the full health: a win with 0.7 left and a defeat average (0.3 + 1) /
            // 2 = 0.65.
            var lost = outcomes.Average(outcome => outcome.Won ? 1 - outcome.Health : 1);
            var seconds = outcomes.Average(outcome => outcome.Seconds);
            results.Add(new(lost, seconds));
            var won = (double)outcomes.Count(outcome => outcome.Won) / outcomes.Count;
            Console.Write($"{won * 100,3:0} % {seconds,2:0} s {lost * 100,3:0} %".PadRight(20));
        }

        Console.WriteLine();
        return [.. results];
    }

    private FightOutcome Play(Monster monster, Gear gear, PlayStyle style, int seed) => simulation.Play(
        new(monster.Slug, level)
        {
            Sword = NeedsSilver(monster) ? gear.SilverSword : gear.SteelSword,
            Armor = gear.Armor,
            Bomb = style.ThrowsBombs ? Bomb : null,
            Consumed = [.. PotionsIn(gear.Armor)],
        },
        style,
        seed);

    /// <summary>Some armour comes with a free potion for each fight.</summary>
    private IEnumerable<Potion> PotionsIn(int armor) => catalogue.ArmorEffects
        .Where(row => row.ItemId == armor && row.EffectId == (int)EffectBehaviourType.EquipPotion)
        .Select(row => simulation.Catalogues.Potions.Get(row.Power));

    private static bool NeedsSilver(Monster monster) => monster.IsVulnerableTo(Vulnerability.Type.Silver);

    private static bool NeedsSteel(Monster monster) => !NeedsSilver(monster);

    private sealed record Gear(int SteelSword, int SilverSword, int Armor);

    private sealed record Piece(int Id, string Name, int Price);

    /// <param name="Lost">The part of the health that a fight costs on average; 1 for a defeat.</param>
    private sealed record Result(double Lost, double Seconds)
    {
        /// <summary>
        /// Small gains do not count. Against 0.32 lost in 40 s, a loss of 0.30 is better at any
        /// duration, but 39 s alone is not, since the limit is 38.8 s. Two results can each be
        /// better than the other, one in health and one in time.
        /// </summary>
        public bool IsBetterThan(Result other) => Lost < other.Lost - 0.01 || Seconds < other.Seconds * 0.97;
    }
}
