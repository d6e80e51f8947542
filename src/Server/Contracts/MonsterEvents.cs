using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Inventory;
using MorvaneWorld.Server.Map;
using MorvaneWorld.Server.Profile;

namespace MorvaneWorld.Server.Contracts;

/// <summary>The current monster event: a set of contracts, and a final reward when all are claimed.</summary>
internal static class MonsterEvents
{
    private const int NoEvent = 0;

    /// <summary>So many wrong dates in a row take nothing away.</summary>
    private const int MaxEnded = 3;

    public static void AddTo(MethodTable methods)
    {
        methods.Query<GetMonsterEventProgressRequest>((context, _) => Show(context));
        methods.Command<SynchronizeEventsRequest>((context, _) =>
        {
            Renew(context);
            return new SynchronizeEventsResponse(true);
        });
        methods.Command<ClaimMonsterEventRequest>((context, _) => Claim(context));
    }

    /// <summary>Sets an event that has ended aside and begins the current one, or continues it if only a wrong date had ended it.</summary>
    public static void Renew(RequestContext context)
    {
        var book = context.Player.Contracts;
        var running = context.Data.Contracts.MonsterEventAt(context.Now)?.Id ?? NoEvent;
        if (book.Event == running)
            return;
        SaveUnclaimedRewards(context);
        var next = book.EndedEvents.Find(ended => ended.Id == running) ?? new(running, Tasks(context, running), [], IsRewarded: false);
        book.EndedEvents.Remove(next);
        if (book.Event != NoEvent)
            book.EndedEvents.AddNewest(new(book.Event, book.EventContracts, book.EventClaimed, book.EventRewarded), MaxEnded);
        book.Event = running;
        book.EventContracts = next.Contracts;
        book.EventClaimed = next.Claimed;
        book.EventRewarded = next.IsRewarded;
    }

    public static GetMonsterEventProgressResponse Show(RequestContext context)
    {
        var book = context.Player.Contracts;
        return context.Data.Contracts.MonsterEventAt(context.Now)?.Id != book.Event
            ? new() { Success = true, EventId = NoEvent }
            : new()
            {
                Success = true,
                EventId = book.Event,
                QuestsInProgress = [.. Remaining(context).Select(open => new DailyContract(open.Id, open.Progress))],
                CompletedQuests = book.EventClaimed,
                IsEventClaimed = book.EventRewarded,
            };
    }

    private static List<OpenContract> Tasks(RequestContext context, int monsterEvent) => monsterEvent == NoEvent
        ? []
        : [.. context.Data.Contracts.OfEvent(monsterEvent, goal => CanBeDone(context, goal)).Select(OpenContract.Begin)];

    /// <summary>Whether the player can still reach the goal. Levels, skills and quests are finite, and polar summers have no night.</summary>
    /// <param name="counted">The progress so far.</param>
    private static bool CanBeDone(RequestContext context, Goal goal, int counted = 0, bool ifUnknown = false) => goal.Kind switch
    {
        GoalKind.LevelUp => context.Player.Progress.Level < goal.Target,
        GoalKind.SkillAcquiring => (goal.List.Length > 0 ? goal.List : context.Data.Static.Skills.Select(skill => skill.Id))
            .Except(context.Player.Progress.Skills).Count() >= goal.Target - counted,
        GoalKind.QuestCompleting => goal.List.Except(context.Player.Journal.Finished).Count() >= goal.Target - counted,
        _ => Sky.HasTimeFor(context, goal, ifUnknown),
    };

    /// <summary>
    /// The contracts that are not claimed yet. Those that cannot be completed any more are left out, or they would block the final reward:
    /// where there is no night any more, until the player goes where there is one, and if a wrong date had begun the event too early, so that
    /// the last quests did not count.
    /// </summary>
    private static List<OpenContract> Remaining(RequestContext context) => context.Player.Contracts.EventContracts.FindAll(open =>
        context.Data.Contracts.Find(open.Id) is not { } contract
        || open.IsComplete(contract.Goal, context.Player.Progress.Level)
        || CanBeDone(context, contract.Goal, open.Progress.FirstOrDefault(), ifUnknown: true));

    /// <summary>
    /// Rewards of an event that ended before the player claimed them are granted when the game next asks for what it is owed: those of
    /// completed contracts, and the final one.
    /// </summary>
    private static void SaveUnclaimedRewards(RequestContext context)
    {
        var book = context.Player.Contracts;
        var level = context.Player.Progress.Level;
        foreach (var open in book.EventContracts.ToList())
        {
            if (context.Data.Contracts.Find(open.Id) is not { } contract || !open.IsComplete(contract.Goal, level))
                continue;
            if (context.Data.Contracts.RewardOf(contract.Id, context.Data.RankAt(level)) is { } reward)
                context.Player.Progress.Pending.Add(new((ItemTypeIds)reward.RewardTypeId, reward.RewardId, reward.Amount));
            book.EventContracts.Remove(open);
            book.EventClaimed.Add(open.Id);
        }

        if (!IsLastRewardDue(context))
            return;
        book.EventRewarded = true;
        context.Player.Progress.Pending.AddRange(Rewards(context));
    }

    private static bool IsLastRewardDue(RequestContext context) =>
        context.Player.Contracts is { Event: > 0, EventRewarded: false, EventClaimed.Count: > 0 } && Remaining(context).Count == 0;

    private static IEnumerable<ItemAmount> Rewards(RequestContext context) =>
        context.Data.Contracts.RewardsOfEvent(context.Player.Contracts.Event, context.Data.RankAt(context.Player.Progress.Level))
            .Select(row => new ItemAmount((ItemTypeIds)row.RewardTypeId, row.RewardId, row.Amount));

    private static ClaimMonsterEventResponse? Claim(RequestContext context)
    {
        var book = context.Player.Contracts;
        if (!IsLastRewardDue(context))
            return null;
        book.EventRewarded = true;
        foreach (var reward in Rewards(context))
            ItemGrants.Give(context, reward.Type, reward.Id, reward.Amount);
        return new() { Success = true, EventId = book.Event };
    }
}
