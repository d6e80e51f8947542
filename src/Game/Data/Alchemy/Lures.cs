using MorvaneWorld.Protocol;

namespace MorvaneWorld.Data;

/// <summary>Brings new monsters into a cleared nest.</summary>
public sealed class Lure(ItemIcons? icons = null) : Item(icons)
{
    public override ItemTypeIds GetItemType() => ItemTypeIds.Lures;
}

/// <summary>Shows what the senses cannot find by themselves.</summary>
public sealed class SensesPotion(ItemIcons? icons = null) : Item(icons)
{
    public int EffectId { get; init; }

    public override ItemTypeIds GetItemType() => ItemTypeIds.SensesPotions;
}
