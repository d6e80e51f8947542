using MorvaneWorld.Combat;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Data;

/// <summary>Something that is used up and then works for a while.</summary>
public abstract class TimedItem(ItemIcons? icons) : Item(icons)
{
    /// <summary>What it does to the player.</summary>
    public required PlayerModifier PlayerModifier { get; init; }

    /// <summary>For so many seconds.</summary>
    public int Duration { get; init; }
}

public sealed class Potion(ItemIcons? icons = null) : TimedItem(icons)
{
    public override ItemTypeIds GetItemType() => ItemTypeIds.Potions;

    /// <summary>The first of its strongest effects.</summary>
    public CombatEffect? GetEffectWithHighestPower() => PlayerModifier.Effects.MaxBy(effect => effect.GetMultipliedPower());
}

public sealed class Consumable(ItemIcons? icons = null) : TimedItem(icons)
{
    public override ItemTypeIds GetItemType() => ItemTypeIds.Consumables;
}

/// <summary>Calls monsters to the player.</summary>
public sealed class SummoningScroll(ItemIcons? icons = null) : TimedItem(icons)
{
    public override ItemTypeIds GetItemType() => ItemTypeIds.SummoningScroll;
}
