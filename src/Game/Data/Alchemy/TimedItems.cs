namespace MorvaneWorld.Data;

/// <summary>A consumable with a temporary effect.</summary>
public abstract class TimedItem(ItemIcons? icons) : Item(icons)
{
    /// <summary>The effects on the player.</summary>
    public required PlayerModifier PlayerModifier { get; init; }

    /// <summary>Duration of the effects, in seconds.</summary>
    public int Duration { get; init; }
}

public sealed class Potion(ItemIcons? icons = null) : TimedItem(icons)
{
    public override ItemTypeIds GetItemType() => ItemTypeIds.Potions;

    /// <summary>Returns the first of the strongest effects.</summary>
    public CombatEffect? GetEffectWithHighestPower() => PlayerModifier.Effects.MaxBy(effect => effect.GetMultipliedPower());
}

public sealed class Consumable(ItemIcons? icons = null) : TimedItem(icons)
{
    public override ItemTypeIds GetItemType() => ItemTypeIds.Consumables;
}

/// <summary>A scroll that summons monsters near the player.</summary>
public sealed class SummoningScroll(ItemIcons? icons = null) : TimedItem(icons)
{
    public override ItemTypeIds GetItemType() => ItemTypeIds.SummoningScroll;
}
