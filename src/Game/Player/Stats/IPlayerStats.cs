using System.Diagnostics.CodeAnalysis;
using MorvaneWorld.Data;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Player;

/// <summary>How strong, tough and quick the player is.</summary>
public interface IPlayerStats
{
    void Initialize();

    /// <summary>Nothing for <see cref="PlayerStatType.None"/>.</summary>
    PlayerStat? GetStat(PlayerStatType type);

    /// <summary>Takes these values; the others stay as they are.</summary>
    void UpdateStats(IReadOnlyDictionary<PlayerStatType, int> stats);

    void AddStats(IReadOnlyDictionary<PlayerStatType, int> stats);

    void AddStatsFromBundle(int bundleId);

    /// <summary>The record that shows a statistic.</summary>
    bool TryGetStatItem(PlayerStatType type, [NotNullWhen(true)] out BasicStat? stat);

    bool TryGetStatItem(int id, [NotNullWhen(true)] out BasicStat? stat);

    /// <summary>What a bundle brings, to show it.</summary>
    IReadOnlyList<(BasicStat Stat, int Amount)> GetStatItemsListFromBundle(int bundleId);
}
