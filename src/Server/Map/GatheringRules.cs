/*
 * Handles gathering herbs, revealing monsters with a potion, and summoning monsters at a position.
 * AddTo registers the handlers. The commands check the request and its cost first, then record the
 * outcome with an end time in the player's Surroundings. The read methods compare those end times
 * with the current time, because ended entries stay stored. A null result means that the request
 * did not pass the checks.
 */
using MorvaneWorld.Geo;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Contracts;
using MorvaneWorld.Server.Inventory;

namespace MorvaneWorld.Server.Map;

/// <summary>Requests about herbs, senses potions and summoned monsters.</summary>
internal static class GatheringRules
{
    /// <summary>A limit above what all loaded cells of a client can contain.</summary>
    private const int MaxSensedAtOnce = 1000;

    /// <summary>
    /// The three commands change the player's state, while the three queries only read it.
    /// </summary>
    public static void AddTo(MethodTable methods)
    {
        methods.Command<GatherHerbRequest>(Gather);
        methods.Command<UseSensesRequest>(Sense);
        methods.Command<SummonLocalMonstersRequest>(Summon);
        methods.Query<GetSensedMonstersRequest>((context, _) => Sensed(context));
        methods.Query<GetSummonedMonstersRequest>((context, _) => Summoned(context));
        methods.Query<GetLastSummoningSkillUsageTimeRequest>((context, _) => LastSkillUse(context));
    }

    /// <summary>
    /// An entry that ends exactly now no longer counts. The end time is the one that Sense copied
    /// from the monster.
    /// </summary>
    public static GetSensedMonstersResponse Sensed(RequestContext context) => new()
    {
        Success = true,
        SensedMonsters = [.. context.Player.Surroundings.Sensed.Where(monster => monster.Value > context.Now).Select(monster => monster.Key)],
    };

    public static GetSummonedMonstersResponse Summoned(RequestContext context) => new() { LocalMonstersEntities = Running(context) };

    /// <summary>
    /// The time is 0 until the first use, which lets the first use pass the cooldown check in
    /// Summon.
    /// </summary>
    public static GetLastSummoningSkillUsageTimeResponse LastSkillUse(RequestContext context) => new(true, context.Player.Surroundings.LastSkillUse);

    private static GatherHerbResponse? Gather(RequestContext context, GatherHerbRequest request)
    {
        var surroundings = context.Player.Surroundings;
        // An id with a detail other than 0 names a private herb, which only the player who owns it
        // can gather.
        if (context.Resolve(request.InstanceId, PlaceUse.Herb) is not { } id || !FirstSight.HasHerb(context, id))
            return null;
        // Unlike the null above, this refusal carries a response, so the client learns when the
        // herb regrows. The time is 0 if the player has no record of gathering it, as when only
        // the full bag prevents it.
        if (surroundings.Gathered.GetValueOrDefault(request.InstanceId) is var ready && ready > context.Now || !context.Player.Bag.HasRoom)
            return context.Refuse(new GatherHerbResponse { HerbInstanceId = request.InstanceId, RespawnTime = ready });

        // The instance id holds no herb type, so the type is computed again from cell and place.
        var herb = context.World.HerbAt(id.Cell, id.Place, context.Now).Type;
        var loot = new List<int>();
        var more = context.Data.Boost(context.Player, Effect.IncreaseIngredientsGathering, context.Now);
        foreach (var part in context.Data.Tables.Herbs.Yields.Where(row => row.HerbId == herb))
        {
            var amount = part.Roll(context.Random);
            // The boost is a percentage chance to double this part. With a boost of 25, draws from
            // 0 to 24 turn an amount of 3 into 6, and draws from 25 to 99 leave it at 3. Each part
            // draws for itself.
            amount += context.Random.Next(100) < more ? amount : 0;
            ItemGrants.Give(context, part.ItemTypeId, part.ItemId, amount);
            // Other item types are granted too, but only ingredients are listed, once per piece:
            // two of item 7 become 7, 7. The contract event below gets the same list.
            if (part.ItemTypeId == ItemTypeIds.Ingredients)
                loot.AddRange(Enumerable.Repeat(part.ItemId, amount));
        }

        var rest = context.Data.Tables.Herbs.Respawn.FirstOrDefault(row => row.HerbId == herb);
        // The upper bound of Next is exclusive, so adding 1 makes MaxSeconds itself possible.
        // Herbs without a row regrow after an hour.
        var next = context.Now + (rest is null ? 3600 : context.Random.Next(rest.MinSeconds, rest.MaxSeconds + 1));
        // Stored for this player only, so the same herb stays available to others. MapRules reads
        // the entry back as the herb's spawn time.
        surroundings.Gathered.AddNewest(request.InstanceId, next, Surroundings.MaxOfKind);
        ContractEvents.Count(context, new HerbGathered(loot));
        return new() { Success = true, Loot = loot, RespawnTime = next, HerbInstanceId = request.InstanceId };
    }

    private static UseSensesResponse? Sense(RequestContext context, UseSensesRequest request)
    {
        var surroundings = context.Player.Surroundings;
        // The potion is taken in the last condition, so a request with a bad count does not cost
        // one.
        if (request.SensedMonsters.Count is 0 or > MaxSensedAtOnce || !context.Player.Bag.TryTake(ItemTypeIds.SensesPotions, request.PotionId))
            return null;
        // Ids that do not resolve to a visible, present monster are skipped one by one. The effect
        // ends when the monster expires, so a later monster at the same place has to be revealed
        // again.
        foreach (var number in request.SensedMonsters)
            if (context.ResolveVisible(number, PlaceUse.Monster) is { } id && context.World.FindMonster(id, context.Now) is { } monster
                && monster.SpawnTime <= context.Now && monster.GetRespawnTime() > context.Now)
                surroundings.Sensed.AddNewest(number, (int)monster.GetRespawnTime(), Surroundings.MaxOfKind);
        context.Player.Fights.SensesPotion = request.PotionId;
        context.Player.Fights.SensesPotionOn = context.Today;
        ContractEvents.Count(context, new SensesUsed(request.PotionId));
        return new(true);
    }

    private static List<LocalMonstersEntity> Running(RequestContext context) =>
        [.. context.Player.Surroundings.Summonings.Where(summoning => summoning.End > context.Now).Select(summoning => summoning.ToWire())];

    /// <summary>Summoning costs a scroll, or starts the skill's cooldown.</summary>
    private static SummonLocalMonstersResponse? Summon(RequestContext context, SummonLocalMonstersRequest request)
    {
        var player = context.Player;
        // The row gives the duration, the range for the number of monsters and the rarity weights.
        // It is looked up before anything is paid.
        if (context.Data.Tables.Spawns.Summonings.FirstOrDefault(row =>
            row.ItemTypeId == request.ItemTypeId && row.ItemId == request.ItemId) is not { } call)
            return null;
        if (request.ItemTypeId == ItemTypeIds.Skill)
        {
            var rest = context.Data.SkillPower(request.ItemId, Effect.MorvaneAuraInterval);
            // With a last use at 1000 and an interval of 600, the skill works again from 1600 on.
            if (!player.Progress.Skills.Contains(request.ItemId) || context.Now < player.Surroundings.LastSkillUse + rest)
                return null;
            player.Surroundings.LastSkillUse = context.Now;
        }
        else if (!player.Bag.TryTake(ItemTypeIds.SummoningScroll, request.ItemId))
            return null;

        var summoning = new Summoning
        {
            ItemType = request.ItemTypeId,
            ItemId = request.ItemId,
            Start = context.Now,
            End = context.Now + call.Duration,
            Longitude = request.Longitude,
            Latitude = request.Latitude,
        };
        // Both limits are included: a Min of 2 and a Max of 4 give two, three or four monsters.
        for (var left = context.Random.Next(call.Min, call.Max + 1); left > 0; left--)
        {
            var draw = context.Random.Next(Math.Max(1, call.Common + call.Rare + call.Legendary));
            // The weights lie end to end. With 70, 25 and 5, draws from 0 to 69 give rarity 1, 70
            // to 94 give 2, and 95 to 99 give 3. If all weights are 0, the draw is 0 and the
            // rarity is 3.
            var rarity = draw < call.Common ? 1 : draw < call.Common + call.Rare ? 2 : 3;
            // These ids are random and encode no place or time, so the monsters exist only through
            // this entry in the stored summoning.
            summoning.Monsters[context.Random.NextInt64(1, long.MaxValue)] = context.World.OfRarity(rarity, (ulong)context.Random.NextInt64());
        }

        player.Surroundings.Summonings.AddNewest(summoning, Surroundings.MaxSummonings);
        // Some scrolls also start a player modifier, which lasts exactly as long as the summoning.
        // The item type is checked because a skill could share its id with a scroll.
        if (context.Data.Static.SummoningScrollsPlayerModifiers.Find(row => row.SummoningScrollId == request.ItemId) is { } works
            && request.ItemTypeId == ItemTypeIds.SummoningScroll
            && context.Data.Static.SummoningScrolls.Exists(row => row.Id == request.ItemId && row.Duration > 0))
            player.Gear.Begin(new(works.PlayerModifierId, summoning.Start, summoning.End, request.ItemTypeId, request.ItemId));
        // The summoning keeps the protocol's unit, but the map calculations need degrees.
        var position = S2LatLng.FromDegrees(WireDegrees.ToDegrees(request.Latitude), WireDegrees.ToDegrees(request.Longitude));
        player.Whereabouts.MoveTo(position);
        // The game uses the scroll of the prologue as soon as the prologue has ended.
        if (player.Surroundings is { PrologueStart: > 0, FirstHerb: null } && player.Journal.IsTutorialFinished && position.IsValid)
            FirstSight.Prepare(context, position);

        // Contains only the new summoning, because the client removes the scroll of the first one in the response from the bag.
        return new() { Result = true, LocalMonstersEntities = [summoning.ToWire()] };
    }
}
