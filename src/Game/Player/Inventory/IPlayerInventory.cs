using System.Diagnostics.CodeAnalysis;
using MorvaneWorld.Combat;
using MorvaneWorld.Data;
using MorvaneWorld.Protocol;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Player;

/// <summary>
/// What the player owns, wears and knows how to make. The server decides about all of it: changes made here only show at
/// once what it has already granted.
/// </summary>
public interface IPlayerInventory : IRecipeBook
{
    Armor? EquippedArmor { get; }

    Head? SelectedHead { get; }

    /// <summary>What fits into the bag.</summary>
    int InventorySize { get; }

    /// <summary>How many potions the player may take into a fight.</summary>
    int AvailablePotions { get; }

    List<ScriptableSign> OwnedSigns { get; }

    PlayerStorage<Armor> OwnedArmors { get; }

    PlayerStorage<Bomb> OwnedBombs { get; }

    /// <summary>All stations of the workshop by their place in it, bought or not.</summary>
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

    /// <summary>What skills have taught about the use of the sword.</summary>
    List<BrainPatch> SwordBrainPatches { get; }

    /// <summary>Whether there are ingredients for at least one known recipe.</summary>
    bool CanCraftAnything { get; }

    /// <summary>The player has more or less of something.</summary>
    event Action? Updated;

    void Initialize();

    bool HasItem(ItemTypeIds itemTypeId, int itemId);

    /// <summary>For callers that know a number but not of what. Currencies are left out.</summary>
    bool HasAnyItemOfGivenIdOfAnyItemType(int id, [NotNullWhen(true)] out ICountable? countable);

    /// <summary>The record of a thing, owned or not.</summary>
    bool TryGetItem(ItemTypeIds itemTypeId, [NotNullWhen(true)] out Item? item, int id);

    int GetItemAmount(ItemTypeIds itemTypeId, int itemId);

    /// <summary>False when the thing does not exist, or when there can only be one and the player has it.</summary>
    bool TryAddItem(ItemTypeIds itemTypeId, int id, int quantity, [NotNullWhen(true)] out Item? item);

    bool AddItem(Item item, int quantity);

    void RemoveItem(ItemTypeIds itemTypeId, int itemId, int quantity);

    bool HasInventorySpace();

    /// <summary>Whether all of an offer fits into the bag.</summary>
    /// <param name="quantity">How many places it takes.</param>
    bool CanBuyThisShopItem(IReadOnlyList<PurchasableElement> elements, out int quantity);

    /// <summary>Bags do not grow for ever.</summary>
    bool CanExpandInventory();

    void UpdateInventorySize(int delta);

    void AddPotionCapacity(int potions);

    void DecreasePotionCapacity(int potions);

    /// <summary>By the player's level alone.</summary>
    bool IsRecipeUnlocked(Recipe recipe);

    bool CanCraftRecipe(Recipe recipe);

    /// <summary>The stations that the player has, by their place.</summary>
    SortedList<int, BrewerInstance> GetUnlockedBrewers();

    /// <summary>Stations with something in them, finished or not.</summary>
    int GetCraftedItemsAmount();

    int GetItemsReadyToClaim();

    /// <summary>All that was brewed or given, without ingredients.</summary>
    int GetAlchemyItemsQuantity();

    /// <summary>What armour and sword do outside of fights.</summary>
    List<UtilityEffect> GetEquippedUtilityEffects();

    /// <summary>Nothing when there is no such trophy.</summary>
    TrophyObtained? UnlockTrophy(int trophyId, DateTimeOffset obtainedDate);

    void RequestInventorySynchronization();

    void RequestEquipmentSynchronization();

    void RequestTrophySynchronization();

    void RequestAlchemySynchronization();
}
