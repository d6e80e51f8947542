using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Profile;
using MorvaneWorld.Server.Requests;
using MorvaneWorld.Server.Things;

namespace MorvaneWorld.Server.Contracts;

/// <summary>The monster event that runs now: some contracts, and a last reward when all are claimed.</summary>
internal static class MonsterEvents
{
    public static void AddTo(MethodTable methods)
    {
        methods.Tell<GetMonsterEventProgressRequest>((turn, _) => Show(turn));
        methods.Do<SynchronizeEventsRequest>((turn, _) => new SynchronizeEventsResponse(Renew(turn)));
        methods.Do<ClaimMonsterEventRequest>((turn, _) => Claim(turn));
    }

    /// <summary>Takes up the running event, if it is not the one the player already has.</summary>
    public static bool Renew(Turn turn)
    {
        var book = turn.Player.Contracts;
        var running = turn.Data.Contracts.MonsterEventAt(turn.Now);
        if (running is null)
            return false;
        if (book.Event == running.Id)
            return true;
        KeepWhatWasEarned(turn);
        book.Event = running.Id;
        book.EventRewarded = false;
        book.EventClaimed.Clear();
        book.EventContracts =
        [
            .. turn.Data.Contracts.OfEvent(running.Id).Except(book.Daily.Select(open => open.Id))
                .Select(id => new OpenContract { Id = id, Progress = new int[turn.Data.Contracts.Find(id)!.Goal.Slots] }),
        ];
        return true;
    }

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

    public static GetMonsterEventProgressResponse? Show(Turn turn)
    {
        var book = turn.Player.Contracts;
        return book.Event == 0 || turn.Data.Contracts.MonsterEventAt(turn.Now)?.Id != book.Event
            ? null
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
