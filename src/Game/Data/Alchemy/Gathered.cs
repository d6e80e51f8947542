using MorvaneWorld.Protocol;

namespace MorvaneWorld.Data;

/// <summary>What brews are made of.</summary>
public sealed class Ingredient(ItemIcons? icons = null) : Item(icons)
{
    /// <summary>What one of it sells for.</summary>
    public int Price { get; init; }

    public override ItemTypeIds GetItemType() => ItemTypeIds.Ingredients;

    public override bool Equals(object? other) => other is Ingredient ingredient && ingredient.Id == Id;

    public override int GetHashCode() => Id;
}

/// <summary>Something that grows on the map and can be picked.</summary>
public abstract class MapCollectable(ItemIcons? icons) : Item(icons);

public sealed class Herb(ItemIcons? icons = null) : MapCollectable(icons);
