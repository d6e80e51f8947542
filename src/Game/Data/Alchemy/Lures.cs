namespace MorvaneWorld.Data;

/// <summary>A lure that attracts new monsters to a cleared nest.</summary>
public sealed class Lure(ItemIcons? icons = null) : Item(icons)
{
    public override ItemTypeIds GetItemType() => ItemTypeIds.Lures;
}

/// <summary>A potion that reveals details of monsters in senses mode.</summary>
public sealed class SensesPotion(ItemIcons? icons = null) : Item(icons)
{
    public int EffectId { get; init; }

    public override ItemTypeIds GetItemType() => ItemTypeIds.SensesPotions;
}
