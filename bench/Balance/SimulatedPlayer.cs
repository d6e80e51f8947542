/*
 * Simulates a player who sends requests to a game server started in the constructor, while the
 * fights themselves are computed locally by FightSimulation and only their outcomes are reported.
 * PlayDay is the entry point and runs a whole day in a fixed order: brews, contracts, quests,
 * fights, rewards, selling, shopping. Gold and Level are copies of the server's state, refreshed
 * by CountIncome and by the methods that spend, and the fights, the potion budget and the news
 * rely on them. Dispose must be called at the end, because it stops the server and deletes its
 * folder.
 */
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Data;
using MorvaneWorld.Engine;
using MorvaneWorld.Geo;
using MorvaneWorld.Protocol;
using MorvaneWorld.Server;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Bench.Balance;

/// <summary>
/// Plays 45 minutes a day against a real server, which decides all rewards. Every fight is fought with the player's level, equipment and
/// potions.
/// </summary>
internal sealed class SimulatedPlayer : IDisposable
{
    private const int FightsADay = 8;
    private const int HerbsADay = 6;
    private const int MetresBetweenFights = 300;

    /// <summary>The part of the income that is spent on potions.</summary>
    private const double PotionBudget = 0.25;

    /// <summary>Items of one kind that are kept.</summary>
    private const int KeptItems = 4;

    private const int ScrollOffer = 74;
    private const int LegendaryScroll = 4;
    private const int LevelPath = 1;
    private const int Experience = (int)PassConditionType.Experience;

    /// <summary>The steps of the quests in their order, and the day on which the player does them.</summary>
    private static readonly (int Day, int Step, string Exit)[] Story =
    [
        (2, 10, "Success"), (2, 11, "Success"), (2, 12, "Enough"), (2, 13, "Success"), (2, 14, "Served"),
        (4, 20, "Success"), (4, 21, "Success"), (4, 22, "Success"), (5, 23, "Success"), (5, 24, "Success"), (5, 25, "Success"),
        (5, 26, "Success"), (5, 27, "Asleep"),
    ];

    /// <summary>
    /// The server keeps its players here. Each instance has a folder of its own, so runs do not
    /// share a player.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("morvane-progression-").FullName;
    private readonly Tests.ManualTimeProvider clock = new();
    private readonly GameData data = new(GameData.DefaultFolder);
    private readonly FightSimulation fights;
    private readonly Chance chance;
    private readonly GameServer server;
    private readonly LoadClient client;
    private readonly DateTimeOffset firstDay;
    /// <summary>
    /// Pairs of kind and id that were in News before. The kind is needed because the same number
    /// may occur in two kinds.
    /// </summary>
    private readonly HashSet<(ItemTypeIds, int)> known = [];
    private readonly S2LatLng start;
    private readonly ulong cell;
    private int day;
    /// <summary>
    /// Set by GoShopping in the evening and read by Summon on the next day. It starts as false, so
    /// no scroll is ordered on the first day.
    /// </summary>
    private bool hasEverything;
    /// <summary>
    /// The seed of the next fight, raised by one after each fight.
    /// </summary>
    private int seed;

    public SimulatedPlayer(FightSimulation fights, int seed)
    {
        this.fights = fights;
        // Gives each run a range of fight seeds of its own: seed 3 uses 300000, 300001 and so on,
        // and reaches the range of seed 4 only after 100,000 fights. Seeds above 21,474 would
        // exceed the range of an int.
        this.seed = seed * 100_000;
        chance = new Chance(seed);
        firstDay = clock.Now.Date.AddHours(17);
        server = GameServer.Start(new ServerOptions { PlayersFolder = folder, Clock = clock, Random = new Random(seed) });
        client = new LoadClient(server.GameEndPoint);
        Task.Run(() => client.Enter("simulated-player")).Wait();
        start = Wait(server.FindStartPlace);
        cell = S2CellId.FromLatLng(start).ParentForLevel(MapTile.Level).Id;
        // The gold at the start is taken over here, so that CountIncome does not count it as
        // earned.
        Gold = Info().SoftCurrency;
        // Marks the initial equipment, stations, skills and recipes as known. PlayDay clears the
        // list before the first day.
        FindNews();
    }

    public int Level { get; private set; } = 1;

    /// <summary>
    /// The balance when it was last read, not a live value. Code that spends gold has to refresh
    /// it, or the cost is subtracted from the next gain.
    /// </summary>
    public int Gold { get; private set; }

    /// <summary>
    /// Sends a request at each read, unlike Gold.
    /// </summary>
    public int Diamonds => Info().HardCurrency;

    /// <summary>
    /// The sum of the rises that CountIncome has seen. Spending does not lower it, and the potion
    /// budget is a share of it.
    /// </summary>
    public int Earned { get; private set; }

    public int SpentOnPotions { get; private set; }

    public int Fought { get; private set; }

    public int Won { get; private set; }

    public int NestsFought { get; private set; }

    public int NestsWon { get; private set; }

    /// <summary>Equipment and stations bought today.</summary>
    public List<(string Name, string Price)> Purchases { get; } = [];

    /// <summary>Skills, equipment, stations and recipes that the player has today for the first time.</summary>
    public List<string> News { get; } = [];

    /// <summary>
    /// Plays one day from start to end. Each step works on the state that the steps before it have
    /// left on the server, so their order matters.
    /// </summary>
    public void PlayDay()
    {
        // Day is raised after use: the first call plays at firstDay and leaves day at 1, which
        // matches the days in Story. Starting from firstDay each time keeps the minutes of play
        // from shifting the next day.
        clock.Now = firstDay.AddDays(day++);
        Purchases.Clear();
        News.Clear();
        Ask<SynchronizeEventsResponse>(new SynchronizeEventsRequest());
        CollectBrews();
        RenewContracts();
        Brew();
        foreach (var (_, step, exit) in Story.Where(step => step.Day == day))
            CompleteStep(step, exit);
        FightInNest();
        var summoned = Summon();
        // Summoned monsters use up the first fights of the day, so they replace fights on the map
        // and do not add to the eight.
        for (var fight = 0; fight < FightsADay; fight++)
        {
            Walk();
            if (fight < summoned.Count)
                FightSummoned(summoned[fight]);
            else
                FightOnMap();
        }

        Gather();
        CollectBrews();
        // Claiming and selling come before the shopping, so that their gold can be spent today.
        // Brewing comes after it, so repairs are paid from what is left.
        Claim();
        EmptyBag();
        GoShopping();
        Brew();
        // Runs last, so that purchases and levels of today count as news of today.
        FindNews();
    }

    /// <summary>
    /// The folder goes last, because the server uses it until it is disposed.
    /// </summary>
    public void Dispose()
    {
        client.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private T Ask<T>(MethodMessageRequestBase request) where T : MethodMessageResponseBase => Wait(() => client.Ask<T>(request));

    /// <summary>Waits on another thread, because the fights' host runs the continuations of this one in its frames.</summary>
    private static T Wait<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();

    private GetPlayerInfoResponse Info() => Ask<GetPlayerInfoResponse>(new GetPlayerInfoRequest());

    private GetLocationsByCellResponse Look() => Ask<GetLocationsByCellResponse>(new GetLocationsByCellRequest([cell]));

    private GetPassProgressResponse Path() => Ask<GetPassProgressResponse>(new GetPassProgressRequest(LevelPath));

    /// <summary>Adds what has changed in the purse since the last call to the income.</summary>
    private void CountIncome()
    {
        var gold = Info().SoftCurrency;
        // With Gold at 500, a purse of 620 adds 120 and a purse of 450 adds nothing. A gain and a
        // cost between two calls are netted, so this is called soon after each gain.
        Earned += Math.Max(0, gold - Gold);
        Gold = gold;
        // Level changes only here, and fights and FindNews use the level of the last call.
        Level = Path().AchievedSlots[PassConditionType.Experience];
    }

    private void Walk()
    {
        clock.Advance(TimeSpan.FromMinutes(2));
        Ask<DistanceTraveledResponse>(new DistanceTraveledRequest(MetresBetweenFights));
    }

    private void CompleteStep(int step, string exit)
    {
        clock.Advance(TimeSpan.FromMinutes(2));
        var points = Ask<GetActiveQuestNodeInstancesResponse>(new GetActiveQuestNodeInstancesRequest()).QuestNodeInstances
            .Concat(Look().QuestNodeInstancePlacements.Select(giver => giver.Entity!));
        // Looks among the active steps first, then at the givers on the map. The exit is sent only
        // if the step was found, and a missing or refused step stops the simulation.
        if (points.FirstOrDefault(point => point.QuestNodeId == step) is not { } open
            || !Ask<EndBehaviourGraphResponse>(new EndBGRequest(open.InstanceId, exit)).Success)
            throw new InvalidOperationException($"Quest step {step} is not open.");
    }

    private void FightOnMap()
    {
        var around = Look().MonsterPlacements;
        var monster = around[chance.Range(0, around.Count)].Entity!;
        // The encounter is announced before the fight, and the result is reported after it. There
        // must be at least one monster around, or the choice above fails.
        Ask<EncounterMonsterResponse>(new EncounterMonsterRequest(monster.InstanceId));
        var outcome = FightAlone(monster.Type);
        Ask<CombatEndResponse>(new CombatEndRequest(outcome.Won, outcome.Details));
        CountIncome();
    }

    private void FightSummoned(SummonedMonsterEntity monster)
    {
        Ask<EncounterSummonedMonsterResponse>(new EncounterSummonedMonsterRequest(monster.InstanceId));
        var outcome = FightAlone(monster.MonsterId);
        Ask<CombatEndSummonedMonsterResponse>(new CombatEndSummonedMonsterRequest(outcome.Won, outcome.Details));
        CountIncome();
    }

    /// <summary>A player who has everything else spends their gold on scrolls that summon legendary monsters.</summary>
    private IReadOnlyList<SummonedMonsterEntity> Summon()
    {
        // The scroll is ordered only if nothing else is left to buy. The price of 0 has no effect,
        // because Buy reads the cost from the purse. Buy also enters the scroll in Purchases.
        if (!hasEverything || !Buy(new("summoning scroll", 0, new BuyShopBundleRequest(ScrollOffer, clock.Now.ToUnixTimeSeconds()))))
            return [];
        var request = new SummonLocalMonstersRequest((int)ItemTypeIds.SummoningScroll, LegendaryScroll,
            WireDegrees.FromDegrees(start.LngDegrees), WireDegrees.FromDegrees(start.LatDegrees));
        return Ask<SummonLocalMonstersResponse>(request).LocalMonstersEntities[0].SummonedMonsterEntities;
    }

    private FightOutcome FightAlone(int type)
    {
        var monster = fights.Catalogues.Monsters.Get(type);
        // A rarity above 1 makes the fight hard, which lets Potion pick the best one in the bag.
        // Health 1 means that the player starts with full health.
        var outcome = Fight(monster, Potion(isHard: monster.Rarity > 1), health: 1);
        Fought++;
        Won += outcome.Won ? 1 : 0;
        return outcome;
    }

    private void FightInNest()
    {
        var nest = Look().NestPlacements[0].Entity!.InstanceId;
        var guardians = Ask<EncounterNestResponse>(new EncounterNestRequest(nest));
        // A nest in another state is left alone and does not count as fought.
        if (guardians.State != NestState.Default)
            return;
        // One potion is used for the whole nest and passed to each of its fights.
        var potion = Potion(isHard: true);
        var details = new List<int[]>();
        var health = 1f;
        foreach (var monster in guardians.Monsters)
        {
            var outcome = Fight(fights.Catalogues.Monsters.Get(monster), potion, health, isNest: true);
            details.Add(outcome.Details);
            // The health left is carried into the next fight as a part of the maximum: after a win
            // with 0.6, the next fight starts at 60 percent. A defeat sets it to 0, which ends the
            // loop and marks the nest as lost below.
            health = outcome.Won ? outcome.Health : 0;
            if (!outcome.Won)
                break;
        }

        // The request has room for three fights. After a defeat in the second one, the third place
        // is null.
        Ask<EndNestCombatResponse>(new EndNestCombatRequest(health > 0, nest, EndNestCombatRequest.NoBomb,
            details.ElementAtOrDefault(0), details.ElementAtOrDefault(1), details.ElementAtOrDefault(2)));
        NestsFought++;
        NestsWon += health > 0 ? 1 : 0;
        CountIncome();
    }

    /// <summary>
    /// Chooses sword, armor and oil, plays the fight and moves the clock. The caller has already
    /// used the potion on the server, so here it only enters the simulation.
    /// </summary>
    private FightOutcome Fight(Monster monster, int? potion, float health, bool isNest = false)
    {
        var owned = Ask<GetEquipmentResponse>(new GetEquipmentRequest());
        var fearsSilver = monster.Vulnerabilities.Any(weakness => weakness.DamageType == Vulnerability.Type.Silver);
        // Takes silver swords against monsters that are vulnerable to silver, and the other swords
        // against the rest. The player must own one of the needed type, because Best throws on an
        // empty choice.
        var sword = Best(owned.Swords.Where(id => fights.Catalogues.Swords.Get(id).SwordType == SwordType.Silver == fearsSilver), data.Catalogue.ShopSwords);
        Ask<EquipSwordResponse>(new EquipSwordRequest(sword));
        List<TimedItem> consumed = potion is { } id ? [fights.Catalogues.Potions.Get(id)] : [];
        var oils = Ask<GetInventoryResponse>(new GetInventoryRequest()).OilMap.Where(stack => stack.Value > 0).Select(stack => fights.Catalogues.Oils.Get(stack.Key));
        // Only the first oil that suits the family is tried, and it counts in the fight only if
        // the server accepts its use.
        if (oils.FirstOrDefault(oil => oil.IsForFamily(monster.Family)) is { } right && Ask<UseOilPotionsResponse>(new UseOilPotionsRequest([], right.Id)).Result)
            consumed.Add(right);
        // StartHP is the maximum times the health passed in, so 500 at 0.6 gives 300. The optional
        // effects at the start apply only at full health, which excludes later nest fights of a
        // wounded player.
        var outcome = fights.Play(
            new(monster.Slug, Level)
            {
                Sword = sword,
                Armor = Best(owned.Armors, data.Catalogue.ShopArmors),
                Consumed = consumed,
                Adjust = player => player with { StartHP = player.MaxHP * health, ApplyStartOptionalEffects = health >= 1 },
                AdjustEnemy = isNest ? StandardGraphs.NestFight.StrengthOf : null,
            },
            PlayStyle.Average,
            seed++);
        // The server's clock does not move by itself, so the length of the fight is added to it,
        // with five seconds on top.
        clock.Advance(TimeSpan.FromSeconds(outcome.Seconds + 5));
        return outcome;

        // Takes the shop price as the measure of quality. An item without a price ranks as 0, and
        // the first one wins a tie.
        static int Best(IEnumerable<int> ids, IEnumerable<Protocol.StaticData.Container.ShopItem> prices) =>
            ids.MaxBy(id => prices.FirstOrDefault(row => row.ItemId == id)?.Price ?? 0);
    }

    /// <summary>Hard fights take the best potion of the bag. New ones are bought while the budget allows it.</summary>
    private int? Potion(bool isHard)
    {
        var prices = data.Catalogue.AutoEquipItemsPrices.Where(row => row.ItemTypeId == (int)ItemTypeIds.Potions).ToDictionary(row => row.ItemId, row => row.GoldPrice);
        var owned = Ask<GetInventoryResponse>(new GetInventoryRequest()).PotionMap.Where(stack => stack.Value > 0).Select(stack => stack.Key).ToList();
        var cheapest = prices.MinBy(price => price.Value).Key;
        // An easy fight uses the cheapest potion even if better ones are in the bag. A hard fight
        // takes the most expensive one owned, and falls back to the cheapest if there is none.
        var potion = isHard && owned.Count > 0 ? owned.MaxBy(id => prices.GetValueOrDefault(id)) : cheapest;
        if (potion == cheapest && !owned.Contains(potion))
        {
            // With 1000 earned the budget is 250. After 230 spent, a potion for 20 is still
            // bought, but one for 30 is not, and the player fights without.
            if (SpentOnPotions + prices[potion] > Earned * PotionBudget)
                return null;
            Ask<BuyAutoEquipItemsResponse>(new BuyAutoEquipItemsRequest([], [potion]));
            var gold = Info().SoftCurrency;
            // Counts what has really left the purse, so a refused purchase adds nothing. Gold is
            // then refreshed, so that the cost does not reduce the next income.
            SpentOnPotions += Gold - gold;
            Gold = gold;
        }

        return Ask<UseOilPotionsResponse>(new UseOilPotionsRequest([potion])).Result ? potion : null;
    }

    private void Gather()
    {
        foreach (var herb in Look().HerbPlacements.Take(HerbsADay))
        {
            clock.Advance(TimeSpan.FromMinutes(1));
            Ask<GatherHerbResponse>(new GatherHerbRequest(herb.Entity!.InstanceId));
        }
    }

    /// <summary>Drops yesterday's contracts, so that there is room for three new ones.</summary>
    private void RenewContracts()
    {
        // Claims first, because the loop below removes whatever is still listed, finished or not.
        ClaimContracts();
        foreach (var leftover in Ask<GetDailyContractsResponse>(new GetDailyContractsRequest()).Contracts)
            Ask<RemoveDailyContractResponse>(new RemoveDailyContractRequest(leftover.DailyContractId));
        Ask<AddDailyContractResponse>(new AddDailyContractRequest());
    }

    private void ClaimContracts()
    {
        // Tries each contract without checking its progress. The answer is ignored, so a refusal
        // does not stop the loop.
        foreach (var contract in Ask<GetDailyContractsResponse>(new GetDailyContractsRequest()).Contracts)
            Ask<ClaimDailyContractResponse>(new ClaimDailyContractRequest(contract.DailyContractId));
    }

    private void Claim()
    {
        ClaimContracts();
        // The tasks of the event are claimed with the same request as daily contracts, and before
        // the event itself.
        foreach (var task in Ask<GetMonsterEventProgressResponse>(new GetMonsterEventProgressRequest()).QuestsInProgress)
            Ask<ClaimDailyContractResponse>(new ClaimDailyContractRequest(task.DailyContractId));
        Ask<ClaimMonsterEventResponse>(new ClaimMonsterEventRequest());
        Ask<ClaimWeeklyContractResponse>(new ClaimWeeklyContractRequest());
        // Asks for each monster of the catalogue, whether or not a reward is due.
        foreach (var monster in fights.Catalogues.Monsters.Records)
            Ask<ClaimMonsterKnowledgeRewardResponse>(new ClaimMonsterKnowledgeRewardRequest(monster.Id));
        foreach (var level in Path().ConditionTypeNotAcquiredConsumables[PassConditionType.Experience])
            Ask<ClaimPassSlotRewardsResponse>(new ClaimPassSlotRewardsRequest(LevelPath, Experience, level));
        // One count covers all claims above and also brings Level up to date.
        CountIncome();
    }

    /// <summary>Also throws away what this player never uses, so that the bag keeps room for loot.</summary>
    private void EmptyBag()
    {
        // The surplus is computed from this one snapshot. Potions and oils are left out, because
        // the fights use them.
        var bag = Ask<GetInventoryResponse>(new GetInventoryRequest());
        foreach (var (ingredient, surplus) in SurplusOf(bag.IngredientMap))
        {
            var sale = new SellResourcesInventoryItemsRequest((int)ItemTypeIds.Ingredients, ingredient, surplus);
            // Ingredients are dropped only if the server refuses to buy them. The other kinds
            // below are dropped without an offer to sell.
            if (!Ask<SellResourcesInventoryItemsResponse>(sale).Success)
                Ask<DropIngredientsResponse>(new DropIngredientsRequest(ingredient, surplus));
        }

        foreach (var (id, surplus) in SurplusOf(bag.BombMap))
            Ask<DropBombResponse>(new DropBombRequest(id, surplus));
        foreach (var (id, surplus) in SurplusOf(bag.LureMap))
            Ask<DropLureResponse>(new DropLureRequest(id, surplus));
        foreach (var (id, surplus) in SurplusOf(bag.SensesPotionMap))
            Ask<DropSensesPotionResponse>(new DropSensesPotionRequest(id, surplus));
        foreach (var (id, surplus) in SurplusOf(bag.ConsumablesMap))
            Ask<DropConsumableResponse>(new DropConsumableRequest(id, surplus));
        foreach (var (id, surplus) in SurplusOf(bag.FriendsPacksMap))
            Ask<DropFriendPackResponse>(new DropFriendPackRequest(id, surplus));
        foreach (var (id, surplus) in SurplusOf(bag.SummoningScrollsMap))
            Ask<DropSummoningScrollResponse>(new DropSummoningScrollRequest(id, surplus));
        CountIncome();

        // A stack of 7 has a surplus of 3, while a stack of 4 is left alone.
        static IEnumerable<(int Id, int Surplus)> SurplusOf(IReadOnlyDictionary<int, int> stacks) =>
            stacks.Where(stack => stack.Value > KeptItems).Select(stack => (stack.Key, stack.Value - KeptItems));
    }

    private void CollectBrews()
    {
        foreach (var slot in Stations().Keys)
            Ask<ClaimRecipeResponse>(new ClaimRecipeRequest(slot));
    }

    private void Brew()
    {
        // The recipe with the highest required level comes first. The player's level is not
        // checked here, because the server refuses what cannot be brewed.
        var recipes = data.Catalogue.Recipes.Where(recipe => recipe.ItemTypeId == (int)ItemTypeIds.Potions).OrderByDescending(recipe => recipe.RequiredLevel).ToList();
        foreach (var (slot, station) in Stations())
        {
            // Repairs before the order below, so that the station is ready for it.
            if (station.CurrentDurability < 4)
                Ask<RepairBrewerResponse>(new RepairBrewerRequest(slot));
            // Exists is used for its side effect: it orders one recipe after another and stops at
            // the first success. If all are refused, nothing is started in this station.
            _ = recipes.Exists(recipe => Ask<CraftItemResponse>(new CraftItemRequest(slot, recipe.Id, ItemTypeIds.Potions)).Success);
        }

        // Takes over the balance after the repairs, so that their cost is not subtracted from the
        // next gain.
        Gold = Info().SoftCurrency;
    }

    private IReadOnlyDictionary<int, AlchemyBrewer> Stations() => Ask<GetBrewersResponse>(new GetBrewersRequest()).Brewers;

    /// <summary>Buys missing equipment and stations, the cheapest first.</summary>
    private void GoShopping()
    {
        var owned = Ask<GetEquipmentResponse>(new GetEquipmentRequest());
        var stations = Stations();
        // Offers one can buy only once and without an in-app price, as far as they contain a sword
        // or armor that the player lacks.
        var equipment =
            from offer in data.Catalogue.ShopBundles
            where offer is { OneTime: 1, InAppPriceId: null }
            from item in data.Catalogue.ShopBundleItems
            where item.ShopBundleId == offer.Id
            let kind = (ItemTypeIds)item.ItemTypeId
            where kind == ItemTypeIds.Swords && !owned.Swords.Contains(item.ItemId) || kind == ItemTypeIds.Armors && !owned.Armors.Contains(item.ItemId)
            select new Wish(NameOf(kind, item.ItemId), offer.Price, new BuyShopBundleRequest(offer.Id, clock.Now.ToUnixTimeSeconds()));
        var all = data.Catalogue.UnlockableBrewers.Where(station => !stations.ContainsKey(station.Id))
            .Select(station => new Wish(station.Slug, station.UnlockPrice, new UnlockBrewerRequest(station.Id)))
            .Concat(equipment);
        hasEverything = true;
        // The list is complete before the first purchase. The operator &= calls Buy even after a
        // refusal, so a later wish that costs diamonds still gets its chance. With no wishes left,
        // hasEverything stays true.
        foreach (var wish in all.OrderBy(wish => wish.Price).ToList())
            hasEverything &= Buy(wish);
    }

    /// <summary>Returns false if the server refuses, because something is too expensive or needs a skill.</summary>
    private bool Buy(Wish wish)
    {
        // Success is judged by the purse and not by the answer: 900 gold before and 300 after is a
        // purchase for 600 gold. If nothing was taken, the wish counts as refused.
        var before = Info();
        Ask<MethodMessageResponseBase>(wish.Request);
        var after = Info();
        Gold = after.SoftCurrency;
        var gold = before.SoftCurrency - after.SoftCurrency;
        var diamonds = before.HardCurrency - after.HardCurrency;
        if (gold + diamonds > 0)
            Purchases.Add((wish.Name, gold > 0 ? $"{gold} gold" : $"{diamonds} diamonds"));
        return gold + diamonds > 0;
    }

    private void FindNews()
    {
        var owned = Ask<GetEquipmentResponse>(new GetEquipmentRequest());
        var all = owned.Swords.Select(id => (Kind: ItemTypeIds.Swords, Id: id))
            .Concat(owned.Armors.Select(id => (ItemTypeIds.Armors, id)))
            .Concat(Stations().Keys.Select(id => (ItemTypeIds.Brewer, id)))
            .Concat(Ask<GetSkillsResponse>(new GetSkillsRequest()).Skills.Select(id => (ItemTypeIds.Skill, id)))
            .Concat(data.Catalogue.Recipes.Where(recipe => recipe.RequiredLevel <= Level).Select(recipe => ((ItemTypeIds)recipe.ItemTypeId, recipe.Output)));
        foreach (var (kind, id) in all)
            if (known.Add((kind, id)))
                News.Add(NameOf(kind, id));
    }

    /// <summary>
    /// Kinds without a case of their own are looked up as the output of a recipe. An id that is not
    /// in the catalogue ends in an exception.
    /// </summary>
    private string NameOf(ItemTypeIds kind, int id) => kind switch
    {
        ItemTypeIds.Swords => data.Catalogue.Swords.Find(row => row.Id == id)!.Slug,
        ItemTypeIds.Armors => data.Catalogue.Armors.Find(row => row.Id == id)!.Slug,
        ItemTypeIds.Brewer => data.Catalogue.UnlockableBrewers.Find(row => row.Id == id)!.Slug,
        ItemTypeIds.Skill => data.Catalogue.Skills.Find(row => row.Id == id)!.Slug,
        _ => data.Catalogue.Recipes.Find(row => row.ItemTypeId == (int)kind && row.Output == id)!.Slug,
    };

    /// <summary>
    /// Price only decides the order of buying. What was really paid is found by Buy.
    /// </summary>
    private sealed record Wish(string Name, int Price, MethodMessageRequestBase Request);
}
