using MorvaneWorld.Geo;
using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Map;

/// <summary>Herbs, the senses and the summoning of monsters.</summary>
internal static class GatheringRules
{
    /// <summary>More than all the cells that a game has loaded can hold.</summary>
    private const int MostSensedAtOnce = 1000;

    public static void AddTo(MethodTable methods)
    {
        methods.Do<GatherHerbRequest>(Gather);
        methods.Do<UseSensesRequest>(Sense);
        methods.Do<SummonLocalMonstersRequest>(Summon);
        methods.Tell<GetSensedMonstersRequest>((turn, _) => Sensed(turn));
        methods.Tell<GetSummonedMonstersRequest>((turn, _) => Summoned(turn));
        methods.Tell<GetLastSummoningSkillUsageTimeRequest>((turn, _) => LastSkillUse(turn));
    }

    public static GetSensedMonstersResponse Sensed(Turn turn) => new()
    {
        Success = true,
        SensedMonsters = [.. turn.Player.Surroundings.Sensed.Where(monster => monster.Value > turn.Now).Select(monster => monster.Key)],
    };

    public static GetSummonedMonstersResponse Summoned(Turn turn) => new() { LocalMonstersEntities = Running(turn) };

    public static GetLastSummoningSkillUsageTimeResponse LastSkillUse(Turn turn) => new(true, turn.Player.Surroundings.LastSkillUse);

    private static GatherHerbResponse? Gather(Turn turn, GatherHerbRequest request)
    {
        var surroundings = turn.Player.Surroundings;
        if (turn.Resolve(request.InstanceId, PlaceUse.Herb) is not { } id)
            return null;
        if (surroundings.Gathered.GetValueOrDefault(request.InstanceId) is var ready && ready > turn.Now || !turn.Player.Bag.HasRoom)
            return turn.Refuse(new GatherHerbResponse { HerbInstanceId = request.InstanceId, RespawnTime = ready });

        var herb = turn.World.HerbAt(id.Cell, id.Place, turn.Now).Type;
        var loot = new List<int>();
        var more = turn.Data.Boost(turn.Player, Effect.IncreaseIngredientsGathering, turn.Now);
        foreach (var part in turn.Data.Tables.Herbs.Yields.Where(row => row.HerbId == herb))
        {
            var amount = part.Roll(turn.Random);
            amount += turn.Random.Next(100) < more ? amount : 0;
            Gifts.Give(turn, part.ItemTypeId, part.ItemId, amount);
            if (part.ItemTypeId == ItemTypeIds.Ingredients)
                loot.AddRange(Enumerable.Repeat(part.ItemId, amount));
        }

        var rest = turn.Data.Tables.Herbs.Respawn.FirstOrDefault(row => row.HerbId == herb);
        var next = turn.Now + (rest is null ? 3600 : turn.Random.Next(rest.MinSeconds, rest.MaxSeconds + 1));
        surroundings.DropExpired(turn.Now);
        surroundings.Gathered[request.InstanceId] = next;
        Deeds.Count(turn, new HerbGathered(loot));
        return new() { Success = true, Loot = loot, RespawnTime = next, HerbInstanceId = request.InstanceId };
    }

    private static UseSensesResponse? Sense(Turn turn, UseSensesRequest request)
    {
        var surroundings = turn.Player.Surroundings;
        surroundings.DropExpired(turn.Now);
        if (request.SensedMonsters.Count > MostSensedAtOnce || !turn.Player.Bag.TryTake(ItemTypeIds.SensesPotions, request.PotionId))
            return null;
        foreach (var number in request.SensedMonsters)
            if (turn.Sight(number, PlaceUse.Monster) is { } id && turn.World.FindMonster(id) is { } monster)
                surroundings.Sensed[number] = (int)monster.GetRespawnTime();
        turn.Player.Fights.SensesPotion = request.PotionId;
        Deeds.Count(turn, new SensesUsed(request.PotionId));
        return new(true);
    }

    private static List<LocalMonstersEntity> Running(Turn turn) =>
        [.. turn.Player.Surroundings.Summonings.Where(summoning => summoning.End > turn.Now).Select(summoning => summoning.ToWire())];

    /// <summary>A scroll is used up; the skill needs its rest.</summary>
    private static SummonLocalMonstersResponse? Summon(Turn turn, SummonLocalMonstersRequest request)
    {
        var player = turn.Player;
        if (turn.Data.Tables.Spawns.Summonings.FirstOrDefault(row =>
            row.ItemTypeId == request.ItemTypeId && row.ItemId == request.ItemId) is not { } call)
            return null;
        if (request.ItemTypeId == ItemTypeIds.Skill)
        {
            var rest = turn.Data.SkillPower(request.ItemId, Effect.MorvaneAuraInterval);
            if (!player.Progress.Skills.Contains(request.ItemId) || turn.Now < player.Surroundings.LastSkillUse + rest)
                return null;
            player.Surroundings.LastSkillUse = turn.Now;
        }
        else if (!player.Bag.TryTake(ItemTypeIds.SummoningScroll, request.ItemId))
            return null;

        var summoning = new Summoning
        {
            ItemType = request.ItemTypeId,
            ItemId = request.ItemId,
            Start = turn.Now,
            End = turn.Now + call.Duration,
            Longitude = request.Longitude,
            Latitude = request.Latitude,
        };
        for (var left = turn.Random.Next(call.Min, call.Max + 1); left > 0; left--)
        {
            var draw = turn.Random.Next(Math.Max(1, call.Common + call.Rare + call.Legendary));
            var rarity = draw < call.Common ? 1 : draw < call.Common + call.Rare ? 2 : 3;
            summoning.Monsters[turn.Random.NextInt64(1, long.MaxValue)] = turn.World.OfRarity(rarity, turn.Random);
        }

        player.Surroundings.DropExpired(turn.Now);
        player.Surroundings.Summonings.Add(summoning);
        if (turn.Data.Static.SummoningScrollsPlayerModifiers.Find(row => row.SummoningScrollId == request.ItemId) is { } works
            && request.ItemTypeId == ItemTypeIds.SummoningScroll)
            ThingRules.Begin(turn, new(works.PlayerModifierId, summoning.Start, summoning.End, request.ItemTypeId, request.ItemId));
        player.Whereabouts.MoveTo(S2LatLng.FromDegrees(WireDegrees.ToDegrees(request.Latitude), WireDegrees.ToDegrees(request.Longitude)));

        // Only the new one: the game takes the scroll of the first summoning in the answer out of the bag.
        return new() { Result = true, LocalMonstersEntities = [summoning.ToWire()] };
    }
}
