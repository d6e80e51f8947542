/*
 * Holds one PlayerStat for each type in Types and changes the base values, either by overwriting
 * them or by adding to them. Bundles supply amounts to add, while the BasicStat records serve
 * display and do not influence the values. GetStat decides what is supported: a type outside Types
 * gives null, and the updating methods skip it.
 */
using System.Diagnostics.CodeAnalysis;
using MorvaneWorld.Analytics;

namespace MorvaneWorld.Player;

public sealed class PlayerStats(IIntStorage<StatsBundle> bundles, IIntStorage<BasicStat> records, SignalBus signalBus) : IPlayerStats
{
    private static readonly PlayerStatType[] Types =
    [
        PlayerStatType.Health, PlayerStatType.Attack, PlayerStatType.Defense,
        PlayerStatType.Power, PlayerStatType.Stamina, PlayerStatType.Adrenaline,
    ];

    private Dictionary<PlayerStatType, PlayerStat> stats = NewStats();

    /// <summary>
    /// Creates new objects, so base values and bonuses return to 0. A PlayerStat obtained before
    /// this call is detached and no longer follows the player's values.
    /// </summary>
    public void Initialize() => stats = NewStats();

    public PlayerStat? GetStat(PlayerStatType type) => stats.GetValueOrDefault(type);

    public void UpdateStats(IReadOnlyDictionary<PlayerStatType, int> stats)
    {
        foreach (var (type, value) in stats)
        {
            // The parameter hides the field of the same name, so the player's own values are
            // reached through GetStat.
            if (GetStat(type) is { } stat)
                stat.BaseValue = value;
        }
    }

    public void AddStats(IReadOnlyDictionary<PlayerStatType, int> stats)
    {
        foreach (var (type, value) in stats)
        {
            // A base value of 10 and an amount of 5 give 15, where UpdateStats would set 5.
            if (GetStat(type) is { } stat)
                stat.BaseValue += value;
        }

        signalBus.SafeFire(new CharacterInfoAnalyticsEvent());
    }

    /// <summary>Listeners expect two kinds of events: one per statistic, and one for the whole bundle.</summary>
    public void AddStatsFromBundle(int bundleId)
    {
        // An unknown bundle changes nothing and fires no event.
        if (!bundles.TryGetValue(bundleId, out var bundle))
            return;
        AddStats(bundle.StatValues);
        signalBus.SafeFire(new CharacterInfoAnalyticsEvent());
    }

    public bool TryGetStatItem(PlayerStatType type, [NotNullWhen(true)] out BasicStat? stat)
    {
        // Scans the records and takes the first match, so enumeration order decides if two records
        // share a type.
        stat = records.GetAll().Select(record => record.Value).FirstOrDefault(record => record.StatType == type);
        return stat is not null;
    }

    public bool TryGetStatItem(int id, [NotNullWhen(true)] out BasicStat? stat) => records.TryGetValue(id, out stat);

    /// <summary>
    /// Statistics without a display record are left out, and an unknown bundle gives an empty list.
    /// </summary>
    public IReadOnlyList<(BasicStat Stat, int Amount)> GetStatItemsListFromBundle(int bundleId)
    {
        var items = new List<(BasicStat, int)>();
        if (bundles.TryGetValue(bundleId, out var bundle))
        {
            foreach (var (type, amount) in bundle.StatValues)
            {
                if (TryGetStatItem(type, out var stat))
                    items.Add((stat, amount));
            }
        }

        return items;
    }

    private static Dictionary<PlayerStatType, PlayerStat> NewStats() => Types.ToDictionary(type => type, type => new PlayerStat(type));
}
