/*
 * Turns server responses into the contents of the player's storages. A handler per response type
 * is reached in two ways: through the signal bus whenever such a message arrives, and through
 * TakeStartUpState, which PlayerInventory calls while it initializes. The handlers write to the
 * shared PlayerStorages, partly directly and partly through PlayerInventory, so both classes work
 * on the same state. Most of them replace what was there; recipes are only added.
 */
using MorvaneWorld.Alchemy;

namespace MorvaneWorld.Player;

/// <summary>Applies complete inventory data from the server, at the start and after each refresh.</summary>
public sealed class InventorySnapshotHandlers
{
    private readonly Catalogues catalogues;
    private readonly PlayerStorages owned;
    private readonly ISynchronizer synchronizer;
    private readonly ISalesController sales;
    private readonly NewItemMarker newItems;
    private readonly BrewingStations stations;
    /// <summary>
    /// Lazy because PlayerInventory takes this object in its own constructor. Reading Value while
    /// either one is still being constructed would close the circle.
    /// </summary>
    private readonly Lazy<PlayerInventory> playerInventory;
    private readonly SignalBus signalBus;

    public InventorySnapshotHandlers(
        Catalogues catalogues, PlayerStorages owned, ISynchronizer synchronizer, ISalesController sales, NewItemMarker newItems,
        BrewingStations stations, Lazy<PlayerInventory> playerInventory, SignalBus signalBus)
    {
        this.catalogues = catalogues;
        this.owned = owned;
        this.synchronizer = synchronizer;
        this.sales = sales;
        this.newItems = newItems;
        this.stations = stations;
        this.playerInventory = playerInventory;
        this.signalBus = signalBus;
        signalBus.Subscribe<MethodMessage<GetPlayerInfoResponse>>(TakeHeads);
        signalBus.Subscribe<MethodMessage<GetBrewersResponse>>(TakeStations);
        signalBus.Subscribe<MethodMessage<GetKnownRecipesResponse>>(TakeRecipes);
        signalBus.Subscribe<MethodMessage<GetInventoryResponse>>(TakeItems);
        signalBus.Subscribe<MethodMessage<GetEquipmentResponse>>(TakeEquipment);
        signalBus.Subscribe<MethodMessage<GetAchievementsResponse>>(TakeTrophies);
        // The lambda delays the access to Inventory until the signal arrives. The request only
        // asks for items; a GetInventoryResponse published on the bus then reaches TakeItems.
        signalBus.Subscribe<EnviroUnloaded>(() => Inventory.RequestInventorySynchronization());
    }

    private PlayerInventory Inventory => playerInventory.Value;

    public void TakeStartUpState()
    {
        Take<GetPlayerInfoResponse>(Method.GetPlayerInfo, TakeHeads);
        Take<GetBrewersResponse>(Method.GetBrewers, TakeStations);
        Take<GetKnownRecipesResponse>(Method.GetKnownRecipes, TakeRecipes);
        Take<GetInventoryResponse>(Method.GetInventory, TakeItems);
        Take<GetEquipmentResponse>(Method.GetEquipment, TakeEquipment);
        Take<GetAchievementsResponse>(Method.GetAchievements, TakeTrophies);
    }

    /// <summary>
    /// A null answer skips the handler, so the storages stay as they are and no synchronized signal
    /// is fired. A failed response that is not null still reaches the handler, which has to check
    /// it.
    /// </summary>
    private void Take<T>(Method method, Action<MethodMessage<T>> handler)
        where T : IMethodMessageResponse =>
        synchronizer.Synchronize<T>(method, answer =>
        {
            if (answer is not null)
                handler(answer);
        });

    /// <summary>All heads are available to every player. The server only stores the selected one.</summary>
    private void TakeHeads(MethodMessage<GetPlayerInfoResponse> answer)
    {
        // Leaving before Clear keeps the heads and the selection from the last successful answer.
        if (!answer.Data.Success)
            return;
        owned.Heads.Clear();
        foreach (var head in catalogues.Heads.Records)
            owned.Heads.Add(head, 1);
        // Must follow the refill, because the server's id is looked up among the owned heads. An
        // id that is not in the catalogue falls back to the first head.
        Inventory.SelectedHead = (owned.Heads.Get(answer.Data.Head) ?? owned.Heads.GetFirst())?.Item;
    }

    private void TakeStations(MethodMessage<GetBrewersResponse> answer)
    {
        if (answer.Data.Success)
            stations.Rebuild(answer.Data.Brewers);
    }

    /// <summary>Recipes are never removed.</summary>
    private void TakeRecipes(MethodMessage<GetKnownRecipesResponse> answer)
    {
        // The recipe ids come in groups; the groups are flattened and their keys are not used.
        // UnlockRecipe skips a recipe that is already owned, so a repeated answer does not stack
        // it.
        foreach (var recipe in answer.Data.KnownRecipes.Values.SelectMany(recipes => recipes))
            Inventory.UnlockRecipe(recipe);
    }

    /// <summary>A failed response is empty, but every player has a bag. What was known before stays then.</summary>
    private void TakeItems(MethodMessage<GetInventoryResponse> answer)
    {
        if (answer.Data.BagSize > 0)
            ReplaceItems(answer.Data);
        // Fired after a failed response too, so it tells listeners that an answer was handled, not
        // that something changed.
        signalBus.SafeFire(new PlayerInventorySynchronizedSignal());
    }

    private void ReplaceItems(GetInventoryResponse items)
    {
        // This list decides which types a snapshot replaces. A listed type with an empty map ends
        // up empty, while types that are not listed, such as currencies, keep their stacks.
        var things = new (ItemTypeIds Type, IReadOnlyDictionary<int, int> Amounts)[]
        {
            (ItemTypeIds.Lures, items.LureMap),
            (ItemTypeIds.Pack, items.FriendsPacksMap),
            (ItemTypeIds.Oils, items.OilMap),
            (ItemTypeIds.Potions, items.PotionMap),
            (ItemTypeIds.Bombs, items.BombMap),
            (ItemTypeIds.Ingredients, items.IngredientMap),
            (ItemTypeIds.SensesPotions, items.SensesPotionMap),
            (ItemTypeIds.Consumables, items.ConsumablesMap),
            (ItemTypeIds.SummoningScroll, items.SummoningScrollsMap),
        };
        // At the start, the player already owns everything in the snapshot.
        foreach (var (type, amounts) in newItems.HasGameStarted ? things : [])
        {
            if (type is not (ItemTypeIds.Pack or ItemTypeIds.SummoningScroll))
                MarkNew(type, amounts.Keys);
        }

        // Has to come after the marking, because MarkNew compares the snapshot with what the
        // player owned before. Once replaced, the new items would count as owned and none would be
        // marked.
        Inventory.Replace(things);
        Inventory.SetBagSize(items.BagSize);
        sales.UpdateDailyLimitStatus(items.EarnedGoldAmount);
    }

    private void MarkNew(ItemTypeIds type, IEnumerable<int> ids)
    {
        foreach (var id in ids)
        {
            // If the player owns oil 3 and the snapshot contains oils 3 and 5, only 5 is marked.
            // An id without a catalogue record is skipped.
            if (!Inventory.HasItem(type, id) && Inventory.TryGetItem(type, out var item, id))
                newItems.Mark(item);
        }
    }

    /// <summary>A failed response is empty, but every player has a sword.</summary>
    private void TakeEquipment(MethodMessage<GetEquipmentResponse> answer)
    {
        if (answer.Data.Swords.Count > 0)
            ReplaceEquipment(answer.Data);
        signalBus.SafeFire(new PlayerEquipmentSynchronizedSignal());
    }

    private void ReplaceEquipment(GetEquipmentResponse equipment)
    {
        // Swords and armour are unique kinds, so TryAddItem refuses an id that is still stored.
        // Clearing first lets the whole list be added again.
        owned.Swords.Clear();
        owned.Armors.Clear();
        foreach (var id in equipment.Swords)
            Inventory.TryAddItem(ItemTypeIds.Swords, id, 1, out _);
        foreach (var id in equipment.Armors)
            Inventory.TryAddItem(ItemTypeIds.Armors, id, 1, out _);
        // Looked up in the refilled storages, so an equipped id that is not among the received
        // pieces leaves nothing equipped.
        Inventory.EquippedSword = owned.Swords.Get(equipment.EquippedSword)?.Item;
        Inventory.EquippedArmor = owned.Armors.Get(equipment.EquippedArmor)?.Item;
    }

    private void TakeTrophies(MethodMessage<GetAchievementsResponse> answer)
    {
        if (!answer.Data.Success)
            return;
        // UnlockTrophy adds without checking for an earlier copy, so a refresh has to start from
        // an empty storage.
        owned.Trophies.Clear();
        // The obtained value counts seconds since the Unix epoch and becomes a time in UTC.
        foreach (var (id, obtained) in answer.Data.Achievements)
            Inventory.UnlockTrophy(id, DateTimeOffset.FromUnixTimeSeconds(obtained));
    }
}
