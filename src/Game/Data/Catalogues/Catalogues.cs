namespace MorvaneWorld.Data;

/// <summary>
/// All catalogues of static game data. Filled once after loading. Classes that need only one catalogue inject it as
/// <see cref="IIntStorage{T}"/> or similar.
/// </summary>
public sealed class Catalogues
{
    /// <summary>Contains bombs, potions, lures, oils, senses potions and packs again, with separate ids.</summary>
    public Storage<Item> Items { get; } = new();

    // Alchemy
    public Storage<Brewer> Brewers { get; } = new();
    public Storage<Ingredient> Ingredients { get; } = new();
    public Storage<Herb> Herbs { get; } = new();
    public Storage<Potion> Potions { get; } = new();
    public Storage<Oil> Oils { get; } = new();
    public Storage<Lure> Lures { get; } = new();
    public Storage<SensesPotion> SensesPotions { get; } = new();
    public Storage<Consumable> Consumables { get; } = new();
    public Storage<SummoningScroll> SummoningScrolls { get; } = new();
    public Storage<PlayerModifier> PlayerModifiers { get; } = new();
    public Storage<Recipe> Recipes { get; } = new();

    /// <summary>By remaining brewing time in seconds.</summary>
    public SortedList<int, DecreaseCraftingTimePriceModel> DecreaseCraftingTimePrices { get; } = [];

    /// <summary>By the id of the old station.</summary>
    public SortedList<int, RetrofittingBrewerModel> RetrofittingBrewers { get; } = [];

    // Equipment
    public Storage<Armor> Armors { get; } = new();
    public Storage<Sword> Swords { get; } = new();
    public Storage<Weapon> Weapons { get; } = new();
    public Storage<Bomb> Bombs { get; } = new();
    public Storage<Head> Heads { get; } = new();
    public EnumStorage<ItemTypeIds, AutoEquipPriorities> AutoEquipPriorities { get; } = new();
    public Storage<AutoEquipItemPrice> AutoEquipItemPrices { get; } = new();

    // Monsters
    public EnumStorage<Family.ID, Family> Families { get; } = new();
    public Storage<Monster> Monsters { get; } = new();
    public Storage<Vulnerability> Vulnerabilities { get; } = new();
    public Storage<Difficulty> Difficulties { get; } = new();
    public Storage<MonsterDifficulty> MonsterDifficulties { get; } = new();

    /// <summary>By the address of their settings.</summary>
    public StringStorage<RaritySettings> Rarities { get; } = new();

    // Progression
    public Storage<Skill> Skills { get; } = new();
    public Storage<BasicStat> BasicStats { get; } = new();
    public Storage<StatsBundle> StatsBundles { get; } = new();
    public Storage<MorvaneRank> MorvaneRanks { get; } = new();
    public Storage<Pass> Passes { get; } = new();
    public Storage<Pack> Packs { get; } = new();
    public Storage<Trophy> Trophies { get; } = new();

    // Contracts and currencies
    public Storage<DailyQuest> DailyQuests { get; } = new();
    public Storage<WeeklyQuestReward> WeeklyQuestRewards { get; } = new();
    public SeasonEventData SeasonEvents { get; } = new();
    public Storage<Currency> Currencies { get; } = new();
    public Storage<CurrencyItem> CurrencyItems { get; } = new();
}
