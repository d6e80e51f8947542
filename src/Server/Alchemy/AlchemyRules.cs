using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Alchemy;

/// <summary>
/// Brewing stations and recipes. Each station of the game listens only to answers that name its own slot, so a refusal
/// names it as well.
/// </summary>
internal static class AlchemyRules
{
    public static void AddTo(MethodTable methods)
    {
        methods.Tell<GetBrewersRequest>((turn, _) => Stations(turn));
        methods.Tell<GetKnownRecipesRequest>((turn, _) => Recipes(turn));
        methods.Do<CraftItemRequest>(Craft);
        methods.Do<ClaimRecipeRequest>(Claim);
        methods.Do<DecreaseCraftingTimeRequest>(FinishEarly);
        methods.Do<RepairBrewerRequest>(Repair);
        methods.Do<UnlockBrewerRequest>(Unlock);
        // No player of this server has ever owned a station of the old kind.
        methods.Tell<ClaimLegacyBrewersRequest>((_, _) => new ClaimLegacyBrewersResponse { Success = true });
    }

    public static GetBrewersResponse Stations(Turn turn) => new()
    {
        Success = true,
        Brewers = turn.Player.Workshop.Stations.ToDictionary(
            station => station.Key,
            station => station.Value.ToWire(station.Key, turn.Data.Station(station.Key)?.Durability ?? station.Value.Durability)),
    };

    /// <summary>All recipes, a set for each kind of product. Those above the player's level are listed but cannot be brewed.</summary>
    public static GetKnownRecipesResponse Recipes(Turn turn) => new()
    {
        KnownRecipes = turn.Data.Static.Recipes
            .GroupBy(recipe => recipe.ItemTypeId)
            .ToDictionary(kind => kind.Key, IReadOnlySet<int> (kind) => kind.Select(recipe => recipe.Id).ToHashSet()),
    };

    /// <summary>The station wears off only when the product is claimed.</summary>
    private static CraftItemResponse Craft(Turn turn, CraftItemRequest request)
    {
        var station = turn.Player.Workshop.Stations.GetValueOrDefault(request.SlotId);
        var recipe = turn.Data.Recipe(request.RecipeId);
        var no = new CraftItemResponse { SlotId = request.SlotId, CurrentDurability = station?.Durability ?? 0, RecipeId = request.RecipeId };
        if (station is null || recipe is null || station.Recipe != 0 || station.Durability < Math.Max(1, recipe.RequiredDurability)
            || recipe.RequiredLevel > turn.Player.Progress.Level)
            return turn.Refuse(no);
        foreach (var part in turn.Data.Ingredients(recipe.Id))
            if (!turn.Player.Bag.TryTake(ItemTypeIds.Ingredients, part.IngredientId, part.Amount))
                return turn.Refuse(no);

        station.Recipe = recipe.Id;
        var haste = Math.Clamp(turn.Data.Boost(turn.Player, Effect.ShortenCraftingTime, turn.Now), 0, 100);
        station.Finish = turn.Now + recipe.CraftingTime * (100 - haste) / 100;
        return new()
        {
            Success = true,
            SlotId = request.SlotId,
            CurrentDurability = station.Durability,
            RecipeId = recipe.Id,
            FinishTimeEpochSec = station.Finish,
        };
    }

    private static ClaimRecipeResponse Claim(Turn turn, ClaimRecipeRequest request)
    {
        var station = turn.Player.Workshop.Stations.GetValueOrDefault(request.SlotId);
        if (station is null || station.Recipe == 0 || station.Finish > turn.Now || !turn.Player.Bag.HasRoom
            || turn.Data.Recipe(station.Recipe) is not { } recipe)
            return turn.Refuse(new ClaimRecipeResponse { SlotId = request.SlotId });
        var kind = (ItemTypeIds)recipe.ItemTypeId;
        var amount = turn.Random.Next(100) < turn.Data.Boost(turn.Player, Effect.ExtraCraftingItem, turn.Now) ? 2 : 1;
        Gifts.Give(turn, kind, recipe.Output, amount);
        for (var piece = 0; piece < amount; piece++)
            Deeds.Count(turn, new ItemCrafted(kind, recipe.Output));
        station.Durability = Math.Max(0, station.Durability - recipe.RequiredDurability);
        station.Recipe = station.Finish = 0;
        var crafted = new AlchemyItem { Type = kind, ItemId = recipe.Output };
        return new() { Success = true, SlotId = request.SlotId, Items = [.. Enumerable.Repeat(crafted, amount)] };
    }

    /// <summary>The price falls in steps as the brew nears its end.</summary>
    private static DecreaseCraftingTimeResponse FinishEarly(Turn turn, DecreaseCraftingTimeRequest request)
    {
        var station = turn.Player.Workshop.Stations.GetValueOrDefault(request.SlotId);
        var prices = turn.Data.FinishEarlyPrices;
        if (station is null || station.Recipe == 0 || station.Finish <= turn.Now || prices.Count == 0)
            return turn.Refuse(new DecreaseCraftingTimeResponse(false, request.SlotId));
        var price = prices.FirstOrDefault(row => row.TimeLeftInSeconds >= station.Finish - turn.Now) ?? prices[^1];
        if (!turn.Player.Wallet.TryPay((CurrencyType)price.CurrencyTypeId, price.Price))
            return turn.Refuse(new DecreaseCraftingTimeResponse(false, request.SlotId));
        station.Finish = 0;
        return new(true, request.SlotId);
    }

    private static RepairBrewerResponse Repair(Turn turn, RepairBrewerRequest request)
    {
        var station = turn.Player.Workshop.Stations.GetValueOrDefault(request.SlotId);
        if (station is null || turn.Data.Station(request.SlotId) is not { } model || station.Durability >= model.Durability
            || !turn.Player.Wallet.TryPay((CurrencyType)model.RepairCurrencyTypeId, model.RepairPrice))
            return turn.Refuse(new RepairBrewerResponse(false, request.SlotId));
        station.Durability = model.Durability;
        return new(true, request.SlotId);
    }

    /// <summary>Slots are bought in order, and some only after a skill.</summary>
    private static UnlockBrewerResponse Unlock(Turn turn, UnlockBrewerRequest request)
    {
        var (slot, stations) = (request.SlotId, turn.Player.Workshop.Stations);
        if (stations.ContainsKey(slot) || !stations.ContainsKey(slot - 1) || turn.Data.Station(slot) is not { } model
            || turn.Data.SkillForStation(slot) is { } skill && !turn.Player.Progress.Skills.Contains(skill)
            || !turn.Player.Wallet.TryPay((CurrencyType)model.UnlockCurrencyTypeId, model.UnlockPrice))
            return turn.Refuse(new UnlockBrewerResponse(false, slot));
        stations[slot] = new Station { Durability = model.Durability };
        return new(true, slot);
    }
}
