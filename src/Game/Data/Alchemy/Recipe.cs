using MorvaneWorld.Protocol;

namespace MorvaneWorld.Data;

/// <summary>How something is brewed.</summary>
public abstract class Recipe(ItemIcons? icons) : Item(icons)
{
    /// <summary>Ingredient and how many of it.</summary>
    public IReadOnlyDictionary<int, int> RequiredIngredients { get; init; } = new Dictionary<int, int>();

    public int OutputId { get; init; }

    /// <summary>In seconds.</summary>
    public long CraftTime { get; init; }

    /// <summary>What one brew takes from the station's durability.</summary>
    public int RequiredDurability { get; init; }

    public int RequiredLevel { get; init; }

    /// <summary>What comes out.</summary>
    public abstract Item CraftedItem();
}

/// <summary>A recipe for one kind of item, which it finds in that kind's catalogue.</summary>
public abstract class Recipe<TOutput>(ItemTypeIds type, IIntStorage<TOutput> outputs, ItemIcons? icons) : Recipe(icons)
    where TOutput : Item
{
    public override ItemTypeIds GetItemType() => type;

    public override Item CraftedItem() => outputs.Get(OutputId);
}

public sealed class BombRecipe(IIntStorage<Bomb> bombs, ItemIcons? icons = null)
    : Recipe<Bomb>(ItemTypeIds.Bombs, bombs, icons);

public sealed class PotionRecipe(IIntStorage<Potion> potions, ItemIcons? icons = null)
    : Recipe<Potion>(ItemTypeIds.Potions, potions, icons);

public sealed class OilRecipe(IIntStorage<Oil> oils, ItemIcons? icons = null)
    : Recipe<Oil>(ItemTypeIds.Oils, oils, icons);

public sealed class LureRecipe(IIntStorage<Lure> lures, ItemIcons? icons = null)
    : Recipe<Lure>(ItemTypeIds.Lures, lures, icons);

public sealed class SensesPotionRecipe(IIntStorage<SensesPotion> sensesPotions, ItemIcons? icons = null)
    : Recipe<SensesPotion>(ItemTypeIds.SensesPotions, sensesPotions, icons);
