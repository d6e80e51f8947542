using System.Diagnostics.CodeAnalysis;
using MorvaneWorld.Combat;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Player;

/// <summary>
/// The player's possessions, equipment and recipes. The server is authoritative; local changes only display what it has already granted.
/// </summary>
public interface IPlayerInventory : IRecipeBook
{
    Armor? EquippedArmor { get; }

    Head? SelectedHead { get; }

    /// <summary>Maximum number of items.</summary>
    int InventorySize { get; }

    /// <summary>Number of potions that the player can use in a fight.</summary>
    int AvailablePotions { get; }

    List<ScriptableSign> OwnedSigns { get; }

    PlayerStorage<Armor> OwnedArmors { get; }

    PlayerStorage<Bomb> OwnedBombs { get; }

    /// <summary>All brewing stations by slot, owned or not.</summary>
    IStorage<int, BrewerInstance> Brewers { get; }

    PlayerStorage<Head> OwnedHeads { get; }

    PlayerStorage<Ingredient> OwnedIngredients { get; }

    PlayerStorage<Lure> OwnedLures { get; }

    PlayerStorage<Pack> OwnedPacks { get; }

    PlayerStorage<Oil> OwnedOils { get; }

    PlayerStorage<Potion> OwnedPotions { get; }

    PlayerStorage<Consumable> OwnedConsumables { get; }

    PlayerStorage<SummoningScroll> OwnedSummoningScrolls { get; }

    PlayerStorage<Recipe> OwnedRecipes { get; }

    PlayerStorage<SensesPotion> OwnedSensesPotions { get; }

    PlayerStorage<Sword> OwnedSwords { get; }

    PlayerStorage<TrophyObtained> OwnedTrophies { get; }

    Sword? EquippedSword { get; }

    /// <summary>Sword techniques unlocked by skills.</summary>
    List<BrainPatch> SwordBrainPatches { get; }

    /// <summary>Whether the ingredients suffice for at least one known recipe.</summary>
    bool CanCraftAnything { get; }

    /// <summary>Raised when a quantity has changed.</summary>
    event Action? Updated;

    void Initialize();

    bool HasItem(ItemTypeIds itemTypeId, int itemId);

    /// <summary>For callers that know an id but not the item type. Currencies are excluded.</summary>
    bool HasAnyItemOfGivenIdOfAnyItemType(int id, [NotNullWhen(true)] out ICountable? countable);

    /// <summary>Returns an item's record, owned or not.</summary>
    bool TryGetItem(ItemTypeIds itemTypeId, [NotNullWhen(true)] out Item? item, int id);

    int GetItemAmount(ItemTypeIds itemTypeId, int itemId);

    /// <summary>False if the item does not exist, or if it is unique and already owned.</summary>
    bool TryAddItem(ItemTypeIds itemTypeId, int id, int quantity, [NotNullWhen(true)] out Item? item);

    bool AddItem(Item item, int quantity);

    void RemoveItem(ItemTypeIds itemTypeId, int itemId, int quantity);

    bool HasInventorySpace();

    /// <summary>Whether there is enough inventory space for all of an offer.</summary>
    /// <param name="quantity">Number of required slots.</param>
    bool CanBuyThisShopItem(IReadOnlyList<PurchasableElement> elements, out int quantity);

    /// <summary>False when the maximum size is reached.</summary>
    bool CanExpandInventory();

    void UpdateInventorySize(int delta);

    void AddPotionCapacity(int potions);

    void DecreasePotionCapacity(int potions);

    /// <summary>Depends only on the player's level.</summary>
    bool IsRecipeUnlocked(Recipe recipe);

    bool CanCraftRecipe(Recipe recipe);

    /// <summary>Returns the owned stations by slot.</summary>
    SortedList<int, BrewerInstance> GetUnlockedBrewers();

    /// <summary>Returns the number of stations with a brew in progress or finished.</summary>
    int GetCraftedItemsAmount();

    int GetItemsReadyToClaim();

    /// <summary>Returns the number of brewed or received items, without ingredients.</summary>
    int GetAlchemyItemsQuantity();

    /// <summary>Returns the effects of armour and sword outside of fights.</summary>
    List<UtilityEffect> GetEquippedUtilityEffects();

    /// <summary>Returns null if there is no such trophy.</summary>
    TrophyObtained? UnlockTrophy(int trophyId, DateTimeOffset obtainedDate);

    void RequestInventorySynchronization();

    void RequestEquipmentSynchronization();

    void RequestTrophySynchronization();

    void RequestAlchemySynchronization();
}
