/*
 * Answers inventory requests by reading and changing the player's bag, gear and wallet. AddTo
 * registers the handlers: Tell for those that only read, Do for those that change something and
 * return null to refuse. Taking items goes through Bag.TryTake, which takes the full amount or
 * nothing. Timed effects come from items through Consume or from quests through AddModifier, and
 * both end in Begin, which clears expired modifiers before it starts the new one.
 */
using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Requests;

namespace MorvaneWorld.Server.Things;

/// <summary>Requests about the inventory: equip, use, sell and throw away.</summary>
internal static class ThingRules
{
    public static void AddTo(MethodTable methods)
    {
        methods.Tell<GetInventoryRequest>((turn, _) => Inventory(turn));
        methods.Tell<GetEquipmentRequest>((turn, _) => Equipment(turn));
        methods.Tell<GetPlayerModifiersRequest>((turn, _) => Modifiers(turn));
        methods.Do<EquipArmorRequest>(WearArmor);
        methods.Do<EquipSwordRequest>(WearSword);
        methods.Do<SellResourcesInventoryItemsRequest>(Sell);
        methods.Do<UseItemRequest>(Use);
        methods.Do<AddPlayerModifierRequest>(AddModifier);
        methods.Do<RemovePlayerModifierRequest>(RemoveModifier);

        methods.Do<DropPotionRequest>((turn, it) =>
            Drop(turn, ItemTypeIds.Potions, it) ? new DropPotionResponse(true, it.ItemId, it.Amount) : null);
        methods.Do<DropBombRequest>((turn, it) => Drop(turn, ItemTypeIds.Bombs, it) ? new DropBombResponse(true, it.ItemId, it.Amount) : null);
        methods.Do<DropOilRequest>((turn, it) => Drop(turn, ItemTypeIds.Oils, it) ? new DropOilResponse(true, it.ItemId, it.Amount) : null);
        methods.Do<DropLureRequest>((turn, it) => Drop(turn, ItemTypeIds.Lures, it) ? new DropLureResponse(true, it.ItemId, it.Amount) : null);
        methods.Do<DropSensesPotionRequest>((turn, it) =>
            Drop(turn, ItemTypeIds.SensesPotions, it) ? new DropSensesPotionResponse(true, it.ItemId, it.Amount) : null);
        methods.Do<DropIngredientsRequest>((turn, it) =>
            Drop(turn, ItemTypeIds.Ingredients, it) ? new DropIngredientsResponse(true, it.ItemId, it.Amount) : null);
        methods.Do<DropConsumableRequest>((turn, it) =>
            Drop(turn, ItemTypeIds.Consumables, it) ? new DropConsumableResponse(true, it.ItemId, it.Amount) : null);
        methods.Do<DropSummoningScrollRequest>((turn, it) =>
            Drop(turn, ItemTypeIds.SummoningScroll, it) ? new DropSummoningScrollResponse(true, it.ItemId, it.Amount) : null);
        // This request carries its values as a pair, pack id first and amount second, so it cannot
        // go through Drop.
        methods.Do<DropFriendPackRequest>((turn, it) =>
            turn.Player.Bag.TryTake(ItemTypeIds.Pack, it.First, it.Second) ? new DropFriendPackResponse(true, it.First, it.Second) : null);
    }

    public static GetInventoryResponse Inventory(Turn turn)
    {
        var bag = turn.Player.Bag;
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
            EarnedGoldAmount = SoldToday(turn),
        };
    }

    public static GetEquipmentResponse Equipment(Turn turn)
    {
        var gear = turn.Player.Gear;
        return new() { Swords = [.. gear.Swords], Armors = [.. gear.Armors], EquippedSword = gear.Sword, EquippedArmor = gear.Armor };
    }

    /// <summary>
    /// Leaves out expired modifiers without removing them; that happens in Begin. An End of 0 means
    /// no expiry, and a modifier that ends at this very moment is still listed.
    /// </summary>
    public static GetPlayerModifiersResponse Modifiers(Turn turn) => new()
    {
        Result = 0,
        Modifiers =
        [
            .. turn.Player.Gear.Modifiers.Where(modifier => modifier.End == 0 || modifier.End >= turn.Now)
                .Select(modifier => new ExpiringPlayerModifier
            {
                Id = modifier.Id,
                StartTimestamp = modifier.Start,
                ExpireTimestamp = modifier.End,
                UsedItemTypeId = modifier.ItemType,
                UsedItemId = modifier.ItemId,
            }),
        ],
    };

    /// <summary>
    /// Fails for an amount below 1 or above what the player owns, and then the bag stays as it was.
    /// </summary>
    private static bool Drop(Turn turn, ItemTypeIds kind, DropRequest what) => turn.Player.Bag.TryTake(kind, what.ItemId, what.Amount);

    private static EquipArmorResponse? WearArmor(Turn turn, EquipArmorRequest request)
    {
        // Only armour the player owns can be worn, so Gear.Armor is never set from an unchecked id
        // here.
        if (!turn.Player.Gear.Armors.Contains(request.Param))
            return null;
        turn.Player.Gear.Armor = request.Param;
        return new(true, request.Param);
    }

    private static EquipSwordResponse? WearSword(Turn turn, EquipSwordRequest request)
    {
        if (!turn.Player.Gear.Swords.Contains(request.Param))
            return null;
        turn.Player.Gear.Sword = request.Param;
        return new(true, request.Param);
    }

    /// <summary>
    /// SoldFor counts only for the day in SoldOn. On a new day the old sum reads as 0, so no reset
    /// at midnight is needed.
    /// </summary>
    private static int SoldToday(Turn turn) => turn.Player.Bag.SoldOn == turn.Today ? turn.Player.Bag.SoldFor : 0;

    /// <summary>The last sale of a day may be worth more than is left of the limit: it pays what is left.</summary>
    private static SellResourcesInventoryItemsResponse? Sell(Turn turn, SellResourcesInventoryItemsRequest request)
    {
        var (kind, id, amount) = ((ItemTypeIds)request.First, request.Second, request.Third);
        var bag = turn.Player.Bag;
        var left = turn.Data.Config("resourcesInventorySellingDailyGoldLimit", 75) - SoldToday(turn);
        // TryTake stands last because it changes the bag: a used-up limit or an item without a
        // price must refuse the sale before anything is taken.
        if (left < 1 || turn.Data.SalePrice(kind, id) is not { } price || !bag.TryTake(kind, id, amount))
            return null;
        // Multiplied as long, since price times amount can exceed an int. With a limit of 75 and
        // 70 already earned, three items at 4 are worth 12 but pay 5, and all three leave the bag.
        var earned = (int)Math.Min((long)price * amount, left);
        // Must precede the change of SoldOn. The other way round, SoldToday would take the sum of
        // an earlier day for today's.
        bag.SoldFor = SoldToday(turn) + earned;
        bag.SoldOn = turn.Today;
        turn.Player.Wallet.Add(CurrencyType.SoftCurrency, earned);
        return new() { Success = true, EarnedGoldAmount = earned, ItemTypeId = kind, ItemId = id, ItemsLeft = bag.Count(kind, id) };
    }

    /// <summary>Takes a potion, an oil or the like from the bag and starts its effect.</summary>
    /// <returns>When the effect ends; null if the player has no such item.</returns>
    public static int? Consume(Turn turn, ItemTypeIds kind, int id)
    {
        // The effect is looked up first, so an item without one is not used up. In that case the
        // result is null as well.
        if (turn.Data.ModifierOf(kind, id) is not { } works || !turn.Player.Bag.TryTake(kind, id))
            return null;
        var end = turn.Now + works.Duration;
        Begin(turn, new(works.PlayerModifierId, turn.Now, end, kind, id));
        return end;
    }

    /// <summary>
    /// The end time that Consume returns goes to the client; its null becomes a refusal.
    /// </summary>
    private static UseItemResponse? Use(Turn turn, UseItemRequest request) => Consume(turn, request.ItemTypeId, request.ItemId) is { } end
        ? new() { Success = true, ItemTypeId = request.ItemTypeId, ItemId = request.ItemId, EndTime = end }
        : null;

    /// <summary>Grants only what a running quest of this player may give, for no longer than its row allows.</summary>
    private static AddPlayerModifierResponse? AddModifier(Turn turn, AddPlayerModifierRequest request)
    {
        // The row must match the modifier, cover the requested seconds and belong to an active
        // quest. With a row of 600 seconds, 600 is granted and 601 refused. Developers need no
        // row.
        var isAllowed = turn.Data.IsDeveloper || turn.Data.Tables.Quests.Modifiers.Any(row =>
            row.PlayerModifierId == request.First && request.Second <= row.MaxSeconds && turn.Player.Journal.Active.Contains(row.QuestId));
        // These checks hold for developers too: the modifier must exist in the catalogue and last
        // from 1 second to 86,400, which is one day.
        if (!isAllowed || !turn.Data.Static.PlayerModifiers.Exists(modifier => modifier.Id == request.First)
            || request.Second is < 1 or > 86_400)
            return null;
        var end = turn.Now + request.Second;
        // No item leaves the bag for this effect, so it is recorded with the item id -1.
        Begin(turn, new(request.First, turn.Now, end, ItemTypeIds.Potions, -1));
        return new() { Result = 1, Modifier = AddPlayerModifierResponse.StartedByStory(request.First, turn.Now, end) };
    }

    /// <summary>
    /// Removes all modifiers with this id, even if several run at once, and refuses if there was
    /// none.
    /// </summary>
    private static RemovePlayerModifierResponse? RemoveModifier(Turn turn, RemovePlayerModifierRequest request) =>
        turn.Player.Gear.Modifiers.RemoveAll(modifier => modifier.Id == request.Param) > 0
            ? new() { Result = 0, ModifierId = request.Param }
            : null;

    public static void Begin(Turn turn, Modifier modifier)
    {
        // Expired modifiers go first, so that the new one does not meet effects that have already
        // ended.
        turn.Player.Gear.DropExpired(turn.Now);
        turn.Player.Gear.Begin(modifier);
    }
}
