/*
 * Presents statistics, bundles of them and ranks as items, each with its own item type; single
 * statistics and ranks take their enum value from the item's Id.
 */
namespace MorvaneWorld.Data;

/// <summary>A player statistic as a displayed item.</summary>
public sealed class BasicStat(ItemIcons? icons = null) : Item(icons)
{
    /// <summary>
    /// Computed from Id on each read; an Id without a defined statistic gives None instead of an
    /// unnamed enum value.
    /// </summary>
    public PlayerStatType StatType => Enum.IsDefined((PlayerStatType)Id) ? (PlayerStatType)Id : PlayerStatType.None;

    public override ItemTypeIds GetItemType() => ItemTypeIds.BasicStat;
}

/// <summary>Increases several statistics at once.</summary>
public sealed class StatsBundle(ItemIcons? icons = null) : Item(icons)
{
    public IReadOnlyDictionary<PlayerStatType, int> StatValues { get; init; } = new Dictionary<PlayerStatType, int>();

    public override ItemTypeIds GetItemType() => ItemTypeIds.StatBundle;
}

/// <summary>A rank of the player.</summary>
public sealed class MorvaneRank(ItemIcons? icons = null) : Item(icons)
{
    /// <summary>
    /// An undefined Id reads as Zero, so callers cannot tell it from a real rank Zero.
    /// </summary>
    public MorvaneRankType Type => Enum.IsDefined((MorvaneRankType)Id) ? (MorvaneRankType)Id : MorvaneRankType.Zero;

    public override ItemTypeIds GetItemType() => ItemTypeIds.MorvaneRank;
}
