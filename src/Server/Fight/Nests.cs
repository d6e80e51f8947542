using MorvaneWorld.Geo;
using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Profile;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Server.Fight;

/// <summary>Nests: two guardians and a boss. Only the first few wins of a day pay a bounty. One lure a day refills a cleared nest.</summary>
internal static class Nests
{
    public static void AddTo(MethodTable methods)
    {
        methods.Do<EncounterNestRequest>(Encounter);
        methods.Do<UseLureRequest>(Lure);
        methods.Do<EndNestCombatRequest>(End);
    }

    /// <summary>A nest as the map shows it.</summary>
    public static Nest At(Turn turn, S2CellId cell, int place)
    {
        var id = new InstanceId(PlaceUse.Nest, cell, place, 0);
        var record = RecordOf(turn, id.ToNumber());
        return new()
        {
            InstanceId = id.ToNumber(),
            BossType = turn.World.NestMonsters(id, turn.Today, record.Lures, Guests(turn))[^1],
            NestState = record.State,
        };
    }

    private static bool IsAllowed(Turn turn) => turn.Player.Progress.Level >= turn.Data.Config("nestPlayerMinimalLevel", 10);

    private static InstanceId? Find(Turn turn, long instance) =>
        turn.Resolve(instance, PlaceUse.Nest) is { Detail: 0 } nest ? nest : null;

    /// <summary>Beginners may look into a nest, but it does not open for them.</summary>
    private static EncounterNestResponse? Encounter(Turn turn, EncounterNestRequest request)
    {
        if (Find(turn, request.Param) is not { } nest)
            return null;
        var answer = Fill(turn, nest, new EncounterNestResponse());
        if (IsAllowed(turn))
            (turn.Player.Fights.OpenNest, turn.Player.Fights.NestOpenedAt) = (request.Param, turn.Now);
        else
            answer.State = NestState.NotAllowed;
        return answer;
    }

    private static NestRecord RecordOf(Turn turn, long instance) =>
        turn.Player.Fights.Nests.GetValueOrDefault(instance) is { } record && record.Day == turn.Today ? record : new() { Day = turn.Today };

    private static void Keep(Turn turn, long instance, NestRecord record)
    {
        var nests = turn.Player.Fights.Nests;
        foreach (var (old, other) in nests)
            if (other.Day != turn.Today)
                nests.Remove(old);
        nests[instance] = record;
    }

    private static NestGuests Guests(Turn turn)
    {
        var rank = turn.Data.RankAt(turn.Player.Progress.Level);
        var nests = turn.Data.Tables.Spawns.Nests;
        return nests.FirstOrDefault(row => row.PlayerRank == rank) ?? nests[0];
    }

    private static int Gold(Turn turn, InstanceId nest, NestRecord record, NestGuests guests)
    {
        var dice = new Dice((ulong)nest.ToNumber() ^ (ulong)turn.Today << 20 ^ (uint)record.Lures);
        return guests.GoldMin + dice.Below(guests.GoldMax - guests.GoldMin + 1);
    }

    private static int WonToday(Turn turn) => turn.Player.Fights.NestsWonOn == turn.Today ? turn.Player.Fights.NestsWon : 0;

    private static int DailyLimit(Turn turn) => turn.Data.Config("nestDailyLimit", 3);

    private static T Fill<T>(Turn turn, InstanceId nest, T answer) where T : NestStateResponse
    {
        var record = RecordOf(turn, nest.ToNumber());
        var guests = Guests(turn);
        answer.Result = true;
        answer.NestInstanceId = nest.ToNumber();
        answer.WonNestCombats = WonToday(turn);
        answer.DailyNestLimit = DailyLimit(turn);
        answer.Monsters = turn.World.NestMonsters(nest, turn.Today, record.Lures, guests);
        answer.State = record.State;
        answer.Gold = Gold(turn, nest, record, guests);
        answer.Exp = guests.Experience;
        answer.Iteration = record.Lures;
        return answer;
    }

    private static UseLureResponse? Lure(Turn turn, UseLureRequest request)
    {
        if (!IsAllowed(turn) || Find(turn, request.InstanceId) is not { } nest)
            return null;
        var record = RecordOf(turn, request.InstanceId);
        if (record.State != NestState.DefaultClear || !turn.Player.Bag.TryTake(ItemTypeIds.Lures, request.LureId))
            return null;
        record.Lures++;
        record.Cleared = false;
        turn.Player.Fights.NestOpenedAt = turn.Now;
        Keep(turn, request.InstanceId, record);
        return Fill(turn, nest, new UseLureResponse());
    }

    private static EndNestCombatResponse? End(Turn turn, EndNestCombatRequest request)
    {
        if (turn.Player.Fights.OpenNest != request.InstanceId || turn.Identify(request.InstanceId, PlaceUse.Nest) is not { } nest)
            return null;
        var player = turn.Player;
        var record = RecordOf(turn, request.InstanceId);
        var guests = Guests(turn);
        var monsters = turn.World.NestMonsters(nest, turn.Today, record.Lures, guests);
        List<Foe> foes =
        [
            .. new[] { request.DetailsFirst, request.DetailsSecond, request.DetailsBoss }
                .Select((details, i) => FightLimits.Believe(turn, player.Fights.NestOpenedAt, new Foe(monsters[i], details)))
                .Where(foe => foe.Counters.Count > 0),
        ];
        var hadBomb = player.Bag.Count(ItemTypeIds.Bombs, request.BombId) > 0 || player.Fights.Thrown.Contains(request.BombId);
        var items = FightRules.Items(turn, hadBomb ? [request.BombId] : []);
        var won = request.Win && foes.Count == monsters.Count && !record.Cleared;
        if (won && !FightLimits.CanBeWon(turn, player.Fights.NestOpenedAt, foes.Count))
            return null;

        var answer = new EndNestCombatResponse();
        if (won)
            Win();

        var place = turn.World.Find(nest)!.Position;
        Deeds.Count(turn,
            new FightFinished(won, InNest: true, foes, answer.Loot, player.Gear.Sword, FightRules.SwordInHand(turn),
                Sky.At(place, turn.Now), items));
        if (answer.RewardValue > 0)
            Deeds.Count(turn, new NestCleared());
        return answer;

        void Win()
        {
            answer.Success = true;
            answer.Loot = [.. foes.SelectMany(foe => FightRules.Loot(turn, foe.Monster).Ingredients)];
            answer.EntireRarityMonsterExp = Sum((_, one) => one.Slain);
            answer.EntireFirstTimeSlayedMonstersExp = foes.Select(foe => foe.Monster).Distinct()
                .Where(monster => !player.Bestiary.Kills.ContainsKey(monster)).Sum(monster => Worth(monster).FirstTime);
            answer.PerfectAttacksExp = Sum((foe, one) => one.CriticalHit * Math.Clamp(foe[Counter.PerfectAttacks], 0, FightLimits.MostFeats));
            answer.PerfectParriesExp = Sum((foe, one) => one.PerfectParry * Math.Clamp(foe[Counter.PerfectParries], 0, FightLimits.MostFeats));
            answer.ProperOilUsageExp = Sum((foe, one) => FightRules.IsOiled(turn, foe, items) ? one.ProperOil : 0);
            answer.DurationExp = Sum((foe, one) => FightLimits.IsQuick(foe) ? one.QuickFight : 0);
            answer.NestClearingExp = guests.Experience;
            var total = answer.EntireRarityMonsterExp + answer.EntireFirstTimeSlayedMonstersExp + answer.PerfectAttacksExp
                + answer.PerfectParriesExp + answer.ProperOilUsageExp + answer.DurationExp + answer.NestClearingExp;
            answer.BoostedExp = total * FightRules.ExperienceBoost(turn) / 100;
            var bounty = WonToday(turn) < DailyLimit(turn) ? Gold(turn, nest, record, guests) : 0;
            answer.RewardValue = bounty * (100 + turn.Data.Boost(player, Effect.IncreaseGoldGathering, turn.Now)) / 100;

            player.Wallet.Add(CurrencyType.SoftCurrency, answer.RewardValue);
            foes.ForEach(foe => FightRules.Kill(turn, foe.Monster));
            player.Fights.NestsWon = WonToday(turn) + 1;
            player.Fights.NestsWonOn = turn.Today;
            record.Cleared = true;
            Keep(turn, request.InstanceId, record);
            Levels.Gain(turn, total + answer.BoostedExp);
        }

        int Sum(Func<Foe, FightExperience, int> part) => foes.Sum(foe => part(foe, Worth(foe.Monster)));

        FightExperience Worth(int monster) => turn.Data.Tables.Fights.ExperienceFor(turn.Data.Monster(monster)?.Rarity ?? 1);
    }
}
