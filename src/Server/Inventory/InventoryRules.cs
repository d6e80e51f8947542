/*
 * Answers requests about what a player carries, wears and has active, working on the Bag, Gear and
 * Wallet of the request's player. AddTo registers the handlers: queries only read, commands change
 * state. A command makes its checks before its first change and answers null to refuse, so null
 * means that nothing was altered. Consume links bag and gear: it takes an item out of the one and
 * starts its modifier in the other, and Use passes its null on.
 */
namespace MorvaneWorld.Server.Inventory;

/// <summary>Requests about the inventory: equip, use, sell and discard.</summary>
internal static class InventoryRules
{
    public static void AddTo(MethodTable methods)
    {
        methods.Query<GetInventoryRequest>((context, _) => Inventory(context));
        methods.Query<GetEquipmentRequest>((context, _) => Equipment(context));
        methods.Query<GetPlayerModifiersRequest>((context, _) => Modifiers(context));
        methods.Command<EquipArmorRequest>(WearArmor);
        methods.Command<EquipSwordRequest>(WearSword);
        methods.Command<SellResourcesInventoryItemsRequest>(Sell);
        methods.Command<UseItemRequest>(Use);
        methods.Command<AddPlayerModifierRequest>(AddModifier);
        methods.Command<RemovePlayerModifierRequest>(RemoveModifier);

        // These lines match the kinds in Bag.Kinds. A kind added there needs a line here and a map
        // in Inventory, or it takes up room that the player can neither see nor discard.
        Drop<DropPotionRequest>(ItemTypeIds.Potions, (id, amount) => new DropPotionResponse(true, id, amount));
        Drop<DropBombRequest>(ItemTypeIds.Bombs, (id, amount) => new DropBombResponse(true, id, amount));
        Drop<DropOilRequest>(ItemTypeIds.Oils, (id, amount) => new DropOilResponse(true, id, amount));
        Drop<DropLureRequest>(ItemTypeIds.Lures, (id, amount) => new DropLureResponse(true, id, amount));
        Drop<DropSensesPotionRequest>(ItemTypeIds.SensesPotions, (id, amount) => new DropSensesPotionResponse(true, id, amount));
        Drop<DropIngredientsRequest>(ItemTypeIds.Ingredients, (id, amount) => new DropIngredientsResponse(true, id, amount));
        Drop<DropConsumableRequest>(ItemTypeIds.Consumables, (id, amount) => new DropConsumableResponse(true, id, amount));
        Drop<DropSummoningScrollRequest>(ItemTypeIds.SummoningScroll, (id, amount) => new DropSummoningScrollResponse(true, id, amount));
        Drop<DropFriendPackRequest>(ItemTypeIds.Pack, (id, amount) => new DropFriendPackResponse(true, id, amount));

        // First is the item id, Second the amount. TryTake refuses less than 1 or more than is
        // owned: with 3 bombs, dropping 5 answers null and leaves all 3.
        void Drop<T>(ItemTypeIds kind, Func<int, int, MethodMessageResponseBase> answer) where T : IntIntRequest => methods.Command<T>(
            (context, it) => context.Player.Bag.TryTake(kind, it.First, it.Second) ? answer(it.First, it.Second) : null);
    }

    public static GetInventoryResponse Inventory(RequestContext context)
    {
        var bag = context.Player.Bag;
        return new()
        {
            IngredientMap = bag.Of(ItemTypeIds.Ingredients),
            BombMap = bag.Of(ItemTypeIds.Bombs),
            PotionMap = bag.Of(ItemTypeIds.Potions),
            OilMap = bag.Of(ItemTypeIds.Oils),
            LureMap = bag.Of(ItemTypeIds.Lures),
            SensesPotionMap = bag.Of(ItemTypeIds.SensesPotions),
            ConsumablesMap = bag.Of(ItemTypeIds.Consumables),
            FriendsPacksMap = bag.Of(ItemTypeIds.Pack),
            SummoningScrollsMap = bag.Of(ItemTypeIds.SummoningScroll),
            BagSize = bag.Size,
            EarnedGoldAmount = SoldToday(context),
        };
    }

    public static GetEquipmentResponse Equipment(RequestContext context)
    {
        var gear = context.Player.Gear;
        return new() { Swords = [.. gear.Swords], Armors = [.. gear.Armors], EquippedSword = gear.Sword, EquippedArmor = gear.Armor };
    }

    /// <summary>
    /// Gear keeps ended modifiers in its list, so Running filters them. End 0 means no end, and a
    /// modifier still counts in the very second of its End.
    /// </summary>
    public static GetPlayerModifiersResponse Modifiers(RequestContext context) => new()
    {
        Result = 0,
        Modifiers =
        [
            .. context.Player.Gear.Running(context.Now).Select(modifier => new ExpiringPlayerModifier
            {
                Id = modifier.Id,
                StartTimestamp = modifier.Start,
                ExpireTimestamp = modifier.End,
                UsedItemTypeId = modifier.ItemType,
                UsedItemId = modifier.ItemId,
            }),
        ],
    };

    /// <summary>Removes a consumable from the bag and starts its effect.</summary>
    /// <returns>The end time of the effect. Null if the player does not have the item.</returns>
    public static int? Consume(RequestContext context, ItemTypeIds kind, int id)
    {
        // The effect is looked up first because TryTake already removes the item; in the other
        // order, an item without an effect would be lost.
        if (context.Data.ModifierOf(kind, id) is not { } works || !context.Player.Bag.TryTake(kind, id))
            return null;
        var end = context.Now + works.Duration;
        // Begin replaces a modifier with the same id, so a second item restarts the time and adds
        // none. With 1800 seconds, items used at 1000 and 2000 end at 3800, not 4600.
        context.Player.Gear.Begin(new(works.PlayerModifierId, context.Now, end, kind, id));
        return end;
    }

    private static EquipArmorResponse? WearArmor(RequestContext context, EquipArmorRequest request)
    {
        if (!context.Player.Gear.Armors.Contains(request.Param))
            return null;
        context.Player.Gear.Armor = request.Param;
        return new(true, request.Param);
    }

    private static EquipSwordResponse? WearSword(RequestContext context, EquipSwordRequest request)
    {
        if (!context.Player.Gear.Swords.Contains(request.Param))
            return null;
        context.Player.Gear.Sword = request.Param;
        return new(true, request.Param);
    }

    /// <summary>
    /// SoldFor counts only for the day in SoldOn, so an earlier day's total reads as 0 without
    /// being cleared.
    /// </summary>
    private static int SoldToday(RequestContext context) => context.Player.Bag.SoldOn == context.Today ? context.Player.Bag.SoldFor : 0;

    /// <summary>Sells items until the daily limit is reached. The player keeps the rest.</summary>
    private static SellResourcesInventoryItemsResponse? Sell(RequestContext context, SellResourcesInventoryItemsRequest request)
    {
        var kind = (ItemTypeIds)request.First;
        var id = request.Second;
        var bag = context.Player.Bag;
        var left = context.Data.DailySaleLimit - SoldToday(context);
        if (left < 1 || context.Data.SalePrice(kind, id) is not (> 0 and var price))
            return null;
        // The limit lowers the amount before ownership is checked, so asking for more than is
        // owned can succeed if the lowered amount is in the bag. TryTake refuses a requested
        // amount below 1.
        var amount = Math.Min(request.Third, SaleLimit.MaxAmount(left, price));
        if (!bag.TryTake(kind, id, amount))
            return null;
        // The sale never earns more than what is left of the limit: 3 items at 20 with 50 left
        // earn 50, not 60. The long keeps the product from overflowing before Min cuts it.
        var earned = (int)Math.Min((long)price * amount, left);
        // SoldToday has to be read before SoldOn changes. After 300 sold yesterday, a sale of 40
        // stores 0 + 40; with these two lines swapped it would store 340.
        bag.SoldFor = SoldToday(context) + earned;
        bag.SoldOn = context.Today;
        context.Player.Wallet.Add(CurrencyType.SoftCurrency, earned);
        return new() { Success = true, EarnedGoldAmount = earned, ItemTypeId = kind, ItemId = id, ItemsLeft = bag.Count(kind, id) };
    }

    private static UseItemResponse? Use(RequestContext context, UseItemRequest request) =>
        Consume(context, request.ItemTypeId, request.ItemId) is { } end
        ? new() { Success = true, ItemTypeId = request.ItemTypeId, ItemId = request.ItemId, EndTime = end }
        : null;

    /// <summary>Adds a modifier that a running quest of the player may grant, limited to the duration in the quest tables.</summary>
    private static AddPlayerModifierResponse? AddModifier(RequestContext context, AddPlayerModifierRequest request)
    {
        // A row must name this modifier, allow the requested seconds and belong to an active
        // quest. Developer mode skips this but not the next check: the modifier must exist and
        // last from 1 second to a day.
        var isAllowed = context.Data.IsDeveloper || context.Data.Tables.Quests.Modifiers.Any(row =>
            row.PlayerModifierId == request.First && request.Second <= row.MaxSeconds && context.Player.Journal.Active.Contains(row.QuestId));
        if (!isAllowed || !context.Data.Static.PlayerModifiers.Exists(modifier => modifier.Id == request.First)
            || request.Second is < 1 or > 86_400)
            return null;
        var end = context.Now + request.Second;
        // Recorded as a potion, so Begin leaves a running oil with another id in place.
        context.Player.Gear.Begin(new(request.First, context.Now, end, ItemTypeIds.Potions, -1));
        return new() { Result = 1, Modifier = AddPlayerModifierResponse.StartedByStory(request.First, context.Now, end) };
    }

    /// <summary>
    /// Searches the whole list and not just Running, so a modifier that has ended but is still
    /// stored can be removed too.
    /// </summary>
    private static RemovePlayerModifierResponse? RemoveModifier(RequestContext context, RemovePlayerModifierRequest request) =>
        context.Player.Gear.Modifiers.RemoveAll(modifier => modifier.Id == request.Param) > 0
            ? new() { Result = 0, ModifierId = request.Param }
            : null;
}
