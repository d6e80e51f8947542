/*
 * Takes a fight from its opening to its result, with Player.Fights.Current as the state between
 * requests. Encounter or EncounterSummoned opens it, Prepare and Drink note on it what the player
 * uses, and End closes it. For a won fight, End has Reward work out experience and loot; then it
 * counts the fight towards contracts, won or lost. A request that does not fit the state is
 * refused with null.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Inventory;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Profile;

namespace MorvaneWorld.Server.Fight;

/// <summary>Requests about fights with monsters on the map and summoned ones, from preparation to loot.</summary>
internal static class FightRules
{
    /// <summary>Seconds for which a monster waits beyond its time: a scene before the fight may take longer than it would have stayed.</summary>
    private const int Patience = 300;

    /// <summary>More than a client has slots for.</summary>
    private const int MaxBombs = 10;

    public static void AddTo(MethodTable methods)
    {
        methods.Command<EncounterMonsterRequest>((context, request) => Encounter(context, request.Param) ? new EncounterMonsterResponse(true) : null);
        methods.Command<EncounterSummonedMonsterRequest>((context, request) =>
            EncounterSummoned(context, request.Param) ? new EncounterSummonedMonsterResponse(true) : null);
        methods.Command<PrepareToCombatRequest>(Prepare);
        methods.Command<UseOilPotionsRequest>(Drink);
        methods.Command<ThrowBombRequest>(Throw);
        // Both kinds of fight share End, which fills in the answer it is given; only the type of
        // the answer and the expected kind differ.
        methods.Command<CombatEndRequest>((context, request) => End(context, request, new CombatEndResponse(), summoned: false));
        methods.Command<CombatEndSummonedMonsterRequest>((context, request) =>
            End(context, request, new CombatEndSummonedMonsterResponse(), summoned: true));
    }

    /// <summary>Consumables in effect: used for this fight, or still active from before.</summary>
    public static FightItems Items(RequestContext context, IReadOnlyList<int> bombs)
    {
        var fights = context.Player.Fights;
        var fight = context.Player.Fights.Current;
        return new(bombs, Used(ItemTypeIds.Potions, fight?.Potions), Used(ItemTypeIds.Oils, fight?.Oils), fights.Thrown, fights.SensesPotion);

        // What was taken in this fight is added because its effect may have run out by now. Union
        // lists an item once, even if it is both running and noted on the fight. Without an open
        // fight only running effects remain.
        List<int> Used(ItemTypeIds kind, List<int>? taken) =>
        [
            .. context.Player.Gear.Running(context.Now).Where(modifier => modifier.ItemType == kind).Select(modifier => modifier.ItemId)
                .Union(taken ?? []),
        ];
    }

    public static SwordType SwordInHand(RequestContext context) =>
        context.Data.Static.Swords.Find(sword => sword.Id == context.Player.Gear.Sword) is { } sword
        ? (SwordType)sword.SwordType
        : SwordType.Unspecified;

    /// <summary>The client reports whether the oil matched the monster; the server checks that one was in use.</summary>
    public static bool IsOiled(RequestContext context, Foe foe, FightItems items, int openedAt) =>
        foe[Counter.UsedProperOil] > 0
        && (items.Oils.Count > 0 || context.Player.Gear.Running(openedAt).Any(modifier => modifier.ItemType == ItemTypeIds.Oils));

    /// <summary>
    /// The sum of two percentages: a boost of 10 and one of 15 give 25, which Reward applies to the
    /// whole experience of the fight.
    /// </summary>
    public static int ExperienceBoost(RequestContext context) =>
        context.Data.Boost(context.Player, Effect.IncreaseExperience, context.Now)
            + context.Data.Boost(context.Player, Effect.IncreaseMonsterDefeatedExperience, context.Now);

    /// <summary>Rolls the loot: ingredients, with one entry per piece, and possibly a pack. A full bag gets nothing.</summary>
    public static (List<int> Ingredients, int Pack) Loot(RequestContext context, int monster)
    {
        var ingredients = new List<int>();
        var pack = 0;
        // Room is checked once before the rolls, not for each drop. A monster without data drops
        // nothing either.
        if (context.Data.Monster(monster) is not { } kind || !context.Player.Bag.HasRoom)
            return (ingredients, pack);
        var luck = context.Data.Boost(context.Player, Effect.ExtraIngredientChance, context.Now);
        foreach (var drop in context.Data.Tables.Fights.LootOf(kind.FamilyId, kind.Rarity))
        {
            var amount = drop.Roll(context.Random);
            if (amount == 0)
                continue;
            if (drop.ItemTypeId == ItemTypeIds.Pack)
            {
                // Only the first pack rolled is kept, and 0 means none so far. Later ones are
                // skipped before they are granted.
                if (pack != 0)
                    continue;
                pack = drop.ItemId;
                amount = 1;
            }
            else if (drop.ItemTypeId == ItemTypeIds.Ingredients)
            {
                // Luck is a percentage: Next gives 0 to 99, so a luck of 25 adds a piece in 25 of
                // 100 cases. A drop that rolled 0 never gets here.
                amount += context.Random.Next(100) < luck ? 1 : 0;
                ingredients.AddRange(Enumerable.Repeat(drop.ItemId, amount));
            }

            // Drops of other types are granted too, but do not appear in the returned loot.
            ItemGrants.Give(context, drop.ItemTypeId, drop.ItemId, amount);
        }

        return (ingredients, pack);
    }

    private static bool Encounter(RequestContext context, long instance)
    {
        var surroundings = context.Player.Surroundings;
        // Monsters spawned for this player are looked up first. One whose time is up is not used,
        // and the search goes on in the world.
        if (surroundings.Spawned.TryGetValue(instance, out var spawned) && spawned.End > context.Now)
        {
            Open(context, new() { Instance = instance, Monster = spawned.Monster, Until = spawned.End });
            return true;
        }

        // The monster must have appeared, must not be killed yet, and may be met during the extra
        // time. With a respawn time of 1000, a request at 1299 is accepted and one at 1300 is
        // refused.
        if (context.Resolve(instance, PlaceUse.Monster) is not { } id || context.World.FindMonster(id, context.Now) is not { } monster
            || monster.SpawnTime > context.Now || monster.GetRespawnTime() + Patience <= context.Now || surroundings.Killed.ContainsKey(instance))
            return false;
        var place = context.World.Find(id)!.Position;
        Open(context, new()
        {
            Instance = instance,
            Monster = monster.Type,
            Until = (int)monster.GetRespawnTime() + Patience,
            Latitude = place.LatDegrees,
            Longitude = place.LngDegrees,
        });
        return true;
    }

    private static bool EncounterSummoned(RequestContext context, long instance)
    {
        // Reward removes a defeated monster from its summoning, so it is not found here again.
        var summoning = context.Player.Surroundings.Summonings.Find(other => other.End > context.Now && other.Monsters.ContainsKey(instance));
        if (summoning is null)
            return false;
        Open(context, new()
        {
            Instance = instance,
            Monster = summoning.Monsters[instance],
            Summoned = true,
            Until = summoning.End,
            Latitude = WireDegrees.ToDegrees(summoning.Latitude),
            Longitude = WireDegrees.ToDegrees(summoning.Longitude),
        });
        return true;
    }

    private static void Open(RequestContext context, OpenFight fight)
    {
        // Limits on wins and counters are measured from this moment. A fight that was still open
        // is replaced without a result.
        fight.OpenedAt = context.Now;
        context.Player.Fights.Current = fight;
    }

    /// <summary>Bombs are only checked here and consumed when thrown. The same bomb may be assigned to several slots.</summary>
    private static PrepareToCombatResponse? Prepare(RequestContext context, PrepareToCombatRequest request)
    {
        if (request.Bombs.Count > MaxBombs || request.Bombs.Any(bomb => context.Player.Bag.Count(ItemTypeIds.Bombs, bomb) < 1))
            return null;
        if (context.Player.Fights.Current is { } fight)
            fight.Bombs = [.. request.Bombs];
        // Emptied before Items reads it below, or the preparation would be counted with bombs from
        // an earlier fight.
        context.Player.Fights.Thrown = [];
        if (FightLimits.CanPrepareAgain(context))
        {
            // Set only when a preparation counts, so that repeated requests do not delay the next
            // one. With 3 seconds required, requests at 10, 12 and 13 count at 10 and 13.
            context.Player.Fights.PreparedAt = context.Now;
            ContractEvents.Count(context, new FightPrepared(Items(context, request.Bombs), context.Player.Gear.Sword));
        }

        return new(true);
    }

    private static UseOilPotionsResponse? Drink(RequestContext context, UseOilPotionsRequest request)
    {
        if (request.Potions.Any(potion => InventoryRules.Consume(context, ItemTypeIds.Potions, potion) is null)
            || request.Oil != UseOilPotionsRequest.NoOil && InventoryRules.Consume(context, ItemTypeIds.Oils, request.Oil) is null)
            return null;
        if (context.Player.Fights.Current is { } fight)
        {
            // Added to what is there, because a player may drink more than once in a fight.
            fight.Potions.AddRange(request.Potions);
            if (request.Oil != UseOilPotionsRequest.NoOil)
                fight.Oils.Add(request.Oil);
        }

        return new(true);
    }

    private static ThrowBombResponse? Throw(RequestContext context, ThrowBombRequest request)
    {
        if (!context.Player.Bag.TryTake(ItemTypeIds.Bombs, request.Param))
            return null;
        context.Player.Fights.Thrown.Add(request.Param);
        // Each throw counts at once as an event of its own. The list of thrown bombs is also part
        // of the finished fight, through Items.
        ContractEvents.Count(context, new BombThrown(request.Param));
        return new(true, request.Param);
    }

    private static CombatEndResponseBase? End(RequestContext context, CombatEndRequestBase request, CombatEndResponseBase answer, bool summoned)
    {
        var player = context.Player;
        // The fight is cleared below, so a second report of the same fight ends here. A report of
        // the wrong kind leaves the fight open.
        if (player.Fights.Current is not { } fight || fight.Summoned != summoned)
            return null;
        var won = request.Win && !request.PlayerSurrendered;
        // Refused before the fight is cleared, so it stays open and can still be ended later.
        if (won && !FightLimits.CanBeWon(context, fight.OpenedAt))
            return null;

        // Must be read before the fight is cleared, because Items takes potions and oils from it.
        var items = Items(context, fight.Bombs);
        player.Fights.Current = null;
        // Lost fights are entered too, without a kill, so the bonus for the first kill is still to
        // be had.
        player.Bestiary.Add(fight.Monster, kills: 0);
        // Everything after this uses the capped counters, for experience as well as for contracts.
        // A fight of 10 seconds allows 5 critical hits, at 0.5 a second.
        var foe = FightLimits.LimitToPlausible(context, fight.OpenedAt, new Foe(fight.Monster, request.Details));
        if (won)
            Reward(context, fight, foe, items, answer);

        var light = Sky.At(S2LatLng.FromDegrees(fight.Latitude, fight.Longitude), context.Now);
        // Counted after the reward, because the event carries the loot, and a level gained from
        // this fight should already apply to the contracts.
        ContractEvents.Count(
            context,
            new FightFinished(won, [foe], answer.Loot, player.Gear.Sword, SwordInHand(context), light, items));
        return answer;
    }

    private static void Reward(RequestContext context, OpenFight fight, Foe foe, FightItems items, CombatEndResponseBase answer)
    {
        var player = context.Player;
        // A monster without data is paid like one of rarity 1.
        var rarity = context.Data.Monster(fight.Monster)?.Rarity ?? 1;
        var worth = context.Data.Tables.Fights.ExperienceFor(rarity);
        answer.BaseExp = worth.Slain;
        // The cap by time still allows hundreds in a long fight and is off on developer servers;
        // this one of 30 holds everywhere.
        answer.ComboExp = worth.CriticalHit * Math.Clamp(foe[Counter.CriticalHits], 0, FightLimits.MaxFeats);
        answer.PerfectParryExp = worth.PerfectParry * FightLimits.PerfectParries(foe);
        answer.OilExp = IsOiled(context, foe, items, fight.OpenedAt) ? worth.ProperOil : 0;
        answer.TimeExp = FightLimits.IsQuick(foe) ? worth.QuickFight : 0;
        // Has to be asked before the kill is added below, or no kill would be the first.
        answer.FirstTimeExp = player.Bestiary.Kills.GetValueOrDefault(fight.Monster) == 0 ? worth.FirstTime : 0;
        var total = answer.BaseExp + answer.ComboExp + answer.PerfectParryExp + answer.OilExp + answer.TimeExp + answer.FirstTimeExp;
        // A total of 200 with a boost of 25 percent adds 50.
        answer.BoostedExp = total * ExperienceBoost(context) / 100;

        var (loot, pack) = Loot(context, fight.Monster);
        answer.Loot = loot;
        answer.PackType = pack;
        player.Bestiary.Add(fight.Monster, kills: 1);
        // Marks the monster as defeated where the encounter methods look: a summoned one leaves
        // its summoning, and one on the map is entered among the killed.
        if (fight.Summoned)
            player.Surroundings.Summonings.ForEach(summoning => summoning.Monsters.Remove(fight.Instance));
        else
            player.Surroundings.Killed.AddNewest(fight.Instance, fight.Until, Surroundings.MaxOfKind);
        // Encounter accepts a spawned monster without looking at the killed ones, so it has to be
        // removed here as well.
        player.Surroundings.Spawned.Remove(fight.Instance);
        Levels.Gain(context, total + answer.BoostedExp);
    }
}
