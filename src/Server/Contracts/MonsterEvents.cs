using MorvaneWorld.Protocol;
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
        if (book.Event == 0 || book.EventRewarded || book.EventContracts.Count > 0 || book.EventClaimed.Count == 0)
            return null;
        book.EventRewarded = true;
        foreach (var reward in turn.Data.Contracts.RewardsOfEvent(book.Event, turn.Data.RankAt(turn.Player.Progress.Level)))
            Gifts.Give(turn, (ItemTypeIds)reward.RewardTypeId, reward.RewardId, reward.Amount);
        return new() { Success = true, EventId = book.Event };
    }
}
