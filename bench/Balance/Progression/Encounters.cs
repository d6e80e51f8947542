/*
 * Plays the fights of a simulated player and keeps the server informed. Each public method tells
 * the server which encounter begins, plays it through Play, sends the result and then calls
 * CountGold. Play chooses equipment and oil, moves the session's clock on and gives each fight its
 * own seed; TakePotion chooses or buys the potion beforehand. Fought and Won cover single
 * monsters, while nests have counters of their own.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Bench.Balance;

/// <summary>Fights the monsters of the map with the player's level and best equipment, and reports the results to the server.</summary>
internal sealed class Encounters(ServerSession session, FightSimulation fights, int seed)
{
    /// <summary>The part of the income that is spent on potions.</summary>
    private const double PotionBudget = 0.25;

    private readonly Chance chance = new(seed);
    private readonly Dictionary<int, int> potionPrices = session.Data.Catalogue.AutoEquipItemsPrices
        .Where(row => row.ItemTypeId == (int)ItemTypeIds.Potions).ToDictionary(row => row.ItemId, row => row.GoldPrice);
    /// <summary>
    /// Play counts this up with each fight. Seeds 1 and 2 start at 100,000 and 200,000, so their
    /// runs share no fight seeds until one has played 100,000 fights.
    /// </summary>
    private int nextFight = seed * 100_000;
    private int spentOnPotions;

    public int Fought { get; private set; }

    public int Won { get; private set; }

    public int NestsFought { get; private set; }

    public int NestsWon { get; private set; }

    public void FightAnyMonster()
    {
        var killed = session.Ask<GetKilledMonsterInstancesResponse>(new GetKilledMonsterInstancesRequest()).KilledMonsterInstances;
        // Leaves out the monsters that the server lists as killed. At least one has to remain,
        // since the next line indexes the list.
        var around = session.Look().MonsterPlacements.Select(placement => placement.Entity!).ExceptBy(killed, monster => monster.InstanceId).ToList();
        var monster = around[chance.Range(0, around.Count)];
        session.Ask<EncounterMonsterResponse>(new EncounterMonsterRequest(monster.InstanceId));
        var outcome = Fight(monster.Type);
        session.Ask<CombatEndResponse>(new CombatEndRequest(outcome.Won, outcome.Details));
        session.CountGold();
    }

    public void FightSummoned(SummonedMonsterEntity monster)
    {
        session.Ask<EncounterSummonedMonsterResponse>(new EncounterSummonedMonsterRequest(monster.InstanceId));
        var outcome = Fight(monster.MonsterId);
        session.Ask<CombatEndSummonedMonsterResponse>(new CombatEndSummonedMonsterRequest(outcome.Won, outcome.Details));
        session.CountGold();
    }

    public void FightNest()
    {
        var id = session.Look().NestPlacements[0].Entity!.InstanceId;
        var nest = session.Ask<EncounterNestResponse>(new EncounterNestRequest(id));
        // Leaves before a potion is used or the nest is counted.
        if (nest.State != NestState.Default)
            return;
        // Taken once from the bag, but passed to each fight of the nest. Oil is taken anew in each
        // Play.
        var potion = TakePotion(isHard: true);
        var details = new List<int[]>();
        var health = 1f;
        foreach (var monster in nest.Monsters.TakeWhile(_ => health > 0))
        {
            var outcome = Play(fights.Catalogues.Monsters.Get(monster), potion, health, StandardGraphs.NestFight.StrengthOf);
            details.Add(outcome.Details);
            // Zero marks a defeat: it ends the loop and makes the report below a loss.
            health = outcome.Won ? outcome.Health : 0;
        }

        // Fights that did not take place are reported as null.
        session.Ask<EndNestCombatResponse>(new EndNestCombatRequest(health > 0, id, EndNestCombatRequest.NoBomb,
            details.ElementAtOrDefault(0), details.ElementAtOrDefault(1), details.ElementAtOrDefault(2)));
        NestsFought++;
        NestsWon += health > 0 ? 1 : 0;
        session.CountGold();
    }

    private FightOutcome Fight(int type)
    {
        var monster = fights.Catalogues.Monsters.Get(type);
        var outcome = Play(monster, TakePotion(isHard: monster.Rarity > 1));
        Fought++;
        Won += outcome.Won ? 1 : 0;
        return outcome;
    }

    private FightOutcome Play(Monster monster, int? potion, float health = 1, Func<EnemyConditions, EnemyConditions>? adjust = null)
    {
        var owned = session.Equipment();
        var needsSilver = monster.IsVulnerableTo(Vulnerability.Type.Silver);
        // Both comparisons have to agree, so a monster that needs no silver gets a sword that is
        // not silver. The player must own one of the right kind, since MaxBy throws on an empty
        // list.
        var swords = owned.Swords.Where(id => fights.Catalogues.Swords.Get(id).SwordType == SwordType.Silver == needsSilver);
        var sword = MostExpensive(swords, session.Data.Catalogue.ShopSwords);
        session.Ask<EquipSwordResponse>(new EquipSwordRequest(sword));
        List<TimedItem> consumed = [];
        if (potion is { } flask)
            consumed.Add(fights.Catalogues.Potions.Get(flask));
        if (TakeOil(monster) is { } oil)
            consumed.Add(oil);

        // Health below 1 means that an earlier fight of the nest took some; the optional effects
        // of the start are then left out.
        var setup = new FightSetup(monster.Slug, session.Level)
        {
            Sword = sword,
            Armor = MostExpensive(owned.Armors, session.Data.Catalogue.ShopArmors),
            Consumed = consumed,
            Adjust = player => player with { StartHP = player.MaxHP * health, ApplyStartOptionalEffects = health >= 1 },
            AdjustEnemy = adjust,
        };
        var outcome = fights.Play(setup, PlayStyle.Average, nextFight++);
        // A fight of 42 s moves the clock by 47 s.
        session.Clock.Advance(TimeSpan.FromSeconds(outcome.Seconds + 5));
        return outcome;

        // Price stands for quality. An item that the shop does not list counts as 0 and is chosen
        // only if nothing costs more.
        static int MostExpensive(IEnumerable<int> ids, IEnumerable<Protocol.StaticData.Container.ShopItem> prices) =>
            ids.MaxBy(id => prices.FirstOrDefault(row => row.ItemId == id)?.Price ?? 0);
    }

    private Oil? TakeOil(Monster monster)
    {
        var oil = session.Bag().OilMap.Where(stack => stack.Value > 0).Select(stack => fights.Catalogues.Oils.Get(stack.Key))
            .FirstOrDefault(oil => oil.IsForFamily(monster.Family));
        // Without a fitting oil the server is not asked, and if it refuses, the fight goes on
        // without oil.
        return oil is not null && session.Ask<UseOilPotionsResponse>(new UseOilPotionsRequest([], oil.Id)).Result ? oil : null;
    }

    /// <summary>Hard fights take the best potion of the bag. New ones are bought while the budget allows it.</summary>
    private int? TakePotion(bool isHard)
    {
        var owned = session.Bag().PotionMap.Where(stack => stack.Value > 0).Select(stack => stack.Key).ToList();
        var cheapest = potionPrices.MinBy(price => price.Value).Key;
        // An easy fight takes the cheapest kind even if the bag holds better ones. A potion that
        // is not owned can only be this cheapest one, so its price is in the dictionary.
        var potion = isHard && owned.Count > 0 ? owned.MaxBy(id => potionPrices.GetValueOrDefault(id)) : cheapest;
        if (!owned.Contains(potion))
        {
            // With 1000 earned the limit is 250: after 200 spent, a potion for 50 is bought, but
            // one for 60 is not and the fight goes without.
            if (spentOnPotions + potionPrices[potion] > session.Earned * PotionBudget)
                return null;
            session.Ask<BuyAutoEquipItemsResponse>(new BuyAutoEquipItemsRequest([], [potion]));
            spentOnPotions += session.CountGold();
        }

        return session.Ask<UseOilPotionsResponse>(new UseOilPotionsRequest([potion])).Result ? potion : null;
    }
}
