/*
 * Runs the daily nest fights: a player looks at a nest, reports the result of the fight and may
 * refill the cleared nest with a lure. For a player of sufficient level, Encounter and Lure call
 * Open, which notes the nest, the time and the day in the player's Fights. End accepts a result
 * only for that noted nest and judges it by that time and day. Monsters and gold are worked out
 * anew from the nest, the day, the lures and the player's rank, so a NestRecord is stored only
 * after a win or a lure.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Profile;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Server.Fight;

/// <summary>Nests with two guardians and a boss. Only the first wins of a day pay gold. One lure a day refills a cleared nest.</summary>
internal static class Nests
{
    /// <summary>More than anybody clears in a day.</summary>
    private const int MaxRecords = 100;

    public static void AddTo(MethodTable methods)
    {
        methods.Command<EncounterNestRequest>(Encounter);
        methods.Command<UseLureRequest>(Lure);
        methods.Command<EndNestCombatRequest>(End);
    }

    /// <summary>A nest as the map shows it.</summary>
    public static Nest At(RequestContext context, S2CellId cell, int place)
    {
        var id = new InstanceId(PlaceUse.Nest, cell, place, 0);
        var record = RecordOf(context, id.ToNumber(), context.Today);
        // The boss is the last monster in the list. End relies on the same order when it pairs the
        // reported details with the monsters.
        return new()
        {
            InstanceId = id.ToNumber(),
            BossType = context.World.NestMonsters(id, context.Today, record.Lures, Guests(context))[^1],
            NestState = record.State,
        };
    }

    /// <summary>Whether the player's level allows nests.</summary>
    public static bool IsAllowed(RequestContext context) => context.Player.Progress.Level >= context.Data.NestMinLevel;

    /// <summary>
    /// Null if the id does not resolve to a nest or has a Detail other than 0. Records are kept by
    /// the whole number, so a second number for the same place would otherwise get a record of its
    /// own.
    /// </summary>
    private static InstanceId? Find(RequestContext context, long instance) =>
        context.Resolve(instance, PlaceUse.Nest) is { Detail: 0 } nest ? nest : null;

    /// <summary>Players below the minimum level see the content of a nest, but cannot fight there.</summary>
    private static EncounterNestResponse? Encounter(RequestContext context, EncounterNestRequest request)
    {
        if (Find(context, request.Param) is not { } nest)
            return null;
        var answer = Fill(context, nest, new EncounterNestResponse());
        if (IsAllowed(context))
            Open(context, request.Param);
        else
            answer.State = NestState.NotAllowed;
        return answer;
    }

    /// <summary>
    /// Replaces the nest noted before, whose fight can then no longer be ended. Opening the same
    /// nest again restarts its time.
    /// </summary>
    private static void Open(RequestContext context, long instance)
    {
        var fights = context.Player.Fights;
        fights.OpenNest = instance;
        fights.NestOpenedAt = context.Now;
        fights.NestDay = context.Today;
    }

    /// <summary>
    /// A record of another day counts as absent, so nothing has to be reset at midnight. The new
    /// record is not in the player's list: a caller that changes it must store it with AddNewest,
    /// or the change is lost.
    /// </summary>
    private static NestRecord RecordOf(RequestContext context, long instance, int day) =>
        context.Player.Fights.Nests.GetValueOrDefault(instance) is { } record && record.Day == day ? record : new() { Day = day };

    /// <summary>
    /// Picks the row for the rank of the player's level, or the first row if that rank has none.
    /// The table must therefore have at least one row.
    /// </summary>
    private static NestGuests Guests(RequestContext context)
    {
        var rank = context.Data.RankAt(context.Player.Progress.Level);
        var nests = context.Data.Tables.Spawns.Nests;
        return nests.FirstOrDefault(row => row.PlayerRank == rank) ?? nests[0];
    }

    /// <summary>
    /// The dice are seeded with the nest, the day and the lures, so the bounty announced by Fill is
    /// the one that Reward pays, while a lure gives a new roll. The + 1 lets GoldMax itself come
    /// up. The boost is a percentage, rounded down: a bounty of 33 with a boost of 50 gives 33 *
    /// 150 / 100 = 49.
    /// </summary>
    private static int Gold(RequestContext context, InstanceId nest, NestRecord record, NestGuests guests)
    {
        var dice = new Dice((ulong)nest.ToNumber() ^ (ulong)record.Day << 20 ^ (uint)record.Lures);
        var bounty = guests.GoldMin + dice.Below(guests.GoldMax - guests.GoldMin + 1);
        return bounty * (100 + context.Data.Boost(context.Player, Effect.IncreaseGoldGathering, context.Now)) / 100;
    }

    /// <summary>
    /// The stored number belongs to one day only. For any other day the answer is 0, which starts
    /// the daily limit afresh.
    /// </summary>
    private static int WonOn(RequestContext context, int day) => context.Player.Fights.NestsWonOn == day ? context.Player.Fights.NestsWon : 0;

    private static T Fill<T>(RequestContext context, InstanceId nest, T answer) where T : NestStateResponse
    {
        var record = RecordOf(context, nest.ToNumber(), context.Today);
        var guests = Guests(context);
        answer.Result = true;
        answer.NestInstanceId = nest.ToNumber();
        answer.WonNestCombats = WonOn(context, context.Today);
        answer.DailyNestLimit = context.Data.NestDailyLimit;
        answer.Monsters = context.World.NestMonsters(nest, context.Today, record.Lures, guests);
        answer.State = record.State;
        // Announced without regard to the daily limit, which only Reward applies.
        answer.Gold = Gold(context, nest, record, guests);
        answer.Exp = guests.Experience;
        answer.Iteration = record.Lures;
        return answer;
    }

    private static UseLureResponse? Lure(RequestContext context, UseLureRequest request)
    {
        if (!IsAllowed(context) || Find(context, request.InstanceId) is not { } nest)
            return null;
        var record = RecordOf(context, request.InstanceId, context.Today);
        // The lure is taken last, when nothing else can refuse the request. DefaultClear means
        // cleared with no lure yet, so a second lure on the same day fails here.
        if (record.State != NestState.DefaultClear || !context.Player.Bag.TryTake(ItemTypeIds.Lures, request.LureId))
            return null;
        record.Lures++;
        record.Cleared = false;
        Open(context, request.InstanceId);
        context.Player.Fights.Nests.AddNewest(request.InstanceId, record, MaxRecords);
        return Fill(context, nest, new UseLureResponse());
    }

    private static EndNestCombatResponse? End(RequestContext context, EndNestCombatRequest request)
    {
        // Open is called here only after Find and IsAllowed have passed, so a match with OpenNest
        // stands for both checks.
        if (context.Player.Fights.OpenNest != request.InstanceId || context.Identify(request.InstanceId, PlaceUse.Nest) is not { } nest)
            return null;
        var player = context.Player;
        // The day of opening, not today: a nest opened at 23:58 and won at 00:03 keeps its
        // monsters, record and gold, and counts towards the old day's limit.
        var day = player.Fights.NestDay;
        var record = RecordOf(context, request.InstanceId, day);
        var guests = Guests(context);
        var monsters = context.World.NestMonsters(nest, day, record.Lures, guests);
        List<Foe> foes =
        [
            .. new[] { request.DetailsFirst, request.DetailsSecond, request.DetailsBoss }
                .Select((details, i) => FightLimits.LimitToPlausible(context, player.Fights.NestOpenedAt, new Foe(monsters[i], details)))
                .Where(foe => foe.Counters.Count > 0),
        ];
        // A bomb that has already left the bag still counts if it is among those thrown since the
        // last preparation.
        var hadBomb = player.Bag.Count(ItemTypeIds.Bombs, request.BombId) > 0 || player.Fights.Thrown.Contains(request.BombId);
        var items = FightRules.Items(context, hadBomb ? [request.BombId] : []);
        // Foes without counters were dropped above, so a win needs a result for each monster. A
        // cleared record turns a repeated report into a fight without reward.
        var won = request.Win && foes.Count == monsters.Count && !record.Cleared;
        if (won && !FightLimits.CanBeWon(context, player.Fights.NestOpenedAt, foes.Count))
            return null;

        // Fought monsters enter the bestiary with zero kills, even after a loss. Reward counts the
        // kills, once the first-time bonus has been worked out.
        foes.ForEach(foe => player.Bestiary.Add(foe.Monster, kills: 0));
        var answer = won ? Reward(context, new(nest, record, guests, foes, items)) : new();
        var place = context.World.Find(nest)!.Position;
        ContractEvents.Count(context,
            new FightFinished(won, foes, answer.Loot, player.Gear.Sword, FightRules.SwordInHand(context),
                Sky.At(place, context.Now), items));
        // Only a win that paid gold counts as a cleared nest for contracts. A loss or a win beyond
        // the daily limit leaves RewardValue at 0.
        if (answer.RewardValue > 0)
            ContractEvents.Count(context, new NestCleared());
        return answer;
    }

    private static EndNestCombatResponse Reward(RequestContext context, WonNest won)
    {
        var player = context.Player;
        // Must come before the kills are added below, because the first-time bonus looks for
        // monsters with no kills.
        var answer = CountExperience(context, won, out var experience);
        answer.Success = true;
        answer.Loot = [.. won.Foes.SelectMany(foe => FightRules.Loot(context, foe.Monster).Ingredients)];
        var wonBefore = WonOn(context, won.Record.Day);
        // With a limit of 3, the third win of the day has wonBefore 2 and pays; the fourth has 3
        // and gets 0. Loot and experience are given either way.
        answer.RewardValue = wonBefore < context.Data.NestDailyLimit ? Gold(context, won.Nest, won.Record, won.Guests) : 0;

        player.Wallet.Add(CurrencyType.SoftCurrency, answer.RewardValue);
        won.Foes.ForEach(foe => player.Bestiary.Add(foe.Monster, kills: 1));
        player.Fights.NestsWon = wonBefore + 1;
        player.Fights.NestsWonOn = won.Record.Day;
        won.Record.Cleared = true;
        player.Fights.Nests.AddNewest(won.Nest.ToNumber(), won.Record, MaxRecords);
        Levels.Gain(context, experience);
        return answer;
    }

    /// <summary>
    /// Fills in the parts of the experience one by one and returns their sum with the boost in
    /// total. Two foes of the same new kind earn the first-time bonus once, but the other parts for
    /// each foe.
    /// </summary>
    private static EndNestCombatResponse CountExperience(RequestContext context, WonNest won, out int total)
    {
        var answer = new EndNestCombatResponse
        {
            EntireRarityMonsterExp = Sum((_, worth) => worth.Slain),
            EntireFirstTimeSlayedMonstersExp = won.Foes.Select(foe => foe.Monster).Distinct()
                .Where(monster => context.Player.Bestiary.Kills.GetValueOrDefault(monster) == 0).Sum(monster => WorthOf(monster).FirstTime),
            PerfectAttacksExp = Sum((foe, worth) => worth.CriticalHit * Math.Clamp(foe[Counter.PerfectAttacks], 0, FightLimits.MaxFeats)),
            PerfectParriesExp = Sum((foe, worth) => worth.PerfectParry * FightLimits.PerfectParries(foe)),
            ProperOilUsageExp = Sum((foe, worth) => FightRules.IsOiled(context, foe, won.Items, context.Player.Fights.NestOpenedAt) ? worth.ProperOil : 0),
            DurationExp = Sum((foe, worth) => FightLimits.IsQuick(foe) ? worth.QuickFight : 0),
            NestClearingExp = won.Guests.Experience,
        };
        total = answer.EntireRarityMonsterExp + answer.EntireFirstTimeSlayedMonstersExp + answer.PerfectAttacksExp
            + answer.PerfectParriesExp + answer.ProperOilUsageExp + answer.DurationExp + answer.NestClearingExp;
        // The boost applies to the sum of all parts, rounded down: 250 with a boost of 50 gives
        // 125 extra and a total of 375.
        answer.BoostedExp = total * FightRules.ExperienceBoost(context) / 100;
        total += answer.BoostedExp;
        return answer;

        int Sum(Func<Foe, FightExperience, int> part) => won.Foes.Sum(foe => part(foe, WorthOf(foe.Monster)));

        // A monster missing from the data is valued as rarity 1.
        FightExperience WorthOf(int monster) => context.Data.Tables.Fights.ExperienceFor(context.Data.Monster(monster)?.Rarity ?? 1);
    }

    private sealed record WonNest(InstanceId Nest, NestRecord Record, NestGuests Guests, List<Foe> Foes, FightItems Items);
}
