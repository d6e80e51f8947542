using MorvaneWorld.Server.Friends;
using MorvaneWorld.Server.Inventory;
using MorvaneWorld.Server.Map;

namespace MorvaneWorld.Server.Players;

/// <summary>
/// Limits the times of a player who was saved while the clock was ahead, for example because the computer had a wrong date. Otherwise brews,
/// herbs, quest steps and gifts would be blocked until that date. What began before now is never changed: the clock may have been ahead only
/// since then. Times that block nothing also stay: the dates of trophies, and until when a monster is known as killed or revealed, because it
/// exists only at its own time.
/// <para>
/// Or the clock was right then and is behind now. So potions and summoned monsters remember by how many seconds they were moved back, and
/// return to their own time when the clock has reached it again. They never last longer than what was left when the player was last seen.
/// </para>
/// </summary>
internal static class StoredTimes
{
    private const int Day = 86_400;

    public static void Limit(RequestContext context)
    {
        var player = context.Player;
        var now = context.Now;
        LimitMap(context);
        LimitFights(player, context);
        LimitContracts(player, context);
        LimitStory(context);

        player.Character.WalkedUntil = Past(player.Character.WalkedUntil, now);
        player.Bag.SoldOn = PastDay(player.Bag.SoldOn, context);
        LimitEffects(player.Gear, player.Surroundings.Summonings, now);
        foreach (var station in player.Workshop.Stations.Values)
            station.Finish = Math.Min(station.Finish, now + (context.Data.Recipe(station.Recipe)?.CraftingTime ?? 0));
        foreach (var friendship in player.Friends.Friends.Values.Concat(player.Friends.Ended.Values))
            LimitFriendship(friendship, context);
    }

    private static void LimitEffects(Gear gear, List<Summoning> summonings, int now)
    {
        List<ITimedEffect> effects = [.. gear.Modifiers, .. summonings];
        foreach (var effect in effects)
            LimitEffect(effect, Math.Max(effect.Start, gear.LastSeen), now);

        // After the last one has ended, only once.
        if (gear.LastSeen > now || gear.LastSeen < effects.Select(effect => effect.End).DefaultIfEmpty().Max())
            gear.LastSeen = now;
    }

    /// <param name="seen">When the player was last seen while it ran.</param>
    private static void LimitEffect(ITimedEffect effect, int seen, int now)
    {
        if (effect.Start > now)
        {
            // The clock was ahead.
            Move(now - seen);
            effect.MovedBack += seen - now;
        }
        else if (effect.MovedBack > 0 && effect.Start + (long)effect.MovedBack <= now)
        {
            // Its own time has come again.
            Move(Math.Clamp(now - seen, 0, effect.MovedBack));
            effect.MovedBack = 0;
        }

        void Move(int seconds)
        {
            effect.Start += seconds;
            effect.End += effect.End == 0 ? 0 : seconds;
        }
    }

    /// <summary>The time of something that has happened.</summary>
    private static int Past(int time, int now) => Math.Min(time, now);

    /// <summary>The day of something that is allowed once a day. It becomes yesterday, so that it is allowed today.</summary>
    private static int PastDay(int day, RequestContext context) => day > context.Today ? context.Today - 1 : day;

    private static void LimitMap(RequestContext context)
    {
        var surroundings = context.Player.Surroundings;
        var now = context.Now;
        var latestHerb = now + context.Data.Tables.Herbs.Respawn.Max(row => row.MaxSeconds);
        foreach (var (id, time) in surroundings.Gathered)
            surroundings.Gathered[id] = Math.Min(time, latestHerb);
        surroundings.LastSkillUse = Past(surroundings.LastSkillUse, now);
        if (surroundings.PrologueStart > now)
            surroundings.PrologueStart = context.Player.Journal.IsTutorialFinished ? now - GradualArrival.Duration : now;
        foreach (var (id, spawned) in surroundings.Spawned)
            surroundings.Spawned[id] = spawned with { End = Math.Min(spawned.End, now + Day) };
    }

    private static void LimitFights(Player player, RequestContext context)
    {
        var fights = player.Fights;
        if (fights.Current is { } fight)
        {
            fight.OpenedAt = Past(fight.OpenedAt, context.Now);
            fight.Until = Math.Min(fight.Until, context.Now + World.MaxStay);
        }

        fights.PreparedAt = Past(fights.PreparedAt, context.Now);
        fights.NestOpenedAt = Past(fights.NestOpenedAt, context.Now);
        fights.NestDay = PastDay(fights.NestDay, context);
        fights.NestsWonOn = PastDay(fights.NestsWonOn, context);
        fights.SensesPotionOn = PastDay(fights.SensesPotionOn, context);
        foreach (var record in fights.Nests.Values)
            record.Day = PastDay(record.Day, context);
    }

    private static void LimitContracts(Player player, RequestContext context)
    {
        var book = player.Contracts;
        book.Day = PastDay(book.Day, context);
        book.LastStamp = PastDay(book.LastStamp, context);
        book.Stamps = book.Stamps.ConvertAll(day => PastDay(day, context));
        foreach (var open in book.Contracts.Concat(book.Trophies))
            LimitKills(open.Progress, context.Now);
    }

    /// <summary>Contracts to kill monsters store the time of each kill. The time between them counts, so those ahead are moved together.</summary>
    private static void LimitKills(int[] progress, int now)
    {
        // Other counters are never as large as a time.
        var ahead = progress.DefaultIfEmpty().Max() - now;
        for (var i = 0; i < progress.Length; i++)
            progress[i] -= progress[i] > now ? ahead : 0;
    }

    private static void LimitStory(RequestContext context)
    {
        var journal = context.Player.Journal;
        journal.Points = journal.Points.ConvertAll(point => point with
        {
            StartsAt = Math.Min(point.StartsAt, context.Now + context.Data.Tables.Quests.StepOf(point.Node).DelaySeconds),
            PlacedAt = Past(point.PlacedAt, context.Now),
        });
    }

    private static void LimitFriendship(Friendship friendship, RequestContext context)
    {
        friendship.Since = Past(friendship.Since, context.Now);
        friendship.SentAt = Past(friendship.SentAt, context.Now);
        friendship.SentOn = PastDay(friendship.SentOn, context);
        friendship.ReceivedOn = PastDay(friendship.ReceivedOn, context);
    }
}

/// <summary>A modifier or summoned monsters, with the Unix seconds between which they last.</summary>
internal interface ITimedEffect
{
    int Start { get; set; }

    /// <summary>0 for a permanent modifier.</summary>
    int End { get; set; }

    /// <summary>By how many seconds <see cref="StoredTimes"/> has moved both back.</summary>
    int MovedBack { get; set; }
}
