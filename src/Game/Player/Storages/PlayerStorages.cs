namespace MorvaneWorld.Player;

/// <summary>
/// All of the player's items, in one storage per type. Classes that need only one type inject its <see cref="PlayerStorage{T}"/>.
/// </summary>
public sealed class PlayerStorages
{
    public PlayerStorage<Ingredient> Ingredients { get; } = new();

    public PlayerStorage<Bomb> Bombs { get; } = new();

    public PlayerStorage<Potion> Potions { get; } = new();

    public PlayerStorage<Oil> Oils { get; } = new();

    public PlayerStorage<Lure> Lures { get; } = new();

    public PlayerStorage<SensesPotion> SensesPotions { get; } = new();

    public PlayerStorage<Consumable> Consumables { get; } = new();

    public PlayerStorage<SummoningScroll> SummoningScrolls { get; } = new();

    public PlayerStorage<Pack> Packs { get; } = new();

    public PlayerStorage<Armor> Armors { get; } = new();

    public PlayerStorage<Sword> Swords { get; } = new();

    public PlayerStorage<Head> Heads { get; } = new();

    public PlayerStorage<CurrencyItem> Currencies { get; } = new();

    /// <summary>The recipes that the player knows.</summary>
    public PlayerStorage<Recipe> Recipes { get; } = new();

    public PlayerStorage<TrophyObtained> Trophies { get; } = new();

    public PlayerStorage<Skill> Skills { get; } = new();

    public PlayerStorage<Brewer> Brewers { get; } = new();
}
