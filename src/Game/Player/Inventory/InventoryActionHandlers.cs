/*
 * Turns server responses and ItemCraftedSignal into changes of PlayerInventory, then fires signals
 * for displays, analytics and new-item markers. The constructor's subscriptions drive everything,
 * so creating the object is enough to put it to work. Trophies depend on timing: those that arrive
 * before the game has started wait in earlyTrophies until OnGameStarted, and later ones are
 * handled at once.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Poi;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Player;

/// <summary>Applies the costs and results of actions that the server has confirmed. Rejected actions change nothing.</summary>
public sealed class InventoryActionHandlers
{
    private readonly Catalogues catalogues;
    private readonly PlayerInventory inventory;
    private readonly IPoiModule poiModule;
    private readonly ISyncedTimeSource time;
    private readonly NewItemMarker newItems;
    private readonly SignalBus signalBus;

    /// <summary>Trophies for requests that this start has sent again, received before the catalogue and the player's trophies.</summary>
    private readonly List<int> earlyTrophies = [];

    public InventoryActionHandlers(
        Catalogues catalogues, PlayerInventory inventory, IPoiModule poiModule, ISyncedTimeSource time, NewItemMarker newItems, SignalBus signalBus)
    {
        this.catalogues = catalogues;
        this.inventory = inventory;
        this.poiModule = poiModule;
        this.time = time;
        this.newItems = newItems;
        this.signalBus = signalBus;
        signalBus.Subscribe<MethodMessage<EquipSwordResponse>>(OnSwordEquipped);
        signalBus.Subscribe<MethodMessage<EquipArmorResponse>>(OnArmorEquipped);
        signalBus.Subscribe<MethodMessage<SetCustomizationHeadResponse>>(OnHeadChosen);
        signalBus.Subscribe<MethodMessage<GatherHerbResponse>>(OnHerbGathered);
        signalBus.Subscribe<MethodMessage<CraftItemResponse>>(OnCraftingStarted);
        signalBus.Subscribe<MethodMessage<UseConsumableResponse>>(OnConsumableUsed);
        signalBus.Subscribe<MethodMessage<SummonLocalMonstersResponse>>(OnMonstersSummoned);
        signalBus.Subscribe<MethodMessage<UseItemResponse>>(OnItemUsed);
        signalBus.Subscribe<MethodMessage<AchievementReceivedResponse>>(OnReceivedAchievementResponse);
        signalBus.Subscribe<ItemCraftedSignal>(OnItemCrafted);
        signalBus.Subscribe<OnGameStarted>(() => earlyTrophies.ForEach(AnnounceEarlyTrophy));
    }

    private void OnSwordEquipped(MethodMessage<EquipSwordResponse> answer)
    {
        if (!answer.Data.Result)
            return;
        // An id missing from the catalogue leaves the former sword equipped, but listeners are
        // told all the same.
        if (catalogues.Swords.TryGetValue(answer.Data.Param, out var sword))
            inventory.EquippedSword = sword;
        signalBus.SafeFire(new PlayerEquippedItemSignal());
    }

    private void OnArmorEquipped(MethodMessage<EquipArmorResponse> answer)
    {
        if (!answer.Data.Result)
            return;
        if (catalogues.Armors.TryGetValue(answer.Data.Param, out var armor))
            inventory.EquippedArmor = armor;
        signalBus.SafeFire(new PlayerEquippedItemSignal());
    }

    private void OnHeadChosen(MethodMessage<SetCustomizationHeadResponse> answer)
    {
        if (!answer.Data.Result)
            return;
        if (catalogues.Heads.TryGetValue(answer.Data.Param, out var head))
            inventory.SelectedHead = head;
        signalBus.SafeFire(new PlayerEquippedCosmeticSignal());
    }

    private void OnHerbGathered(MethodMessage<GatherHerbResponse> answer)
    {
        if (!answer.Data.Success)
            return;
        // One id shared by the gathering event and the events of its loot, so that analytics can
        // connect them.
        var actionId = Guid.NewGuid().ToString();
        signalBus.SafeFire(new HerbGatheredAnalyticsEvent(actionId, SlugOfHerb(answer.Data.HerbInstanceId)));
        // The loot names one id per piece, so equal ids are grouped first: 7, 7, 9 becomes two of
        // 7 and one of 9, and each kind is added and reported once.
        foreach (var (id, count) in answer.Data.Loot.CountBy(id => id))
        {
            // Ingredients that could not be added are neither reported nor marked as new.
            if (!inventory.TryAddItem(ItemTypeIds.Ingredients, id, count, out var ingredient))
                continue;
            ReportEarned(actionId, ingredient, ItemEarnedAnalyticsEventModel.SourceType.Map, count);
            MarkIfNew(ingredient, count);
        }

        // Fired after the loop, so that listeners refresh once per herb and not once per
        // ingredient.
        signalBus.SafeFire(new PlayerInventorySynchronizedSignal());
    }

    private void OnCraftingStarted(MethodMessage<CraftItemResponse> answer)
    {
        if (!answer.Data.Success)
            return;
        // The response names the recipe but no ingredients, so the costs come from the catalogue.
        // The slot itself is updated by BrewerInstance, which handles the same response.
        if (catalogues.Recipes.TryGetValue(answer.Data.RecipeId, out var recipe))
        {
            foreach (var (id, count) in recipe.RequiredIngredients)
                inventory.RemoveItem(ItemTypeIds.Ingredients, id, count);
        }
        else
        {
            Log.Warning($"The server reports a brew with the unknown recipe {answer.Data.RecipeId}.");
        }

        signalBus.SafeFire(new PlayerInventorySynchronizedSignal());
    }

    private void OnConsumableUsed(MethodMessage<UseConsumableResponse> answer)
    {
        if (!answer.Data.Result)
            return;
        inventory.RemoveItem(ItemTypeIds.Consumables, answer.Data.First, 1);
        signalBus.SafeFire(new PlayerInventorySynchronizedSignal());
    }

    /// <summary>Monsters summoned by a skill are free.</summary>
    private void OnMonstersSummoned(MethodMessage<SummonLocalMonstersResponse> answer)
    {
        if (!answer.Data.Result)
            return;
        // The first monster called by a scroll stands for the whole summoning, so a scroll that
        // calls three monsters is still removed once.
        var called = answer.Data.LocalMonstersEntities.FirstOrDefault(entity => entity.SummoningItemType == ItemTypeIds.SummoningScroll);
        if (called is null)
            return;
        inventory.RemoveItem(ItemTypeIds.SummoningScroll, called.SummoningItemId, 1);
        signalBus.SafeFire(new PlayerInventorySynchronizedSignal());
    }

    private void OnItemUsed(MethodMessage<UseItemResponse> answer)
    {
        if (answer.Data.Success)
            inventory.RemoveItem(answer.Data.ItemTypeId, answer.Data.ItemId, 1);
    }

    private void OnReceivedAchievementResponse(MethodMessage<AchievementReceivedResponse> answer)
    {
        var id = answer.Data.Achievement;
        // Ownership can be judged only after the player's trophies have arrived, so the start of
        // the game is tested first. After that, a repeated response for an owned trophy does
        // nothing, which keeps its rewards from being added twice.
        if (!newItems.HasGameStarted)
            earlyTrophies.Add(id);
        else if (inventory.OwnedTrophies.Get(id) is null)
            AddTrophy(id);
    }

    /// <summary>The server's state, requested later, usually contains the trophy and its rewards already.</summary>
    private void AnnounceEarlyTrophy(int id)
    {
        // An owned trophy is just shown, because adding its rewards again would count them twice.
        // One that the server's state did not contain is added in full.
        if (inventory.OwnedTrophies.Get(id) is { } known)
            Announce(known.Item);
        else
            AddTrophy(id);
    }

    private void AddTrophy(int id)
    {
        // Null for an unknown trophy. Leaving here also keeps the reward lookup below from being
        // made with such an id.
        if (inventory.UnlockTrophy(id, time.Now) is not { } trophy)
            return;
        // The outcome of each reward is ignored, so one that cannot be added, such as a unique
        // item already owned, does not hold up the others or the announcement.
        foreach (var (kind, item, amount) in catalogues.Trophies.Get(id).Rewards)
            inventory.TryAddItem(kind, item, amount, out _);
        Announce(trophy);
    }

    private void Announce(TrophyObtained trophy)
    {
        signalBus.SafeFire(new ShowWindow(new AchievementWindowData(trophy)));
        newItems.MarkTrophy(trophy);
    }

    private void OnItemCrafted(ItemCraftedSignal crafted)
    {
        // Fired by BrewerInstance for each claimed item. If the inventory does not take it,
        // nothing is reported or marked.
        if (!inventory.AddItem(crafted.Item, 1))
            return;
        var actionId = Guid.NewGuid().ToString();
        signalBus.SafeFire(new CraftingDoneAnalyticsEvent(new CraftingDoneAnalyticsEventModel(
            actionId, crafted.Item.Slug, crafted.BrewerSlotId, inventory.GetUnlockedBrewers().Count)));
        ReportEarned(actionId, crafted.Item, ItemEarnedAnalyticsEventModel.SourceType.ItemCrafted, 1);
        MarkIfNew(crafted.Item, 1);
    }

    /// <summary>
    /// Goes from the herb's instance on the map to its type, and from there to the catalogue. If
    /// either step fails, the word "null" is returned, so that the event can still be sent.
    /// </summary>
    private string SlugOfHerb(long instanceId) =>
        poiModule.Instances.TryGetValue(instanceId, out var instance) && catalogues.Herbs.TryGetValue(instance.Type, out var herb)
            ? herb.Slug
            : "null";

    private void ReportEarned(string actionId, Item item, ItemEarnedAnalyticsEventModel.SourceType source, int amount) =>
        signalBus.SafeFire(new ItemEarnedAnalyticsEvent(new ItemEarnedAnalyticsEventModel(actionId, item.Slug, source, amount)));

    private void MarkIfNew(Item item, int gained)
    {
        // Has to run after the item was added. If the amount now owned equals the gain, there was
        // none before: gaining 2 and holding 2 means new, while gaining 2 and holding 5 does not.
        if (inventory.GetItemAmount(item.GetItemType(), item.Id) == gained)
            newItems.Mark(item);
    }
}
