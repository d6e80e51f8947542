using MorvaneWorld.Geo;
using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Profile;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Fight;

/// <summary>Fights with monsters of the map and with summoned ones, from the first step towards them to the loot.</summary>
internal static class FightRules
{
    public static void AddTo(MethodTable methods)
    {
        methods.Do<EncounterMonsterRequest>((turn, request) => Meet(turn, request.Param) ? new EncounterMonsterResponse(true) : null);
        methods.Do<EncounterSummonedMonsterRequest>((turn, request) =>
            MeetSummoned(turn, request.Param) ? new EncounterSummonedMonsterResponse(true) : null);
        methods.Do<PrepareToCombatRequest>(Prepare);
        methods.Do<UseOilPotionsRequest>(Drink);
        methods.Do<ThrowBombRequest>(Throw);
        methods.Do<CombatEndRequest>((turn, request) => End(turn, request, new CombatEndResponse(), summoned: false));
        methods.Do<CombatEndSummonedMonsterRequest>((turn, request) =>
            End(turn, request, new CombatEndSummonedMonsterResponse(), summoned: true));
    }

    private static bool Meet(Turn turn, long instance)
    {
        var surroundings = turn.Player.Surroundings;
        if (surroundings.Spawned.TryGetValue(instance, out var spawned) && spawned.End > turn.Now)
        {
            Open(turn, new() { Instance = instance, Monster = spawned.Monster, Until = spawned.End });
            return true;
        }

        if (turn.Resolve(instance, PlaceUse.Monster) is not { } id || turn.World.FindMonster(id) is not { } monster
            || monster.SpawnTime > turn.Now || monster.GetRespawnTime() <= turn.Now || surroundings.Killed.ContainsKey(instance))
            return false;
        var place = turn.World.Find(id)!.Position;
        Open(turn, new()
        {
            Instance = instance,
            Monster = monster.Type,
            Until = (int)monster.GetRespawnTime(),
            Latitude = place.LatDegrees,
            Longitude = place.LngDegrees,
        });
        return true;
    }

    private static bool MeetSummoned(Turn turn, long instance)
    {
        var summoning = turn.Player.Surroundings.Summonings.Find(other => other.End > turn.Now && other.Monsters.ContainsKey(instance));
        if (summoning is null)
            return false;
        Open(turn, new()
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

    private static void Open(Turn turn, OpenFight fight)
    {
        fight.OpenedAt = turn.Now;
        turn.Player.Fights.Current = fight;
    }

    /// <summary>Bombs are only shown here; they are taken when they fly. One bomb may be named for several slots.</summary>
    private static PrepareToCombatResponse? Prepare(Turn turn, PrepareToCombatRequest request)
    {
        if (request.Bombs.Any(bomb => turn.Player.Bag.Count(ItemTypeIds.Bombs, bomb) < 1))
            return null;
        if (turn.Player.Fights.Current is { } fight)
            fight.Bombs = [.. request.Bombs];
        turn.Player.Fights.Thrown = [];
        if (FightLimits.CanPrepareAgain(turn))
        {
            turn.Player.Fights.PreparedAt = turn.Now;
            Deeds.Count(turn, new FightPrepared(Items(turn, request.Bombs), turn.Player.Gear.Sword));
        }

        return new(true);
    }

    private static UseOilPotionsResponse? Drink(Turn turn, UseOilPotionsRequest request)
    {
        if (request.Potions.Any(potion => ThingRules.Consume(turn, ItemTypeIds.Potions, potion) is null)
            || request.Oil != UseOilPotionsRequest.NoOil && ThingRules.Consume(turn, ItemTypeIds.Oils, request.Oil) is null)
            return null;
        if (turn.Player.Fights.Current is { } fight)
        {
            fight.Potions.AddRange(request.Potions);
            if (request.Oil != UseOilPotionsRequest.NoOil)
                fight.Oils.Add(request.Oil);
        }

        return new(true);
    }

    private static ThrowBombResponse? Throw(Turn turn, ThrowBombRequest request)
    {
        if (!turn.Player.Bag.TryTake(ItemTypeIds.Bombs, request.Param))
            return null;
        turn.Player.Fights.Thrown.Add(request.Param);
        Deeds.Count(turn, new BombThrown(request.Param));
        return new(true, request.Param);
    }

    /// <summary>What the player has in hand and blood: taken for this fight, or still at work from before.</summary>
    public static FightItems Items(Turn turn, IReadOnlyList<int> bombs)
    {
        var (fights, fight) = (turn.Player.Fights, turn.Player.Fights.Current);
        return new(bombs, Used(ItemTypeIds.Potions, fight?.Potions), Used(ItemTypeIds.Oils, fight?.Oils), fights.Thrown, fights.SensesPotion);

        List<int> Used(ItemTypeIds kind, List<int>? taken) =>
        [
            .. turn.Player.Gear.Modifiers.Where(modifier => modifier.ItemType == kind && (modifier.End == 0 || modifier.End >= turn.Now))
                .Select(modifier => modifier.ItemId).Union(taken ?? []),
        ];
    }

    private static CombatEndResponseBase? End(Turn turn, CombatEndRequestBase request, CombatEndResponseBase answer, bool summoned)
    {
        var player = turn.Player;
        if (player.Fights.Current is not { } fight || fight.Summoned != summoned)
            return null;
        var won = request.Win && !request.PlayerSurrendered;
        if (won && !FightLimits.CanBeWon(turn, fight.OpenedAt))
            return null;

        var items = Items(turn, fight.Bombs);
        player.Fights.Current = null;
        var foe = FightLimits.Believe(turn, fight.OpenedAt, new Foe(fight.Monster, request.Details));
        if (won)
            Win(turn, fight, foe, items, answer);

        var light = Sky.At(S2LatLng.FromDegrees(fight.Latitude, fight.Longitude), turn.Now);
        Deeds.Count(turn, new FightFinished(won, InNest: false, [foe], answer.Loot, player.Gear.Sword, SwordInHand(turn), light, items));
        return answer;
    }

    public static SwordType SwordInHand(Turn turn) => turn.Data.Static.Swords.Find(sword => sword.Id == turn.Player.Gear.Sword) is { } sword
        ? (SwordType)sword.SwordType
        : SwordType.Unspecified;

    private static void Win(Turn turn, OpenFight fight, Foe foe, FightItems items, CombatEndResponseBase answer)
    {
        var player = turn.Player;
        var rarity = turn.Data.Monster(fight.Monster)?.Rarity ?? 1;
        var worth = turn.Data.Tables.Fights.ExperienceFor(rarity);
        answer.BaseExp = worth.Slain;
        answer.ComboExp = worth.CriticalHit * Math.Clamp(foe[Counter.CriticalHits], 0, FightLimits.MostFeats);
        answer.PerfectParryExp = worth.PerfectParry * Math.Clamp(foe[Counter.PerfectParries], 0, FightLimits.MostFeats);
        answer.OilExp = IsOiled(turn, foe, items) ? worth.ProperOil : 0;
        answer.TimeExp = FightLimits.IsQuick(foe) ? worth.QuickFight : 0;
        answer.FirstTimeExp = player.Bestiary.Kills.GetValueOrDefault(fight.Monster) == 0 ? worth.FirstTime : 0;
        var total = answer.BaseExp + answer.ComboExp + answer.PerfectParryExp + answer.OilExp + answer.TimeExp + answer.FirstTimeExp;
        answer.BoostedExp = total * ExperienceBoost(turn) / 100;

        var (loot, pack) = Loot(turn, fight.Monster);
        answer.Loot = loot;
        answer.PackType = pack;
        Kill(turn, fight.Monster);
        if (fight.Summoned)
            player.Surroundings.Summonings.ForEach(summoning => summoning.Monsters.Remove(fight.Instance));
        else
            player.Surroundings.Killed[fight.Instance] = fight.Until;
        player.Surroundings.Spawned.Remove(fight.Instance);
        player.Surroundings.DropExpired(turn.Now);
        Levels.Gain(turn, total + answer.BoostedExp);
    }

    /// <summary>The game tells whether it was the right oil; that there was one is known here.</summary>
    public static bool IsOiled(Turn turn, Foe foe, FightItems items) =>
        foe[Counter.UsedProperOil] > 0
        && (items.Oils.Count > 0 || turn.Player.Gear.Modifiers.Exists(modifier => modifier.ItemType == ItemTypeIds.Oils));

    public static int ExperienceBoost(Turn turn) =>
        turn.Data.Boost(turn.Player, Effect.IncreaseExperience, turn.Now)
            + turn.Data.Boost(turn.Player, Effect.IncreaseMonsterDefeatedExperience, turn.Now);

    public static void Kill(Turn turn, int monster)
    {
        var kills = turn.Player.Bestiary.Kills;
        kills[monster] = kills.GetValueOrDefault(monster) + 1;
    }

    /// <summary>Ingredients, one entry a piece, and perhaps a pack. A full bag takes no loot.</summary>
    public static (List<int> Ingredients, int Pack) Loot(Turn turn, int monster)
    {
        var ingredients = new List<int>();
        var pack = 0;
        if (turn.Data.Monster(monster) is not { } kind || !turn.Player.Bag.HasRoom)
            return (ingredients, pack);
        var luck = turn.Data.Boost(turn.Player, Effect.ExtraIngredientChance, turn.Now);
        foreach (var drop in turn.Data.Tables.Fights.LootOf(kind.FamilyId, kind.Rarity))
        {
            var amount = drop.Roll(turn.Random);
            if (amount == 0)
                continue;
            if (drop.ItemTypeId == ItemTypeIds.Pack)
            {
                if (pack != 0)
                    continue;
                (pack, amount) = (drop.ItemId, 1);
            }
            else if (drop.ItemTypeId == ItemTypeIds.Ingredients)
            {
                amount += turn.Random.Next(100) < luck ? 1 : 0;
                ingredients.AddRange(Enumerable.Repeat(drop.ItemId, amount));
            }

            Gifts.Give(turn, drop.ItemTypeId, drop.ItemId, amount);
        }

        return (ingredients, pack);
    }
}
