/*
 * Maps levels to ranks, using the passive rewards of the Morvane path pass, and tracks the rank
 * that the player's level has reached. Initialize rebuilds the map and then runs OnLevelUp, which
 * looks up the rank and fires MorvaneRankChangedSignal if it is a new one. Later level changes go
 * straight to OnLevelUp and rely on that map.
 */
using System.Diagnostics.CodeAnalysis;

namespace MorvaneWorld.Player;

/// <summary>The player's rank, which depends on their level. It affects monsters and rewards.</summary>
public interface IWorldProgress
{
    /// <summary>Null until the level is known.</summary>
    MorvaneRank? CurrentMorvaneRank { get; }

    void Initialize(int level);

    void OnLevelUp(int level);

    /// <summary>Ranks by the level that grants them.</summary>
    IReadOnlyDictionary<int, MorvaneRank> LevelsToMorvaneRanksDictionary { get; }

    bool GetMorvaneRank(int id, [NotNullWhen(true)] out MorvaneRank? rank);

    MorvaneRank? GetMorvaneRankForLevel(int level);
}

public readonly record struct MorvaneRankChangedSignal(MorvaneRankType CurrentRankType);

public sealed class WorldProgress(SignalBus signalBus, IIntStorage<MorvaneRank> ranks, IPassesManager passesManager) : IWorldProgress
{
    private readonly Dictionary<int, MorvaneRank> levelsToRanks = [];

    public MorvaneRank? CurrentMorvaneRank { get; private set; }

    public IReadOnlyDictionary<int, MorvaneRank> LevelsToMorvaneRanksDictionary => levelsToRanks;

    public void Initialize(int level)
    {
        // Add throws on a key that is already present, so a repeated call has to start with an
        // empty map.
        levelsToRanks.Clear();
        if (passesManager.TryGetMorvanePathPass(out var path)
            && path.TryGetConditionsDictionary(PassConditionType.Experience, out var conditions))
        {
            foreach (var condition in conditions.Values)
            {
                // Only the first matching reward of a condition counts. If the rank storage lacks
                // its id, the level gets no entry.
                if (condition.TryGetItemTypeRewards(PassRewardType.Passive, ItemTypeIds.MorvaneRank, out var rewards)
                    && GetMorvaneRank(rewards[0].ItemId, out var rank))
                {
                    levelsToRanks.Add(condition.PassOrder, rank);
                }
            }
        }

        OnLevelUp(level);
    }

    public void OnLevelUp(int level)
    {
        // Without a rank for this level the current one stays, so it does not return to null.
        // Comparing ids keeps a level gain within the same rank from firing the signal.
        if (GetMorvaneRankForLevel(level) is not { } rank || rank.Id == CurrentMorvaneRank?.Id)
            return;
        // Set before the signal, so that listeners that read the property see the new rank.
        CurrentMorvaneRank = rank;
        signalBus.SafeFire(new MorvaneRankChangedSignal(rank.Type));
    }

    public bool GetMorvaneRank(int id, [NotNullWhen(true)] out MorvaneRank? rank) => ranks.TryGetValue(id, out rank);

    /// <summary>
    /// Takes the highest key from 1 up to the level. With ranks at 1, 10 and 20, level 15 gives the
    /// rank of 10. Level 0 gives null, because LastOrDefault then returns a default pair without a
    /// value.
    /// </summary>
    public MorvaneRank? GetMorvaneRankForLevel(int level) =>
        levelsToRanks.Where(entry => entry.Key >= 1 && entry.Key <= level).OrderBy(entry => entry.Key).LastOrDefault().Value;
}
