using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Server.Profile;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Contracts;

/// <summary>The monster event that runs now: some contracts, and a last reward when all are claimed.</summary>
internal static class MonsterEvents
{
    private const int NoEvent = 0;

    public static void AddTo(MethodTable methods)
    {
        methods.Tell<GetMonsterEventProgressRequest>((turn, _) => Show(turn));
        methods.Do<SynchronizeEventsRequest>((turn, _) =>
        {
            Renew(turn);
            return new SynchronizeEventsResponse(true);
        });
        methods.Do<ClaimMonsterEventRequest>((turn, _) => Claim(turn));
    }

    /// <summary>Gives the player the running event, or none, in place of one that has ended.</summary>
    public static void Renew(Turn turn)
    {
        var book = turn.Player.Contracts;
        var running = turn.Data.Contracts.MonsterEventAt(turn.Now)?.Id ?? NoEvent;
        if (book.Event == running)
            return;
        KeepWhatWasEarned(turn);
        book.Event = running;
        book.EventRewarded = false;
        book.EventClaimed.Clear();
        book.EventContracts = running == NoEvent ? [] :
        [
            .. turn.Data.Contracts.OfEvent(running).Where(task => IsAhead(turn, task.Goal))
                .Select(task => new OpenContract { Id = task.Id, Progress = new int[task.Goal.Slots] }),
        ];
    }

    /// <summary>Levels, skills and quests run out. A task that cannot be done any more would lock the last reward away.</summary>
    private static bool IsAhead(Turn turn, Goal goal) => goal.Kind switch
    {
        GoalKind.LevelUp => turn.Player.Progress.Level < goal.Target,
        GoalKind.SkillAcquiring => (goal.List.Length > 0 ? goal.List : turn.Data.Static.Skills.Select(skill => skill.Id))
            .Except(turn.Player.Progress.Skills).Count() >= goal.Target,
        GoalKind.QuestCompleting => goal.List.Except(turn.Player.Journal.Finished).Count() >= goal.Target,
        _ => true,
    };

    /// <summary>An event may end before the player comes to claim its last reward: it is handed out at the next start.</summary>
    private static void KeepWhatWasEarned(Turn turn)
    {
        if (IsLastRewardDue(turn.Player.Contracts))
            turn.Player.Progress.Pending.AddRange(Rewards(turn));
    }

    private static bool IsLastRewardDue(ContractBook book) =>
        book is { Event: > 0, EventRewarded: false, EventContracts.Count: 0, EventClaimed.Count: > 0 };

    private static IEnumerable<Thing> Rewards(Turn turn) =>
        turn.Data.Contracts.RewardsOfEvent(turn.Player.Contracts.Event, turn.Data.RankAt(turn.Player.Progress.Level))
            .Select(row => new Thing((ItemTypeIds)row.RewardTypeId, row.RewardId, row.Amount));

    public static GetMonsterEventProgressResponse Show(Turn turn)
    {
        var book = turn.Player.Contracts;
        return turn.Data.Contracts.MonsterEventAt(turn.Now)?.Id != book.Event
            ? new() { Success = true, EventId = NoEvent }
            : new()
            {
                Success = true,
                EventId = book.Event,
                QuestsInProgress = [.. book.EventContracts.Select(open => new DailyContract(open.Id, open.Progress))],
                CompletedQuests = book.EventClaimed,
                IsEventClaimed = book.EventRewarded,
            };
    }

    private static ClaimMonsterEventResponse? Claim(Turn turn)
    {
        var book = turn.Player.Contracts;
        if (!IsLastRewardDue(book))
            return null;
        book.EventRewarded = true;
        foreach (var reward in Rewards(turn))
            Gifts.Give(turn, reward.Type, reward.Id, reward.Amount);
        return new() { Success = true, EventId = book.Event };
    }
}
