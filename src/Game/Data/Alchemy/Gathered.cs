namespace MorvaneWorld.Data;

/// <summary>An ingredient of recipes.</summary>
public sealed class Ingredient(ItemIcons? icons = null) : Item(icons)
{
    /// <summary>Selling price of one unit.</summary>
    public int Price { get; init; }

    public override ItemTypeIds GetItemType() => ItemTypeIds.Ingredients;

    public override bool Equals(object? other) => other is Ingredient ingredient && ingredient.Id == Id;

    public override int GetHashCode() => Id;
}

/// <summary>A plant that can be gathered on the map.</summary>
public abstract class MapCollectable(ItemIcons? icons) : Item(icons);

public sealed class Herb(ItemIcons? icons = null) : MapCollectable(icons);
