using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Player;

/// <summary>The player's statistics, such as attack and health.</summary>
public interface IPlayerStats
{
    void Initialize();

    /// <summary>Returns null for <see cref="PlayerStatType.None"/>.</summary>
    PlayerStat? GetStat(PlayerStatType type);

    /// <summary>Sets these values. Others do not change.</summary>
    void UpdateStats(IReadOnlyDictionary<PlayerStatType, int> stats);

    void AddStats(IReadOnlyDictionary<PlayerStatType, int> stats);

    void AddStatsFromBundle(int bundleId);

    /// <summary>Returns the record that displays a statistic.</summary>
    bool TryGetStatItem(PlayerStatType type, [NotNullWhen(true)] out BasicStat? stat);

    bool TryGetStatItem(int id, [NotNullWhen(true)] out BasicStat? stat);

    /// <summary>Returns the contents of a bundle for display.</summary>
    IReadOnlyList<(BasicStat Stat, int Amount)> GetStatItemsListFromBundle(int bundleId);
}
