/*
 * Answers what the player owns and changes it, mostly by looking up the item type in a table that
 * pairs each storage with its catalogue. The stacks live in PlayerStorages, which
 * InventorySnapshotHandlers also fills from server responses. Initialize has to run once after
 * construction: it connects the space counter and then asks for the start state. Changes in the
 * storages come back as events, which raise Updated and, for ingredients and recipes, recompute
 * CanCraftAnything. The Request methods only send; their results arrive later through the
 * handlers.
 */
using System.Diagnostics.CodeAnalysis;
using MorvaneWorld.Combat;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Player;

/// <summary>Stores the player's possessions. Updates from the server are applied by <see cref="InventorySnapshotHandlers"/>.</summary>
public sealed class PlayerInventory : IPlayerInventory
{
    /// <summary>
    /// Both the initial value of AvailablePotions and the floor below which DecreasePotionCapacity
    /// does not go.
    /// </summary>
    private const int StartAvailablePotions = 1;
    private const int MaxInventorySize = 1000;

    private readonly PlayerStorages owned;
    private readonly Catalogues catalogues;
    private readonly InventorySpace space;
    private readonly IClientWorker clientWorker;
    private readonly ItemIcons icons;
    private readonly IPlayerSkills skills;
    private readonly InventorySnapshotHandlers answers;
    /// <summary>
    /// This and the player data are resolved at first use, not in the constructor, so they need not
    /// exist when the inventory is built.
    /// </summary>
    private readonly Lazy<IWorldProgress> worldProgress;
    private readonly Lazy<IPlayerData> playerData;
    private readonly SignalBus signalBus;
    /// <summary>
    /// The order of registration matters: searches across types go through the kinds in this order
    /// and stop at the first match.
    /// </summary>
    private readonly OrderedDictionary<ItemTypeIds, IOwnedKind> kinds;
    /// <summary>
    /// Kinds that no ItemTypeIds value leads to. Methods that take a type cannot reach them;
    /// AddItem and the search across all types include them explicitly.
    /// </summary>
    private readonly IOwnedKind[] kindsWithoutType;

    public PlayerInventory(
        PlayerStorages owned,
        Catalogues catalogues,
        IStorage<int, BrewerInstance> brewers,
        [Id(PlayerDataIds.InventoryItemsSpace)] InventorySpace space,
        IClientWorker clientWorker,
        ItemIcons icons,
        IPlayerSkills skills,
        InventorySnapshotHandlers answers,
        Lazy<IWorldProgress> worldProgress,
        Lazy<IPlayerData> playerData,
        SignalBus signalBus)
    {
        this.owned = owned;
        this.catalogues = catalogues;
        this.space = space;
        this.clientWorker = clientWorker;
        this.icons = icons;
        this.skills = skills;
        this.answers = answers;
        this.worldProgress = worldProgress;
        this.playerData = playerData;
        this.signalBus = signalBus;
        Brewers = brewers;
        kinds = new OrderedDictionary<ItemTypeIds, IOwnedKind>
        {
            [ItemTypeIds.Armors] = new OwnedKind<Armor>(owned.Armors, catalogues.Armors, isUnique: true),
            [ItemTypeIds.Bombs] = new OwnedKind<Bomb>(owned.Bombs, catalogues.Bombs),
            [ItemTypeIds.Ingredients] = new OwnedKind<Ingredient>(owned.Ingredients, catalogues.Ingredients),
            [ItemTypeIds.Lures] = new OwnedKind<Lure>(owned.Lures, catalogues.Lures),
            [ItemTypeIds.Pack] = new OwnedKind<Pack>(owned.Packs, catalogues.Packs),
            [ItemTypeIds.Oils] = new OwnedKind<Oil>(owned.Oils, catalogues.Oils),
            [ItemTypeIds.Potions] = new OwnedKind<Potion>(owned.Potions, catalogues.Potions),
            [ItemTypeIds.SensesPotions] = new OwnedKind<SensesPotion>(owned.SensesPotions, catalogues.SensesPotions),
            [ItemTypeIds.Consumables] = new OwnedKind<Consumable>(owned.Consumables, catalogues.Consumables),
            [ItemTypeIds.SummoningScroll] = new OwnedKind<SummoningScroll>(owned.SummoningScrolls, catalogues.SummoningScrolls),
            [ItemTypeIds.Swords] = new OwnedKind<Sword>(owned.Swords, catalogues.Swords, isUnique: true),
            [ItemTypeIds.Currencies] = new OwnedKind<CurrencyItem>(owned.Currencies, catalogues.CurrencyItems),
        };
        // Neither kind is unique, so adding the same recipe twice through them would stack it.
        // UnlockRecipe therefore makes its own check.
        kindsWithoutType =
        [
            new OwnedKind<Recipe>(owned.Recipes, catalogues.Recipes),
            new OwnedKind<Head>(owned.Heads, catalogues.Heads),
        ];
        // Needs both kinds collections to be filled, because it subscribes to every entry in them.
        ListenToStorages();
        // At the start, the level is received after the ingredients.
        signalBus.Subscribe<XpChanged>(UpdateCanCraftAnything);
    }

    public event Action? Updated;

    public Sword? EquippedSword { get; internal set; }

    public Armor? EquippedArmor { get; internal set; }

    public Head? SelectedHead { get; internal set; }

    public int InventorySize { get; private set; }

    public int AvailablePotions { get; private set; } = StartAvailablePotions;

    public List<ScriptableSign> OwnedSigns { get; } = [];

    public List<BrainPatch> SwordBrainPatches { get; } = [];

    public bool CanCraftAnything { get; private set; }

    public IStorage<int, BrewerInstance> Brewers { get; }

    public PlayerStorage<Armor> OwnedArmors => owned.Armors;

    public PlayerStorage<Bomb> OwnedBombs => owned.Bombs;

    public PlayerStorage<Head> OwnedHeads => owned.Heads;

    public PlayerStorage<Ingredient> OwnedIngredients => owned.Ingredients;

    public PlayerStorage<Lure> OwnedLures => owned.Lures;

    public PlayerStorage<Pack> OwnedPacks => owned.Packs;

    public PlayerStorage<Oil> OwnedOils => owned.Oils;

    public PlayerStorage<Potion> OwnedPotions => owned.Potions;

    public PlayerStorage<Consumable> OwnedConsumables => owned.Consumables;

    public PlayerStorage<SummoningScroll> OwnedSummoningScrolls => owned.SummoningScrolls;

    public PlayerStorage<Recipe> OwnedRecipes => owned.Recipes;

    public PlayerStorage<SensesPotion> OwnedSensesPotions => owned.SensesPotions;

    public PlayerStorage<Sword> OwnedSwords => owned.Swords;

    public PlayerStorage<TrophyObtained> OwnedTrophies => owned.Trophies;

    public PlayerStorage<CurrencyItem> OwnedCurrencyItems => owned.Currencies;

    /// <summary>
    /// The space counter is connected before the start state is requested. It watches only the
    /// kinds that occupy item space, so the space checks below leave out the others.
    /// </summary>
    public void Initialize()
    {
        space.WatchRange([.. kinds.Where(kind => ItemTypeUtilities.IsOccupyingItemsSpace(kind.Key)).Select(kind => kind.Value.Counter)]);
        answers.TakeStartUpState();
    }

    /// <summary>
    /// False also for types without an entry in kinds, such as Brewer or Bag, whatever the player
    /// has.
    /// </summary>
    public bool HasItem(ItemTypeIds itemTypeId, int itemId) => kinds.GetValueOrDefault(itemTypeId)?.Find(itemId) is not null;

    public bool HasAnyItemOfGivenIdOfAnyItemType(int id, [NotNullWhen(true)] out ICountable? countable)
    {
        // Ids are unique only within a type, so the first kind in registration order wins: if
        // armour 5 and bomb 5 are both owned, the armour is returned. Currencies are left out, and
        // trophies are tried last because they are not in either collection.
        countable = kinds.Where(kind => kind.Key != ItemTypeIds.Currencies).Select(kind => kind.Value).Concat(kindsWithoutType)
            .Select(kind => kind.Find(id))
            .FirstOrDefault(stack => stack is not null) ?? owned.Trophies.Get(id)?.Countable;
        return countable is not null;
    }

    /// <summary>
    /// Finds the description of an item, whether or not the player owns it; use HasItem for
    /// ownership. A bag is found for every id. Types without a source of their own or an entry in
    /// kinds give false.
    /// </summary>
    public bool TryGetItem(ItemTypeIds itemTypeId, [NotNullWhen(true)] out Item? item, int id)
    {
        item = itemTypeId switch
        {
            ItemTypeIds.Brewer => catalogues.Brewers.Find(id),
            ItemTypeIds.Bag => MakeBag(),
            ItemTypeIds.Skill => skills.TryGetSkill(id, out var skill) ? skill : null,
            ItemTypeIds.MorvaneRank => worldProgress.Value.GetMorvaneRank(id, out var rank) ? rank : null,
            _ => kinds.GetValueOrDefault(itemTypeId)?.FindRecord(id),
        };
        return item is not null;
    }

    /// <summary>
    /// Zero means either that the player has none or that the type has no entry in kinds.
    /// </summary>
    public int GetItemAmount(ItemTypeIds itemTypeId, int itemId) => kinds.GetValueOrDefault(itemTypeId)?.Find(itemId)?.Quantity ?? 0;

    /// <summary>
    /// False, with a null item, for an unknown id, for a type without an entry in kinds and for a
    /// second copy of a sword or armour. Callers can thus tell a refused piece from an added one.
    /// </summary>
    public bool TryAddItem(ItemTypeIds itemTypeId, int id, int quantity, [NotNullWhen(true)] out Item? item)
    {
        MWLogger.Log(MWLoggerGroup.Inventory, $"Added {quantity} of {itemTypeId} {id}");
        switch (itemTypeId)
        {
            case ItemTypeIds.Bag:
                item = MakeBag();
                // For a bag, the quantity is the number of places gained and the id is not used.
                // Only InventorySize changes here; the space counter gets its total in SetBagSize.
                UpdateInventorySize(quantity);
                return true;
            // Nothing is stored here. True means that the catalogue knows the station, not that it
            // already appears in Brewers.
            case ItemTypeIds.Brewer:
                // Only the server knows the state of a station.
                RequestAlchemySynchronization();
                return TryGetItem(itemTypeId, out item, id);
            default:
                var kind = kinds.GetValueOrDefault(itemTypeId);
                // The record is returned only after a successful add, so a sword that is owned
                // already yields null although its record exists.
                item = kind is not null && kind.Add(id, quantity) ? kind.FindRecord(id) : null;
                return item is not null;
        }
    }

    /// <summary>
    /// A kind refuses items of another type, so at most one of them stores the item, and Any stops
    /// there. A second copy of a sword is refused by all, which gives false. Currency items are
    /// turned away before their kind is asked.
    /// </summary>
    public bool AddItem(Item item, int quantity) =>
        item is not CurrencyItem && kinds.Values.Concat(kindsWithoutType).Any(kind => kind.TryAdd(item, quantity));

    public void RemoveItem(ItemTypeIds itemTypeId, int itemId, int quantity)
    {
        MWLogger.Log(MWLoggerGroup.Inventory, $"Removed {quantity} of {itemTypeId} {itemId}");
        kinds.GetValueOrDefault(itemTypeId)?.Remove(itemId, quantity);
    }

    public bool HasInventorySpace() => space.HasSpace;

    public bool CanBuyThisShopItem(IReadOnlyList<PurchasableElement> elements, out int quantity)
    {
        // Elements that take no item space count as zero. With 50 places, 48 of them occupied, two
        // units fit (50 >= 50) and three do not (50 >= 51 fails). The quantity is set in both
        // cases, so the caller can use it after a refusal.
        quantity = elements.Where(element => ItemTypeUtilities.IsOccupyingItemsSpace(element.ItemTypeId)).Sum(element => element.Quantity);
        return space.TotalSpace >= space.OccupiedSpace + quantity;
    }

    /// <summary>
    /// At a total of 999 this is true, at 1000 false.
    /// </summary>
    public bool CanExpandInventory() => space.TotalSpace < MaxInventorySize;

    /// <summary>
    /// Adds to the current size without a limit; a negative delta shrinks it. The next SetBagSize
    /// overwrites the result with the server's value.
    /// </summary>
    public void UpdateInventorySize(int delta) => InventorySize += delta;

    /// <summary>Replaces the stacks of these item types by the server's data.</summary>
    internal void Replace(IReadOnlyList<(ItemTypeIds Type, IReadOnlyDictionary<int, int> Amounts)> things)
    {
        // All listed types are emptied before the first one is filled, so old stacks of one type
        // never stand beside new ones of another. An id missing from the new amounts is thereby
        // removed. A type that is not in kinds throws.
        foreach (var (type, _) in things)
            kinds[type].Clear();
        foreach (var (type, amounts) in things)
        {
            foreach (var (id, amount) in amounts)
                kinds[type].Add(id, amount);
        }
    }

    /// <summary>Sets the size from the server's data. Purchases do not change it before.</summary>
    internal void SetBagSize(int size)
    {
        InventorySize = size;
        space.SetTotalSpace(size);
    }

    public void AddPotionCapacity(int potions) => AvailablePotions += potions;

    /// <summary>
    /// With 3 potions available, a decrease by 5 gives Math.Max(-2, 1), which is 1.
    /// </summary>
    public void DecreasePotionCapacity(int potions) => AvailablePotions = Math.Max(AvailablePotions - potions, StartAvailablePotions);

    /// <summary>
    /// A recipe that is owned already is not added again. Its stack stays at one, so the single
    /// removal in LockRecipe is enough to take it away.
    /// </summary>
    public void UnlockRecipe(int recipeId)
    {
        var recipe = catalogues.Recipes.Find(recipeId);
        if (recipe is null || !owned.Recipes.ContainsItem(recipe))
            owned.Recipes.Add(recipe, 1);
    }

    /// <summary>Does nothing if it is locked already, because several skills can teach the same recipe.</summary>
    public void LockRecipe(int recipeId)
    {
        if (catalogues.Recipes.Find(recipeId) is { } recipe && owned.Recipes.ContainsItem(recipe))
            owned.Recipes.Remove(recipe, 1);
    }

    /// <summary>
    /// Goes by the player's level alone, and the exact required level is enough. Whether the recipe
    /// is among the owned ones is not asked here; UpdateCanCraftAnything brings that in by going
    /// through the owned recipes only.
    /// </summary>
    public bool IsRecipeUnlocked(Recipe recipe) => playerData.Value.GetLevel() >= recipe.RequiredLevel;

    /// <summary>
    /// Each entry maps an ingredient id to the amount needed: with 2 owned and 3 needed, the recipe
    /// cannot be crafted. Without any required ingredients, only the level counts.
    /// </summary>
    public bool CanCraftRecipe(Recipe recipe) => IsRecipeUnlocked(recipe)
        && recipe.RequiredIngredients.All(need => GetItemAmount(ItemTypeIds.Ingredients, need.Key) >= need.Value);

    /// <summary>
    /// Builds a new list on every call, sorted by slot, so adding to it or removing from it does
    /// not affect Brewers.
    /// </summary>
    public SortedList<int, BrewerInstance> GetUnlockedBrewers()
    {
        var unlocked = new SortedList<int, BrewerInstance>();
        foreach (var (slot, station) in Brewers.GetAll())
        {
            if (station.IsOwned)
                unlocked.Add(slot, station);
        }

        return unlocked;
    }

    /// <summary>
    /// Counts stations at work, not the units they produce.
    /// </summary>
    public int GetCraftedItemsAmount() => Brewers.GetAll().Count(station => station.Value.IsCrafting);

    public int GetItemsReadyToClaim() => Brewers.GetAll().Count(station => station.Value.ReadyToClaim);

    /// <summary>
    /// Subtracts the ingredients from the occupied space: 40 occupied and 25 ingredients give 15.
    /// This holds only while ItemTypeUtilities treats ingredients as occupying space.
    /// </summary>
    public int GetAlchemyItemsQuantity() => space.OccupiedSpace - owned.Ingredients.ItemsCount();

    /// <summary>
    /// The armour's effects come first, then the sword's. An empty slot contributes nothing, so the
    /// list can be empty but is not null.
    /// </summary>
    public List<UtilityEffect> GetEquippedUtilityEffects() => [.. EquippedArmor?.UtilityEffects ?? [], .. EquippedSword?.UtilityEffects ?? []];

    /// <summary>
    /// Returns null for an id without a catalogue record. Otherwise a trophy is added on every
    /// call, even if the same one was obtained before, so a caller that replays the full list has
    /// to clear the storage first.
    /// </summary>
    public TrophyObtained? UnlockTrophy(int trophyId, DateTimeOffset obtainedDate)
    {
        if (!catalogues.Trophies.TryGetValue(trophyId, out var trophy))
        {
            Log.Warning($"There is no trophy {trophyId}.");
            return null;
        }

        // Copies the catalogue texts and joins the rewards into one line. A reward that TryGetItem
        // cannot find becomes null, which Join writes as empty text.
        var obtained = new TrophyObtained(icons)
        {
            Id = trophy.Id,
            Name = trophy.Name,
            Description = trophy.Description,
            Slug = trophy.Slug,
            ObtainedDate = obtainedDate,
            Reward = string.Join(", ", trophy.Rewards.Select(reward =>
                TryGetItem(reward.Kind, out var item, reward.Id) ? item.GetNameWithAmount(reward.Amount) : null)),
        };
        owned.Trophies.Add(obtained, 1);
        return obtained;
    }

    public void RequestInventorySynchronization() => Send(new GetInventoryRequest());

    public void RequestEquipmentSynchronization() => Send(new GetEquipmentRequest());

    public void RequestTrophySynchronization() => Send(new GetAchievementsRequest());

    /// <summary>
    /// Stations and recipes come in separate responses, so two requests are needed to refresh the
    /// workshop.
    /// </summary>
    public void RequestAlchemySynchronization()
    {
        Send(new GetBrewersRequest());
        Send(new GetKnownRecipesRequest());
    }

    private void ListenToStorages()
    {
        // Subscribed before RaiseUpdated. As event handlers normally run in the order of
        // subscription, CanCraftAnything is already current when listeners of Updated read it.
        owned.Ingredients.Updated += UpdateCanCraftAnything;
        owned.Recipes.Updated += UpdateCanCraftAnything;
        foreach (var kind in kinds.Values.Concat(kindsWithoutType))
            kind.Updated += RaiseUpdated;
        // Trophies belong to neither kinds collection, so the loop above does not cover them.
        owned.Trophies.Updated += RaiseUpdated;
    }

    private void RaiseUpdated() => Updated?.Invoke();

    private void UpdateCanCraftAnything()
    {
        // Goes through all owned recipes after each change and stops at the first that can be
        // crafted. The signal is fired even if the result is the same as before.
        CanCraftAnything = owned.Recipes.GetAll().Any(known => CanCraftRecipe(known.Item));
        signalBus.SafeFire(new CanCraftAnythingUpdatedSignal(CanCraftAnything));
    }

    /// <summary>
    /// A bag has no catalogue record, so a new item is made on each call. The range cuts as many
    /// characters as "icon_" has: "icon_x" becomes "x". An icon name shorter than the prefix would
    /// throw.
    /// </summary>
    private FakeItem MakeBag() =>
        new(icons, AssetsPaths.GetBagIconName()["icon_".Length..]) { Name = Texts.Translate("ITEMS/NAMES/BUNDLES/BUNDLE_76") };

    private void Send(IMethodMessageRequest request) => clientWorker.Send(request);
}
