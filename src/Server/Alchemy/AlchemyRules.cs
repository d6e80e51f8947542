/*
 * Answers requests about a player's brewing stations and recipes; the stations are kept in the
 * player's Workshop, and this class holds no state of its own. A brew runs in a cycle: Craft takes
 * the ingredients and sets Recipe and Finish, FinishEarly can set Finish to 0 for a price, and
 * Claim gives the product, subtracts the wear and makes the station idle again. Repair restores
 * the durability, and Unlock adds the next station. A command whose conditions do not hold returns
 * its failed response through context.Refuse.
 */
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Inventory;

namespace MorvaneWorld.Server.Alchemy;

/// <summary>
/// Requests about brewing stations and recipes. Refusals also contain the slot, because a station in the client ignores responses for other
/// slots.
/// </summary>
internal static class AlchemyRules
{
    /// <summary>
    /// The handlers that change the player are registered as commands, and those that only report
    /// as queries.
    /// </summary>
    public static void AddTo(MethodTable methods)
    {
        methods.Query<GetBrewersRequest>((context, _) => Stations(context));
        methods.Query<GetKnownRecipesRequest>((context, _) => Recipes(context));
        methods.Command<CraftItemRequest>(Craft);
        methods.Command<ClaimRecipeRequest>(Claim);
        methods.Command<DecreaseCraftingTimeRequest>(FinishEarly);
        methods.Command<RepairBrewerRequest>(Repair);
        methods.Command<UnlockBrewerRequest>(Unlock);
        // This server has never had stations of the legacy kind.
        methods.Query<ClaimLegacyBrewersRequest>((_, _) => new ClaimLegacyBrewersResponse { Success = true });
    }

    /// <summary>
    /// The maximum durability comes from the game data. For a slot without an entry there, the
    /// current durability is sent as the maximum, so the station is still listed.
    /// </summary>
    public static GetBrewersResponse Stations(RequestContext context) => new()
    {
        Success = true,
        Brewers = context.Player.Workshop.Stations.ToDictionary(
            station => station.Key,
            station => station.Value.ToWire(station.Key, context.Data.Station(station.Key)?.Durability ?? station.Value.Durability)),
    };

    /// <summary>All recipes, grouped by kind of product. Those above the player's level are listed, but cannot be brewed.</summary>
    public static GetKnownRecipesResponse Recipes(RequestContext context) => new()
    {
        KnownRecipes = context.Data.Static.Recipes
            .GroupBy(recipe => recipe.ItemTypeId)
            .ToDictionary(kind => kind.Key, IReadOnlySet<int> (kind) => kind.Select(recipe => recipe.Id).ToHashSet()),
    };

    /// <summary>The wear of the station is counted when the product is claimed.</summary>
    private static CraftItemResponse Craft(RequestContext context, CraftItemRequest request)
    {
        var station = context.Player.Workshop.Stations.GetValueOrDefault(request.SlotId);
        var recipe = context.Data.Recipe(request.RecipeId);
        // Built before the checks because both refusals below return it. It reports durability 0
        // if the player has no station in the slot.
        var no = new CraftItemResponse { SlotId = request.SlotId, CurrentDurability = station?.Durability ?? 0, RecipeId = request.RecipeId };
        // Even a recipe that requires 0 durability needs a station with at least 1, so a worn-out
        // one must be repaired first. A finished brew still occupies the station until it is
        // claimed.
        if (station is null || recipe is null || station.Recipe != 0 || station.Durability < Math.Max(1, recipe.RequiredDurability)
            || recipe.RequiredLevel > context.Player.Progress.Level)
            return context.Refuse(no);
        // Comes after the other checks, so that a busy station or a level that is too low costs no
        // ingredients.
        foreach (var part in context.Data.Ingredients(recipe.Id))
            if (!context.Player.Bag.TryTake(ItemTypeIds.Ingredients, part.IngredientId, part.Amount))
                return context.Refuse(no);

        station.Recipe = recipe.Id;
        // The limits keep the brewing time between zero and the recipe's full time, whatever the
        // boosts add up to.
        var haste = Math.Clamp(context.Data.Boost(context.Player, Effect.ShortenCraftingTime, context.Now), 0, 100);
        // Multiplies before the integer division, which rounds down: 90 seconds with a haste of 25
        // become 90 * 75 / 100 = 67. With a haste of 100 the brew can be claimed at once.
        station.Finish = context.Now + recipe.CraftingTime * (100 - haste) / 100;
        return new()
        {
            Success = true,
            SlotId = request.SlotId,
            CurrentDurability = station.Durability,
            RecipeId = recipe.Id,
            FinishTimeEpochSec = station.Finish,
        };
    }

    private static ClaimRecipeResponse Claim(RequestContext context, ClaimRecipeRequest request)
    {
        var station = context.Player.Workshop.Stations.GetValueOrDefault(request.SlotId);
        // The recipe is the one stored in the station, not one named by the client. A Finish equal
        // to the current time counts as finished, and so does the 0 that FinishEarly leaves.
        if (station is null || station.Recipe == 0 || station.Finish > context.Now || !context.Player.Bag.HasRoom
            || context.Data.Recipe(station.Recipe) is not { } recipe)
            return context.Refuse(new ClaimRecipeResponse { SlotId = request.SlotId });
        var kind = (ItemTypeIds)recipe.ItemTypeId;
        // Next returns 0 to 99, so a boost of 25 doubles the product in 25 of 100 cases, 0 never
        // does and 100 always does.
        var amount = context.Random.Next(100) < context.Data.Boost(context.Player, Effect.ExtraCraftingItem, context.Now) ? 2 : 1;
        ItemGrants.Give(context, kind, recipe.Output, amount);
        // Each piece counts separately, so a doubled product advances contracts by two.
        for (var piece = 0; piece < amount; piece++)
            ContractEvents.Count(context, new ItemCrafted(kind, recipe.Output));
        // Stops at 0: a station with 3 left and a recipe that requires 5 ends at 0, not at -2.
        station.Durability = Math.Max(0, station.Durability - recipe.RequiredDurability);
        station.Recipe = 0;
        station.Finish = 0;
        var crafted = new AlchemyItem { Type = kind, ItemId = recipe.Output };
        return new() { Success = true, SlotId = request.SlotId, Items = [.. Enumerable.Repeat(crafted, amount)] };
    }

    /// <summary>The price drops in steps as the remaining time decreases.</summary>
    private static DecreaseCraftingTimeResponse FinishEarly(RequestContext context, DecreaseCraftingTimeRequest request)
    {
        var station = context.Player.Workshop.Stations.GetValueOrDefault(request.SlotId);
        var prices = context.Data.FinishEarlyPrices;
        // A brew that is already finished is refused, so nobody pays for time that has run out.
        if (station is null || station.Recipe == 0 || station.Finish <= context.Now || prices.Count == 0)
            return context.Refuse(new DecreaseCraftingTimeResponse(false, request.SlotId));
        // Takes the first row whose limit covers the remaining time, so the rows must be sorted by
        // ascending time. With limits of 60 and 300, 200 seconds left cost the price of the 300
        // row; 400 seconds exceed both and cost that of the last row.
        var price = prices.FirstOrDefault(row => row.TimeLeftInSeconds >= station.Finish - context.Now) ?? prices[^1];
        if (!context.Player.Wallet.TryPay((CurrencyType)price.CurrencyTypeId, price.Price))
            return context.Refuse(new DecreaseCraftingTimeResponse(false, request.SlotId));
        // Recipe stays set, because Claim needs it to know the product.
        station.Finish = 0;
        return new(true, request.SlotId);
    }

    private static RepairBrewerResponse Repair(RequestContext context, RepairBrewerRequest request)
    {
        var station = context.Player.Workshop.Stations.GetValueOrDefault(request.SlotId);
        // Payment is the last condition, so a refusal for another reason costs nothing. A station
        // at full durability is refused.
        if (station is null || context.Data.Station(request.SlotId) is not { } model || station.Durability >= model.Durability
            || !context.Player.Wallet.TryPay((CurrencyType)model.RepairCurrencyTypeId, model.RepairPrice))
            return context.Refuse(new RepairBrewerResponse(false, request.SlotId));
        station.Durability = model.Durability;
        return new(true, request.SlotId);
    }

    /// <summary>Slots are bought in order. Some require a skill.</summary>
    private static UnlockBrewerResponse Unlock(RequestContext context, UnlockBrewerRequest request)
    {
        var slot = request.SlotId;
        var stations = context.Player.Workshop.Stations;
        // Slot 3 needs slot 2, so a player without stations cannot buy any here. A slot for which
        // the data names no skill skips that check. Payment comes last again, after everything
        // that could refuse the purchase.
        if (stations.ContainsKey(slot) || !stations.ContainsKey(slot - 1) || context.Data.Station(slot) is not { } model
            || context.Data.SkillForStation(slot) is { } skill && !context.Player.Progress.Skills.Contains(skill)
            || !context.Player.Wallet.TryPay((CurrencyType)model.UnlockCurrencyTypeId, model.UnlockPrice))
            return context.Refuse(new UnlockBrewerResponse(false, slot));
        stations[slot] = new Station { Durability = model.Durability };
        return new(true, slot);
    }
}
