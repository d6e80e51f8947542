namespace MorvaneWorld.Bench.Balance;

/// <summary>What the player does between fights: rewards, contracts, the bag and the workshop.</summary>
internal sealed class Errands(ServerSession session)
{
    /// <summary>Items of one kind that are kept.</summary>
    private const int KeptItems = 4;

    /// <summary>A station is repaired below this durability.</summary>
    private const int WornOut = 4;

    /// <summary>All items that were sold or thrown away. A player who does neither still has them.</summary>
    public int Discarded { get; private set; }

    /// <summary>Drops yesterday's contracts, so that there is room for three new ones.</summary>
    public void RenewContracts()
    {
        session.Ask<SynchronizeEventsResponse>(new SynchronizeEventsRequest());
        ClaimContracts();
        foreach (var leftover in Contracts())
            session.Ask<RemoveDailyContractResponse>(new RemoveDailyContractRequest(leftover.DailyContractId));
        session.Ask<AddDailyContractResponse>(new AddDailyContractRequest());
    }

    /// <summary>Asks for all rewards. The server refuses those that are not due.</summary>
    public void ClaimRewards()
    {
        ClaimContracts();
        foreach (var task in session.Ask<GetMonsterEventProgressResponse>(new GetMonsterEventProgressRequest()).QuestsInProgress)
            session.Ask<ClaimDailyContractResponse>(new ClaimDailyContractRequest(task.DailyContractId));
        session.Ask<ClaimMonsterEventResponse>(new ClaimMonsterEventRequest());
        session.Ask<ClaimWeeklyContractResponse>(new ClaimWeeklyContractRequest());
        foreach (var monster in session.Data.Catalogue.Monsters)
            session.Ask<ClaimMonsterKnowledgeRewardResponse>(new ClaimMonsterKnowledgeRewardRequest(monster.Id));
        foreach (var level in session.Path().ConditionTypeNotAcquiredConsumables[PassConditionType.Experience])
            session.Ask<ClaimPassSlotRewardsResponse>(
                new ClaimPassSlotRewardsRequest(ServerSession.LevelPath, (int)PassConditionType.Experience, level));
        session.CountGold();
    }

    /// <summary>Sells ingredients, and throws away what this player never uses, so that the bag keeps room for loot.</summary>
    public void EmptyBag()
    {
        var bag = session.Bag();
        foreach (var (ingredient, surplus) in SurplusOf(bag.IngredientMap))
        {
            var sale = new SellResourcesInventoryItemsRequest((int)ItemTypeIds.Ingredients, ingredient, surplus);
            if (!session.Ask<SellResourcesInventoryItemsResponse>(sale).Success)
                session.Ask<DropIngredientsResponse>(new DropIngredientsRequest(ingredient, surplus));
        }

        foreach (var (id, surplus) in SurplusOf(bag.BombMap))
            session.Ask<DropBombResponse>(new DropBombRequest(id, surplus));
        foreach (var (id, surplus) in SurplusOf(bag.LureMap))
            session.Ask<DropLureResponse>(new DropLureRequest(id, surplus));
        foreach (var (id, surplus) in SurplusOf(bag.SensesPotionMap))
            session.Ask<DropSensesPotionResponse>(new DropSensesPotionRequest(id, surplus));
        foreach (var (id, surplus) in SurplusOf(bag.ConsumablesMap))
            session.Ask<DropConsumableResponse>(new DropConsumableRequest(id, surplus));
        foreach (var (id, surplus) in SurplusOf(bag.FriendsPacksMap))
            session.Ask<DropFriendPackResponse>(new DropFriendPackRequest(id, surplus));
        foreach (var (id, surplus) in SurplusOf(bag.SummoningScrollsMap))
            session.Ask<DropSummoningScrollResponse>(new DropSummoningScrollRequest(id, surplus));
        session.CountGold();

        List<(int Id, int Surplus)> SurplusOf(IReadOnlyDictionary<int, int> stacks)
        {
            var surplus = stacks.Where(stack => stack.Value > KeptItems).Select(stack => (stack.Key, stack.Value - KeptItems)).ToList();
            Discarded += surplus.Sum(stack => stack.Item2);
            return surplus;
        }
    }

    /// <summary>Collects the brews, and starts the best potion for which there are ingredients.</summary>
    public void Brew()
    {
        var recipes = session.Data.Catalogue.Recipes.Where(recipe => recipe.ItemTypeId == (int)ItemTypeIds.Potions)
            .OrderByDescending(recipe => recipe.RequiredLevel).ToList();
        foreach (var (slot, station) in session.Stations())
        {
            session.Ask<ClaimRecipeResponse>(new ClaimRecipeRequest(slot));
            if (station.CurrentDurability < WornOut)
                session.Ask<RepairBrewerResponse>(new RepairBrewerRequest(slot));
            _ = recipes.Exists(recipe =>
                session.Ask<CraftItemResponse>(new CraftItemRequest(slot, recipe.Id, ItemTypeIds.Potions)).Success);
        }

        session.CountGold();
    }

    private IReadOnlyList<DailyContract> Contracts() =>
        session.Ask<GetDailyContractsResponse>(new GetDailyContractsRequest()).Contracts;

    private void ClaimContracts()
    {
        foreach (var contract in Contracts())
            session.Ask<ClaimDailyContractResponse>(new ClaimDailyContractRequest(contract.DailyContractId));
    }
}
