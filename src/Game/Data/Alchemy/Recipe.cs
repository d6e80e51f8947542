/*
 * Models brewing recipes in three layers. The base class copies a server row into read-only
 * properties, the generic class adds the product's item type and catalogue, and each sealed class
 * fixes both for one kind of product. A recipe stores only the product's id and resolves it on
 * each call of CraftedItem, so the catalogue may still be empty when the recipe is created but
 * must be filled before that call.
 */
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Data;

/// <summary>A brewing recipe.</summary>
public abstract class Recipe : Item
{
    /// <summary>
    /// The ingredient dictionary is kept by reference, not copied, so the caller must not change it
    /// after passing it in.
    /// </summary>
    protected Recipe(Rows.Recipe row, string name, IReadOnlyDictionary<int, int> requiredIngredients, ItemIcons? icons)
        : base(icons)
    {
        Id = row.Id;
        Name = name;
        Slug = row.Slug;
        Priority = row.Priority;
        RequiredIngredients = requiredIngredients;
        OutputId = row.Output;
        CraftTime = row.CraftingTime;
        RequiredDurability = row.RequiredDurability;
        RequiredLevel = row.RequiredLevel;
    }

    /// <summary>Required quantity by ingredient id.</summary>
    public IReadOnlyDictionary<int, int> RequiredIngredients { get; }

    public int OutputId { get; }

    /// <summary>In seconds.</summary>
    public long CraftTime { get; }

    /// <summary>Durability that one brew costs the station.</summary>
    public int RequiredDurability { get; }

    public int RequiredLevel { get; }

    /// <summary>Returns the product.</summary>
    public abstract Item CraftedItem();
}

/// <summary>A recipe for one type of item. The product is looked up in that type's catalogue.</summary>
public abstract class Recipe<TOutput>(
    ItemTypeIds type, IIntStorage<TOutput> outputs, Rows.Recipe row, string name, IReadOnlyDictionary<int, int> ingredients, ItemIcons? icons)
    : Recipe(row, name, ingredients, icons)
    where TOutput : Item
{
    /// <summary>
    /// This is the type of the product, not a type for recipes: an OilRecipe returns
    /// ItemTypeIds.Oils, just as an Oil does. Code that must tell the two apart has to check the
    /// class.
    /// </summary>
    public override ItemTypeIds GetItemType() => type;

    /// <summary>
    /// Returns the catalogue's own shared record, so a change to it reaches everyone who uses that
    /// product. With a Storage as the catalogue, an OutputId without a record throws.
    /// </summary>
    public override Item CraftedItem() => outputs.Get(OutputId);
}

public sealed class BombRecipe(
    IIntStorage<Bomb> bombs, Rows.Recipe row, string name, IReadOnlyDictionary<int, int> ingredients, ItemIcons? icons = null)
    : Recipe<Bomb>(ItemTypeIds.Bombs, bombs, row, name, ingredients, icons);

public sealed class PotionRecipe(
    IIntStorage<Potion> potions, Rows.Recipe row, string name, IReadOnlyDictionary<int, int> ingredients, ItemIcons? icons = null)
    : Recipe<Potion>(ItemTypeIds.Potions, potions, row, name, ingredients, icons);

public sealed class OilRecipe(
    IIntStorage<Oil> oils, Rows.Recipe row, string name, IReadOnlyDictionary<int, int> ingredients, ItemIcons? icons = null)
    : Recipe<Oil>(ItemTypeIds.Oils, oils, row, name, ingredients, icons);

public sealed class LureRecipe(
    IIntStorage<Lure> lures, Rows.Recipe row, string name, IReadOnlyDictionary<int, int> ingredients, ItemIcons? icons = null)
    : Recipe<Lure>(ItemTypeIds.Lures, lures, row, name, ingredients, icons);

public sealed class SensesPotionRecipe(
    IIntStorage<SensesPotion> sensesPotions, Rows.Recipe row, string name, IReadOnlyDictionary<int, int> ingredients, ItemIcons? icons = null)
    : Recipe<SensesPotion>(ItemTypeIds.SensesPotions, sensesPotions, row, name, ingredients, icons);
