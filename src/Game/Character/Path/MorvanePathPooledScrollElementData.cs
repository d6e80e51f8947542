using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>One level of the path.</summary>
public sealed class MorvanePathPooledScrollElementData : IPooledScrollElementData
{
    private readonly PassProgressData progress;

    public MorvanePathPooledScrollElementData(
        PassCondition condition, PassProgressData progress, IPlayerInventory inventory, IPlayerStats stats, MorvanePathUISettings settings)
    {
        this.progress = progress;
        Settings = settings;
        Level = condition.PassOrder;
        var passive = Items(PassRewardType.Passive).ToList();
        condition.TryGetItemTypeRewards(PassRewardType.Passive, ItemTypeIds.StatBundle, out var bundles);
        StatGains = bundles.SelectMany(bundle => stats.GetStatItemsListFromBundle(bundle.ItemId))
            .GroupBy(gain => gain.Stat).ToDictionary(gains => gains.Key, gains => gains.Sum(gain => gain.Amount));
        PassiveRewards = [.. passive.Where(item => item is not MorvaneRank), .. StatGains.Keys];
        MorvaneRankItem = passive.OfType<MorvaneRank>().LastOrDefault();
        LootBoxItem = Items(PassRewardType.Claimable).OfType<Pack>().FirstOrDefault();
        Size = CalculateSize();

        IEnumerable<Item> Items(PassRewardType type) => condition.Rewards.GetValueOrDefault(type, [])
            .Select(reward => inventory.TryGetItem(reward.ItemTypeId, out var item, reward.ItemId) ? item : null).OfType<Item>();
    }

    public MorvanePathUISettings Settings { get; }

    public required MorvanePathRankSpritesSet RankSpritesSet { get; init; }

    /// <summary>The number of levels.</summary>
    public required int ScrollSize { get; init; }

    public int Level { get; }

    /// <summary>Does not contain the rank. A bundle of statistics is replaced by its single statistics.</summary>
    public IReadOnlyList<Item> PassiveRewards { get; }

    public IReadOnlyDictionary<BasicStat, int> StatGains { get; }

    public MorvaneRank? MorvaneRankItem { get; }

    public Pack? LootBoxItem { get; }

    public int AchievedLevel => progress.AchievedConditionOrderNumber;

    public bool IsReached => Level <= AchievedLevel;

    /// <summary>Read from the player's progress, so it is also correct if the level had no view when the claim was confirmed.</summary>
    public bool IsClaimable => LootBoxItem is not null && IsReached && progress.UnclaimedConditionsOrderNumbers.Contains(Level);

    public bool Claimed => LootBoxItem is not null && IsReached && !IsClaimable;

    public bool ShowsRank => MorvaneRankItem is { Type: not MorvaneRankType.Zero };

    /// <summary>On a path that leads to the right: where the player's portrait is, from the middle of this section. Null if it is far away.</summary>
    public float? PlayerPlace { get; set; }

    public int Index { get; set; }

    public float Position { get; set; }

    public float Size { get; set; }

    private float CalculateSize() => Settings.BaseSize + Settings.BarSize
        + (LootBoxItem is null ? 0 : Settings.LootboxSize)
        + (ShowsRank ? Settings.ProgressSize : 0)
        + MathF.Ceiling((float)PassiveRewards.Count / Settings.UnlockRowLength) * Settings.UnlockRowSize
        + (Level == 1 ? Settings.Level1BottomPadding : 0);
}
