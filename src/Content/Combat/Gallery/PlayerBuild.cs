/*
 * Derives a player's rank, skills and statistics by adding up the passive rewards of every
 * experience step up to a level.
 */
namespace MorvaneWorld.Content.Combat;

/// <summary>What a player of some level has gained on the level path, without equipment.</summary>
public sealed record PlayerBuild(MorvaneRankType Rank, IReadOnlyList<Skill> Skills, IReadOnlyDictionary<PlayerStatType, int> Stats)
{
    /// <summary>The statistics that the server assigns to a new player.</summary>
    public static IReadOnlyDictionary<PlayerStatType, int> StartingStats { get; } =
        new Dictionary<PlayerStatType, int> { [PlayerStatType.Attack] = 75, [PlayerStatType.Health] = 300, [PlayerStatType.Power] = 100 };

    public static PlayerBuild Until(int level, Catalogues catalogues)
    {
        // Steps are cumulative: level 3 includes the rewards of steps 1 and 2. Passes without
        // experience conditions and steps without passive rewards add nothing.
        var rewards = catalogues.Passes.Records
            .SelectMany(pass => pass.PassConditions.GetValueOrDefault(PassConditionType.Experience)?.Values ?? [])
            .Where(step => step.PassOrder <= level)
            .SelectMany(step => step.Rewards.GetValueOrDefault(PassRewardType.Passive, []))
            .ToLookup(reward => reward.ItemTypeId, reward => reward.ItemId);
        var gains = rewards[ItemTypeIds.StatBundle].SelectMany(id => catalogues.StatsBundles.Get(id).StatValues);
        // At least one rank reward must be within the level, since Max fails on an empty sequence.
        // Statistics are summed by type: 75 attack and a bundle of 5 give 80.
        return new(
            (MorvaneRankType)rewards[ItemTypeIds.MorvaneRank].Max(),
            [.. rewards[ItemTypeIds.Skill].Select(catalogues.Skills.Get)],
            StartingStats.Concat(gains).GroupBy(stat => stat.Key).ToDictionary(stats => stats.Key, stats => stats.Sum(stat => stat.Value)));
    }
}
