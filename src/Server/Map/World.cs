using System.Collections.Concurrent;
using MorvaneWorld.Geo;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Server.Map;

/// <summary>
/// The contents of the map, shared by all players. Monsters, herbs and nests are computed from map, time and seed; nothing is stored.
/// Thread-safe. A cell that is not known yet causes a <see cref="SlowWorkException"/>, which computes it.
/// </summary>
internal sealed class World(Rulebook rules, IMapSource map, long seed)
{
    /// <summary>Index of the first place of a cell that is used for quest givers.</summary>
    public const int FirstQuestPlace = 1;

    public const int QuestPlaces = 3;

    /// <summary>The maximum number of seconds for which a monster stays.</summary>
    public const int MaxStay = PeriodSeconds;

    /// <summary>Length of a spawn period. Within it, monsters at a place follow each other.</summary>
    private const int PeriodSeconds = 6 * 3600;

    private const int MonsterBits = 5;
    private const int MaxMonstersPerPeriod = 1 << MonsterBits;
    private const int MaxCachedCells = 2000;

    /// <summary>Of a cell. Its monsters belong to two periods, and for a while to the one before.</summary>
    private const int MaxCachedPeriods = 4;

    /// <summary>Number of a spawn period in 2020. Instance ids count from it.</summary>
    private const int FirstPeriod = 1_577_836_800 / PeriodSeconds;

    private static readonly ParallelOptions NotAllProcessors = new() { MaxDegreeOfParallelism = Math.Max(2, Environment.ProcessorCount - 1) };

    private readonly ConcurrentDictionary<S2CellId, KnownCell> cells = [];

    /// <summary>A cell with its places, and its monsters and herbs during some spawn periods.</summary>
    private sealed class KnownCell(IReadOnlyList<StreetPlace> places)
    {
        public IReadOnlyList<StreetPlace> Places => places;

        public ConcurrentDictionary<int, CellLife> Periods { get; } = [];

        public long LastUse { get; set; }
    }

    public StreetPlaces Places { get; } = new(map);

    /// <summary>The places of a cell.</summary>
    public IReadOnlyList<StreetPlace> PlacesIn(S2CellId cell) => Known(cell).Places;

    /// <summary>
    /// Makes sure that cells are known, before they are used one by one. New ones are computed together, in parallel, which leaves a processor
    /// to those who play on.
    /// </summary>
    public void Prepare(IReadOnlyList<S2CellId> wanted, int now)
    {
        int[] periods = [now / PeriodSeconds - 1, now / PeriodSeconds];
        var missing = wanted.Where(cell => !cells.TryGetValue(cell, out var known) || !periods.All(known.Periods.ContainsKey)).ToList();
        if (missing.Count > 0)
            throw new SlowWorkException(() =>
                Parallel.ForEach(missing, NotAllProcessors, cell => Array.ForEach(periods, period => Compute(cell, period))));
    }

    public static bool IsMapCell(ulong id) => new S2CellId(id) is { IsValid: true, Level: MapTile.Level };

    /// <summary>The first places of a cell hold its nest and its quest givers; of the rest, a fifth grows herbs.</summary>
    public static PlaceUse UseOf(int place) => place switch
    {
        0 => PlaceUse.Nest,
        < FirstQuestPlace + QuestPlaces => PlaceUse.Quest,
        _ => place % 5 == 0 ? PlaceUse.Herb : PlaceUse.Monster,
    };

    public StreetPlace? Find(InstanceId id) => PlacesIn(id.Cell).ElementAtOrDefault(id.Place);

    /// <summary>The monster that stands at a place now.</summary>
    public MapMonster MonsterAt(S2CellId cell, int place, int now) =>
        SpawnsIn(cell, (now - PeriodOffset(cell, place)) / PeriodSeconds).Monsters[place].First(monster => monster.GetRespawnTime() > now);

    /// <summary>The monster with this id, if it is present or was lately.</summary>
    public MapMonster? FindMonster(InstanceId id, int now)
    {
        var period = FirstPeriod + (id.Detail >> MonsterBits);
        // Periods of other times would have to be computed, as many as a client asks for.
        return id.Use == PlaceUse.Monster && now / PeriodSeconds - period is >= 0 and <= 2
            ? SpawnsIn(id.Cell, period).Monsters.ElementAtOrDefault(id.Place)?.ElementAtOrDefault(id.Detail & (MaxMonstersPerPeriod - 1))
            : null;
    }

    public MapHerb HerbAt(S2CellId cell, int place, int now) => new()
    {
        InstanceId = new InstanceId(PlaceUse.Herb, cell, place, 0).ToNumber(),
        Type = SpawnsIn(cell, now / PeriodSeconds).Herbs[place],
    };

    /// <summary>The two guardians and the boss of a nest. They change every day and with every lure.</summary>
    public IReadOnlyList<int> NestMonsters(InstanceId id, int day, int iteration, NestGuests guests)
    {
        var dice = DiceFor(id.Cell, id.Place, (ulong)day << 16 | (uint)iteration);
        var boss = dice.Below(100) < guests.LegendaryBossChance ? 3 : guests.BossRarity;
        int[] rarities = [guests.GuardianRarity, guests.GuardianRarity, boss];
        var monsters = new List<int>();
        foreach (var rarity in rarities)
            monsters.Add(OfRarity(rarity, dice.Next()));
        return monsters;
    }

    /// <param name="luck">A random number.</param>
    public int OfRarity(int rarity, ulong luck)
    {
        var monsters = rules.Static.Monsters.Where(monster => monster.Rarity == rarity).ToList();
        return monsters.Count > 0 ? monsters[(int)(luck % (ulong)monsters.Count)].Id : 0;
    }

    private KnownCell Known(S2CellId cell)
    {
        if (!cells.TryGetValue(cell, out var known))
            throw new SlowWorkException(() => Survey(cell));
        known.LastUse = Environment.TickCount64;
        return known;
    }

    private CellLife SpawnsIn(S2CellId cell, int period) =>
        Known(cell).Periods.TryGetValue(period, out var life) ? life : throw new SlowWorkException(() => Compute(cell, period));

    private void Compute(S2CellId cell, int period)
    {
        var known = Survey(cell);
        if (known.Periods.Count >= MaxCachedPeriods)
            known.Periods.Clear();
        known.Periods.GetOrAdd(period, _ => new(
            [.. known.Places.Select((spot, place) => UseOf(place) == PlaceUse.Monster ? SpawnMonsters(cell, place, spot, period) : [])],
            [.. known.Places.Select((spot, place) => UseOf(place) == PlaceUse.Herb ? Herb(cell, place, spot) : 0)]));
    }

    private KnownCell Survey(S2CellId cell)
    {
        var known = cells.GetOrAdd(cell, _ => new(Places.In(cell)));
        known.LastUse = Environment.TickCount64;
        if (cells.Count > MaxCachedCells)
            DropOldestCells();
        return known;
    }

    /// <summary>Drops a quarter at once, because sorting the cells for each new one would be slow.</summary>
    private void DropOldestCells()
    {
        // A copy, because other threads change the times and the dictionary.
        var ages = cells.ToArray().Select(known => (known.Key, known.Value.LastUse)).ToList();
        foreach (var (cell, _) in ages.OrderBy(known => known.LastUse).Take(MaxCachedCells / 4))
            cells.TryRemove(cell, out _);
    }

    private int Herb(S2CellId cell, int place, StreetPlace spot)
    {
        var dice = DiceFor(cell, place, 0);
        return Draw(Fitting(rules.Tables.Herbs.Growth, spot.Biomes, row => row.Biome), row => row.Weight, ref dice)?.HerbId ?? 0;
    }

    /// <summary>
    /// Monsters of a spawn period follow each other without a gap and fill it completely. Day or night is determined when a monster
    /// appears.
    /// </summary>
    private MapMonster[] SpawnMonsters(S2CellId cell, int place, StreetPlace spot, int period)
    {
        var spawns = Fitting(rules.Tables.Spawns.Monsters, spot.Biomes, row => row.Biome);
        var monsters = new List<MapMonster>();
        var start = period * PeriodSeconds + PeriodOffset(cell, place);
        var end = start + PeriodSeconds;
        for (var arrival = start; arrival < end;)
        {
            var dice = DiceFor(cell, place, (ulong)period << 8 | (uint)monsters.Count);
            var isNight = Sky.At(spot.Position, arrival) == Daylight.Night;
            var type = Draw(spawns, row => isNight ? row.Weight * row.NightFactor : row.Weight, ref dice)?.MonsterId ?? 0;
            var rarity = rules.Monster(type)?.Rarity;
            var stay = rules.Tables.Spawns.TimeToLive.FirstOrDefault(row => row.Rarity == rarity);
            var leave = arrival + (stay is null ? PeriodSeconds : stay.MinSeconds + dice.Below(stay.MaxSeconds - stay.MinSeconds + 1));
            if (monsters.Count == MaxMonstersPerPeriod - 1 || leave > end - (stay?.MinSeconds ?? 0))
                leave = end;
            var detail = ((period - FirstPeriod) << MonsterBits) + monsters.Count;
            monsters.Add(new()
            {
                InstanceId = new InstanceId(PlaceUse.Monster, cell, place, detail).ToNumber(),
                Type = type,
                Level = 1,
                SpawnTime = arrival,
                Ttl = leave - arrival,
            });
            arrival = leave;
        }

        return [.. monsters];
    }

    /// <summary>Spawn periods start at a different time for each place, so that monsters do not all expire at once.</summary>
    private int PeriodOffset(S2CellId cell, int place) => DiceFor(cell, place, 1).Below(PeriodSeconds);

    private Dice DiceFor(S2CellId cell, int place, ulong detail) =>
        new(Dice.Mix(cell.Id ^ (ulong)seed) ^ Dice.Mix((ulong)place << 48 ^ detail));

    /// <summary>The rows for one of the biomes, or else the default rows.</summary>
    private static List<T> Fitting<T>(IReadOnlyList<T> rows, Biome[] biomes, Func<T, int> biome)
    {
        var fitting = rows.Where(row => biomes.Contains((Biome)biome(row))).ToList();
        return fitting.Count > 0 ? fitting : [.. rows.Where(row => biome(row) == (int)Biome.Default)];
    }

    private static T? Draw<T>(List<T> rows, Func<T, int> weight, ref Dice dice) where T : class
    {
        var left = dice.Below(Math.Max(1, rows.Sum(weight)));
        foreach (var row in rows)
            if ((left -= weight(row)) < 0)
                return row;
        return null;
    }
}
